namespace vantor.engine;

/// <summary>Calculates where the targets of tutorials are on the screen, in pixels.</summary>
static class ScreenShapes
{
    public static Vector2 OnScreen(Vector3 worldPoint) => ScreenSpace.PixelOf(worldPoint).XY();

    /// <summary>
    /// Returns the rectangle of a widget, the bounding box of a zone, or a square around any other object on the map.
    /// </summary>
    /// <param name="side">The length of the square's sides, in the interface's units.</param>
    public static Rect Of(Node subject, float side = 0)
    {
        if (subject is Widget widget)
            return widget.ScreenRect;
        if (subject.Get<ZoneController>() is { } zone)
            return Of(zone.GetAnchors());
        return Rect.Around(OnScreen(subject.WorldPosition), new Vector2(side * Interface.Scale));
    }

    public static Rect Of(UIAnchors anchors) => Rect.Around(anchors.center, anchors.size);

    /// <summary>Converts screen pixels to a widget's coordinates.</summary>
    public static Rect Within(this Rect pixels, Widget widget) =>
        Rect.FromCorners(widget.FromScreen(pixels.Min), widget.FromScreen(pixels.Max));
}
