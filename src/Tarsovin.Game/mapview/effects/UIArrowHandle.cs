namespace vantor.engine;

/// <summary>An arrow on the screen whose ends stay over two points of the map.</summary>
public class UIArrowHandle : ScreenSpaceObject
{
    public required UIArrow arrow;
    public AnimatedLine? animatedLine;
    public Vector3 targetWorldPosition;

    /// <summary>In screen pixels. Subtracted, while <see cref="ScreenSpaceObject.offset"/> is added.</summary>
    public Vector2 targetOffset;

    public override void UpdatePosition()
    {
        base.UpdatePosition();
        if (screenspace == null)
            return;
        arrow.pointAt = screenspace.WorldToScreenSpace(targetWorldPosition) - targetOffset.ToVector3();
        arrow.UpdatePosition();
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        arrow.pointInWorldSpace = false;
    }
}
