/*
 * Handles fish that cannot pass the dam, a dam close to collapse and a power cut at its building
 * site. The decisions are enabled only where IsDamMap holds, and draw prices and durations before
 * the options capture them. Convoys are held back in two ways: convoy_force_stop halts them while
 * a question is open, and convoy_delay_count puts off the next one by a number of turns. Code that
 * sets the halt must see to it that an answer lifts it, and whenDropped does so if the question is
 * dropped.
 */
namespace vantor.game;

// Decisions about problems at the dam.
public partial class GameDecisions
{
    bool IsDamMap => world.launchdata.meta == Launcher.AzureDam;
    /// <summary>
    /// Serves as a condition and, in several decisions, again as valid_check, so that a question
    /// about convoys does not outlive the need for them.
    /// </summary>
    bool NeedsConvoys => global.lip_num_needing_convoy > 0;
    bool IsFreeOfInsurgents => !local.rebels_present && !local.zone_rebel_control;

    /// <summary>
    /// Rounds up, so a month that has only begun counts in full. If a month had 6 turns, 40 turns
    /// would be 6.67 months and shown as 7. The cast keeps integer division from cutting off the
    /// fraction before the rounding.
    /// </summary>
    static int MonthsOf(int turns) => Maths.CeilToInt((float)turns / Simulator.TurnsPerMonth);

    /// <summary>
    /// Call this while presenting a decision, since it attaches the handler to the current one.
    /// Without the handler, a question that disappears unanswered would leave the convoys halted.
    /// </summary>
    void HaltConvoysUntilAnswered()
    {
        global.convoy_force_stop = true;
        decision.whenDropped = LiftConvoyHalt;
    }

    /// <summary>
    /// Leaves convoy_delay_count alone, so a delay still applies after the halt has ended. There is
    /// one flag for all callers and no count, so this also ends a halt that another decision has
    /// set.
    /// </summary>
    void LiftConvoyHalt() => global.convoy_force_stop = false;

    /// <summary>Delays the next convoy by a number of turns, even if it is already overdue.</summary>
    void DelayConvoys(int turns) => global.convoy_delay_count = turns + Math.Max(0, global.convoy_turns_until_spawn);

    [DovrexDecision(recent_event_and_dec_counter: 5, mutex: "narrative", mutex_speed_mod: 1.5f)]
    bool? wildlife_impacted()
    {
        if (condition_enable)
            return IsDamMap;
        // The draw is made only once the work has started and at least three convoys have arrived.
        // The pattern also covers a missing dam: it simply fails, as it does for a health below
        // 0.8.
        if (condition_global)
            return global.lip_started
                && global.convoy_num_arrived > 2
                && Utils.Chance(0.01f)
                && RollForStory()
                && global.stability_perc >= 0.1f
                && world.tokens.GetToken<Dam>() is { health: >= 0.8f };
        if (condition_local)
            return here.tags.Contains("lip");
        if (!present_decision)
            return null;

        // Drawn outside the options, which capture the values. Drawing inside them would give new
        // numbers on each call, and the amounts applied could differ from those described.
        int cannonCost = 6 + Rand1.Int(0, 2);
        int acclaim = 2 + Rand1.Int(0, 1);
        int profit = 6 + Rand1.Int(0, 2);
        int outcry = 2 + Rand1.Int(0, 2);
        Present(
            "Marine Conservatists Request {operation} Aid",
            "Conservationists are concerned about the dam's effect on fish migration routes and suggest that {operation} funds efforts to protect the fish. What should {operation} do?",
            "dam"
        );
        AddOption(
            "fish_cannon",
            outcome =>
            {
                dollar_funds_check(cannonCost);
                Describe(
                    "Protect Fish",
                    "Fund a fish cannon upgrade to the dam, allowing fish to migrate upstream.\nCosts ${0}.\nGain {1} Reputation.",
                    cannonCost,
                    acclaim
                );
                if (!outcome)
                    return;
                Good(
                    "Fish Cannon Installed",
                    "Fish can now migrate upstream over the dam.\nGain {0} Reputation.",
                    acclaim
                );
                // Adds the same reputation that the text promises. The threat in convoy_damage
                // takes its price from this field.
                global.auth_change_other += acclaim;
                global.dollar_currency -= cannonCost;
                world.achievements.Unlock(Achievement.flying_fish);
            }
        );
        AddOption(
            "cut_corners",
            outcome =>
            {
                Describe(
                    "Harvest Fish",
                    "Allow companies to intensively fish the river and take a cut of the profits.\nGain ${0}.",
                    profit
                );
                if (!outcome)
                    return;
                Neutral(
                    "Harvest Fish",
                    "Allowed companies to intensively fish the river and took a cut of the profits."
                );
                global.dollar_currency += profit;
                // Reached only when the option is carried out, so the description speaks of the
                // profit alone. In do_nothing, the same call stands outside the test and runs for
                // the description too.
                bad_international_pr(outcome, 1, outcry);
            }
        );
        AddOption(
            "do_nothing",
            outcome =>
            {
                Describe("Ignore Concerns", "Ignore the Marine Conservation report.");
                if (outcome)
                    Neutral("Ignore Concerns", "Ignored the Marine Conservation report.");
                bad_international_pr(outcome, 0.5f, 2);
            }
        );
        return null;
    }

