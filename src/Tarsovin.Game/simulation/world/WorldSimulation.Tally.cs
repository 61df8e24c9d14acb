/*
 * Sums the zones' results into the region's fields, after the zones have had their turns.
 * TallyPopulation counts people, and TallyZones counts control, election security, stability and
 * intel in one pass, while moving the zones' pending reputation changes to the region.
 * AverageZones must follow TallyZones once, because average_zone_gov_supporter_perc holds a plain
 * sum until it is divided there. Sums that only this turn's later steps need travel in a ZoneTally
 * instead of fields.
 */
namespace vantor.game;

public partial class WorldSimulation
{
    /// <summary>Sums over all zones. They are only needed within one turn.</summary>
    struct ZoneTally
    {
        /// <summary>
        /// AverageZones only asks whether this is above 0, to set rebels_can_spawn.
        /// </summary>
        public int ZonesWhereInsurgentsCanSpawn;
        public int PendingInsurgents;
        public float FightProgress;
        /// <summary>
        /// UpdatePerceptionAndStability divides this by the number of zones, after the reputation
        /// steps have run.
        /// </summary>
        public float Stability;
        public float Intel;
    }

    static bool IsDefended(ZoneSimulate zone) => zone.num_forts + zone.num_soldiers > 0;

    void TallyPopulation()
    {
        // AddPeopleOf only adds, so the counts must start from 0 each turn.
        gov_supporter = neutral_supporter = hostile_supporter = dead_population = 0;
        rebel_rebel = rebel_rebel_hiding = 0;
        Array.Clear(total_gov_supporters_by_zone_type);
        Array.Clear(total_hostile_supporters_by_zone_type);

        foreach (var zone in world.zones)
        {
            AddPeopleOf(zone.local);
            // The zone type's number is the index. Serialize saves slots 0 to 2, so a further type
            // would need a change there too.
            total_gov_supporters_by_zone_type[(int)zone.core_zone_type] += zone.local.gov_supporter.persons;
            total_hostile_supporters_by_zone_type[(int)zone.core_zone_type] += zone.local.hostile_supporter.persons;
        }

        // Insurgents on the move are counted by the dot system rather than by the zones, and
        // total_rebels adds them to those in zones.
        rebel_rebel_traveling = world.dotsystem.CountTravelingPopulation(DotSystem.rebel_pop);
        // total_population is computed from the counts just summed and includes the dead, so they
        // are taken off. The float type keeps the divisions below from being cut to whole numbers.
        float living = total_population - dead_population;
        gov_supporter_perc = gov_supporter / living;
        hostile_supporter_perc = hostile_supporter / living;
    }

    void AddPeopleOf(ZoneSimulate zone)
    {
        gov_supporter += zone.gov_supporter.persons;
        neutral_supporter += zone.neutral_supporter.persons;
        hostile_supporter += zone.hostile_supporter.persons;
        dead_population += zone.dead_population.persons;
        rebel_rebel += zone.rebel_rebel;
        rebel_rebel_hiding += zone.rebel_rebel_hiding;
    }

