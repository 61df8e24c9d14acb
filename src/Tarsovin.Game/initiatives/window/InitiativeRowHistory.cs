namespace vantor.ui;

/// <summary>A simple row for a funded initiative: its icon, its name and a date.</summary>
public class InitiativeRowHistory : Component
{
    public readonly Box background;
    public readonly Image icon = Theme.Picture().Size(32);
    public readonly Label title = Theme.Text();
    public readonly Label date = Theme.Caption();

    public InitiativeRowHistory() => background = Theme.Card(icon, title.Grow(), date).AsRow().AlignMiddle().With(this);

    public void Init(Tech tech, int year, int month, int day)
    {
        icon.Color = tech.color;
        icon.Picture = Resources.Load<Picture>(tech.tech_icon);
        title.Text = tech.name;
        date.Text = Locale.Date(new DovrexDate(year, month, day));
    }
}