    /// <summary>
    /// There is no branch for condition_global, so that question falls through to the test of
    /// present_decision and gets null.
    /// </summary>
    [DovrexDecision]
    bool? dam_emergency_repairs()
    {
        // After a repair, the dam does not decay for 15 turns. Counting from 6 leaves only 9 of them after an emergency
        // repair, even the expensive one.
        const int turnsSincePatch = 6;
        if (condition_enable)
            return IsDamMap;
        // The pattern fails if the dam, its zone or the simulation is missing, and names site and
        // dam for the tests after it. A site with rebel_rebel at 2 passes only if it has soldiers.
        // The draw comes before the test of health, so it is made for a sound dam too, and moving
        // it would shift later random numbers. The last tests ask for a health of at most 0.05 and
        // a repair counter of at least 21.
        if (condition_local)
            return here.tags.Contains("lip")
                && world.tokens.GetToken<Dam>() is { zone.simulation: { } site } dam
                && (site.rebel_rebel < 1 || site.num_soldiers > 0)
                && Utils.Chance(0.3f * global.generic_difficulty_prob_mod)
                && dam.health <= 0.05f
                && global.lip_turns_since_last_repaired > 20;
        if (valid_check)
            return NeedsConvoys;
        if (!present_decision)
            return null;

        int smallCost = Rand1.Int(3, 5);
        int largeCost = Rand1.Int(10, 18);
        Present(
            "Dam needs emergency repairs",
            "The dam is in a critical state and is in need of immediate repairs to prevent collapse. What should {operation} do?",
            "dam"
        );
        AddOption(
            "emergency_nothing",
            outcome =>
            {
                Describe("Ignore", "Emergency repairs will not be carried out.");
                if (outcome)
                    Bad(
                        "Ignore",
                        "Emergency repairs will not be carried out. Warning: the dam will collapse without immediate action."
                    );
            }
        );
        AddOption(
            "emergency_small_fund",
            outcome =>
            {
                dollar_funds_check(smallCost);
                Describe(
                    "Temporary Repairs",
                    "Fund small scale temporary repairs to prevent the dam's immediate collapse.\nCosts ${0}.",
                    smallCost
                );
                if (!outcome)
                    return;
                Neutral(
                    "Temporary Repairs",
                    "Funded small scale temporary repairs to prevent the dam's immediate collapse."
                );
                // Pays for time only: the health of the dam stays as it was. The counter drops
                // from above 20 to 6, so it has to rise by 15 before the condition of this
                // decision can hold again.
                global.dollar_currency -= smallCost;
                global.lip_turns_since_last_repaired = turnsSincePatch;
            }
        );
        AddOption(
            "emergency_large_fund",
            outcome =>
            {
                dollar_funds_check(largeCost);
                Describe(
                    "Permanant Fixes",
                    "Fund large scale emergency work to restore the dam.\nCosts ${0}.",
                    largeCost
                );
                if (!outcome)
                    return;
                Good("Permanant Fixes", "Funded large scale emergency work to restore the dam.");
                global.dollar_currency -= largeCost;
                if (world.tokens.GetToken<Infrastructure>() is not { } project)
                {
                    Log.Debug("Failed to heal dam");
                    return;
                }
                // The price also sets how much is healed: 10 gives 0.05 and 14 gives 0.07.
                // Dividing by an integer 200 would always give 0 at these prices.
                project.Heal(largeCost / 200f);
                global.lip_turns_since_last_repaired = turnsSincePatch;
            }
        );
        return null;
    }

