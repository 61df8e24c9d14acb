namespace vantor.engine;

/// <summary>Flies the zone overview's live view to and fro over a zone. Its node is the rig that carries path and target.</summary>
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

/// <summary>Carries its node along a curve through three points, facing a target.</summary>
public class CameraDolly(Vector3 start, Vector3 middle, Vector3 end, Node target) : Component
{
    /// <summary>0 at the start, 1 at the middle point, 2 at the end.</summary>
    public float pathPosition;

    protected override void LateFrame()
    {
        float t = pathPosition - 1;
        Node.Position = middle + (end - start) / 2 * t + ((start + end) / 2 - middle) * t * t;
        Node.LookAt(Ground.Drape(target.WorldPosition), up: -Vector3.UnitZ);
    }
}
