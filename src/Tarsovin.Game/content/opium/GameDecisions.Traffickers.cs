/*
 * Lets the player deal with those who profit from the opium trade, weighing money and support
 * against corruption, reputation and insurgent strength. The decisions first answer their
 * condition phases and then, under present_decision, register options whose callbacks preview on
 * outcome false and act on outcome true. The smuggler decision can return, and its sums depend on
 * how often the player chose to observe before. The two trial methods are callbacks of the kingpin
 * decision and work out their own odds. Options with an uncertain result compute a chance from the
 * current global state, show it, and roll once outcome is true.
 */
namespace vantor.game;

// Decisions about those who sell the opium and hide the money: smugglers, a drug lord and a bank.
public partial class GameDecisions
{
    [OpiumDecision(maxfire: 3, mutex: "opium_smuggler", mutex_speed_mod: 1)]
    bool? opium_smugglers()
    {
        // The key for looking up earlier answers to this decision. With nameof, renaming the
        // method carries over to these lookups.
        const string ident = nameof(opium_smugglers);
        if (condition_enable)
            return IsOpiumMap;
        // One earlier raid or deal ends the story, so observing is the answer that keeps it open.
        // Before the first answer the roll is 1%, afterwards 10%, so a player who chose to watch
        // meets the smugglers again after about 10 fitting checks instead of 100.
        if (condition_global)
            return DecisionOption(ident, "cut_deal") + DecisionOption(ident, "raid") < 1
                && global.opium_enabled
                && Turn > 140
                && global.opium_total_production > 0.2f
                && RollForStory()
                && Utils.Chance(DecisionOption(ident) < 1 ? 0.01f : 0.1f);
        // Asks for a way out of the region: a zone on the edge of the map with at least one of the
        // two road tags. Neither the government nor the rebels may control it.
        if (condition_local)
            return here.is_on_edge_of_map
                && local.full_intel
                && here.tags.ContainsSome("road", "tarmac")
                && local.rebel_rebel <= 0
                && !local.zone_gov_control
                && !local.zone_rebel_control;
        if (!present_decision)
            return null;

        // Ranges from 0 to 2, because the observe option locks after the second time, and drives
        // the weight, the bribe and the reputation below. At the lowest draw of -1 the weight is
        // 90, 190 or 310 kg; without the extra 20 the last would be 290.
        int num_observe = TimesChosen("observe");
        // The last 20 kg make sure that a raid after two observations finds the 300 kg that an achievement requires.
        float kg = 100 + 100 * num_observe + 10 * Rand1.Int(-1, 2) + (num_observe >= 2 ? 20 : 0);
        // Each observation adds half of the drawn base: a draw of 5 pays 5 at first and 10 after
        // two observations. Rounding is needed because one observation can give a half, such as
        // 7.5.
        int dollarBonus = Maths.RoundToInt((1 + 0.5f * num_observe) * Rand1.Int(5, 6));
        Present(
            "Large-scale opium trafficking detected",
            "Traffickers have been spotted moving {0:N0}kg of opium out of {zone}. How does {operation} want to proceed?",
            "drugs",
            kg
        );
        AddOption(
            "raid",
            outcome =>
            {
                // opium_start is the flag of the Counter Narcotics initiative. It is read inside
                // the lambda, so funding the initiative while the decision is open counts the next
                // time the lambda runs.
                if (!global.opium_start)
                {
                    Lock(
                        "Counter Narcotics needed",
                        "{operation} needs the Counter Narcotics initiative to choose this option."
                    );
                    SayWhereToFund("opium_start");
                }
                Describe("Raid", "Arrest the traffickers and destroy {0:N0}kg of opium.", kg);
                // Gives 0, 2 or 4 reputation for 0, 1 or 2 observations, so an immediate raid
                // earns none. It stands before the early return so that the preview can show it.
                GiveReputation(outcome, Math.Min(6, 2 * num_observe));
                if (!outcome)
                    return;
                // Takes back part of what watching has cost: two observations add 0.2 to this
                // value and the raid removes 0.16, which leaves 0.04. Without an observation
                // nothing is removed.
                global.rebel_max_strength_local -= 0.08f * num_observe;
                global.MultiplyOpiumProduction(0.75f);
                Good(
                    "Traffickers Arrested",
                    "The successful halting of trafficking efforts sets back Opium Production in the region."
                );
                // After one observation the weight is at most 220, so it takes two to get here. kg
                // is the captured value, so this test agrees with the amount the player was shown.
                if (kg >= 300)
                    world.achievements.Unlock(Achievement.its_medicinal);
            }
        );
        AddOption(
            "cut_deal",
            outcome =>
            {
                // Comes on top of dollarBonus and is announced in the bonus text, while the result
                // message below names the bribe alone.
                const int fee = 2;
                Describe("Cut Deal", "Turn a blind eye to trafficking in exchange for a bribe.");
                GiveMoney(outcome, dollarBonus);
                // The last argument works out to 0.92 plus 0.032 per unit of production. At a
                // production of 1 it is 0.952, and from 2.5 upwards the cap holds it at 1.
                corruption_increase(
                    outcome,
                    corruption_medium,
                    MathF.Min(1, 0.6f + 0.32f * (1 + 0.1f * global.opium_total_production))
                );
                bad_international_pr(outcome, 0.55f, 3);
                universal_justice_check(outcome, 1, support_fall_high);
                PartnerBonus(
                    outcome,
                    Partner.Smuggler,
                    Text(
                        "A lifetime of dodgy dealing makes it easy to negotiate a ‘convenience fee’ from the traffickers.\nGain {0}.",
                        Locale.Money(fee)
                    ),
                    () => global.dollar_currency += fee
                );
                if (!outcome)
                    return;
                // Less than the 0.1 that an observation adds, but a deal closes this decision for
                // good, so no later raid on these smugglers wins it back.
                global.rebel_max_strength_local += 0.075f;
                Neutral(
                    "Funds Received",
                    "Traffickers have paid you, and will continue to transport opium.\n{operation} gains {0}.",
                    Locale.Money(dollarBonus)
                );
            }
        );
        AddOption(
            "observe",
            outcome =>
            {
                // Takes effect at the third meeting, after two observations. Raid and deal are
                // then the answers left, and both end the story.
                if (num_observe > 1)
                    Lock("Surveillance Complete", "No additional intel can be collected.");
                Describe("Observe", "Begin surveillance to gather intel for a future raid.");
                Flavour("Allow trafficking to continue.");
                if (!outcome)
                    return;
                global.rebel_max_strength_local += 0.1f;
                Neutral(
                    "Surveillance of traffickers begins",
                    "Trafficking will continue and expand, security services will report any future breaches."
                );
            }
        );
        return null;
    }

