/*
 * Pans the camera with an interpolator that SetAspectRatio builds once from the sizes of the
 * window, ground and view, and that EachFrame advances only while animate is set.
 */
namespace vantor.engine;

/// <summary>Pans slowly up and down over a flat ground.</summary>
public class MiniCamera2d : MiniCamera
{
    const float RestAtEnds = 0.5f;

    public required SpriteNode ground;
    public float movementSpeed = 0.05f;
    public Interpolator<float>? posLerp;

    public override void SetAspectRatio(Rect rect, float scale)
    {
        if (posLerp != null)
        {
            Log.Info("SetAspectRatio called but camera already moving");
            return;
        }
        // A width of 0 would flatten the scene to no height. As posLerp stays null here, a later
        // call can still set up the view.
        if (rect.Width == 0)
        {
            Log.Warning("SetAspectRatio() with a rectangle that has 0 width.");
            return;
        }

        world.Scale = new(scale, scale * rect.Width / rect.Height, world.Scale.Z);
        miniCamSize = 2 * camera.OrthographicSize * new Vector2(camera.Aspect, 1);
        // Half of what the ground exceeds the view by: a ground 12 high and a view 8 high give 2,
        // so the view turns back at the ground's edges.
        worldSize = (ground.DrawnSize * world.Scale.XY() - miniCamSize) * 0.5f;
        camera.Position = ground.Position.WithZ(camera.Position.Z);

        float middle = ground.Position.Y * world.Scale.Y;
        posLerp = new(middle - worldSize.Y, middle + worldSize.Y, movementSpeed)
        {
            bounceInDelay = RestAtEnds,
            bounceOutDelay = RestAtEnds,
        };
        posLerp.Bounce();
    }

    protected override void EachFrame()
    {
        if (!animate || posLerp == null)
            return;
        posLerp.Interpolate(Time.Delta);
        camera.Position = camera.Position.WithY(posLerp.current);
    }
}
