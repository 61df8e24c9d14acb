/*
 * Handles the coalition pulling a unit out or proposing a surge, and the replacement of a
 * destroyed national unit. The first two stories are linked: a surge that has already fired rules
 * out the withdrawal story, and IsCoalitionWithdrawing holds the surge back until the player has
 * refused the withdrawal or a replacement has come. Giving up a unit goes through
 * GiveUpCoalitionUnit, which sets the turn for reinforcements, and negotiating may then bring that
 * turn forward. New units enter as trainees through world.deployment.
 */
namespace vantor.game;

// Decisions about units that the coalition withdraws or offers, and about national units that were lost.
public partial class GameDecisions
{
    [NarrativeDecision(token: "int_soldier")]
    bool? iraq_military_resources()
    {
        if (condition_global)
        {
            int units = global.total_int_soldiers;
            // The value grows with the square of the unit count: 2 units give 0.32, 3 give 0.72,
            // and 4 give 1.28, which is past certainty. A single unit is never asked for, because
            // of the later test.
            return Utils.Chance(0.08f * units * units)
                && world.gameEvents.EventFired("military_resource_narrative")
                && units > 1
                && NumFired(nameof(surge_happening)) < 1;
        }
        // Weaker than the global condition, which wants two units: once the story has been chosen,
        // one remaining unit is enough for it to make sense.
        if (valid_check)
            return global.total_int_soldiers > 0;
        if (!present_decision)
            return null;

        Present(
            "Coalition to withdraw soldiers",
            "The Coalition urgently requires more forces to help deal with a war in another country, and plans to withdraw one of their soldier units from the region. They say they will provide a replacement as soon as they can. How should {operation} respond?",
            "intsoldiers"
        );
        // IsCoalitionWithdrawing looks this option up by its key, so renaming it here alone would
        // break that lookup.
        AddOption(
            "refuse_withdrawal",
            outcome =>
            {
                // Worked out inside the callback, so it follows the current number of units, for
                // example 3 units cost 8. That is fine for a fixed formula, whereas a random cost
                // would have to be drawn outside.
                int cost = global.total_int_soldiers + 5;
                reputation_funds_check(cost);
                Describe("Prevent", "Prevent Coalition from withdrawing its soldiers.\nLose {0} Reputation.", cost);
                if (!outcome)
                    return;
                Neutral(
                    "Soldiers kept",
                    "Prevented Coalition from withdrawing its soldiers.\nLose {0} Reputation.",
                    cost
                );
                // The price is booked as a change in auth_change_other and not taken from
                // global.authority directly.
                global.auth_change_other -= cost;
            }
        );
        AddOption(
            Achievement.desert_storm,
            "allow_withdrawal",
            outcome =>
            {
                Describe("Allow", "Accept the temporary withdrawal of a Coalition Soldier unit.");
                if (outcome)
                    GiveUpCoalitionUnit();
            }
        );
        AddOption("negotiate", NegotiateWithdrawal);
        return null;
    }

