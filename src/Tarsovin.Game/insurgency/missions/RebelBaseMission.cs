/*
 * Decides when and where insurgents build a base, and builds it. CanBegin limits how often that
 * happens across the map, and UrgeToBegin rates each zone that CanSpawnRebelBase allows. The local
 * mission then prepares and spawns the RebelBase token in its zone.
 */
using static com.vantorstudios.foundation.MetaVariables;

namespace vantor.game;

/// <summary>Creates insurgent bases, one at a time, where the insurgency has territory, support and reach.</summary>
public class RebelBaseMission : Mission
{
    public RebelBaseMission(int index, string ident)
        : base(index, ident, "campsite")
    {
        max_active = 1;
        halt_on_soldier = false;
    }

    /// <summary>
    /// All conditions must hold. Until the insurgency has started, a zone with has_vip and its
    /// neighbours are out of bounds; afterwards that rule no longer applies. Forts, the
    /// headquarters, soldiers and government control each rule a zone out on their own.
    /// </summary>
    public static bool CanSpawnRebelBase(WorldController world, ZoneController zone)
    {
        var local = zone.simulation;
        bool isNearEmbassy = local.has_vip || zone.neighbours.Any(next => next.zone.simulation.has_vip);
        return !world.simulation.peace_or_control_victory
            && !local.has_rebel_base
            && (world.simulation.insurgency_started || !isNearEmbassy)
            && !(local.num_forts > 0 || local.has_militairy_hq || local.num_soldiers > 0)
            && !local.zone_gov_control
            && !(world.simulation.IsScenario(OfficialScenario.CovertOps) && local.scenario_defense_has_sentry)
            && !zone.simulation.IsErupting;
    }

    public override bool CanBegin(WorldController world)
    {
        var global = world.simulation;
        // Rounded down, so a maximum below 1 allows no base.
        int cap = Maths.FloorToInt(global.max_num_rebel_base);
        if (global.peace_or_control_victory || global.num_rebel_base >= cap)
            return false;
        // Bases that still stand weigh more than those that were ever made. With a cap of 2, one
        // base ever and one standing, the chance is 0.6 / (1 + 3 + 1) = 0.12.
        return Utils.Chance(cap * 0.3f / (global.num_rebel_base_ever + 3 * global.num_rebel_base + 1));
    }

    public override float UrgeToBegin(WorldController world, ZoneController zone)
    {
        if (!CanSpawnRebelBase(world, zone))
            return 0;

        var global = world.simulation;
        var local = zone.simulation;
        // On MegaBrutal the strongest neighbouring territory counts in place of the zone's own, so
        // a base can be drawn to a zone that merely borders on insurgent land.
        int territory =
            global.difficulty == Difficulty.MegaBrutal ? local.neighbour_max_rebel_territory : local.rebel_territory;
        // The 0.01 leaves a small urge when the other terms are all 0.
        float urge = 3 * territory + 0.01f + local.taliban_bias + local.rebel_reach;
        if (local.has_vip)
            urge *= 0.5f;
        if (local.has_opium)
            urge *= 0.5f / (local.opium_production + 1);
        if (local.neighbour_has_rebel_base && global.difficulty >= Difficulty.Brutal)
            urge *= 0.1f;
        // Applies only to the very first base, before the insurgency has started, and not in
        // versus games.
        if (global.num_rebel_base_ever <= 0 && !global.insurgency_started && !world.simulation.IsVersus)
            urge = FavourForFirstBase(urge, global, zone);
        // Full government support brings the urge down to 0, whatever the zone gained above.
        return urge * (1 - local.gov_support_perc);
    }

    /// <summary>
    /// wasForced is not passed on, so a forced base goes through the same preparation as any other.
    /// </summary>
    public override List<LocalMission> CreateLocalMissions(
        MissionController controller,
        WorldController world,
        ZoneController zone,
        bool wasForced
    ) => [new LocalRebelBaseMission(controller, this, zone)];

    /// <summary>
    /// Counts the bias and the territory a second time, then multiplies. A territory of 1 with no
    /// bias or reach comes in as 3.01 and becomes 6.01; a cave makes it about 9, and the edge of
    /// the map on Casual about 27.
    /// </summary>
    static float FavourForFirstBase(float urge, WorldSimulation global, ZoneController zone)
    {
        var local = zone.simulation;
        urge = urge + local.taliban_bias + 3 * local.rebel_territory;
        if (local.has_cave)
            urge *= 1.5f;
        if (global.difficulty == Difficulty.Casual && zone.is_on_edge_of_map)
            urge *= 3;
        return urge;
    }

    public class LocalRebelBaseMission : LocalMission
    {
        public LocalRebelBaseMission(MissionController controller, Mission mission, ZoneController zone)
            : base(controller, mission, zone)
        {
            // Each call adds a phase, which runs later.
            Prepare(1);
            AddPhase("BuildBase", BuildBase);
            MissionCompleted();
        }

        /// <summary>
        /// Runs after the preparation and places the base in the mission's own zone; this mission
        /// sets no destination.
        /// </summary>
        Outcome BuildBase()
        {
            var site = zone.positions.GetPosition(ZonePositions.Type.RebelBase);
            world.tokens.SpawnToken<RebelBase>(zone, site, RebelBase.Template, optimalPosition: true);
            return Outcome.NextAgain;
        }
    }
}
