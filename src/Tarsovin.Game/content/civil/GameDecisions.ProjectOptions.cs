/*
 * Builds the actions behind the approve, oversight and reject options, for the whole region or a
 * single zone. Each factory captures its texts, cost and levels, and the action it returns does
 * its work in a set pattern. Description, funds check and risk helpers come first on both runs,
 * then the describing run stops, and only a real choice reports success, shifts support and takes
 * the money. The corruption risk is worked out anew on each run from the zone's current gov_reach,
 * and DescribeOversight and RiskOverrunDespiteOversight hold what both oversight variants share.
 */
namespace vantor.game;

// The options for a proposed project. Oversight costs more, but makes corruption and cost overruns less likely. Each
// action runs with false to describe the option, and with true when the player chooses it. Callers translate the texts,
// except for the option_title of approve_local_project, which is translated here.
public partial class GameDecisions
{
    Action<bool> approve_regional_project(
        string thing_to_approve,
        string title_thing_done,
        int dollar_cost,
        NamedFloat corruption_level,
        NamedFloat support_gain,
        string option_title,
        float riskFactor
    ) =>
        outcome =>
        {
            // The title is already translated, so it goes in as an argument and not as the text to
            // look up.
            OptionTitle("{0}", option_title);
            Flavour("Agree to {0}.\n{1}.\nCosts ${2}.", thing_to_approve, support_gain, dollar_cost);
            dollar_funds_check(dollar_cost);
            // Reach lowers the risk by half at most: with a riskFactor of 1, the result is 0.8 at
            // reach 0, 0.6 at 0.5 and 0.4 at 1. Though the project is regional, the reach is that
            // of the zone.
            corruption_increase(outcome, corruption_level, riskFactor * (1 - 0.5f * local.gov_reach) * 0.8f);
            cost_overrun(outcome, dollar_cost, riskFactor, 1);
            if (!outcome)
                return;
            ResultGood(title_thing_done, Text("The project has been completed.\n{0}.", support_gain));
            ShiftRegionSupport(support_gain.value, hostileShare: 0.5f);
            global.dollar_currency -= dollar_cost;
        };

    /// <summary>
    /// Adds nothing to the price for the oversight itself, so the caller has to pass a dollar_cost
    /// that already includes it. Unlike the local variant, it also makes an intel_check.
    /// </summary>
    Action<bool> oversight_regional_project(
        string thing_to_approve,
        string title_thing_done,
        int dollar_cost,
        NamedFloat corruption_level,
        NamedFloat support_gain,
        float riskFactor
    ) =>
        outcome =>
        {
            intel_check();
            DescribeOversight(thing_to_approve, support_gain, dollar_cost);
            // With a riskFactor of 1 and a reach of 0.5 this gives 0.3, half of what plain
            // approval gives.
            corruption_increase(outcome, corruption_level, riskFactor * (1 - 0.8f * local.gov_reach) * 0.5f);
            RiskOverrunDespiteOversight(outcome, dollar_cost, riskFactor);
            if (!outcome)
                return;
            ShiftRegionSupport(support_gain.value, hostileShare: 0.5f);
            global.dollar_currency -= dollar_cost;
            ResultGood(
                title_thing_done,
                Text("The project has been completed with rigorous oversight.\n{0}.", support_gain)
            );
        };

    Action<bool> approve_local_project(
        string option_title,
        string thing_to_approve,
        string title_thing_done,
        int dollar_cost,
        NamedFloat corruption_level,
        NamedFloat support_gain,
        float riskFactor
    ) =>
        outcome =>
        {
            Describe(option_title, "Agree to {0}.\n{1}.\nCosts ${2}.", thing_to_approve, support_gain, dollar_cost);
            dollar_funds_check(dollar_cost);
            // Reach counts for more than in a regional project: at a riskFactor of 1, the result
            // falls from 0.9 at reach 0 to 0.09 at reach 1.
            corruption_increase(outcome, corruption_level, riskFactor * (1 - 0.9f * local.gov_reach) * 0.9f);
            cost_overrun(outcome, dollar_cost, riskFactor, 1);
            if (!outcome)
                return;
            ResultGood(title_thing_done, Text("The project has been completed.\n{0}.", support_gain));
            ShiftZoneSupport(support_gain.value, hostileShare: 0.6f);
            global.dollar_currency -= dollar_cost;
        };

    Action<bool> oversight_local_project(
        string thing_to_approve,
        string title_thing_done,
        int dollar_cost,
        NamedFloat corruption_level,
        NamedFloat support_gain,
        float riskFactor
    ) =>
        outcome =>
        {
            DescribeOversight(thing_to_approve, support_gain, dollar_cost);
            // Same weight for reach as in plain local approval, but the closing factor is 0.5, not
            // 0.9. A reach of 0.5 gives 0.275 instead of 0.495.
            corruption_increase(outcome, corruption_level, riskFactor * (1 - 0.9f * local.gov_reach) * 0.5f);
            RiskOverrunDespiteOversight(outcome, dollar_cost, riskFactor);
            if (!outcome)
                return;
            ResultGood(
                title_thing_done,
                Text("The project has been completed with rigorous oversight.\n{0}.", support_gain)
            );
            ShiftZoneSupport(support_gain.value, hostileShare: 0.6f);
            global.dollar_currency -= dollar_cost;
        };

    /// <summary>
    /// Has no cost, risk or change of support. The text must read well after "Refuse to".
    /// </summary>
    Action<bool> reject_civil_project(string thing_to_approve) =>
        outcome =>
        {
            Describe("Reject project", "Refuse to {0}.", thing_to_approve);
            if (outcome)
                Neutral("Project rejected", "Refused to {0}.", thing_to_approve);
        };

    void DescribeOversight(string thing, NamedFloat support, int cost)
    {
        dollar_funds_check(cost);
        Describe(
            "Approve with oversight",
            "Agree to {0} with rigorous oversight.\n{1}.\nCosts ${2}.",
            thing,
            support,
            cost
        );
    }

    /// <summary>
    /// Popular support lowers the risk here, on top of the halving: with a riskFactor of 1 and 0.4
    /// supporters it is 0.3, and with full support it is zero. The last argument is also half of
    /// the 1 that plain approval passes.
    /// </summary>
    void RiskOverrunDespiteOversight(bool outcome, int cost, float riskFactor) =>
        cost_overrun(outcome, cost, riskFactor * (1 - global.gov_supporter_perc) * 0.5f, 0.5f);
}
