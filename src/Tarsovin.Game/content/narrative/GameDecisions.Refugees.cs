/*
 * Tells a refugee story in two decisions, where the first answer limits what can be done in the
 * second. The link is the recorded option: refugee_resettlement_2 asks DecisionOption how
 * refugee_resettlement_1 was answered and locks choices accordingly. It becomes possible only
 * after one of two story events has fired, and it plays out in a single zone, reached through
 * local. Option callbacks check and describe first and change state only when outcome is true, but
 * helpers that take outcome themselves are called in both cases.
 */
namespace vantor.game;

// A refugee crisis is announced, and later it happens. The options depend on how the player prepared for it.
public partial class GameDecisions
{
    /// <summary>
    /// RollForStory comes last in the condition, so it is reached only when the 0.5% roll, the need
    /// for a government zone and the stability limit have all passed.
    /// </summary>
    [NarrativeDecision]
    bool? refugee_resettlement_1()
    {
        if (condition_global)
        {
            return Utils.Chance(0.005f)
                && global.num_zone_gov_control > 0
                && global.average_zone_stability_progress > 0.05f
                && RollForStory();
        }
        if (!present_decision)
            return null;

        Present(
            "Refugee crisis predicted",
            "More and more people are becoming displaced from their homes due to the ongoing conflict around the country. How will {operation} respond?",
            "news_onsite"
        );
        // One roll serves both paid options, so full support costs 3 more than limited help
        // whatever comes up. A roll of -1 gives 4 and 7.
        int randomRange = Rand1.Int(-1, 1);
        // The option names are keys that refugee_resettlement_2 looks up as text. Renaming
        // "decline_support" or "full_support" here alone would break its locks without a compile
        // error.
        AddOption(
            "decline_support",
            outcome =>
            {
                Describe("Reject refugees", "Refuse to take refugees into the region and do not offer assistance.");
                if (outcome)
                {
                    Neutral(
                        "Refugees refused",
                        "Refused to take refugees into the region and did not offer assistance."
                    );
                    world.gameEvents.Trigger("decision_refugee_resettlement_fail");
                }
                // Stands outside the if because the helper takes outcome itself and has to run for
                // a mere description as well. An early return on !outcome would skip it.
                bad_international_pr(outcome, 1, 4);
            }
        );
        AddOption(
            "Provide limited refugee help",
            outcome =>
            {
                const int gain = 1;
                int cost = randomRange + 5;
                dollar_funds_check(cost);
                Describe(
                    "Limited preparation",
                    "Designate a small amount of funding towards re-housing a limited numbers of refugees.\nGain {1} Reputation.\nCosts ${0}.",
                    cost,
                    gain
                );
                if (outcome)
                {
                    Neutral(
                        "Limited preparations made",
                        "Designated a small amount of funding towards re-housing small numbers of refugees.\nGain {0} Reputation.",
                        gain
                    );
                    // Both paid options fire this same event, so only the recorded option tells
                    // limited help from full support later.
                    world.gameEvents.Trigger("decision_refugee_resettlement_1");
                    global.auth_change_other += gain;
                    global.dollar_currency -= cost;
                }
                corruption_increase(outcome, corruption_low, 0.5f);
            }
        );
        AddOption(
            "full_support",
            outcome =>
            {
                const int gain = 2;
                int cost = randomRange + 8;
                dollar_funds_check(cost);
                Describe(
                    "Prepare land",
                    "Allocate funding to purchase and prepare new refugee communities via farmland transitions, vocational training, and markets.\nGain {1} Reputation.\nCosts ${0}.",
                    cost,
                    gain
                );
                if (outcome)
                {
                    Neutral(
                        "Land being prepared",
                        "Allocated funding to purchase and prepare new refugee communities via farmland transitions, vocational training, and markets.\nGain {0} Reputation.",
                        gain
                    );
                    global.auth_change_other += gain;
                    global.dollar_currency -= cost;
                    world.gameEvents.Trigger("decision_refugee_resettlement_1");
                }
                corruption_increase(outcome, corruption_medium, 0.7f);
            }
        );
        return null;
    }

