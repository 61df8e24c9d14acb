/*
 * Adjusts the starting values of the simulation for the official scenario in play.
 * ApplyStartingModifiers calls ApplyScenarioRules after the difficulty, advisers, cheats and map
 * rules, but before the governor, so relative changes here build on what those steps left, and the
 * governor's changes come on top. Much of what is set is read only in later load phases, such as
 * num_tunnels_start when the tunnels are placed.
 */
using static com.vantorstudios.foundation.MetaVariables;

namespace vantor.game;

public partial class WorldSimulation
{
    // DesolateFields and DarkTunnels are not listed here: ApplyMapRules sets them up together with their maps.
    void ApplyScenarioRules()
    {
        // Without a scenario the value is null, which matches no case, so the fields keep what the
        // earlier steps gave them.
        switch (world.launchdata.scenario?.meta.officialScenario)
        {
            case OfficialScenario.ImmortalFortress:
                SetUpImmortalFortress();
                break;
            case OfficialScenario.ZadurerOdorudezor:
                SetUpZadurerOdorudezor();
                break;
            case OfficialScenario.OnlyExperts:
                expert_retrain_timer = 55;
                expert_retrain_cost = 10f;
                break;
            case OfficialScenario.DaduduzodAzuv:
                max_num_rebel_base = -100f;
                break;
            case OfficialScenario.FlyingFortress:
                permanent_drone = true;
                break;
            case OfficialScenario.RedRoute:
                rebel_raid = true;
                convoy_remote_speed_perc -= 0.5f;
                break;
            case OfficialScenario.CovertOps:
                scenario_defense_turn_counter_max = ByDifficulty(80f, 65f, 60f, 55f);
                // Each zone has a counter of its own, which starts full at the shared maximum.
                foreach (var zone in world.zones)
                    zone.local.scenario_defense_turn_counter = scenario_defense_turn_counter_max;
                break;
            case OfficialScenario.Omnigovernor:
                SetUpOmnigovernor();
                break;
        }
    }

    void SetUpImmortalFortress()
    {
        long_term_auth_loss_from_reb_control = 0f;
        rebel_auth_mod = 0f;
        starting_authority *= 1.4f;
        attack_mission_cooldown += 8;
        no_progress_auth_mod = 0.4f + 0.15f * difficulty;
        // This adds to what the advisers gave: with the militia chief's 0.02, the total gain is
        // 0.07 on MegaBrutal and 0.22 on the other levels.
        corruption_max += difficulty == Difficulty.MegaBrutal ? 0.05f : 0.2f;
    }

    void SetUpZadurerOdorudezor()
    {
        dollar_currency -= 12f;
        long_term_auth_loss_from_reb_control = 0f;
        rebel_auth_mod = 0f;
        no_progress_auth_mod = 0f;
        if (unit_slow_deploy)
            invasion_shock += 12;
    }

    // This governor combines traits of all the others.
    void SetUpOmnigovernor()
    {
        // ApplyGovernor still runs after this, so the traits of world.partner are added to the
        // ones given here.
        StartWithGarrison();
        ApplySmugglerTraits();
        ApplyBankerInflation();
        dollar_currency += 30f;
        ApplyWarlordTraits();
        ScaleNationalTraining(0.7f);
        RaiseCivilianPrices(0.25f);
    }

    void SetUpDesolateFields()
    {
        world.deployment.SpawnTrainee(1, Partisan.National, 0);
        pre_evolve_civ_initiatives = 6;
        long_term_auth_loss_from_reb_control = 0f;
        rebel_auth_mod -= 0.7f;
        no_progress_auth_mod -= 0.4f;
        int_withdraw_cost_mod = 0.5f + 0.2f * difficulty;
        rebel_strength_mod = 1f + 0.08f * difficulty;
        starting_authority -= 15 * difficulty;

        // Comes on top of the fixed cuts above, so rebel_auth_mod falls by 0.9, 0.8 or 0.7 in all,
        // depending on the difficulty.
        float leniency = ByDifficulty(0.2f, 0.1f, 0f, 0f);
        rebel_auth_mod -= leniency;
        no_progress_auth_mod -= leniency;
        invasion_shock += 10 * difficulty;
    }

    void SetUpDarkTunnels()
    {
        num_tunnels_start = 4;
        // Casual matches no branch: it gets the four tunnels, but no stronger insurgents.
        if (difficulty == Difficulty.Normal)
            StrengthenInsurgents(strength: 0.1f, shock: 0.9f, attackChance: 0f);
        else if (difficulty == Difficulty.Brutal)
            StrengthenInsurgents(strength: 0.15f, shock: 0.85f, attackChance: 0.1f);
        else if (difficulty == Difficulty.MegaBrutal)
            StrengthenInsurgents(strength: 0.25f, shock: 0.8f, attackChance: 0.1f);
    }
}