    /// <summary>
    /// Gives up the unit first and then makes three independent checks, so compensation, a quick
    /// replacement and anger can all follow from one attempt. There is no early return, because
    /// Hope and Risk are also called with outcome false.
    /// </summary>
    void NegotiateWithdrawal(bool outcome)
    {
        Describe(
            "Negotiate",
            "Explain to the Coalition how damaging it is to lose the Soldier unit and request special treatment."
        );
        // The && keeps the unit in place while the option is only being described, and the result
        // records whether one really left.
        bool wasWithdrawn = outcome && GiveUpCoalitionUnit();

        // Better stability lowers the hope of money: an average of 0.2 gives 0.6, and from 0.5
        // upwards the value is zero or less.
        if (Hope(outcome, 1 - 2 * global.average_zone_stability_progress, "{0} Compensation."))
        {
            Good(
                "Compensation provided",
                "The Coalition apologises for the inconvenience and makes additional funds available."
            );
            global.dollar_currency += Rand1.Int(7, 12);
        }
        // Falls by 0.1 for each national unit, so 3 units give 0.4 and 7 or more leave nothing to
        // hope for.
        if (Hope(outcome, 0.7f - 0.1f * global.total_nat_soldiers, "{0} Rapid replacement."))
        {
            Good(
                "Rapid replacement agreed",
                "The Coalition agrees to prioritise the replacement of the withdrawn Soldier unit."
            );
            // Replaces the wait of 50 to 70 turns set by GiveUpCoalitionUnit, so it has to run
            // after that call. If no unit left, there is nothing to replace and the turn stays
            // untouched.
            if (wasWithdrawn)
                global.reenforcements_available_turn = Turn + Rand.Int(25, 35);
        }
        // Coalition units count by their square: 4 national and 3 coalition units make 4 + 9 = 13,
        // a risk of 0.65. A size of 20 brings it to 1.
        int forceSize = global.total_nat_soldiers + global.total_int_soldiers * global.total_int_soldiers;
        if (Risk(outcome, 0.05f * forceSize, "{0} Angers Coalition forces."))
        {
            Bad(
                "Coalition angered",
                "They feel {operation} is being ungrateful and failing to understand the situation they are in.\nLose 5 Reputation."
            );
            global.auth_change_other -= 5;
        }
    }

    /// <summary>Returns false if there was no unit to give up.</summary>
    bool GiveUpCoalitionUnit()
    {
        Bad("Soldier Withdrawn", "Coalition Soldier unit withdraws temporarily.");
        // With no soldier to withdraw, the method stops before it touches the reinforcement turn.
        if (world.GetForcedWithdrawableSoldier<IntSoldier>() is not { } soldier)
            return false;

        global.reenforcements_available_turn = Turn + Rand.Int(50, 70);
        // Clears the int_soldier_withdraw decision tied to this soldier while the unit is still in
        // place, and only then withdraws it.
        RemoveEngagedWithdrawalDecision(soldier, nameof(int_soldier_withdraw));
        soldier.Withdraw();
        return true;
    }

    [DovrexDecision(recent_event_and_dec_counter: 5)]
    bool? surge_happening()
    {
        if (condition_global)
        {
            // Low authority makes a surge likelier: the last factor is 2 at authority 0 and 1 at
            // 20, and from 30 upwards the story is ruled out. The other two factors scale the
            // chance down, to nothing if either is zero.
            return global.authority < 30
                && !IsCoalitionWithdrawing
                && Utils.Chance(
                    global.second_chance_auth_perc * global.stability_perc * 0.01f * (2 - global.authority / 20)
                );
        }
        if (!present_decision)
            return null;

        Present(
            "Coalition proposes military surge",
            "The Coalition leader is preparing to do a large, time-limited military surge of forces in the region to try and stabilise it once and for all. What does {operation} actually want?",
            "unflag"
        );
        AddOption(
            "military_surge",
            outcome =>
            {
                Describe(
                    "{int_partner} Surge",
                    "Get 2 extra {int_partner} soldier units for deployment.\nAll {int_partner} soldiers will withdraw in two years' time."
                );
                if (!outcome)
                    return;
                Good(
                    "{int_partner} Surge begins ",
                    "{operation} gains significant short term military resources. Make the most of them as all {int_partner} soldiers will automatically withdraw in two years..."
                );
                world.deployment.SpawnTrainee(2, Partisan.International, 2 * global.int_soldier_train_time);
                // Stores the turn on which the promised two years end, counted from the moment of
                // choice. The text shown to the player names the same period, so change both
                // together.
                global.velmor_surge_turn = Turn + 2 * Simulator.TurnsPerYear;
                // The achievement is withheld in the tutorial and while any cheat is active, but
                // the surge itself goes ahead.
                if (!world.tutorial.isEnabled && world.cheats.NumItems == 0)
                    world.achievements.Unlock(Achievement.military_surge);
            }
        );
        AddOption(
            "afghan_surge",
            outcome =>
            {
                Describe(
                    "National Surge",
                    "Start to train two extra National soldier units for deployment in the future."
                );
                if (outcome)
                {
                    Good(
                        "National Soldiers training",
                        "{operation} given funding to start training two extra National soldier units."
                    );
                    // Training takes 0.8 of the usual time, rounded up to whole turns: 12 becomes
                    // 9.6 and then 10.
                    world.deployment.SpawnTrainee(
                        2,
                        Partisan.National,
                        Maths.CeilToInt(0.8f * global.nat_soldier_train_time)
                    );
                }
                // Called on the description run too, hence outside the if. Casual and Normal use
                // the medium level, and the remaining difficulties the very high one.
                corruption_increase(
                    outcome,
                    global.difficulty is Difficulty.Casual or Difficulty.Normal ? corruption_medium : corruption_vhigh,
                    1
                );
            }
        );
        AddOption(
            "civilian_boost",
            outcome =>
            {
                Describe(
                    "Civilian Surge",
                    "Request an extensive civilian development subsidy package.\nSignificantly increase Support Level.\nIncrease Inflation."
                );
                if (outcome)
                {
                    Neutral(
                        "Development Subsidies",
                        "Requested an extensive civilian development subsidy package.\nSignificantly increase Support Level.\nIncrease Inflation."
                    );
                    // Support and inflation both go up by 5, so the gain has its price even if the
                    // corruption below does not occur.
                    ShiftRegionSupport(5);
                    global.civ_temp_inflation += 5;
                }
                corruption_increase(outcome, corruption_low, 0.5f);
            }
        );
        return null;
    }

