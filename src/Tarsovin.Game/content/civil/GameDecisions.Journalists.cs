/*
 * Handles two decisions about journalists: a kidnapping in a rebel-held area and a request to work
 * inside the headquarters. The kidnapping is bound to a zone, and its three options all end in
 * SettleJournalistsFate, which hands the gamble over to person_release_or_kill with different odds
 * and stakes. The request depends on global conditions alone, and its options pass their
 * consequences to the shared publicity methods. These closing calls stand outside the outcome
 * checks, so they run when an option is described as well as when it is chosen.
 */
namespace vantor.game;

public partial class GameDecisions
{
    [NarrativeDecision(repeat_interval: 200)]
    bool? journalist_kidnap()
    {
        if (condition_global)
            return Utils.Chance(0.005f) && global.total_rebels > 5 && RollForStory();
        // Soldiers in the zone rule the kidnapping out, which also means that the rescue option is
        // locked when the decision first becomes possible.
        if (condition_local)
            return local.has_rebel_base && local.num_soldiers < 1 && local.total_rebels > 0;
        if (!present_decision)
            return null;

        Present(
            "Foreign Journalist kidnapped",
            "A prominent journalist has been kidnapped whilst working in {zone}. A local Insurgent group has made contact and issued a number of demands. What will {operation} do to free them?",
            "news_onsite"
        );
        // Both amounts are drawn once for the whole decision. The reputation stake is shared by
        // all three options, though the raid raises it.
        int reputation_cost = Rand1.Int(4, 6);
        int ransom = Rand1.Int(6, 8);
        AddOption(
            "Ignore",
            outcome =>
            {
                Describe("Ignore", "Refuse to negotiate with Insurgents.");
                if (outcome)
                    Neutral("Ignore", "Refused to negotiate with Insurgents.");
                // Ignoring costs no money but has the lowest chance factor, 0.1 against 0.8 for
                // the ransom and 1 for the raid. With a stake of 5, a release brings 3 reputation
                // and a failure costs 5.
                SettleJournalistsFate(outcome, chanceFactor: 0.1f, reputation_cost, gainShare: 0.6f, isRaid: false);
            }
        );
        AddOption(
            "ransom",
            outcome =>
            {
                dollar_funds_check(ransom);
                Describe(
                    "Pay ransom",
                    "Pay ${0} to try and secure the journalist’s release.\nIncrease Insurgent Capability.",
                    ransom
                );
                if (outcome)
                {
                    Bad(
                        "Ransom paid",
                        "${0} paid to Insurgents to try and secure the journalist’s release.\nIncrease Insurgent Capability.",
                        ransom
                    );
                    global.dollar_currency -= ransom;
                    // The price of paying goes beyond the money: this rise of 3 stays whether or
                    // not the journalist is released.
                    global.rebel_max_strength_local += 3;
                }
                SettleJournalistsFate(outcome, chanceFactor: 0.8f, reputation_cost, gainShare: 0.2f, isRaid: false);
            }
        );
        AddOption(
            "Attempt rescue raid",
            outcome =>
            {
                // Read on each run of the action, so the option opens up if soldiers have entered
                // the zone since the decision was presented.
                if (local.num_soldiers < 1)
                    Lock("Option Locked", "You need to have soldiers in the zone to unlock this option.");
                Describe("Rescue Raid", "Launch a military rescue mission to try and secure the Journalist's release.");
                if (outcome)
                {
                    Neutral(
                        "Rescue raid authorised",
                        "Military forces have launched a raid.\nInsurgent casualties reported."
                    );
                    // Applied as soon as the raid is chosen, before the journalist's fate is
                    // settled and whatever it turns out to be.
                    local.r2rr -= 1;
                }
                // The raid puts more at risk: a base stake of 4 becomes 4.8 and is rounded up to
                // 5. With a share of 1, success gains as much as failure loses.
                SettleJournalistsFate(
                    outcome,
                    chanceFactor: 1,
                    Maths.CeilToInt(1.2f * reputation_cost),
                    gainShare: 1,
                    isRaid: true
                );
            }
        );
        return null;
    }

    /// <summary>
    /// If the journalist is released, the player gains a share of the stake in reputation. Otherwise all of it is lost.
    /// </summary>
    void SettleJournalistsFate(bool outcome, float chanceFactor, int stake, float gainShare, bool isRaid) =>
        person_release_or_kill(
            outcome,
            Text("Journalist released"),
            Text("Journalist missing"),
            chanceFactor,
            stake,
            gainShare,
            isRaid
        );

    /// <summary>
    /// Has no condition_local branch, so that question gets null and no zone is tested here. The
    /// global test asks for soldiers and a started insurgency.
    /// </summary>
    [NarrativeDecision]
    bool? journalist_embed()
    {
        if (condition_global)
            return Utils.Chance(0.001f) && global.total_soldiers > 0 && RollForStory() && global.insurgency_started;
        if (!present_decision)
            return null;

        Present(
            "Journalist requesting access to {operation}",
            "An acclaimed journalist working for an established international newspaper has asked to embed herself in {operation_s} HQ to work on a story. How will {operation} respond?",
            "news_onsite"
        );
        AddOption(
            "approve",
            outcome =>
            {
                Describe(
                    "Approve",
                    "Allow the journalist to embed in the HQ and authorise attendance at intelligence briefings."
                );
                if (outcome)
                {
                    Neutral(
                        "Approved",
                        "Allowed the journalist to embed in the HQ and authorise attendance at intelligence briefings."
                    );
                    // Triggered without a zone, since the journalist is placed in the
                    // headquarters. It is inside the outcome check because merely describing the
                    // option must not set it off.
                    world.gameEvents.Trigger("hq_journalist_true");
                }
                generic_good_pr(outcome, 1, 1);
            }
        );
        AddOption(
            "refuse invitation",
            outcome =>
            {
                Describe("Refuse", "Refuse to allow the journalist to embed in the HQ.");
                if (outcome)
                    Neutral("Journalist refused", "Refused to allow the journalist to embed in the HQ.");
                bad_international_pr(outcome, 2, 2);
            }
        );
        return null;
    }
}
