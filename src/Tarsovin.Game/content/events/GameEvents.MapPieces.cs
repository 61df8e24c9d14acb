/*
 * Reports what happens to things on the map, such as depots, caves, tanks and the embassy. Most
 * events wait for a named trigger raised elsewhere and merely show a message for the zone
 * concerned. A few test the zone or the global state themselves, and children_trapped_in_cave has
 * to choose its own zone before it can speak of one. Where an outcome does more than inform, it
 * withdraws a trigger, marks a cave as discovered or changes the display.
 */
namespace vantor.game;

// Messages about depots, caves, embassies, tanks and other things on the map.
public partial class GameEvents
{
    /// <summary>
    /// The trigger string is the link to the code that raises it, so it must match that code
    /// exactly. With no condition here, the trigger alone decides. The same holds for the other
    /// events below that handle just the outcome.
    /// </summary>
    [DovrexEvent(recent_event_and_dec_counter: 4, trigger: "depot_discovered", tag: Tag.AdvancedTip)]
    bool? depot_discovered()
    {
        if (outcome)
            TellHere(
                "Tank depot reported in {zone}",
                "{operation} is getting reports of a tank depot in a nearby zone. Recommend sending soldiers to secure.",
                "tank"
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 4, trigger: "specialist_depot_discovered", tag: Tag.AdvancedTip)]
    bool? specialist_depot_discovered()
    {
        if (outcome)
            TellHere(
                "Specialist depot uncovered in {zone}.",
                "{operation} has reports of a specialist depot in a nearby zone. Recommend sending soldiers to secure.",
                "specialist"
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 4, trigger: "attachment_tip", tag: Tag.BasicTip)]
    bool? attachment_tip()
    {
        if (outcome)
            TellHere(
                "Soldier upgrade ready to equip",
                "{operation} has gained a military upgrade. To deploy it, drag its icon from the training bar on the left onto a valid Soldier unit on the map.",
                "tank"
            );
        return null;
    }