    // From the news of the other war until the player prevents a withdrawal, or until a replacement has arrived.
    bool IsCoalitionWithdrawing =>
        world.gameEvents.EventFired("military_resource_narrative")
        && DecisionOption(nameof(iraq_military_resources), "refuse_withdrawal") == 0
        && !world.gameEvents.EventFired("military_resource_replace");

    // The engine never chooses this decision. It is forced when insurgents destroy a national unit.
    [DovrexDecision(maxfire: -1)]
    bool? nat_soldier_down()
    {
        if (condition_global)
            return false;
        if (!present_decision)
            return null;

        Present(
            "National soldier has died",
            "A national soldier unit in {zone} has been overwhelmed by insurgent forces. How should we proceed?",
            "rebelsymbol"
        );
        AddOption(
            "fund_replacement",
            outcome =>
            {
                // A constant, unlike the drawn costs of other decisions, so it can live inside the
                // callback and still be the same on each run.
                const int cost = 6;
                Describe(
                    "Fund Recruitment",
                    "Fund the recruitment of new national soldiers.\nCosts {0}.",
                    Locale.Money(cost)
                );
                dollar_funds_check(cost);
                if (!outcome)
                    return;
                TrainReplacement();
                global.dollar_currency -= cost;
                Good("Soldier in training", "{operation} is training a new national soldier unit.");
            }
        );
        AddOption(
            "recruit_militia",
            outcome =>
            {
                Describe("Recruit Militia", "Recruit replacement soldiers from the militia of a local warlord ally.");
                if (outcome)
                {
                    TrainReplacement();
                    Good(
                        "Militia Recruited",
                        "{operation} is training local militia fighters to become a national soldier unit."
                    );
                }
                // The militia costs no dollars, and the price is this corruption check, at the
                // highest level used in this decision.
                corruption_increase(outcome, corruption_vhigh, 1);
            }
        );
        AddOption(
            "nothing_happens",
            outcome =>
            {
                Describe("Do nothing", "Accept the loss as a consequence of war.");
                if (outcome)
                    Bad("No replacement", "{operation} declines opportunity to replace lost national soldier.");
            }
        );
        return null;
    }

    /// <summary>
    /// Shared by the paid and the militia replacement, so both train for the full time and both
    /// raise corruption_max by 0.1. Two replacements add 0.2, as nothing here takes it back.
    /// </summary>
    void TrainReplacement()
    {
        world.deployment.SpawnTrainee(1, Partisan.National, global.nat_soldier_train_time);
        global.corruption_max += 0.1f;
    }
}
