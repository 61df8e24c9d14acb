/*
 * Works out how the people of a zone see the government and the insurgents.
 * UpdateGovernmentPerception first lets goodwill spread, then sums it with local effects into
 * gov_perception. ModifyGovernmentPerception turns that into modified_gov_perception, using the
 * penalty left by UpdatePriorityPenalty. UpdateHostilePerception does the same for the insurgents'
 * side and needs the results of CountNeighbours. Both sides keep a decay value across turns,
 * through which lasting efforts lose their effect.
 */
using static com.vantorstudios.foundation.MetaVariables;

namespace vantor.game;

public partial class ZoneSimulate
{
    bool HasWarlordFort => Global.warlord_fort && has_fort;

    bool HasOutreach =>
        Global.fort_outreach
        && (
            HasFortOrHeadquarters
            || (
                Global.IsScenario(OfficialScenario.CovertOps)
                && zone.HasGenericBuilding(GenericBuildingToken.Type.SentryTurret)
            )
        );

    float VersusPublicityFactor => Global.IsVersus && !zone_gov_control ? Global.versus_no_rebel_pr_mod + 1f : 1f;

    // People far from the headquarters get used to the government's efforts sooner.
    static float RemotenessFactor(int stepsToHeadquarters) => 1f + 0.2f * stepsToHeadquarters;

    void UpdateGovernmentPerception(float bestNeighbourGoodwill)
    {
        SpreadGoodwill(bestNeighbourGoodwill);

        // The pending change moves into the lasting value and is cleared, so that it counts only
        // once.
        gov_perception_local_mod += gov_perception_local_change;
        gov_perception_local_change = 0f;
        float terrain = ByZoneType(
            Global.rural_civilian_terrain_mod,
            Global.urban_civilian_terrain_mod,
            Global.remote_civilian_terrain_mod
        );
        // A terrain factor of 0 still leaves 30% of the local effect. Below, only a positive
        // effect depends on security, where half security leaves a quarter; local anger counts in
        // full.
        float local = gov_perception_local_mod * (0.3f + 0.7f * terrain);
        if (local > 0f)
            local *= Square(security_level_perc);

        float outreach = HasOutreach ? 8f : 0f;
        gov_perception =
            (outreach + local + gov_perception_emitted + soldier_bonus_gov_perception)
                * (1f - Global.corruption_impact_gov_perception)
            - Square(times_overrun_by_rebels)
            - long_term_insecurity;
        if (HasWarlordFort)
            gov_perception -= 5f;
    }

    // Goodwill towards the government spreads from the headquarters, zone by zone.
    void SpreadGoodwill(float bestNeighbourGoodwill)
    {
        // UpdateReach holds the ceiling at Global.gov_perception in a zone with a headquarters,
        // and from there it rises in the neighbours. This minimum lets it rise even where
        // gov_reach is 0, but the growth further down is multiplied by gov_reach itself, so the
        // emitted goodwill waits until the government reaches the zone.
        float reach = MathF.Max(Global.peace_or_control_victory ? 0.2f : 0.03f, gov_reach);
        gov_perception_emitted_max = Maths.Clamp(
            gov_perception_emitted_max + bestNeighbourGoodwill * 0.05f * reach,
            0f,
            Global.gov_perception
        );

        float growth = 0f;
        if (gov_perception_emitted < gov_perception_emitted_max)
        {
            float catchUp = Rand.Float(0f, 1f) * 0.05f * (gov_perception_emitted_max - gov_perception_emitted);
            growth = MathF.Max(catchUp, Rand.Float(0f, 1f) * 0.02f) * gov_reach / relative_zone_size;
        }
        gov_perception_emitted = Maths.Clamp(gov_perception_emitted + growth, 0f, gov_perception_emitted_max);
    }

    // An unmet concern reduces the zone's goodwill towards the government, more and more while no insurgents are near.
    void UpdatePriorityPenalty()
    {
        var concern = actions.active_priority;
        if (concern == actions.priority_none)
        {
            priority_time_mod = priority_modifer = 0f;
            return;
        }

        bool isSuperPriority = concern == actions.getPriorityByEnum(Global.super_priority);
        float cap = Global.difficulty >= Difficulty.MegaBrutal || isSuperPriority ? 0.99f : 0.9f;
        // A weighting from 0 to 0.9 makes this at most 1, and so there is no penalty. One of 1.9
        // gives about 3.03; with a priority_time_mod of 0.5, urgency is then about 0.335, before
        // it is reduced by the part of the concern that is met.
        float weight = MathF.Pow(concern.priority_impact_weighting + 0.1f, 1.6f);
        float urgency = MathF.Min(cap, (1f - 1f / weight) * priority_time_mod);
        priority_modifer = MathF.Max(0f, urgency * (1f - concern.actual / concern.target));

        if (zone_rebel_control)
        {
            priority_time_mod = MathF.Max(0f, priority_time_mod * 0.99f);
        }
        else if (neighbour_rebels_territory_count + rebel_rebel + neighbours_with_rebels < 1f)
        {
            // Growth slows to a tenth once priority_time_mod passes 1, which takes about 100 quiet
            // turns at the basic rate.
            float growth = priority_time_mod > 1f ? 0.001f : 0.01f;
            if (Global.difficulty == Difficulty.MegaBrutal && priority_modifer < 0.5f)
                growth *= 1.5f;
            if (isSuperPriority && priority_modifer < 0.75f)
                growth *= 1.35f;
            priority_time_mod += growth;
        }
    }

