/*
 * Asks the player what to do with a coalition or warlord militia unit whose tour is in question:
 * let it go, or keep it at a price. The decision methods are entered for one phase at a time, and
 * the phase flags pick the answer; in the presenting phase they take the unit from
 * decision.context and register options. An option callback run with outcome false only describes
 * and checks the option, with true it also applies the effects. Both decisions share SendHome,
 * while ExtendTour and KeepMilitiaHappy set a new withdraw_timer and raise the unit's
 * withdraw_extended_count, which feeds into the price of the next round.
 */
namespace vantor.game;

// Decisions about soldiers whose tour of duty ends. The unit itself forces the decision, and is stored as its context.
public partial class GameDecisions
{
    /// <summary>
    /// Both wordings carry a {0} that ExtendTour fills with the cost, as formatted money or as a
    /// bare Reputation figure, so an edited text needs the placeholder to show the price.
    /// </summary>
    static readonly TourExtension ShortExtension = new(
        "Short extension",
        "Short term extension",
        Length: 0.5f,
        BaseCost: 6,
        CostOfRepeat: 0.4f,
        CostOfLargeForce: 0.5f,
        ForMoney: new(
            "This unit will do one more tour of duty.\nCosts {0}.",
            "Extended this unit's tour of duty for {0}."
        ),
        ForReputation: new(
            "This unit will do one more tour of duty.\nLose {0} Reputation.",
            "Extended this unit's tour of duty.\nLose {0} Reputation."
        )
    );

    static readonly TourExtension LongExtension = new(
        "Long extension",
        "Long term extension",
        Length: 1,
        BaseCost: 10,
        CostOfRepeat: 0.6f,
        CostOfLargeForce: 1,
        ForMoney: new(
            "This unit will do two more tours of duty.\nCosts {0}.",
            "Extended this unit's tour of duty (x2) for {0}."
        ),
        ForReputation: new(
            "This unit will do two more tours of duty.\nLose {0} Reputation.",
            "Extended this unit's tour of duty (x2).\nLose {0} Reputation."
        )
    );

    [DovrexDecision(
        maxfire: 0,
        recent_event_and_dec_counter: 0,
        reset_event_counter: false,
        do_not_serialize: true,
        token: "int_soldier"
    )]
    bool? int_soldier_withdraw()
    {
        if (condition_global)
            return false;
        if (valid_check)
            return IsTourInQuestion;
        // The option callbacks below capture this soldier, so without a Soldier as context nothing
        // is presented at all.
        if (!present_decision || decision.context is not Soldier soldier)
            return null;

        // Two flags choose the text: whether extensions are paid in money or Reputation, and
        // whether this unit was extended before. Only the variants for an extended unit contain
        // {0}, so a first-time unit is not described as extended 0 times.
        string description = (global.extend_int_with_money, soldier.withdraw_extended_count > 0) switch
        {
            (true, true) =>
                "One of your Coalition soldier units has completed their tour in the region. We can extend their deployment, but this will annoy {operation_s} International partners and reduce your funds. They have been extended {0} times previously.",
            (true, false) =>
                "One of your Coalition soldier units has completed their tour in the region. We can extend their deployment, but this will annoy {operation_s} International partners and reduce your funds.",
            (false, true) =>
                "One of your Coalition soldier units has completed their tour in the region. We can extend their deployment, but this will annoy {operation_s} International partners and reduce your Reputation. They have been extended {0} times previously.",
            (false, false) =>
                "One of your Coalition soldier units has completed their tour in the region. We can extend their deployment, but this will annoy {operation_s} International partners and reduce your Reputation.",
        };
        Present("{int_partner} soldier tour of duty over", description, "intsoldiers", soldier.withdraw_extended_count);
        SetPosition(soldier);

        AddOption(
            "int_soldier_withdraw",
            outcome =>
            {
                Describe("Send Home", "Send this unit home.\nIncrease Support Level.\nBoost Insurgent morale.");
                if (!outcome)
                    return;
                Neutral("Soldiers withdrawn", "This unit sent home.\nIncrease Support Level.\nBoost Insurgent morale.");
                global.rebel_max_strength_local += 1;
                global.gov_perception_max += 0.5f;
                global.hostile_perception_max -= 0.8f;
                SendHome(soldier);
            }
        );
        AddOption("short term extension", outcome => ExtendTour(outcome, soldier, ShortExtension));
        AddOption("long term extension", outcome => ExtendTour(outcome, soldier, LongExtension));
        return null;
    }

