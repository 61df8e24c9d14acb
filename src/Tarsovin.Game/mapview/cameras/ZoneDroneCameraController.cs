namespace vantor.engine;

/// <summary>
/// Flies the zone overview's live view to and fro over a zone. Its node is the rig that carries path and target.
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

    /// <summary>What the drone sees, for a widget to show.</summary>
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
