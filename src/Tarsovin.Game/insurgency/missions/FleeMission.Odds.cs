/*
 * Rates the zones that beaten or bombed insurgents could flee to. CreateTargetPicker gathers the
 * candidates, over land, water or through tunnels, and ComputeFleeOdds gives each one a base value
 * that the Apply methods multiply or divide. Odds of 0 mean that a zone is out of the question,
 * and it never enters the picker. The FleeData that comes out also carries two flags which
 * LocalFleeMission reads later, when it checks for danger and when the group arrives.
 */
using static com.vantorstudios.foundation.MetaVariables;

namespace vantor.game;

public partial class FleeMission
{
    /// <summary>A possible zone to flee to, and how good a choice it is.</summary>
    public class FleeData(ZoneController destination, float odds)
    {
        public readonly ZoneController destination = destination;
        public float odds = odds;

        /// <summary>Whether the insurgents flee there even if the military holds the zone.</summary>
        public bool allow_flee_to_danger;

        /// <summary>Whether the insurgents count as having been there for a while when they arrive.</summary>
        public bool increase_destination_rebel_timer;

        public float GetOdds() => odds;
    }

    /// <summary>The zones that insurgents could flee to from <paramref name="origin"/>, best first.</summary>
    public static SortedPicker<FleeData> CreateTargetPicker(WorldController world, ZoneController origin)
    {
        var global = world.simulation;
        SortedPicker<FleeData> picker = new();
        // An empty picker does not simply keep the insurgents in place:
        // FleeMission.CreateLocalMissions then tries a tunnel or lets them die, while
        // AirstrikeFleeMission starts nothing.
        if (global.no_rebel_flee || origin.simulation.no_rebel_flee)
            return picker;
        if (world.tutorial.IsModule(Tutorial.Module.COMBAT_102))
        {
            if (world.FindZone("Delta") is { } scripted)
                picker.Add(new FleeData(scripted, 1), 1);
            return picker;
        }

        foreach (var next in origin.neighbours)
            if (next.IsConnected || global.rebels_flee_across_water)
                Consider(next.zone, tunnel: false);
        // Tunnels join all zones that have one, however far apart. A neighbour with a tunnel goes
        // through Consider a second time, then without the bonus for insurgents who are already
        // there.
        if (origin.HasTunnel)
            foreach (var exit in world.zones.Where(zone => zone != origin && zone.HasTunnel))
                Consider(exit, tunnel: true);
        return picker;

        void Consider(ZoneController candidate, bool tunnel)
        {
            if (ComputeFleeOdds(global, world, origin, candidate, tunnel) is { odds: > 0 } option)
                picker.Add(option, option.odds);
        }
    }

    /// <summary>
    /// The previous choice is only used for the warning. It is not excluded, so it is returned
    /// again if it still has the best odds. Null means that no zone is left.
    /// </summary>
    public static FleeData? ReconsiderDestination(WorldController world, ZoneController origin, FleeData? previous)
    {
        var picker = CreateTargetPicker(world, origin);
        if (picker.Count == 0)
            return null;
        var best = picker.Pick();
        if (best.destination == previous?.destination)
            Log.Warning("ReconsiderDestination returned the same destination as previously. Probably wrong?");
        return best;
    }

    public static FleeData ComputeFleeOdds(
        WorldSimulation global,
        WorldController world,
        ZoneController origin,
        ZoneController candidate,
        bool tunnel
    )
    {
        float access = candidate.simulation.internal_gov_travel;
        // Easier access gives better odds: 0.5 gives 2, and 4 gives 0.25. An access of 0 is set to
        // 10, because the division would give infinity and drown all later factors.
        var option = new FleeData(candidate, access == 0 ? 10 : 1 / access);
        ApplyArrivalRoute(option, global, origin);
        ApplyShelter(option, global, tunnel);
        ApplyLastRetreat(option, global, origin);
        if (world.simulation.IsScenario(OfficialScenario.DaduduzodAzuv))
            option.odds = OddsByRoad(candidate);
        // Comes last because it depends on allow_flee_to_danger, which the arrival route and the
        // last retreat may have set.
        if (LocalFleeMission.IsNotSafeForRebelFlee(candidate, global, world, option))
            option.odds = 0;
        return option;
    }

    // Prefers the way by which the insurgents came.
    static void ApplyArrivalRoute(FleeData option, WorldSimulation global, ZoneController origin)
    {
        var record = origin.dotInfo;
        int turnsAgo = global.gameturn - record.lastAdvanceGameTurn[DotSystem.rebel_pop];
        if (record.lastAdvanceOrigin[DotSystem.rebel_pop] != option.destination || turnsAgo > 29)
            return;
        float timePresent = origin.simulation.rebel_present_timer;
        // The route counts for 29 turns. Base odds of 2 become 2000000 after a short stay, but
        // only 40 once the timer has reached 20.
        option.odds *= timePresent < 20 ? 1000000 : 20;
        // This assignment can also clear the flag, so it has to run before ApplyLastRetreat, which
        // only ever sets it.
        option.allow_flee_to_danger = timePresent < 5;
    }

    static void ApplyShelter(FleeData option, WorldSimulation global, bool tunnel)
    {
        var local = option.destination.simulation;
        if (local.has_surveillance)
            option.odds *= 0.01f;
        if (!tunnel && local.zone_rebel_control)
            option.odds *= 1000;
        else if (!tunnel && (local.rebel_rebel > 0 || local.has_rebel_base))
            option.odds *= 500;
        if (local.has_cave)
            option.odds *= 5;
        if (global.difficulty > Difficulty.Brutal)
            return;
        int stableNeighbours = option.destination.neighbours.Count(next =>
            next.IsConnected && next.zone.simulation.zone_gov_control
        );
        // Military presence around the zone lowers the odds: two stable neighbours and government
        // control of the zone itself divide them by 2 + 3 + 1 = 6. The 1 prevents a division by
        // zero.
        option.odds /= stableNeighbours + (local.zone_gov_control ? 3 : 0) + 1;
    }

    // A group that has just retreated from a zone flees straight back to it. A little later, it avoids that zone.
    static void ApplyLastRetreat(FleeData option, WorldSimulation global, ZoneController origin)
    {
        var record = origin.dotInfo;
        if (record.lastRetreatOrigin[DotSystem.rebel_pop] != option.destination)
            return;
        int turnsAgo = global.gameturn - record.lastRetreatGameTurn[DotSystem.rebel_pop];
        // Up to 14 turns after the retreat the zone is strongly preferred, from 15 to 49 it is
        // nearly ruled out, and from 50 the retreat no longer matters.
        if (turnsAgo <= 14)
        {
            option.odds *= 1000000;
            if (origin.simulation.rebel_present_timer < 5)
                option.allow_flee_to_danger = option.increase_destination_rebel_timer = true;
        }
        else if (turnsAgo <= 49)
        {
            option.odds *= 0.001f;
        }
    }

    static float OddsByRoad(ZoneController candidate)
    {
        var local = candidate.simulation;
        // Replaces the odds computed so far, but leaves the flags alone. Forts and soldiers only
        // shrink the value, so such a zone can still be chosen if nothing better exists;
        // wilderness gets 0 and drops out.
        float odds = local.road_assessment + 0.5f;
        if (local.has_fort || local.has_militairy_hq)
            odds *= 0.001f;
        if (local.num_soldiers > 0)
            odds *= 0.00001f;
        return IsWilderness(candidate) ? 0 : odds;
    }
}
