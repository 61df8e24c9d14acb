/*
 * Each event method is a switch over phases: the flag that is set (condition_enable,
 * condition_global or outcome) picks the block that runs, and a phase without a block falls
 * through to null. Condition blocks only answer with a bool, while outcome blocks change state or
 * show a message. The co-op rumour uses the same test and outcome helper as the rumour outside
 * multiplayer, and the versus sighting ends in the same report as the outbreak outside versus.
 */
namespace vantor.game;

// Events about the insurgency that only exist in multiplayer.
public partial class GameEvents
{
    bool IsCoopMatch => world.launchdata.IsCoop;

    [DovrexEvent(recent_event_and_dec_counter: 3)]
    bool? taliban_coming_soon_coop()
    {
        if (condition_enable)
            return world.launchdata.isMultiplayer;
        // In co-op the other world's override is enough on its own, so the rumour can come while
        // invasion_shock here is still 18 or more. The pattern is simply false when opponentWorld
        // is null.
        if (condition_global)
            return IsInsurgencyNear || (IsCoopMatch && global.opponentWorld is { coop_insurgent_shock_override: true });
        if (outcome)
            SpreadRumourOfInsurgency(isMilitaryUnlocked: world.partner == Partner.General);
        return null;
    }

    [DovrexEvent]
    bool? taliban_forces_spotted_versus()
    {
        if (condition_enable)
            return world.launchdata.isMultiplayer;
        if (condition_global)
            return global.IsVersus && global.rebel_rebel > 0;
        if (outcome)
        {
            // Set the zone before ReportOutbreak, because that message names {zone}.
            SetZoneContext(world.zones.Find(place => place.simulation.rebel_rebel > 0));
            ReportOutbreak();
            global.insurgency_started = true;
        }
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 2, reset_event_counter: false)]
    bool? insurgent_surge_start()
    {
        if (condition_enable)
            return world.launchdata.isMultiplayer;
        if (condition_global)
            return global.coop_insurgent_surge;
        if (outcome)
            Tell(
                "Insurgent Assault incoming!",
                "A large Insurgent force has left {other_region} and is targeting your region. Deploy more soldiers to repel it - the more you have, the sooner the assault will end.",
                "rebelsymbol"
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 2, reset_event_counter: false, trigger: "insurgent_surge_end")]
    bool? insurgent_surge_end()
    {
        if (condition_enable)
            return world.launchdata.isMultiplayer;
        if (outcome)
            Tell(
                "Insurgent Assault stopped!",
                "The Insurgent force is retreating back to {other_region}.",
                "rebelsymbol"
            );
        return null;
    }
}
