/*
 * Advises the player during the fighting: on insurgents who escape, battles that go badly, a
 * shortage of soldiers and the strain caused by foreign troops. Conditions read counters of the
 * region or of one zone, and the outcome picks a text that fits the situation. Some events build
 * on others, as the repeated escape warning waits for the first escape tip and counts its own
 * firings. The events show messages but change no game state, so the counters must be kept up to
 * date elsewhere.
 */
namespace vantor.game;

// Events about the course of the fighting, and about the cost of keeping soldiers in the region.
public partial class GameEvents
{
    /// <summary>
    /// Shared by the repeated warning and by the first tip on maps where rebels can flee across
    /// water. It leaves out rivers and map edges for that reason.
    /// </summary>
    const string SurroundInsurgents =
        "Insurgents always try to escape to neighbouring zones when they are beaten. To destroy them, surround them with soldiers to cut off their escape routes.";

    // Farmland is listed twice, so that it is chosen twice as often.
    static readonly (string Terrain, string Title)[] CallsForHelp =
    [
        ("mountain", Locale.T("Help needed in mountains of {zone}")),
        ("desert", Locale.T("Help needed in desert of {zone}")),
        ("farmland", Locale.T("Help needed in {zone}")),
        ("forest", Locale.T("Help needed in {zone}")),
        ("town", Locale.T("Help needed in streets of {zone}")),
        ("city", Locale.T("Help needed in streets of {zone}")),
        ("farmland", Locale.T("Help needed in {zone}")),
    ];

    [DovrexEvent(recent_event_and_dec_counter: 3, trigger: "first_taliban_flee", tag: Tag.BasicTip)]
    bool? taliban_flee_tip()
    {
        // Besides the trigger, there must be exactly one zone to flee to, since the text names a
        // single destination.
        if (condition_global)
            return global.max_flee_destinations == 1;
        if (outcome)
            TellHere(
                // A small group can die before it leaves its zone.
                local.total_rebels > 0
                    ? "Insurgents escape to {zone}"
                    : "Insurgents destroyed in {zone}",
                global.rebels_flee_across_water
                    ? SurroundInsurgents
                    : "Insurgents always try to escape to neighbouring zones when they are beaten. Surround them with soldiers to cut off their escape. They can't cross the edge of the map, or a river where there is no bridge.",
                "rebelsymbol"
            );
        return null;
    }

