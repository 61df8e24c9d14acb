namespace vantor.ui;

/// <summary>Makes a zone of the region map clickable.</summary>
public class MinimapZoneButton : Component
{
    /// <summary>The zone's convex hull.</summary>
    public readonly PolygonCollider polygonCollider = new();

    readonly SvgPolygon outline;
    readonly Widget pin;

    public MinimapZoneButton(Vector2[] outline)
    {
        this.outline = new SvgPolygon(Vector2.Zero, outline);
        pin = new Widget().Size(0).At(0, 0).With(polygonCollider).With(this);
    }

    public Action? onSelected { get; private set; }
    public Action? onHover { get; private set; }
    public int index { get; private set; }

    public void Init(Vector2[] points, int index, Action onSelected, Action onHover)
    {
        polygonCollider.Points = points;
        this.index = index;
        this.onSelected = onSelected;
        this.onHover = onHover;
    }

    /// <summary>Whether a point of the screen lies in the zone itself, and not only in its convex hull.</summary>
    public bool Holds(Vector2 pixel) => outline.Contains(pin.FromScreen(pixel));
}