    /// <summary>
    /// Uses Tell where its neighbours use TellHere, as the message concerns the training bar and
    /// not a zone.
    /// </summary>
    [DovrexEvent(trigger: "stacked_attachment", tag: Tag.AdvancedTip)]
    bool? stacked_attachment()
    {
        if (outcome)
            Tell(
                "Multiple Attachments",
                "Multiple attachments are now available. Tap the attachment button to cycle through the available attachments.",
                "tank"
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 4, trigger: "depot_destroyed")]
    bool? depot_destroyed()
    {
        if (outcome)
        {
            TellHere(
                "Tank depot destroyed in {zone}",
                "Insurgents have located and destroyed a tank depot in this zone. Insurgent capacity significantly increased.",
                "tank"
            );
            // Withdraws the trigger that led here, so it does not remain raised after the message.
            // The string must equal the one in the attribute.
            UnTrigger("depot_destroyed");
        }
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 4, trigger: "specialist_destroyed")]
    bool? specialist_destroyed()
    {
        if (outcome)
        {
            TellHere(
                "Specialist depot destroyed in {zone}.",
                "Insurgents have destroyed a specialist depot in this zone. Insurgent capacity significantly increased.",
                "specialist"
            );
            // Same step as in depot_destroyed, with this event's own trigger.
            UnTrigger("specialist_destroyed");
        }
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 4, trigger: "rebels_enter_cave")]
    bool? rebels_enter_cave()
    {
        if (outcome)
            TellHere(
                "Insurgents in {zone} hiding in cave complex",
                "Some Insurgents have fled into an underground cave complex. Your soldiers will need to clear them out cave by cave.",
                "cave"
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 4, trigger: "cave_cleared")]
    bool? cave_cleared()
    {
        if (outcome)
            TellHere(
                "Cave complex in {zone} cleared",
                "{operation} has successfully destroyed the Insurgents who were hiding in the underground cave system. Try to prevent other Insurgents from gaining access in the future.",
                "cave"
            );
        return null;
    }

    /// <summary>
    /// Condition and outcome work together through the event's context: the first stores a cave,
    /// the second reads it back.
    /// </summary>
    [DovrexEvent(recent_event_and_dec_counter: 7)]
    bool? children_trapped_in_cave()
    {
        // BindToEmptyCave has a side effect, so it comes last: a cave is bound only after the 0.2%
        // roll has succeeded.
        if (condition_global)
            return Utils.Chance(0.002f) && BindToEmptyCave();
        // The type test guards against a context that is missing or is not a cave; nothing is
        // shown or marked then.
        if (outcome && gameEvent.context is CaveToken cave)
        {
            // Makes the story true on the map: the cave the text reveals is now known to the
            // player.
            cave.discovered = true;
            TellHere(
                "Empty cave discovered in {zone}",
                "Children trapped in a cave have been rescued by the local community. The rescuers found a complex cave network that Insurgents could use in the future.",
                "cave"
            );
        }
        return null;
    }

    /// <summary>
    /// Looks for an unoccupied cave in a zone with full intel and makes it the event's subject.
    /// Returns false and leaves the context untouched if there is none. A cave without a zone, or
    /// whose zone has no simulation, fails the pattern and is passed over.
    /// </summary>
    bool BindToEmptyCave()
    {
        if (
            world.tokens.GetToken<CaveToken>(cave => !cave.isOccupied && cave.zone is { simulation.full_intel: true })
            is not { } empty
        )
            return false;
        // Passes the zone as well as the cave, since this event is checked globally and TellHere
        // needs a zone for {zone}.
        UseContext(empty.zone, empty);
        return true;
    }

    [DovrexEvent(recent_event_and_dec_counter: 7)]
    bool? tank_annoying_people()
    {
        // Applies to a calm zone where soldiers have brought a tank but have neither a garrison
        // nor a headquarters; tank_support rules it out everywhere. The 10% roll comes after these
        // tests, so zones that do not qualify use up no roll. The outcome only explains the loss
        // of support; it does not cause it.
        if (condition_local)
            return !local.fight_active
                && local.num_soldiers >= 1
                && local.has_tank
                && local.num_forts < 1
                && !local.has_militairy_hq
                && !global.tank_support
                && local.local_soldier_preparedness >= 1
                && Utils.Chance(0.1f)
                && local.full_intel
                && !IsRemote;
        if (outcome)
            TellHere(
                "Tanks in {zone} reducing Support level",
                "Tanks in the zone are causing significant disruption to civilian life and damaging roads. As long as they are present, local support levels will fall significantly.",
                "tank"
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 3, trigger: "tank_squash", tag: Tag.BasicTip)]
    bool? tank_squash_explain()
    {
        if (outcome)
            TellHere(
                "Tanks destroy insurgents",
                "Insurgents in {zone} take casualties as tanks arrive and kill insurgent units.",
                "tank"
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 6, trigger: "vip_active", tag: Tag.BasicTip)]
    bool? vip_intro()
    {
        if (outcome)
            TellHere(
                "Embassy in {zone} requires {operation_s} protection",
                "A critical embassy in this region needs {operation_s} protection. Destruction of the embassy will result in {operation} losing control of the region.",
                "vip"
            );
        return null;
    }

    /// <summary>
    /// Shares the trigger "vip_active" with vip_intro but adds a condition on the zone, so the
    /// introduction can appear at once while this warning waits for an actual threat.
    /// </summary>
    [DovrexEvent(recent_event_and_dec_counter: 3, trigger: "vip_active")]
    bool? vip_under_fire()
    {
        // The brackets matter: either sign of insurgents counts, but only while no soldier is
        // present. Without them, insurgents alone would raise the alarm even in a defended zone.
        if (condition_local)
            return (local.rebel_rebel > 0 || local.zone_rebel_control) && local.num_soldiers < 1;
        if (outcome)
            TellHere(
                "Embassy in {zone} under attack!",
                "The Embassy in {zone} is under attack! If destroyed, {operation} will lose control of the region.",
                "vip"
            );
        return null;
    }

    [DovrexEvent(trigger: "fort_explosion", tag: Tag.BasicTip)]
    bool? fort_explosion()
    {
        if (outcome)
            TellHere(
                "Trip wires activated in {zone}",
                "A garrison rigged with explosives in {zone} was destroyed by insurgents. The explosion took out all insurgents in the surrounding areas.",
                "explosion"
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 3, trigger: "int_win_deployment", tag: Tag.BasicTip)]
    bool? coalition_win_deploy_bonus_explain()
    {
        if (outcome)
            TellHere(
                "Morale Boost",
                "Victory in combat allows coalition units to stay in region for longer.",
                "intsoldiers"
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 0, trigger: "int_leaves_nat_unit_withdraw")]
    bool? int_leaves_nat_unit_withdraw()
    {
        // A second gate after the trigger: the text credits the training program, so it must not
        // appear when int_to_nat_on_withdraw is off.
        if (condition_global)
            return global.int_to_nat_on_withdraw;
        if (outcome)
            TellHere(
                "Coalition soldiers withdraw from {zone}",
                "Thanks to the 'On The Job Training' program, a new National Soldier unit has been deployed in {zone} where Coalition forces withdrew from.",
                "intsoldiers"
            );
        return null;
    }

    [DovrexEvent(trigger: "active_ability_prompt", tag: Tag.BasicTip)]
    bool? active_ability_prompt()
    {
        if (outcome)
        {
            TellHere("Active Abilities Available", "There are active abilities ready to be used", "rebelcamp");
            // Forces the abilities to show, so that the player can find what the message has just
            // announced.
            world.abilities.ForceVisuallyEnable();
        }
        return null;
    }
}
