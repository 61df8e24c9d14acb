namespace vantor.ui;

/// <summary>Shows the state of a toggle as a track with a knob, which slides when the state changes.</summary>
public sealed class SlidingSwitch : Widget
{
    const float SlideSeconds = 0.12f;

    readonly Toggle toggle;

    /// <summary>0 for off, 1 for on, and in between while the knob slides. Null until it is drawn.</summary>
    float? slide;

    public SlidingSwitch(Toggle toggle)
    {
        this.toggle = toggle;
        FlipsWithLanguage = true;
        Size = new(Theme.DesktopOrTouch(56, 104), Theme.DesktopOrTouch(32, 56));
    }

    protected override void WhenEnabled() => slide = null;

    protected override void Paint(Painter painter)
    {
        int goal = toggle.IsOn ? 1 : 0;
        float at = Maths.MoveTowards(slide ?? goal, goal, painter.Delta / SlideSeconds);
        slide = at;
        float end = Rect.Height / 2;
        var knob = new Vector2(Maths.Lerp(Rect.X + end, Rect.XMax - end, at), Rect.Center.Y);
        painter.Box(Rect, Color.Lerp(painter.Ink.Track, Theme.Gold, at), end);
        painter.Circle(knob, end - 4, Color.Lerp(painter.Ink.Muted, Theme.Brown, at));
    }
}
