/*
 * Runs a deal in two stages, in which a warlord keeps opium out of a zone for payment.
 * opium_warlord_1 makes the offer, and PayOpiumWarlord then sets local.opium_warlord_shutdown,
 * which marks the zone for opium_warlord_2 more than a year of turns later. There the deal is paid
 * for again, or an arrest or a refusal ends it by clearing the flag. Both decisions share the
 * helpers for paying and snubbing, which serve preview and outcome alike.
 */
namespace vantor.game;

// A warlord offers to keep opium out of his zone, and later demands more money.
public partial class GameDecisions
{
    const int ReputationForWarlordArrest = 3;

    /// <summary>
    /// A missing token fails the pattern just as an undiscovered field does, so no separate null
    /// check is needed.
    /// </summary>
    bool OpiumDiscoveredCheck() => local.has_opium && here.tokens.GetToken<OpiumField>() is { discovered: true };

    [OpiumDecision]
    bool? opium_warlord_1()
    {
        if (condition_enable)
            return IsOpiumMap;
        if (condition_global)
            return global.opium_enabled && Turn > 220 && global.stability < 75 && Utils.Chance(0.01f) && RollForStory();
        // Zone stability is compared with a fraction, unlike global.stability, which is compared
        // with 75 above.
        if (condition_local)
            return local.full_intel && local.has_opium && local.stability < 0.4f && OpiumDiscoveredCheck();
        if (!present_decision)
            return null;

        Present(
            "Warlord offers end to opium in {zone}",
            "A local warlord is offering to aggressively police the zone and ‘permanently’ prevent Opium Production. How does {operation} respond?",
            "opiumfieldbusy"
        );
        AddOption("pay", outcome => PayOpiumWarlord(outcome, "Make a Deal", corruptionChance: 0.8f));
        AddOption(
            "arrest",
            outcome =>
            {
                Describe(
                    "Arrest Them",
                    "Charge the warlord with corruption offences and try to arrest them.\nReduce Corruption.\nGain Reputation."
                );
                // The call has to come before !outcome, so that it also runs in the preview and
                // can add its rows there.
                if (warlord_escapes_arrest(outcome) || !outcome)
                    return;
                // The limit and the current value shrink by the same tenth, so their ratio holds:
                // 50 of 80 becomes 45 of 72. The arrest in opium_warlord_2 leaves both alone.
                global.corruption_max *= 0.9f;
                global.corruption *= 0.9f;
                global.auth_change_other += ReputationForWarlordArrest;
                Good(
                    "Warlord arrested",
                    "The warlord is charged with corruption offences and successfully arrested.\nDecrease Corruption.\nGain {0} Reputation.",
                    ReputationForWarlordArrest
                );
            }
        );
        AddOption(
            "reject",
            outcome =>
            {
                SnubOpiumWarlord(outcome, support_fall_medium);
                if (outcome)
                    Neutral("Ignore Them", "The warlord withdraws his offer of policing in {zone}.");
            }
        );
        return null;
    }

    [OpiumDecision(mutex: "opium_warlord_end_opium", mutex_speed_mod: 1)]
    bool? opium_warlord_2()
    {
        if (condition_enable)
            return IsOpiumMap;
        // The first offer must have been paid, and more than Simulator.TurnsPerYear turns must
        // have passed; exactly that many is not enough.
        if (condition_global)
            return global.opium_enabled
                && DecisionOption(nameof(opium_warlord_1), "pay") > 0
                && Turn - LastDecisionMade(nameof(opium_warlord_1)) > Simulator.TurnsPerYear;
        // The flag limits this to a zone under a deal. The stability limit is looser than the 0.4
        // of the first offer.
        if (condition_local)
            return local.opium_warlord_shutdown && local.full_intel && local.stability < 0.6f;
        if (!present_decision)
            return null;

        Present(
            "Warlord demands another payment for opium policing",
            "Despite the earlier deal, the warlord who keeps opium out of {zone} is now asking for another payment to carry on. How does {operation} want to proceed?",
            "corruption"
        );
        AddOption("pay", outcome => PayOpiumWarlord(outcome, "Send Payment", corruptionChance: 0.7f));
        AddOption(
            "arrest",
            outcome =>
            {
                Describe("Arrest Them", "Charge the warlord with corruption offences and try to arrest them.");
                Flavour("Gain Reputation.");
                if (warlord_escapes_arrest(outcome) || !outcome)
                    return;
                global.auth_change_other += ReputationForWarlordArrest;
                // Without the flag this zone no longer meets the local condition above. An escape
                // returns earlier and does not get here.
                local.opium_warlord_shutdown = false;
                Good(
                    "Warlord arrested",
                    "The warlord is charged with corruption offences and successfully arrested.\nGain {0} Reputation.",
                    ReputationForWarlordArrest
                );
            }
        );
        AddOption(
            "reject",
            outcome =>
            {
                SnubOpiumWarlord(outcome, support_fall_low);
                if (!outcome)
                    return;
                local.opium_warlord_shutdown = false;
                Neutral("Warlord ends protection", "The warlord rescinds his opium prevention efforts in {zone}.");
            }
        );
        return null;
    }

    /// <summary>
    /// The price is local support and a chance of corruption, listed in the preview too because
    /// these calls precede the outcome check. Only after it is the field removed and the zone
    /// marked as under a deal.
    /// </summary>
    void PayOpiumWarlord(bool outcome, string title, float corruptionChance)
    {
        Describe(title, "Pay the warlord to prevent Poppy Fields appearing in {zone}.");
        LocalSupportFall(outcome, loc_support_fall_low);
        universal_justice_check(outcome, 1, support_fall_high);
        corruption_increase(outcome, corruption_high, corruptionChance);
        if (!outcome)
            return;
        local.remove_opium_field();
        local.opium_warlord_shutdown = true;
        Neutral("Make a Deal", "The warlord will prevent Opium Production in {zone}.");
    }

    /// <summary>
    /// Adds no report of its own, as the ending differs; callers do that after their own outcome
    /// check.
    /// </summary>
    void SnubOpiumWarlord(bool outcome, NamedFloat supportFall)
    {
        Describe("Ignore Them", "Don't communicate with the warlord or take any action.");
        LocalSupportFall(outcome, supportFall);
        generic_locals_join_insurgents(outcome, 0.6f, 1);
    }
}
