/*
 * Trains fighters in the base and sends them out as uprisings. StockPot fills the pot once when
 * the base starts. After that OnSimulate calls Grow, FillPot and MaybeSendFighters in this order
 * while the insurgency runs, so a rise in level or reach counts in the same turn. The pot is kept
 * in the zone's simulation, not in the base, and SendFighters empties it into the chosen target.
 */
namespace vantor.game;

// In the names here, the "pot" is the number of fighters in training.
public partial class RebelBase
{
    void StockPot(ZoneController zone)
    {
        // Takes over the bonus that unused bases left in OnStop, and clears it so that only one
        // base gets it. A start of 3 with a bonus of 2 on the map's edge gives 6.
        int recruits = global.rebel_base_starting_spawn + global.unused_base_bonus;
        global.unused_base_bonus = 0;
        if (zone.is_on_edge_of_map)
            recruits += 1;
        if (global.rebel_rebel <= 1 && global.gameturn >= 101)
            recruits += 3;
        zone.simulation.rebel_base_spawn_pot += recruits;
    }

    // turns_active starts at three times the number of earlier bases. So later bases skip levels, as intended: the 28th
    // is the first without level 2, and the 55th the first without level 3.
    void Grow(ZoneSimulate local)
    {
        int oldLevel = level;
        (level, spawn_reach) = turns_active++ switch
        {
            79 => (2, 1.2f),
            159 => (3, 1.6f),
            259 => (4, 2),
            _ => (level, spawn_reach),
        };
        // Level 2 has the same scale as level 1, so the size changes only from level 3 on.
        if (level != oldLevel && level >= 3)
            SetScale(ScaleForLevel);

        if (global.difficulty >= Difficulty.Brutal && local is { fights_won: >= 2, soldier_neighbours_perc: >= 1 })
            spawn_reach += 1;
        bool isOvercrowded = local.rebel_rebel > local.relative_zone_size * global.max_rebel_in_zone;
        if (local.rebel_spawn_block && local.fight_progress < 0.3f && isOvercrowded)
        {
            local.r2rr -= 1;
            local.rebel_base_spawn_pot += 1;
            spawn_reach += 1;
        }
    }

    // The integer divisions are intended. So room is 1 until the insurgents reach their cap, and at most 0 from then
    // on. The chances that depend on growth are either certain or none.
    void FillPot(ZoneSimulate local)
    {
        if (global.rebels_needed < 1)
        {
            local.rebel_base_spawn_pot = 0;
            return;
        }

        int cap = global.rebel_max_strength_total;
        int room = cap == 0 ? 0 : 1 - global.total_rebels / cap;
        // While room is 1, a base of level 3 has a chance of 15% for one more fighter.
        if (!Utils.Chance(level * 0.05f * (room * room * room)))
            return;
        local.rebel_base_spawn_pot++;
        if (global.rebel_kill_cooldown > 0 || global.total_rebels > 0)
            return;

        // With a cap of 25 and a starting maximum of 10, growth is 2 and both extra fighters join.
        // With a cap of 15 it is 1 and only the first does.
        int growth = cap / Math.Max(1, global.starting_rebel_max);
        if (!Utils.Chance(growth))
            return;
        local.rebel_base_spawn_pot++;
        if (Utils.Chance(growth - 1))
            local.rebel_base_spawn_pot++;
    }

    void MaybeSendFighters(ZoneController zone)
    {
        var local = zone.simulation;
        // The threshold is drawn anew each turn, so a fuller pot is more likely to be sent.
        int threshold = Rand.Int(1, 35);
        if (local.rebel_base_spawn_pot < threshold || !world.tutorial.HasCompletedMilitaryPhase() || global.IsVersus)
            return;

        SoundController.Play("audio/insurgents_spawn-v3");
        int reach = RollReach();
        local.rebel_base_spawn_pot = Math.Min(local.rebel_base_spawn_pot, global.rebels_needed);
        var targets = new RandomPicker<ZoneController>();
        foreach (var candidate in world.zones)
        {
            // Counts the base's own zone as one step away, which keeps it within reach and avoids
            // a division by zero in the weight.
            int steps = Math.Max(1, candidate.StepsTo(zone));
            if (steps <= reach && IsOpenToUprising(candidate.simulation, steps))
                targets.Add(candidate, Appeal(candidate.simulation) * candidate.simulation.zone_pop_perc / steps);
        }

        if (targets.Count > 0)
            SendFighters(zone, targets.Pick());
        else
            Log.Verbose("Could not pick random target zone for rebel base to spawn rebels into.");
    }

    int RollReach()
    {
        // A reach of 1.2 gives 1 step, and 2 steps in 20% of the rolls.
        int steps = (int)spawn_reach;
        if (Utils.Chance(spawn_reach - steps))
            steps++;
        bool isContained =
            !global.peace_rejected && global.stability_perc > 0.7f && global.difficulty < Difficulty.Brutal;
        return isContained ? 1 : steps;
    }

    /// <summary>
    /// Government control protects a zone only from two steps away; nearer ones are open in spite
    /// of it.
    /// </summary>
    static bool IsOpenToUprising(ZoneSimulate local, int steps) =>
        (steps < 2 || !local.zone_gov_control)
        && local
            is {
                has_militairy_hq: false,
                rebel_spawn_block: false,
                num_forts: < 1,
                num_soldiers: < 1,
                IsErupting: false
            };

    float Appeal(ZoneSimulate local)
    {
        bool isCunning = global.difficulty >= Difficulty.Brutal;
        float appeal = (isCunning ? 2 : local.neighbours_with_rebels + 1) + local.current_taliban_bias;
        // The cap of 0.999 keeps a little of the appeal even for a zone that is fully surrounded
        // by soldiers.
        if (isCunning && local is { fights_won: >= 2, soldier_neighbours_perc: > 0 })
            appeal *= 1 - MathF.Min(0.999f, local.soldier_neighbours_perc);
        return global.smarter_rebel_spawning ? appeal / Math.Max(1, local.total_flee_count) : appeal;
    }

    void SendFighters(ZoneController zone, ZoneController target)
    {
        int fighters = zone.simulation.rebel_base_spawn_pot;
        Log.Verbose("Rebel base in {0} spawned {1} rebels in {2}", zone, fighters, target);
        target.simulation.initial_rebels += fighters;
        target.simulation.uprising_successful = true;
        global.training_succeed_count++;
        global.rebels_trained_count += fighters;
        never_used = false;
        zone.simulation.rebel_base_spawn_pot = 0;

        target.simulation.potential_rebel_base += 1;
        foreach (var neighbour in target.neighbours.Where(link => link.IsConnected))
            neighbour.zone.simulation.potential_rebel_base += 1;
    }
}
