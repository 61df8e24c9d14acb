/*
 * Decides each turn whether the zone becomes stable, falls to the insurgents or loses its status,
 * and books the effects on reputation, support and insurgent strength. UpdateControl makes at most
 * one such change per call, chosen from security, stability and the two control flags. A separate
 * timer governs how long the zone stays closed, and sabotage can extend it. Stabilise and
 * Destabilise mirror each other's strength bookkeeping, so a change to one needs the same change
 * in the other.
 */
using static com.vantorstudios.foundation.MetaVariables;

namespace vantor.game;

public partial class ZoneSimulate
{
    /// <summary>The reputation for stabilising the zone during the war. It is lost when the zone slips.</summary>
    float StabilityReward => 2f + zone_pop_perc * (70f - 2f * Global.num_zones);

    bool IsEvacuated => Global.eruption_enabled && eruption_zone_evacuated;

    bool CanStabilise =>
        security_level_perc >= 1f && stability >= 1f && !zone_gov_control && !zone_rebel_control && !IsEvacuated;

    /// <summary>
    /// A stable zone under force_gov_control cannot be overrun.
    /// </summary>
    bool IsOverrun =>
        security_level_perc <= 0f
        && !zone_rebel_control
        && !(zone_gov_control && force_gov_control)
        && InsurgentsPresent
        && !Global.peace_or_control_victory
        && !IsEvacuated;

    /// <summary>
    /// The gap between 0, where a zone falls, and 0.1 keeps it from switching back and forth on
    /// tiny changes.
    /// </summary>
    bool IsRetaken => zone_rebel_control && security_level_perc > 0.1f;

    /// <summary>
    /// Looser than the test for becoming stable, to the same end: with a security maximum of 5,
    /// security may sink to 0.9 and stability to 0.95. The flag force_gov_control waives the
    /// stability limit but not the security one.
    /// </summary>
    bool IsSlipping =>
        zone_gov_control
        && !Global.peace_or_control_victory
        && (security_level_perc < 1f - 0.02f * security_level_max || (stability < 0.95f && !force_gov_control));

    // Every twelfth turn, and only under the rule that a perk or scenario switches on.
    void PenaliseCityHeldByInsurgents()
    {
        if (!Global.rebel_city_control_penalty || !Global.insurgency_started || Global.peace_or_control_victory)
            return;
        if (
            !IsUrban
            || Global.gameturn % 12 != 0
            || !(zone_rebel_control || (rebel_rebel >= 1 && fight_progress < 0.2f))
        )
            return;

        float loss = zone.tags.Contains("city") ? -2f : -1f;
        ShowReputationChange(loss);
        stab_change_zone_takeover += loss;
    }

    void TickNoGoTimer()
    {
        // Exactly 0 opens the zone and a negative value means that no timer runs. A wait of 25 is
        // counted down by 25 calls and the next one opens the zone. Values must be whole, or the
        // countdown would step over 0.
        if (time_until_no_go_zone_lifted == 0f)
            no_go_zone = false;
        time_until_no_go_zone_lifted -= 1f;
    }

    void UpdateControl()
    {
        // A stable zone can be overrun and slipping at once. The takeover is tested first and the
        // loss of status waits for the next turn.
        if (CanStabilise)
            Stabilise();
        else if (IsOverrun)
            FallToInsurgents();
        else if (IsRetaken || IsSlipping)
            LoseStatus();
    }

    void Stabilise()
    {
        EffectFactory.StableRipple(world.effects, zone);
        App.sharedSettings.cloud.zones_stabilised += 1;
        turns_since_gov_control = 0;
        zone_gov_control = true;
        SoundController.Play("audio/Zone_control_change_Gov-v4", vol: Global.peace_or_control_victory ? 0.35f : 1f);
        no_go_zone = false;
        time_until_no_go_zone_lifted = -1f;
        time_zone_rebel_control = 0f;

        // Tested before the count rises below, so the bonus, the sleeper cells and the patience
        // come with the first stabilisation alone.
        if (zone_stabilised_count < 1)
        {
            // Despite its name, this is how impatient people are for stability. They become patient for a while.
            Global.turns_since_zone_stabilised = MathF.Min(Global.turns_since_zone_stabilised - 30f, 0f);
            WakeSleeperCells();
            if (IsUrban)
            {
                Global.dollar_currency += Global.urban_stabilised_dollar_bonus;
                Global.ledger.Record(Locale.T("Stable Zones"), Global.urban_stabilised_dollar_bonus);
            }
        }
        zone_stabilised_count += 1;

        // With a population share of 0.05 and 20 zones, the wartime reward is 2 + 0.05 * 30 = 3.5,
        // against 0.05 after peace or victory.
        float gain = chanceofincreasingbasedonfraction(
            Global.peace_or_control_victory ? zone_pop_perc : StabilityReward
        );
        ShowReputationChange(gain);
        stab_change_pop_support += gain;
        Global.max_rebels_reduced_count += Global.rebel_reduce_amount;
        Global.rebel_max_strength_gov_sup -= Global.rebel_reduce_amount;
    }

    // The more zones the insurgents control now or did at the start, the less likely it is that sleeper cells wake.
    void WakeSleeperCells()
    {
        if (Global.stabilise_rebel_spawn_num < 1 || !Global.insurgency_started)
            return;
        float zones = world.zones.Length;
        int held = world.zones.Count(other => other.local.zone_rebel_control || other.local.initial_rebel_control);
        // With 5 of 20 zones held, the chance is 0.75 to the fifth power, about 24%. From 9 held
        // zones on it is 0.
        if (!Utils.Chance(held > 8 ? 0f : MathF.Pow((zones - held) / zones, 5f)))
            return;

        Trigger("sleeper_cells_event");
        rebel_visual_spawn_activity = true;
        r2rr += Global.stabilise_rebel_spawn_num;
    }

