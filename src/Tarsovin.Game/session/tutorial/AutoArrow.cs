namespace vantor.engine;

/// <summary>
/// An arrow from one widget to a target: straight where the two face each other, otherwise round a corner.
/// </summary>
public class AutoArrow : Widget
{
    const float LeastOverlap = 50;
    const float HeadSize = 40;
    const float ZoneCore = 0.5f;
    const float Clearance = HeadSize / 4;

    public readonly Widget source;
    public int thickness = 12;

    Func<Rect?> target = () => null;
    ZoneController? zone;

    public AutoArrow(Widget source)
    {
        this.source = source;
        this.Fill().ClickThrough();
    }

    /// <summary>What it points at, in screen pixels.</summary>
    public Rect? Target => target();

    /// <summary>Where the head is on the screen, if the arrow shows.</summary>
    public Vector2? Tip => Route() is [.., var tip] ? ToScreen(tip) : null;

    /// <summary>
    /// Follows a widget, a zone, or a square of side <paramref name="padding"/> round an object. Null hides it.
    /// </summary>
    public void PointAt(Node? subject, float padding = 0) =>
        (target, zone) = (
            () => subject.Exists() ? ScreenShapes.Of(subject, padding) : null,
            subject?.Get<ZoneController>()
        );

    public void PointAt(UIAnchors anchors) => (target, zone) = (() => ScreenShapes.Of(anchors), null);

    /// <summary>Lays one widget exactly over another, whatever their parents' scales.</summary>
    public static void MatchSize(Widget origin, Widget target)
    {
        target.Size = origin.ScreenRect.Within(target).Size;
        target.MoveToScreen(origin.ScreenRect.Min + target.Pivot * origin.ScreenRect.Size);
    }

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
        if (target() is not { } pixels)
            return [];

        // The edge of a zone's bounds mostly lies in a neighbour, and its middle holds what the lesson tells of.
        if (zone != null)
            pixels = Rect.Around(ScreenShapes.OnScreen(zone.position.ToVector3()), pixels.Size * ZoneCore);
        var from = source.ScreenRect.Within(this);
        var route = Route(from, pixels.Within(this));
        return from.Inflated(Clearance).Contains(route[^1]) ? [] : route;
    }

    static Vector2[] Route(Rect from, Rect to)
    {
        var (isAbove, isRight) = (from.Center.Y < to.Center.Y, to.Center.X >= from.Center.X);
        var leaves = new Vector2(isRight ? from.XMax : from.X, isAbove ? from.YMax : from.Y);
        var arrives = new Vector2(
            isRight ? to.X - Clearance : to.XMax + Clearance,
            isAbove ? to.Y - Clearance : to.YMax + Clearance
        );

        // A straight arrow runs as near to the target's middle as the two overlap, so that it does not land on a
        // neighbour.
        var inset = new Vector2(LeastOverlap / 2);
        var overlap = Vector2.Clamp(to.Center, from.Min + inset, from.Max - inset);

        if (from.X < to.XMax - LeastOverlap && from.XMax > to.X + LeastOverlap)
            return [new(overlap.X, leaves.Y), new(overlap.X, arrives.Y)];
        bool hasRoomForTheHead = MathF.Abs(arrives.Y - from.Center.Y) > 2 * HeadSize;
        float leastOverlap = hasRoomForTheHead ? LeastOverlap : HeadSize / 2;
        if (from.Y < to.YMax - leastOverlap && from.YMax > to.Y + leastOverlap)
            return [new(leaves.X, overlap.Y), new(arrives.X, overlap.Y)];
        if ((isRight && !isAbove) || !hasRoomForTheHead)
            return [new(from.Center.X, leaves.Y), new(from.Center.X, to.Center.Y), new(arrives.X, to.Center.Y)];
        return [new(leaves.X, from.Center.Y), new(to.Center.X, from.Center.Y), new(to.Center.X, arrives.Y)];
    }
}
