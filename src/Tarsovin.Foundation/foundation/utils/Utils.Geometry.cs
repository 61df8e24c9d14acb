namespace com.vantorstudios.foundation;

public static partial class Utils
{
    const float DegreesPerRadian = 57.29578f;

    public static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;

    public static int CrossSign(Vector2 a, Vector2 b) => (Cross(a, b) > 0).ToInt() - (Cross(a, b) < 0).ToInt();

    /// <summary>The rotation about the z axis, in degrees, at which a sprite faces in this direction.</summary>
    /// <param name="startingAngle">The rotation at which the sprite faces right.</param>
    public static float SetFacing(Vector2 direction, float startingAngle = 0) =>
        startingAngle + MathF.Atan2(direction.Y, direction.X) * DegreesPerRadian;

    /// <summary>
    /// The intersection of two infinite lines; null if they are almost parallel, or if a line's points almost coincide.
    /// </summary>
    public static Vector2? LineIntersectionPoint(Vector2 ps1, Vector2 pe1, Vector2 ps2, Vector2 pe2)
    {
        var (a1, b1, c1) = LineEquation(ps1, pe1);
        var (a2, b2, c2) = LineEquation(ps2, pe2);
        float delta = a1 * b2 - a2 * b1;
        if (MathF.Abs(delta) < 0.001f)
            return null;
        return new Vector2((b2 * c1 - b1 * c2) / delta, (a1 * c2 - a2 * c1) / delta);
    }

    public static float[] SolveQuadratic(float a, float b, float c)
    {
        float discriminant = a * -4 * c + b * b;
        float root = MathF.Sqrt(discriminant);
        return discriminant switch
        {
            0 => [b / (a * -2)],
            > 0 => [(root - b) / (a + a), (-b - root) / (a + a)],
            _ => [],
        };
    }

    /// <summary>
    /// The intersections of a circle and a line segment. A point where they only touch is returned twice.
    /// </summary>
    public static Vector2[] CircleLinesegment(Vector2 discPos, float radius, LineSegment line)
    {
        var along = line.b - line.a;
        var fromCentre = line.a - discPos;
        var roots = SolveQuadratic(
            along.LengthSquared(),
            2 * Vector2.Dot(along, fromCentre),
            fromCentre.LengthSquared() - radius * radius
        );
        if (roots is [var touch])
            roots = [touch, touch];
        return roots.Filter(t => t is >= 0 and <= 1).Map(t => along * t + line.a);
    }

    /// <summary>
    /// The fraction of the way from <paramref name="a"/> to <paramref name="b"/>, based on the distance to b.
    /// </summary>
    public static float NormalizePositionBetweenPoints(Vector2 positon, Vector2 a, Vector2 b) =>
        positon == b ? 1 : Maths.Clamp01(1 - Vector2.Distance(b, positon) / Vector2.Distance(b, a));

    /// <summary>Returns the position unchanged: things are moved onto the terrain when they are drawn.</summary>
    public static Vector3 GetRaycastWorldPos(Vector3 worldPos, float offset = 0) => worldPos;

    /// <summary>
    /// The offset of one of several items at the same position, to keep them apart. From the fifth on, they get none.
    /// </summary>
    public static Vector2 TriforceLayout(int index, int count, float radius)
    {
        float h = radius * 0.5f;
        float corner = count == 4 ? h : 1.2f * h;
        return (count, index) switch
        {
            (<= 1, _) => Vector2.Zero,
            (2, 0) => new(-h, 0),
            (2, 1) => new(h, 0),
            (3, 0) => new(-h, -0.87f * h),
            (3, 1) => new(h, -0.87f * h),
            (3, 2) => new(0, 0.87f * h),
            (_, 0) => new(-corner, -corner),
            (_, 1) => new(corner, -corner),
            (_, 2) => new(corner, corner),
            (_, 3) => new(-corner, corner),
            _ => Vector2.Zero,
        };
    }

    /// <param name="scale">The angle between two points, as a fraction of a full turn.</param>
    public static void Circle([NotNull] ref Vector2[]? p, float scale, float radius, Vector2 offset)
    {
        p = new Vector2[(int)(1 / scale + 1)];
        float angle = 0;
        for (int i = 0; i < p.Length; i++)
        {
            angle += scale * MathF.Tau;
            p[i] = offset + new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * radius;
        }
    }

    /// <summary>
    /// A closed curve in the shape of a bean. Its bounding box is centred on <paramref name="offset"/>.
    /// </summary>
    public static void BeanCurve([NotNull] ref Vector2[]? p, float scale, Vector2 offset, int detail, float a, float b)
    {
        p = new Vector2[Math.Max(detail, 0)];
        var min = new Vector2(float.PositiveInfinity);
        var max = new Vector2(float.NegativeInfinity);
        for (int i = 0; i < p.Length; i++)
        {
            var (sin, cos) = MathF.SinCos((float)i / detail * 2 * MathF.PI);
            float reach = (MathF.Pow(sin, a) + MathF.Pow(cos, b)) * scale;
            p[i] = offset + new Vector2(cos, sin) * reach;
            min = Vector2.MinNumber(min, p[i]);
            max = Vector2.MaxNumber(max, p[i]);
        }
        var shift = (max + min) * 0.5f - offset;
        p.Transform(point => point - shift);
    }

    /// <summary>
    /// The indices of the points on the convex hull, counter-clockwise. The last one is the topmost point.
    /// </summary>
    public static List<int> GiftWrap(List<Vector2> points)
    {
        var hull = new List<int>();
        var heights = new Extrema<int>();
        points.ForEach((point, i) => heights.Consider(point.Y, i));
        if (heights.maximaData is not [var start, ..])
            return hull;

        int current = start;
        do
        {
            current = NextHullCorner(points, current);
            // If the start is in the middle of a straight top edge, it may be skipped, and another corner is reached
            // twice.
            if (hull.IndexOf(current) is >= 0 and var repeat)
                return hull[repeat..];
            hull.Add(current);
        } while (current != start);
        return hull;
    }

    static int NextHullCorner(List<Vector2> points, int current)
    {
        int candidate = Wrap(current + 1, points.Count);
        for (int other = candidate; other != current; other = Wrap(other + 1, points.Count))
        {
            var best = points[candidate] - points[current];
            var tried = points[other] - points[current];
            float turn = Cross(best, tried);
            // If several points are on one line, take the farthest. Otherwise, the next step could go back along the
            // edge. If they are in opposite directions, take the one without points to its right.
            bool inLineButBetter =
                turn == 0
                && (
                    Vector2.Dot(best, tried) >= 0
                        ? tried.LengthSquared() > best.LengthSquared()
                        : HasPointToTheRight(points, current, best)
                );
            if (!(turn >= 0) || inLineButBetter)
                candidate = other;
        }
        return candidate;
    }

    static bool HasPointToTheRight(List<Vector2> points, int origin, Vector2 direction) =>
        points.Any(point => Cross(direction, point - points[origin]) < 0);

    static (float a, float b, float c) LineEquation(Vector2 start, Vector2 end)
    {
        float a = end.Y - start.Y;
        float b = start.X - end.X;
        return (a, b, a * start.X + b * start.Y);
    }
}
