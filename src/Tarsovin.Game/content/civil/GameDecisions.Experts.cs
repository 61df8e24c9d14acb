/*
 * Lets the player hire, put off or refuse a new team after experts were killed. The state between
 * calls lies in global.expert_killed and global.expert_killed_turn_delay: condition_global reads
 * both, presenting clears the flag, and the delay option sets both again to bring the decision
 * back. Past choices matter too, as each earlier hire raises the price and a refusal ends the
 * matter for good.
 */
namespace vantor.game;

// The decision on whether to replace a lost team of experts.
public partial class GameDecisions
{
    [DovrexDecision(maxfire: -1, recent_event_and_dec_counter: 0)]
    bool? expert_ready()
    {
        if (condition_enable)
            return world.partner == Partner.DevelopmentDirector
                || global.IsScenario(MetaVariables.OfficialScenario.Omnigovernor);
        // There is no random roll: the decision is due as soon as the flag is set and the delay
        // has run out. The last test blocks it for good once reject_unit has been chosen.
        if (condition_global)
            return global.expert_killed
                && Turn >= global.expert_killed_turn_delay
                && DecisionOption(nameof(expert_ready), "reject_unit") < 1;
        if (!present_decision)
            return null;

        // Without this reset, the decision would come up a second time while it is open. If it comes from a save, the
        // reset was made before saving.
        if (!decision.isRestored)
            global.expert_killed = false;
        Present(
            "Replacement Experts available",
            "A new team of Experts have indicated that they would be prepared to deploy in the region. What will {operation} do?",
            "city"
        );
        int teamsReplaced = TimesChosen("buy_new_unit");
        // Each team hired before adds 6 dollars and 2 reputation. With a draw of 7 and two earlier
        // teams, the price is 19 dollars and 4 reputation; the first hire costs no reputation.
        int dollar_cost = Rand1.Int(5, 10) + 6 * teamsReplaced;
        int reputation_cost = 2 * teamsReplaced;
        // Grows by 10 with each firing of this decision: a draw of 3 at two firings gives 73
        // turns.
        int turn_delay = Rand.Int(0, 5) + 10 * NumFired(nameof(expert_ready)) + 50;
        AddOption(
            "buy_new_unit",
            outcome =>
            {
                reputation_funds_check(reputation_cost);
                dollar_funds_check(dollar_cost);
                OptionTitle("Hire Replacements");
                if (teamsReplaced == 0)
                    Flavour("Hire replacement Experts.\nCosts ${0}.", dollar_cost);
                else
                    Flavour(
                        "Hire the replacement Experts.\nHazard pay required as {0} teams of Experts have been killed previously.\nCosts ${1}.",
                        teamsReplaced,
                        dollar_cost
                    );
                WarnOfLoss(reputation_cost);
                if (!outcome)
                    return;
                Good("Replacements Hired", "Replacement Experts hired and available to deploy.");
                world.deployment.SpawnTrainee(1, Partisan.Expert, deployTurns: 5);
                global.dollar_currency -= dollar_cost;
                global.auth_change_other -= reputation_cost;
                global.expert_killed = false;
            }
        );
        AddOption(
            "delay_unit",
            outcome =>
            {
                Describe(
                    "Delay Decision",
                    "Replacement Experts aren't a priority currently.\n{operation} will decide again at a later date."
                );
                if (!outcome)
                    return;
                Neutral("Decision Delayed", "{operation} will decide again at a later date.");
                // The flag has to go back on, since presenting the decision cleared it and
                // condition_global would otherwise stay false. Chosen on turn 100 with a delay of
                // 73, the decision can return from turn 173.
                global.expert_killed_turn_delay = Turn + turn_delay;
                global.expert_killed = true;
            }
        );
        AddOption(
            "reject_unit",
            outcome =>
            {
                const string refusal = "Don't hire the replacement Experts.\nThis decision is final.";
                Describe("Reject", refusal);
                if (!outcome)
                    return;
                Bad("Reject", refusal);
                // Setting the flag doesn't bring the decision back, because condition_global also
                // demands that reject_unit was never chosen.
                global.expert_killed = true;
            }
        );
        return null;
    }
}
