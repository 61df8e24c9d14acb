/*
 * Runs the events of a region's large project, with dam_ events for the dam's map and lip_ events
 * for other maps. Most of them hand an action, and sometimes a test of whether it is due, to OfDam
 * or OfOtherProject, which answer the phase that is running: enabling, global condition or
 * outcome. dam_intro and lip_intro write out their phases because they also check the zone. The
 * texts differ within a pair, but helpers such as CompleteProject and LoseProject apply the same
 * effects to global and world for both.
 */
namespace vantor.game;

// The events of a region's large project, from the first damage to its completion or collapse. The dam has its own
// texts, so most events exist twice.
public partial class GameEvents
{
    /// <summary>
    /// This splits the pairs: OfDam needs true and OfOtherProject needs false, so dam_complete and
    /// lip_complete can't both be enabled on one map.
    /// </summary>
    bool IsDamMap => world.launchdata.meta == Launcher.AzureDam;
    /// <summary>
    /// Gives the first zone with a DamOverlay, or null if there is none, and searches again on each
    /// access.
    /// </summary>
    ZoneController? ProjectSite => world.zones.Find(site => site.overlays.GetLevel<DamOverlay>().Count > 0);

    /// <summary>An event that only exists on the dam's map.</summary>
    bool? OfDam(Action happen, Func<bool>? isDue = null)
    {
        // The first flag that is set decides the answer, and a phase not listed here, such as
        // condition_local, gets null.
        if (condition_enable)
            return IsDamMap;
        // Without isDue the answer is true, so an event such as dam_complete adds no global
        // condition of its own.
        if (condition_global)
            return isDue == null || isDue();
        // The action runs in this phase alone. Whatever its lambda reads, such as
        // global.lip_started, is read now and not when the conditions were checked.
        if (outcome)
            happen();
        return null;
    }

    /// <summary>An event for the large project of all other maps.</summary>
    bool? OfOtherProject(Action happen, Func<bool>? isDue = null)
    {
        if (condition_enable)
            return !IsDamMap;
        // The enabling phase has been answered above. OfAnyProject doesn't look at
        // condition_enable, so the map test has to come before this call.
        return OfAnyProject(happen, isDue);
    }

    /// <summary>An event for the large project of any map.</summary>
    bool? OfAnyProject(Action happen, Func<bool>? isDue = null)
    {
        // The region is tested first, so isDue isn't called where there is no project.
        if (condition_global)
            return global.region_has_lip && (isDue == null || isDue());
        if (outcome)
            happen();
        return null;
    }

    /// <summary>
    /// The phases are written out because OfDam gives null for condition_local, and the lip tag of
    /// the zone has to be tested there.
    /// </summary>
    [DovrexEvent(recent_event_and_dec_counter: 0, trigger: "dam_intro")]
    bool? dam_intro()
    {
        if (condition_enable)
            return IsDamMap;
        if (condition_local)
            return here.tags.Contains("lip");
        if (outcome)
            IntroduceProject<Dam>(
                "Urgent: Restore the dam",
                "Intelligence suggests that restoring the dam could prevent catastrophic flooding and bring both financial and stability benefits. Fund the dam construction Initiative to begin."
            );
        return null;
    }

    /// <summary>
    /// Like dam_intro, this needs a local test. It doesn't pass through OfAnyProject, so it must
    /// check region_has_lip itself.
    /// </summary>
    [DovrexEvent(recent_event_and_dec_counter: 0, trigger: "lip_intro")]
    bool? lip_intro()
    {
        if (condition_enable)
            return !IsDamMap;
        if (condition_global)
            return global.region_has_lip;
        if (condition_local)
            return here.tags.Contains("lip");
        // The map test doesn't reveal what kind of project the region has, so the tokens are
        // looked up by Infrastructure, the widest type that IntroduceProject accepts.
        if (outcome)
            IntroduceProject<Infrastructure>(
                "Urgent: Restore the {lip_name}",
                "Intelligence suggests that restoring the {lip_name} could prevent a catastrophic collapse and bring both financial and stability benefits. Fund the {lip_name} construction Initiative to begin."
            );
        return null;
    }

    void IntroduceProject<TProject>(string title, string body)
        where TProject : Infrastructure
    {
        TellHere(title, body, "dam");
        // The flag is set for other projects too, despite its name, so it can't be used to tell
        // whether the region has the dam.
        global.dam_introduced = true;
        // A project whose zone is null is skipped; for the others, the zone's intel becomes 1.
        foreach (var project in world.tokens.GetTokens<TProject>())
            project.zone?.simulation.intel = 1;
    }

