namespace vantor.game;

/// <summary>
/// A running mission: the phases that it goes through from turn to turn, and the journeys that it has started.
/// </summary>
public partial class LocalMission : HudSelectable, ILogger
{
    static int LastDebugId;

    /// <summary>The mission's position on the map, which its token follows.</summary>
    public Vector2 position;
    public readonly string debugid = $"localmission-{LastDebugId++}";
    public Color debugTextColor = Colors.Black;
    public readonly Mission mission;

    /// <summary>The zone in which the mission is now. It changes as the dots move.</summary>
    public ZoneController zone;
    bool missionMustAbort;
    public int turns_active;
    public ZoneController? destination;
    public readonly List<Journey> journeys = [];

    /// <summary>Whether <see cref="position"/> follows the dots in every frame. No mission uses this.</summary>
    public bool useDynamicPosition;
    public readonly MissionToken token;
    public readonly MissionController controller;
    readonly List<Bundle> phases = [];
    int currentPhase;

    public LocalMission(MissionController controller, Mission mission, ZoneController zone)
    {
        this.controller = controller;
        this.mission = mission;
        this.zone = zone;
        position = zone.RandomPosition(8);
        token = controller.CreateMissionToken(zone, this);
    }

    public WorldController world => zone.world;

    /// <summary>The name of the current phase.</summary>
    public string phase
    {
        get
        {
            if (phases.Count > 0)
                return HasPhasesLeft ? phases[currentPhase].name : "finished-stopping";
            Log.Warning("Mission '{0}' has no sequences left. Can't determine phase.", mission.ident);
            return "unknown";
        }
    }

    bool HasPhasesLeft => currentPhase < phases.Count;

    public virtual void OnAbort(Mission.AbortReason reason) { }

    /// <summary>
    /// Runs the current phase, and any that follow it without a pause. Returns false when the mission is over. If a
    /// phase aborts the mission, the controller ends it in the next turn.
    /// </summary>
    public virtual bool Simulate(MissionController controller, WorldSimulation global, WorldController world)
    {
        FollowDots();
        if (!HasPhasesLeft)
        {
            // Not reached at present, because a mission is removed when its last phase ends.
            mission.num_finished++;
            return false;
        }
        if (HaltOnPolice() || HaltOnSoldiers() || HaltOnAirstrike(global))
            return false;

        while (!IsAborting())
        {
            var outcome = phases[currentPhase].action(controller, global, world);
            if (outcome == Mission.Outcome.Again)
                return true;
            currentPhase++;
            if (!HasPhasesLeft)
                return false;
            if (outcome == Mission.Outcome.Next)
                return true;
        }
        return true;
    }

    public void Update()
    {
        if (useDynamicPosition && journeys.Count > 0)
            position =
                journeys.Aggregate(Vector2.Zero, (sum, journey) => sum + journey.ComputePosition()) / journeys.Count;
    }

    /// <summary>
    /// Marks the mission as aborted. Travellers are counted in the destination zone at once, and their dots still walk
    /// there.
    /// </summary>
    public void Abort(Mission.AbortReason reason)
    {
        if (IsAborting())
            return;
        if (NumPersons() > 0)
        {
            Log.Verbose(
                "Calling Abort() for mission '{0}', when it still has journeys associated. Dots will keep on going to their destination.",
                mission.ident
            );
            DropAllDots();
        }
        OnAbort(reason);
        MarkAsAborted();
    }

    public void MarkAsAborted() => missionMustAbort = true;

    public bool IsAborting() => missionMustAbort;

    public void TransferTo(ZoneController? next)
    {
        if (next == null)
        {
            Log.Error("Attempted to move LocalMission '{0}' in '{1}' towards null.", mission.ident, zone.ident);
        }
        else if (next == zone)
        {
            Log.Warning(
                "Cannot move LocalMission '{0}' to the same zone '{1}' it's already there.",
                mission.ident,
                zone.ident
            );
        }
        else
        {
            zone.missions.Remove(this);
            next.missions.Add(this);
            zone = next;
        }
    }

    public virtual void UpdateOverview(ZoneOverview overview) { }

    public virtual string SelectBottomBar() => "mission";

    public void UpdateBottomBar(BottomBar bottom) { }

    public void OnLogger(Log.IVisitor logger, Log.IVisitor more) { }

    public void DebugMessage(string format, params object?[] arguments) { }

    public void DebugTextColor(Color color) => debugTextColor = color;

    public void DebugClear() => DebugLines.Clear(debugid);

    /// <summary>Shows one of two headlines, chosen at random.</summary>
    protected void PostEither(NewsEntry.Priority priority, string first, string second) =>
        world.gameView.AddNews(new NewsEntry(Rand.Int(0, 2) == 0 ? first : second, priority));

    void FollowDots()
    {
        if (journeys.Count == 0 || journeys[0].location == zone)
            return;
        TransferTo(journeys[0].location);
        position = zone.position;
    }

    bool HaltOnPolice()
    {
        if (!mission.halt_on_security_chance || !Utils.Chance(zone.simulation.security_level * 0.03f))
            return false;
        Log.Info(
            "Mission '{0}' with id '{1}' encountered a police security check in {2}. Mission aborted.",
            mission.ident,
            debugid,
            zone.DisplayName
        );
        Fail(Mission.AbortReason.Unknown);
        string headline = Locale.News("Insurgents intercepted in {0}", zone.DisplayName);
        world.gameView.AddNews(new NewsEntry(headline, NewsEntry.Priority.High));
        return true;
    }

    // The mission counts as aborted, but its people stay in the zone, and the fight begins.
    bool HaltOnSoldiers()
    {
        var local = zone.simulation;
        bool isGuarded =
            (local.num_soldiers > 0 && !local.fight_active_losing) || local.num_forts > 0 || local.has_militairy_hq;
        if (!mission.halt_on_soldier || !isGuarded)
            return false;
        Log.Info(
            "Mission '{0}' with id '{1}' encountered a soldier/fort/hq in {2}. Mission aborted.",
            mission.ident,
            debugid,
            zone.DisplayName
        );
        Fail(Mission.AbortReason.Soldier);
        return true;
    }

    bool HaltOnAirstrike(WorldSimulation global)
    {
        if (!mission.halt_on_airstrike || global.gameturn - zone.simulation.air_strike_last_turn > 1)
            return false;
        Log.Info("Mission '{0}' encountered  airstrike in {1}. Mission aborted.", mission.ident, zone.DisplayName);
        Fail(Mission.AbortReason.Airstrike);
        return true;
    }

    void Fail(Mission.AbortReason reason)
    {
        DropAllDots(zone);
        token.outcomeSuccess = false;
        Abort(reason);
    }
}
