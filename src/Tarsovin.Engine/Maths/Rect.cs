namespace Tarsovin.Engine;

/// <summary>
/// A rectangle, given by its bottom left corner and its size. It contains its left and bottom edges, but not the other
/// two.
/// </summary>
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

    public readonly bool Contains(Vector2 point) => point.X >= X && point.X < XMax && point.Y >= Y && point.Y < YMax;

    public readonly bool Overlaps(Rect other) => other.XMax > X && other.X < XMax && other.YMax > Y && other.Y < YMax;

    /// <summary>The intersection of two rectangles. If they do not overlap, its width or height is 0 or less.</summary>
    public static Rect Overlap(Rect a, Rect b) => FromCorners(Vector2.Max(a.Min, b.Min), Vector2.Min(a.Max, b.Max));

    public readonly Rect Inflated(float by) => new(X - by, Y - by, Width + 2 * by, Height + 2 * by);

    public readonly Rect Including(Vector2 point) => FromCorners(Vector2.Min(Min, point), Vector2.Max(Max, point));
}
