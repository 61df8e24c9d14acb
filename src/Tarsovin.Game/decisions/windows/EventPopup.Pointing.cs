namespace vantor.ui;

// Keeps the panel off the place that it tells of, and an arrow on that place.
public partial class EventPopup
{
    const float SnapDistance = 2;
    const float SlideSpeed = 4;
    const float PulsesPerSecond = 2;

    public readonly UIArrow topArrow;
    public readonly UIArrow bottomArrow;
    public readonly UIArrow rightArrow;
    public readonly UIArrow leftArrow;

    /// <summary>The room that the HUD's bars take, which the panel keeps out of.</summary>
    public readonly Widget topObject;
    public readonly Widget bottomObject;

    readonly UIArrow[] arrows;
    GameCamera? camera;
    float targety;

    /// <summary>Falls from 1 to 0 while the card draws attention to itself.</summary>
    float pulse;

    static float BarsHeight => Theme.Sized(128, 160);

    // Worked out afresh, because the panel's height goes with its text.
    Vector2 topAnchor => new(0, HeightOnCanvas(topObject.ScreenRect.Min) - popup.Size.Y / 2);
    Vector2 bottomAnchor => new(0, HeightOnCanvas(bottomObject.ScreenRect.Max) + popup.Size.Y / 2);

    public void UpdatePosition() => targety = PanelPosition().Y;

    public void OnCameraChange(GameCamera camera)
    {
        UpdatePosition();
        UpdateArrows();
    }

    protected override void EachFrame()
    {
        base.EachFrame();
        staysStopped.Active = !GlobalState.IsSpeedPaused.Available();
        GiveWay();
        pulse = Maths.MoveTowards(pulse, 0, Time.UnscaledDelta * PulsesPerSecond);
        popup.Scale = new Vector3(1 + 0.05f * MathF.Sin(MathF.PI * pulse));
        if (!IsOpen())
            return;
        float y = popup.Position.Y;
        float step = MathF.Min(1, Time.Delta * SlideSpeed);
        popup.At(0, MathF.Abs(targety - y) < SnapDistance ? targety : y + (targety - y) * step);
        UpdateArrows();
    }

    protected override void WhenDestroyed()
    {
        camera?.RemoveChangeListener(OnCameraChange);
        base.WhenDestroyed();
    }

    static float HeightOnCanvas(Vector2 pixel) => Interface.ToCanvas(pixel).Y;

    void WatchCamera()
    {
        camera = Scenes.Find<GameCamera>();
        camera?.AddChangeListener(OnCameraChange);
        foreach (var arrow in arrows)
            arrow.Init(camera, null);
    }

    void PlacePanel()
    {
        // Between a wide touch screen's corner buttons there is only the zone's bar, which may be covered.
        float between = Interface.Size.X - 2 * (BottomBar2d.ThumbWidth + 2 * Theme.EdgeMargin);
        bottomObject.Height = FrontEnd.IsTouch && popup.Width <= between ? Theme.EdgeMargin : BarsHeight;
        UpdatePosition();
        popup.At(0, targety);
        foreach (var arrow in arrows)
            arrow.Active = false;
        UpdateArrows();
    }

    Vector2 PanelPosition()
    {
        if (currentBundle?.pointAt is not { } point || camera == null)
            return Vector2.Zero;
        float fromMiddle = camera.cam.WorldToScreen(point.ToVector3(0)).Y / Display.Height - 0.5f;
        if (fromMiddle == 0 || MathF.Abs(fromMiddle) >= Theme.Sized(0.2f, 0.33f))
            return Vector2.Zero;
        return fromMiddle > 0 ? bottomAnchor : topAnchor;
    }

    void UpdateArrows()
    {
        if (currentBundle?.pointAt is not { } point)
            return;

        foreach (var arrow in arrows)
            arrow.PointAt(point);
        var straightest = arrows.MinBy(Deviation);
        foreach (var arrow in arrows)
            arrow.Active = arrow == straightest && !gameView.HasOpenWindows();
        straightest?.PointAt(point);
    }

    /// <summary>Degrees by which an arrow is bent from pointing straight out of its edge.</summary>
    float Deviation(UIArrow arrow)
    {
        float degrees = float.RadiansToDegrees(arrow.angle);
        return arrow == rightArrow ? MathF.Abs(degrees)
            : arrow == topArrow ? MathF.Abs(degrees - 90)
            : arrow == leftArrow ? 180 - MathF.Abs(degrees)
            : MathF.Abs(degrees + 90);
    }
}