    [DovrexDecision(
        maxfire: 0,
        recent_event_and_dec_counter: 0,
        reset_event_counter: false,
        do_not_serialize: true,
        token: "nat_soldier"
    )]
    bool? warlord_soldier_withdraw()
    {
        // The coalition decision refuses this check outright; here it passes while the warlord is
        // the partner.
        if (condition_global)
            return world.partner == Partner.Warlord;
        if (valid_check)
            return IsTourInQuestion;
        if (!present_decision || decision.context is not Soldier soldier)
            return null;

        Present(
            "Warlord National Soldier Unit restless",
            "The fighters from the Warlord's old militia are not satisfied with their regular salary and dislike the discipline required by the National army. How will {operation} respond?",
            "natsoldiers"
        );
        SetPosition(soldier);

        AddOption(
            "disband",
            outcome =>
            {
                Describe("Disband", "Remove 1 National Soldier unit");
                if (outcome)
                {
                    Neutral("National Soldiers disbanded", "One National soldier unit removed");
                    SendHome(soldier);
                }
                // Stands outside the outcome test and receives outcome itself, so it also runs
                // while the option is only described. The last argument grows with the times the
                // unit was kept before: a unit kept twice passes 3.
                generic_locals_join_insurgents(outcome, 1, soldier.withdraw_extended_count + 1);
            }
        );
        AddOption(
            "pay_off",
            outcome =>
            {
                const string bonusText = "Pay this unit a bonus. Keeps the soldiers happy for now...\nCosts ${0}.";
                // Starts at 6 and rises by one each time this unit is kept, by a bonus or by a
                // blind eye, since KeepMilitiaHappy raises the count for both. The callback
                // computes it anew on each run, and the count is only raised after the charge is
                // known.
                int cost = soldier.withdraw_extended_count + 6;
                dollar_funds_check(cost);
                Describe("Pay Bonus", bonusText, cost);
                if (!outcome)
                    return;
                Neutral("Pay Bonus", bonusText, cost);
                KeepMilitiaHappy(soldier);
                global.dollar_currency -= cost;
            }
        );
        AddOption(
            "unleash",
            outcome =>
            {
                const string blindEye =
                    "Temporarily ignore what this unit gets up to. Keeps the soldiers happy for now...";
                // Scales the side effects below with past use: three earlier choices pass 4 to the
                // protests and 0.3 to the insurgent call, while a count of zero passes 0 there.
                int earlier = TimesChosen("unleash");
                Describe("Turn a Blind Eye", blindEye);
                corruption_increase(outcome, corruption_high, 1);
                generic_regional_protests(outcome, 1, earlier + 1);
                generic_locals_join_insurgents(outcome, 0.1f * earlier, Rand1.Int(1, earlier));
                if (!outcome)
                    return;
                Neutral("Turn a Blind Eye", blindEye);
                KeepMilitiaHappy(soldier);
            }
        );
        return null;
    }

    /// <summary>
    /// A context that is null or not a Soldier fails the pattern and gives false, and Exists is
    /// only asked once the pattern has matched. A unit that is already leaving or staying for good
    /// therefore makes the decision invalid.
    /// </summary>
    bool IsTourInQuestion =>
        decision.context is Soldier { destroyAndDissipate: false, isWithdrawing: false, StaysForGood: false } soldier
        && soldier.Exists();

