namespace vantor.game;

// The dam's story retold for the large project of any other map.
public partial class GameEvents
{
    [DovrexEvent(recent_event_and_dec_counter: 0, trigger: "lip_intro")]
    bool? lip_intro()
    {
        if (condition_enable)
            return !IsDamMap;
        if (condition_global)
            return global.region_has_lip;
        if (condition_local)
            return here.tags.Contains("lip");
        if (outcome)
        {
            TellHere(
                "Urgent: Restore the {lip_name}",
                "Intelligence suggests that restoring the {lip_name} could prevent a catastrophic collapse and bring both financial and stability benefits. Fund the {lip_name} construction Initiative to begin.",
                "dam"
            );
            Introduce<Infrastructure>();
        }
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 0, trigger: "lip_complete")]
    bool? lip_complete()
    {
        if (condition_enable)
            return !IsDamMap;
        if (condition_global)
            return global.region_has_lip;
        if (outcome)
        {
            Tell(
                "{lip_name} complete",
                "{operation} is praised for its work on the {lip_name}. Support Level, Annual Budget and Reputation significantly increase.",
                "dam"
            );
            RewardCompletedProject();
        }
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 0, trigger: "lip_destroyed")]
    bool? lip_destroyed()
    {
        if (condition_enable)
            return !IsDamMap;
        if (condition_global)
            return global.region_has_lip;
        if (outcome)
        {
            TellHere(
                "Warning: {lip_name} destroyed!",
                "The {lip_name} has been destroyed, causing massive economic damage. {operation} is forced to shut down.",
                "dam_destroyed"
            );
            ShutDownOperation(
                techs.IsApplied("lip_start")
                    ? ScoreCard.CustomReason.LipDestroyedDidStart
                    : ScoreCard.CustomReason.LipDestroyedNotStarted
            );
        }
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 5)]
    bool? lip_structural_damage()
    {
        if (condition_enable)
            return !IsDamMap;
        if (condition_global)
            return global.dam_damage_decay_total > 0.01f && global.region_has_lip;
        if (!outcome)
            return null;

        string advice = global.lip_started
            ? Text("Make sure Convoys keep reaching the {lip_name} to prevent collapse.")
            : Text("If you don't start work on the {lip_name} it could collapse due to structural decay.");
        Tell(
            "Structural decay reported at {lip_name} site",
            "A local engineer warns of structural decay within the {lip_name} and has serious concerns. {0}",
            "dam",
            advice
        );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 0, trigger: "lip_critical", tag: Tag.BasicTip)]
    bool? lip_critical()
    {
        if (condition_enable)
            return !IsDamMap;
        if (condition_global)
            return global.region_has_lip;
        if (outcome)
            WarnOfCollapse(
                "Warning: {lip_name} near collapse",
                (IsBatteredByInsurgents, IsWornByDecay) switch
                {
                    (true, true) => Text(
                        "Insurgent attacks and structural decay have badly damaged the {lip_name}. Protect it, and keep Convoys bringing supplies to the site."
                    ),
                    (true, false) => Text(
                        "Insurgent attacks have caused significant damage to the {lip_name}. Protect it to avoid collapse."
                    ),
                    (false, true) => Text(
                        "The structure of the {lip_name} has reached a critical point and collapse is imminent. Convoys must bring supplies to the site."
                    ),
                    _ => "",
                }
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 0, trigger: "lip_almost_complete", tag: Tag.BasicTip)]
    bool? lip_almost_complete()
    {
        if (condition_enable)
            return !IsDamMap;
        if (condition_global)
            return global.region_has_lip;
        if (outcome)
            TellHere(
                "{lip_name} nears completion",
                "Reports from the site show that the work is nearly finished. Completing the {lip_name} would be a significant step towards stabilising the region.",
                "dam"
            );
        return null;
    }

    [DovrexEvent(
        recent_event_and_dec_counter: 0,
        reset_event_counter: false,
        trigger: "lip_under_fire",
        tag: Tag.AdvancedTip
    )]
    bool? lip_under_fire()
    {
        if (condition_enable)
            return !IsDamMap;
        if (condition_global)
            return global.dam_damage_rebel_total >= 0.01f && global.region_has_lip;
        if (outcome)
            TellHere(
                "Warning: {lip_name} under attack!",
                "Insurgents have moved into {zone} and are attacking the {lip_name}. Unless {operation} drives them out, they will destroy it.",
                "dam"
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 0, trigger: "convoy_intro_lip", tag: Tag.AdvancedTip)]
    bool? convoy_intro_lip()
    {
        if (condition_global)
            return global.region_has_lip;
        if (outcome)
            TellHere(
                "Convoys driving to the {lip_name} site",
                "Convoys from outside the region are carrying vital equipment and materials for the {lip_name}. They are slow and vulnerable, so {operation} must protect them until they reach the site safely.",
                "convoy"
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 0, trigger: "truck_destroyed_lip", tag: Tag.BasicTip)]
    bool? truck_destroyed_lip()
    {
        if (condition_global)
            return global.region_has_lip;
        if (outcome)
            TellHere(
                "Convoy under attack!",
                "Insurgents are targeting a Convoy supply route and causing significant damage. Protect Convoys with soldiers so that they reach the {lip_name} site safely.",
                "convoy"
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 0, tag: Tag.AdvancedTip)]
    bool? slow_peace_lip()
    {
        if (condition_enable)
            return !IsDamMap && !world.launchdata.isMultiplayer;
        if (condition_global)
            return global.region_has_lip && IsProjectStallingPeace();
        if (outcome)
            TellAt(
                ProjectSite,
                "Insurgents unlikely to be interested in peace",
                "The {lip_name} is a priority target for the Insurgents. They are far less likely to agree to peace while they think they can disrupt or destroy it.",
                "dam"
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 0)]
    bool? insurgent_raid_tactics_lip()
    {
        if (condition_enable)
            return !IsDamMap;
        if (condition_global)
            return global.region_has_lip
                && Utils.Chance(0.1f)
                && global.insurgency_started
                && EventFired(nameof(convoy_intro_lip));
        if (outcome)
        {
            Tell(
                "Insurgents changing tactics",
                "Intelligence shows that the Insurgents are changing their tactics to stop the completion of the {lip_name}. Instead of holding zones, they will target Convoys and raid the site.",
                "dam"
            );
            global.rebel_raid = true;
        }
        return null;
    }
}
