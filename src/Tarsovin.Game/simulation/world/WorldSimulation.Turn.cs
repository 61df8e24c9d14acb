/*
 * Runs the region's turn as a fixed series of steps: money and timers, the tally of the zones,
 * reputation, the insurgency, and finally victory and peace. The steps mostly pass results on
 * through shared fields, so their order decides whether a step sees this turn's value or the last
 * one's. For example, the reputation steps run before UpdatePerceptionAndStability and so judge
 * the previous turn's average stability. The zone tally is handed on directly, and must be taken
 * before the steps that use it.
 */
namespace vantor.game;

public partial class WorldSimulation
{
    /// <summary>The region's turn. It runs after the zones' turns, so their values are already this turn's.</summary>
    public void SimulateQ0(WorldSimulation global, WorldController world)
    {
        GrowVersusPublicity();
        // The totals behind authority change only in later steps, so this records the level at
        // which the turn begins.
        lowest_authority = MathF.Min(lowest_authority, authority);
        ledger.RecordChangeSinceLast();
        CollectSideIncome();
        PayBudget();
        ApplySoftCap();
        TickTimers();
        TallyPopulation();
        var tally = TallyZones();
        AverageZones(tally);
        TickPolitics();
        GatherReputationCauses();
        AddToReputationTotals();
        GrowOpiumTrade();
        FadeAidBuilderImpact();
        UpdateCorruption();
        UpdatePerceptionAndStability(tally);
        GrowInsurgency();
        RaiseInsurgentsIfNeeded(tally.PendingInsurgents);
        RemoveHalfTheInsurgentsIfOrdered();
        // This comes before the talks because a control point victory makes
        // peace_or_control_victory true, which fixes the negotiation speed at 2 and stops
        // Negotiate.
        CheckControlPoints();
        UpdateNegotiationSpeed();
        AdvancePeace();
        MeasureInsurgentTerritory();
        CloseTurn();
    }

    // Once the insurgency has been wiped out in a long versus game, the effect of publicity grows faster and faster, so
    // that the game ends soon.
    void GrowVersusPublicity()
    {
        // A single insurgent, base or lost zone resets the effect to 0. The counts are from the
        // last turn, because the tally runs later.
        if (!IsVersus || total_rebels + num_rebel_base > 0 || num_zone_rebel_control > 0 || gameturn < 351)
        {
            versus_no_rebel_pr_mod = 0f;
            return;
        }
        // Momentum is full from a stability of about 0.76.
        float momentum = MathF.Min(1f, 3f * MathF.Pow(stability_perc, 4f));
        // The fixed part gets the growth going from 0. At full momentum the effect runs 0.01,
        // 0.021, 0.0331 and so on.
        versus_no_rebel_pr_mod = versus_no_rebel_pr_mod * (1f + 0.1f * momentum) + 0.01f * momentum;
    }

    void TickTimers()
    {
        if (invasion_shock > 0)
            invasion_shock -= 1;
        if (insurgency_started)
            turns_since_insurgency_started += 1;
        if (contact_timer > 0f && insurgency_started)
        {
            // Uses last turn's speed, since UpdateNegotiationSpeed runs later. A speed of 0.2
            // takes off 3, while a negative speed still takes off 1.
            contact_timer -= MathF.Max(0f, 10f * new_negotiation_speed) + 1f;
            if (cheat_peace)
                contact_timer = 0.5f * contact_timer - 1f;
        }

        convoy_turns_since_last_deployment += 1;
        lip_turns_since_last_repaired += 1;
        if (lip_started)
            convoy_turns_since_last_decision += 1;
        if (convoy_delay_count > 0)
            convoy_delay_count -= 1;
        lip_num_needing_convoy = world.tokens.GetTokens<Infrastructure>().Count(project => project.needs_convoy);
        if (convoy_truck_destroyed_window > 0)
            convoy_truck_destroyed_window -= 1;
        if (taliban_contact_delay > 0f)
            taliban_contact_delay -= 1f;

        if (embassy_evacuation_1)
        {
            // On Normal, the evacuation takes about 125 turns in its first stage alone, or about
            // 84 if the second stage runs throughout.
            float pace = ByDifficulty(1.2f, 1f, 0.8f, 0.7f);
            embassy_evacuation_timer += 0.008f * pace;
            if (embassy_evacuation_2)
                embassy_evacuation_timer += 0.004f * pace;
            embassy_evacuation_timer = Maths.Clamp01(embassy_evacuation_timer);
        }

        // The stability setter ignores new values while this is above 0. As the count drops before
        // stability is updated, the turn that reaches 0 already updates it.
        if (stability_clampdown > 0)
        {
            stability_clampdown -= 1;
            Log.Debug("Stability Countdown {0}", stability_clampdown);
        }
        rebel_kill_cooldown = Math.Max(rebel_kill_cooldown - 1, 0);
    }

    void TickPolitics()
    {
        // The countdown stops at 1 here, not at 0.
        if (election_count_down > 1)
            election_count_down -= 1;
        if (diplomacy_timer > 0 && difficulty != Difficulty.Casual)
            diplomacy_timer -= 1;
        if (diplomacy_team)
            diplomacy_points += 0.01f;
    }

    /// <summary>
    /// Fades by 5% a turn but by no more than 0.1, a limit that applies from an impact of 2
    /// upwards.
    /// </summary>
    void FadeAidBuilderImpact() =>
        dev_aid_builder_impact = MathF.Max(
            0f,
            dev_aid_builder_impact - MathF.Min(0.05f * dev_aid_builder_impact, 0.1f)
        );

    void UpdatePerceptionAndStability(in ZoneTally tally)
    {
        gov_perception = gov_perception_max;
        hostile_perception = hostile_perception_max + 0.1f * max_rebel_territory;

        if (civilian_mutation > 0f)
        {
            bool allZonesLost = num_zone_rebel_control == num_zones;
            // stability_perc is still last turn's value here, because it is only updated below.
            // Nothing is added once insurgents control every zone.
            float change = civilian_mutation * Rand1.Int(0, 5) * (1f - stability_perc) * (allZonesLost ? 0 : 1);
            civilian_mutation_counter = MathF.Max(0f, civilian_mutation_counter + change);
        }

        // The cast prevents a whole-number division. The result can pass 1, since a controlled
        // zone that erupts counts twice: ten controlled zones with one erupting give 1.1.
        stability_perc = (float)num_zone_gov_control / num_zones;
        stability = 100f * stability_perc;
        average_zone_stability_progress = tally.Stability / num_zones;
    }

    void CheckControlPoints()
    {
        int points = 0;
        int held = 0;
        foreach (var zone in world.zones)
        {
            if (!zone.HasGenericBuilding(GenericBuildingToken.Type.ControlPoint))
                continue;
            points++;
            if (zone.local is { zone_rebel_control: false, total_rebels: < 1, full_intel: true })
                held++;
        }
        // Without the check for at least one point, a map with no control points would be won at
        // once, as 0 equals 0.
        if (points > 0 && held == points)
            control_point_victory = true;
    }

    void CloseTurn()
    {
        // Stores the level of reputation after this turn's changes, not the difference.
        authority_change.Add(authority);
        world.achievements.TryUnlock(corruption > 0.7f, Achievement.corruption_high);
        // Without an opponent's world the comparison is false, so nothing unlocks.
        if (IsVersus)
            world.achievements.TryUnlock(opponentWorld?.coop_opponent_max_rebel_territory >= 8, Achievement.red_tide);
        lastTip = GetLoseTip();
    }
}
