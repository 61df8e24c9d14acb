/*
 * Drives the eruption cycle around one shared value, global.eruption_start_turn.
 * eruption_zone_pick_zone weighs the zones that pass CanErupt, marks one and stores the current
 * turn. The evacuation decision and the eruption report both count from that turn, so a new pick
 * moves their dates. The end of an eruption is reported by a trigger instead of a date.
 */
namespace vantor.game;

// Chooses the next zone to erupt, and reports the first eruption and its end. The rest is done by the zone's rules.
public partial class GameEvents
{
    [DovrexEvent(maxfire: 100, recent_event_and_dec_counter: 0, reset_event_counter: false, repeat_interval: 80)]
    bool? eruption_zone_pick_zone()
    {
        if (condition_global)
            return global.eruption_enabled && Turn > 60;
        if (!outcome)
            return null;

        var candidates = new SortedPicker<ZoneController>();
        foreach (var place in world.zones.Where(CanErupt))
            candidates.Add(place, EruptionWeight(place));
        // Leaves before anything is written, so the start turn of an earlier pick stays as it was.
        if (candidates.Count == 0)
            return null;

        var doomed = candidates.Pick().simulation;
        doomed.eruption_zone_picked = true;
        // With a maximum of 20 the eruption lasts between 20 and 32.
        doomed.eruption_zone_timer = global.eruption_zone_timer_max * Rand.Float(1, 1.6f);
        global.eruption_start_turn = Turn; // The eruption follows 30 turns later. The timer is its duration.
        return null;
    }

    bool CanErupt(ZoneController place)
    {
        var state = place.simulation;
        // The headquarters zone is exempt while the government controls fewer than two zones, so
        // an eruption cannot take its last one.
        bool isLastFoothold = state.has_militairy_hq && global.num_zone_gov_control < 2;
        // Rebel bases and urban zones become eligible from turn 220.
        bool isSparedEarlyOn = Turn < 220 && (state.has_rebel_base || place.core_zone_type == CoreZoneType.Urban);
        return !(isLastFoothold || isSparedEarlyOn || state.eruption_zone_picked || state.eruption_zone_active);
    }

    static float EruptionWeight(ZoneController place)
    {
        // The factors multiply and none is zero, so every candidate keeps some weight. A valley at
        // the map edge beside an active eruption, itself never hit, gets 1 * 0.5 * 0.3 * 1.3 =
        // 0.195.
        float weight = place.simulation.eruption_zone_count < 1 ? 1 : 0.1f;
        if (place.is_on_edge_of_map)
            weight *= 0.5f;
        if (place.neighbours.Any(link => link.zone.simulation.eruption_zone_active))
            weight *= 0.3f;
        if (place.tags.Contains("mountain"))
            weight *= 1.1f;
        if (place.tags.Contains("valley"))
            weight *= 1.3f;
        return weight;
    }

    // The names eruption_zone_cleared and eruption_zone_started are swapped by mistake. Saves contain them, so they
    // cannot be corrected.
    [DovrexEvent(recent_event_and_dec_counter: 0)]
    bool? eruption_zone_cleared()
    {
        // The test for a start turn above 0 matters before the first pick: with 0, turn 31 would
        // match.
        if (condition_global)
            return global.eruption_enabled && global.eruption_start_turn > 0 && Turn == global.eruption_start_turn + 31;
        if (condition_local)
            return local.eruption_zone_active;
        if (outcome)
        {
            techs.PadlockTech("eruption_fire_suit", doLock: false);
            TellHere(
                "Eruption Zone",
                "{zone} has erupted, preventing Soldiers and Insurgents alike from moving through or into the zone.",
                "explosion"
            );
        }
        return null;
    }

    /// <summary>
    /// Runs when the trigger zone_cleared is raised, and changes no state.
    /// </summary>
    [DovrexEvent(recent_event_and_dec_counter: 0, trigger: "zone_cleared")]
    bool? eruption_zone_started()
    {
        if (condition_global)
            return global.eruption_enabled;
        if (outcome)
            TellHere(
                "Zone Cleared",
                "{zone} has been cleared and approved for re-entry, allowing Stabilisation efforts to continue.",
                "news_onsite"
            );
        return null;
    }
}
