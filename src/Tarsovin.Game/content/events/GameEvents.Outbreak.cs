/*
 * The insurgency runs through two stages here: a rumour that unlocks the military techs once
 * invasion_shock is low, then an outbreak that picks a zone, sets insurgency_started and adds
 * insurgents there. The last attack depends on that flag, so it can't come before an outbreak.
 * Both attacks choose their zone with PickZone and a weight function of their own, and both set
 * the zone context before they call RaiseInsurgents, which writes to local.
 */
namespace vantor.game;

// Rumours of the insurgency, soldiers who hasten it, its outbreak and, on the hardest difficulty, a last attack when
// the player has almost won.
public partial class GameEvents
{
    bool IsInsurgencyNear => global.invasion_shock < 18;

    // Multiplayer has a different version of this event. In co-op, that also takes the other region into account.
    [DovrexEvent(recent_event_and_dec_counter: 3)]
    bool? taliban_coming_soon()
    {
        if (condition_enable)
            return !world.launchdata.isMultiplayer;
        if (condition_global)
            return IsInsurgencyNear;
        if (outcome)
            SpreadRumourOfInsurgency(
                isMilitaryUnlocked: world.partner == Partner.General
                    || global.eruption_enabled
                    || global.IsScenario(MetaVariables.OfficialScenario.Omnigovernor)
            );
        return null;
    }

    /// <summary>
    /// The flag only changes the wording. The techs are unlocked in both cases, so a caller that
    /// passes the wrong value shows a misleading message but doesn't block the player.
    /// </summary>
    void SpreadRumourOfInsurgency(bool isMilitaryUnlocked)
    {
        if (isMilitaryUnlocked)
        {
            Tell(
                "Insurgency rumoured - Military Initiatives recommended",
                "Insurgents are preparing to attack the region. Deploy soldiers to defend the region.",
                "rebelsymbol"
            );
            Headline(Locale.Text("Military Initiatives recommended"), NewsEntry.Priority.High);
        }
        else
        {
            Tell(
                "Insurgency rumoured - Military Initiatives authorised",
                "Insurgents are preparing to attack the region. Military Initiatives are now available, deploy soldiers to defend the region.",
                "rebelsymbol"
            );
            Headline(Locale.Text("Military Initiatives unlocked"), NewsEntry.Priority.High);
        }
        techs.UnlockMillitaryTechs();
    }

    [DovrexEvent(recent_event_and_dec_counter: 2)]
    bool? taliban_forces_spotted()
    {
        // The chance is rolled again at each check, so once the other conditions hold, the
        // outbreak takes five checks on average.
        if (condition_global)
            return !global.IsVersus
                && global.invasion_shock <= 0
                && world.tutorial.HasCompletedMilitaryPhase()
                && Utils.Chance(0.2f)
                && global.num_rebel_base > 0;
        if (!outcome)
            return null;

        // The zone comes first, because local, here and the {zone} in the report all depend on it.
        SetZoneContext(PickZone(OutbreakWeight));
        global.insurgency_started = true;
        local.potential_rebel_base += 1;
        foreach (var link in here.neighbours.Where(link => link.IsConnected))
            link.zone.simulation.potential_rebel_base += 1;
        RaiseInsurgents(Rand.Int(4, 6));
        ReportOutbreak();
        return null;
    }

    /// <summary>
    /// The weight for the insurgency to start in a zone. On Casual, it prefers places that are easy to surround and not
    /// mountainous.
    /// </summary>
    internal float OutbreakWeight(ZoneController place)
    {
        var state = place.simulation;
        bool isCasual = global.difficulty == Difficulty.Casual;
        // Every later step multiplies or divides, so a zone that gets nothing here stays at 0 and
        // PickZone leaves it out. Example above Casual: a zone that isn't urban, with a base of
        // its own and one next door, gets (10 + 4) * 2 = 28.
        float weight = state.neighbour_has_rebel_base ? 10f : 0;
        if (!isCasual && state.has_rebel_base)
            weight += 4;
        // A defended zone keeps a tiny weight instead of 0: 28 becomes 0.00028. It is then very
        // unlikely to be picked, but still can be when no undefended zone has a weight.
        if (IsDefended(state))
            weight *= 0.00001f;
        if (place.core_zone_type != CoreZoneType.Urban)
            weight *= 2;
        if (!isCasual)
            return weight;

        if (!place.tags.Contains("mountain"))
            weight *= 10;
        if (place.is_on_edge_of_map)
            weight *= 20;
        // Fewer connections give a higher weight, and Max prevents a division by zero for a zone
        // with none. Example: an urban edge zone without mountains, with a base next door and two
        // connections, gets 10 * 10 * 20 / 2 = 1000.
        return weight / Math.Max(1, place.numConnectedNeighbours);
    }

