namespace vantor.engine;

/// <summary>Moves a camera whose picture a window shows as an inset.</summary>
public abstract class MiniCamera : Component
{
    public required Camera camera;

    /// <summary>The scene that it looks at.</summary>
    public required Node world;

    /// <summary>The view's size, and how far it may move from the ground's centre, in world units.</summary>
    public Vector2 miniCamSize;
    public Vector2 worldSize;
    public bool animate;

    public abstract void SetAspectRatio(Rect rect, float scale);

    public void ResumeAnimate() => animate = true;

    public void StopAnimate() => animate = false;
}

public class MiniNewsCamera : MiniCamera
{
    public override void SetAspectRatio(Rect rect, float scale) { }
}
