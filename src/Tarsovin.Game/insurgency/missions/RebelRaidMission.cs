/*
 * Sets the limits for raids and decides which zones may launch one; the nested local mission picks
 * the target and carries the raid out.
 */
namespace vantor.game;

/// <summary>Sends one or two insurgents to attack convoys, oil derricks and embassies.</summary>
public partial class RebelRaidMission : Mission
{
    public RebelRaidMission(int index, string ident)
        : base(index, ident, "attack")
    {
        delay_between_starting = 2;
        max_active = 4;
    }

    public override void Setup(WorldSimulation global, WorldController world, LoadPhase phase)
    {
        base.Setup(global, world, phase);
        // Adds to the 2 from the constructor, so a modifier of 1 gives 3. Running this phase twice
        // on one mission would add it twice.
        if (phase == LoadPhase.SpawningPrimary && !isDelayFromSave)
            delay_between_starting += global.raid_cooldown_mod;
    }

    public override bool CanBegin(WorldController world) => world.simulation.rebel_raid;

    /// <summary>
    /// Gives each zone that can raid the same urge. Insurgents who already share a zone with a
    /// derrick or has_vip, or who await a convoy, stay there.
    /// </summary>
    public override float UrgeToBegin(WorldController world, ZoneController zone)
    {
        var local = zone.simulation;
        bool staysPut =
            local.rebel_rebel < 1
            || local.recent_flee_count > 0
            || local.zone_gov_control
            || local.has_vip
            || HasOilDerrick(zone)
            || AwaitsConvoy(zone)
            || (local.num_soldiers > 0 && local.fight_progress > 0.1f)
            || IsRouted(local)
            || IsPinnedByDrone(local);
        return staysPut ? 0 : 1;
    }

    public override List<LocalMission> CreateLocalMissions(
        MissionController controller,
        WorldController world,
        ZoneController zone,
        bool wasForced
    ) => [new LocalRebelRaidMission(controller, this, zone)];

    static bool HasOilDerrick(ZoneController zone) => zone.HasGenericBuilding(GenericBuildingToken.Type.OilDerrick);
}
