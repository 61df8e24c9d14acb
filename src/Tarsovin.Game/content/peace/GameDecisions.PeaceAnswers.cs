/*
 * Carries out the player's answer to one issue of the peace talks. Small factories bind the title
 * and the solo or co-op mode, and return a callback that leads to GiveIn, Compromise or
 * TakeHardLine. Whatever the outcome, the handler writes the option's text and adds the price of a
 * deal; it books reputation and changes the war when outcome is true. It then ends in CloseRound,
 * which clears the flag that holds back PeaceDeal, and adds the firmness to the totals behind that
 * deal's price.
 */
namespace vantor.game;

// The three options for an issue of the peace talks. In co-op, the stated cost or gain is doubled, and each player gets
// half of it.
public partial class GameDecisions
{
    // How firm an answer is; a compromise is in between. None of these is 0, because the average is used as a divisor.
    const float SoftAnswer = 0.001f;
    /// <summary>
    /// Being above 1 lets a hard answer make up for a softer one. With a compromise at 0.8 the
    /// average is 1.02, and concessions then cost nothing; with a soft answer it is about 0.62.
    /// </summary>
    const float HardAnswer = 1.24f;

    Action<bool> peace_negotiations_protaliban_option(string title, bool fairness_check) =>
        outcome => GiveIn(outcome, coop: false, title, fairness_check);

    Action<bool> peace_negotiations_neutral_option(string title) => outcome => Compromise(outcome, coop: false, title);

    Action<bool> peace_negotiations_progov_option(string title) => outcome => TakeHardLine(outcome, coop: false, title);

    Action<bool> multiplayer_peace_negotiations_protaliban_option(string title, bool fairness_check) =>
        outcome => GiveIn(outcome, coop: true, title, fairness_check);

    Action<bool> multiplayer_peace_negotiations_neutral_option(string title) =>
        outcome => Compromise(outcome, coop: true, title);

    Action<bool> multiplayer_peace_negotiations_progov_option(string title) =>
        outcome => TakeHardLine(outcome, coop: true, title);

    void GiveIn(bool outcome, bool coop, string title, bool fairness_check)
    {
        // 12% of the reputation, rounded up, but at least 7. A reputation of 80 gives 10, or 20 in
        // co-op; at 50 the minimum applies.
        int cost = Players(coop) * Math.Max(7, Maths.CeilToInt(global.authority * 0.12f));
        reputation_funds_check(cost);
        Describe(
            title,
            "{operation} gives Insurgent negotiators what they want. Giving in makes you seem very weak.\nLose {0} Reputation.\nIncrease Insurgent negotiation speed.",
            cost
        );
        AddPriceOfDeal(coop, SoftAnswer, -cost);
        // This stands before the return below, so the check receives both outcomes.
        if (fairness_check && coop)
            multiplayer_universal_justice_check(outcome, 1, support_fall_high);
        else if (fairness_check)
            universal_justice_check(outcome, 1, support_fall_high);
        if (!outcome)
            return;

        Neutral(title, "Peace negotiations continue.\nLose {0} Reputation.\nIncrease negotiation speed.", cost);
        BookReputation(coop, -cost);
        global.negotiation_modifier += 0.1f;
        // On Normal, neither branch applies. In co-op, the other region gets the same reduction as
        // a negative change.
        if (TalksDifficulty(coop) == Difficulty.Casual)
        {
            global.rebel_max_strength_local -= 1;
            if (coop)
                SendToOtherPlayer(nameof(receive_taliban_contact_threaten), -1, 0);
        }
        else if (TalksDifficulty(coop) >= Difficulty.Brutal)
        {
            RiskAngerAtGivingIn(coop);
        }
        CloseRound(SoftAnswer);
    }

