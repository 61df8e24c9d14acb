namespace vantor.ui;

/// <summary>
/// A hexagon with a flat top, which is drawn behind its children. Clicks outside of the hexagon do not count.
/// </summary>
public class HexPlate : Graphic
{
    public const float HeightPerWidth = 0.866f;

    public HexPlate(params IEnumerable<Node> children)
        : base(children)
    {
        Tone = Tone.Raised;
    }

    public Color RimColor { get; set; } = Theme.Sand.WithAlpha(0.45f);
    public float RimWidth { get; set; } = 3;

    protected override bool Covers(Vector2 point)
    {
        var reach = Vector2.Abs(point - Rect.Center) / (Rect.Size / 2);
        return reach.Y <= 1 && reach.X + reach.Y / 2 <= 1;
    }

    protected override void Paint(Painter painter)
    {
        var center = Rect.Center;
        var (x, y) = (Rect.Width / 2 - RimWidth / 2, Rect.Height / 2 - RimWidth / 2);
        Span<Vector2> corners = [new(x, 0), new(x / 2, y), new(-x / 2, y), new(-x, 0), new(-x / 2, -y), new(x / 2, -y)];
        foreach (ref var corner in corners)
            corner += center;
        painter.Polygon(corners, ColorOn(painter));
        if (RimWidth > 0)
            painter.Polyline(corners, RimColor, RimWidth, closed: true);
    }
}