    // If the player answers before the deadline, the remaining turns are divided among the coalition units that stay.
    void SendHome(Soldier soldier)
    {
        // Leaves out the departing unit and units whose timer is not positive, so no time goes to
        // a unit without a running tour.
        var staying = world.tokens.GetTokens<IntSoldier>(other => other != soldier && other.withdraw_timer > 0);
        if (decision.timeleft > 0 && staying.Count > 0)
        {
            // The cast keeps the fraction so that the share can round up: 10 turns left among 3
            // units give 4 each, 12 in total. The Count test above prevents a division by zero.
            int share = Maths.CeilToInt((float)decision.timeleft / staying.Count);
            foreach (var other in staying)
                other.withdraw_timer += share;
            Log.Info("Gave {0} days extra withdraw_timer to {1} int_soldiers", share, staying.Count);
        }
        soldier.Withdraw();
    }

    /// <summary>
    /// Prices, describes and, if chosen, applies one extension. The cost is worked out on each run
    /// from counters that only change at the very end, so the description and the charge agree as
    /// long as the game state has not moved in between.
    /// </summary>
    void ExtendTour(bool outcome, Soldier soldier, TourExtension extension)
    {
        no_extend_check();
        // Grows with all extensions granted so far, with those of this unit, and with the number
        // of coalition units above two; Max stops a small force from earning a discount. For the
        // short extension, with 1 global and 1 own extension and 4 units, 1 + 0.4 + 1 = 2.4 rounds
        // to 2.
        int reluctance = Maths.RoundToInt(
            global.global_withdraw_extended_count
                + extension.CostOfRepeat * soldier.withdraw_extended_count
                + MathF.Max(0, extension.CostOfLargeForce * (global.total_int_soldiers - 2))
        );
        // Continuing that example with a modifier of 1, the cost is 2 + 6 = 8 Reputation, or 5 in
        // money after the reduction below.
        int cost = Maths.RoundToInt(global.int_withdraw_cost_mod * (reluctance + extension.BaseCost));
        float turns = extension.Length * global.coalition_deployment_time;
        CurrentOption.explanation = Text("Length: {0} month(s)", MonthsOf((int)turns));

        if (global.extend_int_with_money)
        {
            // Must come before the funds check, the texts and the charge, which all use the
            // reduced figure.
            cost -= 3;
            dollar_funds_check(cost);
            Describe(extension.Title, extension.ForMoney.Flavour, Locale.Money(cost));
            if (!outcome)
                return;
            Neutral(extension.ResultTitle, extension.ForMoney.Result, Locale.Money(cost));
            global.dollar_currency -= cost;
        }
        else
        {
            reputation_funds_check(cost);
            Describe(extension.Title, extension.ForReputation.Flavour, cost);
            if (!outcome)
                return;
            Neutral(extension.ResultTitle, extension.ForReputation.Result, cost);
            global.auth_change_maintenance -= cost;
        }

        // Adding the time left on the decision means that an early answer does not shorten the new
        // tour. The timer keeps the fraction of turns, which only the month text cuts off.
        soldier.withdraw_timer = decision.timeleft + turns;
        soldier.withdraw_extended_count++;
        // Counted for the whole force, so extending one unit also makes the others more expensive
        // to extend.
        global.global_withdraw_extended_count++;
    }

    /// <summary>
    /// Buys a randomly stretched tour of 1.1 to 1.2 deployment times on top of the time left. It
    /// leaves global_withdraw_extended_count alone, so militia units do not raise the price of
    /// coalition extensions.
    /// </summary>
    void KeepMilitiaHappy(Soldier soldier)
    {
        soldier.withdraw_timer = decision.timeleft + Rand.Float(1.1f, 1.2f) * global.warlord_deployment_time;
        soldier.withdraw_extended_count++;
    }

    /// <summary>
    /// Flavour is shown while the option is on offer, Result once it has been carried out.
    /// </summary>
    sealed record TourWording(string Flavour, string Result);

    /// <param name="Length">A share of <c>coalition_deployment_time</c>. The texts promise twice as much.</param>
    /// <param name="CostOfRepeat">For each earlier extension of the same unit.</param>
    /// <param name="CostOfLargeForce">For each coalition unit in the region after the second.</param>
    sealed record TourExtension(
        string Title,
        string ResultTitle,
        float Length,
        int BaseCost,
        float CostOfRepeat,
        float CostOfLargeForce,
        TourWording ForMoney,
        TourWording ForReputation
    );
}