    [DovrexDecision(recent_event_and_dec_counter: 5, mutex: "narrative", mutex_speed_mod: 1.5f)]
    bool? construction_blackout()
    {
        if (condition_enable)
            return IsDamMap;
        // RollForStory is called before stability is tested, so it also runs in a region that then
        // turns out to be too unstable.
        if (condition_global)
            return global.lip_started
                && global.convoy_num_arrived > 1
                && Utils.Chance(0.01f)
                && RollForStory()
                && global.stability_perc >= 0.2f;
        if (condition_local)
            return here.tags.Contains("lip") && IsFreeOfInsurgents && NeedsConvoys;
        if (!present_decision)
            return null;

        // The slow repair centres on twice the time of the quick one. That is the price of the
        // option that costs no money.
        int quickTurns = 40 + Rand1.Int(-5, 5);
        int slowTurns = 80 + Rand1.Int(-8, 8);
        // The convoys stand still from here until an answer. All three options lift the halt when
        // they are carried out, and a new option must do the same or the convoys would stay
        // stopped.
        HaltConvoysUntilAnswered();
        int overtimeCost = 7 + Rand1.Int(0, 2);
        Present(
            "Dam site power outage",
            "An electrical surge has stopped the restoration work and left the workers without power. Convoys will be paused until power is restored. What should {operation} do?",
            "dam"
        );
        AddOption(
            "fix",
            outcome =>
            {
                // Locking does not end the method, so a locked option still goes on to its
                // description and the player can read what the initiative would make possible.
                if (!techs.IsApplied("electricity_1"))
                {
                    Lock(
                        "Electricity 1 needed",
                        "{operation} needs the Electricity 1 Initiative to choose this option."
                    );
                    SayWhereToFund("electricity_1");
                }
                Describe(
                    "Provide Generators",
                    "Dispatch spare generators to instantly restore power.\nConvoys resume immediately."
                );
                if (!outcome)
                    return;
                Good(
                    "Provide Generators",
                    "Dispatched spare generators to instantly restore power.\nConvoys resume immediately."
                );
                // Without a call to DelayConvoys, only the time already left until the next convoy
                // remains.
                LiftConvoyHalt();
            }
        );
        AddOption(
            "fund",
            outcome =>
            {
                dollar_funds_check(overtimeCost);
                Describe(
                    "Overtime Shifts",
                    "Enforce overtime so workers can restore power quickly.\nCosts ${0}.\nConvoys resume in {1} months.",
                    overtimeCost,
                    MonthsOf(quickTurns)
                );
                if (!outcome)
                    return;
                Good(
                    "Overtime Shifts",
                    "Enforced overtime so workers can restore power quickly.\nConvoys resume in {0} months.",
                    MonthsOf(quickTurns)
                );
                global.dollar_currency -= overtimeCost;
                // Overwrites an earlier delay instead of adding to it, but keeps the turns left
                // until the next convoy: 40 turns with 7 left make 47, and with -3 left they make
                // 40. Once the halt is lifted, this delay is what holds the convoys back.
                DelayConvoys(quickTurns);
                LiftConvoyHalt();
            }
        );
        AddOption(
            "do_nothing",
            outcome =>
            {
                const string slowly = "Workers will restore power slowly.\nConvoys resume in {0} months.";
                Describe("Standard Shifts", slowly, MonthsOf(slowTurns));
                if (!outcome)
                    return;
                Bad("Ignore", slowly, MonthsOf(slowTurns));
                DelayConvoys(slowTurns);
                LiftConvoyHalt();
            }
        );
        return null;
    }
}
