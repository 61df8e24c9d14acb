/*
 * Guides new players with tips that appear when the turn or their situation calls for them, and
 * reports on initiatives that are well under way. Tips can be ruled out under condition_enable,
 * are timed under condition_global or condition_local, and are shown under outcome. Some depend on
 * an earlier tip through EventFired, so changing when one appears also shifts those after it. Two
 * tips also reveal the part of the screen they describe.
 */
namespace vantor.game;

// Tips for new players on the goal, initiatives, money, intel and reputation, and progress reports on initiatives.
public partial class GameEvents
{
    [DovrexEvent(tag: Tag.BasicTip)]
    bool? explain_stability()
    {
        // With the tutorial on, this tip is disabled, and so is the call below that shows the
        // stability bar.
        if (condition_enable)
            return !world.tutorial.isEnabled;
        if (condition_global)
            return Turn > 5;
        if (outcome)
        {
            // The text refers to the bar at the top of the screen, so the bar has to be visible by
            // the time it is read.
            world.gameView.ShowStabilityBar(true);
            Tell(
                "To Win: Stabilise 100% of the region",
                "The bar at the top of the screen shows your progress and how many Supporters you have. Fund Initiatives to raise your Support Level and win Supporters across the region.",
                "fort"
            );
        }
        return null;
    }

    /// <summary>
    /// The condition tests only time and luck, not whether any initiative qualifies. That is why
    /// the outcome has to cope with an empty picker, in which case nothing is reported.
    /// </summary>
    [DovrexEvent(maxfire: -1, recent_event_and_dec_counter: 10, spacing: 65)]
    bool? initiative_progress_report()
    {
        if (condition_global)
            return Turn > 30 && RollForStory() && Utils.Chance(0.1f);
        if (
            outcome && new RandomPicker<Tech>(techs.lookup.Values.Where(HasProgressToReport)) is { Count: > 0 } underWay
        )
        {
            var initiative = underWay.Pick();
            // Marks the initiative as reported. HasProgressToReport rejects it from then on, so
            // repeated reports concern different initiatives.
            initiative.num_actions_event_fired = true;
            Tell(initiative.event_progress_title, initiative.event_progress_text, "news");
        }
        return null;
    }

    /// <summary>
    /// Decides whether an initiative is far enough along, but not finished, and has texts to show.
    /// Over half done is enough by itself; otherwise it needs at least 6 completed actions and
    /// progress above goodStart. With 8 actions completed and progress of 0.35, a "development"
    /// initiative qualifies (0.2) but a "services" one does not (0.4).
    /// </summary>
    static bool HasProgressToReport(Tech initiative)
    {
        float progress = initiative.num_actions_progress;
        float goodStart = initiative.init_group_1 switch
        {
            "services" => 0.4f,
            "development" => 0.2f,
            _ => 0.3f,
        };
        // The limit of 0.999 instead of 1 treats progress that falls short only through rounding
        // as finished.
        return progress < 0.999f
            && (progress > 0.5f || (initiative.num_actions_completed > 5 && progress > goodStart))
            && initiative.num_actions_available > 0
            && !initiative.num_actions_event_fired
            && !string.IsNullOrEmpty(initiative.event_progress_title)
            && !string.IsNullOrEmpty(initiative.event_progress_text);
    }

    [DovrexEvent(recent_event_and_dec_counter: 2, tag: Tag.BasicTip)]
    bool? first_zone_stabilised()
    {
        // Zones whose control is forced are left out, because the text credits the player with
        // winning people over.
        if (condition_local)
            return local.zone_gov_control && !local.force_gov_control;
        if (outcome)
            TellHere(
                "{zone} is now Stable",
                "You have won over enough local people to stabilise the zone and your Reputation has increased.",
                "authority"
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 3, tag: Tag.BasicTip)]
    bool? explain_initiatives_1()
    {
        if (condition_enable)
            return !world.tutorial.isEnabled;
        // From turn 11, and only while the player has not evolved a single initiative.
        if (condition_global)
            return Turn >= 11 && techs.totalTechsEvolved == 0;
        if (outcome)
            Tell(
                "Authorise Initiatives in the Operation screen",
                "Initiatives let you influence the region by raising your Support Level or improving your military capabilities. Your budget is limited, so spend it where it will make the biggest impact.",
                "unflag"
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 3, tag: Tag.BasicTip)]
    bool? explain_civ_initiatives()
    {
        // Depends on explain_initiatives_1, so a player who took an initiative before that tip was
        // due does not get this one either. Funds must exceed 5, which leaves the player something
        // to act with.
        if (condition_global)
            return Turn > 45
                && EventFired(nameof(explain_initiatives_1))
                && global.total_visual_pro_gov < 7
                && global.dollar_currency > 5;
        if (outcome)
            Tell(
                "Get Civilian Initiatives to increase your Support Level",
                "If you have enough Supporters in a zone (and there are no Insurgents present), the zone becomes 'stable'.",
                "city"
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 10, tag: Tag.BasicTip)]
    bool? explain_money()
    {
        // The Economist is paid yearly in advance, as his welcome says, so a tip about monthly
        // funds would be wrong for him.
        if (condition_enable)
            return world.partner != Partner.Economist;
        if (condition_global)
            return Turn >= 36 && EventFired(nameof(explain_authority));
        if (outcome)
            Tell(
                "Tip: {operation} receives funds every month",
                "Your superiors need to have confidence in the operation, so your budget depends on your Reputation and on the number of zones you have stabilised.",
                "unflag"
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 10, tag: Tag.BasicTip)]
    bool? explain_intel()
    {
        // Needs at least one zone that lacks full intel and is not under insurgent control. Once
        // district_representatives is applied the advice is obsolete; the same ident is in
        // Advised.
        if (condition_global)
            return Turn >= 46
                && !techs.IsApplied("district_representatives")
                && world.zones.Any(zone => zone.simulation is { full_intel: false, zone_rebel_control: false });
        if (outcome)
            Tell(
                "{operation} needs local Intel",
                "Intel on a zone is vital for both military and civilian activities. Fund the District Representatives Government Initiative to gather it. Zones without Intel are shaded grey.",
                "newintel"
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 0, tag: Tag.BasicTip)]
    bool? explain_authority()
    {
        // Whichever comes first: turn 21, or the first visible loss of reputation. At 99 of 100
        // the ratio is below 0.999, so the tip is due even on an early turn.
        if (condition_global)
            return Turn > 20 || global.authority / global.max_authority < 0.999f;
        if (outcome)
        {
            // Switches the reputation bar on before the text points to it. explain_money waits for
            // this event.
            world.gameView.bottomBar.authorityBar.Node.Active = true;
            Tell(
                "Tip: The Reputation bar shows how long until you lose",
                "{operation_s} Reputation is limited, and the bar on the right shows how much is left. It is normal for it to decrease slowly, but if it reaches zero you will lose the game.",
                "authority"
            );
        }
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 10, tag: Tag.BasicTip)]
    bool? too_much_money()
    {
        if (condition_global)
            return global.dollar_currency >= 70;
        if (outcome)
            Tell(
                "{operation} accused of wasting budget",
                "You have money that could be spent on stabilising the region. Use the Operation button to see the Civilian, Government and Military Initiatives that you can authorise.",
                "unflag"
            );
        return null;
    }
}
