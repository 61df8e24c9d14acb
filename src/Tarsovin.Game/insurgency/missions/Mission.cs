namespace vantor.game;

/// <summary>A kind of insurgent mission. Decides when and where it starts, and creates the running missions.</summary>
public abstract class Mission(int index, string ident, string tokenicon) : ISimulateQ0, ISimulationSetup, Serializable
{
    /// <summary>What happens after a step of a phase.</summary>
    public enum Outcome
    {
        /// <summary>Stay in this phase.</summary>
        Again,

        /// <summary>Continue with the next phase in the next turn.</summary>
        Next,

        /// <summary>Continue with the next phase immediately.</summary>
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

    /// <summary>
    /// The number of turns without missions in a zone after a mission of this kind has ended there. No mission sets it.
    /// </summary>
    public int any_mission_zone_cooldown;
    public int delay_between_starting;

    /// <summary>
    /// Whether <see cref="delay_between_starting"/> was loaded from a save. Set-up must not change it then, because the
    /// region's values, on which it depends, are loaded only later.
    /// </summary>
    public bool isDelayFromSave;
    public int delay_between_ending;
    public int max_active = 10;
    public bool halt_on_soldier = true;
    public bool halt_on_security_chance = true;
    public bool halt_on_airstrike = true;
    public bool discoverable;
    public readonly string tokenicon = tokenicon;

    /// <summary>Whether both delays of this kind of mission have passed.</summary>
    public bool IsRested =>
        turns_since_last_stopped > delay_between_ending && turns_since_last_activate > delay_between_starting;

    public virtual void SimulateQ0(WorldSimulation global, WorldController world) { }

    /// <summary>Called at most once per turn. For several kinds of mission, the result is random.</summary>
    public abstract bool CanBegin(WorldController world);

    /// <summary>The weight for starting a mission in this zone. With 0 or less, none starts there.</summary>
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
            // No longer used.
            context.ReadInt();
            context.ReadInt();
        }
        if (version >= SerializationVersion.V15)
        {
            context.Serialize(ref turns_since_last_activate);
            context.Serialize(ref turns_since_last_stopped);
        }
    }

    /// <summary>Whether the insurgents in the zone have just lost a fight and are about to flee.</summary>
    public static bool IsRouted(ZoneSimulate local) => local.victory_in_progress || local.airstrike_victory_in_progress;

    public static bool HasConvoy(ZoneController zone) => zone.tokens.GetToken<Convoy>() != null;

    /// <summary>Whether the zone is mountain or forest, and has no road better than a trail.</summary>
    public static bool IsWilderness(ZoneController zone) =>
        (zone.tags.Contains("mountain") || zone.tags.Contains("forest")) && zone.tags.Contains("trail");

    /// <summary>Whether a drone keeps a small group from acting.</summary>
    protected static bool IsPinnedByDrone(ZoneSimulate local) => local.has_surveillance && local.total_rebels < 5;

    protected static bool AwaitsConvoy(ZoneController zone) =>
        zone.simulation.convoy_route_expected_count > 0.1f || HasConvoy(zone);
}
