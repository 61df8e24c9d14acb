/*
 * Presents decisions about the convoys on the dam map. convoy_damage reacts to lost trucks with a
 * threatened strike. drivers_suspicion reports missing materials and lets the shortage grow until
 * the player chooses review; HasInvestigatedDrivers then ends these reports and, after more than a
 * year, lets driver_skimming_review tell the result. convoy_supplies_missing_mod carries the
 * shortage from one to the other. heavy_truck_disruption stands apart and deals with damage in
 * urban zones. The options act through the halt and delay of convoys and through lasting changes
 * to their size, speed and supplies.
 */
namespace vantor.game;

// Decisions about the dam's convoys: strikes, theft and complaints along the route.
public partial class GameDecisions
{
    /// <summary>
    /// With 3 trucks lost and two earlier disputes, more than 2 * 27 + 72 = 126 turns must have
    /// passed; with 8 lost, 2 * 12 + 72 = 96. At 12 lost the addition is 0, and beyond that it
    /// shortens the wait: 14 lost after four disputes give 4 * -6 + 72 = 48.
    /// </summary>
    [DovrexDecision(maxfire: -1, recent_event_and_dec_counter: 5, repeat_interval: 24)]
    bool? convoy_damage()
    {
        // Read before the flags are tested, because the condition and the presentation both need
        // it. The options keep this copy, which still holds the number after SettleDriversDispute
        // has set the field to 0.
        int trucksLost = global.convoy_num_trucks_destroyed_recently;
        if (condition_enable)
            return IsDamMap;
        // Each earlier dispute, up to the fourth, adds to the time until the next one. The more trucks were lost, the
        // less it adds.
        if (condition_global)
            return NeedsConvoys
                && trucksLost >= 3
                && global.convoy_truck_destroyed_window >= 1
                && global.convoy_turns_since_last_decision
                    > Math.Min(DecisionOption(nameof(convoy_damage)), 4) * (36 - 3 * trucksLost) + 72;
        if (valid_check)
            return NeedsConvoys;
        if (!present_decision)
            return null;

        // Waiting out a strike gets worse with each one accepted: 3 lost trucks and no earlier
        // strike give 32 turns plus the draw, 5 lost trucks and two earlier strikes give 60 plus
        // the draw.
        int strikeTurns = Rand1.Int(0, 10) + 10 * TimesChosen("convoy_strike") + 4 * trucksLost + 20;
        // The first draw starts at -1, so the sum can fall below 1, and the floor keeps the threat
        // from being free. Each earlier threat adds 1.
        int reputationCost = Math.Max(1, Rand1.Int(-1, 2) + Rand1.Int(0, trucksLost) + TimesChosen("convoy_threaten"));
        // A truck costs 1.5 when the stability progress is 0 and 4 when it is 1. With 4 trucks
        // lost and a progress of 0.2, the pay is 2 * 4 = 8.
        int hazardPay = Maths.RoundToInt((1.5f + 2.5f * global.average_zone_stability_progress) * trucksLost);
        // The options lift this halt through SettleDriversDispute.
        HaltConvoysUntilAnswered();
        Present(
            "Convoy drivers going on strike",
            "Convoy drivers are angry that they are not being protected from Insurgent attacks. {0} trucks have been destroyed recently and the drivers are ready to strike. What will {operation} do?",
            "convoy",
            trucksLost
        );
        AddOption(
            "convoy_fund",
            outcome =>
            {
                dollar_funds_check(hazardPay);
                Describe(
                    "Increase Pay",
                    "Offer the Convoy drivers hazard pay to continue driving.\nCosts ${0}.",
                    hazardPay
                );
                if (!outcome)
                    return;
                Good("Increase Pay", "Convoy drivers accept hazard pay to continue driving.\nCosts ${0}.", hazardPay);
                global.dollar_currency -= hazardPay;
                SettleDriversDispute();
            }
        );
        AddOption(
            "convoy_threaten",
            outcome =>
            {
                reputation_funds_check(reputationCost);
                Describe(
                    "Threaten",
                    "Accuse Convoy drivers of treason and arrest anyone who refuses to continue driving."
                );
                // The consequences from here to the test of outcome are called in both passes, not
                // just when the threat is carried out.
                WarnOfLoss(reputationCost);
                universal_justice_check(outcome, 1, support_fall_high);
                // Grows with the losses: 0.54 for three trucks, 0.9 for five. The value passed on
                // the next line grows with repetition instead, from 0.2 for the first threat to
                // 0.4 for the third.
                corruption_increase(outcome, corruption_medium, 0.18f * trucksLost);
                bad_international_pr(outcome, 0.2f + 0.1f * TimesChosen("convoy_threaten"), reputationCost);
                if (!outcome)
                    return;
                Bad(
                    "Threaten Repercussions",
                    "Made it known that failure to complete Convoy missions would result in severe repercussions."
                );
                global.auth_change_other -= reputationCost;
                SettleDriversDispute();
            }
        );
        AddOption(
            "convoy_strike",
            outcome =>
            {
                Describe(
                    "Accept Strikes",
                    "Wait out the strike action.\nThere will be no new Convoys for {0} months.",
                    MonthsOf(strikeTurns)
                );
                if (!outcome)
                    return;
                Bad("Allow Strikes", "No new Convoys for {0} months", MonthsOf(strikeTurns));
                // Settling lifts the halt, and the delay then takes its place. strikeTurns was
                // worked out during the presentation, so clearing the count of lost trucks does
                // not shorten it.
                SettleDriversDispute();
                DelayConvoys(strikeTurns);
            }
        );
        return null;
    }