    void ModifyGovernmentPerception(int stepsToHeadquarters)
    {
        float perception = gov_perception;
        // A negative perception skips these factors, because a factor below 1 would make a bad
        // opinion milder.
        if (perception >= 0f)
        {
            perception *= MathF.Pow(1f - hostile_support_perc, Global.hostiles_impact_on_gov_support + 4f);
            perception *= Global.modified_pr_mod;
            perception *= VersusPublicityFactor;
            perception *= 1f - int_soldier_resentment_impact;
            perception *= 1f - priority_modifer * Global.priority_difficulty_mod;
        }
        float enthusiasm = MathF.Pow(MathF.Max(0f, perception), 3.1f);

        perception -= gov_perception_decay;
        // The decay grows by 0.6% of what it has left of the perception, or twice that five steps
        // from the headquarters, and shrinks while the rest is negative. The neighbours' bonus is
        // added afterwards, so it does not feed the decay.
        gov_perception_decay = MathF.Max(
            0f,
            gov_perception_decay + RemotenessFactor(stepsToHeadquarters) * perception * 0.006f
        );
        if (neighbour_zone_gov_control_count >= 1)
            perception += 1.5f * security_level_perc / relative_zone_size;
        modified_gov_perception = perception + enthusiasm / 10000f;
    }

    void UpdateInsurgentServices()
    {
        // Only one case takes effect per call, but a failed roll for the soldiers still lets
        // insurgents in control extend their services. Their chance is 5% at 0 services and falls
        // to about 0.24% at 20.
        if (security_level_perc > 0f)
            rebel_services -= MathF.Min(security_level_perc, 0.5f);
        else if (SoldiersPresent && Utils.Chance(rebel_services * 0.01f))
            rebel_services -= 0.2f;
        else if (zone_rebel_control && Utils.Chance(0.05f) && Utils.Chance(1f - rebel_services / 21f))
            rebel_services += 0.5f;
        rebel_services = Maths.Clamp(rebel_services, 0f, 20f);
    }

    void SearchForBaseCamp()
    {
        if (has_rebel_base)
            base_camp_discover_chance +=
                MathF.Max(0f, police_mod_on_security * 0.004f)
                + gov_support_perc * MathF.Pow(1f - hostile_support_perc, 4f) * 0.2f;
        else
            base_camp_discover_chance = 0f;
    }

    void UpdateHostilePerception(int stepsToHeadquarters)
    {
        // A zone that started without hostile support would divide by 0 here. Its leaning of 0 is
        // raised to 0.5 below, like any other small one.
        float leaning =
            zone_starting_hostile_sup_perc == 0f
                ? 0f
                : taliban_bias * hostile_support_perc / zone_starting_hostile_sup_perc;
        float sway =
            rebel_services
            + Global.hostile_perception * MathF.Max(0.5f, leaning)
            + neighbour_max_rebel_territory
            + neighbours_with_rebels;
        hostile_perception =
            hostile_perception_local_mod
            + sway * (zone_starting_hostile_sup_perc + 1f) * (Global.corruption_impact_gov_perception + 1f);

        if (HasWarlordFort)
            hostile_perception += 5f;
        if (neighbour_rebels_territory_count > 0f && !zone_rebel_control)
            hostile_perception += neighbour_rebels_territory_count;
        hostile_perception -= soldier_bonus_anti_hostile_perception;

        modified_hostile_perception = hostile_perception + CounterPropaganda();
        // This value stays at or below 0, and falls further while modified_hostile_perception is
        // negative. CounterPropaganda subtracts it, which wears the campaign off: a modifier of
        // -10 with a resentment of 0.2, a decay of -2 and the other factors at 1 gives -8 + 2 =
        // -6.
        hostile_perception_local_gov_mod_decay = MathF.Min(
            hostile_perception_local_gov_mod_decay
                + RemotenessFactor(stepsToHeadquarters) * modified_hostile_perception * 0.005f,
            0f
        );
    }

    // hostile_perception_local_gov_mod is normally negative, and its effect depends on publicity and on resentment. If
    // the government's mistakes have made it positive, it counts in full.
    float CounterPropaganda()
    {
        if (hostile_perception_local_gov_mod > 0f)
            return hostile_perception_local_gov_mod;
        float effect =
            hostile_perception_local_gov_mod
            * (Global.HasHired(Staff.Doctor) ? 1.1f : 1f)
            * Global.modified_pr_mod
            * VersusPublicityFactor;
        return effect * (1f - int_soldier_resentment_impact) - hostile_perception_local_gov_mod_decay;
    }
}
