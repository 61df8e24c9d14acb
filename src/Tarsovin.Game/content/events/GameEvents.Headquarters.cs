/*
 * Produces the stories around headquarters: a welcome for the chosen governor, press articles that
 * move reputation, and a light news item tied to the calendar. Each event answers its condition
 * phase first and acts in the outcome phase. The journalist's event judges the state of the region
 * and hands its article to PrintCriticism or PrintPraise, which draw the size of the change, show
 * it and apply it.
 */
namespace vantor.game;

// Events at headquarters: the governor's arrival, the journalist and the staff.
public partial class GameEvents
{
    /// <summary>
    /// Maps a governor to the picture and text of the welcome. A governor without an entry gets no
    /// welcome, because the lookup fails quietly.
    /// </summary>
    static readonly Dictionary<Partner, (string Icon, string Body)> Welcomes = new()
    {
        [Partner.Warlord] = (
            "governor_warlord",
            "The Warlord can convert his old militia into National Soldiers cheaply and quickly. However, the militia fighters have a different mindset to normal troops..."
        ),
        [Partner.Economist] = (
            "governor_economist",
            "The Economist is trusted to receive the year's budget in advance rather than monthly. This gives freedom to respond to events but also increases Corruption."
        ),
        [Partner.General] = (
            "governor_general",
            "The General is able to fund Military Initiatives immediately and starts with a bonus Garrison. His Military focus increases Civilian costs."
        ),
        [Partner.Banker] = (
            "governor_banker",
            "The Banker earns extra interest on all money that Operation hasn't spent yet. Your starting budget is lower due to her outrageously high salary."
        ),
        [Partner.Smuggler] = (
            "governor_smuggler",
            "The Smuggler gets extra money in return for turning a blind eye to Corruption. Support Level becomes more vulnerable to Corruption."
        ),
        [Partner.TankCommander] = (
            "governor_tankcommander",
            "The Tank Commander equips starting soldiers with tanks, regardless of practicality. If only the Insurgents would stay still..."
        ),
        [Partner.DevelopmentDirector] = (
            "governor_projectmanager",
            "The Development Director can deploy civilian Experts to prioritise Initiatives in specific zones but has limited access to Coalition Soldiers."
        ),
    };

    [DovrexEvent(recent_event_and_dec_counter: 0)]
    bool? governor_welcome_event()
    {
        // Scenarios are excluded; elsewhere the welcome is due from turn 6.
        if (condition_global)
            return Turn >= 6 && !world.launchdata.isScenario;
        if (outcome && Welcomes.TryGetValue(world.partner, out var welcome))
            WelcomeGovernor(welcome.Body, welcome.Icon);
        return null;
    }

    /// <summary>
    /// Takes body before icon, the reverse of the tuple in Welcomes. Both are strings, so a swap
    /// would compile unnoticed.
    /// </summary>
    void WelcomeGovernor(string body, string icon) => Tell("Governor chosen: {governor}", body, icon);

    [DovrexEvent(recent_event_and_dec_counter: 6, trigger: "hq_journalist_true")]
    bool? hq_journalist_story()
    {
        // Even after the trigger, each check has a 1% chance, and IsTimeForAStory must agree as
        // well.
        if (condition_global)
            return Utils.Chance(0.01f) && IsTimeForAStory;
        if (!outcome)
            return null;

        float progress = global.average_zone_stability_progress;
        int troubledZones = global.num_zone_rebel_control + global.num_zone_rebels_contesting;
        // The war is worth an article at either extreme: no troubled zone at all, or at least 5.
        // From 1 to 4 there is nothing to say about it.
        bool isWarNewsworthy = troubledZones is 0 or > 4;
        // If the war offers no story, a civilian one is certain; otherwise a coin toss decides. It
        // is a function, not a value, so the toss happens only when civilian progress is extreme
        // enough to matter.
        bool WritesAboutCivilians() => !isWarNewsworthy || Utils.Chance(0.5f);

        // The order gives civilian stories first refusal and lets a lost toss fall through to the
        // military ones. Progress 0.2 with 6 troubled zones gives criticism either way, half the
        // time on each subject. Progress 0.4 with 3 troubled zones matches no branch, so nothing
        // is printed and reputation stays as it is.
        if (progress < 0.25f && WritesAboutCivilians())
            PrintCriticism(
                "The journalist embedded in your HQ has written a scathing criticism of {operation_s} civilian progress, saying that not enough is being done to stabilise the region. Reputation falls by {0}."
            );
        else if (progress > 0.55f && WritesAboutCivilians())
            PrintPraise(
                "The journalist embedded in your HQ has written a positive article about {operation_s} civilian progress, saying that the region is rapidly stabilising. Reputation increases by {0}."
            );
        else if (troubledZones == 0)
            PrintPraise(
                "The journalist embedded in your HQ has written a positive article about {operation_s} military progress, saying that the Insurgents are extremely weak. Reputation increases by {0}."
            );
        else if (troubledZones > 4)
            PrintCriticism(
                "The journalist embedded in your HQ has written a scathing criticism of {operation_s} military progress, saying that the Insurgents are out of control. Reputation falls by {0}."
            );
        return null;
    }

    void PrintCriticism(string article)
    {
        // Drawn once and kept, so the figure in the article equals the change applied below.
        // PrintPraise draws from a lower range, so bad press tends to weigh more than good press.
        int reputation = Rand1.Int(4, 5);
        Tell("Journalist slams {operation}", article, "natsoldiers", reputation);
        global.auth_change_other -= reputation;
    }

    void PrintPraise(string article)
    {
        int reputation = Rand1.Int(3, 4);
        Tell("Journalist praises {operation}", article, "natsoldiers", reputation);
        global.auth_change_other += reputation;
    }

    [DovrexEvent(recent_event_and_dec_counter: 0)]
    bool? morbalt_release_date()
    {
        // Matches any turn that falls within that month, so the event does not depend on how many
        // days a turn covers.
        if (condition_global)
            return world.simulator.GetDate(Turn) is { year: 2013, month: 1 };
        if (!outcome)
            return null;

        var headlines = new RandomPicker<string>([
            Locale.News("Morbalt releases today"),
            Locale.News("Everyone is playing 'Morbalt'"),
            Locale.News("Morbalt soars to top of charts"),
        ]);
        // The better the region is doing, the likelier the staff are to be idle: average progress
        // of 0.5 gives a chance of 0.5%, and zero progress gives none. The headline below appears
        // whether or not this pop-up does.
        if (Utils.Chance(global.average_zone_stability_progress * 0.01f))
            Tell(
                "{operation} staff playing Morbalt",
                "The hit puzzle game released today and {operation} staff are spending all their free time chasing a high score...",
                "news"
            );
        Headline(headlines.Pick(), NewsEntry.Priority.High);
        return null;
    }
}
