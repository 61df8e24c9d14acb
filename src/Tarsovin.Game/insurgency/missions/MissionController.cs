/*
 * Drives the insurgency once per turn: it ages the counters of each kind, draws one weighted pair
 * of zone and kind, starts the forced missions, and then steps what is running. A running mission
 * enters the active list through CreateMissionToken, which its own constructor calls, and leaves
 * it through DoAbortLogic, which also settles the counters and the zone. The list of kinds is
 * filled once during construction, and the turn logic, set-up and saving all go through it.
 */
using static com.vantorstudios.foundation.MetaVariables;

namespace vantor.game;

/// <summary>Starts the insurgency's missions, at most one of its own choice per turn, and runs them.</summary>
public partial class MissionController : ISimulateQ0, ISimulationSetup, ILogger, Serializable, ISerializeCompleted
{
    const int FailedPicksPerTurn = 10;

    /// <summary>The kinds of mission.</summary>
    public readonly List<Mission> missions = [];

    /// <summary>The tokens of the running missions, oldest first.</summary>
    public readonly List<MissionToken> active = [];
    public readonly WorldController world;
    readonly IRand rng;
    readonly List<(ZoneController zone, Mission mission)> forcedMissions = [];

    public MissionController(WorldController world, IRand rng)
    {
        // Must be set before LoadMissions, which reads the launch data from it and hands it to the
        // attack mission.
        this.world = world;
        this.rng = rng;
        LoadMissions();
    }

    /// <summary>
    /// Each kind gets the current count as its index, so the index equals its position in the list,
    /// which the lookup by index relies on. Saves identify a kind by its ident, so renaming one
    /// breaks the link to older saves.
    /// </summary>
    public void LoadMissions()
    {
        AddMission(new RebelBaseMission(missions.Count, "build_rebel_base"));
        AddMission(new RebelAttackMission(missions.Count, "rebel_attack", world));
        AddMission(new RebelRaidMission(missions.Count, "rebel_raid"));
        AddMission(new TacticalMovementMission(missions.Count, "tactical_movement"));
        AddMission(new FleeMission(missions.Count, "flee"));
        AddMission(new AirstrikeFleeMission(missions.Count, "airstrike_flee"));
        if (world.launchdata.meta == Launcher.AzureDam)
            AddMission(new LongDistanceAttack(missions.Count, "longdistance_attack"));
        Log.Info("Loaded {0} mission(s).", missions.Count);
    }

    public void AddMission(Mission mission)
    {
        if (Find(mission.ident) == null)
            missions.Add(mission);
        else
            Log.Warning("Not adding mission with ident {0} - it's duplicate.", mission.ident);
    }

    public Mission? Find(string ident) => missions.Find(mission => mission.ident == ident);

    public Mission? Find(int index) => missions.ElementAtOrDefault(index);

    /// <summary>Starts a mission next turn, regardless of the conditions for it.</summary>
    public void ForceMission(string missionIdent, ZoneController targetZone)
    {
        if (Find(missionIdent) is { } mission)
            forcedMissions.Add((targetZone, mission));
        else
            Log.Error("Could not find mission with ident {0}", missionIdent);
    }

    /// <summary>
    /// Runs inside the base constructor of LocalMission, so the zone and position are already set,
    /// but the mission's phases and its token field are not.
    /// </summary>
    public MissionToken CreateMissionToken(ZoneController zone, LocalMission localmission)
    {
        var token =
            world.tokens.SpawnToken<MissionToken>(zone, zone.position, MissionToken.Template, optimalPosition: true)
            ?? throw Unset.Link();
        token.SetLocalMission(localmission);
        token.MoveTo(localmission.position, crudeAnimate: false);
        active.Add(token);
        return token;
    }

    public void Setup(WorldSimulation global, WorldController world, LoadPhase phase)
    {
        foreach (var mission in missions)
            mission.Setup(global, world, phase);
    }

    /// <summary>
    /// Until the tutorial module is completed, nothing advances: counters stand still and forced
    /// missions stay queued. Starting comes before stepping, so a new mission takes its first step
    /// in the turn in which it begins.
    /// </summary>
    public void SimulateQ0(WorldSimulation global, WorldController world)
    {
        if (!world.tutorial.HasCompleted(Tutorial.Module.MILITARY_INIT_AND_TRAINING_2))
            return;
        StepMissionKinds(global);
        BeginOneOf(WeighMissions());
        BeginForcedMissions();
        StepRunningMissions(global);
    }

    public void Update()
    {
        foreach (var token in active)
            token.localmission.Update();
    }

