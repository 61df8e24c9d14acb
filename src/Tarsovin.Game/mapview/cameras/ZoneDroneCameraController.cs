namespace vantor.engine;

/// <summary>
/// Flies the camera of the zone overview's live picture back and forth over a zone. Its node has the camera's path and
/// target as children.
/// </summary>
public class ZoneDroneCameraController : Component
{
    public required Camera camera;
    public required Node virtualCamera;
    public required Node camTarget;
    public float droneCamSpeed = 0.008f;

    public CameraDolly dolly
    {
        get => field ?? throw Unset.Link();
        private set;
    }

    public Interpolator<float> interpolator
    {
        get => field ?? throw Unset.Link();
        private set;
    }

    /// <summary>What the drone sees, to be shown by a widget.</summary>
    public Picture? picture => camera.Target;

    public void UpdatePosition(ZoneController zone)
    {
        var centroid = zone.polygon.ComputeCentroid();
        float targetAhead = camTarget.WorldPosition.Y - Node.WorldPosition.Y;
        Node.Position = new(centroid.X, centroid.Y - targetAhead, Node.Position.Z);
    }

    public void Activate() => camera.Active = true;

    public void Deactivate() => camera.Active = false;

    protected override void WhenCreated()
    {
        dolly = virtualCamera.Need<CameraDolly>();
        interpolator = new(0, 2, droneCamSpeed, EasingMode.Wave, bounce: true);
    }

    protected override void EachFrame()
    {
        if (interpolator.Interpolate(Time.Delta))
            dolly.pathPosition = interpolator.current;
    }
}