    // The integer division is intended: halvesLost is 0, and becomes 1 when insurgents hold half the zones. Then nobody
    // is angry about giving in.
    void RiskAngerAtGivingIn(bool coop)
    {
        // With an average firmness of 0.5, the chance is 0.7 and the size 5.6, or 11.2 in co-op.
        // Of 10 zones, 4 held give 8 / 10 = 0, and 5 held give 1, which makes the chance 0.
        var war = StateOfTheWar(coop);
        int halvesLost = 2 * war.HeldZones / war.Zones;
        float firmness = global.deal_compromise_mod;
        bad_international_pr(
            outcome: true,
            (0.1f / firmness + 0.5f) * (1 - halvesLost),
            (5 + 0.3f / firmness) * Players(coop)
        );
    }

    void Compromise(bool outcome, bool coop, string title)
    {
        int cost = Players(coop) * Math.Max(3, Maths.CeilToInt(global.authority * 0.05f));
        reputation_funds_check(cost);
        Describe(
            title,
            "{operation} and Insurgents compromise on the issue. Compromising with the Insurgents makes you seem weak.\nLose {0} Reputation.",
            cost
        );
        // From Brutal upwards a compromise counts as softer. If all answers were compromises, the
        // share for concessions would be 0.3 instead of 0.2.
        float firmness = TalksDifficulty(coop) < Difficulty.Brutal ? 0.8f : 0.7f;
        AddPriceOfDeal(coop, firmness, -cost);
        if (outcome)
        {
            BookReputation(coop, -cost);
            Neutral(title, "Peace negotiations continue.\nLose {0} Reputation.", cost);
            CloseRound(firmness);
        }
        RiskObjections(outcome, coop, 0.5f);
    }

    void TakeHardLine(bool outcome, bool coop, string title)
    {
        int gain = Players(coop) * 4;
        Describe(
            title,
            "Take a hard line and demand concessions from Insurgent negotiators.\nGain {0} Reputation.\nAntagonise Insurgents.",
            gain
        );
        AddPriceOfDeal(coop, HardAnswer, gain);
        if (outcome)
        {
            BookReputation(coop, gain);
            Neutral(title, "Peace negotiations continue.\nGain {0} Reputation.\nAntagonise Insurgents.", gain);

            // CloseRound comes last, so this counts the rounds before the present one. In the
            // first round anger is 0, and capability still rises by 1. After three rounds, with
            // insurgents left, capability rises by 4, bases by 0.6 and the starting spawn by 3.
            float anger = AngerAtHardLine(global.total_rebels);
            AntagoniseInsurgents(1 + anger, 0.2f * anger);
            global.rebel_base_starting_spawn += Maths.CeilToInt(anger);
            if (coop)
            {
                // The other region's own insurgent count decides its anger, but the number of
                // rounds is taken from this side.
                float angerThere = AngerAtHardLine(OtherRegion.coop_opponent_total_rebels);
                SendToOtherPlayer(nameof(receive_taliban_contact_threaten), 1 + angerThere, 0.2f * angerThere);
                SendToOtherPlayer(
                    nameof(receive_multiplayer_peace_negotiations_progov_option),
                    Maths.CeilToInt(angerThere)
                );
            }
            CloseRound(HardAnswer);
        }
        RiskObjections(outcome, coop, 1);
    }

    /// <summary>
    /// Without insurgents in the region, the anger is 40%: 1.2 instead of 3 after three rounds.
    /// </summary>
    float AngerAtHardLine(int insurgents) => (insurgents > 0 ? 1 : 0.4f) * global.negotiation_rounds_complete;

    void RiskObjections(bool outcome, bool coop, float chance)
    {
        if (coop)
            multiplayer_insurgent_negotiate_object(outcome, chance);
        else
            insurgent_negotiate_object(outcome, chance);
    }

    void CloseRound(float firmness)
    {
        global.peace_round_underway = false;
        global.negotiation_rounds_complete++;
        RecordStance(firmness);
    }

    // If the average firmness is below 1, the deal favours the insurgents, and costs more reputation when it is signed.
    void RecordStance(float firmness)
    {
        // Total and count must change together, because AddPriceOfDeal previews the next average
        // as (total + firmness) / (count + 1). ReopenDeal and TearUpDeal call this directly, so
        // they shift the average without counting as a round.
        global.deal_compromise_total += firmness;
        global.deal_compromise_count += 1;
    }
}
