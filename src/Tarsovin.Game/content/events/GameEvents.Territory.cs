/*
 * Warns the player as insurgents take zones, hold them for long or threaten towns and the
 * headquarters. Conditions read global totals first and then the state of a single zone, and the
 * outcome shows a message. The methods do not deduct reputation themselves, they only report
 * losses that are worked out elsewhere. The two events for the fall of important zones are started
 * by triggers, share AccountOfFall for their wording and release their trigger afterwards.
 */
namespace vantor.game;

// Warnings when the insurgency grows and gains territory.
public partial class GameEvents
{
    /// <summary>
    /// Share of the population above which a zone counts as populous. Both uses compare strictly,
    /// so a zone at exactly 0.05 does not count.
    /// </summary>
    const float PopulousShare = 0.05f;

    [DovrexEvent(recent_event_and_dec_counter: 4)]
    bool? taliban_control_zone()
    {
        // Zones that the insurgents held from the start are left out, because nothing was taken
        // over there.
        if (condition_local)
            return local.zone_rebel_control && !local.initial_rebel_control;
        if (outcome)
            TellHere(
                "Insurgents take over {zone}",
                "{zone} is now controlled by the Insurgents, which will reduce your Reputation over time. The more populous the area you lose, the greater the impact.",
                "rebelsymbol"
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 10)]
    bool? taliban_control_joined_up_zones()
    {
        // Needs a connected territory of more than 4 zones, and holds the message back while
        // invasion_shock is 1 or more.
        if (condition_global)
            return global.max_rebel_territory > 4 && global.invasion_shock < 1;
        if (outcome)
            Tell(
                "Insurgents control a number of connected zones",
                "The Insurgents gain recruitment and combat bonuses based on the number of connected zones that they control. Try to stop them holding large areas.",
                "rebelsymbol"
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 10, tag: Tag.BasicTip)]
    bool? insurgency_increasing()
    {
        // The chance rises by 1% per zone held: 3 zones, the fewest that pass the first test, give
        // 3%, and 10 give 10%. Reputation must also be below 40.
        if (condition_global)
            return global.num_zone_rebel_control > 2
                && Utils.Chance(0.01f * global.num_zone_rebel_control)
                && global.authority < 40;
        if (outcome)
            Tell(
                "Insurgency 'increasingly dangerous'",
                "Insurgents are seeking to destroy your Reputation and control the region. Unless you can defeat them, you will never be able to stabilise the region.",
                "rebelsymbol"
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 5)]
    bool? taliban_retake_zone()
    {
        // If this setting turns off the extra loss for retaken zones, the warning about that loss
        // is not shown either.
        if (condition_global)
            return !global.disable_rebel_retake_authloss;
        // A count above 1 means that the zone has fallen at least twice, so a first fall is left
        // to taliban_control_zone.
        if (condition_local)
            return local.zone_rebel_control && local.times_overrun_by_rebels > 1;
        if (outcome)
            TellHere(
                "Insurgents retake {zone}",
                "The Insurgents have retaken a zone that they held before. Losing the same zone again and again greatly increases the damage to your Reputation.",
                "rebelsymbol"
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 5, tag: Tag.AdvancedTip)]
    bool? reputation_falling_long_term_rebel_control()
    {
        // The population share is cubed, so a zone with twice the share weighs eight times as
        // much. With a loss factor of 1 and a share of 0.2, each unit of time adds 0.008, and the
        // limit of 0.1 is passed at 13 (0.104).
        if (condition_local)
            return local.zone_rebel_control
                && local.time_zone_rebel_control
                    * MathF.Pow(local.zone_pop_perc, 3)
                    * global.long_term_auth_loss_from_reb_control
                    > 0.1f;
        if (outcome)
            TellHere(
                "Reputation damaged by long term Insurgent control of {zone}",
                "The longer Insurgents hold zones, especially those with a high population, the greater the impact on your Reputation.",
                "rebelsymbol"
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 5, tag: Tag.BasicTip)]
    bool? stop_taliban_in_town()
    {
        // Describes an undefended town: insurgents have been present for more than 6 on the timer,
        // no soldiers are there and security is below 0.8. A rural zone qualifies too if it is
        // populous enough.
        if (condition_local)
            return (IsUrban || local.zone_pop_perc > PopulousShare)
                && local.total_rebels > 0
                && local.num_soldiers < 1
                && local.rebel_present_timer > 6
                && local.security_level < 0.8f;
        if (outcome)
            TellHere(
                "Insurgents threaten high population area in {zone}",
                "Insurgents attack populous zones to maximise the damage to your Reputation. Defend high population areas first.",
                "rebelsymbol"
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 2, reset_event_counter: false, trigger: "big_rebel_takeover")]
    bool? taliban_big_authority_damage()
    {
        if (!outcome)
            return null;

        // The sentence from AccountOfFall goes in as {0}. The mega variant below mentions repeated
        // falls from the second one on, this one only from the third.
        TellHere(
            "Reputation significantly reduced by fall of {zone}",
            "{0} As a result, {operation} Reputation has been significantly reduced.",
            "authority",
            AccountOfFall(repeatedFrom: 3)
        );
        // The name must match the trigger in the attribute. It is released only after the message,
        // so that a later fall can set it again.
        UnTrigger("big_rebel_takeover");
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 2, reset_event_counter: false, trigger: "mega_big_rebel_takeover")]
    bool? taliban_mega_big_authority_damage()
    {
        if (!outcome)
            return null;

        TellHere(
            "Reputation catastrophically reduced by fall of {zone}",
            "{0} As a result, {operation} Reputation has been catastrophically reduced.",
            "authority",
            AccountOfFall(repeatedFrom: 2)
        );
        UnTrigger("mega_big_rebel_takeover");
        return null;
    }

    /// <param name="repeatedFrom">The text mentions earlier falls if the zone has fallen at least this often.</param>
    string AccountOfFall(int repeatedFrom)
    {
        // With repeatedFrom at 3, falls 1 and 2 get this text and the third gets one of those
        // below. The method reads local, so it needs a current zone.
        if (local.times_overrun_by_rebels < repeatedFrom)
            return Text("{zone} has fallen to the Insurgents. It is a high population area.");
        return local.zone_pop_perc > PopulousShare
            ? Text(
                "{zone} has fallen to the Insurgents. It is a high population area that has now been captured multiple times."
            )
            : Text("{zone} has fallen to the Insurgents again. They have now taken it multiple times.");
    }

    [DovrexEvent(recent_event_and_dec_counter: 3, tag: Tag.BasicTip)]
    bool? rebel_insurgency_grows()
    {
        // Counts only zones gained since the start. In a region of 20 zones where the insurgents
        // began with 2, more than 6 must be gained, so the message is due at 9 zones.
        if (condition_global)
            return global.num_zone_rebel_control - global.initial_rebel_zones > 0.3f * global.num_zones;
        if (outcome)
            Tell(
                "Insurgents winning control of the region",
                "The Insurgents are gaining control of too many zones and your Reputation is being damaged. Use soldiers to push them out of these zones.",
                "rebelsymbol"
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 3, tag: Tag.AdvancedTip)]
    bool? threat_rising()
    {
        // The first test must stay ahead of the division, as it rules out a starting strength of
        // 0. After that, strength must have at least doubled: from 4, it has to reach 8.
        if (condition_global)
            return global.starting_rebel_max >= 1
                && global.rebel_max_strength_total / global.starting_rebel_max >= 2
                && global.total_rebels >= 3
                && global.num_zone_rebel_control >= 1;
        if (outcome)
            Tell(
                "Insurgent threat increasing",
                "Various sources of funding and manpower are increasing Insurgent Capability. Deal with them quickly before things get out of control.",
                "rebelsymbol"
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 0, kibana: true)]
    bool? headquarters_almost_dead()
    {
        // In a zone without a headquarters the pattern fails and the result is false. The limit is
        // normally 1 but drops to the maximum health where that is lower, so an undamaged
        // headquarters raises no alarm.
        if (condition_local)
            return here.tokens.GetToken<Headquarter>() is { } headquarters
                && headquarters.health < MathF.Min(global.fort_hq_max_health, 1);
        if (outcome)
            TellHere(
                "Your HQ is in danger",
                "Your HQ in {zone} is under attack by the Insurgents. If it falls, your mission will fail!",
                "hq"
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 6, tag: Tag.BasicTip)]
    bool? insurgent_city_purge_warning()
    {
        if (condition_global)
            return global.rebel_city_control_penalty && global.insurgency_started;
        // The zone must have been held for more than 12, so a short occupation of a town gives no
        // warning.
        if (condition_local)
            return IsUrban && local.zone_rebel_control && local.time_zone_rebel_control > 12;
        if (outcome)
            TellHere(
                "Destruction in urban areas",
                "Insurgents activity in {zone} is causing catastrophic damage to the urban life of the populace, causing loss of reputation.",
                "rebelfighting"
            );
        return null;
    }
}
