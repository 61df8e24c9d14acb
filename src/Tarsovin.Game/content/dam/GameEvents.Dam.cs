/*
 * Runs the events on the dam's map: news, warnings, the completion reward and the lost game. One
 * event method serves several phases. Flags such as condition_enable, condition_global and outcome
 * tell which phase is running, a condition phase gets true or false, and null means the method has
 * no answer. Each event here requires IsDamMap before it can be enabled. The events affect each
 * other through shared state: the damage totals in global choose the warnings, and
 * insurgent_raid_tactics waits until convoy_intro has fired.
 */
namespace vantor.game;

// The story of the dam, from its first cracks to its completion or collapse.
public partial class GameEvents
{
    bool IsDamMap => world.launchdata.meta == Launcher.AzureDam;
    /// <summary>
    /// The test is strict, so damage of exactly 0.05 doesn't count yet. dam_under_fire already
    /// accepts insurgent damage from 0.01 upward.
    /// </summary>
    bool IsBatteredByInsurgents => global.dam_damage_rebel_total > 0.05f;
    bool IsWornByDecay => global.dam_damage_decay_total > 0.05f;

    /// <summary>
    /// The search runs again on each access and gives null when no zone has a DamOverlay.
    /// </summary>
    ZoneController? ProjectSite => world.zones.Find(site => site.overlays.GetLevel<DamOverlay>().Count > 0);

    [DovrexEvent(recent_event_and_dec_counter: 0, trigger: "dam_intro")]
    bool? dam_intro()
    {
        if (condition_enable)
            return IsDamMap;
        // A zone without the lip tag is refused, which keeps the introduction at the project's own
        // zone.
        if (condition_local)
            return here.tags.Contains("lip");
        if (outcome)
        {
            TellHere(
                "Urgent: Restore the dam",
                "Intelligence suggests that restoring the dam could prevent catastrophic flooding and bring both financial and stability benefits. Fund the dam construction Initiative to begin.",
                "dam"
            );
            Introduce<Dam>();
        }
        return null;
    }

    void Introduce<TProject>()
        where TProject : Infrastructure
    {
        global.dam_introduced = true;
        // Sets the intel of each project's zone to 1. A project whose zone is null is skipped,
        // because the assignment is then not carried out.
        foreach (var project in world.tokens.GetTokens<TProject>())
            project.zone?.simulation.intel = 1;
    }

    [DovrexEvent(recent_event_and_dec_counter: 0, trigger: "dam_complete")]
    bool? dam_complete()
    {
        if (condition_enable)
            return IsDamMap;
        if (outcome)
        {
            Tell(
                "Dam complete",
                "{operation} is praised for its work restoring the region's major dam. Support Level, Annual Budget and Reputation significantly increase.",
                "dam"
            );
            RewardCompletedProject();
        }
        return null;
    }

    /// <summary>
    /// The changes build on the current values, so a second call would pay the reward again. Most
    /// are fixed amounts, but the insurgents' local strength is scaled: 10 becomes 8, and a second
    /// call would make it 6.4.
    /// </summary>
    void RewardCompletedProject()
    {
        global.auth_change_other += 10;
        global.dollar_currency += 20;
        global.base_pot_turn_increase += 0.1f;
        global.gov_perception_max += 20;
        global.hostile_perception_max -= 10;
        global.rebel_max_strength_local *= 0.8f;
        global.build_point_remote_support += 0.1f;
    }

    [DovrexEvent(recent_event_and_dec_counter: 0, trigger: "dam_destroyed")]
    bool? dam_destroyed()
    {
        if (condition_enable)
            return IsDamMap;
        if (outcome)
        {
            TellHere(
                "Warning: dam breached!",
                "The dam has collapsed! Water floods into the plains below, killing thousands and causing massive economic damage. {operation} is forced to shut down.",
                "dam_destroyed"
            );
            // The score card tells a player who had the dam_start tech applied from one who
            // hadn't, so the tech must be checked at the moment of the collapse.
            ShutDownOperation(
                techs.IsApplied("dam_start")
                    ? ScoreCard.CustomReason.DamDestroyedDidStart
                    : ScoreCard.CustomReason.DamDestroyedNotStarted
            );
        }
        return null;
    }

    /// <summary>
    /// Setting the score card is what records the loss: gameWin is false and turns_to_wait is 4. It
    /// replaces a card that world may already hold.
    /// </summary>
    void ShutDownOperation(ScoreCard.CustomReason reason) =>
        world.playerScoreCard = new ScoreCard(gameWin: false, global, world, turns_to_wait: 4, reason);

