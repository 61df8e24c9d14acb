/*
 * Lets the player raid the accused tribe, dismiss the story or pay both sides. A single estimate,
 * intel_false_chance, drives the first two: the raid goes wrong with that chance, the dismissal
 * with its complement. The truth is not settled when the decision appears; the chosen option rolls
 * for it through RiskOnHearsay, which also decides how much of the odds the player sees. As
 * elsewhere in this class, callbacks run with outcome false describe, and with true also apply.
 */
namespace vantor.game;

// A village accuses its neighbours of dealing in arms. That may be true or not.
public partial class GameDecisions
{
    [NarrativeDecision]
    bool? tribal_arms_deal()
    {
        // The cheap random test comes first, so RollForStory is only reached when it passes and
        // the insurgency has started.
        if (condition_global)
            return Utils.Chance(0.0016f) && global.insurgency_started && RollForStory();
        if (condition_local)
            return !here.tags.Contains("city") && local.stability < 0.5f;
        if (!present_decision)
            return null;

        Present(
            "Rumours of Insurgent gun smugglers in {zone}",
            "A village representative has informed {operation} that members of a neighbouring tribe are working for the Insurgents to procure weapons. How should we respond?",
            "news_onsite"
        );
        // With full intel the story is less credible the more hostile the zone, and less again
        // without soldiers: 0.15 hostile support and no soldiers give 0.3 + 0.1 + 0.1 = 0.5.
        // Without full intel it is an even guess. The sum can pass 1, which RiskOnHearsay allows
        // for.
        float intel_false_chance = local.full_intel
            ? 2 * local.hostile_support_perc + 0.1f + (local.num_soldiers < 1 ? 0.1f : 0)
            : 0.5f;
        int cost = Rand1.Int(-1, 1) + 5;

        AddOption("Launch raid", outcome => RaidTheTribe(outcome, intel_false_chance));
        AddOption(
            "Resolve it themselves",
            outcome =>
            {
                Describe(
                    "Dismiss concerns",
                    "This is probably a minor tribal dispute, and nothing to do with the Insurgents. Refuse to get involved."
                );
                if (outcome)
                    Neutral("Dismissed concerns", "Refused to get involved.");
                // Being wrong here means that the story was true, hence the complement: 0.4 for a
                // false story makes 0.6 for this risk. If the estimate is 1 or more, the
                // complement is not positive and no risk is shown or rolled.
                if (
                    !RiskOnHearsay(
                        outcome,
                        1 - intel_false_chance,
                        "{0} Neighbouring tribe is working for the Insurgents."
                    )
                )
                    return;
                Bad(
                    "Weapons reach the Insurgents",
                    "Corroborating witnesses report that crates of weapons have passed through on their way to Insurgents. Increase Insurgent Capability."
                );
                global.rebel_max_strength_local += 2;
            }
        );
        AddOption(
            "Buy them off",
            outcome =>
            {
                dollar_funds_check(cost);
                Describe(
                    "Pay off",
                    "Provide financial incentives for both tribes to cooperate with {operation}.\nSpend ${0} to gain Supporters.",
                    cost
                );
                if (outcome)
                {
                    Neutral(
                        "Paid off both tribes",
                        "Provided financial incentives for both tribes to cooperate with {operation}.\nSpent ${0} to gain Supporters.",
                        cost
                    );
                    global.dollar_currency -= cost;
                    // The flat 1 makes the payment count even where there are few supporters: 100
                    // neutral persons change this by 3, none at all by 1.
                    local.g2n -= 0.02f * local.neutral_supporter.persons + 1;
                    local.n2r -= 0.1f * local.hostile_supporter.persons + 1;
                }
                corruption_increase(outcome, corruption_medium, 0.6f);
            }
        );
        return null;
    }

    /// <summary>
    /// Reports the raid before the roll, so the player gets that message and then one of the two
    /// results. The second branch tests outcome because a false roll also occurs while the option
    /// is only described.
    /// </summary>
    void RaidTheTribe(bool outcome, float feudChance)
    {
        Describe("Launch raid", "Deploy an immediate raid to find and destroy possible Insurgent weapons caches.");
        if (outcome)
            Neutral(
                "Weapons raid initiated",
                "Deployed an immediate raid to find and destroy possible Insurgent weapons caches."
            );

        if (RiskOnHearsay(outcome, feudChance, "{0} It's a local tribal dispute."))
        {
            Bad(
                "Intel false - no Insurgents",
                "It turns out that {operation} was used as part of a local tribal dispute. The accused tribe is angered by your heavy handed response.\n{0}.",
                loc_support_fall_vhigh
            );
            local.gov_perception_local_mod -= 0.6f * loc_support_fall_vhigh.value;
            local.hostile_perception_local_gov_mod += 0.8f * loc_support_fall_vhigh.value;
        }
        else if (outcome)
        {
            Good(
                "Intel confirmed - Insurgents found",
                "This was no minor tribal dispute. The information provided has led your team to a group of weapon smugglers actively trafficking guns to Insurgents. The weapons have been seized.\nDecrease Insurgent Capability."
            );
            global.rebel_max_strength_local -= 2;
        }
    }

    // The exact chance is only shown if there are soldiers or a garrison in the zone, or if the government controls it.
    // Even if the option shows 100%, what it warns of happens in at most 95% of cases.
    bool RiskOnHearsay(bool outcome, float chance, string line)
    {
        // Leaves before Flavour, so an impossible event adds no row to the option.
        if (chance <= 0)
            return false;
        bool hasEyesHere = local.num_soldiers > 0 || local.num_forts > 0 || local.zone_gov_control;
        Flavour(line, hasEyesHere ? default_chance(chance) : Locale.Text("<i>Unknown chance:</i>"));
        LastRowIsChance(chance);
        // The outcome test comes first, so merely describing the option neither rolls nor records
        // anything. The cap applies to the roll alone: a chance of 1.1 is rolled as 0.95.
        return outcome && RecordChance(Utils.Chance(MathF.Min(chance, 0.95f)));
    }
}