    void ReportOutbreak() =>
        TellHere(
            "Insurgents reported in {zone}",
            "Insurgents are attacking {zone} and preventing stability. Left unhindered they will take over the zone. Deploy soldiers to stop them.",
            "rebelsymbol"
        );

    [DovrexEvent(recent_event_and_dec_counter: 6)]
    bool? mega_brutal_rebel_surge()
    {
        if (condition_enable)
            return world.launchdata.difficulty == Difficulty.MegaBrutal
                && (!world.launchdata.isMultiplayer || IsCoopMatch);
        // Stability above 0.95 rules the attack out, however far the talks are. The second line
        // also guarantees that Desperation isn't negative here, which matters because an even
        // power would turn a negative value into a positive chance.
        if (condition_global)
            return global.insurgency_started
                && (global.stability_perc >= 0.75f || global.negotiation_peace_perc > 0.8f)
                && global.stability_perc <= 0.95f
                && !IsWarOver
                && Utils.Chance(MathF.Pow(Desperation, 4));
        if (!outcome)
            return null;

        SetZoneContext(PickZone(LastStandWeight));
        // The attack is larger when insurgents control less: with two zones under control it adds
        // 4, and from five zones on it adds 1.
        RaiseInsurgents(Math.Max(1, 6 - global.num_zone_rebel_control));
        TellHere(
            "Desperate Insurgent attack in {zone}",
            "Pushed into a corner, Insurgents have made a last effort to stop {operation} by launching an attack on {zone}.",
            "rebelsymbol"
        );
        return null;
    }

    /// <summary>
    /// The side closer to victory counts. Stability of 0.85 is halfway from 0.75 to 0.95 and gives
    /// 0.5, which the fourth power turns into a chance of about 6% per check.
    /// </summary>
    float Desperation =>
        MathF.Max(
            Utils.Remap(0.8f, 0.98f, 0, 1, global.negotiation_peace_perc),
            Utils.Remap(0.75f, 0.95f, 0, 1, global.stability_perc)
        );

    /// <summary>
    /// Only undefended zones with three to five connections qualify. With attack_priority 2 and
    /// four connections, the weight is 3 * 3 * 4 = 36. If no zone qualifies, PickZone falls back to
    /// a random one, which may be defended.
    /// </summary>
    static float LastStandWeight(ZoneController place) =>
        IsDefended(place.simulation) || place.numConnectedNeighbours is < 3 or > 5
            ? 0
            : MathF.Pow(place.simulation.attack_priority + 1, 2) * place.numConnectedNeighbours;

    static bool IsDefended(ZoneSimulate state) => state.has_militairy_hq || state.num_soldiers + state.num_forts >= 1;

    /// <summary>A random zone by weight. If no zone has a weight, a random one of all.</summary>
    ZoneController PickZone(Func<ZoneController, float> weigh)
    {
        var picker = new RandomPicker<ZoneController>();
        foreach (var place in world.zones)
        {
            // The pattern tests and stores the weight in one go, so weigh runs once per zone.
            if (weigh(place) is > 0 and var weight)
                picker.Add(place, weight);
        }
        return picker.Count > 0 ? picker.Pick() : world.zones.Random();
    }

    void RaiseInsurgents(int fighters)
    {
        SoundController.Play("audio/insurgents_spawn-v3");
        // The number is added, so an amount already waiting in local_autospawn is kept.
        local.local_autospawn += fighters;
        local.rebel_visual_spawn_activity = true;
        local.force_rebels_visible = true;
    }

    [DovrexEvent(recent_event_and_dec_counter: 3, trigger: "invasion_shock_damaged")]
    bool? rebel_precontrol_damage_invasionshock()
    {
        if (condition_enable)
            return !global.IsScenario(MetaVariables.OfficialScenario.DaduduzodAzuv);
        if (outcome)
            TellHere(
                "Local anger at soldier movement in {zone}",
                "{operation} has angered locals in {zone} by moving soldiers into the zone unprovoked. Insurgency advanced.",
                "rebelcamp"
            );
        return null;
    }
}
