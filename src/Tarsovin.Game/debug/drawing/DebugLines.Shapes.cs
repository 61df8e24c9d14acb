/*
 * Breaks shapes into straight segments and passes them to the keyed DrawLine, which stores them
 * until the key is cleared. Most methods here only add to a key, so a caller that redraws a
 * changing shape must clear the key first; DrawPath and DrawFunction do so themselves. Polygons,
 * hexes, triangles and plain boxes go through DrawList, which closes the outline, and then through
 * the DrawLine that joins a sequence of points.
 */
namespace vantor.engine;

public partial class DebugLines
{
    public static void DrawLine(string key, IEnumerable<Vector2> points, Color? color = null, float thickness = 4)
    {
        // Each point is joined to the one before it, so three points give two lines, and an empty
        // sequence or a single point gives none.
        Vector2? previous = null;
        foreach (var point in points)
        {
            if (previous is { } from)
                DrawLine(key, from, point, color, thickness);
            previous = point;
        }
    }

    /// <summary>
    /// A closed loop repeats the first point at the end, so four corners give four sides. An empty
    /// list stays empty.
    /// </summary>
    public static void DrawList(
        string key,
        IReadOnlyList<Vector2> points,
        Color? color = null,
        float thickness = 4,
        bool closedLoop = true
    ) => DrawLine(key, closedLoop ? points.Concat(points.Take(1)) : points, color, thickness);

    public static void DrawList(string key, IEnumerable<Triangle> triangles, Color? color = null, float thickness = 4)
    {
        foreach (var triangle in triangles)
            DrawList(key, [.. triangle.vertices.Select(corner => corner.position.XY())], color, thickness);
    }

    /// <summary>Replaces all lines of the key.</summary>
    public static void DrawPath(string key, IEnumerable<Vector2> points, Color color, float thickness = 4)
    {
        // Texts stored under the same key are kept.
        Clear(key, linesOnly: true);
        DrawLine(key, points, color, thickness);
    }

    /// <summary>Replaces all lines of the key with the curve that the function describes from 0 to 1.</summary>
    public static void DrawFunction(string key, Func<float, Vector2> generator, Color color, float thickness = 4)
    {
        // One step for each 10 units of straight distance between the two ends: ends 95 apart give
        // 10 steps and 11 points. The curve's own length is not measured, so a strongly bent curve
        // gets longer segments. If the ends coincide there are no steps, and the key's old lines
        // are cleared without new ones.
        int steps = Maths.CeilToInt(Vector2.Distance(generator(0), generator(1)) / 10);
        DrawPath(
            key,
            steps <= 0 ? [] : Enumerable.Range(0, steps + 1).Select(i => generator((float)i / steps)),
            color,
            thickness
        );
    }

    public static void DrawRoute(string key, PathRoute<ZoneController> route, Color color, float thickness = 4) =>
        DrawLine(key, route.waypoints.Select(waypoint => waypoint.zone.position), color, thickness);

    public static void DrawRoute(string key, PathRoute<Hex> route, Color color, float thickness = 4) =>
        DrawLine(key, route.waypoints.Select(waypoint => waypoint.hex.position), color, thickness);

    public static void DrawArrow(string key, Vector2 from, Vector2 to, Color? color = null, float thickness = 2)
    {
        // Each barb is a quarter of the arrow's length, kept between 8 and 15 and then scaled:
        // length 40 gives 10, length 100 gives 15. Both barbs run back from the tip, 30 degrees to
        // either side of the shaft.
        var barb = (to - from).Normalized() * Maths.Clamp(Vector2.Distance(from, to) / 4, 8, 15) * scale;
        DrawLine(key, from, to, color, thickness);
        DrawLine(key, to, to - barb.Rotated(-30), color, thickness);
        DrawLine(key, to, to - barb.Rotated(30), color, thickness);
    }

    public static void DrawCircle(
        string key,
        Vector2 position,
        float radius = 5,
        Color? color = null,
        float thickness = 2
    )
    {
        const float ChordLength = 3;
        // Written as a negation so that NaN is rejected along with zero and negative radii, before
        // the division below.
        if (!(radius > 0))
            return;
        // The angle in degrees whose arc is 3 units long. Radius 5 gives about 34.4 degrees, hence
        // 11 steps and 12 spokes. The last spoke lies at about 378 degrees, a little past the
        // start, which closes the circle. The scale enlarges the spokes but not their number.
        float step = ChordLength / radius * Maths.Rad2Deg;
        var spokes = Enumerable
            .Range(0, Maths.CeilToInt(360 / step) + 1)
            .Select(i => new Vector2(radius * scale, 0).Rotated(i * step));
        DrawLine(key, spokes.Select(spoke => position + spoke), color ?? Colors.Cornflowerblue, thickness);
    }

