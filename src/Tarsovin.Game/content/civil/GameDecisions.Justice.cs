/*
 * Presents two region-wide dilemmas, a corrupt judge and a reform of the prisons. Neither method
 * answers condition_local, so they depend on a random roll and global state and not on a zone.
 * Costs and gains go to the shared global fields, where auth_change_other carries the reputation
 * changes that the texts announce. Certain effects are applied only when an option is chosen,
 * while uncertain ones go through helpers that get the outcome flag and are called on the
 * describing run too.
 */
namespace vantor.game;

// Decisions about courts and prisons.
public partial class GameDecisions
{
    [NarrativeDecision]
    bool? corrupt_official()
    {
        if (condition_global)
            return Utils.Chance(0.001f) && RollForStory();
        if (!present_decision)
            return null;

        Present(
            "Judge at centre of corruption scandal",
            "A newspaper has uncovered evidence that a prominent judge has been taking large bribes to throw court rulings. What will {operation} do?",
            "corruption"
        );
        AddOption(
            "fire_them",
            outcome =>
            {
                Describe(
                    "Arrest Them",
                    "Hold them to account and remove them from official position.\nDecrease Corruption Risk.\nIncrease Support Level."
                );
                if (outcome)
                {
                    Neutral(
                        "Arrested them",
                        "Held them to account and removed them from official position.\nDecrease Corruption Risk.\nIncrease Support Level."
                    );
                    // Scales the limit instead of subtracting from it, so a limit of 50 falls to
                    // 45 and repeated cuts grow smaller. The next line, in contrast, adds a fixed
                    // 3.
                    global.corruption_max *= 0.9f;
                    global.gov_perception_max += 3;
                }
                // The risk shrinks as the government gains supporters: a share of 0.5 leaves 0.25,
                // and from 0.75 upwards nothing is left. The code below relies on Risk returning
                // false on the describing run; otherwise just looking at the option would cost 5
                // reputation.
                if (!Risk(outcome, 0.75f - global.gov_supporter_perc, "{0} No qualified replacement"))
                    return;
                Bad(
                    "No qualified replacement found",
                    "{operation} has failed to find a competent replacement judge.\nLose 5 Reputation."
                );
                global.auth_change_other -= 5;
            }
        );
        AddOption(
            "do_nothing",
            outcome =>
            {
                Describe("Do Nothing", "Ignore the judge's behaviour - no one is perfect.\nDecrease Support Level.");
                if (outcome)
                {
                    Bad("Do Nothing", "Ignoring the judge's behaviour - no one is perfect.\nDecrease Support Level.");
                    // The certain loss of support covers the whole region. The justice check that
                    // follows comes on top of it and may bring further consequences.
                    ShiftRegionSupport(-2);
                }
                universal_justice_check(outcome, 1, support_fall_high);
            }
        );
        AddOption(
            "cover_up",
            outcome =>
            {
                // A fixed price, unlike most costs in these decisions, so no draw has to be kept
                // between description and payment.
                const int cost = 5;
                dollar_funds_check(cost);
                Describe("Cover up", "Cover up the findings.\nCosts ${0}.", cost);
                if (outcome)
                {
                    Neutral("Covered up", "Covered up the findings.");
                    global.dollar_currency -= cost;
                }
                // Hiding the scandal carries two separate risks, bad publicity abroad and more
                // corruption, and one doesn't exclude the other.
                bad_international_pr(outcome, 0.5f, 5);
                corruption_increase(outcome, corruption_medium, 0.8f);
            }
        );
        return null;
    }

    [NarrativeDecision]
    bool? prison_reform()
    {
        // At least one zone must be under government control before the reform can be proposed.
        if (condition_global)
            return Utils.Chance(0.005f) && global.num_zone_gov_control > 0 && RollForStory();
        if (!present_decision)
            return null;

        Present(
            "Prison reforms considered",
            "A review has found that the regional prison system is significantly below international standards. It proposes new policies around prisoner care and judicial processes. How will {operation} respond?",
            "news"
        );
        int reputation_gain = Rand1.Int(2, 4);
        // Drawn once and used by two options: full reform charges all of it and gradual reform a
        // part. Drawing it inside the actions would let the two prices drift apart.
        int fullCost = Rand1.Int(6, 9);
        AddOption(
            "back_reform",
            outcome =>
            {
                dollar_funds_check(fullCost);
                Describe(
                    "Full reform",
                    "Immediately implement all recommendations from the review.\nGain {0} Reputation.\nCosts ${1}.",
                    reputation_gain,
                    fullCost
                );
                if (!outcome)
                    return;
                Neutral(
                    "Full reform backed",
                    "Immediately implemented all recommendations from the review.\nGain {0} Reputation.",
                    reputation_gain
                );
                // The gain is certain and needs no roll, so full reform is the one option here
                // that improves reputation.
                global.auth_change_other += reputation_gain;
                global.dollar_currency -= fullCost;
            }
        );
        AddOption(
            "Refuse to back reform",
            outcome =>
            {
                Describe("No reform", "Reject proposals and keep prison system unchanged.");
                if (outcome)
                    Neutral("No reform", "Rejected proposals and keep prison system unchanged.");
                // Refusing is free of charge, but it is the one answer that risks bad publicity.
                bad_international_pr(outcome, 0.8f, 4);
            }
        );
        AddOption(
            "Back gradual reform",
            outcome =>
            {
                // Two fifths of the full price, rounded down in the player's favour: 6 gives 2.4
                // and so 2, while 9 gives 3.6 and so 3.
                int cost = Maths.FloorToInt(0.4f * fullCost);
                dollar_funds_check(cost);
                Describe(
                    "Limited reform",
                    "Slowly roll out the most important recommendations but ignore the rest.\nCosts ${0}.",
                    cost
                );
                if (!outcome)
                    return;
                Neutral(
                    "Gradual reform backed",
                    "Slowly rolling out the most important recommendations but ignoring the rest."
                );
                global.dollar_currency -= cost;
            }
        );
        return null;
    }
}
