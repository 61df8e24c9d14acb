namespace Tarsovin.Engine;

/// <summary>A place in a rectangle: one of nine points, in three rows of three, or a whole edge.</summary>
public enum Anchor
{
    TopLeft,
    Top,
    TopRight,
    Left,
    Center,
    Right,
    BottomLeft,
    Bottom,
    BottomRight,
    TopEdge,
    BottomEdge,
    LeftEdge,
    RightEdge,
}

/// <summary>The alignment of content along one axis. <see cref="Start"/> is the left or the top.</summary>
public enum Align
{
    Stretch,
    Start,
    Center,
    End,
}

/// <summary>How a widget lays out its children, except those that are anchored.</summary>
public enum Arrangement
{
    /// <summary>On top of each other, the first at the back.</summary>
    Stack,
    Row,
    Column,

    /// <summary>In rows of <see cref="Widget.Columns"/> cells of equal width.</summary>
    Grid,

    /// <summary>From left to right, starting a new line when one is full.</summary>
    Flow,
}

/// <summary>A distance from each side of a rectangle.</summary>
public readonly record struct Insets(float Left, float Top, float Right, float Bottom)
{
    public float Horizontal => Left + Right;
    public float Vertical => Top + Bottom;

    public Rect Shrink(Rect rect) =>
        new(
            rect.X + Left,
            rect.Y + Bottom,
            MathF.Max(0, rect.Width - Horizontal),
            MathF.Max(0, rect.Height - Vertical)
        );
}

public static class Anchors
{
    /// <summary>
    /// The anchor as fractions of a rectangle, from its bottom left corner. For an edge, min and max differ.
    /// </summary>
    public static (Vector2 Min, Vector2 Max) Span(this Anchor anchor)
    {
        var point = new Vector2((int)anchor % 3 / 2f, 1 - (int)anchor / 3 / 2f);
        return anchor switch
        {
            Anchor.TopEdge => (new(0, 1), new(1, 1)),
            Anchor.BottomEdge => (new(0, 0), new(1, 0)),
            Anchor.LeftEdge => (new(0, 0), new(0, 1)),
            Anchor.RightEdge => (new(1, 0), new(1, 1)),
            _ => (point, point),
        };
    }

    /// <summary>The middle of the anchor, as fractions of a rectangle from its bottom left corner.</summary>
    public static Vector2 Point(this Anchor anchor) => (anchor.Span().Min + anchor.Span().Max) / 2;

    /// <summary>The fraction of the free space that is before the content.</summary>
    internal static float Fraction(this Align align, float whenStretched) =>
        align switch
        {
            Align.Start => 0,
            Align.Center => 0.5f,
            Align.End => 1,
            _ => whenStretched,
        };
}