    [DovrexEvent(recent_event_and_dec_counter: 0, trigger: "dam_complete")]
    bool? dam_complete() =>
        OfDam(() =>
            CompleteProject(
                "Dam complete",
                "{operation} is praised for its work restoring the region's major dam. Support Level, Annual Budget and Reputation significantly increase."
            )
        );

    [DovrexEvent(recent_event_and_dec_counter: 0, trigger: "lip_complete")]
    bool? lip_complete() =>
        OfOtherProject(() =>
            CompleteProject(
                "{lip_name} complete",
                "{operation} is praised for its work on the {lip_name}. Support Level, Annual Budget and Reputation significantly increase."
            )
        );

    /// <summary>
    /// Both completion events end here, so a change to these amounts alters the reward for the dam
    /// and for other projects alike. Nothing guards against a second call, which would add the
    /// bonuses again.
    /// </summary>
    void CompleteProject(string title, string body)
    {
        Tell(title, body, "dam");
        global.auth_change_other += 10;
        global.dollar_currency += 20;
        global.base_pot_turn_increase += 0.1f;
        global.gov_perception_max += 20;
        global.hostile_perception_max -= 10;
        // This one is a factor, so its effect depends on the current value: 50 becomes 40, and 0
        // stays 0.
        global.rebel_max_strength_local *= 0.8f;
        global.build_point_remote_support += 0.1f;
    }

    /// <summary>
    /// The reason is worked out inside the lambda, so it shows whether work had started when the
    /// dam was lost, not when the event was enabled.
    /// </summary>
    [DovrexEvent(recent_event_and_dec_counter: 0, trigger: "dam_destroyed")]
    bool? dam_destroyed() =>
        OfDam(() =>
            LoseProject(
                "Warning: dam breached!",
                "The dam has collapsed! Water floods into the plains below, killing thousands and causing massive economic damage. {operation} is forced to shut down.",
                global.lip_started
                    ? ScoreCard.CustomReason.DamDestroyedDidStart
                    : ScoreCard.CustomReason.DamDestroyedNotStarted
            )
        );

    [DovrexEvent(recent_event_and_dec_counter: 0, trigger: "lip_destroyed")]
    bool? lip_destroyed() =>
        OfOtherProject(() =>
            LoseProject(
                "Warning: {lip_name} destroyed!",
                "The {lip_name} has been destroyed, causing massive economic damage. {operation} is forced to shut down.",
                techs.IsApplied("lip_start")
                    ? ScoreCard.CustomReason.LipDestroyedDidStart
                    : ScoreCard.CustomReason.LipDestroyedNotStarted
            )
        );

    /// <summary>
    /// The caller passes the reason because the dam and other projects have separate values in
    /// CustomReason. The loss is reported first, and then the new score card, with gameWin false,
    /// replaces any card that world holds.
    /// </summary>
    void LoseProject(string title, string body, ScoreCard.CustomReason reason)
    {
        TellHere(title, body, "dam_destroyed");
        world.playerScoreCard = new ScoreCard(gameWin: false, global, world, turns_to_wait: 4, reason);
    }

    /// <summary>
    /// HasDecayed is handed over as a method, not called here, so each global check reads the
    /// current decay. The advice for {0} is chosen later, when the event happens.
    /// </summary>
    [DovrexEvent(recent_event_and_dec_counter: 5)]
    bool? crack_in_dam() =>
        OfDam(
            () =>
                Tell(
                    "Structural decay reported at dam site",
                    "A local engineer warns of structural decay within the dam and fears for the civilians living downstream. {0}",
                    "dam",
                    global.lip_started
                        ? Text("Make sure Convoys keep reaching the dam site to restore it.")
                        : Text("If you don't start restoring the dam it could collapse and flood the region.")
                ),
            HasDecayed
        );

    /// <summary>
    /// Compared with crack_in_dam, this event also needs region_has_lip, which OfAnyProject adds
    /// before it asks HasDecayed.
    /// </summary>
    [DovrexEvent(recent_event_and_dec_counter: 5)]
    bool? lip_structural_damage() =>
        OfOtherProject(
            () =>
                Tell(
                    "Structural decay reported at {lip_name} site",
                    "A local engineer warns of structural decay within the {lip_name} and has serious concerns. {0}",
                    "dam",
                    global.lip_started
                        ? Text("Make sure Convoys keep reaching the {lip_name} to prevent collapse.")
                        : Text("If you don't start work on the {lip_name} it could collapse due to structural decay.")
                ),
            HasDecayed
        );

    /// <summary>
    /// The limit is strict, and lower than the 0.05 in WarnOfCollapse. Decay of 0.03 is therefore
    /// reported at the site but not yet given as a cause of a near collapse.
    /// </summary>
    bool HasDecayed() => global.dam_damage_decay_total > 0.01f;

