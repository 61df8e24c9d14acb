namespace vantor.ui;

/// <summary>
/// A ring that is filled from the top, clockwise unless its fill mode is <see cref="FillMode.Anticlockwise"/>. It
/// derives from <see cref="Image"/>, so that code for filled images can use it.
/// </summary>
public class Gauge : Image
{
    /// <summary>A fraction of the ring's size. From 0.5, it is a pie instead of a ring.</summary>
    public float Thickness { get; set; } = 0.1f;
    public bool ShowsTrack { get; set; } = true;

    protected override void Paint(Painter painter)
    {
        if (ShowsTrack)
            PaintArc(painter, painter.Ink.Track, 1);
        PaintArc(painter, ColorOn(painter), FillAmount);
    }

    void PaintArc(Painter painter, Color color, float fraction)
    {
        float size = MathF.Min(Rect.Width, Rect.Height);
        float from = FillMode == FillMode.Anticlockwise ? 1 - fraction : 0;
        if (Thickness >= 0.5f)
            painter.Pie(Rect.Center, size / 2, color, fraction, from);
        else
            painter.Ring(Rect.Center, size * (1 - Thickness) / 2, size * Thickness, color, fraction, from);
    }
}
