namespace vantor.ui;

// Moves the card away from the place that it is about, and points an arrow at that place.
public partial class EventPopup
{
    const float SnapDistance = 2;
    const float SlideSpeed = 4;
    const float PulsesPerSecond = 2;

    public readonly UIArrow topArrow;
    public readonly UIArrow bottomArrow;
    public readonly UIArrow rightArrow;
    public readonly UIArrow leftArrow;

    // The areas at the top and the bottom of the screen that the card keeps free.
    public readonly Widget topObject;
    public readonly Widget bottomObject;

    readonly UIArrow[] arrows;
    GameCamera? camera;
    float targety;

    /// <summary>Goes from 1 to 0 while the card pulses.</summary>
    float pulse;

    // On the desktop, the info line is between the card and the bottom bar. The card must not move when that line
    // appears.
    static float BarsHeight => Theme.DesktopOrTouch(192, 160);

    float HeightBelow
    {
        get
        {
            if (!FrontEnd.IsTouch)
                return BarsHeight;
            // On a wide touch screen, the card fits between the buttons in the corners. Only the zone's bar is there,
            // and it may be covered.
            float between = Interface.Size.X - 2 * (BottomBar2d.CornerButtonWidth + 2 * Theme.EdgeMargin);
            return popup.Width <= between ? Theme.EdgeMargin : BarsHeight;
        }
    }

    // Computed each time, because the card's height depends on its text.
    Vector2 topAnchor => new(0, HeightOnCanvas(topObject.ScreenRect.Min) - popup.Size.Y / 2);
    Vector2 bottomAnchor => new(0, HeightOnCanvas(bottomObject.ScreenRect.Max) + popup.Size.Y / 2);

    public void UpdatePosition()
    {
        bottomObject.Height = HeightBelow;
        targety = PositionBesidePlace().Y;
    }

    public void OnCameraChange(GameCamera camera)
    {
        UpdatePosition();
        UpdateArrows();
    }

    protected override void EachFrame()
    {
        base.EachFrame();
        staysStopped.Active = GlobalState.IsSpeedPaused.IsRetained;
        pulse = Maths.MoveTowards(pulse, 0, Time.UnscaledDelta * PulsesPerSecond);
        popup.Scale = new Vector3(1 + 0.05f * MathF.Sin(MathF.PI * pulse));
        if (!IsOpen())
            return;
        UpdatePosition();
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

    void PlaceCard()
    {
        UpdatePosition();
        popup.At(0, targety);
        foreach (var arrow in arrows)
            arrow.Active = false;
        UpdateArrows();
    }

    Vector2 PositionBesidePlace()
    {
        if (currentBundle?.pointAt is not { } point || camera == null)
            return Vector2.Zero;
        return (camera.cam.WorldToScreen(point.ToVector3(0)).Y / Display.Height) switch
        {
            > 0.5f and < 0.7f => bottomAnchor,
            > 0.3f and < 0.5f => topAnchor,
            _ => Vector2.Zero,
        };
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
    }

    /// <summary>The angle in degrees between an arrow and the normal of its edge.</summary>
    float Deviation(UIArrow arrow)
    {
        float degrees = float.RadiansToDegrees(arrow.angle);
        return arrow == rightArrow ? MathF.Abs(degrees)
            : arrow == topArrow ? MathF.Abs(degrees - 90)
            : arrow == leftArrow ? 180 - MathF.Abs(degrees)
            : MathF.Abs(degrees + 90);
    }
}
