/*
 * Works out how far the government, its intelligence and the insurgents reach into a zone, and how
 * many build points the zone yields. UpdateGovernmentTravel sets internal_gov_travel, on which the
 * other steps rely as the ease of movement. ScanNeighbours reads the neighbours' own state, and
 * UpdateReach takes the resulting Surroundings to set this zone's reach. Since zones read one
 * another in this way, influence travels from zone to zone over repeated calls.
 */
namespace vantor.game;

public partial class ZoneSimulate
{
    const float MaxIntelReach = 1000;

    /// <summary>The best of each kind of influence that the neighbours offer this turn.</summary>
    struct Surroundings
    {
        public float GovernmentReach;
        public float IntelReach;
        public float InsurgentReach;
        public float Goodwill;
    }

    void UpdateGovernmentTravel()
    {
        // A terrain value of 0.6 and roads of 0.4 in a zone of relative size 2 give 0.5, or 0.75
        // with an expert. Experts here and next door do not add up.
        internal_gov_travel = (average_gov_terrain_mod + road_assessment) / relative_zone_size;
        if (has_expert || neighbour_num_experts >= 1)
            internal_gov_travel *= 1.5f;
        if (average_gov_terrain_mod == 0f)
            Log.Error(
                "average_gov_terrain_mod is zero in {0}. This should not happen. Maybe tags are missing in the zone sheet",
                zone
            );
    }

    Surroundings ScanNeighbours()
    {
        // Measured first, so that a connection to the headquarters that is made this turn only helps from the next turn
        // on.
        var around = MeasureSurroundings();
        CountNeighbours();
        return around;
    }

    // Some influence crosses water, so neighbours without a land connection count too.
    Surroundings MeasureSurroundings()
    {
        var best = new Surroundings();
        float linkBonus = gov_control_connected_hq ? 0.1f : 0f;
        foreach (var neighbour in zone.neighbours)
        {
            var other = neighbour.zone.local;
            float weight = neighbour.weight;
            // The neighbour's own reach is the upper limit. With a weight and a travel value of
            // 0.5 each, a neighbour's 0.8 arrives as 0.2, or as 0.3 if this zone is connected to
            // the headquarters. Where the weight is 0, only that bonus of 0.1 can arrive.
            float reach = MathF.Min(other.gov_reach, linkBonus + weight * other.gov_reach * internal_gov_travel);
            float intelSpread = Global.gov_intel_bonus ? 1f : weight * other.internal_gov_travel;

            best.GovernmentReach = MathF.Max(best.GovernmentReach, reach);
            best.IntelReach = MathF.Max(best.IntelReach, other.new_intel_reach * 0.4f * intelSpread);
            best.Goodwill = MathF.Max(best.Goodwill, other.gov_perception_emitted_max);
            if (weight > 0f)
                best.InsurgentReach = MathF.Max(best.InsurgentReach, other.rebel_reach);
        }
        return best;
    }

    void CountNeighbours()
    {
        neighbour_has_rebel_base = neighbour_has_rebel_spawn_block = false;
        neighbour_max_rebel_territory = neighbours_with_rebels = neighbour_zone_gov_control_count = 0;
        neighbour_rebels_territory_count = 0f;
        int connected = 0;
        int forts = 0;
        int withSoldiers = 0;

        foreach (var neighbour in zone.neighbours)
        {
            if (neighbour.weight <= 0f)
                continue;
            var other = neighbour.zone.local;
            connected++;

            if (other.zone_gov_control)
            {
                neighbour_zone_gov_control_count += 1;
                gov_control_connected_hq |= other.gov_control_connected_hq;
            }

            if (other.SoldiersPresent)
                withSoldiers++;
            else if (other.zone_rebel_control)
                neighbour_rebels_territory_count += 1f;

            if (other.InsurgentsPresent)
                neighbours_with_rebels += 1;
            else
                forts += other.num_forts + other.has_militairy_hq.ToInt();

            neighbour_has_rebel_spawn_block |= other.rebel_spawn_block;
            neighbour_has_rebel_base |= other.has_rebel_base;
            neighbour_max_rebel_territory = Math.Max(neighbour_max_rebel_territory, other.rebel_territory);
        }

        // A neighbour with soldiers counts once, but every fort counts, so the share can exceed 1:
        // two neighbours, one with soldiers and one with two forts, give 1.5. Forts in zones with
        // insurgents were left out above.
        soldier_neighbours_perc = connected == 0 ? 0f : (float)(forts + withSoldiers) / connected;
        neighbour_has_fort |= forts > 0;
    }

    void UpdateReach(in Surroundings around)
    {
        gov_reach = MathF.Max(gov_support_perc, around.GovernmentReach) * 0.99f;
        // On the excellent roads that a scenario can build, neighbours would amplify each other's reach up to infinity.
        new_intel_reach = MathF.Min(
            MathF.Max(new_intel_rating * Utils.Average(1f, internal_gov_travel), around.IntelReach),
            MaxIntelReach
        );
        // With a starting share of 0.5, 0.3 of the best neighbour's reach arrives; the limit of
        // 0.9 only takes over above a share of 3.5. ApplyInsurgentPressure raises the result where
        // insurgents are present or in control.
        rebel_reach = MathF.Min(
            0.9f * around.InsurgentReach,
            around.InsurgentReach * (zone_starting_hostile_sup_perc + 1f) * 0.2f
        );

        if (!has_militairy_hq)
            return;
        // These values have to be set last, because the general rule above would overwrite
        // gov_reach. The neighbours pick them up in MeasureSurroundings and CountNeighbours.
        gov_reach = 1f;
        gov_perception_emitted_max = Global.gov_perception;
        gov_control_connected_hq = true;
    }

    void UpdateBuildPoints()
    {
        float support = ByZoneType(
            Global.build_point_rural_support,
            Global.build_point_urban_support,
            Global.build_point_remote_support
        );
        // Each active action costs a tenth of the points, so three of them leave 70%.
        build_point_actual =
            (1f - 0.1f * actions.active.Count)
            * (
                build_point_temp
                + local_build_point_bonus
                + support
                + Global.build_points * Utils.Average(1f, internal_gov_travel)
            );
        // Temporary points are used up by the sum above, so they count in one call only.
        build_point_temp = 0;
        if (!full_intel)
            build_point_actual *= 0.5f;
        if (zone_gov_control)
            build_point_actual *= 1.5f;
    }
}
