namespace com.vantorstudios.foundation;

public static partial class Utils
{
    /// <summary>
    /// Whether the line segment, including its ends, crosses the ray. The ray runs <b>opposite</b> to the given
    /// direction.
    /// </summary>
    public static bool LineSegmentRayTest(Vector2 rayOrigin, Vector2 rayDirection, Vector2 point1, Vector2 point2)
    {
        var (edge, toOrigin) = (point2 - point1, rayOrigin - point1);
        float denominator = Cross(rayDirection, edge);
        if (MathF.Abs(denominator) < 1e-6f)
            return false;
        float alongEdge = Cross(rayDirection, toOrigin) / denominator;
        float alongRay = Cross(toOrigin, edge) / denominator;
        return alongRay > 0 && alongEdge is >= 0 and <= 1;
    }

    public static Vector2 SegmentNearestPoint(Vector2 point, Vector2 a, Vector2 b)
    {
        if (a.IsNear(b))
            return a;
        float along = Vector2.Dot(point - a, b - a) / (b - a).LengthSquared();
        return along <= 0 ? a
            : along >= 1 ? b
            : a + (b - a) * along;
    }

    /// <summary>
    /// The intersection of the segments a-b and u-v, including their ends; null if they are parallel, even if they
    /// overlap.
    /// </summary>
    public static Vector2? LineSegmentIntersection(Vector2 a, Vector2 b, Vector2 u, Vector2 v)
    {
        var (low, high) = (
            Vector2.Max(Vector2.Min(a, b), Vector2.Min(u, v)),
            Vector2.Min(Vector2.Max(a, b), Vector2.Max(u, v))
        );
        if (low.X > high.X || low.Y > high.Y)
            return null;

        var (first, second, between) = (b - a, u - v, a - u);
        float denominator = Cross(second, first);
        float alongFirst = Cross(between, second);
        if (denominator == 0 || !IsWithinSegment(alongFirst) || !IsWithinSegment(Cross(first, between)))
            return null;
        return a + first * alongFirst / denominator;

        bool IsWithinSegment(float numerator) =>
            numerator >= MathF.Min(0, denominator) && numerator <= MathF.Max(0, denominator);
    }

    /// <summary>Returns 1 if the point is on the line from p1 to p2 or to the left of it; otherwise -1.</summary>
    public static float SideToLine(Vector2 p1, Vector2 p2, Vector2 p) => Cross(p2 - p1, p - p1) >= 0 ? 1 : -1;
}
