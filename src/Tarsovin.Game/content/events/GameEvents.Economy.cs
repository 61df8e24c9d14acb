/*
 * Reports on corruption, inflation, debt and budget limits, and lets a charity complete civilian
 * initiatives for free. Each event method is entered in phases: under condition_global it compares
 * the global figures with thresholds, under outcome it shows its message, and otherwise it returns
 * null. Most of the methods only inform the player; civilian_mutation is the one that changes the
 * game's figures. Several subjects have a mild and a severe message with separate thresholds.
 */
namespace vantor.game;

// Events about corruption, inflation, debt and the budget.
public partial class GameEvents
{
    /// <summary>
    /// The severe counterpart of corruption_intro, at 0.75 instead of 0.2. Both advise the same
    /// list of initiatives through Advised, so the button moves on as the player funds them.
    /// </summary>
    [DovrexEvent(recent_event_and_dec_counter: 5, tag: Tag.AdvancedTip)]
    bool? high_corruption_warning()
    {
        if (condition_global)
            return global.corruption > 0.75f;
        if (outcome)
            Tell(
                "Warning: Corruption very high",
                "Corruption is reducing your Support Level and Reputation. Immediate anti-corruption focused Initiatives are needed.",
                "corruption"
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 10, tag: Tag.BasicTip)]
    bool? corruption_intro()
    {
        // Both limits are strict: corruption of exactly 0.2 is not enough, and turn 11 is the
        // earliest possible.
        if (condition_global)
            return global.corruption > 0.2f && Turn > 10;
        if (outcome)
            Tell(
                "Warning: Corruption rising",
                "Initiatives create opportunities for bribe taking, fraud and corruption, which reduce your Reputation and Support Level. Anti-corruption Initiatives will reduce Corruption over time.",
                "corruption"
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 10)]
    bool? corruption_due_to_no_procurement()
    {
        // Stays silent once the recommended initiative is applied, since its advice would be
        // pointless. The same ident is used for the name in the text and for the button in
        // Advised, so the three must change together.
        if (condition_global)
            return global.corruption > 0.6f && !techs.IsApplied("procurement_team");
        if (outcome)
            Tell(
                "Inadequate procurement boosting Corruption",
                "A study has found that wasteful procurement is significantly increasing Corruption. Authorise Procurement Teams by funding {0} in the Government Initiatives tab.",
                "corruption",
                NameOfInitiative("procurement_team")
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 10)]
    bool? anti_corruption_team_help()
    {
        // The pattern accepts one to three teams: with none there is no unit to complain. The 10%
        // roll is made only after the first two tests pass, and corruption must also be above 0.5.
        if (condition_global)
            return global.corr_team_need_help
                && global.num_anti_corrupt_team is > 0 and < 4
                && Utils.Chance(0.1f)
                && global.corruption > 0.5f;
        if (outcome)
            Tell(
                "Warning: Anti-corruption teams overwhelmed",
                "The head of your anti-corruption unit warns that they are being overwhelmed by rising Corruption. Without immediate action, things will get out of hand.",
                "corruption"
            );
        return null;
    }

    /// <summary>
    /// First of two inflation messages. Above 7 the condition of inflation_warning holds as well,
    /// so the two do not exclude each other.
    /// </summary>
    [DovrexEvent(recent_event_and_dec_counter: 5, tag: Tag.BasicTip)]
    bool? inflation_intro()
    {
        if (condition_global)
            return global.total_inflation > 3;
        if (outcome)
            Tell(
                "Watch out for Inflation",
                "Inflation raises the cost of other Initiatives. It comes from spending a lot of money quickly in one Initiative area. When it is high, wait for it to fall.",
                "inflation"
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 5, tag: Tag.AdvancedTip)]
    bool? inflation_warning()
    {
        if (condition_global)
            return global.total_inflation > 7;
        if (outcome)
            Tell(
                "Warning - high Inflation increases costs",
                "Heavy spending in one Initiative area has caused a lot of Inflation. To reduce it, wait a while before getting more Initiatives.",
                "inflation"
            );
        return null;
    }

