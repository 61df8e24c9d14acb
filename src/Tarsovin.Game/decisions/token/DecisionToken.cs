namespace vantor.game;

/// <summary>
/// An open decision on the map. It shows the time until the deadline, and opens the decision window when clicked.
/// </summary>
/// <remarks>It is not saved, because the decision engine creates it again after loading.</remarks>
public partial class DecisionToken : Token
{
    const string SpawnState = "DecisionTokenSpawn";
    const string WarningState = "warning";

    public StateSprite state;
    public TetrisBar tetrisBar;
    public Widget? canvasGroup;

    readonly Interpolator<Color> color = new(Color.White, Color.White, 2, EasingMode.EaseIn3, bounce: true);
    readonly FillSprite ring;
    GameView? gameView;
    int notification_handle;

    public BaseGameDecisions.EngagedDecision decision
    {
        get => field ?? throw Unset.Link();
        private set;
    }

    bool IsTimeUp => tetrisBar.fill01 >= 1;
    bool IsWarning => helper.currentState == WarningState;

    public void SetDecision(BaseGameDecisions.EngagedDecision decision)
    {
        state.SwitchState(decision.decision.meta.token);
        this.decision = decision;
        if (decision.isForBoth)
            statusSprite?.SwitchState(ForBoth);
    }

    public override string GetInitialAnimation() => SpawnState;

    public override string GetSpawnAnimation() => SpawnState;

    public override HudSelectable GetDeathNote() =>
        new DeathNote("Decision", "Indecisiveness caused decision to expire.");

    public override void OnSpawn(WorldSimulation global, WorldController world, ZoneController zone)
    {
        lockMovement = true;

        // The decision may have been answered or withdrawn before the token's first frame.
        if (destroyAndDissipate)
            return;
        clickable = true;
        discovered = true;
        ConfigureGraphics();
    }

    public override void OnStart(WorldSimulation global, WorldController world, ZoneController zone)
    {
        SoundController.Play("audio/aasuccess-v2");
        ConfigureGraphics();
    }

    public override void OnSimulate(WorldSimulation global, WorldController world, ZoneController zone)
    {
        base.OnSimulate(global, world, zone);
        ConfigureGraphics();
    }

    public override void OnUpdate()
    {
        if (decision.transformToTrack.Exists())
            MoveTo(decision.transformToTrack.WorldPosition.XY(), crudeAnimate: false);

        // Place the token in front of its whole layer. Otherwise a soldier at the same position would get the tap,
        // while the clock waits for an answer.
        Node.Position = Node.Position.WithZ(tokenSortLayer - 1 - zIndex / 100f);

        // When the time is up, the clock may stop, but the warning must continue to pulse.
        if (color.Interpolate(IsTimeUp ? Time.UnscaledDelta : Simulator.deltaTime))
            state.color = sprite.Color = color.current;
    }

    public override void OnClick(WorldSimulation global, WorldController world, ZoneController zone)
    {
        SoundController.Click();
        if (tetrisBar.Exists())
            world.gameView.decisionWindow.ShowDecision(decision, autoZoomActive: IsTimeUp && IsWarning);
        else
            Log.Warning("DecisionToken has no tetris bar. Decision token probably got deleted.");
    }

    public override void DissipateAndDestroy()
    {
        base.DissipateAndDestroy();
        ring.Node.Active = false;
    }

    /// <summary>Updates the token's message, if there is one, to the current language.</summary>
    public void RepeatNotice()
    {
        if (gameView != null)
            PostNotice(gameView);
    }

    public void ConfigureGraphics()
    {
        if (destroyAndDissipate)
            return;

        int turnsOpen = Math.Max(0, global.gameturn - decision.engagedtime);
        tetrisBar.Fill(turnsOpen == 0 ? 0 : (float)turnsOpen / decision.decision.meta.deadline);
        ring.fill = MathF.Ceiling(tetrisBar.fill) / tetrisBar.total;
        if (IsTimeUp && !IsWarning)
            Warn();

        color.to = tetrisBar.fill switch
        {
            < 2 => Colors.White,
            < 4 => Colors.Orange,
            _ => Colors.Red,
        };
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        if (SpawnTokenHandle<DecisionTokenHandle>(HandlePath) is { } handle)
        {
            tetrisBar = handle.bar;
            state = handle.statusSprite;
            canvasGroup = handle.canvasGroup;
        }
        tetrisBar.Fill(0);
        canSerialize = false;
        color.Bounce();
    }

    protected override void WhenDestroyed()
    {
        if (gameView.Exists())
            gameView.infoBox.Hide(ref notification_handle, force: false);
        base.WhenDestroyed();
    }

    void Warn()
    {
        helper.Loop(WarningState);
        gameView = world.gameView;
        PostNotice(gameView);
    }

    void PostNotice(GameView gameView) =>
        gameView.infoBox.Show(
            ref notification_handle,
            "decision",
            Locale.Text("You have a decision to make in {0}!", boundZone.DisplayName)
        );
}
