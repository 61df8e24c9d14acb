/*
 * Buys initiatives, at most one for each call of BuyInitiative. Wishes yields identifiers lazily,
 * the most urgent first, and NextStepTowards turns each into something that can be bought now, or
 * into null. The first result is the only candidate. The list is made anew in each call and needs
 * no record of purchases, because funded initiatives resolve to null. Two things last between
 * turns: armingSince, from which WarPlan is timed, and placeInPlan, which keeps the shuffled order
 * stable.
 */
using Sector = com.vantorstudios.foundation.TechVariables.ZoneActionPriorityType;

namespace Tarsovin.Playing;

public partial class SensiblePlayer
{
    const float MaxInflation = 2.5f;
    const int MinReserve = 2;
    /// <summary>
    /// Stretches a position by a factor from 1 to just under 4, so index 10 lands between 10 and
    /// 40.
    /// </summary>
    const float OrderNoise = 3;

    // Initiatives to buy, in this order, unless another one is more urgent.
    static readonly string[] PeacetimePlan =
    [
        "district_representatives",
        "water_supplies",
        "school_regeneration",
        "core_health_care",
        "pr_and_media_team",
        "land_rights",
        "outreach_office",
        "dirt_roads_1",
        "regional_census",
        "crop_development",
        "telecoms_1",
        "electricity_1",
        "strategic_communications",
        "remote_outreach_1",
        "main_roads_1",
        "basic_sanitation",
        "midwives",
        "vocational_training",
        "cisterns",
        "local_police_recruitment",
        "counter_rumour",
        "livestock_development",
        "village_councils",
        "rural_outreach_1",
        "school_supplies",
        "solar_panels",
        "literacy_drive",
        "polio_eradication",
        "government_intergration",
        "tuberculosis_eradication",
        "local_radio",
        "market_halls",
        "craft_workshops",
        "highways_1",
        "school_expansion",
        "universal_justice",
        "irrigation",
        "dirt_roads_2",
        "small_loans",
        "electricity_2",
        "advanced_sanitation",
        "telecoms_2",
        "district_hospitals",
        "winter_relief",
    ];

    // Initiatives to buy, each from this number of turns after armingSince. The "replacement" ones exist only with some
    // perks.
    static readonly (int After, string Ident)[] WarPlan =
    [
        (0, "deploy_us_soldiers_1"),
        (0, "national_replacement_1"),
        (0, "national_replacement_2"),
        (0, "deploy_national_soldiers_1"),
        (15, "deploy_coalition_soldiers_2"),
        (15, "national_replacement_3"),
        (30, "deploy_national_soldiers_2"),
        (30, "coalition_replacement_1"),
        (45, "deploy_coalition_soldiers_3"),
        (45, "national_replacement_4"),
        (60, "interpreters_&_guides"),
        (75, "garrisons"),
        (90, "deploy_national_soldiers_3"),
        (90, "coalition_replacement_2"),
        (120, "officer_academy"),
        (140, "civil_support"),
        (170, "deploy_national_soldiers_4"),
        (200, "modern_equipment"),
        (230, "garrison_policing"),
        (260, "airstrikes"),
    ];

    // The position of each initiative in PeacetimePlan, changed at random, because a newcomer only roughly knows the
    // best order.
    readonly Dictionary<string, float> placeInPlan = [];

    /// <summary>The turn in which the player began to prepare for war; null before that.</summary>
    int? armingSince;

    /// <summary>Reputation is low, and waiting for stability has cost much of it.</summary>
    protected bool IsOutOfPatience => Region.authority < 25 && Region.no_progress_auth < -15;

    protected virtual void BuyInitiative()
    {
        // Stopping at the first step also stops Wishes there, so its later parts, such as the
        // setting of armingSince, do not run while an earlier wish has a step to buy.
        if (Wishes().Select(NextStepTowards).FirstOrDefault(step => step != null) is not { } wanted)
            return;
        int price = World.techs.GetCostToDo(wanted);
        bool isRich = Region.dollar_currency > 30;
        // If the wanted step is too dear, nothing cheaper is bought instead, so money can add up
        // for it. Being rich lifts only the inflation limit, not the reserve.
        if (price + MinReserve > Region.dollar_currency || (Region.total_inflation > MaxInflation && !isRich))
            return;
        Fund(wanted);
    }

    protected void Fund(Tech initiative)
    {
        int price = World.techs.GetCostToDo(initiative);
        if (World.techs.TryBuy(initiative))
            Note($"funds {initiative.name} for ${price}");
    }