    /// <summary>
    /// Both counters have to go back to 0. Otherwise the old losses and the long time since the
    /// last decision would still meet the condition of convoy_damage, and the same dispute could
    /// start again.
    /// </summary>
    void SettleDriversDispute()
    {
        LiftConvoyHalt();
        global.convoy_num_trucks_destroyed_recently = 0;
        global.convoy_turns_since_last_decision = 0;
    }

    /// <summary>
    /// Counts answers with review only. It closes drivers_suspicion for good and opens
    /// driver_skimming_review, so the two decisions cannot both be due.
    /// </summary>
    bool HasInvestigatedDrivers => DecisionOption(nameof(drivers_suspicion), "review") > 0;

    [DovrexDecision(maxfire: -1, recent_event_and_dec_counter: 5, repeat_interval: 36)]
    bool? drivers_suspicion()
    {
        if (condition_enable)
            return IsDamMap;
        // The first report has a chance of 0.02 per draw, later ones 0.08. The repair must be at
        // most 5 turns old, which an emergency repair never satisfies, since it sets the counter
        // to 6. A halt set by another decision also keeps the report away.
        if (condition_global)
            return global.convoy_num_arrived >= 4
                && Utils.Chance(DecisionOption(nameof(drivers_suspicion)) < 1 ? 0.02f : 0.08f)
                && NeedsConvoys
                && !global.convoy_force_stop
                && global.lip_turns_since_last_repaired <= 5
                && !HasInvestigatedDrivers;
        if (valid_check)
            return NeedsConvoys;
        if (!present_decision)
            return null;

        int investigationCost = Rand1.Int(2, 3);
        // The cast cuts off the fraction: a shortage of 0.03 gives 2.2 and costs 2. With no
        // shortage, the price is 1.
        int orderCost = (int)(1 + 40 * global.convoy_supplies_missing_mod);
        int investigationTurns = Rand1.Int(54, 66);
        // A restored decision is presented again, but its shortage has already grown. Without this
        // test, restoring it would add to the shortage once more.
        if (!decision.isRestored)
            GrowShortage();
        Present(
            "Materials missing from recent Convoy deliveries",
            "Stock checks at the dam site show a {0:P1} shortage of materials delivered by Convoys recently. What should {operation} do?",
            "convoy",
            global.convoy_supplies_missing_mod
        );
        AddOption(
            "review",
            outcome =>
            {
                dollar_funds_check(investigationCost);
                Describe(
                    "Investigate",
                    "Halt future Convoys to perform a full investigation into the missing materials.\nCosts ${0}.\nInvestigation will take {1} months.",
                    investigationCost,
                    MonthsOf(investigationTurns)
                );
                if (!outcome)
                    return;
                Neutral(
                    "Investigate",
                    "Halted future Convoys to perform a full investigation into the missing materials.\nNo new Convoys for {0} months while the investigation is carried out.",
                    MonthsOf(investigationTurns)
                );
                // The answer to driver_skimming_review, which reports the result, lifts this. After peace, that decision
                // does not come.
                global.convoy_force_stop |= !blockDecisions;
                global.dollar_currency -= investigationCost;
                // If blockDecisions is set, the line above adds no halt, and this delay alone
                // holds the convoys back.
                DelayConvoys(investigationTurns);
            }
        );
        AddOption(
            "over_compensate",
            outcome =>
            {
                dollar_funds_check(orderCost);
                Describe(
                    "Order Extra",
                    "Order more materials on future Convoys to make up the shortfall.\nCosts ${0}.",
                    orderCost
                );
                if (!outcome)
                    return;
                Good("Order Extra", "Ordered more materials on future Convoys to make up the shortfall.");
                global.dollar_currency -= orderCost;
                // The next report starts from 0 again and adds a new draw, although the count of
                // earlier reports still speeds up the growth.
                global.convoy_supplies_missing_mod = 0;
            }
        );
        AddOption(
            "nothing",
            outcome =>
            {
                Describe("Ignore", "Decide that this isn't a priority at the moment.");
                if (outcome)
                    Neutral("Ignore", "Decide that this isn't a priority at the moment.");
            }
        );
        return null;
    }

