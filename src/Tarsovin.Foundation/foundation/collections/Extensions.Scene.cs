namespace com.vantorstudios.foundation;

public static partial class Extensions
{
    public static float SqrDistance(this Vector2 a, Vector2 b) => (b.Y - a.Y) * (b.Y - a.Y) + (b.X - a.X) * (b.X - a.X);

    public static Vector3 Floor(this Vector3 a) => Vector3.Round(a, MidpointRounding.ToNegativeInfinity);

    public static Vector3 Ceil(this Vector3 a) => Vector3.Round(a, MidpointRounding.ToPositiveInfinity);

    public static int ToInt(this bool boolean) => boolean ? 1 : 0;

    public static T AddComponentOnce<T>(this Node obj)
        where T : Component, new() => obj.Get<T>() ?? obj.Attach(new T());

    /// <summary>Removes the component at the end of the frame. Returns false if the node does not have one.</summary>
    public static bool RemoveComponent<T>(this Node obj)
        where T : Component
    {
        var component = obj.Get<T>();
        component?.Destroy();
        return component != null;
    }

    /// <summary>The widget's bounding box in the coordinates of another node.</summary>
    public static Bounds TransformBoundsTo(this Widget? source, Node target)
    {
        if (source == null)
            return default;
        var rect = source.Rect;
        Vector2[] corners = [rect.Min, new(rect.X, rect.YMax), rect.Max, new(rect.XMax, rect.Y)];
        return Bounds.Of(corners.Map(corner => target.ToLocal(source.ToWorld(corner.ToVector3()))));
    }

    /// <summary>
    /// Scrolls until the target's top edge is <paramref name="padding"/> above the view's pivot, or as close to that as
    /// the view can scroll.
    /// </summary>
    public static void ScrollTo(this ScrollView scrollRect, Widget target, float padding) =>
        scrollRect.Offset += padding - target.TransformBoundsTo(scrollRect).Max.Y;
}