    /// <summary>
    /// Built to recur: every occurrence resets the counter and raises the threshold it must exceed.
    /// </summary>
    [DovrexEvent(maxfire: -1)]
    bool? civilian_mutation()
    {
        if (condition_global)
            return Turn >= 30 && global.civilian_mutation_counter > global.civilian_mutation_trigger;
        if (!outcome)
            return null;

        // Reset and raise come before the attempt to find an initiative, so they also count when
        // none is found; otherwise the condition would still hold at the next check. A threshold
        // of 10 becomes 13.7 and then about 18.8, so gifts grow rarer.
        global.civilian_mutation_counter = 0;
        global.civilian_mutation_trigger *= 1.37f;
        // A null result means no initiative was granted. The event then ends without a message and
        // without the inflation and corruption below.
        if (
            techs.ApplyRandomTechFromTab(TechVariables.Tab.Civilian, useMutationChance: true, isFree: true)
            is not { } gift
        )
            return null;

        // Two separate flags soften the side effects. charity_inflation_stop lowers the temporary
        // rise from 5 to 2 and the base rise from 1 to 0.5, but does not remove either.
        global.civ_temp_inflation += global.charity_inflation_stop ? 2 : 5;
        global.civ_base_inflation += global.charity_inflation_stop ? 0.5f : 1;
        // charity_corruption_stop cuts the factor to a fifth. With a modifier of 2 the ceiling
        // rises by 0.1 normally and by 0.02 with the flag.
        global.corruption_max += global.ngo_charity_corruption_mod * (global.charity_corruption_stop ? 0.01f : 0.05f);
        Tell(
            "{0} completed by charity ",
            "A major charity has completed the {0} Initiative for free. This has increased Inflation and Corruption.",
            "news",
            Locale.Text(gift.name)
        );
        return null;
    }

    /// <summary>
    /// Needs overdrafts to be allowed as well as a balance below zero; a balance of exactly 0 does
    /// not count. very_negative_money takes over the tone at -20 and includes that value.
    /// </summary>
    [DovrexEvent(recent_event_and_dec_counter: 3, tag: Tag.BasicTip)]
    bool? negative_money()
    {
        if (condition_global)
            return global.allow_funds_overdraft && global.dollar_currency < 0;
        if (outcome)
            Tell(
                "Negative funds",
                "Excess spending has caused {operation_s} funds to go negative. Significant debt will damage {operation_s} reputation.",
                "inflation"
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 5, tag: Tag.BasicTip)]
    bool? very_negative_money()
    {
        if (condition_global)
            return global.allow_funds_overdraft && global.dollar_currency <= -20;
        if (outcome)
            Tell(
                "Significant negative funds",
                "{operation_s} reputation is being considerably impacted by significant debt!",
                "inflation"
            );
        return null;
    }

    /// <summary>
    /// A deadline below 1 means that none is set, so without the first test a value of 0 would
    /// announce the freeze at once. The event only tells the player; it does not stop any payment
    /// itself.
    /// </summary>
    [DovrexEvent]
    bool? budget_deadline_hit()
    {
        if (condition_global)
            return global.budget_deadline >= 1 && Turn >= global.budget_deadline;
        if (outcome)
            Tell(
                "Budget Frozen!",
                "{operation} has exceeded a deadline set by key financial sponsors, all future payments to the region are halted.",
                "inflation"
            );
        return null;
    }

    /// <summary>
    /// Uses the same convention as the budget deadline: golden_age_turns below 1 switches it off,
    /// and otherwise the event is due from that turn on.
    /// </summary>
    [DovrexEvent]
    bool? golden_age_ends()
    {
        if (condition_global)
            return global.golden_age_turns >= 1 && Turn >= global.golden_age_turns;
        if (outcome)
            Tell(
                "Subprime Mortgage Crisis",
                "This region's financial backers had their funds invested in mortgages, the market has crashed due to Subprime lending. Future income will be significantly diminished.",
                "inflation"
            );
        return null;
    }

    // Nothing fires this trigger, so the event never occurs.
    [DovrexEvent(recent_event_and_dec_counter: 7, trigger: "subprime_collapse")]
    bool? subprime_collapse()
    {
        if (condition_global)
            return global.golden_age_turns >= 1 && Turn < global.golden_age_turns;
        if (outcome)
            Tell(
                "Subprime Collapse",
                "Regional economy collapses as it comes to light that significant investment in {region} was done on the back of subprime loans that have recently collapsed.",
                "inflation"
            );
        return null;
    }
}
