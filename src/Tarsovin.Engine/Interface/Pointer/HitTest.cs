namespace Tarsovin.Engine;

/// <summary>Finds the widgets under the pointer.</summary>
static class HitTest
{
    /// <summary>
    /// Answers the frontmost widget at a pixel. Given a list, it goes on and adds every one, front to back.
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

    static Widget? Search(Node node, Vector2 pointInParent, List<Widget>? all)
    {
        var widget = node as Widget;
        if (
            widget is { BlocksPointer: false } or { Opacity: <= 0 }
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
        all?.Add(widget);
        return all == null ? widget : null;
    }

    static bool Catches(Widget widget)
    {
        if (widget.CatchesPointer is { } chosen)
            return chosen;
        if (widget.IsSolid || widget.Tooltip != null || IsHandler(widget))
            return true;
        for (int i = 0; i < widget.Components.Count; i++)
            if (widget.Components[i].Enabled && IsHandler(widget.Components[i]))
                return true;
        return false;
    }

    static bool IsHandler(SceneObject thing) =>
        thing is IHoverHandler or IPressHandler or IClickHandler or IDragHandler or IWheelHandler;
}