    // Each time the player has not investigated, the shortage grows faster.
    void GrowShortage()
    {
        // The new loss is added before the growth, so it grows along with the old one. A shortage
        // of 0.02 and a draw of 0.01 make 0.03.
        float shortage = global.convoy_supplies_missing_mod + Rand.Float(0.005f, 0.03f);
        // Multiplies by 1 plus 0.8 for each earlier decision: 0.03 stays 0.03 at a count of 0, and
        // becomes 0.054 at 1 and 0.078 at 2.
        shortage += shortage * DecisionOption(nameof(drivers_suspicion)) * 0.8f;
        // The ceiling is drawn anew each time, so a shortage near the limit can also fall a
        // little, for example from 0.94 to 0.87. It never reaches 1.
        global.convoy_supplies_missing_mod = Maths.Clamp(shortage, 0, Rand.Float(0.85f, 0.95f));
    }

    [DovrexDecision(recent_event_and_dec_counter: 5, repeat_interval: 5)]
    bool? driver_skimming_review()
    {
        if (condition_enable)
            return IsDamMap;
        // Nothing is drawn here: the result is due as soon as more than a year of turns has passed
        // since drivers_suspicion was last decided.
        if (condition_global)
            return NeedsConvoys
                && HasInvestigatedDrivers
                && Turn - LastDecisionMade(nameof(drivers_suspicion)) > Simulator.TurnsPerYear;
        if (valid_check)
            return NeedsConvoys;
        if (!present_decision)
            return null;

        float skimmedShare = Rand.Float(0.35f, 0.45f);
        // The expansion normally requires the recruitment, so 4 only applies to scenarios that have changed that.
        int costDivisor =
            techs.IsApplied("local_police_recruitment") ? 2
            : techs.IsApplied("local_police_expansion") ? 4
            : 1;
        // Integer division rounds down: a draw of 7 costs 3 with a divisor of 2, and 1 with a
        // divisor of 4.
        int safeguardCost = Rand1.Int(6, 10) / costDivisor;
        // Happens before the answer, so arrests and safeguards leave the shortage at 0 and only
        // the deal sets a new one. Doing it twice changes nothing, so it needs no test of
        // isRestored.
        global.convoy_supplies_missing_mod = 0;
        // Sets only the handler, because the halt itself dates from the investigation. If the
        // question is dropped, the convoys can still move again.
        decision.whenDropped = LiftConvoyHalt;
        Present(
            "Convoy drivers responsible for missing materials",
            "A recent investigation has revealed that Convoy drivers are stealing materials from their trucks to sell on the black market. What should {operation} do?",
            "convoy"
        );
        AddOption(
            "arrest",
            outcome =>
            {
                Describe("Arrest Them", "Arrest the drivers responsible.\nFewer trucks in Convoys going forwards.");
                if (!outcome)
                    return;
                Good("Arrest Them", "Arrested the drivers responsible.\nFewer trucks in Convoys going forwards.");
                // Lasting and cumulative: reducing the convoys in heavy_truck_disruption takes
                // away another truck from the same field.
                global.convoy_num_trucks_mod -= 1;
                LiftConvoyHalt();
            }
        );
        AddOption(
            "safeguard",
            outcome =>
            {
                dollar_funds_check(safeguardCost);
                Describe(
                    "Implement Safeguards",
                    "Implement security safeguards to ensure no more materials can be stolen.\nCosts ${0}.",
                    safeguardCost
                );
                if (!outcome)
                    return;
                Good(
                    "Implement Safeguards",
                    "Implement security safeguards to ensure no more materials can be stolen."
                );
                global.dollar_currency -= safeguardCost;
                LiftConvoyHalt();
            }
        );
        AddOption(
            "get_involved",
            outcome =>
            {
                Describe(
                    "Make a Deal",
                    "Look the other way in return for a cut of the proceeds.\n{operation} receives $2 every time a Convoy arrives at the dam site.\n{0:P0} of Convoy materials will go missing.",
                    skimmedShare
                );
                if (!outcome)
                    return;
                Neutral(
                    "Make a Deal",
                    "Looking the other way in return for a cut of the proceeds.\n{operation} receives $2 every time a Convoy arrives at the dam site.\n{0:P0} of Convoy materials will go missing.",
                    skimmedShare
                );
                // Stands after the test of outcome, so the description of the deal does not
                // mention the corruption.
                corruption_increase(outcome, corruption_high, 1);
                global.convoy_skimming_supplies = true;
                // Replaces the 0 set during the presentation with the share that the player was
                // shown, between 0.35 and 0.45.
                global.convoy_supplies_missing_mod = skimmedShare;
                LiftConvoyHalt();
            }
        );
        return null;
    }

