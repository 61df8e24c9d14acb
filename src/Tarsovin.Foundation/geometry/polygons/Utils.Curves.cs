namespace com.vantorstudios.foundation;

public static partial class Utils
{
    // With more points, the factorials in BernsteinBasis overflow.
    const int MaxBernsteinPoints = 13;

    /// <summary>
    /// Evaluates the Bezier curve with these control points at <paramref name="delta"/>, from 0 to 1.
    /// </summary>
    public static Vector2 BezierCurve(IReadOnlyList<Vector2> points, double delta)
    {
        if (points.Count == 0)
        {
            Log.Warning("Cannot calculate a bezier curve point without any control points.");
            return Vector2.Zero;
        }
        // De Casteljau's algorithm: each step yields one control point less, for the same result.
        while (points.Count > MaxBernsteinPoints)
            points = [.. points.Zip(points.Skip(1), (from, to) => Vector2.Lerp(from, to, (float)delta))];

        var (x, y) = (0.0, 0.0);
        for (int i = 0; i < points.Count; i++)
        {
            double weight = BernsteinBasis(points.Count - 1, i, delta);
            x += weight * points[i].X;
            y += weight * points[i].Y;
        }
        return new Vector2((float)x, (float)y);
    }

    /// <summary>
    /// Evaluates a quadratic curve through the midpoints of the edges, which rounds the corners, at <paramref
    /// name="t"/> from 0 to 1. If it is not closed, it starts at the first point, and its last section stays at the
    /// last point.
    /// </summary>
    public static Vector2 MidPointCubicCurve(IReadOnlyList<Vector2> points, float t, bool closeLoop)
    {
        float progress = t / (1f / (closeLoop ? points.Count : points.Count + 1));
        int piece = Maths.FloorToInt(progress);
        var corner = At(piece);
        return BezierCurve(
            [(At(piece - 1) + corner) * 0.5f, corner, (corner + At(piece + 1)) * 0.5f],
            progress - piece
        );

        Vector2 At(int index) => closeLoop ? points.Around(index) : points[Maths.Clamp(index, 0, points.Count - 1)];
    }
}
