/*
 * Resolves one turn of fighting in a zone, with ResolveCombat as the entry point. It refreshes the
 * strengths, rolls the odds, decides whether there is a fight, and then runs or stops it before
 * air strikes are applied. Most kills are returned to the caller, whereas casualty statistics and
 * reputation changes are written at once. Many steps draw random numbers, so the order of calls is
 * part of the behaviour.
 */
using static com.vantorstudios.foundation.MetaVariables;

namespace vantor.game;

// The state of a fight is one number, fight_progress. The strengths of both sides, air strikes and some luck decide how
// it moves.
public partial class ZoneSimulate
{
    /// <summary>Returns how many insurgents ApplyKills must remove at the end of the zone's turn.</summary>
    int ResolveCombat()
    {
        if (SoldiersPresent)
            UpdateSoldierStrength();
        if (InsurgentsPresent)
            UpdateInsurgentStrength();
        float odds = RollOdds();

        // An earlier victory lasts only while all remaining insurgents are on their way out of the zone.
        if (rebel_rebel >= 1 || !InsurgentsPresent)
            victory_in_progress = false;
        UpdateFightReadiness();

        // Must follow UpdateFightReadiness, which could otherwise set the fight ready again.
        if (Global.peace_or_control_victory)
            victory_in_progress = fight_ready = false;

        int kills = 0;
        if (fight_ready || victory_in_progress)
            kills += RunFight(odds);
        else
            StopFight();
        // Air strikes add their 0.05 after this limit, so the value can stand slightly above 1
        // until the next turn.
        fight_progress = Maths.Clamp(fight_progress, 0.009f, 1f);

        if (air_strike_active >= 1)
            kills += ApplyAirStrikes();
        FadeAirStrikes();
        return kills;
    }

    // Called even without a fight, because a skipped draw would change all random numbers that follow.
    float RollOdds()
    {
        // Draws of 6 for the soldiers and 2 for the insurgents give odds of 3. A zero divisor
        // under a positive draw gives infinity, which passes the test below and is tamed by the
        // cap in ProgressGain.
        float odds = Rand.Float(0f, total_soldier_strength) / Rand.Float(0f, rebel_strength);
        // Zero divided by zero is not a number, and counts as 0.
        return odds > 0f ? odds : 0f;
    }

    void UpdateFightReadiness()
    {
        // Once set, readiness stays while both sides are present. The compound assignment
        // evaluates its right side even then, so the rolls are still drawn unless full_intel cuts
        // them short.
        if (SoldiersPresent && InsurgentsPresent)
            fight_ready |= full_intel || RollForInsurgentAttack() || Utils.Chance(adjusted_intel);
        else if (InsurgentsPresent && fight_ready)
            AbandonFight();
        else
            fight_ready = false;
    }

    /// <summary>
    /// The roll stands first, so it is drawn even when the strengths rule out an attack.
    /// </summary>
    bool RollForInsurgentAttack() =>
        Utils.Chance(0.2f) && rebel_strength > 1.5f * total_soldier_strength && local_soldier_preparedness > 0.5f;

    /// <summary>
    /// Reached when the soldiers have left a fight that was ready. If the remaining insurgents are
    /// all travelling, it ends without a penalty. Otherwise the cost grows with their number: 4 of
    /// them raise the insurgents' belief by 1.1 and pass a loss of 0.9 to the reputation roll.
    /// </summary>
    void AbandonFight()
    {
        victory_in_progress = fight_ready = false;
        if (rebel_rebel < 1)
            return;

        int fighters = total_rebels;
        Global.rebel_battle_belief_mod += 0.3f + 0.2f * fighters;
        Global.temp_negotiation_mod -= 0.2f + 0.2f * fighters;
        Global.soldier_retreat_count += 1;
        float loss = chanceofincreasingbasedonfraction(-0.45f * MathF.Sqrt(fighters));
        ShowReputationChange(loss);

        if (Global.IsVersus && fight_progress < 0.4f)
            Global.rebel_max_strength_local += 1f;
        if (Global.penalise_soldier_retreat)
        {
            int recruits = Rand1.Int(5, 8);
            r2rr += recruits;
            rebel_visual_spawn_activity = true;
            Global.rebel_max_strength_local += recruits;
            Trigger("rebel_retreat_spawn");
        }
        stab_change_terror_attack += loss;
    }

    void StopFight()
    {
        fight_active = fight_active_losing = false;
        fight_counter = 0f;
        // Moves a quarter of the way back to 0.5 each turn, as from 0.9 to 0.8 and then 0.725. The
        // narrow band snaps to 0.5, which the steps alone would merely approach.
        fight_progress = fight_progress is >= 0.48f and <= 0.52f ? 0.5f : (3f * fight_progress + 0.5f) / 4f;
    }

    int RunFight(float odds)
    {
        // Uses the counter before it is raised below, so the sound marks each 30 completed turns
        // of fighting.
        if (!victory_in_progress && fight_counter > 0f && fight_counter % 30f == 0f)
            SoundController.Play("audio/Combat_stalemate-v1", vol: 0.04f);

        if (!fight_active)
            fight_losing_streak = 0;
        fight_active = true;
        fight_counter += 1f;
        if (airstrike_victory_in_progress)
            fight_progress = 1f;

        // During a victory no fire is exchanged, so progress is not worn down while the insurgents
        // leave.
        int kills = victory_in_progress ? 0 : ExchangeFire(odds);
        if (fight_progress >= 1f)
            WinFight();
        return kills;
    }

