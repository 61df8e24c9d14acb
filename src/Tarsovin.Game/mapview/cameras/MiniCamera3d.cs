/*
 * Turns whichever camera node is active around the headquarters by an angle scaled to the frame's
 * duration; both nodes start switched off, and each Enable method switches one on and the other
 * off.
 */
namespace vantor.engine;

/// <summary>Circles the headquarters with one of two cameras.</summary>
public class MiniCamera3d : MiniCamera
{
    public required Node drone;
    public required Node overview;
    public required Node hq;

    /// <summary>Degrees per second.</summary>
    public float droneRotateSpeed = 2;
    public float overviewRotateSpeed = 1;

    /// <summary>Whether the drone moves. Has no effect on the overview.</summary>
    public bool rotation = true;
    /// <summary>
    /// A factor on the speed, so -1 reverses the circle and 0 stops it.
    /// </summary>
    public int directionOfRotation = 1;
    public int overviewDirectionOfRotation = 1;

    /// <summary>Also the direction that is up in the picture.</summary>
    public Vector3 axisOfRotation = new(0, 15, 0);

    /// <summary>
    /// The signed sum of the degrees turned so far, not wrapped at 360.
    /// </summary>
    public float droneAngle { get; set; }
    public float overviewAngle { get; set; }

    public override void SetAspectRatio(Rect rect, float scale) { }

    public void EnableDroneCamera() => (drone.Active, overview.Active) = (true, false);

    public void EnableWorldCamera() => (drone.Active, overview.Active) = (false, true);

    protected override void WhenCreated() => drone.Active = overview.Active = false;

    protected override void EachFrame()
    {
        // At quality level 0 both cameras stand still, and their angles stop changing.
        if (App.sharedSettings.video.qualitylevel == 0)
            return;
        if (drone.Active && rotation)
            droneAngle += Circle(drone, droneRotateSpeed * directionOfRotation);
        if (overview.Active)
            overviewAngle += Circle(overview, overviewRotateSpeed * overviewDirectionOfRotation);
    }

    float Circle(Node cameraNode, float degreesPerSecond)
    {
        // At 2 degrees per second, a frame of 0.05 seconds turns the node by 0.1 degrees.
        float degrees = Time.Delta * degreesPerSecond;
        cameraNode.LookAt(hq.WorldPosition, axisOfRotation);
        cameraNode.Orbit(hq.WorldPosition, axisOfRotation, degrees);
        return degrees;
    }
}
