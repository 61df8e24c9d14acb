/*
 * Carries out the effect of an initiative's custom_command on the running simulation. RunCommand
 * offers the command to one handler after another until one returns true, and logs a warning if
 * none does. The region and scenario handlers switch on custom_command and write their results
 * into fields of WorldSimulation, which other code reads later. Many of those writes add or
 * multiply, so running such a command again applies its effect again; others assign a value or set
 * a flag, and repeating them changes nothing.
 */
using static com.vantorstudios.foundation.TechVariables.CustomCommandType;

namespace vantor.game;

// Each method named Run...Command handles one group of commands, and returns whether the initiative's command belongs
// to it.
public partial class Tech
{
    const int ExpertTrainingTurns = 5;

    void RunCommand(WorldSimulation global, WorldController world)
    {
        // The || operators stop at the first handler that returns true, so a command listed in two
        // groups would only get the effect of the earlier one. A new command needs a case in one
        // of them, or it ends in the warning.
        bool isKnown =
            RunRegionCommand(global, world)
            || RunScenarioCommand(global)
            || RunCoopCommand(global, world)
            || RunVersusCommand(global, world);
        if (!isKnown)
            Log.Warning("Unknown custom_command '{0}'", custom_command);
    }

    bool RunRegionCommand(WorldSimulation global, WorldController world)
    {
        switch (custom_command)
        {
            // None counts as handled, so that an initiative without a command does not log the
            // warning.
            case None:
            case scenario_superstrike: // Has no effect.
                return true;
            case spawn_expert:
                Train(world, 1, Partisan.Expert, ExpertTrainingTurns);
                return true;
            case opium_reduce_size:
                global.MultiplyOpiumProduction(0.35f);
                return true;
            case opium_enable_super_drones:
                // The amount is added to the zones already allowed: 100 in the FlyingFortress
                // scenario, 1 in any other game.
                global.drones_additional_zones += global.IsScenario(MetaVariables.OfficialScenario.FlyingFortress)
                    ? 100
                    : 1;
                return true;
            case int_to_nat_support_boost:
                global.int_soldier_support_nat_mod += 1;
                return true;
            case funding_reshuffle:
                global.max_authority_income -= 0.1f;
                global.stability_tax_mod += 0.6f;
                return true;
            case coalition_surge:
                // The doubled training time is worked out from int_soldier_train_time as it stands
                // when the command runs.
                world.deployment.SpawnTrainee(2, Partisan.International, 2 * global.int_soldier_train_time);
                global.int_withdraw_cost_mod *= 1.2f;
                return true;
            case coalition_pmc:
                global.extend_int_with_money = true;
                return true;
            case oil_derrick_support:
                ShareOilWealth(world.zones);
                return true;
            case neighbourhood_development:
                // The three neighbourhood commands add to the same field and don't replace each
                // other: all three together give 1 + 2 + 3 = 6 additional zones.
                global.expert_additional_zones += 1;
                return true;
            case neighbourhood_development_upgrade:
                global.expert_additional_zones += 2;
                return true;
            case neighbourhood_development_upgrade_plus:
                global.expert_additional_zones += 3;
                return true;
            case expert_hot_wheels:
                global.expert_travel_boost += 1;
                return true;
            case expert_cutpay:
                // The timer is overwritten, whatever it was before, while the cost goes up by 5
                // from its current value.
                global.expert_retrain_timer = 100;
                global.expert_retrain_cost += 5;
                return true;
            default:
                return false;
        }
    }

    bool RunScenarioCommand(WorldSimulation global)
    {
        switch (custom_command)
        {
            case scenario_southern_civ_1:
                global.scenario_southern_civ_treatment = 1;
                return true;
            case scenario_southern_civ_2:
                global.scenario_southern_civ_treatment = 2;
                return true;
            case scenario_southern_mil_1:
                global.scenario_southern_hq_treatment = true;
                return true;
            case scenario_southern_mil_2:
                global.scenario_southern_soldier_ppe = true;
                return true;
            case scenario_southern_mil_3:
                global.scenario_southern_garrison_treatment = true;
                return true;
            case scenario_strike_insurgent_1:
                // Assigned, not added: after both insurgent commands, in this order, the value is
                // 3 and not 4.
                global.scenario_strike_casualties = 1;
                return true;
            case scenario_strike_insurgent_2:
                global.scenario_strike_casualties = 3;
                return true;
            case scenario_strike_building:
                global.scenario_strike_buildings = true;
                return true;
            case scenario_defense_detonate:
                global.scenario_defense_explosive = true;
                return true;
            case scenario_defense_battery:
                // Rounding keeps the maximum a whole number: 8 becomes 12.8 and then 13.
                global.scenario_defense_turn_counter_max = MathF.Round(global.scenario_defense_turn_counter_max * 1.6f);
                return true;
            case scenario_red_all_terrain:
                // These bonuses add up with those of scenario_red_off_road: with both, remote
                // speed gains 0.8 and rural speed 0.5, while urban speed loses 0.4.
                global.convoy_remote_speed_perc += 0.4f;
                global.convoy_rural_speed_perc += 0.3f;
                return true;
            case scenario_red_off_road:
                global.convoy_remote_speed_perc += 0.4f;
                global.convoy_rural_speed_perc += 0.2f;
                global.convoy_urban_speed_perc -= 0.4f;
                return true;
            case scenario_red_large:
                global.convoy_num_trucks_mod += 2;
                return true;
            case scenario_red_control:
                global.scenario_red_control = true;
                return true;
            default:
                return false;
        }
    }

    /// <summary>
    /// Judges each zone once, by its state at the moment of the call. A derrick finished later
    /// earns nothing from this run.
    /// </summary>
    static void ShareOilWealth(ZoneController[] zones)
    {
        foreach (var zone in zones)
        {
            var local = zone.local;
            if (local.zone_rebel_control || !zone.HasGenericBuilding(GenericBuildingToken.Type.OilDerrick))
                continue;
            // Full intel gives 10, otherwise 4. Insurgents in the zone halve that to 5 or 2,
            // however many there are. The government gains the same amount that the hostile side
            // loses.
            float goodwill = local.full_intel ? 10 : 4;
            if (local.rebel_rebel >= 1)
                goodwill /= 2;
            local.gov_perception_local_mod += goodwill;
            local.hostile_perception_local_gov_mod -= goodwill;
        }
    }
}
