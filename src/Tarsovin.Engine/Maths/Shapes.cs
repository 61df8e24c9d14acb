/*
 * Defines the value types for flat rectangles, boxes in space and rays. Rect is stored by its
 * lowest corner and Bounds by its centre, and both derive their other corners on each read.
 * Operations that combine corners go through FromCorners, which converts back to the stored form.
 */
namespace Tarsovin.Engine;

/// <summary>A rectangle from its lowest corner. It holds its low edges but not its high ones.</summary>
public record struct Rect(float X, float Y, float Width, float Height)
{
    public Rect(Vector2 min, Vector2 size)
        : this(min.X, min.Y, size.X, size.Y) { }

    public readonly float XMax => X + Width;
    public readonly float YMax => Y + Height;
    public readonly Vector2 Min => new(X, Y);
    public readonly Vector2 Max => new(XMax, YMax);
    public readonly Vector2 Size => new(Width, Height);
    public readonly Vector2 Center => Min + Size / 2;

    public static Rect FromCorners(Vector2 min, Vector2 max) => new(min, max - min);

    public static Rect Around(Vector2 center, Vector2 size) => new(center - size / 2, size);

    /// <summary>
    /// With the high edges left out, a point on the edge between two adjoining rectangles belongs
    /// to just one of them.
    /// </summary>
    public readonly bool Contains(Vector2 point) => point.X >= X && point.X < XMax && point.Y >= Y && point.Y < YMax;

    /// <summary>
    /// Rectangles that merely touch do not overlap.
    /// </summary>
    public readonly bool Overlaps(Rect other) => other.XMax > X && other.X < XMax && other.YMax > Y && other.Y < YMax;

    public readonly Rect Inflated(float by) => new(X - by, Y - by, Width + 2 * by, Height + 2 * by);

    /// <summary>
    /// A point that sets a new high edge still fails Contains, because that edge is exclusive.
    /// </summary>
    public readonly Rect Including(Vector2 point) => FromCorners(Vector2.Min(Min, point), Vector2.Max(Max, point));
}

/// <summary>A box along the axes.</summary>
public record struct Bounds(Vector3 Center, Vector3 Size)
{
    public readonly Vector3 Extents => Size / 2;
    public readonly Vector3 Min => Center - Extents;
    public readonly Vector3 Max => Center + Extents;

    public static Bounds FromCorners(Vector3 min, Vector3 max) => new((min + max) / 2, max - min);

    public static Bounds Of(ReadOnlySpan<Vector3> points)
    {
        if (points.IsEmpty)
            return default;
        var (min, max) = (points[0], points[0]);
        foreach (var point in points)
            (min, max) = (Vector3.Min(min, point), Vector3.Max(max, point));
        return FromCorners(min, max);
    }

    /// <summary>
    /// Growing from a default box also takes in the origin, so start from a box at a real point, or
    /// use Of.
    /// </summary>
    public readonly Bounds Including(Vector3 point) => FromCorners(Vector3.Min(Min, point), Vector3.Max(Max, point));

    /// <summary>
    /// Clamping leaves a point unchanged only if it is inside or on a face, so unlike Rect the high
    /// sides count.
    /// </summary>
    public readonly bool Contains(Vector3 point) => Vector3.Clamp(point, Min, Max) == point;
}

/// <summary>
/// Distances are in multiples of Direction's length: with a direction of (0, 0, 2), At(3) moves 6
/// units. AtDepth rejects negative distances, which lie behind the origin, and the infinity or NaN
/// that a zero Direction.Z yields.
/// </summary>
public readonly record struct Ray(Vector3 Origin, Vector3 Direction)
{
    public Vector3 At(float distance) => Origin + Direction * distance;

    /// <summary>Where the ray meets the plane of that depth, if it does.</summary>
    public Vector3? AtDepth(float z) =>
        (z - Origin.Z) / Direction.Z is var distance && float.IsFinite(distance) && distance >= 0 ? At(distance) : null;
}
