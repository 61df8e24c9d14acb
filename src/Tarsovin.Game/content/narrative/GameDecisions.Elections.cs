/*
 * Lets the player plan elections for the region and then hold, limit or postpone them. Each
 * decision method is entered in phases: a condition phase returns a bool, while the
 * present_decision phase shows the text, adds the options and returns null. The option callbacks
 * take outcome: with false they only go through the checks, the description and the risk, and with
 * true they also change global. The two decisions are joined by global.election_count_down, which
 * the first one sets and the second one waits on. global.election_disrupt_count carries the memory
 * of poor votes forward and makes later ones costlier.
 */
namespace vantor.game;

// After the first elections, they are repeated for the rest of the game, because every answer restarts the countdown.
public partial class GameDecisions
{
    /// <summary>
    /// Assigned after a full, limited or disrupted vote. It must stay above 1, because
    /// elections_held fires at exactly 1.
    /// </summary>
    const int TurnsBetweenElections = 240;

    /// <summary>
    /// The condition needs an 8% roll, the democratic_transition tech and a zero count for both
    /// planning options. Choosing either plan therefore ends this decision for good, while "delay"
    /// leaves it able to return.
    /// </summary>
    [DovrexDecision(maxfire: -1, recent_event_and_dec_counter: 7, repeat_interval: 100)]
    bool? democracy_begin()
    {
        if (condition_global)
        {
            return Utils.Chance(0.08f)
                && techs.IsApplied("democratic_transition")
                && DecisionOption(nameof(democracy_begin), "imp_dem_system") == 0
                && DecisionOption(nameof(democracy_begin), "imp_dem_system_rush") == 0;
        }
        // After a peace deal, the elections would never be held.
        if (valid_check)
            return !global.peace_complete;
        if (!present_decision)
            return null;

        Present(
            "How should we prepare for democratic elections?",
            "Successfully held elections would significantly increase {operation_s} Reputation but ensuring security could be difficult. How should {operation} proceed?",
            "news"
        );
        // Rolled outside the callbacks, so an option describes and charges the same price however
        // often its callback runs. A roll of 5 makes planning cost 11 and rushing cost 19.
        int randomRange = Rand1.Int(0, 5);
        AddOption(
            "imp_dem_system",
            outcome =>
            {
                const int gain = 2;
                int cost = randomRange + 6;
                dollar_funds_check(cost);
                Describe(
                    "Plan elections",
                    "Begin preparations for free elections in the region in three years.\nGain {1} Reputation.\nCosts ${0}.",
                    cost,
                    gain
                );
                if (!outcome)
                    return;
                // Placeholders follow the arguments of their own call: gain is {1} in the
                // description, after cost, but {0} here.
                Neutral(
                    "Plan democratic elections",
                    "Your team announces that elections will take place in 3 years.\nGain {0} Reputation.",
                    gain
                );
                // The three years in the text are 120 here, and the one year of the rushed option
                // is 40.
                global.election_count_down = 120;
                global.auth_change_other += gain;
                global.dollar_currency -= cost;
            }
        );
        AddOption(
            "imp_dem_system_rush",
            outcome =>
            {
                const int gain = 3;
                int cost = randomRange + 14;
                dollar_funds_check(cost);
                Describe(
                    "Prioritise elections",
                    "Rush preparations for free elections in the region within one year.\nGain {1} Reputation.\nCosts ${0}.",
                    cost,
                    gain
                );
                if (!outcome)
                    return;
                Neutral(
                    "Prioritise democratic elections",
                    "Your team announces that elections will take place within one year.\nGain {0} Reputation.",
                    gain
                );
                global.election_count_down = 40;
                global.auth_change_other += gain;
                global.dollar_currency -= cost;
            }
        );
        AddOption(
            "delay",
            outcome =>
            {
                const string excuse =
                    "Security concerns and limited resources available mean that democratic elections are not viable at the moment.\nLose {0} Reputation.";
                // Postponing gets dearer with use: 2 Reputation with no earlier delay, 5 after
                // three of them.
                int cost = 2 + TimesChosen("delay");

                // There must always be an option that the player can afford, and planning elections costs at most this.
                const int highestPlanCost = 11;
                // With 11 dollars or less the check is skipped, but the Reputation is still lost
                // when the option is chosen.
                if (global.dollar_currency > highestPlanCost)
                    reputation_funds_check(cost);
                Describe("Postpone elections", excuse, cost);
                if (!outcome)
                    return;
                Neutral("Postpone elections", excuse, cost);
                global.auth_change_other -= cost;
            }
        );
        return null;
    }

