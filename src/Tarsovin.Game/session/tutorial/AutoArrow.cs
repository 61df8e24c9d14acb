namespace vantor.engine;

/// <summary>
/// An arrow from a widget to a target. It is straight if the two are side by side or above each other, and otherwise
/// has a corner.
/// </summary>
public class AutoArrow : Widget
{
    const float MinOverlap = 50;
    const float HeadSize = 40;
    const float HeadLength = 32;

    /// <summary>The space between the tip and the target.</summary>
    const float Inset = HeadSize / 4;

    public readonly Widget source;
    public int thickness = 12;

    Func<Rect?> target = () => null;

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
        target = () => subject.Exists() ? ScreenShapes.Of(subject, side) : null;

    public void PointAt(UIAnchors anchors) => target = () => ScreenShapes.Of(anchors);

    /// <summary>
    /// Gives <paramref name="target"/> the position and size that <paramref name="origin"/> has on the screen, even if
    /// their parents are scaled differently.
    /// </summary>
    public static void MatchSize(Widget origin, Widget target)
    {
        target.Size = origin.ScreenRect.Within(target).Size;
        target.MoveToScreen(origin.ScreenRect.Min + target.Pivot * origin.ScreenRect.Size);
    }

    protected override void Paint(Painter painter)
    {
        if (Route() is not [.. var shaft, var tip])
            return;
        var neck = shaft[^1];
        var barb = (tip - neck).Normalized().Perpendicular() * HeadSize / 2;
        painter.Polyline(shaft, Theme.Dark, thickness + 5);
        painter.Polyline([neck + barb, tip, neck - barb], Theme.Dark, 5, closed: true);
        painter.Polyline(shaft, Theme.Gold, thickness);
        painter.Polygon([neck + barb, tip, neck - barb], Theme.Gold);
    }

    Vector2[] Route()
    {
        if (target() is not { } pixels)
            return [];
        var from = source.ScreenRect.Within(this);
        var route = Route(from, pixels.Within(this));
        return from.Inflated(Inset).Contains(route[^1]) ? [] : route;
    }

    /// <summary>Returns the points of the shaft, of which the last is the neck of the arrowhead, and the tip.</summary>
    static Vector2[] Route(Rect from, Rect to)
    {
        var (isRight, isAbove) = (to.Center.X >= from.Center.X, to.Center.Y > from.Center.Y);
        var ahead = new Vector2(isRight ? 1 : -1, isAbove ? 1 : -1);
        var start = from.Center + ahead * from.Size / 2;
        var tip = to.Center - ahead * (to.Size / 2 + new Vector2(Inset));
        var neck = tip - ahead * HeadLength;
        var (overlap, middle) = (Rect.Overlap(from, to).Center, to.Center);

        if (from.X < to.XMax - MinOverlap && from.XMax > to.X + MinOverlap)
            return [new(overlap.X, start.Y), new(overlap.X, neck.Y), new(overlap.X, tip.Y)];
        if (from.Y < to.YMax - MinOverlap && from.YMax > to.Y + MinOverlap)
            return [new(start.X, overlap.Y), new(neck.X, overlap.Y), new(tip.X, overlap.Y)];
        if (isRight && !isAbove)
            return
            [
                new(from.Center.X, start.Y),
                new(from.Center.X, middle.Y),
                new(neck.X, middle.Y),
                new(tip.X, middle.Y),
            ];

        // Leave room for the arrowhead after the corner.
        float limit = neck.Y - ahead.Y * HeadLength / 2;
        float corner = isAbove ? MathF.Min(from.Center.Y, limit) : MathF.Max(from.Center.Y, limit);
        return [new(start.X, corner), new(middle.X, corner), new(middle.X, neck.Y), new(middle.X, tip.Y)];
    }
}
