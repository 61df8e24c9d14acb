/*
 * Three groups of events share this code. The publicity tips compare UnpublicisedSupport with two
 * rising limits, the reputation warnings climb through four levels of scale_of_loss, and the
 * election notices react to fixed points in election_count_down. Higher steps often check with
 * EventFired whether another step has already fired, which keeps the messages in order. The
 * warnings all take their cause and advice from GetLoseTip and show them through WarnOfLoss.
 */
namespace vantor.game;

// Events about public relations, falling reputation and elections. A past_lose_tip is advice about earlier losses.
public partial class GameEvents
{
    /// <summary>The support that is lost because of missing publicity.</summary>
    float UnpublicisedSupport =>
        global.total_visual_pro_gov * global.total_pr_mod - global.total_visual_pro_gov * global.modified_pr_mod;

    [DovrexEvent(recent_event_and_dec_counter: 5, tag: Tag.AdvancedTip)]
    bool? pr_needed_tip_1()
    {
        // The value is total_visual_pro_gov times the gap between total_pr_mod and
        // modified_pr_mod. With 50, 1.0 and 0.8 it is 50 - 40 = 10, enough for this tip but not
        // for the second, which needs 18.
        if (condition_global)
            return UnpublicisedSupport >= 7.5f;
        if (outcome)
            Tell(
                "{operation} losing the public relations battle",
                global.insurgency_started
                    ? "{operation} is struggling against Insurgent propaganda and failing to communicate its achievements. PR and Media Government Initiatives will make people appreciate your work."
                    : "{operation} is struggling to explain its aims and achievements to local people. PR and Media Government Initiatives will significantly increase your Support Level.",
                "news_interview"
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 5)]
    bool? pr_needed_tip_2()
    {
        // The first tip must have fired, so a sudden jump past 18 still starts with the milder
        // message.
        if (condition_global)
            return UnpublicisedSupport >= 18 && EventFired(nameof(pr_needed_tip_1));
        if (outcome)
            Tell(
                "Public Relations improvements vital",
                global.insurgency_started
                    ? "{operation} is failing to communicate its achievements. You need PR and Media Government Initiatives, or Insurgent propaganda will stop people appreciating your work."
                    : "{operation} is failing to communicate its achievements. You need PR and Media Government Initiatives so that people appreciate what is being done and it isn't all for nothing.",
                "news"
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 4)]
    bool? authority_falling_warning_1()
    {
        // A tip about earlier losses is held back here, because the title says that the cause is
        // hurting Reputation now. WarnOfLoss puts that cause in the title's {0} and the advice in
        // the body's.
        if (condition_global)
            return global.scale_of_loss > 0.22f && !global.lastTip.past_lose_tip && !IsWarOver;
        if (outcome)
            WarnOfLoss(
                global.GetLoseTip(),
                "{0} slightly impacting your Reputation",
                "{0}. You need to keep your Reputation as high as possible."
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 4)]
    bool? authority_falling_warning_2()
    {
        // The loss can pass 0.7 before this warning has fired. The last check then drops it, so
        // that a milder message doesn't follow the third warning.
        if (condition_global)
            return global.scale_of_loss > 0.45f
                && EventFired(nameof(authority_falling_warning_1))
                && !global.lastTip.past_lose_tip
                && !IsWarOver
                && !EventFired(nameof(authority_falling_warning_3));
        if (outcome)
            WarnOfLoss(
                global.GetLoseTip(),
                "{0} impacting your Reputation",
                "{0}. If you run out of Reputation, you will lose the game."
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 4)]
    bool? authority_falling_warning_3()
    {
        // Unlike the first two, this warning depends on no earlier one and isn't held back by
        // past_lose_tip. A loss that leaps from 0.1 to 0.8 is therefore reported at once, and the
        // outcome deals with old causes.
        if (condition_global)
            return global.scale_of_loss > 0.7f && !IsWarOver;
        if (!outcome)
            return null;

        var loss = global.GetLoseTip();
        // For a past loss the title has no {0}, so it speaks of the danger and doesn't blame a
        // cause that is over. The body is then the advice alone.
        if (loss.past_lose_tip)
            WarnOfLoss(loss, "{operation} is close to collapse.", "{0}");
        else
            WarnOfLoss(
                loss,
                "{0} significantly impacting your Reputation",
                "Important! {0}. {operation} is close to collapse."
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 4)]
    bool? authority_falling_warning_4()
    {
        // The third warning has to come first, even when the loss is already above 0.9.
        if (condition_global)
            return global.scale_of_loss > 0.9f && EventFired(nameof(authority_falling_warning_3)) && !IsWarOver;
        if (!outcome)
            return null;

        // The tip is read once, so the choice of wording and the text shown rest on the same loss.
        var loss = global.GetLoseTip();
        if (loss.past_lose_tip)
            WarnOfLoss(loss, "{operation} critically close to collapse.", "{0}");
        else
            WarnOfLoss(
                loss,
                "{0} critically impacting your Reputation",
                "Urgent! {0}. {operation} is close to collapse."
            );
        return null;
    }

    /// <summary>The cause of the loss is inserted in the title, and the advice in the body.</summary>
    void WarnOfLoss(LoseReason loss, string title, string body) =>
        ShowDialog(EventTitle(title, loss.lose_reason), EventDescription(body, loss.TipWithoutStop), "authority");

    /// <summary>Elections are held in a decision, and there are no decisions after a peace deal.</summary>
    bool AreElectionsPossible => !world.gameDecisions.blockDecisions;

    [DovrexEvent(maxfire: -1)]
    bool? elections_starting_soon()
    {
        // The test is for exactly 20, not for 20 or less, so the notice belongs to one point of
        // the countdown and doesn't come back at 19. If the countdown ever skipped that value, the
        // notice would be skipped too.
        if (condition_global)
            return global.election_count_down == 20 && AreElectionsPossible;
        if (outcome)
            Tell(
                "Elections due to be held",
                "Election campaigns are under way and the polls open in three months' time. The Insurgents will try to disrupt them and reduce turnout, so protect as much of the population as possible.",
                "news"
            );
        return null;
    }

    [DovrexEvent(maxfire: -1)]
    bool? elections_at_risk()
    {
        // The warning needs more than a fifth of the population outside secure zones. With 70 of
        // 100 people secured the share is 0.3 and it fires; with 85 it is 0.15 and it doesn't. It
        // comes at 4, well after the first notice at 20.
        if (condition_global)
            return global.election_count_down == 4
                && 1 - global.election_secure_zone_population / global.total_population > 0.2f
                && AreElectionsPossible;
        if (outcome)
            Tell(
                "Major security concerns over elections",
                "The upcoming elections could be disrupted by the Insurgents. Use soldiers to secure as much of the population as possible.",
                "news_onsite"
            );
        return null;
    }
}