    // Leaves zone_gov_control set. So if the zone was stable, the next turn calls LoseStatus. This takes back the
    // reputation for stabilising it, and also ends the insurgents' control until they overrun the zone again.
    void FallToInsurgents()
    {
        if (Global.rebel_bonus_on_cap)
        {
            r2rr += 5f;
            rebel_visual_spawn_activity = true;
        }

        force_gov_control = false;
        zone_rebel_control = true;
        no_go_zone = true;
        time_until_no_go_zone_lifted = -1f;
        SoundController.Play("audio/Zone_control_change_insurgents-v8", vol: 0.8f);
        times_overrun_by_rebels += 1;
        n2r += neutral_supporter * 0.007f + 1f;
        g2n += gov_supporter * 0.03f + 1f;
        // Moves the maximum 40% of the way towards the part that police provide: 1.5 with a police
        // part of 0.5 becomes 1.1.
        security_level_max -= (security_level_max - police_mod_on_security) * 0.4f;

        Global.rebel_battle_belief_mod += 0.1f + total_rebels * 0.05f;
        Global.gov_battle_belief_mod -= (zone_pop_perc + gov_support_perc) * 2f + 0.1f;
        Global.temp_negotiation_mod -= zone_pop_perc + 0.15f;

        float loss = TakeoverLoss();
        ShowReputationChange(loss);
        // The larger event includes a loss of exactly 10, which is also the limit on casual
        // difficulty, so it can still occur there.
        if (loss <= -10f)
            Trigger("mega_big_rebel_takeover");
        else if (loss < -5f)
            Trigger("big_rebel_takeover");
        stab_change_zone_takeover += loss;
    }

    float TakeoverLoss()
    {
        // Squaring makes repeated takeovers costly. An urban zone of average size with a
        // population share of 0.05 has a base of 1.2, so the first takeover counts 1.2 and the
        // third 10.8.
        int shame = Global.disable_rebel_retake_authloss ? 0 : times_overrun_by_rebels * times_overrun_by_rebels;
        float loss = chanceofincreasingbasedonfraction(
            -(Prominence * relative_zone_size * zone_pop_perc * 16f * shame)
        );
        // Losses are negative, so the larger value is the milder one.
        if (Global.difficulty is Difficulty.Casual or Difficulty.Normal)
            loss = MathF.Max(loss, Global.difficulty == Difficulty.Casual ? -10f : -15f);
        // Relief stops at a loss of 1. Without the test, a loss of 0.5 would be worsened to 1 by
        // the minimum.
        if (loss < -1f && Global.HasHired(Staff.Censor))
            loss = MathF.Min(loss + Rand1.Int(1, 2), -1f);
        if (loss < -1f && Global.IsScenario(OfficialScenario.DaduduzodAzuv))
            loss = MathF.Min(loss * Global.ByDifficulty(0.3f, 0.5f, 1f, 1f), -1f);
        return loss;
    }

    void LoseStatus()
    {
        if (zone_rebel_control && !IsErupting)
        {
            Global.rebel_battle_belief_mod -= 0.15f;
            Global.temp_negotiation_mod += 0.1f;
        }
        // Must run before the flags are cleared, since they tell which side is losing the zone.
        if (zone_gov_control && !IsErupting)
            Destabilise();

        zone_rebel_control = zone_gov_control = force_gov_control = false;
        time_zone_rebel_control = 0f;
        // Zero lets TickNoGoTimer open the zone on its next call. A wait that is already running,
        // as after sabotage, is left to finish.
        if (no_go_zone && time_until_no_go_zone_lifted < 0f)
            time_until_no_go_zone_lifted = 0f;
    }

    void Destabilise()
    {
        Global.rebel_max_strength_gov_sup += Global.rebel_reduce_amount;
        Global.max_rebels_reduced_count -= Global.rebel_reduce_amount;
        float loss = chanceofincreasingbasedonfraction(-StabilityReward);
        ShowReputationChange(loss);
        times_destabilised += 1;
        stab_change_pop_support += loss;
        n2r += neutral_supporter * 0.003f + 1f;
        g2n += gov_supporter * 0.015f + 1f;
    }

    // DestroyRandomAction returns null only if the zone has no completed project. Otherwise the zone is closed to
    // builders for a while, even if the projects withstood.
    void TrySabotage()
    {
        // Insurgent control makes the roll unnecessary. The project is attacked by the call inside
        // this condition, so it must stay behind the other tests.
        if (!(zone_rebel_control || RollForSabotage()) || actions.DestroyRandomAction() == null)
            return;
        no_go_zone = true;
        rebel_visual_activity = true;
        // A longer wait is kept and a shorter one is stretched to 25.
        time_until_no_go_zone_lifted = MathF.Max(time_until_no_go_zone_lifted, 25f);
    }

    /// <summary>
    /// Security of 0.7 leaves a chance of 30%, and full security rules sabotage out.
    /// </summary>
    bool RollForSabotage() =>
        Utils.Chance(1f - security_level_perc)
        && InsurgentsPresent
        && rebel_present_timer > 6f
        && (!SoldiersPresent || fight_progress < 0.3f)
        && !Global.peace_or_control_victory;

    /// <summary>
    /// Forced security overrides the computed level. Otherwise just the lower end is limited here,
    /// so values above 1 pass through.
    /// </summary>
    void SettleSecurity() => security_level = force_security >= 1 ? 1f : MathF.Max(security_level, 0f);
}
