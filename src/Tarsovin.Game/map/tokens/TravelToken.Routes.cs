/*
 * Works out by which route a unit travels between two zones and how many turns that takes.
 * ComputeTravelRoute has the world search a path with the function from CostMethod, which prices a
 * step through StepCost or blocks it. The total then goes through AdjustForDestination,
 * AdjustForUnitAndOrigin and TurnsFor. Their order matters, because fixed amounts added before a
 * factor are scaled by it and later ones are not.
 */
namespace vantor.game;

public abstract partial class TravelToken
{
    const int TutorialTravelTurns = 3;

    /// <summary>
    /// Indexed by the simulation's difficulty, which must therefore be 0 to 3.
    /// </summary>
    static readonly float[] DetectedMinefieldCostByDifficulty = [3, 6, 8, 10];

    /// <summary>
    /// The route of a unit between two zones, and the number of turns that it takes. That is 0 if the unit arrives at
    /// once, and also if there is no route.
    /// </summary>
    public static (int turns, PathRoute<ZoneController> route) ComputeTravelRoute(
        TravelToken? soldier,
        WorldController world,
        ZoneController from,
        ZoneController to,
        Partisan party,
        TechVariables.AttachmentType[] attachments
    )
    {
        bool traverseWater = IsSoldier(party) && world.simulation.soldiers_traverse_water;
        var route = world.Path(from, to, CostMethod(party, attachments), traverseWater, onlyRoadConnections: false);
        // A unit that has never arrived anywhere, or no unit at all, gets a second search that
        // ignores attachments. The adjustments below still use the real ones, so a tank counts
        // there.
        if (!route.foundDestination && (soldier == null || soldier.num_times_arrived == 0))
        {
            Log.Info("Route not found, and soldier has never arrived. Relaxing route criterea");
            route = world.Path(from, to, CostMethod(party, []), traverseWater, onlyRoadConnections: false);
        }
        if (!route.foundDestination)
            return (0, route);

        bool hasTank = attachments.Contains(TechVariables.AttachmentType.Tank);
        // Good, secure roads at the origin save at most 1: an assessment of 0.5 with security 0.4
        // saves 0.6.
        float effort =
            route.cost - MathF.Min(1, 3 * from.simulation.road_assessment * from.simulation.security_level_perc);
        effort = AdjustForDestination(effort, world.simulation, to.simulation);
        effort = AdjustForUnitAndOrigin(effort, world, from, party, hasTank);
        return (TurnsFor(effort, world, party), route);
    }

    /// <summary>The cost of each step for a unit of this party with these attachments.</summary>
    public static ZoneCostMethod CostMethod(Partisan party, TechVariables.AttachmentType[] attachments)
    {
        bool hasTank = attachments.Contains(TechVariables.AttachmentType.Tank);
        // An infinite cost rules a zone out, where a merely high one could still be chosen.
        return (origin, goal, _, next) =>
            next.zone.CanSoldierStepThroughHere(party, attachments, origin, stepOrigin: null)
                ? StepCost(next, next.zone == goal, hasTank)
                : float.PositiveInfinity;
    }

    static bool IsSoldier(Partisan party) => party is Partisan.International or Partisan.National;

    static float AdjustForDestination(float effort, WorldSimulation global, ZoneSimulate target)
    {
        if (target.zone_gov_control)
            effort -= 1;
        if (target.has_militairy_hq)
            effort -= 1;
        if (target.num_forts >= 1)
            effort -= 1;
        if (global.fuel_boost)
            effort -= 1;
        return effort;
    }

    static float AdjustForUnitAndOrigin(
        float effort,
        WorldController world,
        ZoneController from,
        Partisan party,
        bool hasTank
    )
    {
        var global = world.simulation;
        // The larger of a fixed and a relative surcharge applies. With no travel increase, no tank
        // and no fast travel, an effort of 4 becomes 6 (4 + 2), but 10 becomes 14.5 (1.45 * 10).
        if (party == Partisan.National)
            effort =
                global.nat_fast_travel || hasTank
                    ? MathF.Max(effort + global.nat_soldier_travel_increase, 1.2f * effort)
                    : MathF.Max(effort + 2 + global.nat_soldier_travel_increase, 1.45f * effort);
        // StepCost prices the zone that a step enters, so mines and rebel control at the origin
        // are charged here.
        if (from.HasGenericBuilding(GenericBuildingToken.Type.MineField))
            effort += 15;
        if (!hasTank && from.simulation.zone_rebel_control)
            effort += 3;
        effort *= global.soldier_travel_diff_mod;
        if (world.cheats.Contains(Cheat.Super_soldier))
            effort = MathF.Ceiling(0.5f * effort);
        // Added last, so neither the difficulty factor nor the cheat's halving reduces a tank's
        // extra 2.
        return hasTank ? effort + 2 : effort;
    }

