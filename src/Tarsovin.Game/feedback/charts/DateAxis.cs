namespace vantor.ui;

/// <summary>The dates under a graph of the whole game. Early in a game, equal dates are shown only once.</summary>
public class DateAxis : Widget
{
    public readonly Label startDate = Mark().AlignLeft();
    public readonly Label midDate = Mark().AlignCenter();
    public readonly Label currentDate = Mark().AlignRight();

    public DateAxis() => this.AsStack().LeftToRight().Containing(startDate, midDate, currentDate);

    public void Show(Simulator clock) => Show(clock, Simulator.gameturn);

    public void Show(Simulator clock, int turn)
    {
        var (start, now) = (clock.GetDate(0), clock.GetDate(turn));
        startDate.Text = Locale.Date(start);
        midDate.Text = Locale.Date(clock.GetDate(turn / 2));
        currentDate.Text = Locale.Date(now);
        midDate.Active = midDate.Text != startDate.Text && midDate.Text != currentDate.Text;
        currentDate.Active = currentDate.Text != startDate.Text;
    }

    // Graphs run from left to right in every language.
    static Label Mark() => Theme.Caption().LeftToRight();
}
