namespace Tarsovin.Engine;

/// <summary>Finds the widgets under the pointer, except those that let it through.</summary>
static class HitTest
{
    /// <summary>
    /// Returns the frontmost widget at a pixel. If a list is given, all widgets at the pixel are added to it, front to
    /// back.
    /// </summary>
    public static Widget? Run(Vector2 pixel, List<Widget>? all)
    {
        for (int i = Interface.Canvases.Count - 1; i >= 0; i--)
        {
            Interface.Canvases[i].EnsureLayout();
            if (Search(Interface.Canvases[i], pixel, all) is { } hit)
                return hit;
        }
        return all?.FirstOrDefault();
    }

    /// <summary>
    /// Returns the widget that a touch at a pixel is meant for, usually the one that it hits. If it hits no control but
    /// just misses small ones, this is the nearest of them, or a widget inside it.
    /// </summary>
    public static Widget? Target(Vector2 pixel)
    {
        var touched = Run(pixel, null);
        if (ControlOf(touched) != null)
            return touched;
        var nearest = (Widget: touched, Distance: float.PositiveInfinity);
        var screen = new Rect(Vector2.Zero, Display.Size);
        for (int i = Interface.Canvases.Count - 1; i >= 0; i--)
            FindNearest(Interface.Canvases[i], Matrix3x2.Identity, screen, pixel, ref nearest);
        return nearest.Widget;
    }

    /// <summary>The widget itself or its nearest ancestor that is a control.</summary>
    public static Widget? ControlOf(Widget? widget)
    {
        while (widget != null && !IsControl(widget))
            widget = widget.ParentWidget;
        return widget;
    }

    static void FindNearest(
        Node node,
        Matrix3x2 parentToScreen,
        Rect visible,
        Vector2 pixel,
        ref (Widget? Widget, float Distance) nearest
    )
    {
        var widget = node as Widget;
        if (widget is { ReceivesPointer: false } or { Opacity: <= 0 })
            return;
        var toScreen = Widget.FlatTransform(node) * parentToScreen;
        if (widget != null && (widget.Masks || IsControl(widget)))
        {
            var area = Rect.Overlap(Widget.Enclose(widget.Rect, toScreen), visible);
            if (widget.Masks)
                visible = area;
            if (IsControl(widget) && DistanceWithinReach(area, pixel) is { } distance && distance < nearest.Distance)
                if (UncoveredPart(widget, area, pixel) is { } touched)
                    nearest = (touched, distance);
        }
        for (int i = 0; i < node.Children.Count; i++)
            if (node.Children[i] is { Active: true } child and not Canvas)
                FindNearest(child, toScreen, visible, pixel, ref nearest);
    }

    // The squared distance of a touch from a control; null if it is too far away. Controls that are large enough get no
    // extra touch area, because holes in them may be intended.
    static float? DistanceWithinReach(Rect area, Vector2 pixel)
    {
        float minSize = Interface.MinTouchSize * Interface.Scale;
        if (area.Width <= 0 || area.Height <= 0 || MathF.Min(area.Width, area.Height) >= minSize)
            return null;
        var half = Vector2.Max(area.Size, new Vector2(minSize)) / 2;
        var away = Vector2.Abs(pixel - area.Center);
        return away.X > half.X || away.Y > half.Y
            ? null
            : Vector2.Max(Vector2.Zero, away - area.Size / 2).LengthSquared();
    }

    // Tests whether the control can be seen near the touch: at its nearest edge, or halfway from there to its centre.
    // Returns the widget at that point; null if other widgets cover both.
    static Widget? UncoveredPart(Widget control, Rect area, Vector2 pixel)
    {
        var edge = Vector2.Clamp(pixel, area.Min, area.Max);
        foreach (float inwards in (ReadOnlySpan<float>)[0.05f, 0.5f])
            if (Run(Vector2.Lerp(edge, area.Center, inwards), null) is { } touched && ControlOf(touched) == control)
                return touched;
        return null;
    }

    static bool IsControl(Widget widget)
    {
        if (widget is IFingerTarget)
            return true;
        for (int i = 0; i < widget.Components.Count; i++)
            if (widget.Components[i] is { Enabled: true } and IFingerTarget)
                return true;
        return false;
    }

    static Widget? Search(Node node, Vector2 pointInParent, List<Widget>? all)
    {
        var widget = node as Widget;
        if (
            widget is { ReceivesPointer: false } or { Opacity: <= 0 }
            || !Matrix3x2.Invert(Widget.FlatTransform(node), out var inverse)
        )
            return null;
        var point = Vector2.Transform(pointInParent, inverse);
        if (widget is { Masks: true } && !widget.Rect.Contains(point))
            return null;

        for (int i = node.Children.Count - 1; i >= 0; i--)
            if (node.Children[i] is { Active: true } child and not Canvas && Search(child, point, all) is { } hit)
                return hit;

        if (widget == null || !Catches(widget) || !widget.Covers(point))
            return null;
        if (all == null)
            return widget;
        all.Add(widget);
        return null; // Nothing found yet, so that the search goes on to the widgets behind.
    }

    static bool Catches(Widget widget)
    {
        if (widget.CatchesPointer is { } chosen)
            return chosen;
        if (widget.IsSolid || widget.Tooltip != null || widget.LiveTooltip != null || IsHandler(widget))
            return true;
        for (int i = 0; i < widget.Components.Count; i++)
            if (widget.Components[i].Enabled && IsHandler(widget.Components[i]))
                return true;
        return false;
    }

    static bool IsHandler(SceneObject thing) =>
        thing is IHoverHandler or IPressHandler or IClickHandler or IDragHandler or IWheelHandler;
}
