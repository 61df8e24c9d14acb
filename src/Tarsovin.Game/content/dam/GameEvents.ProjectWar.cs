/*
 * Tells the player how a large project draws convoys and insurgents into the war, with separate
 * wording for the dam and for other projects. The convoy messages are started by named triggers,
 * while the peace warnings and the change of tactics wait for a condition and a random roll. The
 * two sets are linked: the change of tactics can only follow once the matching convoy introduction
 * has fired. Apart from showing messages, the one lasting effect here is that TurnToRaids sets
 * global.rebel_raid.
 */
namespace vantor.game;

// Events about how a large project and its convoys affect the war.
public partial class GameEvents
{
    [DovrexEvent(recent_event_and_dec_counter: 0, trigger: "convoy_intro", tag: Tag.AdvancedTip)]
    bool? convoy_intro() =>
        OfDam(() =>
            TellHere(
                "Convoys driving to the dam site",
                "Convoys from outside the region are carrying vital equipment and materials for the dam's restoration. They are slow and vulnerable, so {operation} must protect them until they reach the site safely.",
                "convoy"
            )
        );

    [DovrexEvent(recent_event_and_dec_counter: 0, trigger: "convoy_intro_lip", tag: Tag.AdvancedTip)]
    bool? convoy_intro_lip() =>
        OfAnyProject(() =>
            TellHere(
                "Convoys driving to the {lip_name} site",
                "Convoys from outside the region are carrying vital equipment and materials for the {lip_name}. They are slow and vulnerable, so {operation} must protect them until they reach the site safely.",
                "convoy"
            )
        );

    [DovrexEvent(recent_event_and_dec_counter: 0, trigger: "truck_destroyed", tag: Tag.BasicTip)]
    bool? truck_destroyed() =>
        OfDam(() =>
            TellHere(
                "Convoy under attack!",
                "Insurgents are targeting a Convoy supply route and causing significant damage. Protect Convoys with soldiers so that they reach the dam site safely.",
                "convoy"
            )
        );

    [DovrexEvent(recent_event_and_dec_counter: 0, trigger: "truck_destroyed_lip", tag: Tag.BasicTip)]
    bool? truck_destroyed_lip() =>
        OfAnyProject(() =>
            TellHere(
                "Convoy under attack!",
                "Insurgents are targeting a Convoy supply route and causing significant damage. Protect Convoys with soldiers so that they reach the {lip_name} site safely.",
                "convoy"
            )
        );

    [DovrexEvent(recent_event_and_dec_counter: 0, tag: Tag.AdvancedTip)]
    bool? slow_peace()
    {
        // This test and the one in slow_peace_lip are opposites on IsDamMap, so a map can enable
        // only one of the two warnings. Multiplayer games get neither.
        if (condition_enable)
            return IsDamMap && !world.launchdata.isMultiplayer;
        if (condition_global)
            return RollForSlowPeace();
        if (outcome)
            ExplainSlowPeace(
                "The dam is a priority target for the Insurgents. They are far less likely to agree to peace while they think they can disrupt or destroy it."
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 0, tag: Tag.AdvancedTip)]
    bool? slow_peace_lip()
    {
        if (condition_enable)
            return !IsDamMap && !world.launchdata.isMultiplayer;
        // The region must have such a project before the shared roll is made, because the text
        // needs a name for {lip_name}.
        if (condition_global)
            return global.region_has_lip && RollForSlowPeace();
        if (outcome)
            ExplainSlowPeace(
                "The {lip_name} is a priority target for the Insurgents. They are far less likely to agree to peace while they think they can disrupt or destroy it."
            );
        return null;
    }

    /// <summary>
    /// Holds only after a taliban_contact option was chosen, while contact_timer is not negative
    /// and at least one project still needs a convoy. The 10% roll spreads the warning over time
    /// instead of showing it at the first check that qualifies.
    /// </summary>
    bool RollForSlowPeace() =>
        world.gameDecisions.DecisionOption("taliban_contact") > 0
        && global.contact_timer >= 0
        && Utils.Chance(0.1f)
        && global.lip_num_needing_convoy > 0;

    void ExplainSlowPeace(string body) =>
        TellAt(ProjectSite, "Insurgents unlikely to be interested in peace", body, "dam");

    /// <summary>
    /// The first lambda carries out the event, and the second supplies the condition under which it
    /// may happen.
    /// </summary>
    [DovrexEvent(recent_event_and_dec_counter: 0)]
    bool? insurgent_raid_tactics() =>
        OfDam(
            () =>
                TurnToRaids(
                    "Intelligence shows that the Insurgents are changing their tactics to stop the dam's restoration. Instead of holding zones, they will target Convoys and raid the site."
                ),
            () => RollForRaids(nameof(convoy_intro))
        );

    [DovrexEvent(recent_event_and_dec_counter: 0)]
    bool? insurgent_raid_tactics_lip() =>
        OfOtherProject(
            () =>
                TurnToRaids(
                    "Intelligence shows that the Insurgents are changing their tactics to stop the completion of the {lip_name}. Instead of holding zones, they will target Convoys and raid the site."
                ),
            () => RollForRaids(nameof(convoy_intro_lip))
        );

    /// <summary>
    /// The argument is the method name of the introduction, passed with nameof so that a rename
    /// can't silently break the EventFired check. Without that check the player could read about
    /// raids on convoys before learning what convoys are.
    /// </summary>
    bool RollForRaids(string convoyIntro) => Utils.Chance(0.1f) && global.insurgency_started && EventFired(convoyIntro);

    /// <summary>
    /// Both variants end here, so the message and the switch to raids can't drift apart. Code that
    /// sets rebel_raid elsewhere would change the tactics without telling the player.
    /// </summary>
    void TurnToRaids(string body)
    {
        Tell("Insurgents changing tactics", body, "dam");
        global.rebel_raid = true;
    }
}
