using Clipper2Lib;

namespace Tarsovin.Tools;

/// <summary>Open lines and closed rings as arrays of points.</summary>
public static class Polyline
{
    public static float Length(Vector2[] line) => line.Zip(line.Skip(1), Vector2.Distance).Sum();

    public static Vector2[] Closed(Vector2[] ring) => [.. ring, ring[0]];

    /// <summary>
    /// Points evenly spaced along a line, no farther apart than <paramref name="spacing"/>, with both its ends.
    /// </summary>
    public static Vector2[] Resample(Vector2[] line, float spacing) =>
        Divide(line, Math.Max(1, (int)MathF.Ceiling(Length(line) / spacing)));

    /// <summary>Divides a line into equal parts, and returns their ends.</summary>
    public static Vector2[] Divide(Vector2[] line, int parts)
    {
        float stride = Length(line) / parts;
        var points = new List<Vector2> { line[0] };
        float walked = 0;
        foreach (var (from, to) in line.Zip(line.Skip(1)))
        {
            float length = Vector2.Distance(from, to);
            while (length > 0 && points.Count < parts && points.Count * stride <= walked + length)
                points.Add(Vector2.Lerp(from, to, (points.Count * stride - walked) / length));
            walked += length;
        }
        return [.. points, line[^1]];
    }

    /// <summary>Smooths a line. Its ends do not move.</summary>
    public static Vector2[] Smooth(Vector2[] line, int passes)
    {
        for (int pass = 0; pass < passes; pass++)
        {
            Vector2[] before = line;
            line = [.. before];
            for (int i = 1; i < line.Length - 1; i++)
                line[i] = (before[i - 1] + 2 * before[i] + before[i + 1]) / 4;
        }
        return line;
    }

    /// <summary>A Catmull-Rom spline through the points, with this many steps from each to the next.</summary>
    public static Vector2[] Curve(Vector2[] points, int steps)
    {
        Vector2 Point(int i) => points[Math.Clamp(i, 0, points.Length - 1)];
        var curve = new Vector2[(points.Length - 1) * steps + 1];
        for (int i = 0; i < curve.Length; i++)
        {
            int at = i / steps;
            var (a, b, c, d) = (Point(at - 1), Point(at), Point(at + 1), Point(at + 2));
            float t = i % steps / (float)steps;
            curve[i] = new Vector2(Spline(a.X, b.X, c.X, d.X, t), Spline(a.Y, b.Y, c.Y, d.Y, t));
        }
        return curve;
    }

    /// <summary>
    /// Catmull-Rom interpolation from <paramref name="b"/> to <paramref name="c"/>, with the values before and after
    /// them.
    /// </summary>
    public static float Spline(float a, float b, float c, float d, float t) =>
        b + 0.5f * t * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a)));

    /// <summary>The distance from a point to a line, and where along it that is, counted in points.</summary>
    public static (float Distance, float Place) Nearest(Vector2[] line, Vector2 point)
    {
        (float Squared, float Place) best = (float.MaxValue, 0);
        for (int i = 0; i < line.Length - 1; i++)
        {
            var along = line[i + 1] - line[i];
            float t = Maths.Clamp01(Vector2.Dot(point - line[i], along) / MathF.Max(along.LengthSquared(), 1e-6f));
            float squared = Vector2.DistanceSquared(point, line[i] + along * t);
            if (squared < best.Squared)
                best = (squared, i + t);
        }
        return (MathF.Sqrt(best.Squared), best.Place);
    }

    public static bool Encloses(Vector2[] ring, Vector2 point)
    {
        bool inside = false;
        for (int i = 0, j = ring.Length - 1; i < ring.Length; j = i++)
        {
            var (a, b) = (ring[i], ring[j]);
            if (a.Y > point.Y != b.Y > point.Y && point.X < a.X + (b.X - a.X) * (point.Y - a.Y) / (b.Y - a.Y))
                inside = !inside;
        }
        return inside;
    }

    /// <summary>The signed area, positive for a counter-clockwise ring.</summary>
    public static double Area(Vector2[] ring) => Clipper.Area(ToPath(ring));

    /// <summary>
    /// The largest piece of a ring grown by a distance, or shrunk by a negative one; empty if none is left.
    /// </summary>
    public static Vector2[] Offset(Vector2[] ring, float distance)
    {
        var pieces = Clipper.InflatePaths([ToPath(ring)], distance, JoinType.Round, EndType.Polygon);
        return Largest(Clipper.SimplifyPaths(pieces, 0.5));
    }

    public static Vector2[] Largest(PathsD pieces) =>
        Round(
            (pieces.MaxBy(piece => Clipper.Area(piece)) ?? []).Select(point => new Vector2(
                (float)point.x,
                (float)point.y
            ))
        );

    /// <summary>Rounds to eighths of a unit, which floats represent exactly.</summary>
    public static Vector2 Round(Vector2 point) => Vector2.Round(point * 8) / 8;

    public static Vector2[] Round(IEnumerable<Vector2> points) => [.. points.Select(Round)];

    public static PathD ToPath(Vector2[] ring) => new(ring.Select(point => new PointD(point.X, point.Y)));
}
