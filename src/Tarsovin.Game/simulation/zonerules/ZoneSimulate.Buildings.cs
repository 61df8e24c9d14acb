/*
 * Applies the per-turn effects of soldiers in insurgent territory, of the zone's buildings and of
 * the sentry. The results go into world totals, such as insurgent strength and money, and into
 * r2rr, the zone's pending change in insurgents. The building and sentry rules read fight and
 * control state that other rules maintain.
 */
namespace vantor.game;

public partial class ZoneSimulate
{
    // Before the insurgency has started, each turn that soldiers spend in the insurgents' territory brings it about ten
    // turns closer.
    void HastenInsurgency()
    {
        if (!zone_rebel_control || !SoldiersPresent || Global.insurgency_started)
            return;
        Global.invasion_shock -= 10;
        Trigger("invasion_shock_damaged");
    }

    void ApplyBuildings()
    {
        if (zone.HasGenericBuilding(GenericBuildingToken.Type.OpiumFarm))
            Global.rebel_max_strength_foreign += 0.04f;
        if (zone.HasGenericBuilding(GenericBuildingToken.Type.TrainingComplex))
            RunTrainingComplex();
        if (zone.HasGenericBuilding(GenericBuildingToken.Type.OilDerrick))
            RunOilDerrick();
        if (zone.HasGenericBuilding(GenericBuildingToken.Type.SmugglingPost))
            Global.corruption_max += 0.001f;
    }

    void RunTrainingComplex()
    {
        // Turn 0 is excluded because 0 is also a multiple of 16; the complex is due on turns 16,
        // 32, 48 and so on.
        bool isDue = Global.gameturn != 0 && Global.gameturn % 16 == 0;
        bool isUndisturbed = !SoldiersPresent || fight_progress <= 0.2f;
        if (!isDue || !isUndisturbed || !Global.insurgency_started || Global.peace_or_control_victory)
            return;
        rebel_visual_spawn_activity = true;
        r2rr += 1f;
    }

    void RunOilDerrick()
    {
        if (zone_rebel_control && !fight_active)
        {
            Trigger("oil_rebel_control");
            if (time_zone_rebel_control >= 45f)
                Trigger("oil_rebel_control_2");
            // Adds from 0.02 to 0.08 a turn depending on difficulty.
            Global.rebel_max_strength_foreign += Global.ByDifficulty(0.25f, 0.5f, 0.75f, 1f) * 0.08f;
        }
        else if (!fight_active && !InsurgentsPresent && full_intel)
        {
            float profit = Global.oil_profits_mod * 0.1f;
            Global.dollar_currency += profit;
            Global.ledger.Record(Locale.T("Oil Derrick"), profit);
        }

        if (!ever_intel && Global.gameturn > 150 && !zone_rebel_control)
            Trigger("oil_no_intel");
    }

    void RunSentry()
    {
        if (!scenario_defense_has_sentry)
        {
            // Without a sentry everything is reset, so a new one starts with a full turn counter
            // and no part of a kill.
            scenario_defense_kill_counter = 0f;
            scenario_defense_sentry_in_combat = false;
            scenario_defense_turn_counter = Global.scenario_defense_turn_counter_max;
            return;
        }

        bool hasTargets = total_rebels_inc_hidden >= 1;
        // Compares with last turn's flag, so the sound plays once per fight. The flag may be
        // overwritten only afterwards.
        if (hasTargets && !scenario_defense_sentry_in_combat)
            SoundController.Play("audio/Start_of_combat-v1");
        scenario_defense_sentry_in_combat = hasTargets;
        // Up to normal difficulty the third turn with targets reaches 1.0032 and removes an
        // insurgent; above it, the fourth reaches 1.0024. The small surplus keeps rounding from
        // costing an extra turn.
        if (hasTargets)
            scenario_defense_kill_counter += Global.difficulty <= Difficulty.Normal ? 0.3344f : 0.2506f;

        if (scenario_defense_kill_counter >= 1f)
        {
            scenario_defense_kill_counter = 0f;
            r2rr -= 1f;
        }

        // A counter of 13 lasts 10 turns with targets, 26 in a stable zone and 13 otherwise.
        scenario_defense_turn_counter -=
            hasTargets ? 1.3f
            : zone_gov_control ? 0.5f
            : 1f;
    }
}
