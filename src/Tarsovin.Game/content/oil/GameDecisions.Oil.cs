/*
 * Supplies the oil map's decisions: threatened sand worms, a company's demands, the locals' share
 * of profits, and recurring breakdowns. A decision method is called in phases and answers the
 * first flag that is set, with a bool for the enable, global and local checks. Only with
 * present_decision does it show its text and register options, and then it returns null. An option
 * callback runs with outcome false to list its effects and with outcome true to carry them out.
 * Breakdowns act through global.oil_profits_mod, which the zones share.
 */
namespace vantor.game;

// Decisions about the oil map's derricks.
public partial class GameDecisions
{
    /// <summary>
    /// One of these is drawn as the finding of an investigation. The pick changes only the
    /// headline, not the effects.
    /// </summary>
    static readonly string[] CausesOfBreakdown =
    [
        Locale.T("Manufacturing Defects"),
        Locale.T("Poor Staff Training"),
        Locale.T("Sabotage"),
    ];

    bool IsOilMap => world.launchdata.meta == Launcher.BlackGold;
    /// <summary>
    /// This says nothing about who controls the zone, so callers add that test: oil_sandworms and
    /// oil_equipment_damaged rule out rebel control, while the other two require government
    /// control.
    /// </summary>
    bool HasQuietDerrick =>
        here.HasGenericBuilding(GenericBuildingToken.Type.OilDerrick) && !local.rebel_active && local.full_intel;

    /// <summary>
    /// &amp;&amp; stops at the first failure, so the chance is drawn only on an eligible turn, and
    /// about one eligible call in 100 reaches RollForStory. The turn limit is exclusive: 220 allows
    /// turn 221 at the earliest.
    /// </summary>
    bool RollForOilStory(int afterTurn) =>
        global.oil_enabled && Turn > afterTurn && global.stability < 75 && Utils.Chance(0.01f) && RollForStory();

    [DovrexDecision(recent_event_and_dec_counter: 6)]
    bool? oil_sandworms()
    {
        if (condition_enable)
            return IsOilMap;
        if (condition_global)
            return RollForOilStory(afterTurn: 220);
        if (condition_local)
            return HasQuietDerrick && !local.zone_rebel_control;
        if (!present_decision)
            return null;

        Present(
            "Oil drilling endangering local fauna",
            "Drilling is threatening the habitat of the Sand Worms, a local delicacy prized for their spicy flavour. How will {operation} proceed?",
            "event_worm"
        );
        // Drawn outside the callbacks, so that preview and outcome work with the same number.
        // Relocating carries the risk 1 - survivalChance, between 0.2 and 0.5. Continuing divides
        // the chance by 6.45 first, so a draw of 0.5 gives a risk of about 0.92.
        float survivalChance = Rand.Float(0.5f, 0.8f);
        int randomCost = Rand1.Int(6, 8);
        AddOption(
            "rescue",
            outcome =>
            {
                Describe(
                    "Rescue",
                    "Convert sand dunes into a sanctuary, ensuring the species’ survival for future generations."
                );
                AddCost(outcome, randomCost);
                GlobalSupportBoost(outcome, support_high);
                if (!outcome)
                    return;
                world.achievements.Unlock(Achievement.shai_hulud);
                Good(
                    "Protected",
                    "Future generations will be able to enjoy the delicious spicy taste of Sand Worms for years to come."
                );
            }
        );
        AddOption(
            "relocate",
            outcome =>
            {
                Describe("Relocate", "Move Sand Worm population to another Region.");
                // Integer division rounds down, so a cost of 6 and one of 7 both give 3.
                AddCost(outcome, randomCost / 2);
                // False in the preview as well as on extinction, so the support boost below is not
                // listed beforehand.
                if (SandWormsSurvive(outcome, 1 - survivalChance, "New habitat unsuitable", support_fall_medium))
                {
                    Good("Relocate", "Worms thrive in new habitat");
                    GlobalSupportBoost(outcome, support_medium);
                }
            }
        );
        AddOption(
            "continue",
            outcome =>
            {
                Describe("Continue", "Expand Oil Production - the Sand Worms will have to find a new home.");
                // The worms survive this with a chance of only 8% to 12%.
                if (SandWormsSurvive(outcome, 1 - survivalChance / 6.45f, "Habitat Destroyed", support_fall_vhigh))
                {
                    Good("Sand Worms move", "The creatures have migrated and adapted to a new region.");
                    GlobalSupportBoost(outcome, support_medium);
                }
            }
        );
        return null;
    }

