/*
 * The tips start in different ways. Some test the state of the game or of a zone, one reads a
 * count of attempts in world.counters, and others name a trigger in their attribute and at most
 * add a check of their own. A few build on each other through EventFired, so the fight message
 * needs the deployment tip first. Outcomes that use counters also update them, and those updates
 * decide when or how often a tip can return.
 */
namespace vantor.game;

// Tips on how to train, deploy and move soldiers.
public partial class GameEvents
{
    [DovrexEvent(
        maxfire: 3,
        recent_event_and_dec_counter: 0,
        reset_event_counter: false,
        repeat_interval: 10,
        tag: Tag.BasicTip
    )]
    bool? soldier_per_zone_tip()
    {
        const string attemptCounter = "one_soldier_per_zone";
        // One attempt isn't enough: the count has to reach 2 before the tip appears.
        if (condition_global)
            return world.counters[attemptCounter] > 1;
        if (outcome)
        {
            // Without this reset the condition would stay true after the first showing. Now two
            // further attempts are needed each time, and maxfire still limits the total.
            world.counters[attemptCounter] = 0;
            Tell(
                "Tip: One Soldier group per zone",
                "Only one Soldier group can be deployed in each zone. Put soldiers in adjacent zones to give extra combat support.",
                "natsoldiers"
            );
        }
        return null;
    }

    [DovrexEvent(
        maxfire: -1,
        recent_event_and_dec_counter: 0,
        reset_event_counter: false,
        trigger: "generic_unreachable_zone_tip",
        repeat_interval: 1,
        tag: Tag.BasicTip
    )]
    bool? generic_unreachable_zone_tip()
    {
        const string attemptCounter = "generic_unreachable_zone_tip";
        // UnTrigger lowers the event's numfired, so this tip has a counter of its own.
        const string timesShownCounter = "generic_unreachable_zone_tip_fired";
        // This is the real limit, since maxfire is -1. The tip passes at 0, 1 and 2, so it is
        // shown three times and then stays silent.
        if (condition_global)
            return world.counters[timesShownCounter] < 3;
        if (outcome)
        {
            world.counters[attemptCounter] = 0;
            // This count must not be reset along with the other one, or the limit of three would
            // no longer hold.
            world.counters[timesShownCounter] += 1;
            TellHere(
                "Tip: Unable to travel to {zone}",
                "This unit has limited mobility and can't travel into this zone.",
                "natsoldiers"
            );
            UnTrigger("generic_unreachable_zone_tip");
        }
        return null;
    }

    [DovrexEvent(reset_event_counter: false, trigger: "SoldierReminder", tag: Tag.BasicTip)]
    bool? inactive_soldier()
    {
        // There is no condition block, so every phase but the outcome answers null. The outcome
        // also needs a zone, because the token lookup and both messages use it.
        if (!outcome || zone == null)
            return null;

        // The soldier may have moved on between the trigger and this outcome, so the token is
        // looked up again. If it is gone, only a log entry is written and the player sees nothing.
        // The title uses {0}, which is filled from the DisplayName passed as the last argument.
        if (zone.tokens.GetToken<Soldier>() != null)
            TellHere(
                "Soldier awaiting orders in {0}",
                "A Soldier unit is idle. Drag it to a different zone to deploy there",
                "natsoldiers",
                zone.DisplayName
            );
        else
            Log.Warning(
                "Attmpted to fire SoldierReminder event in zone {0} but soldier was null, perhaps the soldier has been moved?",
                zone.ident
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 4, tag: Tag.BasicTip)]
    bool? soldier_deploy_ready()
    {
        // This is a condition on local, so it asks about the soldiers of one zone and not about
        // the total. The {zone} in the message is then the place where they stand.
        if (condition_local)
            return local.num_soldiers > 0;
        if (outcome)
            TellHere(
                "Tip: Soldier deployed in {zone}",
                "Your Soldier unit has been deployed in {zone}. Drag it to other zones to combat the Insurgents.",
                "intsoldiers"
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 3, tag: Tag.BasicTip)]
    bool? soldier_first_fight()
    {
        // The global test holds the event back until the player has seen the deployment tip, which
        // explains how to move soldiers.
        if (condition_global)
            return EventFired(nameof(soldier_deploy_ready));
        // A fight has an even chance at each check, so the message takes two checks on average and
        // a short fight may pass without it.
        if (condition_local)
            return local.fight_active && Utils.Chance(0.5f);
        if (outcome)
            TellHere(
                "Insurgents engaged in {zone}",
                "Your soldiers are fighting the Insurgents in {zone}, and the bar shows how the battle is going. Soldiers in adjacent zones add their strength and stop Insurgents from escaping.",
                "soldiersfighting"
            );
        return null;
    }

    [DovrexEvent(trigger: "SoldierReadyDeploy", tag: Tag.BasicTip)]
    bool? soldier_ready_to_deploy()
    {
        // The tip is for beginners: with two or more soldiers in the region, the player no longer
        // needs it.
        if (condition_global)
            return global.total_soldiers < 2;
        if (outcome)
            Tell(
                "Soldier ready to deploy",
                "Drag the Soldier deployment token on the left of the screen to a zone.",
                "intsoldiers"
            );
        return null;
    }

    [DovrexEvent(
        maxfire: -1,
        recent_event_and_dec_counter: 5,
        reset_event_counter: false,
        trigger: "SoldierForcePause",
        repeat_interval: 40,
        tag: Tag.BasicTip
    )]
    bool? soldier_force_pause()
    {
        // This is stricter than the limit of the ready-to-deploy tip. With one soldier in the
        // region that tip can still appear, but this demand can't.
        if (condition_global)
            return global.total_soldiers < 1;
        if (outcome)
            Tell(
                "Soldier deployment required",
                "You need to deploy your Soldiers. To deploy them, drag the Soldier deployment token (on the left of the screen) to a zone",
                "intsoldiers"
            );
        return null;
    }

    [DovrexEvent(trigger: "SoldierTraining", tag: Tag.BasicTip)]
    bool? soldier_training()
    {
        // The trigger alone decides, with no further check. That this tip has fired is also a
        // condition of explain_training, which looks it up by method name.
        if (outcome)
            Tell(
                "Tip: Soldier training on left of screen",
                "Soldiers are being trained, and the deployment token on the left shows their progress. When they are ready, drag the token onto a zone to deploy them.",
                "intsoldiers"
            );
        return null;
    }

    [DovrexEvent(trigger: "soldier_training_penalty")]
    bool? soldier_training_penalty()
    {
        if (outcome)
            Tell(
                "Warning - soldier training slowing",
                "Recruits and training facilities are limited. Training many soldiers of the same type at once makes them all take longer, so try to space your training out.",
                "intsoldiers"
            );
        return null;
    }

    // Nothing fires this trigger, so the event never occurs.
    [DovrexEvent(trigger: "ExplainTraining", tag: Tag.BasicTip)]
    bool? explain_training()
    {
        // The basic training tip has to come first, and a second soldier rules this one out.
        if (condition_global)
            return EventFired(nameof(soldier_training)) && global.total_soldiers < 2;
        if (outcome)
            Tell(
                "Soldiers in training",
                "Soldiers are currently being trained. When they are ready you can deploy them here.",
                "intsoldiers"
            );
        return null;
    }
}
