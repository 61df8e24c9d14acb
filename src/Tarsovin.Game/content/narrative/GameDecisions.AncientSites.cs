/*
 * Offers three answers to insurgents destroying ancient sites: shame them in public, guard the
 * sites with soldiers, or let UNESCO negotiate. bombing_statues answers the condition phases, then
 * draws the stakes once and hands them to one method per option. Those methods describe the option
 * when outcome is false and also apply it when true. Rewards and losses are fractions or multiples
 * of the same reputation_gain, so changing its range shifts all three options together.
 */
namespace vantor.game;

public partial class GameDecisions
{
    [NarrativeDecision]
    bool? bombing_statues()
    {
        if (condition_global)
            return Utils.Chance(0.00016f);
        if (condition_local)
            return IsRemote && here.tags.Contains("mountain") && local.zone_rebel_control;
        if (!present_decision)
            return null;

        Present(
            "Insurgents targeting ancient sites in {zone}",
            "Disturbing footage has emerged of Insurgents destroying ancient buddhist cultural sites in {zone}. How should {operation} respond?",
            "explosion"
        );
        // Drawn outside the callbacks, so describing an option and carrying it out use the same
        // figures. A reputation_gain of 3 means 1.5 for shaming, 3 for guarding and a possible
        // loss of 1.5 in the negotiation.
        int reputation_gain = Rand1.Int(2, 4);
        int bribe = Rand1.Int(5, 7);
        float agreementChance = Rand.Float(0.1f, 0.7f);
        AddOption("publicly_shame", outcome => ShameTheVandals(outcome, 0.5f * reputation_gain));
        AddOption("military_offensive", outcome => GuardTheSites(outcome, reputation_gain));
        AddOption("Enlist UNESCO", outcome => NegotiateForTheSites(outcome, bribe, agreementChance, reputation_gain));
        return null;
    }

    /// <summary>
    /// Nothing is rolled here: the Reputation gain and the stronger insurgents both follow for
    /// certain.
    /// </summary>
    void ShameTheVandals(bool outcome, float gain)
    {
        Describe(
            "Publicly shame",
            "Release the footage to the media and pledge to bring the Insurgents to justice.\nGain {0} Reputation.",
            gain
        );
        if (!outcome)
            return;
        Good(
            "Publicly shame",
            "Released the footage to the media and pledged to bring the Insurgents to justice.\nGain {0} Reputation.",
            gain
        );
        global.auth_change_other += gain;
        Bad(
            "Insurgents strengthened",
            "Insurgent leaders relish the media attention and use the notoriety to boost recruitment.\nIncrease Insurgent Capability."
        );
        global.rebel_max_strength_local += 1;
    }

    void GuardTheSites(bool outcome, int gain)
    {
        RequireSoldiers();
        Describe("Deploy Military", "Deploy Soldiers to protect the sites.\nGain {0} Reputation.", gain);
        if (outcome)
        {
            Good(
                "Deploy Military",
                "{operation} soldiers force the Insurgents to retreat from the sites.\nGain {0} Reputation.",
                gain
            );
            global.auth_change_other += gain;
        }

        // The code after this test does not check outcome again, so it relies on Risk being false
        // while the option is only described. With fight_progress at 0.7 the chance is 0.3 with
        // full intel and 0.6 without.
        if (!Risk(outcome, (1 - local.fight_progress) * (local.full_intel ? 1 : 2), "{0} Additional destruction."))
            return;
        Bad(
            "Additional destruction caused",
            "Fighting between {operation} and the Insurgents has caused further damage.\nLose {0} Reputation.\n{1}.",
            1.5f * gain,
            loc_support_fall_medium
        );
        // The gain was already granted above, so extra destruction leaves a net loss of half of
        // it: a gain of 4 followed by a loss of 6 ends at -2.
        global.auth_change_other -= 1.5f * gain;
        local.gov_perception_local_mod -= loc_support_fall_medium.value;
    }

    void NegotiateForTheSites(bool outcome, int bribe, float chance, int gain)
    {
        dollar_funds_check(bribe);
        Describe(
            "Negotiate",
            "Ask UNESCO to negotiate with Insurgents to prevent further destruction.\nBribes cost ${0}.",
            bribe
        );
        if (outcome)
        {
            Neutral(
                "Negotiations begin",
                "Asked UNESCO to negotiate with Insurgents to prevent further destruction.\nBribes cost ${0} and increase Insurgent Capability.",
                bribe
            );
            // Paid, and the insurgents strengthened, before the talks are decided, so both stand
            // even if the talks succeed.
            global.dollar_currency -= bribe;
            global.rebel_max_strength_local += 1;
        }

        // Warns with the complement of the success chance, so 0.3 for an agreement shows as 0.7
        // for the loss.
        WarnOfLoss(0.5f * gain, 1 - Maths.Clamp01(chance));
        if (Hope(outcome, chance, "{0} Destruction stops."))
        {
            Good(
                "Insurgents stop destruction",
                "Insurgents agree to work with UNESCO and stop destruction of the sites.\nGain {0} Reputation.",
                gain
            );
            global.auth_change_other += gain;
        }
        else if (outcome)
        {
            // A false Hope can also mean that the option is only being described, hence the
            // separate outcome test before anything is lost.
            Bad(
                "Negotiations fail",
                "Insurgents refuse to work with UNESCO to stop destruction of the sites.\nLose {0} Reputation.",
                0.5f * gain
            );
            global.auth_change_other -= 0.5f * gain;
        }
    }

    void RequireSoldiers()
    {
        if (local.num_soldiers < 1)
            Lock("Soldiers required", "You need Soldiers in the zone to do this option.");
    }
}
