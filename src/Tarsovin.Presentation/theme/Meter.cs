namespace vantor.ui;

/// <summary>A rounded bar on a track. It is an image so that whatever fills an image can fill it.</summary>
public class Meter : Image
{
    public Meter() => FlipsWithLanguage = true;

    /// <summary>False for a bar that lies on top of another.</summary>
    public bool ShowsTrack { get; set; } = true;

    protected override float ContentWidth() => 160;

    protected override float ContentHeight(float width) => 160;

    protected override void Paint(Painter painter)
    {
        if (ShowsTrack)
            painter.Box(Rect, painter.Ink.Track, float.PositiveInfinity);
        PaintFill(painter, Rect, FillMode, FillAmount, ColorOn(painter));
    }

    // A fill shorter than the bar is thick shows a slice of the round end, so that it never sticks out of the track.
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
