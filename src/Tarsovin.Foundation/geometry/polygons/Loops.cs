namespace com.vantorstudios.foundation;

/// <summary>Sums and neighbours on a closed loop of points, whose last point joins its first.</summary>
public static class Loops
{
    /// <summary>The element at any index, counted round the loop.</summary>
    public static T Around<T>(this IReadOnlyList<T> loop, int index) => loop[Utils.Wrap(index, loop.Count)];

    /// <summary>-1 for anticlockwise with y up; 1 for clockwise, or for no area.</summary>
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
    /// The way to move a corner so that both its edges move one unit to their right, which is outward on an
    /// anticlockwise loop. The distance grows without limit as the corner sharpens, so callers clamp it.
    /// </summary>
    public static (Vector2 direction, float distance) Mitre(Vector2 previous, Vector2 corner, Vector2 next)
    {
        const float Straight = 1e-4f;
        var onward = (next - corner).Normalized();
        var bisector = (onward + (previous - corner).Normalized()).Normalized();
        float sine = Utils.Cross(bisector, onward);
        return MathF.Abs(sine) < Straight ? (-onward.Perpendicular(), 1) : (bisector, 1 / sine);
    }

    /// <summary>The box round the points, passing over NaN. With no points it is infinite and inside out.</summary>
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
