/*
 * Offers the player random decisions about a sports league, television and the ruins of a temple.
 * Each decision method answers several kinds of call, told apart by flags: under condition_global
 * it returns whether the decision may come up now, under condition_local whether the current zone
 * suits it, and under present_decision it builds the pop-up with Present and then AddOption, and
 * returns null. An option written as a callback receives outcome: while that is false it only
 * describes itself, and when it is true it also applies its effects.
 */
namespace vantor.game;

// Decisions about sport, television and heritage.
public partial class GameDecisions
{
    [NarrativeDecision]
    bool? fund_a_sport()
    {
        // The fixed chance is rolled first, so the story roll happens only in the 0.2% of calls
        // that pass it. With a narrative_lack_of_activity_chance of 0.5, about one call in 1000
        // passes both, and it still needs more than two zones under government control.
        if (condition_global)
            return Utils.Chance(0.002f) && RollForStory() && global.num_zone_gov_control > 2;
        if (condition_local)
            return IsSettledTown;
        if (!present_decision)
            return null;

        // The sport is drawn once and passed as an argument, so the title and the body name the
        // same one.
        Present(
            "New {0} league proposed",
            "A prominent {0} association has approached {operation} and explained its plans to set up an official {0} tournament for the region. Would {operation} like to commit some funding?",
            "news",
            Locale.Text(Utils.Chance(0.5f) ? "wrestling" : "football")
        );
        // The arguments are evaluated while the option is built, so this option and the limited
        // one each draw their own number and risk. The ranges, 6 to 8 here and 2 to 4 there,
        // cannot overlap.
        AddOption(
            Achievement.sports_league,
            "significant",
            approve_local_project(
                "Significant funding",
                Text("fund a region-wide tournament"),
                Text("Significant funding"),
                Rand1.Int(6, 8),
                corruption_high,
                loc_support_high,
                DrawLocalProjectRisk()
            )
        );
        AddOption(
            Achievement.sports_league,
            "limited",
            approve_local_project(
                "Limited funding",
                Text("fund a single team in the zone"),
                Text("Limited funding"),
                Rand1.Int(2, 4),
                corruption_medium,
                loc_support_medium,
                DrawLocalProjectRisk()
            )
        );
        AddOption("reject", reject_civil_project(Text("provide funds")));
        return null;
    }

    [NarrativeDecision]
    bool? import_tv()
    {
        if (condition_global)
            return Utils.Chance(0.004f) && techs.IsApplied("telecoms_1") && RollForStory();
        if (condition_local)
            return IsSettledTown;
        if (!present_decision)
            return null;

        Present(
            "Demand for TV and media soars",
            "The number of people watching TV is growing rapidly and a number of commercial networks have been set up. How should {operation} engage with the industry?",
            "news"
        );
        // Drawn outside the callback that captures it, so the funds check, the description and the
        // deduction use one number. A draw inside would differ from run to run.
        int cost = 4 + Rand1.Int(-1, 1);
        AddOption(
            "subsidise",
            approve_regional_project(
                Text("subsidise the rollout of TV equipment to the region."),
                Text("TV subsidised."),
                Rand1.Int(5, 8),
                corruption_high,
                support_medium,
                Text("Subsidise TV"),
                riskFactor: 1
            )
        );
        AddOption(
            "tax_tv",
            outcome =>
            {
                // Follows from the government's support instead of a draw: 0.5 gives 1 + 15 = 16
                // dollars, and no support still gives 1.
                int tax = Maths.FloorToInt(1 + 30 * global.gov_supporter_perc);
                Describe("Tax networks", "Tax profitable commercial networks.\nGain ${0}.", tax);
                if (outcome)
                {
                    Neutral("Networks taxed", "Windfall taxes collected from commercial TV networks.\nGain ${0}.", tax);
                    global.dollar_currency += tax;
                }
                // Stays outside the if because it takes outcome itself and is called on both kinds
                // of run. The last argument rises with support: 0.5 gives 0.8.
                corruption_increase(outcome, corruption_medium, global.gov_supporter_perc + 0.3f);
            }
        );
        AddOption(
            "get_involved",
            outcome =>
            {
                const int gain = 3;
                dollar_funds_check(cost);
                Describe(
                    "Get involved",
                    "Fund a state broadcaster to cover {operation_s} achievements.\nGain {0} Reputation.\nCosts ${1}.",
                    gain,
                    cost
                );
                if (outcome)
                {
                    Neutral(
                        "Got involved",
                        "Funded a state broadcaster to cover {operation_s} achievements.\nGain {0} Reputation.",
                        gain
                    );
                    global.auth_change_other += gain;
                    global.dollar_currency -= cost;
                }
                corruption_increase(outcome, corruption_medium, 0.8f);
            }
        );
        return null;
    }

