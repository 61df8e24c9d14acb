/*
 * Picks one initiative to work towards and funds it when money and inflation allow. BuyInitiative
 * sorts the Plan by place minus Urgency, and NextStepTowards turns each wish into the step to buy
 * now. The first step found is the only candidate: if it cannot be funded yet, nothing else is
 * bought in its stead. The base class decides only when no wish yields a step.
 */
using Sector = com.vantorstudios.foundation.TechVariables.ZoneActionPriorityType;

namespace Tarsovin.Playing;

public sealed partial class CarefulPlayer
{
    /// <summary>
    /// Region.total_inflation must be below the limit for the kind of initiative, unless there are
    /// more dollars than LargeBudget.
    /// </summary>
    const float MaxInflation = 2;
    const float MaxInflationForMilitary = 3.8f;
    const int LargeBudget = 35;

    // The lowest place is funded first, with whatever it requires. The places come from playing many games.
    static readonly (string Ident, int Place)[] Plan =
    [
        ("district_representatives", 0),
        ("deploy_us_soldiers_1", 10),
        ("opium_start", 13),
        ("anti-corruption_1", 14),
        ("opium_compensation", 14),
        ("deploy_coalition_soldiers_2", 21),
        ("deploy_coalition_soldiers_3", 22),
        ("water_supplies", 28),
        ("deploy_national_soldiers_1", 29),
        ("first_expert", 32),
        ("dam_start", 33),
        ("lip_start", 33),
        ("school_regeneration", 35),
        ("vocational_training", 36),
        ("core_health_care", 38),
        ("strategic_communications", 38),
        ("electricity_1", 44),
        ("airstrikes", 46),
        ("interpreters_&_guides", 52),
        ("deploy_coalition_soldiers_4", 53),
        ("main_roads_1", 55),
        ("land_rights", 57),
        ("outreach_office", 59),
        ("local_police_recruitment", 60),
        ("oil_dividend", 60),
        ("standing_orders", 61),
        ("school_supplies", 61),
        ("literacy_drive", 61),
        ("development_bank", 61),
        ("regional_census", 63),
        ("cisterns", 64),
        ("crop_development", 65),
        ("garrison_outreach", 65),
        ("dirt_roads_1", 66),
        ("deploy_national_soldiers_2", 66),
        ("citizens_charter", 67),
        ("rural_outreach_1", 67),
        ("deploy_national_soldiers_3", 67),
        ("surveillance_drones", 68),
        ("crop_spraying", 68),
        ("universal_justice", 69),
        ("garrison_policing", 73),
        ("modern_equipment", 73),
        ("telecoms_1", 74),
        ("highways_1", 74),
        ("basic_sanitation", 74),
        ("procurement_team", 75),
        ("aerial_survey", 76),
        ("local_militia", 77),
        ("peace_envoys", 78),
        ("anti-corruption_2", 78),
        ("village_councils", 79),
        ("anti-corruption_3", 79),
        ("counter_rumour", 80),
        ("dirt_roads_2", 81),
        ("garrison_artillery", 83),
        ("winter_relief", 86),
        ("cave_combat_tactics", 86),
        ("midwives", 90),
        ("remote_outreach_1", 90),
        ("livestock_development", 92),
        ("tuberculosis_eradication", 93),
        ("deploy_national_soldiers_4", 95),
        ("civil_support", 95),
        ("armoured_convoys", 95),
        ("local_radio", 102),
        ("solar_panels", 108),
    ];

    protected override void BuyInitiative()
    {
        // If "water_supplies" gains 28 places, it ties with "district_representatives" at 0. The
        // sort is stable, so the order in Plan settles ties.
        var wishes = Plan.OrderBy(step => step.Place - Urgency(step.Ident)).Select(step => step.Ident);
        if (IsOutOfPatience)
            wishes = wishes.Prepend("manage_expectations");
        // The query is lazy and stops at the first wish that has a step.
        if (wishes.Select(NextStepTowards).FirstOrDefault(step => step != null) is not { } wanted)
        {
            base.BuyInitiative();
            return;
        }

        // The step's own tab sets the limit, not that of the wish it leads to. At an inflation of
        // 2.5, a military step passes but a civil one needs more than 35 dollars.
        float maxInflation = IsMilitary(wanted) ? MaxInflationForMilitary : MaxInflation;
        if (
            World.techs.CanAfford(wanted)
            && (Region.total_inflation < maxInflation || Region.dollar_currency > LargeBudget)
        )
            Fund(wanted);
    }

    /// <summary>
    /// How many places an initiative moves up because of the war, corruption, derricks or people's concerns.
    /// </summary>
    float Urgency(string ident)
    {
        // An unknown or already applied initiative keeps its place.
        if (World.techs.lookup.GetValueOrDefault(ident) is not { is_applied: false } tech)
            return 0;
        // With 16 insurgents seen, a deployment moves up 14 places and other military initiatives
        // 3; below 6 they move down. After a peace or control victory, a drop of 100 puts even
        // place 10 behind the last civil place in Plan.
        if (IsMilitary(tech))
            return Region.peace_or_control_victory
                ? -100
                : (World.zones.Sum(InsurgentsSeen) - 6) * (ident.StartsWith("deploy_") ? 1.4f : 0.3f);
        // At a corruption of 0.5 these move up 39 places; at 0.1 they move down 13.
        if (ident.StartsWith("anti-corruption") || ident == "procurement_team")
            return 130 * (Region.corruption_max - 0.2f);
        if (ident == "regional_census")
            return World.zones.Any(HasDerrick) ? 40 : 0;
        // Counting at most 5 zones caps the rise at 70 places.
        return IsNeglected(tech.priority_type)
            ? 14 * Math.Min(5, World.zoneactions.ComputeZonesCurrentlyApplicable(tech.priority_type))
            : 0;
    }

    static bool IsMilitary(Tech tech) => tech.tab_classification == TechVariables.Tab.Military;
}
