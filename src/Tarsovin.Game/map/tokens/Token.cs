namespace vantor.game;

/// <summary>
/// The base of every piece on the map: bound to one zone, ticked once a turn, and saved with the game.
/// </summary>
public partial class Token : EventHandler, ISimulateQ0, Serializable, HudSelectable, ILogger
{
    static int lastUniqueId = -1;

    public TechVariables.AttachmentType attachment = TechVariables.AttachmentType.None;

    /// <summary>The badge pinned over the token. Only the desktop front end has one.</summary>
    public TokenHandle? tokenHandle;
    public int tokenSortLayer = -5;
    public bool autoDestroyOnZeroHealth = true;
    public Node? applicableIndicator;
    public Node? inapplicableIndicator;

    /// <summary>Whether an open event stays on the screen when the token is touched.</summary>
    public bool enabledDuringLimitedInteraction;
    public TerrainObject? meshToken3d;

    /// <summary>The name of the node under which the token is created.</summary>
    public string sceneRoot = "Middle";

    /// <summary>The token's place in its drawing layer, which <see cref="WorldTokens"/> assigns.</summary>
    public int zIndex;
    string? _uniqueid;
    public string? discoveredSound;
    public bool canSerialize = true;
    public string prefabname = "";
    WorldController? _world;

    /// <summary>Set when the token has been removed and only its end animation is left.</summary>
    public bool destroyAndDissipate;

    /// <summary>The cells of a path for the token to follow. No rule gives it one.</summary>
    public List<Hex>? path;
    public bool lockMovement;

    /// <summary>
    /// Whether the player can do something with the token, such as drag a soldier or open a decision. A tap on any other
    /// token selects its zone. This does not stop a drag: <see cref="lockMovement"/> does.
    /// </summary>
    public bool clickable;
    public float health = 1;
    bool _forceDiscovered;
    bool _discovered;

    // Only saved and logged. No rule reads these two.
    public float certainty = 0.1f;
    public float stored_intel;

    /// <summary>
    /// With 0, the token is not discovered by what searches its zone, such as drones and soldiers. Other values have no
    /// effect.
    /// </summary>
    public float token_intel_mod = 1;

    /// <summary>Marks an insurgent mission for removal. No rule sets it, but a saved game may contain it.</summary>
    public bool to_be_destroyed;

    /// <summary>Whether <see cref="OnStart"/> has run, in this or an earlier session.</summary>
    public bool hasStarted;

    /// <summary>Called once, when the token's node is destroyed.</summary>
    public Action? OnDestroyAction;

    public WorldController world
    {
        get => _world ?? throw Unset.Link();
        set => _world = value;
    }

    /// <summary>
    /// The zone the token stands in. Null before it is bound, and while a mission's token glides over no zone.
    /// </summary>
    public ZoneController? zone { get; protected set; }

    /// <summary>The zone of a token that must have one: any spawned token but a mission's.</summary>
    public ZoneController boundZone => zone ?? throw Unset.Link();

    /// <summary>The key under which the token retains shared counters.</summary>
    public string uniqueid => _uniqueid ??= $"token-{++lastUniqueId}";

    public bool IsSerializable => canSerialize;

    public Vector2 position => Node.WorldPosition.XY();

    protected WorldSimulation global => world.simulation;

    /// <summary>
    /// Whether the player can see the token. Revealing a token without a zone waits for the next turn.
    /// </summary>
    public bool discovered
    {
        get => _discovered;
        set
        {
            if (zone == null)
            {
                _forceDiscovered = value;
                return;
            }
            bool wasHidden = !_discovered;
            _discovered = value;
            if (wasHidden && value)
                Reveal(zone);
        }
    }

    public virtual string GetName() => Locale.Text(Node.Name);

    public virtual Node GetInteractiveObject() => tokenHandle.Exists() ? tokenHandle.Node : Node;

    /// <summary>The icon name and text that describe the token, or null if there is nothing to show.</summary>
    public virtual (string icon, string text)? GetTopBarStatus() => null;

