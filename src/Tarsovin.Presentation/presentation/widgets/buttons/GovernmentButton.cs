/*
 * Shows a count in a bubble that is hidden at zero, and redraws and fades it only when the count
 * changes.
 */
namespace vantor.ui;

/// <summary>A button with a badge that shows a number of items.</summary>
public class GovernmentButton : Component
{
    public required Label counter;
    public required Image bubble;
    /// <summary>
    /// Starts at -1 so that a first count of 0 is not skipped as unchanged, and hides the bubble.
    /// </summary>
    public int countValue = -1;

    Fader? notificationFader;

    public void SetCount(int count)
    {
        if (count == countValue)
            return;
        countValue = count;
        bubble.Visible = count != 0;
        if (count == 0)
            notificationFader?.FadeOut();
        else
        {
            counter.Text = Locale.Number(count);
            notificationFader?.FadeIn();
        }
    }

    protected override void WhenCreated() => notificationFader = new Fader(bubble, 0);

    protected override void WhenDestroyed() => notificationFader?.Destroy();
}