    /// <summary>
    /// The initiatives to buy, the most urgent first. Some may be funded already, or missing in this game.
    /// </summary>
    IEnumerable<string> Wishes()
    {
        if (IsOutOfPatience)
            yield return "manage_expectations";
        if (Region.corruption_max > 0.2f)
            yield return "procurement_team";
        // The limits for teams 2 to 4 are 0.3, 0.4 and 0.5, so a corruption_max of 0.45 asks for
        // teams 2 and 3.
        for (int team = 2; team <= 4; team++)
            if (Region.corruption_max > 0.1f * (team + 1))
                yield return $"anti-corruption_{team}";

        bool startsAtWar = CurrentScenario != MetaVariables.OfficialScenario.None && Region.invasion_shock < 30;
        // Only the first turn that qualifies is kept, since the offsets in WarPlan and the delay
        // in WantsPolice count from it.
        if (CanRaiseSoldiers() && (game.Turn > 85 || startsAtWar || IsWarEarly))
            armingSince ??= game.Turn;
        if (WantsPolice)
            yield return "local_police_recruitment";
        foreach (var ident in MatchWishes())
            yield return ident;
        // While armingSince is null, the comparison is false and no step is due. If it is 86,
        // garrisons come up from turn 161. Steps after 30 also wait for enough civilian purchases,
        // and a manhunt allows only those with offset 0.
        if (!Region.peace_or_control_victory)
            foreach (var (after, ident) in WarPlan)
                if (
                    game.Turn >= armingSince + after
                    && (after <= 30 || CanSpareMoneyForTheArmy())
                    && (after == 0 || !IsManhunt)
                )
                    yield return ident;

        foreach (var ident in RandomWishes().Concat(ScenarioWishes()))
            yield return ident;
        if (World.zones.Any(zone => HasDerrick(zone) && !zone.simulation.full_intel))
            yield return "regional_census";
        if (game.Turn > 60)
        {
            yield return "dam_start";
            yield return "first_expert";
        }
        if (game.Turn > 200)
        {
            yield return "oil_dividend";
            yield return "armoured_convoys";
            if (Region.num_caves_start > 0)
                yield return "cave_combat_tactics";
            yield return "opium_start";
            yield return "opium_compensation";
        }

        // The plan is searched in its written order here, not in the shuffled one. One applied
        // initiative ends a sector's neglect, so later ones wait for their usual place.
        if (game.Turn > 40)
            foreach (var sector in ConcernsRaised())
                if (IsNeglected(sector))
                    yield return PeacetimePlan.FirstOrDefault(
                        ident => World.techs.lookup.GetValueOrDefault(ident)?.priority_type == sector,
                        ""
                    );

        foreach (var ident in PeacetimePlan.OrderBy(PlaceInPlan))
            yield return ident;
    }

    protected virtual IEnumerable<string> RandomWishes() => [];

    // A perk may leave a game without coalition soldiers.
    bool CanRaiseSoldiers() =>
        WarPlan.Select(step => World.techs.lookup.GetValueOrDefault(step.Ident)).First(tech => tech != null)
            is { padlock: false };

    /// <summary>
    /// Draws the random factor once for each identifier, because a new draw in each turn could
    /// change the goal while money is being saved. Index 0 stays 0 and thus first. Index 4 with a
    /// draw of 0.5 gets 4 * 2.5 = 10, and falls behind index 9 with a draw of 0.
    /// </summary>
    float PlaceInPlan(string ident)
    {
        if (!placeInPlan.TryGetValue(ident, out var place))
            placeInPlan[ident] = place = Array.IndexOf(PeacetimePlan, ident) * (1 + OrderNoise * random.NextSingle());
        return place;
    }

    // Soldiers do not win the war alone, so most purchases stay civilian.
    bool CanSpareMoneyForTheArmy()
    {
        var funded = World.techs.lookup.Values.Where(tech => tech.is_applied).ToList();
        // Of 12 funded initiatives, 2 may be military (6 < 9), but 3 stop further spending (9 < 9
        // is false). With three or fewer funded, this is false even if none is military.
        return 3 * funded.Count(tech => tech.tab_classification == TechVariables.Tab.Military) < funded.Count - 3;
    }

    protected bool IsNeglected(Sector sector) =>
        sector != Sector.None
        && !World.techs.lookup.Values.Any(tech => tech.priority_type == sector && tech.is_applied);

    IEnumerable<Sector> ConcernsRaised() =>
        Enum.GetValues<Sector>()
            .Where(sector => sector != Sector.None)
            .Select(sector => (sector, zones: World.zoneactions.ComputeZonesCurrentlyApplicable(sector)))
            .Where(concern => concern.zones >= 2)
            .OrderByDescending(concern => concern.zones)
            .Select(concern => concern.sector);

    protected Tech? NextStepTowards(string ident) => NextStepTowards(World.techs.lookup.GetValueOrDefault(ident));

    /// <summary>
    /// Searches the requirements depth first: if A needs B, B needs C and only C can be researched,
    /// the result for A is C. Null means that this path offers nothing to buy. The search relies on
    /// requirements that never form a circle.
    /// </summary>
    static Tech? NextStepTowards(Tech? goal) =>
        goal is null or { is_applied: true } or { padlock: true } ? null
        : goal.can_be_researched ? goal
        : goal
            .required_initiatives_and_techs.Concat(goal.required_initiatives_or_techs)
            .Select(NextStepTowards)
            .FirstOrDefault(step => step != null);
}