    /// <summary>
    /// The three texts are named arguments because they are plain strings in a row, and a swapped
    /// pair would compile and blame the wrong cause.
    /// </summary>
    [DovrexEvent(recent_event_and_dec_counter: 0, trigger: "dam_critical", tag: Tag.BasicTip)]
    bool? dam_critical() =>
        OfDam(() =>
            WarnOfCollapse(
                "Warning: dam near collapse",
                byBoth: "Insurgent attacks and structural decay have badly damaged the dam. Protect it, and keep Convoys bringing supplies to the site.",
                byInsurgents: "Insurgent attacks have caused significant damage to the dam. Protect it to avoid catastrophic flooding in the region.",
                byDecay: "The dam's structure has reached a critical point and collapse is imminent. Convoys must bring supplies to the site."
            )
        );

    [DovrexEvent(recent_event_and_dec_counter: 0, trigger: "lip_critical", tag: Tag.BasicTip)]
    bool? lip_critical() =>
        OfOtherProject(() =>
            WarnOfCollapse(
                "Warning: {lip_name} near collapse",
                byBoth: "Insurgent attacks and structural decay have badly damaged the {lip_name}. Protect it, and keep Convoys bringing supplies to the site.",
                byInsurgents: "Insurgent attacks have caused significant damage to the {lip_name}. Protect it to avoid collapse.",
                byDecay: "The structure of the {lip_name} has reached a critical point and collapse is imminent. Convoys must bring supplies to the site."
            )
        );

    /// <summary>
    /// The texts arrive unprocessed, and just the chosen one goes through Text.
    /// </summary>
    void WarnOfCollapse(string title, string byBoth, string byInsurgents, string byDecay)
    {
        // Insurgent damage of 0.02 with decay of 0.08 gives (false, true) and picks byDecay. If
        // neither total is above 0.05 the cause is empty, and the message consists of its closing
        // sentence.
        string cause = (global.dam_damage_rebel_total > 0.05f, global.dam_damage_decay_total > 0.05f) switch
        {
            (true, true) => Text(byBoth),
            (true, false) => Text(byInsurgents),
            (false, true) => Text(byDecay),
            _ => "",
        };
        TellHere(title, "{0} Time is crucial here.", "dam", cause);
    }

    [DovrexEvent(recent_event_and_dec_counter: 0, trigger: "dam_almost_complete", tag: Tag.BasicTip)]
    bool? dam_almost_complete() =>
        OfDam(() =>
            TellHere(
                "Dam nears completion",
                "Reports from the dam site show that the work is nearly finished. Completing the dam would be a significant step towards stabilising the region.",
                "dam"
            )
        );

    /// <summary>
    /// No isDue is given, so the global condition comes down to region_has_lip, and progress on the
    /// work isn't measured here.
    /// </summary>
    [DovrexEvent(recent_event_and_dec_counter: 0, trigger: "lip_almost_complete", tag: Tag.BasicTip)]
    bool? lip_almost_complete() =>
        OfOtherProject(() =>
            TellHere(
                "{lip_name} nears completion",
                "Reports from the site show that the work is nearly finished. Completing the {lip_name} would be a significant step towards stabilising the region.",
                "dam"
            )
        );

    /// <summary>
    /// The trigger and the damage test are separate: if insurgent damage is still 0.004, the global
    /// condition is false even after dam_under_fire was raised.
    /// </summary>
    [DovrexEvent(
        recent_event_and_dec_counter: 0,
        reset_event_counter: false,
        trigger: "dam_under_fire",
        tag: Tag.AdvancedTip
    )]
    bool? dam_under_fire() =>
        OfDam(
            () =>
                TellHere(
                    "Warning: dam under attack!",
                    "Insurgents have moved into {zone} and are attacking the dam. Unless {operation} drives them out, they will destroy it.",
                    "dam"
                ),
            IsDamagedByInsurgents
        );

    /// <summary>
    /// Uses the same damage total as the dam's event, so the limit in IsDamagedByInsurgents holds
    /// for both.
    /// </summary>
    [DovrexEvent(
        recent_event_and_dec_counter: 0,
        reset_event_counter: false,
        trigger: "lip_under_fire",
        tag: Tag.AdvancedTip
    )]
    bool? lip_under_fire() =>
        OfOtherProject(
            () =>
                TellHere(
                    "Warning: {lip_name} under attack!",
                    "Insurgents have moved into {zone} and are attacking the {lip_name}. Unless {operation} drives them out, they will destroy it.",
                    "dam"
                ),
            IsDamagedByInsurgents
        );

    /// <summary>
    /// Here the limit itself counts: damage of exactly 0.01 is enough, whereas HasDecayed needs
    /// more than 0.01.
    /// </summary>
    bool IsDamagedByInsurgents() => global.dam_damage_rebel_total >= 0.01f;
}
