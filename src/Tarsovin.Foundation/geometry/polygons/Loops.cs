namespace com.vantorstudios.foundation;

/// <summary>Functions for closed loops of points, in which the last point is connected to the first.</summary>
public static class Loops
{
    /// <summary>Returns the element at an index that wraps around at both ends of the loop.</summary>
    public static T Around<T>(this IReadOnlyList<T> loop, int index) => loop[Utils.Wrap(index, loop.Count)];

    /// <summary>Returns -1 for counter-clockwise, with y pointing up; 1 for clockwise, or if the area is 0.</summary>
    public static int Direction(IReadOnlyList<Vector2> loop)
    {
        float sum = 0f;
        for (int i = 0; i < loop.Count; i++)
        {
            var (from, to) = (loop[i], loop.Around(i + 1));
            sum += (to.X - from.X) * (from.Y + to.Y);
        }
        return sum < 0 ? -1 : 1;
    }

    /// <summary>
    /// Computes how to move a corner so that both its edges move by one unit to their right, which is outward for a
    /// counter-clockwise loop. The distance can be negative. It becomes extremely large for sharp corners, so clamp it.
    /// </summary>
    public static (Vector2 direction, float distance) Mitre(Vector2 previous, Vector2 corner, Vector2 next)
    {
        const float Straight = 1e-4f;
        var onward = (next - corner).Normalized();
        var bisector = (onward + (previous - corner).Normalized()).Normalized();
        float sine = Utils.Cross(bisector, onward);
        return MathF.Abs(sine) < Straight ? (-onward.Perpendicular(), 1) : (bisector, 1 / sine);
    }

    /// <summary>The bounding rectangle of the points, ignoring NaN. Its size is negative if there are none.</summary>
    public static Rect Extent(IEnumerable<Vector2> points)
    {
        var (x, y) = (new Extrema<float>(), new Extrema<float>());
        foreach (var point in points)
        {
            x.Consider(point.X);
            y.Consider(point.Y);
        }
        return new Rect(x.minima, y.minima, x.range, y.range);
    }
}
