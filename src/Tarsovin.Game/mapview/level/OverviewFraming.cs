namespace vantor.game;

/// <summary>
/// Sets the desktop camera's distant preset so that the whole region is visible between the HUD's bars, in a window of
/// any shape.
/// </summary>
public sealed class OverviewFraming(LerpCamera3d camera, Rect region) : Component
{
    /// <summary>The fractions of the window's width and height that the region may fill.</summary>
    static readonly Vector2 RegionShare = new(0.885f, 0.825f);

    // Moves the region up, because the bar at the bottom is taller than those at the top. As a fraction of half the
    // screen's height.
    const float UpwardShift = 0.03f;

    Vector2 framedFor;

    /// <summary>The map's camera, with the settings for wheel, drag, keys and screen edges.</summary>
    public static LerpCamera3d CreateCamera(IEnumerable<Vector2> outline)
    {
        var region = Loops.Extent(outline);
        var engineCamera = new Camera("Map camera")
        {
            Tag = Camera.MainTag,
            Near = 100,
            Far = 9000,
            Background = Color.Hex(BakedMap.DeskColour),
        };

        // The closest view can be panned until its middle is almost at the edge of the region.
        var reach = HalfSize(region) / MapScale.Desktop;
        var camera = engineCamera.Attach(
            new LerpCamera3d
            {
                cam = engineCamera,
                fovSwoop = 1,
                zoomInSpeed = 0.14f,
                zoomOutSpeed = 0.14f,
                zoomOverviewLimit = 1.06f,
                keyboardZoomSpeed = 0.16f,
                panSpeed = 20,
                panDecay = 0.00002f,
                keyboardPanSpeed = 0.42f,
                hotcornerPanSpeed = 0.36f,
                panDetailInsets = (reach.Y - 0.6f, reach.X - 1.5f, reach.Y - 0.6f, reach.X - 1.5f),
            }
        );
        engineCamera.Attach(new OverviewFraming(camera, region));
        return camera;
    }

    protected override void WhenCreated() => Frame();

    protected override void LateFrame()
    {
        if (framedFor == Display.Size)
            return;
        Frame();
        camera.InvokeChangeListeners();
    }

    // Measured from the origin, because the map may be mirrored around it, and Frame centres the view on it before the
    // upward shift.
    static Vector2 HalfSize(Rect region) => Vector2.Max(-region.Min, region.Max);

    void Frame()
    {
        framedFor = Display.Size;
        var preset = LerpCamera3d.defaultOverview;
        var half = HalfSize(region) / RegionShare / MapScale.Desktop;
        float distance = MathF.Max(half.Y, half.X / Display.Aspect) / MathF.Tan(preset.fov / 2 * Maths.Deg2Rad);
        var aim = new Vector3(0, -UpwardShift * distance * MathF.Tan(preset.fov / 2 * Maths.Deg2Rad), 0);
        camera.overview = preset with { position = aim + preset.position.Normalized() * distance, lookat = aim };
        camera.ApplyView();
    }
}
