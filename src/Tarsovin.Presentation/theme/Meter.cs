namespace vantor.ui;

/// <summary>
/// A rounded progress bar. It derives from <see cref="Image"/>, so that code for filled images can use it.
/// </summary>
public class Meter : Image
{
    public Meter() => FlipsWithLanguage = true;

    /// <summary>Whether the empty part is drawn. Set it to false for a bar that lies on another one.</summary>
    public bool ShowsTrack { get; set; } = true;

    // The default length, upright or not. The layout must set the thickness.
    protected override float ContentWidth() => 160;

    protected override float ContentHeight(float width) => 160;

    protected override void Paint(Painter painter)
    {
        if (ShowsTrack)
            painter.Box(Rect, painter.Ink.Track, float.PositiveInfinity);
        PaintFill(painter, Rect, FillMode, FillAmount, ColorOn(painter));
    }

    // If the filled part is shorter than the bar is thick, draws only a slice of the rounded end, so that it stays
    // inside the bar.
    internal static void PaintFill(Painter painter, Rect track, FillMode mode, float amount, Color color)
    {
        if (!(amount > 0))
            return;
        float length = mode is FillMode.FromTop or FillMode.FromBottom ? track.Height : track.Width;
        float roundEnd = MathF.Min(track.Width, track.Height) / length;
        int? saved = amount < roundEnd ? painter.Clip(Filled(track, mode, amount)) : null;
        painter.Box(Filled(track, mode, MathF.Max(amount, roundEnd)), color, float.PositiveInfinity);
        if (saved is { } clip)
            painter.Unclip(clip);
    }
}
