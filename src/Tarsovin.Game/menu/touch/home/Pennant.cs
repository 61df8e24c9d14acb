/*
 * Draws a notched cloth with an icon as a button, and shows hovering and pressing by the colour of
 * the cloth.
 */
namespace vantor.menu;

/// <summary>A flag with a notched end that hangs from the top of the screen.</summary>
public class Pennant : Button
{
    const float Notch = 32;

    public Pennant(MaterialIconKind icon)
    {
        this.Containing(
                new Drawing(PaintCloth).Fill(),
                Theme.Icon(icon, 68).Color(Theme.Gold).Anchor(Anchor.Top, 0, 40)
            )
            .Size(120, 176);
        HoverColor = Color.Clear;
    }

    void PaintCloth(Painter painter, Rect area)
    {
        // For an area of 120 by 176 from the origin, the points are (0, 176), (0, 0), (60, 32),
        // (120, 0) and (120, 176).
        ReadOnlySpan<Vector2> hem =
        [
            new(area.X, area.YMax),
            area.Min,
            new(area.Center.X, area.Y + Notch),
            new(area.XMax, area.Y),
            new(area.XMax, area.YMax),
        ];
        painter.Polygon(
            hem,
            IsPressed ? Theme.Track
                : IsHovered ? Theme.Raised
                : Theme.Dark
        );
        painter.Polyline(hem, Theme.Gold, 4);
    }
}
