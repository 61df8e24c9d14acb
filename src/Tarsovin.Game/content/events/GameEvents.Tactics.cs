/*
 * Shows messages that explain how the insurgents flee, hide, ambush and recruit. The methods
 * answer a condition phase with a bool where they have a condition, and show their text in the
 * outcome phase. They change no game state: the tactics themselves work elsewhere, and these
 * messages follow from named triggers and global settings. Messages tied to a zone use TellHere,
 * the general ones use Tell.
 */
namespace vantor.game;

// Events that explain special tactics of the insurgents, each once.
public partial class GameEvents
{
    [DovrexEvent(recent_event_and_dec_counter: 3, trigger: "first_taliban_flee", tag: Tag.BasicTip)]
    bool? taliban_flee_multiple_tip()
    {
        // The trigger reports that insurgents fled, but the tip is true only if they may flee to
        // more than one zone. With a maximum of 1 it stays silent.
        if (condition_global)
            return global.max_flee_destinations > 1;
        if (outcome)
            TellHere(
                "Insurgents flee to multiple zones",
                "Insurgents always try and flee to multiple neighbouring zones when defeated. To destroy, surround with soldiers to cut off escape routes.",
                "rebelsymbol"
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 3, trigger: "first_taliban_river_flee", tag: Tag.BasicTip)]
    bool? taliban_flee_river_tip()
    {
        // Checks the setting as well as the trigger, so the player is not told of river escapes
        // while these are turned off.
        if (condition_global)
            return global.rebels_flee_across_water;
        if (outcome)
            TellHere(
                "Insurgents flee across rivers",
                "Insurgents able to cross rivers when fleeing from {operation_s} soldiers. To destroy, surround and block off river escape routes.",
                "river"
            );
        return null;
    }

    /// <summary>
    /// There is no condition here, so the timing rests on the trigger and the event counter alone.
    /// The same goes for the sleeper cell, ambush and retreat messages below, which have no counter
    /// argument of their own.
    /// </summary>
    [DovrexEvent(recent_event_and_dec_counter: 3, trigger: "first_taliban_river_attack", tag: Tag.BasicTip)]
    bool? river_attack_warn()
    {
        if (outcome)
            TellHere(
                "Insurgents attack {zone} from across river",
                "Insurgents will occasionally cross rivers to attack in new directions.",
                "rebelfighting"
            );
        return null;
    }

    [DovrexEvent(trigger: "sleeper_cells_event", tag: Tag.AdvancedTip)]
    bool? sleeper_cells_event()
    {
        if (outcome)
            TellHere(
                "Insurgent Sleeper Cells",
                "Insurgent sleeper cells operate in this area, taking action against {operation} once a zone is stabilised for the first time.",
                "rebelcamp"
            );
        return null;
    }

    [DovrexEvent(trigger: "insurgent_ambush_event", tag: Tag.AdvancedTip)]
    bool? insurgent_ambush_event()
    {
        if (outcome)
            TellHere(
                "Insurgent Ambush",
                "Soldiers have no intel in this zone. When zones have no intel insurgent ambushes occur. ",
                "rebelcamp"
            );
        return null;
    }

    [DovrexEvent(trigger: "rebel_retreat_spawn")]
    bool? rebel_retreat_spawn_explain()
    {
        if (outcome)
            TellHere(
                "Insurgents Claim Victory in {zone}",
                "Insurgents recruit new members after recent victory in {zone}. Retreating from combat will inspire confidence in the insurgents, also increasing capability.",
                "rebelsymbol"
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 0, trigger: "taliban_airstrike_flee_warn")]
    bool? taliban_airstrike_flee_warn()
    {
        // A maximum of 0 means that airstrikes split off no insurgents, and then the warning would
        // be wrong.
        if (condition_global)
            return global.max_rebels_flee_airstrike > 0;
        if (outcome)
            Tell(
                "Insurgents splitting!",
                "After the recent airstrike, a small group of insurgents has split off into another zone.",
                "airstrike"
            );
        return null;
    }

    /// <summary>
    /// Has no trigger, unlike the other events here, so the two global flags alone decide when it
    /// is due. Both are needed: hidden insurgents matter only once the insurgency has started.
    /// </summary>
    [DovrexEvent(recent_event_and_dec_counter: 10, tag: Tag.BasicTip)]
    bool? rebel_activity_hidden_explain()
    {
        if (condition_global)
            return global.rebel_hidden && global.insurgency_started;
        if (outcome)
            Tell(
                "Insurgent activity hidden",
                "Insurgents use advanced tactics to hide their location. Use soldiers and drones to find insurgent units.",
                "rebelsymbol"
            );
        return null;
    }
}