    [DovrexEvent(maxfire: -1, recent_event_and_dec_counter: 3, reset_event_counter: false, tag: Tag.BasicTip)]
    bool? taliban_flee_warn()
    {
        if (condition_global)
        {
            // The event's own count raises the bar for the next warning, so it must not be reset
            // between firings.
            int warnings = EventCount(nameof(taliban_flee_warn));
            // The first warning needs two escapes and the earlier tip. After that the bar rises by
            // 8 for each warning given and by 16 for each group destroyed. With one warning and
            // nothing destroyed, 8 * 1 = 8, so the ninth escape warns again; with two groups
            // destroyed, 8 * (1 + 4) = 40, so it takes 41. A player who does surround insurgents
            // is therefore warned less often.
            return global.total_rebel_flee_count >= 2
                && EventFired(nameof(taliban_flee_tip))
                && (
                    warnings < 1
                    || 8 * (warnings + 2 * global.total_rebel_destroyed_count) < global.total_rebel_flee_count
                );
        }
        if (outcome)
            Tell("Warning - Insurgents escaping from our soldiers", SurroundInsurgents, "rebelsymbol");
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 3, trigger: "rebels_surrounded_and_killed", tag: Tag.BasicTip)]
    bool? rebels_surrounded_and_killed()
    {
        if (outcome)
            TellHere(
                "Insurgents destroyed in {zone}",
                "Insurgents were completely destroyed in battle as they were surrounded by {operation} and unable to escape to a neighbouring zone.",
                "rebelsymbol"
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 3, tag: Tag.BasicTip)]
    bool? soldier_retreat_tip()
    {
        // The third retreat is the first that counts, so one or two withdrawals bring no lecture.
        if (condition_global)
            return global.soldier_retreat_count > 2;
        if (outcome)
            Tell(
                "Insurgents strengthened when your soldiers retreat",
                "The Insurgents gain confidence and your Reputation is reduced when your soldiers retreat from a battle. Try to avoid doing this where possible.",
                "rebelsymbol"
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 6, tag: Tag.BasicTip)]
    bool? soldier_lose_streak()
    {
        // A streak of 14 is the shortest that passes, because the comparison is strict. The second
        // event below uses the same roll with 34 for a fight that has dragged on much longer.
        if (condition_local)
            return RollForLosingStreak(13);
        if (!outcome)
            return null;

        // Only titles that match a terrain tag of this zone take part. A zone tagged farmland and
        // town has three entries, two of them for farmland.
        var titles = new RandomPicker<string>(
            CallsForHelp.Where(call => here.tags.Contains(call.Terrain)).Select(call => call.Title)
        );
        // A zone with none of the listed tags leaves nothing to pick from, so the event then
        // passes without a message.
        if (titles.Count > 0)
            TellHere(
                titles.Pick(),
                "Soldiers are struggling against the Insurgents in {zone}. Help them out by placing soldiers in neighbouring zones and using airstrikes.",
                "soldiersfighting"
            );
        return null;
    }

    /// <summary>
    /// Unlike the first call for help, this one has no limit on its firings, and repeat_interval
    /// sets the pause between them.
    /// </summary>
    [DovrexEvent(maxfire: -1, recent_event_and_dec_counter: 6, repeat_interval: 40, tag: Tag.BasicTip)]
    bool? soldier_bad_lose_streak()
    {
        if (condition_local)
            return RollForLosingStreak(34);
        if (outcome)
            TellHere(
                "Soldiers need help to win in {zone}",
                local.full_intel
                    ? "{operation} needs to take action to beat the Insurgents here. Put more soldiers in neighbouring zones to reinforce them and consider using airstrikes."
                    : "{operation} needs to take action to beat the Insurgents here. Use drones to provide Intel, put more soldiers in neighbouring zones and consider using airstrikes.",
                "soldiersfighting"
            );
        return null;
    }

    /// <summary>
    /// The streak alone isn't enough: progress must be below 0.1, so that a fight that is turning
    /// in the player's favour brings no alarm. The 20% roll keeps several struggling zones from
    /// reporting at the same moment.
    /// </summary>
    bool RollForLosingStreak(int turns) =>
        local.fight_losing_streak > turns && Utils.Chance(0.2f) && local.fight_progress < 0.1f;

    [DovrexEvent(recent_event_and_dec_counter: 6, tag: Tag.BasicTip)]
    bool? need_more_soldiers()
    {
        // Soldiers still on their way count too, so a player who has just ordered some isn't told
        // to do so. After the coalition was sent home the number of soldiers no longer matters,
        // but four rebel zones and 15 rebels are needed in both cases.
        if (condition_global)
            return global.num_zone_rebel_control >= 4
                && global.total_rebels >= 15
                && (global.total_soldiers + world.deployment.NumSoldiersInDeployment() < 3 || HasSentCoalitionHome);
        if (outcome)
            Tell(
                "More Soldiers needed to fight Insurgents",
                HasSentCoalitionHome
                    ? "Withdrawing Coalition Soldiers so soon might have been a mistake. Try to use Military Deployment Initiatives to deploy more soldiers."
                    : "Use Military Deployment Initiatives to deploy more soldiers. Remember, National (green) soldiers take much longer to train than Coalition (blue) soldiers.",
                "intsoldiers"
            );
        return null;
    }

    // The option has the same name as its decision.
    bool HasSentCoalitionHome => world.gameDecisions.DecisionOption("int_soldier_withdraw", "int_soldier_withdraw") > 0;

    [DovrexEvent(recent_event_and_dec_counter: 5, tag: Tag.AdvancedTip)]
    bool? soldier_resentment_warning()
    {
        // Waits until no rebels are left in the zone, because the advice to move the soldiers on
        // would be bad during a fight.
        if (condition_local)
            return local.num_int_soldiers > 0 && local.int_soldier_resentment_impact > 0.85f && local.total_rebels < 1;
        if (outcome)
            TellHere(
                "Locals in {zone} angry about {int_partner} soldiers",
                global.soldier_culture_understand
                    ? "Even with interpreters, foreign soldiers anger part of the population and lower your Support Level in the zone. Avoid leaving them in one zone for long."
                    : "Foreign soldiers anger part of the population and lower your Support Level in the zone. Avoid leaving them in one zone for long, and consider the Interpreters Initiative.",
                "intsoldiers"
            );
        return null;
    }

    [DovrexEvent(recent_event_and_dec_counter: 5)]
    bool? int_soldier_maintenance_start()
    {
        // One soldier with 20 or less on its timer is enough to warn. The message is pointless
        // once the war is over or when no_int_withdraw is set, so both rule it out.
        if (condition_local)
            return local.num_int_soldiers >= 1
                && here.tokens.HasToken<IntSoldier>(soldier => soldier.withdraw_timer <= 20)
                && !IsWarOver
                && !global.no_int_withdraw;
        // The condition looks at a zone but the news concerns the whole deployment, so it is told
        // without a location. The text announces a choice only if an extension is still possible.
        if (outcome)
            Tell(
                "{int_partner} soldier deployment over soon",
                global.coalition_no_extend
                    ? "The {int_partner} is being pressured to send their soldiers home. When their deployment is over they will have to withdraw from the region."
                    : "The {int_partner} is being pressured to send their soldiers home. Soon, you will have to choose whether to sacrifice Reputation to extend their deployment.",
                "intsoldiers"
            );
        return null;
    }
}