    [DovrexDecision(maxfire: -1, recent_event_and_dec_counter: 6, repeat_interval: 1)]
    bool? elections_held()
    {
        if (condition_global)
            return global.election_count_down == 1;
        if (!present_decision)
            return null;

        // Clearing the countdown before the options are added makes the condition above false
        // again. Each option's outcome then writes a new value, and "delay_election" does so by
        // adding to this -1.
        global.election_count_down = -1;
        Present(
            "Democratic elections due to begin",
            "A successfully run election will give a big boost to your Support Level and Reputation. However, Insurgents have threatened to disrupt the voting and a failed election would have severe consequences. How should {operation} proceed?",
            "news"
        );
        // Both numbers are fixed before the answer, so a disruption in this vote only raises the
        // loss of a later one. With election_disrupt_count at 2 the loss is 9 + 4 * 2 = 17. The
        // gain is 5 at first, 2 after three full elections, and never below 1.
        float authority_loss = 9 + 4 * global.election_disrupt_count;
        float election_gain = Math.Max(1, 5 - TimesChosen("hold_elections"));

        AddOption("hold_elections", outcome => HoldFullElections(outcome, election_gain, authority_loss));
        AddOption("secure area only", outcome => HoldLimitedElections(outcome, authority_loss));
        AddOption(
            "delay_election",
            outcome =>
            {
                const int cost = 2;
                reputation_funds_check(cost);
                Describe(
                    "Delay elections",
                    "Postpone the elections by a year to give the security situation a chance to improve.\nLose {0} Reputation.",
                    cost
                );
                if (!outcome)
                    return;
                Neutral(
                    "Delayed for security reasons",
                    "Postpone the elections until the region is more stable.\nLose {0} Reputation.",
                    cost
                );
                // Adds to the -1 set when the decision opened, so the countdown becomes 69.
                global.election_count_down += 70;
                global.auth_change_other -= cost;
            }
        );
        return null;
    }

    /// <summary>
    /// With 75% of the population in secure zones this is 0.25. Both kinds of election use it as a
    /// risk.
    /// </summary>
    float ShareOfVotersAtRisk => 1 - global.election_secure_zone_population / global.total_population;

    void HoldFullElections(bool outcome, float gain, float lossIfDisrupted)
    {
        Describe(
            "Full elections",
            "Meet {operation} commitments to roll out democracy across the whole region.\nGain {0} Reputation.",
            gain
        );
        // Contested zones weigh as much as controlled ones. The cast comes before the division to
        // keep the fraction: 3 such zones out of 12 give 0.25, and 0.4 of voters at risk brings
        // the total to 0.65.
        float insurgentZones =
            (float)(global.num_zone_rebels_contesting + global.num_zone_rebel_control) / global.num_zones;
        // DisruptElection doesn't look at outcome, so this relies on Risk being true only once the
        // option is really chosen.
        if (Risk(outcome, insurgentZones + ShareOfVotersAtRisk, "{0} Insurgents will disrupt election."))
        {
            DisruptElection("Insurgents disrupts election", lossIfDisrupted);
        }
        else if (outcome)
        {
            Neutral(
                "Elections held",
                "The elections were held without serious disruption from the Insurgents. Gain {0} Reputation",
                gain
            );
            global.election_count_down = TurnsBetweenElections;
            global.auth_change_other += gain;
            App.sharedSettings.cloud.elections_held++;
            // Unlocked here and not through AddOption, so that a disrupted vote doesn't earn it.
            world.achievements.Unlock(Achievement.hold_elections);
        }
    }

    /// <summary>
    /// Trades Reputation for a lower risk: zones with rebels are left out of the chance. The price
    /// is paid only if the vote goes ahead; a disruption takes lossIfDisrupted instead.
    /// </summary>
    void HoldLimitedElections(bool outcome, float lossIfDisrupted)
    {
        int cost = global.election_disrupt_count + 1;
        reputation_funds_check(cost);
        Describe(
            "Limited elections",
            "Elections held in secure areas only but makes {operation} appear weak.\nLose {0} Reputation.",
            cost
        );
        if (Risk(outcome, ShareOfVotersAtRisk, "{0} Insurgents disrupt the election."))
        {
            DisruptElection("Insurgents disrupt election", lossIfDisrupted);
        }
        else if (outcome)
        {
            Bad(
                "Limited elections held",
                "Elections held in secure areas only but this makes {operation} appear weak.\nLose {0} Reputation",
                cost
            );
            // A limited vote counts as a mark against the player even when it succeeds, so the
            // next one costs 1 more and a later disruption 4 more.
            global.election_disrupt_count++;
            global.election_count_down = TurnsBetweenElections;
            App.sharedSettings.cloud.elections_held++;
            global.auth_change_other -= cost;
        }
    }

    /// <summary>
    /// Shared bad ending of both kinds of election. It applies its effects at once, so call it only
    /// when the outcome is real.
    /// </summary>
    void DisruptElection(string title, float loss)
    {
        global.auth_change_other -= loss;
        Bad(
            title,
            "A lack of security has enabled Insurgents to disrupt the election process with co-ordinated attacks and voter strong-arming.\nLose {0} Reputation.",
            loss
        );
        global.election_count_down = TurnsBetweenElections;
        global.election_disrupt_count++;
    }
}