    /// <summary>
    /// After declining, only "do_nothing" stays unlocked. Limited help also opens "pay_off", and
    /// full support opens "offer_land" as well.
    /// </summary>
    [NarrativeDecision]
    bool? refugee_resettlement_2()
    {
        if (condition_global)
        {
            // The turn limit belongs to the first event only, since && binds tighter than ||. The
            // failstate event is enough by itself on any turn.
            bool haveRefugeesArrived =
                (Turn > 2 && world.gameEvents.EventFired("refugee_resettlement_narrative"))
                || world.gameEvents.EventFired("refugee_resettlement_failstate");
            return haveRefugeesArrived && Utils.Chance(0.03f) && RollForStory();
        }
        // Narrows the choice to rural zones far from Insurgents. The {zone} text and the local
        // values used by the options depend on a zone being chosen.
        if (condition_local)
            return IsRural && IsFarFromInsurgents;
        if (!present_decision)
            return null;

        Present(
            "Refugee crisis reaches breaking point",
            "War is continuing to displace many people from their home, and tensions at a refugee camp in {zone} are reaching a critical point. What will {operation} do?",
            "news_onsite"
        );
        int randomRange = Rand1.Int(-1, 1);
        AddOption("do_nothing", AbandonRefugeeCamp);
        AddOption(
            "pay_off",
            outcome =>
            {
                // Tests for a refusal, not for past help, so the option also stays open if the
                // first decision was never answered.
                if (DecisionOption(nameof(refugee_resettlement_1), "decline_support") > 0)
                    Lock(
                        "Not available",
                        "This option can't be selected as you did not develop a refugee policy previously."
                    );
                int cost = randomRange + 8;
                dollar_funds_check(cost);
                Describe("Pay off", "Pay a neighbouring region to take in the refugees instead.\nCosts ${0}.", cost);
                if (outcome)
                {
                    Neutral("Paid off", "Paid a neighbouring region to take in the refugees instead.");
                    global.dollar_currency -= cost;
                }
                cost_overrun(outcome, cost, global.corruption_max, 0.5f);
            }
        );
        AddOption(
            Achievement.welcome_home,
            "offer_land",
            outcome =>
            {
                // Limited help is not enough here: the count for "full_support" must be above
                // zero.
                if (DecisionOption(nameof(refugee_resettlement_1), "full_support") == 0)
                    Lock(
                        "Not available",
                        "This option can only be selected if you have adequately financed refugee resettlement in the past."
                    );
                const int gain = 4;
                // Cheaper than paying the neighbours by 5 on the same roll, for example 3 against
                // 8 at a roll of 0. This rewards the earlier spending.
                int cost = randomRange + 3;
                dollar_funds_check(cost);
                Describe(
                    "Give land",
                    "Improve on {operation_s} existing refugee aid packages and fast track the settlement of those deemed 'most at risk'.\nGain {1} Reputation.\nCosts ${0}.",
                    cost,
                    gain
                );
                if (outcome)
                {
                    Neutral(
                        "Land given",
                        "Improved on {operation_s} existing refugee aid packages and fast track the settlement of those deemed 'most at risk'.\nGain {0} Reputation.",
                        gain
                    );
                    global.dollar_currency -= cost;
                    global.auth_change_other += gain;
                }
                // Called for both values of outcome and after the gains, so giving land can still
                // cost support in the zone.
                generic_local_support_level_fall(outcome, 0.8f, loc_support_fall_medium);
            }
        );
        return null;
    }

    /// <summary>
    /// The free answer, with two separate dangers: bad press, and clashes that depend on the zone's
    /// security.
    /// </summary>
    void AbandonRefugeeCamp(bool outcome)
    {
        Describe("Do nothing", "Claim that there's nothing {operation} can do to help.");
        if (outcome)
            Neutral("Nothing done", "Claimed that there's nothing {operation} can do to help.");
        bad_international_pr(outcome, 1, 5);

        // The floor of 0.1 is applied before soldiers halve the chance. A security_level_max of
        // 0.7 gives 0.3, or 0.15 with soldiers present; at 0.95 the results are 0.1 and 0.05, so
        // the danger never quite goes away.
        float clashChance = MathF.Max(0.1f, 1 - local.security_level_max) * (local.num_soldiers > 0 ? 0.5f : 1);
        // What follows has no outcome check of its own and relies on Risk being true only for a
        // real choice.
        if (!Risk(outcome, clashChance, "{0} Violent clashes."))
            return;
        Bad(
            "Violent clashes",
            "Fighting breaks out around the refugee camps. Locals blame {operation} for failing to maintain security.\nLose 3 Reputation.\nSignificantly increase hostile population."
        );
        EmbitterNeutrals(0.04f);
        // Scales with the government's own supporters: 1000 persons lower n2g by 50.
        local.n2g -= 0.05f * local.gov_supporter.persons;
        // The text above has this 3 written into it, so change both together.
        global.auth_change_other -= 3;
    }
}