    public virtual void OnUpdate() { }

    /// <summary>Runs before the first frame of every token object, including those that are loaded.</summary>
    public virtual void OnSpawn(WorldSimulation global, WorldController world, ZoneController zone) { }

    /// <summary>Runs once for each token, no matter how often the game is saved and loaded.</summary>
    public virtual void OnStart(WorldSimulation global, WorldController world, ZoneController zone) { }

    /// <summary>Runs when the token is revealed, and again when a revealed token is loaded.</summary>
    public virtual void OnDiscovered(WorldSimulation global, WorldController world, ZoneController zone) { }

    public virtual void OnSimulate(WorldSimulation global, WorldController world, ZoneController zone)
    {
        if (!discovered && token_intel_mod != 0)
            RevealIfSpotted(global, zone.simulation);
        if (health <= 0 && autoDestroyOnZeroHealth)
            world.tokens.DestroyToken(this);
    }

    /// <summary>
    /// Runs when the token is removed, before its end animation. Its zone's tokens no longer include it.
    /// </summary>
    public virtual void OnStop(WorldSimulation global, WorldController world, ZoneController zone) { }

    public virtual void UpdateOverview(ZoneOverview overview) { }

    public virtual string SelectBottomBar() => "generic";

    public virtual void UpdateBottomBar(BottomBar bottom) { }

    public virtual void OnLogger(Log.IVisitor logger, Log.IVisitor more)
    {
        logger.Log("token", Node.Name);
        logger.Log("zone", zone?.ident ?? "none");
        logger.Log("certainty", certainty);
        logger.Log("stored_intel", stored_intel);
    }

    public virtual HudSelectable GetDeathNote() =>
        new DeathNote(Locale.Text("Decommissioned"), Locale.Text("{0} is no longer available", Node.Name));

    public virtual MinimapToken.TokenType GetMinimapTokenType() => MinimapToken.TokenType.None;

    public virtual MinimapToken.Status GetMinimapTokenStatus() => MinimapToken.Status.None;

    public virtual float GetMinimapHealth() => health;

    public void SimulateQ0(WorldSimulation global, WorldController world)
    {
        if (_forceDiscovered)
        {
            discovered = true;
            _forceDiscovered = false;
        }
        if (zone != null && !destroyAndDissipate)
            OnSimulate(global, world, zone);
    }

    public void BindToZone(ZoneController zone)
    {
        if (this.zone != null)
            Log.Error("A token got bound to a zone ({0})... but it alread has a zone ({1})", zone, this.zone);
        this.zone = zone;
    }

    public void FollowPath(Hex fromHex, Hex toHex) =>
        FollowPath(world.lattice.Path(fromHex, toHex, PathHelper.DefaultCost));

    public void FollowPath(PathRoute<Hex> route) => path = [.. route.waypoints.Select(waypoint => waypoint.hex)];

    /// <summary>Whether the token has a path to follow.</summary>
    public bool IsAnimating() => path is { Count: > 0 };

    void RevealIfSpotted(WorldSimulation global, ZoneSimulate local)
    {
        bool freeToSearch = local.full_intel && !local.fight_active;
        bool isWatched = local.base_camp_discover_chance > 1 || local.has_surveillance;
        bool isSearched = !isWatched && freeToSearch && local.num_soldiers >= 1;
        bool isPatrolled =
            (freeToSearch && local.num_forts >= 1)
            || (local.full_intel && local.neighbour_has_fort && global.fort_policing_1);

        // Soldiers who search the zone for the token run into the insurgents there.
        if (isSearched && local.rebel_rebel >= 1)
            local.fight_ready = true;
        if (isWatched || isSearched || isPatrolled)
            discovered = true;
    }

    void Reveal(ZoneController zone)
    {
        OnDiscovered(global, world, zone);
        if (destroyAndDissipate || helper.currentState == GetSpawnAnimation())
            return;
        if (!string.IsNullOrEmpty(discoveredSound))
            SoundController.Play(discoveredSound);
        helper.Play(GetSpawnAnimation());
    }
}
