namespace com.vantorstudios.foundation;

/// <summary>The centre of a rectangle and the midpoints of its sides, for arrows that point at it.</summary>
public struct UIAnchors(Rect rect, Func<Vector2, Vector2> transform)
{
    public Vector2 top = transform(rect.Center.WithY(rect.YMax));
    public Vector2 right = transform(rect.Center.WithX(rect.XMax));
    public Vector2 bottom = transform(rect.Center.WithY(rect.Y));
    public Vector2 left = transform(rect.Center.WithX(rect.X));
    public Vector2 center = transform(rect.Center);

    /// <summary>The anchors of a widget, in screen coordinates.</summary>
    public UIAnchors(Widget rect)
        : this(rect.ScreenRect, static point => point) { }

    public readonly float width => MathF.Abs(right.X - left.X);
    public readonly float height => MathF.Abs(top.Y - bottom.Y);
    public readonly Vector2 size => new(width, height);

    public readonly bool Contains(Vector2 uicoordinate, float margin = 0) =>
        uicoordinate.X > left.X - margin
        && uicoordinate.X < right.X + margin
        && uicoordinate.Y > bottom.Y - margin
        && uicoordinate.Y < top.Y + margin;
}
