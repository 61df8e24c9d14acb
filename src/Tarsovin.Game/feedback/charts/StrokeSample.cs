/*
 * Draws a horizontal line through the middle of the widget, dashed or solid, with the colour and
 * style last given to Show.
 */
namespace vantor.ui;

/// <summary>A short sample of a graph's line, for the legend.</summary>
public class StrokeSample : Widget
{
    Color color;
    bool isDashed;

    public StrokeSample() => this.Size(Theme.DesktopOrTouch(24, 36), 8);

    public void Show(Color color, bool isDashed) => (this.color, this.isDashed) = (color, isDashed);

    protected override void Paint(Painter painter)
    {
        // The ends keep 2 units clear of both sides.
        Vector2[] ends = [new(Rect.X + 2, Rect.Center.Y), new(Rect.XMax - 2, Rect.Center.Y)];
        if (isDashed)
            painter.Dashes(ends, color, 4, SimpleLines.DashLength);
        else
            painter.Polyline(ends, color, 4);
    }
}