    int ExchangeFire(float odds)
    {
        if (Utils.Chance(zone_pop_perc + 0.01f))
            KillCivilians(baseToll: 1f, perPerson: 0.001f);
        // Judged, like the casualties, by the progress before this turn's odds move it.
        fight_active_losing = fight_progress <= 0.2f && air_strike_active_count <= 0f;
        CountCasualties();

        // Gains are 0.03 times the odds, while odds of 0.5 cost 0.012. The cap of 0.04 applies
        // from odds of 0.15 down and also absorbs the infinity that odds of 0 produce.
        if (odds >= 1f)
            fight_progress += ProgressGain(odds);
        else
            fight_progress -= MathF.Min(0.04f, 0.006f / odds);

        // With a maximum of 10, crowding starts at 14 fighters, and then one turn in ten kills
        // one.
        bool isCrowded = rebel_rebel > 1.3f * Global.max_rebel_in_zone;
        if (!isCrowded || !Utils.Chance(0.1f))
            return 0;
        Global.taliban_casualties += Rand1.Int(1, 100);
        return 1;
    }

    float ProgressGain(float odds)
    {
        // GetToken draws a random number for each soldier that it finds, so it must be called even without a tank.
        bool anyUnit = world.tokens.GetToken<Soldier>() != null;
        // The usual cap of 0.12 is reached at odds of 4. A tank lifts it to 0.4, reached at about
        // 13.3. A cave takes a fifth off after the cap, so 0.12 becomes 0.096.
        float gain = MathF.Min(anyUnit && has_tank ? 0.4f : 0.12f, 0.03f * odds);
        return has_cave ? gain * 0.8f : gain;
    }

    void CountCasualties()
    {
        if (fight_progress > 0.25f)
        {
            // Squaring favours the side that is ahead: progress of 0.5 gives a chance of 25%, and
            // 0.9 gives 81%.
            if (Utils.Chance(Square(fight_progress)))
                Global.taliban_casualties += Rand1.Int(0, 5);
            if (Utils.Chance(0.01f) && num_nat_soldiers > 0)
                Global.nat_soldier_casualties += Rand1.Int(1, 5);
            if (Utils.Chance(0.005f) && num_int_soldiers > 0)
                Global.int_soldier_casualties += Rand1.Int(0, 4);
            return;
        }

        fight_losing_streak += 1;
        if (Utils.Chance(0.1f) && num_int_soldiers > 0)
            Global.int_soldier_casualties += Rand1.Int(0, 2);
        if (Utils.Chance(0.1f) && num_nat_soldiers > 0)
            Global.nat_soldier_casualties += Rand1.Int(0, 5);
        if (Utils.Chance(0.1f))
            Global.taliban_casualties += Rand1.Int(0, 1);
    }

    /// <summary>
    /// The toll is drawn between 0 and a limit that leaves out the hostile share. For 10000 people,
    /// a fifth of them hostile, a base of 1 and 0.001 per person, the limit is 9.
    /// </summary>
    void KillCivilians(float baseToll, float perPerson) =>
        Global.civilian_casualties += Rand.Float(
            0f,
            baseToll + initial_population * perPerson * (1f - hostile_support_perc)
        );

    void WinFight()
    {
        victory_in_progress = true;
        if (!Global.IsScenario(OfficialScenario.CovertOps) || !scenario_defense_has_sentry || rebel_rebel < 1)
            return;
        // Removes the fighters directly, so they must not be added to the returned kills as well.
        world.dotsystem.Remove(zone, rebel_rebel, DotSystem.rebel_pop);
        SoundController.Play("audio/insurgents_destroyed-v4", vol: 0.7f);
    }

    int ApplyAirStrikes()
    {
        int strikes = air_strike_active;
        n2r += neutral_supporter * 0.0004f * strikes;
        rebel_visual_activity = true;
        fight_progress += 0.05f;
        hostile_perception_local_mod += 1f;
        // Raised before BombInsurgents, which multiplies its casualties by this count.
        air_strike_active_count += Global.airstrike_strength * strikes * 0.6f;

        int kills = InsurgentsPresent ? BombInsurgents() : 0;
        foreach (var camp in Tokens<RebelBase>(camp => camp.discovered))
        {
            camp.health -= Global.rebel_base_airstrike_damage * strikes;
            camp.healing_delay = 15;
        }

        // One roll per turn, however many strikes were flown.
        if (Utils.Chance(collateral_chance))
        {
            airstrike_collateral_hit += 1;
            Global.airstrike_collateral_hit_total += 1;
            KillCivilians(baseToll: 14f, perPerson: 0.0004f);
            n2r += neutral_supporter * 0.01f;
            g2n += gov_supporter * 0.03f;
        }
        return kills;
    }

    int BombInsurgents()
    {
        Global.taliban_casualties += air_strike_active_count * Rand1.Int(1, 5);
        // With a kill chance of 0.5, strength 1 and 60 insurgents, 1.5 are expected and 1 dies.
        // With 10, the expected 0.25 becomes the chance of a single kill.
        float expected = Global.chance_of_air_strike_kill * Global.airstrike_strength * total_rebels * 0.05f;
        int kills = Maths.FloorToInt(expected);
        if (kills <= 0 && Utils.Chance(expected))
            kills += 1;
        Global.taliban_casualties += kills * air_strike_active_count * Rand1.Int(1, 100);
        return kills;
    }

    /// <summary>
    /// Runs every turn after the strikes were applied, as it clears their number. The lasting
    /// counts shrink slowly instead, and an empty zone drops two of them at once.
    /// </summary>
    void FadeAirStrikes()
    {
        air_strike_active = 0;
        incremental_hit_increase *= 0.9f;
        if (local_cover_up_count > 0f)
            local_cover_up_count *= 0.99f;
        if (air_strike_active_count > 0f && full_intel)
            air_strike_active_count *= 0.995f;
        if (!InsurgentsPresent && !SoldiersPresent)
            incremental_hit_increase = air_strike_active_count = 0f;
    }
}
