/*
 * Drives the convoy along its route on every update. OnUpdate averages the pace of all trucks,
 * moves the rear end by that step, and then places each truck ahead of the old rear end by the
 * step plus its own spacing. The pace depends on the zone each truck was in after the previous
 * update. A truck that passes the end of the route only plays its effects here; OnSimulate
 * delivers the load once the rear end has arrived.
 */
namespace vantor.game;

public partial class Convoy
{
    /// <summary>The zones along the road of the scenario "Red Route", in driving order.</summary>
    public static readonly string[] RedRouteZones =
    [
        "Victor",
        "Uniform",
        "Golf",
        "Xray",
        "Romeo",
        "Kilo",
        "Charlie",
        "Beta",
        "Alpha",
    ];

    public override void OnUpdate()
    {
        // A convoy that plays its end animation has been removed from its zone, and moving would add it to the next
        // zone.
        if (route is not { Count: >= 2 } || destroyAndDissipate)
            return;

        // While the convoy waits the step is 0, but the trucks are still placed and their spacing
        // still changes.
        float pace = turns_to_wait >= 1 ? 0 : ComputeAverageSpeedModifier(global, world, boundZone);
        float step = pace * Simulator.deltaTime * base_speed;
        // Advance changes index and MoveTo the position, yet the trucks below have to start from
        // the old rear end.
        var (oldIndex, oldPosition) = (index, position);
        MoveTo(PathHelper.Advance(ref index, route, oldPosition, step), crudeAnimate: false);

        foreach (var truck in units)
        {
            truck.spacing.Interpolate(Simulator.deltaTime);
            // Each truck advances its own copy, so that only the rear end moves the convoy's
            // index.
            int truckIndex = oldIndex;
            truck.DriveTo(PathHelper.Advance(ref truckIndex, route, oldPosition, step + truck.spacing.current));
            if (truckIndex >= route.Count)
                Unload(truck);
            truck.lastKnownZone = world.GetZoneAt(truck.position, relaxed: true);
        }
    }

    public float ComputeAverageSpeedModifier(WorldSimulation global, WorldController world, ZoneController zone)
    {
        float sum = 0;
        foreach (var truck in units)
            sum += ComputeSpeedModifier(truck, global, world, zone);
        // Without trucks the division would give NaN.
        return units.Count == 0 ? 0 : sum / units.Count;
    }

    public float ComputeSpeedModifier(
        ConvoyUnit unit,
        WorldSimulation global,
        WorldController world,
        ZoneController convoyZone
    )
    {
        if (unit.lastKnownZone is not { } ground)
            return 1;
        var local = ground.simulation;
        float pace = SafePace(local) * RoadPace(local);
        // The cap comes before the zone and expert factors, so the result can exceed it: 0.8
        // becomes 0.5, and an expert boost of 0.2 makes it 0.6 again.
        if (local.rebel_rebel >= 1)
            pace = MathF.Min(pace, 0.5f);
        pace *= MathF.Max(SpeedFactorIn(ground), 0);
        if (local.has_expert || Array.Exists(ground.neighbours, next => next.zone.simulation.has_expert))
            pace += pace * global.expert_travel_boost;
        return IsRedRouteScenario && global.scenario_red_control && CheckRebelsInNextRedRouteZone(world, ground)
            ? 0.15f
            : pace;
    }

    /// <summary>
    /// False for the last zone and for any zone off the list, since neither has a next zone.
    /// </summary>
    public bool CheckRebelsInNextRedRouteZone(WorldController world, ZoneController unitZone)
    {
        int place = Array.IndexOf(RedRouteZones, unitZone.ident);
        return place >= 0
            && place < RedRouteZones.Length - 1
            && world.FindZone(RedRouteZones[place + 1])?.simulation.total_rebels_inc_hidden > 0;
    }

    static float RoadPace(ZoneSimulate local)
    {
        float confidence =
            local.zone_gov_control ? 1.2f
            : local.full_intel ? 1
            : 0.7f;
        // From about 0 in the mountains to 1 in a grassy valley.
        float openness = (local.average_gov_terrain_mod - 0.05f) / 0.27f;
        // With full intel, a road value of 0.5 and an openness of 0.5 this gives 0.2 + 0.5 * 0.9 =
        // 0.65, or 0.78 under government control.
        return confidence * (0.2f + 0.5f * (local.road_assessment + openness * 0.8f));
    }

    float SafePace(ZoneSimulate local)
    {
        if (local.rebel_rebel <= 0 && !local.zone_rebel_control)
            return 1;
        float crawl = global.convoy_armored ? 0.35f : 0.16f;
        float escorted = global.convoy_armored ? local.fight_progress : local.fight_progress * 0.5f;
        // Without soldiers the convoy crawls. With them an unarmoured convoy at a fight progress
        // of 0.6 drives at 0.3, while at 0.2 the 0.1 is raised to the crawl of 0.16.
        return local.num_soldiers < 1 ? crawl : Maths.Clamp(escorted, crawl, 1);
    }

    float SpeedFactorIn(ZoneController ground) =>
        ground.core_zone_type switch
        {
            CoreZoneType.Urban => global.convoy_urban_speed_perc,
            CoreZoneType.Remote => global.convoy_remote_speed_perc,
            _ => global.convoy_rural_speed_perc,
        };

    /// <summary>
    /// Called on every update for a truck past the end, so hasArrived keeps the effect and the
    /// animation to one time. The truck stays in units.
    /// </summary>
    void Unload(ConvoyUnit truck)
    {
        world.achievements.TryUnlock(units.Count == 1, Achievement.sole_survivor);
        if (truck.hasArrived)
            return;
        float rise = Rand.Float(10, 100);
        // The ripple drifts sideways as it rises: a rise of 50 puts it 20 to 40 units to the
        // right.
        var ripple = truck.position + new Vector2(Rand.Float(0, 20) + 0.4f * rise, rise);
        world.effects.FireAndForget(
            "prefabs/Particles/ConvoyRipple",
            ripple.ToVector3(0),
            world.effects.GetRoot("Middle"),
            raycast: true
        );
        truck.helper.Play("ConvoyUnitHide");
        truck.hasArrived = true;
    }
}
