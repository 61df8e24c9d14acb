namespace vantor.engine;

/// <summary>
/// An interface object that <see cref="ScreenSpace"/> keeps over a point of the map. By default, it ignores touches.
/// </summary>
public class ScreenSpaceObject : EventHandler
{
    /// <summary>The node of the map that it follows. If null, it stays over <see cref="worldposition"/>.</summary>
    public Node? parent;
    public Vector3 worldposition;

    /// <summary>In screen pixels.</summary>
    public Vector2 offset;
    public Animator? animator;

    /// <summary>The graphics that <see cref="SetAlpha"/> fades.</summary>
    public List<Graphic?> graphics = [];
    public ScreenSpace? screenspace;
    public Widget? rectTransform;
    public RandomAnimator? randomAnimator;

    public override Outcome TouchBegin(TouchEvent touch) => Outcome.Ignored;

    public Vector3 GetWorldPosition() => parent.Exists() ? parent.WorldPosition : worldposition;

    public virtual void UpdatePosition() => screenspace?.UpdatePosition(this);

    public void UpdateScaleAndRot()
    {
        if (parent.Exists())
            (Node.Scale, Node.Rotation) = (parent.Scale, parent.Rotation);
    }

    public void SetAlpha(float alpha)
    {
        foreach (var graphic in graphics)
            graphic?.Color = graphic.Color.WithAlpha(alpha);
    }

    /// <summary>Half of the way from the widget's middle to its pivot; zero without a widget.</summary>
    public Vector2 TryGetPivotOffset() =>
        rectTransform == null ? Vector2.Zero : (rectTransform.Pivot - new Vector2(0.5f)) * rectTransform.Size * 0.5f;

    /// <summary>Destroys the whole object, not just this component.</summary>
    public new virtual void Destroy() => Node.Destroy();

    protected override void WhenCreated() => rectTransform ??= Node as Widget;

    protected override void WhenDestroyed()
    {
        if (screenspace != null)
            screenspace.Remove(this);
        else
            Log.Warning(
                "ScreenSpaceObject {0} destroyed but its screenspace reference is null. Possibly the object was never setup?",
                Utils.GetSceneObjectPath(Node)
            );
    }
}
