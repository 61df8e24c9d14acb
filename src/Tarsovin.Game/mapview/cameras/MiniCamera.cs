namespace vantor.engine;

/// <summary>Moves a camera whose picture is shown inside a window.</summary>
public abstract class MiniCamera : Component
{
    public required Camera camera;

    /// <summary>The scene that the camera shows.</summary>
    public required Node world;

    /// <summary>The size of the view, in world units.</summary>
    public Vector2 miniCamSize;

    /// <summary>Despite its name, how far the view may move from the ground's centre, in world units.</summary>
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
