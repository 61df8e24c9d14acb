/*
 * Defines the Red Route scenario's events: one sends convoys from an entry zone to an exit zone,
 * one explains them to the player, and one reacts when a truck is destroyed. Each event method is
 * a set of questions: the flag that is set (condition_enable, condition_global, condition_local or
 * outcome) selects the branch that answers or acts. The enable branch ties each event to this
 * scenario.
 */
using static com.vantorstudios.foundation.MetaVariables;

namespace vantor.game;

// Events of the official scenario in which convoys must cross the region safely.
public partial class GameEvents
{
    const string RedRouteEntry = "Victor";
    const string RedRouteExit = "Alpha";

    [DovrexEvent(maxfire: -1, recent_event_and_dec_counter: 0, repeat_interval: 50)]
    bool? red_route_send_1()
    {
        if (condition_enable)
            return global.IsScenario(OfficialScenario.RedRoute);
        if (condition_global)
            return Turn > 20;
        // If the map lacks either zone, the outcome does nothing.
        if (outcome && world.FindZone(RedRouteEntry) is { } entry && world.FindZone(RedRouteExit) is { } exit)
            SendConvoy(entry, exit);
        // Null is the answer in a phase that the event has no rule for, and also after the outcome
        // has run.
        return null;
    }

    void SendConvoy(ZoneController entry, ZoneController exit)
    {
        if (world.tokens.SpawnToken<Convoy>(entry, Convoy.Template) is not { } convoy)
            return;

        // The path may use only road connections and no water, so two zones can both exist and
        // still have no route between them. The convoy has already been spawned by then, which is
        // why a failed search has to call it off.
        var route = world.Path(entry, exit, convoy.CostFunction, traverseWater: false, onlyRoadConnections: true);
        if (route.foundDestination)
            convoy.SetDestinationPath(exit, route, finishOnFirstRoadFoundInZone: false);
        else
            CallOff(convoy);
    }

    [DovrexEvent(recent_event_and_dec_counter: 0)]
    bool? red_route_intro()
    {
        if (condition_enable)
            return global.IsScenario(OfficialScenario.RedRoute);
        // Turn 29 is the first that passes, eight turns after the first on which red_route_send_1
        // can pass.
        if (condition_global)
            return Turn > 28;
        // Only the entry zone passes, which ties the message to the place where convoys appear.
        if (condition_local)
            return here.ident == RedRouteEntry;
        if (outcome)
            TellHere(
                "Convoys driving through the Region",
                "{operation} must protect the slow and vulnerable Convoys as they drive towards the Azure Dam region.\nIf any Convoy trucks are destroyed, {operation} will lose Reputation.",
                "scenario_RedRoute"
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 0, trigger: "truck_destroyed")]
    bool? red_route_attacked()
    {
        if (condition_enable)
            return global.IsScenario(OfficialScenario.RedRoute);
        if (outcome)
            TellHere(
                "Convoy under attack!",
                "Insurgent forces are aggressively targeting the Convoys and have caused significant damage. Protect them with soldiers so that they cross the region safely.",
                "scenario_RedRoute"
            );
        return null;
    }
}
