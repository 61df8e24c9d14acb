namespace vantor.engine;

/// <summary>
/// The desktop camera. Its zoom interpolates between a close, tilted preset and a distant one, and its pan is an offset
/// to that. Presets, pan and speeds are in desktop units (<see cref="MapScale"/>); waypoints are in map units.
/// </summary>
public partial class LerpCamera3d : GameCamera
{
    public record struct Preset(Vector3 position, Vector3 lookat, float fov)
    {
        public Preset(Camera camera, Vector3 lookat)
            : this(camera.Position / MapScale.Desktop, lookat, camera.FieldOfView) { }

        public readonly void Apply(Camera camera, Vector3 pan = default)
        {
            camera.FieldOfView = fov;
            camera.Position = position * MapScale.Desktop;
            camera.LookAt(lookat * MapScale.Desktop);
            camera.Position += pan * MapScale.Desktop;
        }
    }

    public static readonly Preset defaultOverview = new(new Vector3(0, -8.91f, -34.6f), Vector3.Zero, 20);
    public static readonly Preset defaultDetail = new(new Vector3(0, -6.4f, -7.12f), Vector3.Zero, 27.39f);

    public Preset overview = defaultOverview;
    public Preset detail = defaultDetail;

    /// <summary>The exponent of the curve by which the field of view follows the zoom.</summary>
    public required float fovSwoop;
    public Preset interpolated;
    public float zoom = 1;
    public float zoomTarget = 1;
    public Vector2 pan;

    /// <summary>The limits for panning the closest view.</summary>
    public (float up, float right, float down, float left) panDetailInsets = (5, 7, 3.5f, 7);

    /// <summary>Has no effect.</summary>
    public Vector2 panOverview;

    /// <summary>The target for <see cref="Preview"/> and for recording presets.</summary>
    public Vector3 lookat;
    public float fov = 60;
    readonly FloatChanged zoomChanged = new(float.NaN);

    public override float GetZoom() => zoom;

    /// <summary>The position is extrapolated beyond both presets, so that the zoom can overshoot.</summary>
    public Preset Interpolate(Preset a, Preset b, float t) =>
        new(
            a.position + (b.position - a.position) * t,
            a.lookat + (b.lookat - a.lookat) * Maths.Clamp01(t),
            a.fov + (b.fov - a.fov) * MathF.Pow(Maths.Clamp01(t), fovSwoop)
        );

    public Vector2 ClampPan(float x, float y)
    {
        if (float.IsNaN(x))
            Log.Debug("NaN in camera pan on X axis");
        if (float.IsNaN(y))
            Log.Debug("NaN in camera pan on Y axis");
        float room = Maths.Clamp01(1 - zoom);
        return new(
            Maths.Clamp(float.IsNaN(x) ? 0 : x, -panDetailInsets.left * room, panDetailInsets.right * room),
            Maths.Clamp(float.IsNaN(y) ? 0 : y, -panDetailInsets.down * room, panDetailInsets.up * room)
        );
    }

    public override Waypoint MakeWaypoint(float speed = 1) => new(pan * MapScale.Desktop, zoomTarget, speed);

    public override void InterpolateAnimation(Waypoint from, Waypoint to, float t)
    {
        zoom = zoomTarget = Maths.Lerp(from.zoom, to.zoom, t);
        pan = Vector2.Lerp(from.position, to.position, Maths.Clamp01(t)) / MapScale.Desktop;
        ApplyView();
    }

    /// <summary>Moves the camera according to the current presets, zoom and pan.</summary>
    public void ApplyView()
    {
        pan = ClampPan(pan.X, pan.Y);
        interpolated = Interpolate(detail, overview, zoom);
        interpolated.Apply(cam, pan.ToVector3());
    }

    /// <summary>Does nothing, because the presets are the limits.</summary>
    public void ComputeZoomLimits() { }

    /// <summary>For a tool that sets zoom, <see cref="lookat"/> and <see cref="fov"/> of a stopped camera.</summary>
    public void Preview()
    {
        if (zoomChanged.Changed(zoom))
        {
            ApplyView();
            lookat = interpolated.lookat;
        }
        cam.LookAt(lookat * MapScale.Desktop);
        cam.FieldOfView = fov;
    }

    public void RecordOverview()
    {
        Log.Editor("RecordOverview camera position recorded");
        overview = new(cam, lookat);
        overview.Apply(cam);
        zoom = 1;
    }

    public void RecordDetail()
    {
        Log.Editor("RecordDetail camera position recorded");
        detail = new(cam, lookat);
        detail.Apply(cam);
        zoom = 0;
    }

    public void SwitchToDefaultOverview() => SwitchTo(defaultOverview);

    public void SwitchToDefaultDetail() => SwitchTo(defaultDetail);

    protected override void WhenStarted()
    {
        zoom = 1;
        pan = Vector2.Zero;
        ApplyView();
    }

    protected override void EachFrame()
    {
        if (isAnimating)
            UpdateAnimation();
        else
            HandleInput();
    }

    void SwitchTo(Preset preset)
    {
        preset.Apply(cam);
        fov = preset.fov;
        lookat = preset.lookat;
    }
}
