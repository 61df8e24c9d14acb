namespace vantor.engine;

/// <summary>
/// The touch camera: orthographic, panned with one finger, and zoomed with two or with the wheel. Zoomed out, it shows
/// the whole map in the part of the screen that the interface leaves free.
/// </summary>
public partial class GameCamera2d : GameCamera
{
    const float MinZoomPerMaxZoom = 0.4334f;

    /// <summary>The part of the screen that the interface does not cover.</summary>
    public required Widget viewport;
    public required Widget fullscreen;

    /// <summary>The orthographic sizes of the closest view and of the whole map.</summary>
    public float minZoom;
    public float maxZoom;

    /// <summary>Not the window's aspect ratio, but the <see cref="Widening"/> of the view.</summary>
    public float aspectRatio = 1;

    /// <summary>The camera's position at which the whole map is in the middle of the viewport.</summary>
    public Vector2 center;

    /// <summary>The size of the world that the whole screen shows when zoomed out.</summary>
    public Vector2 effectiveWorldsize;

    // Nothing reads these three.
    public float autoZoomOut = 0.9f;
    public float autoZoomIn;
    public float autoZoomAcceleration = 0.9f;

    Vector2 fittedTo;

    public float rangeZoom => maxZoom - minZoom;

    /// <summary>Nothing reads this. It is 1 when half the view's height is 301 world units.</summary>
    public float scale => 301 / cam.OrthographicSize;
    public float vertExtent => cam.OrthographicSize;
    public float horzExtent => cam.OrthographicSize / Display.Height * Display.Width / aspectRatio;
    public override float Widening => aspectRatio;

    public override float GetZoom() => (cam.OrthographicSize - minZoom) / rangeZoom;

    public override void SetWorldSize(Vector2 size)
    {
        base.SetWorldSize(size);
        ComputeZoomLimits();
    }

    public override Waypoint MakeWaypoint(float speed = 1) => new(cam.Position.XY(), GetZoom(), speed);

    public override void InterpolateAnimation(Waypoint from, Waypoint to, float t)
    {
        cam.OrthographicSize = minZoom + Maths.Lerp(from.zoom, to.zoom, t) * rangeZoom;
        Translate(Vector2.Lerp(from.position, to.position, Maths.Clamp01(t)), setPosition: true);
    }

    /// <summary>The map points under a widget's corners, clockwise from the bottom left.</summary>
    public Vector2[] GetCorners(Widget rectangle)
    {
        var area = rectangle.ScreenRect;
        return [ToWorld(area.Min), ToWorld(new(area.X, area.YMax)), ToWorld(area.Max), ToWorld(new(area.XMax, area.Y))];
    }

    public (Vector2 size, Vector2 centre) GetSize(Widget rectangle)
    {
        var corners = GetCorners(rectangle);
        return (corners[2] - corners[0], (corners[2] + corners[0]) / 2);
    }

    /// <summary>How far the camera may be from <see cref="center"/> at the current zoom.</summary>
    public Vector2 GetHinterlandBounds() =>
        Vector2.Max(Vector2.Zero, effectiveWorldsize / 2 - new Vector2(horzExtent, vertExtent));

    /// <summary>Moves by, or to, a vector, within the bounds. Returns whether the camera has moved.</summary>
    public bool Translate(Vector2 delta, bool setPosition = false)
    {
        var before = cam.Position.XY();
        var bounds = GetHinterlandBounds();
        var after = Vector2.Clamp(setPosition ? delta : before + delta, center - bounds, center + bounds);
        if (after == before)
            return false;
        cam.Position = new(after, cam.Position.Z);
        return true;
    }

    /// <summary>Fits the whole map into the viewport, and makes this the farthest view.</summary>
    public void ComputeZoomLimits()
    {
        fittedTo = Display.Size;
        cam.OrthographicSize = Display.Height;
        cam.Position = new(0, 0, cam.Position.Z);
        cam.Aspect = Display.Aspect / aspectRatio;

        // Fits the map's height or, if it would then be too wide, its width.
        var viewportFraction = GetSize(viewport).size / GetSize(fullscreen).size;
        float mapHeight = worldsize.Y * MathF.Abs(stretch.Y);
        float pixelsWide =
            worldsize.X * aspectRatio * MathF.Abs(stretch.X) * (Display.Height / mapHeight) * viewportFraction.Y;
        bool tooWide = pixelsWide > viewportFraction.X * Display.Width;
        float half = tooWide ? mapHeight * pixelsWide / Display.Width * 0.5f / viewportFraction.X : mapHeight * 0.5f;

        maxZoom = cam.OrthographicSize = half / viewportFraction.Y;
        minZoom = maxZoom * MinZoomPerMaxZoom;
        effectiveWorldsize = GetSize(fullscreen).size;
        center = -GetSize(viewport).centre;
        Translate(center, setPosition: true);
    }

    protected override void WhenCreated()
    {
        cam.OrthographicSize = maxZoom;
        cam.ResetAspect();
        ChooseStretch();
        Interface.Layout();
        ComputeZoomLimits();
    }

    protected override void WhenStarted() => ComputeZoomLimits();

    protected override void EachFrame()
    {
        if (fittedTo != Display.Size)
            Refit();
        if (isAnimating)
        {
            UpdateAnimation();
            return;
        }
        Glide();
        FollowWheel();
    }

    // Keeps the same place in view at the same zoom. The map's objects were stretched once, for the window's first
    // shape, so in a window of another shape the view is stretched instead.
    void Refit()
    {
        var view = MakeWaypoint();
        var wanted = StretchFor(Display.Aspect);
        aspectRatio = wanted.X / wanted.Y * MathF.Abs(stretch.Y / stretch.X);
        ComputeZoomLimits();
        InterpolateAnimation(view, view, 1);
        InvokeChangeListeners();
    }

    void ChooseStretch()
    {
        float aspect = Display.Aspect;
        if (aspect > 2.3f)
            Log.Debug("Screen aspect > 2.3f");
        stretch = StretchFor(aspect);
        Log.Info(
            "Screen safe area aspect ratio is: {0:F4}, using stretch factor {1}. Screen size: {2}x{3}",
            aspect,
            stretch,
            Display.Width,
            Display.Height
        );
    }

    static Vector2 StretchFor(float aspect) =>
        aspect switch
        {
            > 2.3f => new(1.25f, 1),
            > 2f => new(1.15f, 1),
            < 1.4f => new(1, 1.2f),
            _ => Vector2.One,
        };

    Vector2 ToWorld(Vector2 pixel) => cam.ScreenToWorld(new(pixel, 0)).XY();
}