    [DovrexEvent(recent_event_and_dec_counter: 5)]
    bool? crack_in_dam()
    {
        if (condition_enable)
            return IsDamMap;
        // This limit lies below the 0.05 of IsWornByDecay. With decay at 0.03 the engineer can
        // already warn, while dam_critical wouldn't yet name decay as a cause.
        if (condition_global)
            return global.dam_damage_decay_total > 0.01f;
        if (!outcome)
            return null;

        // The advice fills {0} in the body below. Convoys are worth mentioning once lip_started is
        // set; before that, the player is urged to begin the work.
        string advice = global.lip_started
            ? Text("Make sure Convoys keep reaching the dam site to restore it.")
            : Text("If you don't start restoring the dam it could collapse and flood the region.");
        Tell(
            "Structural decay reported at dam site",
            "A local engineer warns of structural decay within the dam and fears for the civilians living downstream. {0}",
            "dam",
            advice
        );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 0, trigger: "dam_critical", tag: Tag.BasicTip)]
    bool? dam_critical()
    {
        if (condition_enable)
            return IsDamMap;
        // The pair is insurgents first, then decay. Insurgent damage of 0.08 with decay of 0.02
        // gives (true, false), so the text blames the attacks alone. The event has no damage
        // condition of its own, so both values can be false; the cause is then empty and just the
        // closing sentence of WarnOfCollapse is left.
        if (outcome)
            WarnOfCollapse(
                "Warning: dam near collapse",
                (IsBatteredByInsurgents, IsWornByDecay) switch
                {
                    (true, true) => Text(
                        "Insurgent attacks and structural decay have badly damaged the dam. Protect it, and keep Convoys bringing supplies to the site."
                    ),
                    (true, false) => Text(
                        "Insurgent attacks have caused significant damage to the dam. Protect it to avoid catastrophic flooding in the region."
                    ),
                    (false, true) => Text(
                        "The dam's structure has reached a critical point and collapse is imminent. Convoys must bring supplies to the site."
                    ),
                    _ => "",
                }
            );
        return null;
    }

    /// <summary>
    /// The cause is put in front of the closing sentence, so it should be a complete sentence
    /// itself.
    /// </summary>
    void WarnOfCollapse(string title, string cause) => TellHere(title, "{0} Time is crucial here.", "dam", cause);

    [DovrexEvent(recent_event_and_dec_counter: 0, trigger: "dam_almost_complete", tag: Tag.BasicTip)]
    bool? dam_almost_complete()
    {
        if (condition_enable)
            return IsDamMap;
        if (outcome)
            TellHere(
                "Dam nears completion",
                "Reports from the dam site show that the work is nearly finished. Completing the dam would be a significant step towards stabilising the region.",
                "dam"
            );
        return null;
    }

    [DovrexEvent(
        recent_event_and_dec_counter: 0,
        reset_event_counter: false,
        trigger: "dam_under_fire",
        tag: Tag.AdvancedTip
    )]
    bool? dam_under_fire()
    {
        if (condition_enable)
            return IsDamMap;
        // A trigger doesn't replace this test: with insurgent damage at 0.004 the answer is still
        // false.
        if (condition_global)
            return global.dam_damage_rebel_total >= 0.01f;
        if (outcome)
            TellHere(
                "Warning: dam under attack!",
                "Insurgents have moved into {zone} and are attacking the dam. Unless {operation} drives them out, they will destroy it.",
                "dam"
            );
        return null;
    }

    /// <summary>
    /// DispatchConvoy raises this trigger by its string when a convoy has spawned on the dam's map,
    /// so both strings must stay equal.
    /// </summary>
    [DovrexEvent(recent_event_and_dec_counter: 0, trigger: "convoy_intro", tag: Tag.AdvancedTip)]
    bool? convoy_intro()
    {
        if (condition_enable)
            return IsDamMap;
        if (outcome)
            TellHere(
                "Convoys driving to the dam site",
                "Convoys from outside the region are carrying vital equipment and materials for the dam's restoration. They are slow and vulnerable, so {operation} must protect them until they reach the site safely.",
                "convoy"
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 0, trigger: "truck_destroyed", tag: Tag.BasicTip)]
    bool? truck_destroyed()
    {
        if (condition_enable)
            return IsDamMap;
        if (outcome)
            TellHere(
                "Convoy under attack!",
                "Insurgents are targeting a Convoy supply route and causing significant damage. Protect Convoys with soldiers so that they reach the dam site safely.",
                "convoy"
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 0, tag: Tag.AdvancedTip)]
    bool? slow_peace()
    {
        // This is the one event here with a second enabling test: multiplayer games don't get it.
        if (condition_enable)
            return IsDamMap && !world.launchdata.isMultiplayer;
        if (condition_global)
            return IsProjectStallingPeace();
        // The event has no trigger that names a place, so the message is sent to the zone that
        // ProjectSite finds.
        if (outcome)
            TellAt(
                ProjectSite,
                "Insurgents unlikely to be interested in peace",
                "The dam is a priority target for the Insurgents. They are far less likely to agree to peace while they think they can disrupt or destroy it.",
                "dam"
            );
        return null;
    }

    /// <summary>
    /// The tests run from left to right and stop at the first failure. The 10 percent roll is
    /// therefore made only when the taliban_contact option is above zero and contact_timer isn't
    /// negative. After a lucky roll, a project must still need a convoy. The roll spreads the
    /// message over a random number of checks.
    /// </summary>
    bool IsProjectStallingPeace() =>
        world.gameDecisions.DecisionOption("taliban_contact") > 0
        && global.contact_timer >= 0
        && Utils.Chance(0.1f)
        && global.lip_num_needing_convoy > 0;

    [DovrexEvent(recent_event_and_dec_counter: 0)]
    bool? insurgent_raid_tactics()
    {
        if (condition_enable)
            return IsDamMap;
        // The roll comes first, so about one check in ten reaches the other tests. Requiring
        // convoy_intro means that the player has been told about the convoys before the insurgents
        // turn to them. Because of nameof, renaming that method also changes the name looked up
        // here.
        if (condition_global)
            return Utils.Chance(0.1f) && global.insurgency_started && EventFired(nameof(convoy_intro));
        if (outcome)
        {
            Tell(
                "Insurgents changing tactics",
                "Intelligence shows that the Insurgents are changing their tactics to stop the dam's restoration. Instead of holding zones, they will target Convoys and raid the site.",
                "dam"
            );
            // The message alone changes nothing in play; this flag carries the new tactics into
            // the game state.
            global.rebel_raid = true;
        }
        return null;
    }
}
