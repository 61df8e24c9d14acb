namespace vantor.engine;

/// <summary>
/// An arrow from a widget to a target. It is straight if the two are side by side or above each other, and otherwise
/// has a corner.
/// </summary>
public class AutoArrow : Widget
{
    const float MinOverlap = 50;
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

    /// <summary>The target's area, in screen pixels.</summary>
    public Rect? Target => target();

    /// <summary>The position of the arrowhead on the screen, or null if the arrow is hidden.</summary>
    public Vector2? Tip => Route() is [.., var tip] ? ToScreen(tip) : null;

    /// <summary>
    /// Points at a widget, a zone, or a square around another object, whose side is <paramref name="padding"/>. The
    /// arrow follows the target. Null hides it.
    /// </summary>
    public void PointAt(Node? subject, float padding = 0) =>
        (target, zone) = (
            () => subject.Exists() ? ScreenShapes.Of(subject, padding) : null,
            subject?.Get<ZoneController>()
        );

    public void PointAt(UIAnchors anchors) => (target, zone) = (() => ScreenShapes.Of(anchors), null);

    /// <summary>
    /// Gives a widget the same position and size on the screen as another, even if their parents are scaled
    /// differently.
    /// </summary>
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

        // Point at the middle of a zone. The edges of its bounding box are usually in other zones.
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

        // Place a straight arrow as close to the target's centre as the overlap allows, so that it does not point at a
        // neighbour.
        var inset = new Vector2(MinOverlap / 2);
        var overlap = Vector2.Clamp(to.Center, from.Min + inset, from.Max - inset);

        if (from.X < to.XMax - MinOverlap && from.XMax > to.X + MinOverlap)
            return [new(overlap.X, leaves.Y), new(overlap.X, arrives.Y)];
        bool hasRoomForTheHead = MathF.Abs(arrives.Y - from.Center.Y) > 2 * HeadSize;
        float leastOverlap = hasRoomForTheHead ? MinOverlap : HeadSize / 2;
        if (from.Y < to.YMax - leastOverlap && from.YMax > to.Y + leastOverlap)
            return [new(leaves.X, overlap.Y), new(arrives.X, overlap.Y)];
        bool isFartherAlongTheLine = isRight != ReadsRightToLeft;
        if ((isFartherAlongTheLine && !isAbove) || !hasRoomForTheHead)
            return [new(from.Center.X, leaves.Y), new(from.Center.X, to.Center.Y), new(arrives.X, to.Center.Y)];
        return [new(leaves.X, from.Center.Y), new(to.Center.X, from.Center.Y), new(to.Center.X, arrives.Y)];
    }
}
