using Sector = com.vantorstudios.foundation.TechVariables.ZoneActionPriorityType;

namespace vantor.game;

// Decides at random, once at the start of a game, what each zone will ask for.
public partial class ZoneActions
{
    static readonly Sector[] BaseSectors =
    [
        Sector.Education,
        Sector.Health,
        Sector.Jobs,
        Sector.Electric,
        Sector.Telecom,
        Sector.Water,
    ];
    static readonly Sector[] ExtraSectors = [Sector.Main_roads, Sector.Minor_roads, Sector.Security, Sector.Highway];

    // The columns of the table in ImpactWeightings.
    static readonly Sector[] WeightedSectors =
    [
        Sector.Water,
        Sector.Health,
        Sector.Education,
        Sector.Jobs,
        Sector.Telecom,
        Sector.Electric,
    ];

    public void Setup(WorldSimulation global, WorldController world, LoadPhase phase)
    {
        if (phase == LoadPhase.SpawningPrimary)
        {
            foreach (var sector in Enum.GetValues<Sector>())
                active_priorities[sector] = 0;
            active_priorities[Sector.None] = world.zones.Length;
        }
        else if (phase == LoadPhase.Secondary)
        {
            using var timing = new Benchmark("ZoneAction Priorities");
            DrawNeeds(global);
        }
    }

    void DrawNeeds(WorldSimulation global)
    {
        var zones = world.zones.ToArray().Shuffle(rng);
        // One zone, chosen at random, stores the shares for the whole map.
        var mapWide = zones[0].actions;
        DistributeRandomMapWideTarget(BaseSectors.Map(sector => mapWide[sector]), 3.6f, 0.6f, 2);
        DistributeRandomMapWideTarget(ExtraSectors.Map(sector => mapWide[sector]), 2.4f, 0.6f, 1);
        // The loop rounds this to 1 in most zones, which makes "no concern" one of the choices there.
        mapWide.priority_none.map_wide_target = 0.56f;

        float[] weightings = ImpactWeightings(world.launchdata.meta, global.difficulty);
        foreach (var zone in zones.Where(zone => !zone.local.ignore_priorities))
        foreach (var need in zone.actions.priorities)
        {
            // This doubles the odds of the super priority, the need that a perk favours, once for each of the eleven
            // needs. So nearly every zone that needs it asks for it, and the balance relies on that.
            WeighSectors(global, zone.actions, weightings);
            need.target = Maths.RoundToInt(mapWide[need.type].map_wide_target);
            if (rng.Chance(0.12f + 0.02f * need.priority_impact_weighting))
                need.target = 0f;

            if (global.extra_priorities)
                KeepOnlyOwnRoadNeed(zone);
            else if (ZoneActionPriority.IsExtra(need.type))
                need.target = 0f;
        }

        foreach (var zone in zones)
            AdjustNeedsToTerrain(zone);
    }

    /// <summary>
    /// Distributes a total among the sectors at random. A sector gets up to <paramref name="maxRand"/> at a time, and
    /// never has more than 1. Each reshuffle reduces all shares by the lowest one, and distributes what this frees.
    /// </summary>
    public void DistributeRandomMapWideTarget(
        ZoneActionPriority[] priorities,
        float totalToDistribute,
        float maxRand,
        int lowestValueReshuffles
    )
    {
        float left = totalToDistribute;
        do
        {
            bool placedAny = false;
            foreach (var priority in priorities.Shuffle(rng))
            {
                float share = rng.RandomFloat(totalToDistribute / 100f, maxRand);
                share = Maths.Clamp(Maths.Clamp(share, 0f, 1f - priority.map_wide_target), 0f, left);
                priority.map_wide_target += share;
                left -= share;
                placedAny |= share > 0f;
            }

            if (!placedAny)
            {
                Log.Error("Cannot distribute anymore randomness across priorities. Amount remaining: {0}", left);
                return;
            }
        } while (left > 0f);

        for (int i = 0; i < lowestValueReshuffles; i++)
        {
            float lowest = priorities.Select(priority => priority.map_wide_target).Min();
            foreach (var priority in priorities)
                priority.map_wide_target -= lowest;
            DistributeRandomMapWideTarget(priorities, lowest * priorities.Length, lowest, 0);
        }
    }

    static float[] ImpactWeightings(Launcher map, int difficulty)
    {
        float plains = difficulty == Difficulty.MegaBrutal ? 1.5f : 1f;
        (Launcher map, float[] weightings)[] table =
        [
            (Launcher.FloodPlains, [1.4f * plains, 1.8f * plains, 1.8f * plains, 1.4f * plains, plains, plains]),
            (Launcher.Khost, [1.4f, 1.8f, 1f, 2.3f, 1f, 1.2f]),
            (Launcher.Herat, [4f, 1.4f, 1.4f, 1f, 1f, 1f]),
            (Launcher.Badghis, [1f, 1.2f, 4f, 1.8f, 1.2f, 2.3f]),
            (Launcher.Nangahar, [1.8f, 4f, 1.2f, 1.4f, 2.3f, 1f]),
            (Launcher.Asadabad, [1f, 1.4f, 1f, 2.3f, 4f, 1.4f]),
            (Launcher.AzureDam, [4f, 1f, 1f, 1.2f, 1.4f, 1.4f]),
            (Launcher.OpiumTrail, [1f, 1.4f, 2f, 4f, 1.4f, 1f]),
            (Launcher.BlackGold, [4f, 2f, 1f, 1f, 1.4f, 1.4f]),
            (Launcher.Eruption, [3f, 2f, 2f, 1f, 1.4f, 1f]),
        ];
        return Array.Find(table, row => row.map == map).weightings ?? [];
    }

    static void WeighSectors(WorldSimulation global, LocalActions needs, float[] weightings)
    {
        for (int column = 0; column < weightings.Length; column++)
            needs[WeightedSectors[column]].priority_impact_weighting = weightings[column];

        if (global.super_priority == Sector.None || needs.getPriorityByEnum(global.super_priority) is not { } favoured)
            return;
        favoured.priority_impact_weighting *= 2f;
        favoured.active_priority_picking_odds *= 2f;
    }

    static void KeepOnlyOwnRoadNeed(ZoneController zone)
    {
        var own = zone.BestRoad switch
        {
            RoadType.Tarmac => Sector.Highway,
            RoadType.Road => Sector.Main_roads,
            RoadType.Trail => Sector.Minor_roads,
            _ => Sector.None,
        };
        if (own == Sector.None)
            Log.Warning("No matching road type tag found. Removing all road priority types. This is bad.");

        for (var road = Sector.Minor_roads; road <= Sector.Highway; road++)
            if (road != own)
                zone.actions[road].target = 0f;
    }

    void AdjustNeedsToTerrain(ZoneController zone)
    {
        var water = zone.actions.priority_water;
        if (zone.is_by_river)
        {
            water.active_priority_picking_odds *= 0.6f;
            water.priority_impact_weighting *= 0.9f;
        }
        if (zone.tags.Contains("desert"))
            water.active_priority_picking_odds *= 2f;

        bool isRemote = zone.core_zone_type == CoreZoneType.Remote;
        if (isRemote || zone.local.has_militairy_hq)
        {
            // In challenges and versus matches, each zone gets a new generator with the same numbers.
            var dice = world.launchdata.GetRand(99);
            foreach (var need in zone.actions.priorities)
            {
                need.priority_impact_weighting *= 0.7f;
                if (dice.Chance(0.1f) && isRemote)
                    need.target = 0f;
            }
        }

        foreach (var need in zone.actions.priorities)
            need.target = MathF.Min(need.target, need.max_need);
    }
}