    public static void DrawPolygon(string key, SvgPolygon polygon, float thickness = 4) =>
        DrawPolygon(key, polygon, Color.Black, thickness);

    /// <summary>
    /// The polygon's coordinates are relative to its position, so the position is added to each
    /// corner.
    /// </summary>
    public static void DrawPolygon(string key, SvgPolygon polygon, Color color, float thickness = 4) =>
        DrawList(key, [.. polygon.coordinates.Select(corner => corner + polygon.position)], color, thickness);

    public static void DrawHex(string key, Vector2 center, Color color, float radius = 18) =>
        DrawCorners(key, [.. Lattice.CreateHexCoordinates(radius).Select(corner => center + corner.XY())], color);

    public static void DrawCorners(string key, Vector2[] corners, Color color) => DrawList(key, corners, color, 2);

    /// <summary>
    /// The sides do not overlap at the corners, so that a transparent colour looks the same everywhere.
    /// </summary>
    public static void DrawRectangle(string key, Rect rect, Color? color = null, float thickness = 2)
    {
        // The horizontal sides reach half a thickness beyond the corners and the vertical ones
        // stop half a thickness short. With thickness 2, the verticals run from Y + 1 to YMax - 1,
        // and the horizontals fill the corners.
        float half = thickness / 2;
        foreach (var y in (float[])[rect.Y, rect.YMax])
            DrawLine(key, new(rect.X - half, y), new Vector2(rect.XMax + half, y), color ?? Color.Blue, thickness);
        foreach (var x in (float[])[rect.X, rect.XMax])
            DrawLine(key, new(x, rect.Y + half), new Vector2(x, rect.YMax - half), color ?? Color.Blue, thickness);
    }

    public static void DrawRectangle(string key, Vector2 center, Vector2 size, Color color, float thickness = 6) =>
        DrawMinMax(key, center - size / 2, center + size / 2, color, thickness);

    public static void DrawMinMax(string key, Vector2 min, Vector2 max, Color color, float thickness = 4) =>
        DrawList(key, [min, new(max.X, min.Y), max, new(min.X, max.Y)], color, thickness);

    public static void DrawBounds(string key, Rect rect, float thickness = 2) =>
        DrawBounds(key, rect, Color.Blue, thickness);

    /// <summary>Draws only the corners of a rectangle. <paramref name="size"/> is the length of each line.</summary>
    public static void DrawBounds(string key, Rect rect, Color color, float thickness = 4, float size = 30)
    {
        // Each vector points from one corner towards the centre: (1, 1) belongs to the corner with
        // the smallest X and Y.
        foreach (var inward in (Vector2[])[new(1, 1), new(-1, 1), new(1, -1), new(-1, -1)])
        {
            var corner = rect.Center - inward * rect.Size / 2;
            var (x, y) = (inward.WithY(0), inward.WithX(0));
            // Both lines are exactly size long but shifted by half a thickness, so they meet
            // without overlapping. With thickness 4 and size 30, the horizontal one runs from -2
            // to 28 and the vertical one from 2 to 32, measured inwards from the corner.
            DrawLine(key, corner - x * thickness / 2, corner + x * (size - thickness / 2), color, thickness);
            DrawLine(key, corner + y * thickness / 2, corner + y * (size + thickness / 2), color, thickness);
        }
    }

    public static void DrawSpriteRenderer(string key, SpriteNode sprite, Color color, float thickness = 4) =>
        DrawMinMax(key, sprite.WorldBounds.Min.XY(), sprite.WorldBounds.Max.XY(), color, thickness);

    public static void DrawAnchors(string key, UIAnchors anchors, Color color, float thickness = 2)
    {
        if (Camera.Main is not { } camera)
            return;
        // Projects a screen point onto the map plane at depth 0. A ray that misses the plane gives
        // the map's origin.
        Vector2 OnMap(Vector2 pixel) => camera.ScreenToRay(pixel).AtDepth(0)?.XY() ?? default;
        var (top, right, bottom, left) = (
            OnMap(anchors.top),
            OnMap(anchors.right),
            OnMap(anchors.bottom),
            OnMap(anchors.left)
        );
        foreach (var point in (Vector2[])[top, right, bottom, left])
            DrawSquare(key, point, color, 4 * thickness);
        // Takes X only from the left and right anchors and Y only from the bottom and top ones, so
        // the box is parallel to the axes even if the anchors are not aligned.
        DrawMinMax(key, new(left.X, bottom.Y), new(right.X, top.Y), color, thickness);
    }

    public static void DrawSquare(string key, Vector2 position, Color? color = null, float size = 6)
    {
        // The square is one line as long as it is thick. The length is scaled here because the
        // renderer's scale applies only to the width.
        var half = new Vector2(size * scale / 2, 0);
        DrawLine(key, position - half, position + half, color, size);
    }
}
