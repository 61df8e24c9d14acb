namespace vantor.ui;

/// <summary>A ring that fills from the top. It is an image so that whatever fills an image can fill it.</summary>
public class Gauge : Image
{
    /// <summary>As a share of the ring's size. A half or more makes it a pie.</summary>
    public float Thickness { get; set; } = 0.1f;
    public bool ShowsTrack { get; set; } = true;

    protected override void Paint(Painter painter)
    {
        if (ShowsTrack)
            PaintArc(painter, painter.Ink.Track, 1);
        PaintArc(painter, ColorOn(painter), FillAmount);
    }

    void PaintArc(Painter painter, Color color, float share)
    {
        float size = MathF.Min(Rect.Width, Rect.Height);
        float from = FillMode == FillMode.Anticlockwise ? 1 - share : 0;
        if (Thickness >= 0.5f)
            painter.Pie(Rect.Center, size / 2, color, share, from);
        else
            painter.Ring(Rect.Center, size * (1 - Thickness) / 2, size * Thickness, color, share, from);
    }
}
