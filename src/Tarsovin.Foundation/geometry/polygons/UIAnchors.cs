namespace com.vantorstudios.foundation;

/// <summary>The middles of a rectangle's sides, and its centre: the places that an arrow can point at.</summary>
public struct UIAnchors(Rect rect, Func<Vector2, Vector2> transform)
{
    public Vector2 top = transform(rect.Center.WithY(rect.YMax));
    public Vector2 right = transform(rect.Center.WithX(rect.XMax));
    public Vector2 bottom = transform(rect.Center.WithY(rect.Y));
    public Vector2 left = transform(rect.Center.WithX(rect.X));
    public Vector2 center = transform(rect.Center);

    /// <summary>A widget's anchors on the screen.</summary>
    public UIAnchors(Widget rect)
        : this(rect.ScreenRect, static point => point) { }

    public readonly float width => MathF.Abs(right.X - left.X);
    public readonly float height => MathF.Abs(top.Y - bottom.Y);
    public readonly Vector2 size => new(width, height);

    /// <param name="inset">Widens the area on every side.</param>
    public readonly bool Contains(Vector2 uicoordinate, float inset = 0) =>
        uicoordinate.X > left.X - inset
        && uicoordinate.X < right.X + inset
        && uicoordinate.Y > bottom.Y - inset
        && uicoordinate.Y < top.Y + inset;
}