    /// <summary>
    /// Shared by both trials and the extradition. The extradition message spells out the number 2,
    /// so it has to be changed along with this constant.
    /// </summary>
    const int ReputationForKingpinTrial = 2;

    [OpiumDecision]
    bool? opium_kingpin()
    {
        if (condition_enable)
            return IsOpiumMap;
        // Needs at least two fields. At 0.004 per check, 250 fitting checks pass on average before
        // RollForStory is asked.
        if (condition_global)
            return global.opium_enabled
                && global.opium_num_fields > 1
                && global.stability_perc < 0.65f
                && Utils.Chance(0.004f)
                && RollForStory();
        if (!present_decision)
            return null;

        Present(
            "Drug Kingpin captured",
            "A drug kingpin is being held at {operation_s} headquarters. He has a long history of bribing officials and may yet escape his sentence. How does {operation} want to proceed?",
            "drugs"
        );
        // The trials can be passed as plain methods because they use no value drawn for this
        // decision; they read the global state on each call.
        AddOption("fair_trial", HoldFairTrial);
        AddOption("show_trial", HoldShowTrial);
        AddOption(
            "extradition",
            outcome =>
            {
                // The verdict needs no roll here, so the reputation is certain, but support falls
                // even though the trial succeeds.
                Describe("Extradition", "Send the kingpin to be tried by a military tribunal in another country.");
                GlobalSupportFall(outcome, support_fall_medium);
                universal_justice_check(outcome, 0.7f, support_fall_medium);
                if (!outcome)
                    return;
                GiveReputation(outcome, ReputationForKingpinTrial);
                Neutral(
                    "Trial Successful",
                    "The kingpin was imprisoned.\nGain 2 Reputation.\n{0}.",
                    support_fall_medium
                );
            }
        );
        return null;
    }

    void HoldFairTrial(bool outcome)
    {
        // Corruption counts double against a conviction, and stability gets a head start of 0.2.
        // With corruption 0.1 and stability 0.5 the chance is 0.8 × 0.7 = 0.56; at corruption 0.5
        // it is 0 however stable the region is.
        float convictionChance = (1 - 2 * global.corruption_max) * (global.stability_perc + 0.2f);
        Describe("Fair Trial", "Ensure all procedures are followed to the letter of the law.");
        ShowHope(convictionChance, "{0} Successful Trial.");
        if (!outcome)
            return;

        // Comes after the return, so a preview makes no roll. The support and reputation calls sit
        // inside the branches, so the preview shows the chance but not what hangs on it.
        if (RecordChance(Utils.Chance(convictionChance)))
        {
            GlobalSupportBoost(outcome, support_medium);
            GiveReputation(outcome, ReputationForKingpinTrial);
            ResultGood(
                Text("Trial Successful"),
                Text("The kingpin was found guilty.") + "\n" + Text("Gain {0} Reputation.", ReputationForKingpinTrial)
            );
        }
        else
        {
            GlobalSupportFall(outcome, support_fall_medium);
            global.opium_field_spawn_delay_mod *= 0.95f;
            Bad("Kingpin Released", "Due to high corruption and witness tampering, you failed to convict him.");
        }
    }