    static int TurnsFor(float effort, WorldController world, Partisan party)
    {
        var global = world.simulation;
        // Checked first, so it also overrides the fixed tutorial time. Experts don't benefit from
        // it.
        if (IsSoldier(party) && global.instant_soldier_travel)
            return 0;
        if (
            world.tutorial.IsModule(Tutorial.Module.MILITARY_START)
            || world.tutorial.IsModule(Tutorial.Module.COMBAT_103)
        )
            return TutorialTravelTurns;
        if (party == Partisan.Expert)
            effort *= (global.expert_fast_move ? 1 : 1.7f) + (global.expert_compounds ? 0.3f : 0);
        effort += global.soldier_travel_base_increase;
        // The minimum of 1 absorbs an effort that the discounts have pushed to zero or below.
        return Math.Max(1, Maths.CeilToInt(effort * MoveMultiplier(world)));
    }

    // Without upgraded roads, a factor above 1 has no effect. The part above 1 is scaled by the number of upgrades.
    static float MoveMultiplier(WorldController world)
    {
        float multiplier = world.simulation.unit_move_multiplier;
        if (multiplier <= 1)
            return multiplier;
        // With a multiplier of 1.5, 20 zones and 10 upgrades, the result is 1 + 0.5 * 10 / 40 =
        // 1.125. The full 1.5 takes an average of two upgrades per zone.
        int upgrades = world.zones.Sum(zone => zone.simulation.road_upgrades_complete);
        return 1 + (multiplier - 1) * upgrades / (2 * world.zones.Length);
    }

    static float StepCost(Neighbour next, bool isGoal, bool hasTank)
    {
        var zone = next.zone;
        var local = zone.simulation;
        var global = zone.world.simulation;

        float cost = TerrainCost(global, local, isGoal, hasTank) + 4 * (1 - next.weight);
        bool isClear = local.rebel_rebel < 1;
        if ((local.num_forts > 0 || local.has_militairy_hq) && isClear)
            cost -= 2;
        if (global.HasHired(Staff.LogisticsExpert) && local.zone_gov_control && isClear)
            cost -= 1;
        if (zone.HasGenericBuilding(GenericBuildingToken.Type.MineField))
            cost += MinefieldCost(global, isGoal);
        if (local.IsErupting)
            cost += 8;

        // Discounts can't make a step negative. The clamp comes before the surcharge for missing
        // intel, so that surcharge is paid in full.
        cost = MathF.Max(cost, 0);
        if (cost < 8 && !local.full_intel && !isGoal)
            cost += 1;
        // Applied last, so the boost is a share of the whole step, mines included: 0.25 turns 6
        // into 4.5.
        if (local.has_expert || zone.neighbours.Any(neighbour => neighbour.zone.simulation.has_expert))
            cost -= cost * global.expert_travel_boost;
        return cost;
    }

    static float TerrainCost(WorldSimulation global, ZoneSimulate local, bool isGoal, bool hasTank)
    {
        if (hasTank && !global.tanks_ignore_terrain)
            return 5 * (1.3f - 3 * local.road_assessment);

        // Security is squared, so at half security a road gives only a quarter of its benefit.
        float cost = 5 * (1.3f - 3 * local.road_assessment * local.security_level_perc * local.security_level_perc);
        bool mayBeAmbushed = global.rebel_raid && local.rebel_rebel <= 2 && !local.zone_rebel_control;
        bool isUnguarded = local.num_soldiers == 0 || local.fight_progress < 0.1f;
        if (!mayBeAmbushed || !isUnguarded)
            return cost;

        // The time that rebels have been present counts up to 10. At 10, with rebel_rebel at 2,
        // passing through costs 3 more, but ending there only 0.9.
        float entrenchment = MathF.Min(10, local.rebel_present_timer);
        return local.rebel_rebel >= 1 && !isGoal
            ? cost + entrenchment * 0.1f * (local.rebel_rebel + 1)
            : cost + local.rebel_rebel * 0.045f * entrenchment;
    }

    /// <summary>
    /// Without detectors, 50 makes the search prefer almost any detour, while a mined destination,
    /// which can't be avoided, costs 15.
    /// </summary>
    static float MinefieldCost(WorldSimulation global, bool isGoal) =>
        global.minefield_metaldetectors ? DetectedMinefieldCostByDifficulty[global.difficulty]
        : isGoal ? 15
        : 50;
}
