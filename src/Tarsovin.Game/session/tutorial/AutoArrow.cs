namespace vantor.engine;

/// <summary>
/// An arrow from a widget to a target. It is straight or has one corner, and goes round texts, icons and tokens if it
/// can.
/// </summary>
public class AutoArrow : Widget
{
    const float HeadSize = 40;
    const float ZoneCore = 0.5f;
    const float Clearance = HeadSize / 4;

    /// <summary>A shorter arrow would be a head without a shaft.</summary>
    const float LeastLength = 1.75f * HeadSize;
    const float CostOfCrossing = 800;
    const float CostOfCorner = 100;

    /// <summary>Where the arrow may meet a side of its target, as fractions of that side.</summary>
    static readonly float[] Landings = [0.5f, 0.25f, 0.75f, 0.05f, 0.95f];

    public readonly Widget source;
    public int thickness = 12;

    /// <summary>What the arrow should not cross, in this widget's coordinates.</summary>
    public Rect[] obstacles = [];

    Func<Rect?> target = () => null;
    ZoneController? zone;

    public AutoArrow(Widget source)
    {
        this.source = source;
        this.Fill().ClickThrough();
    }

    /// <summary>The target's area, in screen pixels.</summary>
    public Rect? Target => target();

    /// <summary>The position of the arrowhead on the screen, or null if the arrow is hidden.</summary>
    public Vector2? Tip => Route() is [.., var tip] ? ToScreen(tip) : null;

    /// <summary>
    /// Points at a widget, a zone, or a square around another object, whose side is <paramref name="side"/>. The
    /// arrow follows the target. Null hides it.
    /// </summary>
    public void PointAt(Node? subject, float side = 0) =>
        (target, zone) = (
            () => subject.Exists() ? ScreenShapes.Of(subject, side) : null,
            subject?.Get<ZoneController>()
        );

    public void PointAt(UIAnchors anchors) => (target, zone) = (() => ScreenShapes.Of(anchors), null);

    /// <summary>
    /// Gives <paramref name="target"/> the position and size that <paramref name="origin"/> has on the screen, even if
    /// their parents are scaled differently.
    /// </summary>
    public static void MatchSize(Widget origin, Widget target)
    {
        target.Size = origin.ScreenRect.Within(target).Size;
        target.MoveToScreen(origin.ScreenRect.Min + target.Pivot * origin.ScreenRect.Size);
    }

    /// <summary>
    /// How long the arrow would be if the source were at <paramref name="from"/>, in this widget's coordinates. Adds
    /// penalties, for example for obstacles that the arrow crosses. Infinite if no arrow fits, and 0 without a target.
    /// </summary>
    public float CostFrom(Rect from) => target() == null ? 0 : BestRoute(from).cost;

    protected override void Paint(Painter painter)
    {
        if (Route() is not [.., var bend, var tip] route)
            return;
        var heading = (tip - bend).Normalized();
        var neck = route[^1] = tip - heading * MathF.Min(HeadSize * 0.8f, Vector2.Distance(bend, tip));
        var barb = heading.Perpendicular() * HeadSize / 2;
        painter.Polyline(route, Theme.Dark, thickness + 5);
        painter.Polyline([neck + barb, tip, neck - barb], Theme.Dark, 5, closed: true);
        painter.Polyline(route, Theme.Gold, thickness);
        painter.Polygon([neck + barb, tip, neck - barb], Theme.Gold);
    }

    Vector2[] Route()
    {
        var route = BestRoute(source.ScreenRect.Within(this)).route;
        if (zone != null && route is [.., var bend, var tip])
            route[^1] = JustInside(zone, bend, tip);
        return route;
    }