    [DovrexDecision(recent_event_and_dec_counter: 5, mutex: "narrative", mutex_speed_mod: 1.5f)]
    bool? heavy_truck_disruption()
    {
        if (condition_enable)
            return IsDamMap;
        if (condition_global)
            return global.lip_started
                && global.convoy_num_arrived > 1
                && Utils.Chance(0.007f)
                && RollForStory()
                && NeedsConvoys;
        // The complaint needs a convoy in the zone at that moment, and the zone must be urban and
        // free of insurgents.
        if (condition_local)
            return IsFreeOfInsurgents && here.tokens.HasToken<Convoy>() && IsUrban;
        if (!present_decision)
            return null;

        int compensation = 8 + Rand1.Int(0, 2);
        Present(
            "Convoys causing complaints",
            "Locals report that repeated Convoys are causing significant road and property damage. What should {operation} do?",
            "dam"
        );
        AddOption(
            "less_trucks",
            outcome =>
            {
                // The text and the effect both use support_high, so a change to that constant
                // keeps them in step.
                Describe("Reduce Convoy Size", "Limit the number of trucks in Convoys.\n{0}.", support_high);
                if (!outcome)
                    return;
                Good("Reduce Convoy Size", "Limited the number of trucks in Convoys.\n{0}.", support_high);
                // Only lasts until the next turn, which resets gov_perception to gov_perception_max.
                global.gov_perception += support_high.value;
                global.convoy_num_trucks_mod -= 1;
            }
        );
        AddOption(
            "slow_partial",
            outcome =>
            {
                Describe("Limit Speeds", "Order Convoys to drive slowly when in urbans zones.\n{0}.", support_medium);
                if (!outcome)
                    return;
                Good("Limit Speeds", "Ordered Convoys to drive slowly when in urbans zones.\n{0}.", support_medium);
                global.gov_perception += support_medium.value;
                // Subtracts instead of setting a value, so the result depends on the speed before:
                // 1 would become 0.4. Unlike the gain in support, this is not undone by the reset
                // on the next turn described above.
                global.convoy_urban_speed_perc -= 0.6f;
            }
        );
        AddOption(
            "pay_off",
            outcome =>
            {
                dollar_funds_check(compensation);
                Describe("Compensate", "Provide funds to pay for damage caused.\nCosts ${0}.", compensation);
                if (outcome)
                {
                    Neutral("Compensate", "Provide funds to pay for damage caused.");
                    global.dollar_currency -= compensation;
                }
                // Stands outside the test of outcome, so the risk of corruption is also handled
                // while the option is only being described.
                corruption_increase(outcome, corruption_low, 0.4f);
            }
        );
        return null;
    }
}
