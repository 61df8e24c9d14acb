/*
 * Turns the chosen difficulty into starting values and balance factors for the simulation.
 * ApplyDifficulty runs one preset, and the two hardest presets call ApplyHardship before adding
 * their own differences. Many lines adjust the value a field already has, so a second run would
 * stack the changes, and other rules that touch the same fields, such as those of the maps,
 * combine with them. Plain assignments overwrite whatever was there.
 */
namespace vantor.game;

public partial class WorldSimulation
{
    void ApplyDifficulty()
    {
        // There is no default case: a difficulty that matches none of these leaves the fields as
        // they are.
        switch (difficulty)
        {
            case Difficulty.Casual:
                ApplyCasual();
                break;
            case Difficulty.Normal:
                ApplyNormal();
                break;
            case Difficulty.Brutal:
                ApplyBrutal();
                break;
            case Difficulty.MegaBrutal:
                ApplyMegaBrutal();
                break;
        }
    }

    void ApplyCasual()
    {
        pr_dificulty_average_unit = 2f;
        generic_difficulty_prob_mod = 1f;
        starting_authority += 10f;
        starting_rebel_mod -= 0.4f;
        starting_security_mod += 0.1f;
        starting_intel_zones += 1;
        chance_of_air_strike_kill += 2f;
        chance_of_flee_failure += 0.8f;
        easy_flee = true;
        strategic_cooperation = true;
        corrupt_manage_mod += 0.7f;
        auth_loss_corruption_mod += 0.07f;
        corruption_impact_mod *= 0.75f;
        rebel_attack_target_intelligence_mod -= 0.5f;
        int_resentment_cooldown_mod += 0.1f;
        mission_start_cooldown += 9;
        inflation_multiplier *= 0.6f;
        soldier_travel_diff_mod -= 0.3f;
        positive_negotiation_mult *= 1.2f;
        min_post_peace_rep += 2;
        mult_training_penalty_mod -= 0.05f;
        priority_difficulty_mod *= 0.2f;
        rebel_raid_max_steps -= 1;
        convoy_damage_mod *= 0.7f;
        convoy_truck_construction_value += 0.002f;
        int_soldier_strength_mult *= 1.1f;
        nat_soldier_strength_mult *= 1.2f;
        nat_soldier_train_time -= 9;
        delay_to_lack_stability += 20f;
        opium_field_growth_mod = 0.5f;
        // Normal does not touch this field, and the two hardest levels set it to 3.
        opium_compensation_cost_mod = 1;
    }

    /// <summary>
    /// A weaker form of Casual in many shared fields: nat_soldier_strength_mult grows by 10%
    /// instead of 20%, and nat_soldier_train_time drops by 5 instead of 9. The starting authority
    /// and starting_rebel_mod stay as they were.
    /// </summary>
    void ApplyNormal()
    {
        pr_dificulty_average_unit = 1f;
        generic_difficulty_prob_mod = 0.3f;
        starting_security_mod += 0.05f;
        easy_flee = true;
        strategic_cooperation = true;
        corrupt_manage_mod += 0.3f;
        hostiles_impact_on_gov_support += 1f;
        long_term_auth_loss_from_reb_control += 0.1f;
        required_negotiation_points += 20f;
        min_post_peace_rep += 1;
        nat_soldier_strength_mult *= 1.1f;
        nat_soldier_train_time -= 5;
        delay_to_lack_stability += 10f;
    }

    void ApplyBrutal()
    {
        // The shared rules and the lines below have no field in common. A line that is to override
        // a shared assignment has to stay after this call.
        ApplyHardship();
        starting_authority -= 7f;
        starting_intel_zones -= 2;
        rebel_attack_target_intelligence_mod += 1f;
        required_negotiation_points += 60f;
        rebel_raid_max_steps += 1;
        opium_field_spawn_delay_mod = 0.95f;
        opium_neighbor_hostility_bonus = 0.01f;
    }

    void ApplyMegaBrutal()
    {
        ApplyHardship();
        starting_authority -= 10f;
        starting_intel_zones -= 6;
        // The cast drops the fraction instead of rounding: 25 gives 22.5 and ends as 22.
        invasion_shock = (int)(invasion_shock * 0.9f);
        corruption_growth_difficulty_mod += 0.5f;
        rebel_attack_target_intelligence_mod += 2f;
        inflation_multiplier *= 1.2f;
        required_negotiation_points += 100f;
        extra_priorities = true;
        kill_player = true;
        opium_field_spawn_delay_mod = 0.5f;
        opium_neighbor_hostility_bonus = 0.02f;
    }

    // The rules that Brutal and Mega Brutal share.
    void ApplyHardship()
    {
        // Casual sets this to 1 and Normal to 0.3. The pr_dificulty_average_unit that those two
        // also assign keeps its earlier value here.
        generic_difficulty_prob_mod = 0.05f;
        starting_rebel_mod += 0.3f;
        chance_of_air_strike_kill -= 0.5f;
        chance_of_flee_failure -= 0.19f;
        auth_loss_corruption_mod -= 0.1f;
        corruption_impact_mod *= 1.15f;
        int_resentment_cooldown_mod += 0.02f;
        hostiles_impact_on_gov_support += 2f;
        long_term_auth_loss_from_reb_control += 0.2f;
        second_chance_auth_perc *= 0.4f;
        soldier_travel_diff_mod += 0.25f;
        nat_soldier_travel_increase += 2;
        positive_negotiation_mult *= 0.9f;
        mult_training_penalty_mod += 0.13f;
        max_num_rebel_base += 1f;
        rebel_reduce_amount_mod -= 0.25f;
        // Casual subtracts 9 from the same field, so it ends 14 below the two hardest levels.
        nat_soldier_train_time += 5;
        unit_slow_deploy = true;
        opium_compensation_cost_mod = 3;
    }
}