    /// <summary>A point just inside the border, where the arrowhead does not cover the middle of the zone.</summary>
    Vector2 JustInside(ZoneController zone, Vector2 from, Vector2 to)
    {
        Vector2 Corner(int i) => FromScreen(ScreenShapes.OnScreen(zone.polygon.WorldVertex(i).ToVector3()));
        Vector2[] crossings =
        [
            .. Enumerable
                .Range(0, zone.polygon.coordinates.Length)
                .Select(i => Utils.LineSegmentIntersection(from, to, Corner(i), Corner(i + 1)))
                .OfType<Vector2>(),
        ];
        // With an even number of crossings, the line does not end in the zone.
        if (crossings.Length % 2 == 0)
            return to;
        var border = crossings.MinBy(crossing => Vector2.Distance(crossing, to));
        return border + (to - border).Normalized() * MathF.Min(0.4f * HeadSize, Vector2.Distance(border, to));
    }

    (Vector2[] route, float cost) BestRoute(Rect from)
    {
        if (target() is not { } pixels)
            return ([], float.PositiveInfinity);

        // The arrow ends at a zone's border, so a bend near the zone would leave no room for its last part.
        var areaWithoutBends = zone == null ? default : pixels.Within(this).Inflated(HeadSize);
        // Point at the middle of a zone, because the edges of its bounding box are usually in other zones.
        if (zone != null)
            pixels = Rect.Around(ScreenShapes.OnScreen(zone.position.ToVector3()), pixels.Size * ZoneCore);
        var to = pixels.Within(this);
        Rect[] between =
        [
            .. obstacles.Where(thing =>
                !Surroundings.Holds(from, thing)
                && (zone != null || !(thing.Contains(to.Center) || to.Contains(thing.Center)))
            ),
        ];
        return UprightRoutes(from, to)
            .Concat(
                UprightRoutes(Transposed(from), Transposed(to)).Select(route => Array.ConvertAll(route, Transposed))
            )
            .Where(route => route.Length == 2 || !areaWithoutBends.Contains(route[1]))
            .Select(route => (route, CostOf(route, between) + Vector2.Distance(route[^1], to.Center) / 2))
            .DefaultIfEmpty(([], float.PositiveInfinity))
            .MinBy(it => it.Item2);
    }

    /// <summary>
    /// Routes that reach the target from above or below. They start inside the source, which covers their first part.
    /// </summary>
    static IEnumerable<Vector2[]> UprightRoutes(Rect from, Rect to)
    {
        bool isTargetAbove = from.Center.Y < to.Center.Y;
        float y = isTargetAbove ? to.Y - Clearance : to.YMax + Clearance;
        foreach (float landing in Landings)
        {
            // The arrowhead must not extend past the corners of a small target.
            float x = to.X + landing * to.Width;
            if (landing != 0.5f && MathF.Min(x - to.X, to.XMax - x) < HeadSize / 2)
                continue;
            bool isStraight = x > from.X + Theme.PanelCorner && x < from.XMax - Theme.PanelCorner;
            float hidden = isStraight ? from.Height / 2 : 0;
            if ((isTargetAbove ? y - from.Center.Y : from.Center.Y - y) < hidden + LeastLength)
                continue;
            Vector2 corner = new(x, from.Center.Y);
            if (isStraight)
                yield return [corner, new(x, y)];
            else if (x < from.X - HeadSize || x > from.XMax + HeadSize)
                yield return [from.Center, corner, new(x, y)];
        }
    }

    float CostOf(Vector2[] route, Rect[] between)
    {
        float cost = CostOfCorner * (route.Length - 2);
        if (zone == null)
            cost += CostOfCrossing * between.Count(Rect.Around(route[^1], new(HeadSize)).Overlaps);
        foreach (var (start, end) in route.Zip(route.Skip(1)))
        {
            var path = Rect.FromCorners(Vector2.Min(start, end), Vector2.Max(start, end)).Inflated(thickness / 2f);
            cost += Vector2.Distance(start, end) + CostOfCrossing * between.Count(path.Overlaps);
        }
        return cost;
    }

    static Rect Transposed(Rect rect) => new(rect.Y, rect.X, rect.Height, rect.Width);

    static Vector2 Transposed(Vector2 point) => new(point.Y, point.X);
}