    [NarrativeDecision]
    bool? archeology()
    {
        // The factor makes the second roll harder than RollForStory: a chance of 0.5 becomes 0.35,
        // so about 0.07% of calls pass both.
        if (condition_global)
            return Utils.Chance(0.002f) && Utils.Chance(0.7f * global.narrative_lack_of_activity_chance);
        // Unlike IsSettledTown, this does not ask for government control of the zone.
        if (condition_local)
            return IsRemote && here.tags.Contains("mountain") && local.full_intel && IsSecure;
        if (!present_decision)
            return null;

        Present(
            "Archeological finds discovered in {zone}",
            "Reports are coming in that a group of children in a remote part of the region have discovered the ruins of an ancient temple. How should {operation} proceed?",
            "news"
        );
        // One draw shifts both the cost of digging and the price of the land, so digging costs 2
        // more than selling brings in: a draw of -1 gives 6 and 4.
        int randomRange = Rand1.Int(-1, 1);
        AddOption(
            "fund_loads",
            outcome =>
            {
                int cost = 7 + randomRange;
                dollar_funds_check(cost);
                Describe(
                    "Fund excavation",
                    "Fund an archeological team to excavate the ruins as soon as possible.\nCosts ${0}.",
                    cost
                );
                if (outcome)
                {
                    Neutral(
                        "Excavation funded",
                        "Funded an archeological team to excavate the ruins as soon as possible."
                    );
                    global.dollar_currency -= cost;
                }
                corruption_increase(outcome, corruption_low, 0.5f);
                generic_good_pr(outcome, 0.8f, 4);
            }
        );
        AddOption(
            "privatise",
            outcome =>
            {
                int price = 5 + randomRange;
                Describe("Privatise", "Sell the land containing the find to a private consortium.\nGain ${0}.", price);
                if (outcome)
                {
                    Neutral(
                        "Discovery privatised",
                        "Sold the land containing the find to a private consortium.\nGain ${0}.",
                        price
                    );
                    global.dollar_currency += price;
                }
                generic_local_support_level_fall(outcome, 1, loc_support_fall_high);
                corruption_increase(outcome, corruption_medium, 0.6f);
            }
        );
        AddOption(
            "do_nothing",
            outcome =>
            {
                Describe(
                    "Do nothing",
                    "Leave the discovery untouched to avoid disturbing nearby villages.\n{0}.",
                    loc_support_medium
                );
                // The description is needed on both kinds of run, but everything below reports or
                // changes something, so a describing run must stop here.
                if (!outcome)
                    return;
                Neutral(
                    "Do nothing",
                    "Left the discovery untouched to avoid disturbing nearby villages.\n{0}.",
                    loc_support_medium
                );
                // Adds the value of the same constant that both texts show, so changing the
                // constant keeps text and effect in step.
                local.gov_perception_local_mod += loc_support_medium.value;
                // Unlocked here because this option is added without an achievement, unlike the
                // two funding options in fund_a_sport.
                world.achievements.Unlock(Achievement.ancient_temple);
            }
        );
        return null;
    }

    /// <summary>
    /// The local condition shared by the sport and television decisions. It reads the current zone,
    /// so the zone context must be set before it is evaluated.
    /// </summary>
    bool IsSettledTown => IsUrban && IsSecure && local.full_intel && local.zone_gov_control;
}
