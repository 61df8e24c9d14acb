namespace vantor.ui;

// Moves the card away from the place that it is about, and points an arrow at that place.
public partial class EventPopup
{
    const float SnapDistance = 2;
    const float SlideSpeed = 4;
    const float PulsesPerSecond = 2;

    // For the card's search for a free place in a match, in canvas units
    const float SideBarWidth = 128;
    const float TokenSize = 96;
    const float SearchStep = 32;
    const float CostOfCovering = 10000;
    const float CostOfHiding = 100 * CostOfCovering;

    public readonly UIArrow topArrow;
    public readonly UIArrow bottomArrow;
    public readonly UIArrow rightArrow;
    public readonly UIArrow leftArrow;

    // The areas at the top and the bottom of the screen that the card keeps free.
    public readonly Widget topObject;
    public readonly Widget bottomObject;

    readonly UIArrow[] arrows;
    GameCamera? camera;
    float targetx;
    float targety;

    /// <summary>
    /// Where the card has appeared in a match; null in other games. In a match the card does not move with the
    /// camera, because a click on its button could then miss it and land on the map.
    /// </summary>
    Vector2? placeInMatch;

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
        var target = placeInMatch ?? PositionBesidePlace();
        (targetx, targety) = (target.X, target.Y);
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
        UpdateVisibility();
        pulse = Maths.MoveTowards(pulse, 0, Time.UnscaledDelta * PulsesPerSecond);
        popup.Scale = new Vector3(1 + 0.05f * MathF.Sin(MathF.PI * pulse));
        if (!IsOpen())
            return;
        UpdatePosition();
        var (position, target) = (popup.Position.XY(), new Vector2(targetx, targety));
        if (Vector2.Distance(position, target) >= SnapDistance)
            target = Vector2.Lerp(position, target, MathF.Min(1, Time.Delta * SlideSpeed));
        popup.Position = target.ToVector3();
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
        placeInMatch = GlobalState.IsMatch ? ClearestPosition() : null;
        UpdatePosition();
        popup.At(targetx, targety);
        foreach (var arrow in arrows)
            arrow.Active = false;
        UpdateArrows();
    }

    /// <summary>
    /// In a match the clock keeps running, so the card makes room for whatever the player may need to click or drag. It
    /// only leaves the place that it already has if it would hide what it points at, or be hidden by the chat.
    /// </summary>
    Vector2 ClearestPosition()
    {
        var size = popup.Size;
        List<Rect> keptFree = [];
        if (currentBundle?.pointAt is { } point)
            keptFree.Add(Rect.Around(canvasGroup.FromScreen(ScreenShapes.OnScreen(point.ToVector3())), Vector2.One));
        if (world is WorldController3d { matchHud: var hud })
            keptFree.Add(hud.OpenChatArea);
        if (placeInMatch is { } current && !keptFree.Exists(Rect.Around(current, size).Overlaps))
            return current;

        var occupied = world
            .tokens.GetTokens<Token>(token => token.discovered && (token.clickable || token == world.nexus))
            .ConvertAll(token => ScreenShapes.Of(token.GetInteractiveObject(), TokenSize).Within(canvasGroup));
        if (world is WorldController3d { matchHud.chat: var chat })
            occupied.Add(chat.chatWindows[0].canvasGroup.ScreenRect.Within(canvasGroup));
        return Positions().MinBy(Cost);

        float Cost(Vector2 place)
        {
            var covered = Rect.Around(place, size);
            return CostOfHiding * keptFree.Count(covered.Overlaps)
                + CostOfCovering * occupied.Count(covered.Overlaps)
                + place.Length();
        }

        IEnumerable<Vector2> Positions()
        {
            yield return Vector2.Zero;
            float side = (Interface.Size.X - size.X) / 2 - SideBarWidth;
            for (float x = -side; x <= side; x += SearchStep)
            for (float y = bottomAnchor.Y; y <= topAnchor.Y; y += SearchStep)
                yield return new Vector2(x, y);
        }
    }

    Vector2 PositionBesidePlace()
    {
        if (currentBundle?.pointAt is not { } point || camera == null)
            return Vector2.Zero;
        float fromMiddle = camera.cam.WorldToScreen(point.ToVector3(0)).Y / Display.Height - 0.5f;
        if (MathF.Abs(fromMiddle) >= Theme.DesktopOrTouch(0.2f, 0.33f))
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
