namespace vantor.game;

/// <summary>
/// Sets the desktop camera's far view so that the whole region shows between the HUD's bars, at any shape of window.
/// </summary>
public sealed class OverviewFraming(LerpCamera3d camera, Rect region) : Component
{
    /// <summary>The shares of the window's width and height that the region may take.</summary>
    static readonly Vector2 Room = new(0.885f, 0.825f);

    // The console at the bottom is taller than the strips at the top. In shares of half the screen's height.
    const float Lift = 0.03f;

    Vector2 framedFor;

    /// <summary>The map's camera, tuned for wheel, drag, keys and the screen's edges.</summary>
    public static LerpCamera3d CreateCamera(IEnumerable<Vector2> outline)
    {
        var region = Loops.Extent(outline);
        var eye = new Camera("Map camera")
        {
            Tag = Camera.MainTag,
            Near = 100,
            Far = 9000,
            Background = Color.Hex(BakedMap.DeskColour),
        };
        var reach = HalfSize(region) / MapScale.Desktop;
        var camera = eye.Attach(
            new LerpCamera3d
            {
                cam = eye,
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
        eye.Attach(new OverviewFraming(camera, region));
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

    // Measured from the origin, because the camera looks there and the map may be mirrored about it.
    static Vector2 HalfSize(Rect region) => Vector2.Max(-region.Min, region.Max);

    void Frame()
    {
        framedFor = Display.Size;
        var preset = LerpCamera3d.defaultOverview;
        var half = HalfSize(region) / Room / MapScale.Desktop;
        float distance = MathF.Max(half.Y, half.X / Display.Aspect) / MathF.Tan(preset.fov / 2 * Maths.Deg2Rad);
        var aim = new Vector3(0, -Lift * distance * MathF.Tan(preset.fov / 2 * Maths.Deg2Rad), 0);
        camera.overview = preset with { position = aim + preset.position.Normalized() * distance, lookat = aim };
        camera.ApplyView();
    }
}
