/*
 * Defines what sets one type of building apart from another: who owns it, how it is discovered,
 * how long it takes to destroy, and what it changes in the simulation when it appears and
 * disappears. RulesOf builds these rules from two presets, Hideout and Exposed, and adjusts them
 * per type. The effects are delegates in pairs, where onDestroy mostly reverses onSpawn, so a
 * change to one side usually needs the same change on the other.
 */
namespace vantor.game;

public partial class GenericBuildingToken
{
    /// <summary>
    /// MineField has the value 0, so it is also the buildingType of rules that have not been set up
    /// yet.
    /// </summary>
    public enum Type
    {
        MineField,
        Stronghold,
        OpiumFarm,
        Tunnel,
        Ambush,
        LargeAmbush,
        ArmsFactory,
        TrainingComplex,
        FanaticalOutpost,
        OilDerrick,
        RogueOutpost,
        SmugglingPost,
        Blockade,
        ControlPoint,
        SentryTurret,
        Hazard,
    }

    /// <summary>
    /// Decides who wears a building down: soldiers attack Rebel buildings, and Soldier buildings
    /// suffer when insurgents overrun the zone.
    /// </summary>
    public enum Faction
    {
        Neutral,
        Rebel,
        Soldier,
    }

    public enum ZoneSpawning
    {
        Rebel,
        Government,
        Neutral,
    }

    public delegate void OnBuildingSpawn(ZoneController zone, WorldController world);

    public delegate void OnBuildingDestroy(ZoneController zone, WorldController world);

    /// <summary>The rules for one type of building.</summary>
    public record BuildingInfo
    {
        public bool discoveredOnIntel;

        /// <summary>Whether soldiers discover it once there are no insurgents left in the zone.</summary>
        public bool discoveredOnSoldiersDrones;
        /// <summary>
        /// If true, full intel and a zone held by soldiers are needed in the same turn. If false,
        /// either one is enough.
        /// </summary>
        public bool requiresBothDiscoveries;

        /// <summary>0 if the first attack destroys the building; negative if none can.</summary>
        public int turnsToKill = 5;
        public Faction faction;
        public Type buildingType;

        /// <summary>Not used by any rule.</summary>
        public ZoneSpawning[] zoneSpawning = [ZoneSpawning.Government, ZoneSpawning.Government, ZoneSpawning.Rebel];
        public OnBuildingSpawn? onSpawn;
        public OnBuildingDestroy? onDestroy;
    }

    /// <summary>
    /// A negative turnsToKill switches off wear, repair and removal at zero health. A sentry on
    /// duty and lava take their health from a timer instead.
    /// </summary>
    const int Indestructible = -1;

    /// <summary>
    /// Tunnel, OilDerrick and ControlPoint have no case of their own and become neutral and
    /// indestructible. Each call creates a new record, so one building can clear its delegates
    /// without touching another of the same type. The caller has to fill in buildingType.
    /// </summary>
    static BuildingInfo RulesOf(Type type) =>
        type switch
        {
            Type.MineField => Exposed(Faction.Rebel, 30) with { zoneSpawning = [ZoneSpawning.Rebel] },
            Type.Stronghold => Hideout(20) with
            {
                zoneSpawning = [ZoneSpawning.Rebel],
                onSpawn = RaiseStronghold,
                onDestroy = RazeStronghold,
            },
            Type.OpiumFarm => Hideout(10) with { zoneSpawning = [ZoneSpawning.Rebel] },
            Type.Ambush => Exposed(Faction.Rebel, 0) with { onDestroy = SpawnFighters(3) },
            Type.LargeAmbush => Exposed(Faction.Rebel, 0) with { onDestroy = SpawnFighters(10) },
            Type.ArmsFactory => Hideout(12) with
            {
                onSpawn = (_, world) => world.simulation.rebel_strength_mod_bucket += 0.5f,
                onDestroy = (_, world) => world.simulation.rebel_strength_mod_bucket -= 0.5f,
            },
            Type.TrainingComplex => Hideout(10) with { onDestroy = SpawnFighters(3) },
            Type.FanaticalOutpost => Hideout(0) with { onSpawn = PreventFleeing, onDestroy = AllowFleeing },
            Type.RogueOutpost => Hideout(12) with
            {
                onSpawn = (_, world) => world.simulation.num_rogue_outposts++,
                onDestroy = (_, world) => world.simulation.num_rogue_outposts--,
            },
            Type.SmugglingPost => Hideout(12),
            Type.Blockade => Exposed(Faction.Soldier, 10) with { onSpawn = PreventFleeing, onDestroy = AllowFleeing },
            Type.SentryTurret => Exposed(Faction.Soldier, Indestructible) with
            {
                onSpawn = ArmSentry,
                onDestroy = DisarmSentry,
            },
            Type.Hazard => Exposed(Faction.Neutral, Indestructible) with
            {
                onSpawn = (_, _) => SoundController.Play("audio/Airstrike_hit-v2"),
                onDestroy = (_, _) => SoundController.Play("audio/Intel_on_zone-v5"),
            },
            _ => Exposed(Faction.Neutral, Indestructible),
        };