    /// <summary>
    /// Adds a line with the risk that the worms die out, and reports it if they do. Returns true if the option is
    /// carried out and the worms survive.
    /// </summary>
    bool SandWormsSurvive(bool outcome, float risk, string extinctionTitle, NamedFloat supportFall)
    {
        // These rows come before the outcome check so that the preview shows the risk too.
        Flavour("{0:P0} Chance Sand Worms die.", risk);
        LastRowIsChance(risk);
        if (!outcome)
            return false;
        // The roll is true when the worms die, to match the risk shown above. Past this point
        // outcome is true, so the support fall does not appear in the preview.
        if (!RecordChance(Utils.Chance(risk)))
            return true;

        Bad(extinctionTitle, "Sand Worms become extinct.");
        GlobalSupportFall(outcome, supportFall);
        return false;
    }

    [DovrexDecision(recent_event_and_dec_counter: 6)]
    bool? oil_company_demands()
    {
        if (condition_enable)
            return IsOilMap;
        // Together with the limit in RollForOilStory, stability has to lie strictly between 20 and
        // 75. Tested first, it also saves the draw when it fails.
        if (condition_global)
            return global.stability > 20 && RollForOilStory(afterTurn: 220);
        if (condition_local)
            return HasQuietDerrick && local.zone_gov_control;
        if (!present_decision)
            return null;

        Present(
            "Oil Company demands support",
            "The shareholders of Drillzero Inc., a large multinational, are threatening to shut down Oil Production in {zone} because it is not profitable enough. How should we proceed?",
            "corruption"
        );
        float departureChance = Rand.Float(0.6f, 0.8f);
        AddOption(
            "A",
            outcome =>
            {
                Describe("Bailout", "Give funds to ensure the company continues to operate in {zone}");
                AddCost(outcome, 5);
                // The text only speaks of the zone, but the balance relies on the loss in the whole region.
                GlobalSupportFall(outcome, loc_support_fall_medium);
                if (outcome)
                    Neutral("Bailed Out", "Oil Production continues in {zone}.");
            }
        );
        AddOption(
            "B",
            outcome =>
            {
                Describe("Nationalise", "Local government take over the company to continue oil production in {zone}.");
                // Each anti-corruption team lowers the chance by 0.09, down to a floor of 0.4: no
                // team gives 0.75, three give 0.48, and from the fourth on (0.39) the floor
                // applies.
                corruption_increase(
                    outcome,
                    corruption_vhigh,
                    MathF.Max(0.4f, 0.75f - 0.09f * global.num_anti_corrupt_team)
                );
                if (outcome)
                    Neutral("Nationalised", "Oil Production continues in {zone}.");
            }
        );
        AddOption(
            "C",
            outcome =>
            {
                // Due only if the company leaves, at a chance of 0.6 to 0.8, whereas the bailout
                // costs 5 for certain. The constant feeds both the message and AddCost, which
                // keeps them equal.
                const int handoverCost = 4;
                Describe("Reject", "Ignore the demand and hope shareholders decide to stay");
                if (Risk(outcome, departureChance, "{0} Drillzero Inc. abandons Oil Derrick."))
                {
                    Bad(
                        "Drillzero Inc. withdraws",
                        "{operation} pays {0} to keep Oil Production going in {zone}.",
                        Locale.Money(handoverCost)
                    );
                    AddCost(outcome, handoverCost);
                }
                else if (outcome)
                {
                    Neutral("Drillzero Inc. remains", "Oil Production continues in {zone}.");
                }
            }
        );
        return null;
    }

