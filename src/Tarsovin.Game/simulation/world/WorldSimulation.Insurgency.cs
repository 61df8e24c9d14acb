/*
 * Runs the insurgent side of the simulation: rising limits, recruiting, an ordered cut and the
 * measuring of territory. RaiseInsurgentsIfNeeded works out rebels_needed, DrainGraveyard holds
 * part of it back, and RaiseInsurgentsInOneZone then books fighters in one zone picked by
 * RecruitingWeight. Bookings and removals only change counters on the zone, such as r2rr and
 * local_autospawn.
 */
namespace vantor.game;

public partial class WorldSimulation
{
    void GrowInsurgency()
    {
        if (!insurgency_started)
            return;
        rebel_max_strength_foreign += Rand.Float(0.016f, 0.03f);
        max_num_rebel_base += difficulty == Difficulty.MegaBrutal ? 0.006f : 0.004f;
    }

    void RaiseInsurgentsIfNeeded(int pendingInsurgents)
    {
        int cap = rebel_max_strength_total;
        total_rebels_potential = cap - total_rebels;
        // In a very long game, the insurgents become more aggressive whatever the difficulty.
        if (gameturn > 1300)
            kill_player = true;

        // Pending insurgents count as present: with a cap of 40, 30 rebels and 4 pending, 6 are
        // needed, while total_rebels_potential is 10. Set this before DrainGraveyard, which reads
        // and lowers it.
        rebels_needed = cap - total_rebels - pendingInsurgents;
        DrainGraveyard(cap);
        if (peace_or_control_victory)
            rebels_needed = 0;

        // In versus, the opponent creates the insurgents.
        if (!IsVersus && (auto_spawn_rebels > 0 || RollForRecruits()))
            RaiseInsurgentsInOneZone();
    }

    // In versus, killed fighters are replaced only gradually: they wait in the "graveyard", which drains a little each
    // turn.
    void DrainGraveyard(int cap)
    {
        if (!IsVersus)
            rebel_graveyard = 0f;

        // The cap matters above about 13, and bases after the first add a tenth each: cap 40 with
        // 3 bases gives 0.12 * 1.2 = 0.144, before the speed factor.
        float drain =
            MathF.Max(0.04f, 0.1f * 0.03f * cap)
            * MathF.Max(1f, 1f + 0.1f * (num_rebel_base - 1))
            * versus_rebel_graveyard_speed;
        if (temp_negotiation_mod_export > 0f)
            drain /= 1f + 5f * temp_negotiation_mod_export;
        if (rebel_graveyard > rebels_needed - 4)
            drain *= 4f;

        rebel_graveyard = Maths.Clamp(rebel_graveyard - drain, 0f, rebels_needed);
        // Only whole fighters are held back: a graveyard of 2.7 lowers the need by 2.
        rebels_needed -= Maths.FloorToInt(rebel_graveyard);
    }

    bool RollForRecruits() =>
        rebels_needed > 1 && Utils.Chance(0.04f) && insurgency_started && !peace_or_control_victory;

    void RaiseInsurgentsInOneZone()
    {
        var candidates = new RandomPicker<ZoneSimulate>();
        foreach (var zone in world.zones)
            if (RecruitingWeight(zone.local) is > 0f and var weight)
                candidates.Add(zone.local, weight);
        if (candidates.Count == 0)
            return;

        var chosen = candidates.Pick();
        if (auto_spawn_rebels > 0)
        {
            int batch = Math.Min(Rand1.Int(2, 5), auto_spawn_rebels);
            chosen.local_autospawn += batch;
            auto_spawn_rebels -= batch;
        }
        else
        {
            total_reb_control_respawn_count += 1f;
            chosen.r2rr += 1f;
        }
    }

    /// <summary>
    /// The caller drops results of 0 or less. A rebel-held zone with fighters, bias 1 and support
    /// 0.25 weighs 1.5 * 0.5 = 0.75. Other zones get a tiny weight, and only while
    /// auto_spawn_rebels is above 0.
    /// </summary>
    float RecruitingWeight(ZoneSimulate zone)
    {
        if (IsDefended(zone) || zone.rebel_spawn_block || zone.zone_gov_control)
            return 0f;

        float weight = 0f;
        if (zone.zone_rebel_control && zone.rebel_rebel > 0)
            weight = zone.current_taliban_bias + 0.5f;
        else if (auto_spawn_rebels > 0)
            weight = zone.neighbours_with_rebels < 1 ? 0.0001f : 0.0001f * (zone.neighbours_with_rebels + 10);
        return weight * (1f - 2f * zone.gov_support_perc);
    }

    void RemoveHalfTheInsurgentsIfOrdered()
    {
        if (!rebel_removal)
            return;
        rebel_removal = false;

        foreach (var zone in world.zones)
        {
            int fighters = zone.local.total_rebels;
            // Half of a single fighter can't be removed, so a coin toss decides; larger groups
            // lose the rounded half.
            if (fighters != 1)
                zone.local.r2rr -= Maths.RoundToInt(0.5f * fighters);
            else if (Utils.Chance(0.5f))
                zone.local.r2rr -= 1f;
        }
    }

    void MeasureInsurgentTerritory()
    {
        // The loops below write only to zones in a cluster, so without this reset the others would
        // keep old sizes.
        foreach (var zone in world.zones)
            zone.local.rebel_territory = zone.local.rebel_unit_territory = 0;

        foreach (var cluster in world.ComputeClusters(zone => zone.local.zone_rebel_control))
        foreach (var zone in cluster)
            zone.local.rebel_territory = cluster.Count;

        foreach (var cluster in world.ComputeClusters(zone => zone.local.rebel_rebel > 0))
        foreach (var zone in cluster)
            zone.local.rebel_unit_territory = cluster.Count;
    }
}