    // Hideouts are only discovered with full intel.
    static BuildingInfo Hideout(int turnsToKill) =>
        new()
        {
            discoveredOnIntel = true,
            faction = Faction.Rebel,
            turnsToKill = turnsToKill,
        };

    /// <summary>
    /// Starts from Hideout, so full intel reveals these buildings too. Soldiers in a zone without
    /// insurgents are a second way to find them.
    /// </summary>
    static BuildingInfo Exposed(Faction faction, int turnsToKill) =>
        Hideout(turnsToKill) with
        {
            discoveredOnSoldiersDrones = true,
            faction = faction,
        };

    /// <summary>
    /// The returned delegate remembers the number, so an ambush adds 3 fighters when it is
    /// destroyed and a large ambush 10.
    /// </summary>
    static OnBuildingDestroy SpawnFighters(int fighters) => (zone, _) => zone.simulation.local_autospawn += fighters;

    /// <summary>
    /// The flag is shared by the whole zone, not counted per building. That is why AllowFleeing
    /// works it out again from the buildings that are left, where simply setting it to false would
    /// cancel the effect of another one.
    /// </summary>
    static void PreventFleeing(ZoneController zone, WorldController world) => zone.simulation.no_rebel_flee = true;

    // Called when one such building is gone. Another one may still stand.
    static void AllowFleeing(ZoneController zone, WorldController world) =>
        zone.simulation.no_rebel_flee =
            zone.HasGenericBuilding(Type.Stronghold)
            || zone.HasGenericBuilding(Type.FanaticalOutpost)
            || zone.HasGenericBuilding(Type.Blockade);

    /// <summary>
    /// The 3 added here has to match the 3 that RazeStronghold takes away.
    /// </summary>
    static void RaiseStronghold(ZoneController zone, WorldController world)
    {
        zone.simulation.rebel_strength_mod_bucket += 3;
        PreventFleeing(zone, world);
    }

    static void RazeStronghold(ZoneController zone, WorldController world)
    {
        zone.simulation.rebel_strength_mod_bucket -= 3;
        AllowFleeing(zone, world);
        // In this scenario, losing a stronghold also opens the way to a peace victory.
        if (world.simulation.IsScenario(MetaVariables.OfficialScenario.ImmortalFortress))
            world.simulation.peace_victory_override = true;
    }

    /// <summary>
    /// The counter starts at its maximum, which WearDownSentry reads as full health.
    /// </summary>
    static void ArmSentry(ZoneController zone, WorldController world)
    {
        zone.simulation.scenario_defense_has_sentry = true;
        zone.simulation.scenario_defense_turn_counter = world.simulation.scenario_defense_turn_counter_max;
        SoundController.Play("audio/ROBOTIC_Mech_Movement_03_Footstep_Fast_stereo");
    }

    static void DisarmSentry(ZoneController zone, WorldController world)
    {
        zone.simulation.scenario_defense_has_sentry = false;
        SoundController.Play("audio/fort_destroyed");
    }
}