    void HoldShowTrial(bool outcome)
    {
        // The reverse of the fair trial: corruption raises the odds and stability lowers them.
        // With corruption 0.2 and stability 0.5, 6 × 0.2^1.4 is about 0.63, and less 0.1 leaves
        // 0.53; with corruption 0.3 the sum passes 1 and is capped at 0.83. Max has to stay,
        // because MathF.Pow returns NaN for a negative base with a fractional exponent.
        float convictionChance = MathF.Min(
            0.83f,
            6 * MathF.Pow(MathF.Max(0, global.corruption_max), 1.4f) - 0.2f * global.stability_perc
        );
        Describe("Show Trial", "Bribe judges to ensure a conviction.");
        // Follows the calculation of the chance, so corruption gained by this choice cannot
        // improve its own odds. It applies whatever the verdict.
        GainCorruption(outcome, corruption_vhigh);
        universal_justice_check(outcome, 0.65f, support_fall_medium);
        ShowHope(convictionChance, "{0} Successful Trial.");
        // outcome is tested first so that && skips the roll on a preview. The else branch tests it
        // again, or a preview would count as a lost trial.
        if (outcome && RecordChance(Utils.Chance(convictionChance)))
        {
            GlobalSupportBoost(outcome, support_medium);
            GiveReputation(outcome, ReputationForKingpinTrial);
            Good("Trial Successful", "The kingpin was found guilty.");
        }
        else if (outcome)
        {
            GlobalSupportFall(outcome, support_fall_high);
            global.opium_field_spawn_delay_mod *= 0.92f;
            Bad(
                "Trial Collapses",
                "Efforts to bribe the court have been revealed by reporters. The kingpin walks free."
            );
        }
        // Outside the branches, so it applies after a conviction and after a collapse. A factor
        // above 1 lengthens the spawn delay: after a collapse 0.92 × 1.09 is about 1.003, which
        // nearly cancels the harm.
        PartnerBonus(
            outcome,
            Partner.TankCommander,
            Text("The kingpin was ‘accidentally’ run over by a tank.\nOpium Production decreased."),
            () =>
            {
                global.opium_field_spawn_delay_mod *= 1.09f;
                world.achievements.Unlock(Achievement.tragic_accident);
            }
        );
    }

    [OpiumDecision]
    bool? opium_bank_facilitating_trade()
    {
        if (condition_enable)
            return IsOpiumMap;
        if (condition_global)
            return global.opium_enabled
                && global.opium_start
                && Turn > 200
                && global.opium_total_production > 0
                && Utils.Chance(0.004f)
                && RollForStory();
        if (!present_decision)
            return null;

        Present(
            "International Bank facilitating Opium Trade",
            "An international bank has been found laundering money for the Insurgents. How does {operation} want to respond?",
            "drugs"
        );
        int cost = Rand1.Int(4, 5);
        AddOption(
            "report",
            outcome =>
            {
                // Used for the promise and the payment alike. With this bonus the seized 5 covers
                // a cost of 4 and leaves 1 over.
                const int seized = 5;
                Describe("Report", "Provide evidence to international financial authorities.");
                AddCost(outcome, cost);
                Flavour("Decrease Insurgent Capability.");
                PartnerBonus(
                    outcome,
                    Partner.Banker,
                    Text(
                        "Persuade authorities that seized funds should be remitted to {operation}.\nGain {0}.",
                        Locale.Money(seized)
                    ),
                    () => global.dollar_currency += seized
                );
                if (!outcome)
                    return;
                // Small but certain, and paid for. A successful infiltration removes 3 and has no
                // cost, but it can fail.
                global.rebel_max_strength_local -= 1;
                Good("Reported", "Evidence handed over to international authorities.\nDecrease Insurgent Capability.");
            }
        );
        AddOption(
            "blackmail",
            outcome =>
            {
                const int donation = 4;
                Describe("Blackmail", "Threaten the bank with exposure unless they make a large donation.");
                GiveMoney(outcome, donation);
                GainCorruption(outcome, corruption_medium);
                bad_international_pr(outcome, 0.8f, Rand1.Int(4, 5));
                if (outcome)
                    Neutral(
                        "Bank blackmailed",
                        "Orlenmark & Thrale International has reluctantly donated funds.\nGain {0}.",
                        Locale.Money(donation)
                    );
            }
        );
        AddOption(
            "infiltrate",
            outcome =>
            {
                // Falls as the trade grows: close to 0.8 at very low production, 0.55 at 1 and 0
                // at 3.2. A failure brings a message and no further loss.
                float successChance = 0.8f - 0.25f * global.opium_total_production;
                Describe(
                    "Infiltrate",
                    "Track the money through the financial system to try and identify other Insurgent backers and accounts."
                );
                Flavour("Significantly decrease Insurgent Capability.");
                ShowHope(successChance, "{0} Infiltration attempt succeeds.");
                if (outcome && RecordChance(Utils.Chance(successChance)))
                {
                    Good(
                        "Infiltrated",
                        "Successfully tracked the money through the financial system.\nSignificantly decrease Insurgent Capability."
                    );
                    global.rebel_max_strength_local -= 3;
                }
                else if (outcome)
                {
                    Bad("Infiltration fails", "Failed to track the money through the financial system.");
                }
            }
        );
        return null;
    }
}
