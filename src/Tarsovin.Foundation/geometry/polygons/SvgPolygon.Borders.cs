namespace com.vantorstudios.foundation;

/// <summary>Not used. The results of intersection tests are <see cref="LineIntersectsPolygon"/>.</summary>
public abstract class Intersection;

/// <summary>
/// The point where a line segment crosses a polygon's edge, in world coordinates, and the indices of the edge's ends.
/// </summary>
public class LineIntersectsPolygon(Vector2 location, int a, int b)
{
    public Vector2 location = location;
    public int a = a;
    public int b = b;
}

public partial class SvgPolygon
{
    const int MaxBorderSteps = 100;

    /// <summary>The border that two polygons share.</summary>
    public class BorderDetail(SvgPolygon a, SvgPolygon b)
    {
        public SvgPolygon a = a;
        public SvgPolygon b = b;

        /// <summary>
        /// The border's segments in world coordinates. They follow the outline of <see cref="a"/> in reverse.
        /// </summary>
        public LineSegment[] linesegments = [];

        /// <summary>The indices of the two corners of <see cref="a"/> at the ends of the border.</summary>
        public int[] offsets_a = new int[2];

        /// <summary>The indices of the two corners of <see cref="b"/> at the ends of the border.</summary>
        public int[] offsets_b = new int[2];
        public float edgeLength;
    }

    /// <summary>
    /// The intersection of a line segment, in world coordinates, with the first edge that it crosses, in the order of
    /// the outline.
    /// </summary>
    public LineIntersectsPolygon? Intersection(Vector2 a, Vector2 b) => Crossings(a, b).FirstOrDefault();

    /// <summary>
    /// All intersections, in the order of the outline. One at a corner may be returned twice, once for each edge.
    /// </summary>
    public List<LineIntersectsPolygon> IntersectionAll(Vector2 a, Vector2 b) => [.. Crossings(a, b)];

    IEnumerable<LineIntersectsPolygon> Crossings(Vector2 a, Vector2 b)
    {
        for (int from = 0; from < coordinates.Length; from++)
        {
            int to = (from + 1) % coordinates.Length;
            if (
                Utils.LineSegmentIntersection(a - position, b - position, coordinates[from], coordinates[to]) is
                { } point
            )
                yield return new LineIntersectsPolygon(point + position, from, to);
        }
    }

    /// <summary>
    /// Finds the common border of two polygons with counter-clockwise outlines. From the two closest corners, follows
    /// both outlines in both directions, while they are within <paramref name="maxDivergence"/> of each other. If the
    /// polygons do not touch, the border has no segments.
    /// </summary>
    public static BorderDetail SharedBorder(SvgPolygon a, SvgPolygon b, float maxDivergence, bool spam = false)
    {
        var border = new BorderDetail(a, b);
        if (a.coordinates.Length == 0 || b.coordinates.Length == 0)
            return border;

        var start = ClosestCorners(a, b);
        (border.offsets_a[1], border.offsets_b[1]) = WalkTogether(a, b, start, 1, maxDivergence);
        (border.offsets_a[0], border.offsets_b[0]) = WalkTogether(a, b, start, -1, maxDivergence);

        int first = border.offsets_a[0];
        int count = Utils.Wrap(first - border.offsets_a[1], a.coordinates.Length);
        if (spam)
            Log.Debug("Border range from {0} to {1} with {2} steps.", first, border.offsets_a[1], count);

        border.linesegments =
        [
            .. Enumerable
                .Range(0, count)
                .Select(k => new LineSegment(a.WorldVertex(first - k), a.WorldVertex(first - k - 1))),
        ];
        foreach (var segment in border.linesegments)
            border.edgeLength += segment.Length();
        return border;
    }

    static (int onA, int onB) ClosestCorners(SvgPolygon a, SvgPolygon b)
    {
        var (closest, least) = ((0, 0), float.PositiveInfinity);
        for (int i = 0; i < a.coordinates.Length; i++)
        {
            for (int j = 0; j < b.coordinates.Length; j++)
            {
                float distance = Vector2.DistanceSquared(a.position + a.coordinates[i], b.position + b.coordinates[j]);
                if (distance < least)
                    (closest, least) = ((i, j), distance);
            }
        }
        return closest;
    }

    // Follows both outlines in one direction. Along a common border, they run in opposite directions. Always advances
    // the one that will have covered the shorter distance after its next edge. So both stay level even if their corners
    // are spaced differently.
    static (int onA, int onB) WalkTogether(
        SvgPolygon a,
        SvgPolygon b,
        (int onA, int onB) start,
        int direction,
        float maxDivergence
    )
    {
        var (walkerA, walkerB) = (new Walker(a, start.onA, -direction), new Walker(b, start.onB, direction));
        for (int steps = 0; steps < MaxBorderSteps; steps++)
        {
            var (mover, other) =
                walkerB.LengthAfterStep < walkerA.LengthAfterStep ? (walkerB, walkerA) : (walkerA, walkerB);
            float gap = Vector2.Distance(mover.Next, Utils.SegmentNearestPoint(mover.Next, other.Here, other.Next));
            if (!(gap < maxDivergence))
                break;
            mover.Step();
        }
        return (walkerA.Corner, walkerB.Corner);
    }

    sealed class Walker(SvgPolygon polygon, int start, int direction)
    {
        float walked;

        public int Corner { get; private set; } = start;
        public Vector2 Here => polygon.WorldVertex(Corner);
        public Vector2 Next => polygon.WorldVertex(Corner + direction);
        public float LengthAfterStep => walked + Vector2.Distance(Here, Next);

        public void Step() =>
            (walked, Corner) = (LengthAfterStep, Utils.Wrap(Corner + direction, polygon.coordinates.Length));
    }
}
