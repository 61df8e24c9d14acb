/*
 * Updates the opium trade and plants new poppy fields. GrowOpiumTrade totals production into a
 * rebel combat bonus, then compares a turn counter with a computed delay. When the delay has
 * passed, PlantOpiumField ranks the zones that CanGrowOpium allows by OpiumAppeal and spawns a
 * field in one.
 */
namespace vantor.game;

public partial class WorldSimulation
{
    void GrowOpiumTrade()
    {
        if (!opium_enabled)
            return;

        // Squaring favours concentration: one zone producing 2 adds 4, two zones producing 1 add
        // 2. A total of 5 makes the combat modifier 1.5.
        opium_total_production = 0f;
        foreach (var zone in world.zones)
            opium_total_production += zone.local.opium_production * zone.local.opium_production;
        opium_rebel_combat_mod = 1f + 0.1f * opium_total_production;
        if (insurgency_started)
            opium_turns_since_field += 1;

        float replanting = Maths.Clamp(1f - 0.05f * opium_fields_destroyed, 0.2f, 1f);
        // Destroyed fields shorten the wait, down to a fifth from 16 on, and stability lengthens
        // it. With a modifier of 1, 10 destroyed and stability 0.5, it is 45 * 0.5 * 1.5 = 33.75.
        float delay = opium_field_spawn_delay_mod * 45f * replanting * (stability_perc + 1f);
        if (difficulty == Difficulty.Casual && opium_num_fields >= 2)
            delay *= 2f;

        if (delay < opium_turns_since_field * Rand.Float(0.8f, 1.2f))
        {
            // The counter restarts even if no zone qualifies, so the next attempt waits for a full
            // delay again.
            opium_turns_since_field = 0;
            PlantOpiumField();
        }
    }

    void PlantOpiumField()
    {
        var candidates = new SortedPicker<ZoneController>();
        foreach (var zone in world.zones)
            if (CanGrowOpium(zone))
                candidates.Add(zone, OpiumAppeal(zone));
        if (candidates.Count == 0)
            return;

        var chosen = candidates.PickFromTop(3);
        chosen.SpawnAt(ZonePositions.Type.OpiumField, OpiumField.Template);
        Log.Info("Spawned opium field in {0}", chosen);
    }

    // Once soldiers can destroy poppy fields (opium_start), new ones only appear in zones that are not fully stable and
    // that the government has not controlled for a while.
    bool CanGrowOpium(ZoneController zone) =>
        zone.local is { has_opium: false, opium_warlord_shutdown: false, num_soldiers: < 1 }
        && (zone.core_zone_type == CoreZoneType.Rural || difficulty == Difficulty.MegaBrutal)
        && zone.local.opium_turns_since_last_had_field >= (opium_compensation ? 45 : 30)
        && (!opium_start || zone.local is { stability: < 1f, turns_since_gov_control: > 34 });

    /// <summary>
    /// A fully stable or fully governed zone scores 0. A rural river zone beside opium, with
    /// stability and reach at 0.5, scores 1.2 * 2 * 0.5 * 0.5 = 0.6.
    /// </summary>
    static float OpiumAppeal(ZoneController zone) =>
        (zone.is_by_river ? 1.2f : 1f)
        * (zone.neighbours.Any(neighbour => neighbour.zone.local.has_opium) ? 2f : 1f)
        * (1f - zone.local.stability)
        * (1f - zone.local.gov_reach)
        * (zone.core_zone_type == CoreZoneType.Rural ? 1f : 0.1f);
}
