namespace Tarsovin.Tools;

/// <summary>
/// Finds controls that are too small to touch and texts that are too small to read. Sizes are in points, which are
/// pixels in a window that the system does not scale.
/// </summary>
static class FingerCheck
{
    const int MinTarget = 44;
    const float MinTextSize = 12;

    /// <summary>The controls and texts that are too small, and how small they are.</summary>
    public static IEnumerable<(string thing, string fault)> Faults()
    {
        foreach (var target in Scenes.FindAll<IFingerTarget>().Select(WidgetOf).Distinct())
            if (target != null && AreaOf(target) is (var width, var height) && Math.Min(width, height) < MinTarget)
                yield return (target.Path, $"is too small for a finger: {width} x {height}");
        foreach (var token in Scenes.FindAll<Token>().Where(it => it.clickable && MapPlayer.IsInReach(it)))
            if (IsHardToHit(token))
                yield return (token.GetType().Name, "is too small for a finger on the map");
        foreach (var label in Scenes.FindAll<Label>().Where(IsInSight))
            if (label.FittedFontSize * ScaleOf(label) is var size && size < MinTextSize - 0.01f)
                yield return (label.Path, $"('{TextWatch.Opening(label.Text)}') is too small to read: {size:0.0}");
    }

    static Widget? WidgetOf(IFingerTarget target) => target as Widget ?? (target as Component)?.Node as Widget;

    /// <summary>
    /// The width and the height, measured through its centre, of the area in which a touch counts for the target.
    /// Null if the centre is covered, or if the target is partly scrolled out of view.
    /// </summary>
    static (int width, int height)? AreaOf(Widget target)
    {
        var middle = target.ScreenRect.Center;
        if (!IsOnScreen(middle) || Interface.Hit(middle) is not { } hit || Owner(hit) != target || IsCutOff(target))
            return null;
        return (Reach(target, middle, Vector2.UnitX), Reach(target, middle, Vector2.UnitY));
    }

    // Stops at the minimum size, because a control may be as wide as the screen.
    static int Reach(Widget target, Vector2 middle, Vector2 step)
    {
        int reach = 1;
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            for (int away = 1; reach < MinTarget && IsTouched(target, middle + side * away * step); away++)
                reach++;
        return reach;
    }

    static bool IsTouched(Widget target, Vector2 pixel) =>
        IsOnScreen(pixel) && Owner(Interface.Target(pixel)) == target;

    /// <summary>Whether a touch just inside the required area hits the bare ground. It may hit another badge.</summary>
    static bool IsHardToHit(Token token)
    {
        var middle = MapPlayer.OnScreen(token);
        Vector2[] sides = [new(1, 0), new(0, 1), new(-1, 0), new(0, -1)];
        return sides
            .Select(side => middle + (MinTarget / 2 - 1) * side)
            .Any(pixel =>
                IsOnScreen(pixel)
                && Interface.Target(pixel) == null
                && !InputEvents.MapCollidersAt(WorldAt(pixel)).Any(collider => collider is CircleCollider)
            );
    }

    static Vector2 WorldAt(Vector2 pixel) =>
        (Camera.Main ?? throw new InvalidOperationException("No map shows.")).ScreenToWorld(pixel.ToVector3()).XY();

    static Widget? Owner(Widget? hit) => Interface.ControlOf(hit);

    static bool IsOnScreen(Vector2 pixel) => new Rect(Vector2.Zero, Display.Size).Contains(pixel);

    static float ScaleOf(Widget widget) => (widget.ToScreen(Vector2.UnitY) - widget.ToScreen(Vector2.Zero)).Length();

    public static bool IsInSight(Widget part)
    {
        if (part is Label { Text: "" } || !IsOnScreen(part.ScreenRect.Center))
            return false;
        for (Widget? widget = part; widget != null; widget = widget.ParentWidget)
            if (widget.Opacity < 0.05f || (widget.Masks && !widget.ScreenRect.Contains(part.ScreenRect.Center)))
                return false;
        return true;
    }

    static bool IsCutOff(Widget target)
    {
        for (var widget = target.ParentWidget; widget != null; widget = widget.ParentWidget)
            if (widget.Masks && widget.ScreenRect.Inflated(1) is var view && !ContainsAll(view, target.ScreenRect))
                return true;
        return false;
    }

    public static bool ContainsAll(Rect view, Rect part) => view.Contains(part.Min) && view.Contains(part.Max);
}