    ZoneTally TallyZones()
    {
        // The pending reputation fields are not reset here, as they may already hold changes from
        // elsewhere; AddToReputationTotals clears them after use.
        num_zone_gov_control = num_zone_rebel_control = num_zone_rebels_contesting = 0;
        num_rebel_base = rebel_total_zones = secure_gov_supporter_pop = 0;
        population_in_rebel_zone = population_in_rebel_contested_zone = 0f;
        num_zone_rebel_territory_adjacent = num_zone_rebel_territory_adjacent_population = 0f;
        election_secure_zone = election_secure_zone_population = 0f;
        max_rebel_territory = average_zone_gov_supporter_perc = 0f;
        var tally = new ZoneTally();
        foreach (var controller in world.zones)
        {
            var zone = controller.local;
            bool hasSoldiers = zone.num_soldiers > 0;
            if (insurgency_started && !zone.zone_gov_control && !hasSoldiers)
                tally.ZonesWhereInsurgentsCanSpawn++;
            if (zone.total_rebels > 0 && !hasSoldiers)
                rebel_total_zones += 1;
            if (zone.has_rebel_base)
                num_rebel_base += 1;
            average_zone_gov_supporter_perc += zone.gov_support_perc;
            if (zone.zone_gov_control)
                num_zone_gov_control += 1;

            // An erupting zone counts as controlled by the government, twice if it really is, and as fully stable.
            if (zone.IsErupting)
                num_zone_gov_control += 1;
            tally.Stability += zone.IsErupting ? 1f : zone.stability;

            TallyControl(zone);
            TallyElectionSecurity(zone);
            max_rebel_territory = MathF.Max(max_rebel_territory, zone.rebel_territory);
            tally.PendingInsurgents += zone.initial_rebels;
            // A zone with soldiers adds 1, unless its fight is less than half won: then it adds
            // twice the progress, so 0.3 adds 0.6.
            if (hasSoldiers)
                tally.FightProgress += zone.fight_active && zone.fight_progress < 0.5f ? 2f * zone.fight_progress : 1f;
            CollectReputationChanges(zone);
            tally.Intel += zone.adjusted_intel;
        }
        return tally;
    }

    /// <summary>
    /// A zone falls into at most one group, and the order decides which: controlled by insurgents,
    /// then contested, then undefended next to insurgent territory.
    /// </summary>
    void TallyControl(ZoneSimulate zone)
    {
        if (zone.zone_rebel_control)
        {
            num_zone_rebel_control += 1;
            population_in_rebel_zone += zone.total_zone_pop;
        }
        else if (zone.total_rebels > 0)
        {
            num_zone_rebels_contesting += 1;
            population_in_rebel_contested_zone += zone.total_zone_pop;
        }
        else if (zone.neighbour_rebels_territory_count > 0f && !IsDefended(zone))
        {
            num_zone_rebel_territory_adjacent += 1f;
            num_zone_rebel_territory_adjacent_population += zone.total_zone_pop;
        }
    }

    void TallyElectionSecurity(ZoneSimulate zone)
    {
        // Insurgents in a zone do not rule out voting if it is defended and the fight there is
        // more than 40% won.
        bool canVote = zone.total_rebels < 1 || (IsDefended(zone) && zone.fight_progress > 0.4f);
        // Security only counts in the last 24 turns of the countdown. Before that, the election
        // sums stay at the 0 set by TallyZones.
        if (election_count_down > 24 || !canVote)
            return;
        election_secure_zone += zone.security_level_perc;
        election_secure_zone_population += zone.total_zone_pop * zone.security_level_perc;
        secure_gov_supporter_pop += (int)(zone.gov_supporter * zone.security_level_perc);
    }

    void CollectReputationChanges(ZoneSimulate zone)
    {
        stab_change_zone_takeover += zone.stab_change_zone_takeover;
        stab_change_rebel_activity += zone.stab_change_rebel_activity;
        stab_change_terror_attack += zone.stab_change_terror_attack;
        auth_change_afgan += zone.stab_change_pop_support;
        // The changes are moved, not copied. Left in the zone, they would be counted again next
        // turn.
        zone.stab_change_zone_takeover = zone.stab_change_rebel_activity = 0f;
        zone.stab_change_terror_attack = zone.stab_change_pop_support = 0f;
    }

    void AverageZones(in ZoneTally tally)
    {
        // Without soldiers the factor is neutral, which also avoids dividing by 0.
        coop_fight_progress_mod = total_soldiers < 1 ? 1f : tally.FightProgress / total_soldiers;
        intel = tally.Intel / num_zones;
        // The cube rewards a broad bonus: a sum of 0 gives 1, and a sum equal to the number of
        // zones gives 8.
        intel_bonus_mod = MathF.Pow(new_intel_bonus / num_zones + 1f, 3f);
        average_zone_gov_supporter_perc /= num_zones;
        rebels_can_spawn = tally.ZonesWhereInsurgentsCanSpawn > 0;
    }
}
