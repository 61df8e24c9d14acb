/*
 * Offers bargains with two men who rule by force, where each answer trades money, security,
 * corruption or support against the others. The police chief affects the whole region through
 * global, while the warlord belongs to one zone and is priced and resolved through local. Both
 * methods answer their condition phases with a bool, then add options and return null. In the
 * callbacks, state changes wait for outcome to be true, and the helpers for protests, corruption
 * and the like receive outcome and run either way.
 */
namespace vantor.game;

// Decisions about a police chief and a warlord who keep order by force.
public partial class GameDecisions
{
    /// <summary>
    /// Can only come up after the police_chief_narrative event, and then at a 1.6% roll.
    /// </summary>
    [NarrativeDecision]
    bool? police_chief_abuse()
    {
        if (condition_global)
            return Utils.Chance(0.016f) && world.gameEvents.EventFired("police_chief_narrative") && RollForStory();
        if (!present_decision)
            return null;

        Present(
            "New police chief committing human rights abuses",
            "Community leaders report that the new, ex-militia police chief is using brutal tactics against civilians and ignoring human rights in order to increase security. How will {operation} respond?",
            "natsoldiers"
        );
        // Only the reward uses this price. It is rolled outside the callback so that the described
        // and the charged amounts agree.
        int cost = Rand1.Int(-1, 1) + 4;
        AddOption(
            "let_continue",
            outcome =>
            {
                Describe(
                    "Ignore",
                    "Allow the police chief to continue. The end justifies the means.\nKeep security bonus."
                );
                if (outcome)
                    Neutral(
                        "Ignored police chief",
                        "Allowed the police chief to continue. The end justifies the means.\nKeep security bonus."
                    );
                // Ignoring the chief changes no value directly, so these two calls are its whole
                // downside.
                generic_regional_protests(outcome, 2, 0.8f);
                universal_justice_check(outcome, 1, support_fall_high);
            }
        );
        AddOption(
            Achievement.arrest_chief,
            "arrest_him",
            outcome =>
            {
                Describe(
                    "Arrest",
                    "Arrest the police chief. {operation} can't be seen to condone such actions.\nLose security bonus."
                );
                // Returning early is fine here because no helper that needs the outcome follows.
                // Adding one would mean moving it above this line.
                if (!outcome)
                    return;
                Neutral(
                    "Arrested chief",
                    "Arrested the police chief. {operation} can't be seen to condone such actions.\nLose security bonus."
                );
                // Three times the size of the step that a reward adds, so the arrest is the costly
                // choice for security.
                global.global_security_level_bonus -= 0.3f;
            }
        );
        AddOption(
            "reward_police_chief",
            outcome =>
            {
                dollar_funds_check(cost);
                Describe(
                    "Reward",
                    "Give the police chief a promotion and a bigger budget to work with.\nIncrease security bonus.\nCosts ${0}.",
                    cost
                );
                if (outcome)
                {
                    Neutral(
                        "Chief rewarded",
                        "Gave the police chief a promotion and a bigger budget to work with.\nIncrease security bonus."
                    );
                    global.global_security_level_bonus += 0.1f;
                    global.dollar_currency -= cost;
                }
                // The reward gets the same protest and justice calls as ignoring him, but with
                // higher values, and adds locals joining the Insurgents.
                generic_regional_protests(outcome, 2, 1);
                generic_locals_join_insurgents(outcome, 1, 2);
                universal_justice_check(outcome, 1, support_fall_vhigh);
            }
        );
        return null;
    }

    /// <summary>
    /// First checks the whole region for a started insurgency, then looks for a suitable zone for
    /// the warlord.
    /// </summary>
    [NarrativeDecision]
    bool? warlord_decision()
    {
        if (condition_global)
            return RollForStory() && global.insurgency_started && Utils.Chance(0.004f);
        // The two rolls multiply. A stability of 0.2 and hostile support of 0.4 give 0.5 * 0.4, so
        // 20%. The first roll sinks to zero as stability reaches 0.7, which keeps warlords out of
        // stable zones.
        if (condition_local)
            return !IsUrban
                && IsFarFromInsurgents
                && Utils.Chance(0.7f - local.stability)
                && Utils.Chance(local.hostile_support_perc);
        if (!present_decision)
            return null;

        Present(
            "Warlord offers support in {zone}",
            "A local warlord has approached you and offered to support {operation} in return for payment and patronage. What will {operation} do?",
            "corruption"
        );
        int randomRange = Rand1.Int(0, 2);
        AddOption(
            "pay_in_full",
            outcome =>
            {
                // The price follows local hostility and is rounded up to whole dollars: a roll of
                // 1 and hostile support of 0.25 give 3.5, so 4.
                int cost = Maths.CeilToInt(randomRange + 10 * local.hostile_support_perc);
                dollar_funds_check(cost);
                Describe(
                    "Pay them",
                    "Give the warlord what they want.\nDecrease number of local hostiles.\nCosts ${0}.",
                    cost
                );
                if (outcome)
                {
                    Neutral("Paid in full", "Give the warlord what they want.\nDecrease number of local hostiles.");
                    global.dollar_currency -= cost;
                    // Taken from the current number of hostile supporters: 200 persons lower n2r
                    // by 140.
                    local.n2r -= 0.7f * local.hostile_supporter.persons;
                    local.n2g += 0.04f * local.neutral_supporter.persons;
                }
                // Paying passes 0.1 more than the hostile share, 0.35 for a share of 0.25, and the
                // medium corruption level. Ignoring him passes the bare share and the low level.
                corruption_increase(outcome, corruption_medium, local.hostile_support_perc + 0.1f);
            }
        );
        AddOption(
            "arrest",
            outcome =>
            {
                const int gain = 3;
                RequireFunds(randomRange + 3); // Only a condition: the arrest costs nothing.
                Describe(
                    "Arrest Them",
                    "Charge the warlord with corruption offences and try to arrest them.\nReduce Corruption.\nGain Reputation."
                );
                // The order matters: warlord_escapes_arrest must run even when outcome is false,
                // and with !outcome first it would be skipped. An escape also ends the callback
                // before any reward.
                if (warlord_escapes_arrest(outcome) || !outcome)
                    return;
                Neutral(
                    "Warlord arrested",
                    "The warlord is charged with corruption offences and successfully arrested.\nDecrease Corruption.\nGain {0} Reputation.",
                    gain
                );
                // Both values lose a tenth, so corruption keeps its proportion to its maximum.
                global.corruption_max *= 0.9f;
                global.corruption *= 0.9f;
                global.auth_change_other += gain;
            }
        );
        AddOption(
            "dont_pay",
            outcome =>
            {
                Describe(
                    "Ignore Them",
                    "Don't communicate with the warlord or take any action.\nSignificantly decrease Support Level in {zone}."
                );
                if (outcome)
                {
                    Neutral(
                        "Targeted distributors",
                        "Didn't communicate with the warlord or take any action.\nSignificantly decrease Support Level in {zone}."
                    );
                    // Negated because the constant holds the size of the fall and the method takes
                    // a signed shift.
                    ShiftZoneSupport(-loc_support_fall_high.value);
                }
                corruption_increase(outcome, corruption_low, local.hostile_support_perc);
            }
        );
        return null;
    }
}
