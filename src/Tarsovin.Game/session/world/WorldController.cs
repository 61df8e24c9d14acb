namespace vantor.game;

/// <summary>The centre of a running game. It creates, updates, saves and ends all other parts.</summary>
public partial class WorldController
    : EventHandler,
        ISimulateQ0,
        ISliders,
        ISimulationSetup,
        IScenarioLauncher,
        HudSelectable,
        ILogger,
        Serializable,
        Stretchable
{
    // Parts of the scene
    public required GameView gameView;
    public required GameCamera gameCamera;
    public required InputEvents input;
    public required Simulator simulator;
    public required Clouds clouds;
    public required EffectSystem effects;
    public required SoundMachine soundMachine;
    public required AnimationMachine animationMachine;
    public required Notifications notifications;
    public required VerticalNotifications verticalNotifications;
    public required AchievementController achievements;
    public required TokenAttachments tokenAttachments;
    public required Deployment deployment;
    public required SupportArrows arrows;
    public required DotSystem dotsystem;
    public required TechCard techs;
    public required AbilitySystem abilities;
    public required VehicleSystem vehicles;
    public required Tutorial tutorial;
    public required OperationTV tv;

    public readonly NewsSystem newsSystem = new();
    public readonly Autosave autosave = new();

    /// <summary>In the map's order. The index of a zone in this array is its <c>index</c>.</summary>
    public ZoneController[] zones = [];

    /// <summary>
    /// Groups of zones that are outlined together, such as the insurgents' territory. <see cref="ZoneGroup"/> has the
    /// indices.
    /// </summary>
    public readonly ZoneGroup?[] group = new ZoneGroup?[5];
    public readonly Dictionary<string, TagProperties> tagproperties = [];

    /// <summary>For tips: counts failed attempts of the player, and how often a tip was shown. Not saved.</summary>
    public readonly CountSet<string> counters = new();
    public readonly MovingAverage fps = new(500);

    /// <summary>The headquarters; null until it has been placed.</summary>
    [CreatorVariable("HQ", CreatorVariable.Category.Cat1, "", modifiable: true)]
    public Headquarter? nexus;
    public Vector2 stretch = Vector2.One;

    /// <summary>-1 if the game has never been saved, or if the last attempt failed.</summary>
    public int lastTurnGameSaved = -1;
    public BlackGoldOilFlowAchievementController? oilFlowAchievementController;

    /// <summary>Controls a two-player match. Null in the touch front end, which has no matches.</summary>
    public virtual MultiplayerController? Multiplayer => null;

    // Set while the game is being created
    public LaunchData launchdata
    {
        get => field ?? throw Unset.Link();
        set;
    }
    public WorldMeta meta
    {
        get => field ?? throw Unset.Link();
        set;
    }
    public Partner partner
    {
        get => field ?? throw Unset.Link();
        set;
    }
    public WorldSimulation simulation
    {
        get => field ?? throw Unset.Link();
        set;
    }
    public WorldTokens tokens
    {
        get => field ?? throw Unset.Link();
        set;
    }
    public Lattice lattice
    {
        get => field ?? throw Unset.Link();
        set;
    }
    public PerkSystem perks
    {
        get => field ?? throw Unset.Link();
        set;
    }
    public ZoneActions zoneactions
    {
        get => field ?? throw Unset.Link();
        set;
    }
    public MissionController missions
    {
        get => field ?? throw Unset.Link();
        set;
    }
    public PopulationPipes populationpipes
    {
        get => field ?? throw Unset.Link();
        set;
    }
    public ZoneStepsController stepsController
    {
        get => field ?? throw Unset.Link();
        set;
    }
    public GameEvents gameEvents
    {
        get => field ?? throw Unset.Link();
        set;
    }
    public GameDecisions gameDecisions
    {
        get => field ?? throw Unset.Link();
        set;
    }
    public ReplaySystem replaySystem
    {
        get => field ?? throw Unset.Link();
        set;
    }

    /// <summary>Whether everything has been created and registered, so that the game can run.</summary>
    public bool IsBuilt { get; private set; }

    public WorldSimulation global => simulation;

    /// <summary>Identifies the map. In both front ends, this is the touch front end's scene.</summary>
    public LevelScene map => launchdata.meta.level_scene2d;
    public DynBitSet cheats => launchdata.cheats;
    public DynBitSet staff => launchdata.staff;
    public Node uiScene => Scenes.RootOf(Node);

    public Node? mapScene
    {
        get
        {
            if (zones.Length > 0)
                return Scenes.RootOf(zones[0]);
            Log.Error("Could not determine which scene holds the map data. Zones are not loaded.");
            return null;
        }
    }

    /// <summary>
    /// The zone that the map recommends for the headquarters, or else the first one where it can be placed.
    /// </summary>
    public ZoneController RecommendedSite =>
        zones.OrderBy(zone => zone.ident != launchdata.meta.nexus).First(zone => zone.CanHoldHeadquarters);

    /// <summary>Does the same as a player who clicks the centre of a zone and then the flag.</summary>
    public void PlaceHeadquarters(ZoneController site)
    {
        tokens.GetToken<Bubble>(flag => flag.type == Bubble.Type.PlaceNexus)?.Destroy();
        site.SpawnBubble(Bubble.Type.PlaceNexus, site.position)?.OnClick(simulation, this, site);
    }

    public bool HasPerk(Perk perk) => perks.IsEnabled(perk);

    public virtual bool AreAllHQsPlaced() => nexus.Exists();

    public virtual void OnDecisionSpawned(BaseGameDecisions.EngagedDecision engaged) { }

    public virtual void OnDecisionLeftToChance(BaseGameDecisions.EngagedDecision answered, string outcome) { }

    public void Stretch(Vector2 stretch) => this.stretch = stretch;

    /// <summary>Called when the player opens a link to a scenario.</summary>
    public void LaunchScenario(Scenario scenario) => Leave(() => App.LoadMenu(new ExitData(new LaunchData(scenario))));

    public void UpdateOverview(ZoneOverview overview) => simulation.UpdateOverview(overview);

    public string SelectBottomBar() => simulation.SelectBottomBar();

    public void UpdateBottomBar(BottomBar bottomBar) => simulation.UpdateBottomBar(bottomBar);

    protected override void WhenCreated()
    {
        if (App.sharedSettings.highFPS)
            App.EngageHighFPS();
        else
            App.EngageLowFPS();
        App.ApplyGenericEngineSettings();

        input.Subscribe(this);
        gameCamera.AddChangeListener(_ => input.EmitEvents());
        gameCamera.RegisterStretchable(this);
        foreach (var camera in Scenes.FindAll<Camera>())
            if (camera.Get<EventHandler>() is { } handler)
                input.Subscribe(handler);

        tokens = new WorldTokens(this);
        if (!gameView.Node.IsLive)
        {
            Log.Warning("GameView isn't enabled. Attempting to enable it manually.");
            gameView.Node.Active = true;
        }
    }

    protected override void WhenStarted() => LateStart();

    protected override void WhenDestroyed()
    {
        if (!IsBuilt)
            return;
        FreezeLocaleSymbols();
        // The settings contain the player's lifetime totals, which the game has raised.
        App.sharedSettings.Save();
    }

    protected override void EachFrame()
    {
        if (!IsBuilt || HasLoadFailed)
            return;
        if (Time.UnscaledDelta > 0)
            fps.Add(1 / Time.UnscaledDelta);
        // Not when a press begins, because the one that opens the pause window does not count.
        hasPlayedSinceSave |= Input.HasReleased && !gameView.settings.Node.Active;
        Bench.Frame.Tick();
        simulator.Tick();
        missions.Update();
    }
}
