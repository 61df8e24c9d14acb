namespace vantor.game;

/// <summary>
/// One zone of the map: its outline, hexes and neighbours, its state, its projects and the tokens on it.
/// </summary>
public abstract partial class ZoneController
    : EventHandler,
        ISliders,
        ISimulateQ0,
        HudSelectable,
        ILogger,
        IExcelCreatable,
        Serializable,
        ISimulationSetup,
        Stretchable
{
    public CoreZoneType core_zone_type;
    public bool is_on_edge_of_map;
    public bool is_by_river;

    /// <summary>The inset that <see cref="shrunk"/> was made with.</summary>
    public float shrunkOffset = 30f;
    public Neighbour[] neighbours = [];
    public int numConnectedNeighbours;
    public Road[] roads = [];
    public WaterController[] water = [];
    public Fields? fields;

    /// <summary>The zone's index in <see cref="WorldController.zones"/>.</summary>
    public int index = -1;
    public readonly Set<string> tags = new();

    /// <summary>The best kind of road that the zone has.</summary>
    public RoadType? BestRoad =>
        tags.Contains("tarmac") ? RoadType.Tarmac
        : tags.Contains("road") ? RoadType.Road
        : tags.Contains("trail") ? RoadType.Trail
        : null;

    public readonly ZoneTokens tokens;
    public readonly LocalActions actions;
    public readonly LocalNews news = new();
    public readonly List<LocalMission> missions = [];
    public readonly PathAttributes<ZoneController> pathattributes = new();

    /// <summary>Turns until insurgents may start another mission here.</summary>
    public int mission_cooldown;

    Lattice? _lattice;
    ZoneSimulate? _simulation;
    Vector2 _position;
    Vector2 _cachedPosition;
    bool _grayScale = true;

    protected ZoneController()
    {
        tokens = new ZoneTokens(this);
        actions = new LocalActions(this);
    }

    public SvgPolygon polygon
    {
        get => field ?? throw Unset.Link();
        set;
    }
    public SvgPolygon shrunk
    {
        get => field ?? throw Unset.Link();
        set;
    }
    public ZonePositions positions
    {
        get => field ?? throw Unset.Link();
        set;
    }
    public OverlaySystem overlays
    {
        get => field ?? throw Unset.Link();
        set;
    }
    public ZoneRenderer zonerenderer
    {
        get => field ?? throw Unset.Link();
        set;
    }
    public WorldController world
    {
        get => field ?? throw Unset.Link();
        set;
    }
    public Lattice lattice
    {
        get => _lattice ?? throw Unset.Link();
        set => _lattice = value;
    }

    [CreatorVariable(
        "Zone Simulation",
        CreatorVariable.Category.Cat1,
        "The simulation logic for this zone",
        modifiable: true
    )]
    public ZoneSimulate simulation
    {
        get => _simulation ?? throw Unset.Link();
        set => _simulation = value;
    }

    public ZoneSimulate local => simulation;

    /// <summary>Whether the zone has its state, which <see cref="WorldController.LoadWithLauncher"/> creates.</summary>
    public bool hasSimulation => _simulation != null;

    /// <summary>The name that sheets, scripts and saves use for the zone.</summary>
    public string ident => Node.Name;

    /// <summary>The zone's name in the player's language.</summary>
    public string DisplayName => Locale.Text(local.real_zone_name);

    /// <summary>
    /// The zone's centre in the world. A new value takes effect when the zone is created or stretched.
    /// </summary>
    public Vector2 position
    {
        get => _cachedPosition;
        set => _position = Node.ToLocal(value.ToVector3(0f)).XY();
    }

    /// <summary>Whether the zone is drawn without colour, because too little is known of it.</summary>
    public bool grayScale
    {
        get => _grayScale;
        set => _grayScale = value;
    }

    public ZoneSteps steps => world.stepsController.zones[index];
    public DotSystem.ZoneDots dotInfo => world.dotsystem.perzone[index];

    protected override void WhenCreated()
    {
        roads = [.. GetAllInChildren<Road>()];
        foreach (var road in roads)
            road.zone = this;
        numConnectedNeighbours = neighbours.Count(neighbour => neighbour.IsConnected);
        CachePosition();
    }

    protected override void WhenStarted() => SetupHexes();

    public virtual void Setup(WorldSimulation global, WorldController world, LoadPhase phase)
    {
        if (phase == LoadPhase.SpawningPrimary)
            CollectGrayscaleSprites();
        simulation.Setup(global, world, phase);
    }

    public void PostCSVLoad(CSVContainer csv, int index)
    {
        string[] listed = [];
        if (csv.TryParse(index, "tags", ref listed))
            tags.AddRange(listed);
        else
            Log.Warning(
                "Could not parse 'tags' column from CSV file. This is required for the core-game to work properly."
            );
        csv.Load(index, simulation);
    }

    public void SimulateQ0(WorldSimulation global, WorldController world)
    {
        foreach (var project in actions.active)
            if (project.hammer is { } hammer)
                SetHammerAlpha(hammer.animator);
        if (mission_cooldown > 0)
            mission_cooldown -= 1;

        simulation.SimulateQ0(global, world);
        ShowBombing();

        // In the tutorial, this zone must become stable soon, so that the player does not have to wait.
        if (world.tutorial.HasCompletedMostCivPhase() && ident == world.launchdata.meta.nexus)
            simulation.n2g += simulation.neutral_supporter * 0.05f;

        HexPopulation();
    }

    /// <summary>The number of units, garrisons and headquarters that support a fight in this zone.</summary>
    public int NumberSupportees() =>
        simulation.num_support
        + neighbours.Sum(neighbour => neighbour.zone.local.num_forts + neighbour.zone.local.has_militairy_hq.ToInt());

    public void Stretch(Vector2 stretch)
    {
        polygon.Stretch(stretch);
        shrunk.Stretch(stretch);
        foreach (var neighbour in neighbours)
            neighbour.Stretch(stretch);
        positions.Stretch(stretch);
        CachePosition();
    }

    void CachePosition() => _cachedPosition = Node.ToWorld(_position.ToVector3(0f)).XY();

    public void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        context.Chapter($"zone-{ident}");
        context.Serialize(ref mission_cooldown);
        context.Serialize(ref _grayScale);
        context.Serialize(simulation);
        context.Serialize(actions);
        context.Serialize(news);
    }

    public void OnSliders(DebugSliders sliders) => simulation.OnSliders(sliders);

    public void OnLogger(Log.IVisitor main, Log.IVisitor more)
    {
        main.Log("zone.ident", $"{ident} ({index})");
        more.Log("zone.ident", $"{ident} ({index})");
        simulation.OnLogger(main, more);
    }

    public void UpdateOverview(ZoneOverview overview) => simulation.UpdateOverview(overview);

    public string SelectBottomBar() => simulation.SelectBottomBar();

    public void UpdateBottomBar(BottomBar bottom) => simulation.UpdateBottomBar(bottom);

    public override int GetHashCode() => index;

    public override string ToString() => hasSimulation ? $"{ident} ({simulation.real_zone_name})" : ident;
}
