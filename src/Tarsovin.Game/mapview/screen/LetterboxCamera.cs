namespace vantor.engine;

/// <summary>
/// Makes one unit of the interface camera one screen pixel. Limits the camera's area to a supported aspect ratio,
/// unless <see cref="coversScreen"/> is set.
/// </summary>
public class LetterboxCamera : Component
{
    public const string InterfaceTag = "UICamera";
    const float Tolerance = 0.005f;

    public required Camera targetCamera;

    /// <summary>
    /// Set on the desktop, where this camera must cover the same area as the map camera, for objects that are pinned to
    /// the map.
    /// </summary>
    public bool coversScreen;
    public int lastScreenWidth;
    public int lastScreenHeight;

    public float currentAspect { get; private set; }

    /// <summary>Creates an interface camera. It draws nothing, and only converts coordinates.</summary>
    public static LetterboxCamera Create(bool coversScreen)
    {
        var camera = new Camera("Interface camera")
        {
            Tag = InterfaceTag,
            Orthographic = true,
            LayerMask = 0,
        };
        return camera.Attach(new LetterboxCamera { targetCamera = camera, coversScreen = coversScreen });
    }

    public void UpdateAspect()
    {
        float screenAspect = Display.Aspect;
        currentAspect = coversScreen ? screenAspect : Utils.Nearest(screenAspect, [.. Constants.SupportedAspectRatios]);
        var visiblePart =
            MathF.Abs(screenAspect - currentAspect) <= Tolerance ? Vector2.One
            : screenAspect > currentAspect ? new(currentAspect / screenAspect, 1)
            : new Vector2(1, screenAspect / currentAspect);
        targetCamera.Viewport = Rect.Around(new(0.5f), visiblePart);
        targetCamera.Position = new(Display.Size / 2, targetCamera.Position.Z);
        targetCamera.OrthographicSize = Display.Height * visiblePart.Y / 2;
    }

    public Vector3 ScreenToLetterboxView(float x, float y) =>
        targetCamera.ScreenToWorld(new(x, y, targetCamera.WorldPosition.Z));

    protected override void WhenCreated() => UpdateAspect();

    protected override void EachFrame()
    {
        if ((lastScreenWidth, lastScreenHeight) == (Display.Width, Display.Height))
            return;
        lastScreenWidth = Display.Width;
        lastScreenHeight = Display.Height;
        UpdateAspect();
    }
}