    /// <summary>Starts a kind of mission in a zone. Returns false if no mission came of it.</summary>
    public bool InitialiseMission((ZoneController zone, Mission mission) choice, bool wasForced)
    {
        var (zone, mission) = choice;
        // Reset after this turn's increment, so with a delay of 12 the kind is rested again 13
        // turns later, when the counter first exceeds 12.
        mission.turns_since_last_activate = 0;
        var started = mission.CreateLocalMissions(this, world, zone, wasForced);
        // Counts missions that aborted during creation too. Their tokens are already in the active
        // list, so DoAbortLogic will subtract each of them again.
        mission.num_active += started.Count;
        Log.Info("Starting {0} mission(s) of type {1} in {2}", started.Count, mission.ident, zone);

        bool anyBegan = false;
        foreach (var local in started)
        {
            zone.missions.Add(local);
            if (local.IsAborting())
                continue;
            mission.num_started++;
            world.gameEvents.Trigger($"started_mission_{mission.ident}", zone);
            anyBegan = true;
        }
        return anyBegan;
    }

    /// <summary>Ends the running mission at this index of <see cref="active"/>.</summary>
    public void DoAbortLogic(int index)
    {
        // Removal shifts the later entries down, so callers that loop over the list go from the
        // end to the start.
        var token = active[index];
        var local = token.localmission;
        active.RemoveAt(index);
        local.MarkAsAborted();
        local.mission.num_active--;
        local.mission.turns_since_last_stopped = 0;
        // The cooldown falls on the zone where the mission is now, which may differ from the one
        // where it started.
        local.zone.mission_cooldown = local.mission.any_mission_zone_cooldown;
        local.DebugClear();
        local.zone.missions.Remove(local);
        world.tokens.DestroyToken(token);
    }

    public void OnLogger(Log.IVisitor logger, Log.IVisitor more) { }

    void StepMissionKinds(WorldSimulation global)
    {
        foreach (var mission in missions)
        {
            mission.SimulateQ0(global, world);
            mission.turns_since_last_activate++;
            mission.turns_since_last_stopped++;
        }
    }

    RandomPicker<(ZoneController zone, Mission mission)> WeighMissions()
    {
        RandomPicker<(ZoneController zone, Mission mission)> choices = new(rng);
        foreach (var mission in missions)
        {
            // CanBegin may draw a random number and runs even for a kind that is not rested.
            // Moving the IsRested test ahead of it would change how often that draw happens.
            if (mission.num_active >= mission.max_active || !mission.CanBegin(world))
                continue;
            // In versus, the other player controls the insurgency. Only fleeing from a lost fight is automatic.
            if (!mission.IsRested || (world.simulation.IsVersus && mission is not FleeMission))
                continue;
            foreach (var zone in world.zones)
                if (CanHostMission(zone) && mission.UrgeToBegin(world, zone) is > 0 and var urge)
                    choices.Add((zone, mission), urge);
        }
        return choices;
    }

    /// <summary>
    /// Applies only to missions chosen by weight. Forced ones skip it, and a moving mission can
    /// enter an occupied zone, so a zone may still hold several.
    /// </summary>
    bool CanHostMission(ZoneController zone) =>
        zone.mission_cooldown == 0
        && zone.missions.Count == 0
        && !(world.simulation.IsScenario(OfficialScenario.CovertOps) && zone.simulation.scenario_defense_has_sentry);

    void BeginOneOf(RandomPicker<(ZoneController zone, Mission mission)> choices)
    {
        // Tries up to ten choices, with failures running from 0 to 9, and stops at the first that
        // yields a mission that is not aborting. Running out of choices ends the loop without a
        // warning.
        for (int failures = 0; choices.Count > 0; failures++)
        {
            if (failures == FailedPicksPerTurn)
            {
                Log.Warning("10 missions aborted in a row. Gave up trying to select more missions this turn.");
                return;
            }

            var choice = choices.Pop();
            if (InitialiseMission(choice, wasForced: false))
                return;
            Log.Info(
                "Mission '{0}' in {1} aborted after starting, i.e., didn't spawn any missions. Picking an alternative mission at of the remaining {2} mission(s).",
                choice.mission.ident,
                choice.zone,
                choices.Count
            );
        }
    }

    void BeginForcedMissions()
    {
        // Results are ignored and the queue is then emptied, so a forced mission that fails to
        // start is not tried again.
        foreach (var choice in forcedMissions)
            InitialiseMission(choice, wasForced: true);
        forcedMissions.Clear();
    }

    void StepRunningMissions(WorldSimulation global)
    {
        using var timing = Bench.Sim.Scoped("Mission Simulate");
        // Goes backwards because DoAbortLogic removes entry i, which shifts only entries that have
        // already been stepped.
        for (int i = active.Count - 1; i >= 0; i--)
        {
            var local = active[i].localmission;
            // A mission that was aborted earlier, even during its creation, is not simulated again
            // but goes straight to the clean-up, and it triggers the finished event as well.
            if (!local.IsAborting())
            {
                bool goesOn = local.Simulate(this, global, world);
                local.turns_active++;
                if (goesOn)
                    continue;
            }
            DoAbortLogic(i);
            world.gameEvents.Trigger($"finished_mission_{local.mission.ident}", local.zone);
        }
    }
}