    [DovrexDecision(recent_event_and_dec_counter: 6)]
    bool? oil_rights()
    {
        if (condition_enable)
            return IsOilMap;
        if (condition_global)
            return RollForOilStory(afterTurn: 120);
        if (condition_local)
            return HasQuietDerrick && local.zone_gov_control;
        if (!present_decision)
            return null;

        Present(
            "Locals demand Oil proceeds",
            "The local population in {zone} demands a greater share of profits from the exploitation of their natural resources. How should we proceed?",
            "scenario_oilrigs"
        );
        AddOption(
            "increase_share",
            outcome =>
            {
                Describe("Increase share", "Give locals an additional percentage of oil profits.");
                LocalSupportBoost(outcome, loc_support_vhigh);
                corruption_increase(outcome, corruption_low, 1);
                AddCost(outcome, 6);
                if (outcome)
                    Neutral("Profits Given", "Local people are pleased with {operation_s} decision.");
            }
        );
        AddOption(
            "reduce_share",
            outcome =>
            {
                Describe("Reduce Share", "Divert oil profits from locals to {operation}.");
                LocalSupportFall(outcome, loc_support_fall_medium);
                generic_locals_join_insurgents(outcome, 0.4f, 2);
                GiveMoney(outcome, 4);
                if (outcome)
                    Neutral("Profits Received", "Diverted profits from locals to {operation}.");
                // The 6 comes on top of the 4 from GiveMoney. It sits in a callback, so
                // PartnerBonus decides when it is added.
                PartnerBonus(
                    outcome,
                    Partner.Banker,
                    Text("The Banker invests the oil profits on the stock market, with great results."),
                    () => global.dollar_currency += 6
                );
            }
        );
        AddOption(
            "ignore",
            outcome =>
            {
                Describe("Ignore", "Maintain existing profit share.");
                generic_locals_join_insurgents(outcome, 0.2f, 3);
                if (outcome)
                    Neutral("Ignored", "No action taken.");
            }
        );
        return null;
    }

    /// <summary>
    /// Choosing the investigation once makes this false for good, which ends the breakdowns.
    /// </summary>
    bool IsBreakdownUnexplained => DecisionOption(nameof(oil_equipment_damaged), "investigate") < 1;

    /// <summary>
    /// The first breakdown has a chance of 0.01 and must also pass RollForStory. Once the decision
    /// has been taken, the chance doubles to 0.02 and RollForStory is skipped, so repeats come more
    /// easily.
    /// </summary>
    bool RollForOilBreakdown() =>
        DecisionOption(nameof(oil_equipment_damaged)) < 1 ? Utils.Chance(0.01f) && RollForStory() : Utils.Chance(0.02f);

    /// <summary>
    /// Can come back after Repair or Do Nothing, as only Investigate turns IsBreakdownUnexplained
    /// false. The end of the series depends on that property and not on maxfire.
    /// </summary>
    [DovrexDecision(maxfire: -1, recent_event_and_dec_counter: 6)]
    bool? oil_equipment_damaged()
    {
        const int repairCost = 4;
        if (condition_enable)
            return IsOilMap;
        if (condition_global)
            return global.oil_enabled && global.insurgency_started && RollForOilBreakdown() && IsBreakdownUnexplained;
        if (condition_local)
            return HasQuietDerrick && !local.zone_rebel_control;
        // A repair in one zone restores the profits of all.
        if (valid_check)
            return IsBreakdownUnexplained && global.oil_profits_mod < 1;
        if (!present_decision)
            return null;

        Present(
            "Oil profits declining",
            "Oil yields are dramatically reduced since last quarter, due to unexplained equipment failures. What will {operation} do?",
            "scenario_oilrigs"
        );
        // A restored decision leaves the factor alone, since it may have changed after the first
        // presentation. The value is assigned, not multiplied, so breakdowns in two zones still
        // leave 0.85 and not 0.72.
        if (!decision.isRestored)
            global.oil_profits_mod = 0.85f;
        AddOption(
            "repair",
            outcome =>
            {
                Describe("Emergency Repairs", "Immediately dispatch specialist teams to fix the damage.");
                AddCost(outcome, repairCost);
                if (!outcome)
                    return;
                Good("Emergency Repairs", "Repairs have solved the issue for now...");
                global.oil_profits_mod = 1;
            }
        );
        AddOption(
            "investigate",
            outcome =>
            {
                Describe(
                    "Investigate",
                    "Perform a full Investigation into the source of the damage whilst repairing it."
                );
                // The price equals that of a repair, but soldiers are needed as well; in return no
                // further breakdown follows.
                AddCost(outcome, repairCost);
                RequireSoldiers();
                if (!outcome)
                    return;
                // Rand.Int has to exclude its upper bound here, or the index could equal Length.
                Neutral(
                    CausesOfBreakdown[Rand.Int(0, CausesOfBreakdown.Length)],
                    "The investigation has concluded and drilling has resumed at optimum efficiency."
                );
                global.oil_profits_mod = 1;
            }
        );
        AddOption(
            "nothing",
            outcome =>
            {
                Describe("Do Nothing", "Accept revenue losses and continue operation. Situation may worsen over time.");
                // oil_profits_mod keeps its 0.85, which is how the loss lasts.
                if (outcome)
                    Neutral("Did nothing", "No action taken.");
            }
        );
        return null;
    }
}
