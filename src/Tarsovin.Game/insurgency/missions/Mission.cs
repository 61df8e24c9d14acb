namespace vantor.game;

/// <summary>
/// A kind of insurgent mission: when and where it wants to begin, and the running missions that it starts.
/// </summary>
public abstract class Mission(int index, string ident, string tokenicon) : ISimulateQ0, ISimulationSetup, Serializable
{
    /// <summary>What a phase of a running mission answers.</summary>
    public enum Outcome
    {
        /// <summary>Stay in this phase.</summary>
        Again,

        /// <summary>Go on to the next phase next turn.</summary>
        Next,

        /// <summary>Go on to the next phase now.</summary>
        NextAgain,
    }

    public enum AbortReason
    {
        Unknown,
        FailedToStart,
        SaveQuit,
        Airstrike,
        Soldier,
        ManuallyDestroyed,
        EndOfLife,
    }

    public readonly int index = index;
    public readonly string ident = ident;
    public int num_active;
    public int num_prevented;
    public int num_finished;
    public int num_started;
    public int turns_since_last_activate;
    public int turns_since_last_stopped;

    /// <summary>For how many turns a zone gets no mission after one of this kind ends there.</summary>
    public int any_mission_zone_cooldown;
    public int delay_between_starting;

    /// <summary>A load sets the game up before it has read the region's values, so set-up must leave such a delay alone.</summary>
    public bool isDelayFromSave;
    public int delay_between_ending;
    public int max_active = 10;
    public bool halt_on_soldier = true;
    public bool halt_on_security_chance = true;
    public bool halt_on_airstrike = true;
    public bool discoverable;
    public readonly string tokenicon = tokenicon;

    /// <summary>Both of the kind's delays have run out.</summary>
    public bool IsRested =>
        turns_since_last_stopped > delay_between_ending && turns_since_last_activate > delay_between_starting;

    public virtual void SimulateQ0(WorldSimulation global, WorldController world) { }

    /// <summary>Asked once a turn; several kinds answer by chance.</summary>
    public abstract bool CanBegin(WorldController world);

    /// <summary>The weight of beginning in this zone; 0 or less rules it out.</summary>
    public abstract float UrgeToBegin(WorldController world, ZoneController zone);

    public abstract List<LocalMission> CreateLocalMissions(
        MissionController controller,
        WorldController world,
        ZoneController zone,
        bool wasForced
    );

    public virtual void Setup(WorldSimulation global, WorldController world, LoadPhase phase) { }

    public void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        context.Serialize(ref num_prevented);
        context.Serialize(ref num_finished);
        context.Serialize(ref num_started);
        if (version <= SerializationVersion.V4)
        {
            context.ReadInt();
            context.ReadInt();
        }
        if (version >= SerializationVersion.V15)
        {
            context.Serialize(ref turns_since_last_activate);
            context.Serialize(ref turns_since_last_stopped);
        }
    }

    /// <summary>The insurgents there have just lost a fight, and are about to flee.</summary>
    public static bool IsRouted(ZoneSimulate local) => local.victory_in_progress || local.airstrike_victory_in_progress;

    public static bool HasConvoy(ZoneController zone) => zone.tokens.GetToken<Convoy>() != null;

    /// <summary>Mountain or forest with no more than a trail through it.</summary>
    public static bool IsWilderness(ZoneController zone) =>
        (zone.tags.Contains("mountain") || zone.tags.Contains("forest")) && zone.tags.Contains("trail");

    /// <summary>A small group keeps its head down while a drone is overhead.</summary>
    protected static bool IsPinnedByDrone(ZoneSimulate local) => local.has_surveillance && local.total_rebels < 5;

    protected static bool AwaitsConvoy(ZoneController zone) =>
        zone.simulation.convoy_route_expected_count > 0.1f || HasConvoy(zone);
}
