/*
 * Exposes the simulation's state for live tuning and inspection. OnSliders hands each value to a
 * DebugSliders with a range and a callback that writes straight into the world's fields, so the
 * next rule that reads a field works with the changed number. OnLogger only reports: it splits its
 * lines between two visitors, and calls LogReputation to put the reputation breakdown in the
 * middle of the main one.
 */
namespace vantor.game;

public partial class WorldSimulation
{
    /// <summary>
    /// The current value is passed as a plain number, so a later change by the rules reaches a
    /// slider only through another Register call. The callbacks capture this world and keep writing
    /// to it.
    /// </summary>
    public void OnSliders(DebugSliders sliders)
    {
        sliders.Register("gov_perception_max", gov_perception_max, 0f, 100f, v => gov_perception_max = (int)v);
        sliders.Register(
            "hostile_perception_max",
            hostile_perception_max,
            0f,
            100f,
            v => hostile_perception_max = (int)v
        );
        // The cast drops the fraction although the field is a float: 1.9 is stored as 1, and
        // anything below 1 as 0.
        sliders.Register(
            "rural_civilian_terrain_mod",
            rural_civilian_terrain_mod,
            0f,
            100f,
            v => rural_civilian_terrain_mod = (int)v
        );
        sliders.Register(
            "urban_civilian_terrain_mod",
            urban_civilian_terrain_mod,
            0f,
            100f,
            v => urban_civilian_terrain_mod = (int)v
        );
        sliders.Register(
            "turns_since_insurgency_started",
            turns_since_insurgency_started,
            0f,
            1000f,
            v => turns_since_insurgency_started = (int)v
        );
        sliders.Register("stability", stability, 0f, 100f, v => stability = (int)v);
        // Stored without a cast, because the whole range lies between 0 and 1. UpdateCorruption
        // clamps the value to corruption_max, so to keep corruption at 0.6, raise corruption_max
        // to at least 0.6 too.
        sliders.Register("corruption", corruption, 0f, 1f, v => corruption = v);
        sliders.Register("corruption_max", corruption_max, 0f, 1f, v => corruption_max = v);
        sliders.Register("Civil Inflation", civ_base_inflation, 0f, 1f, v => civ_base_inflation = v);
        sliders.Register("Gov Inflation", gov_base_inflation, 0f, 1f, v => gov_base_inflation = v);
        sliders.Register("Military Inflation", mil_base_inflation, 0f, 1f, v => mil_base_inflation = v);
        sliders.Register("Inflation Multiplier", inflation_multiplier, 0f, 1f, v => inflation_multiplier = v);
        sliders.Register("intel", intel, 0f, 1f, v => intel = v);
        sliders.Register("peace_complete", peace_or_control_victory.ToInt(), 0f, 1f, v => peace_complete = v != 0f);
        sliders.Register("expert_travel_boost", expert_travel_boost, -1f, 1f, v => expert_travel_boost = v);
    }

    public void OnLogger(Log.IVisitor main, Log.IVisitor more)
    {
        main.Log("hostile_perception_max", hostile_perception_max);
        main.Log("---hostile_perception", hostile_perception);
        // Each number is rounded on its own, so the parts need not add up to the total shown.
        main.Log(
            "Rebmax_st:",
            $"{rebel_max_strength_total:0}= {rebel_max_strength_foreign:0}for,{rebel_max_strength_local:0}loc,{rebel_max_strength_gov_sup:0}gov"
        );
        LogReputation(main);
        main.Log("---rebel_battle_belief_mod", rebel_battle_belief_mod);
        main.Log("+++gov_battle_belief_mod", gov_battle_belief_mod);
        main.Log("initiatives_money_spend", initiatives_money_spend);
        main.Log("money_spent_inflation", money_spent_inflation);

        more.Log(
            "R",
            $"{rebels_trained_count} train + {total_autospawn_count} auto + {total_reb_control_respawn_count} respwn"
        );
        more.Log("R2", $"{total_rebels} total| {rebels_needed} needed | {rebel_max_strength_total}max");
        more.Log("\t\ttotal_rebels_despawned", max_rebels_reduced_count);
        more.Log("difficulty", $"{Difficulty.ByName(difficulty)} ({difficulty})");
        more.Log("total_negotiation_points", total_negotiation_points);
        more.Log("negotiation_progress", negotiation_progress);
        more.Log("negotiation_modifier", negotiation_modifier);
        more.Log("taliban_walk_out", taliban_walk_out);
        more.Log("peace_deal_succeed_perc", peace_deal_succeed_perc);
    }

    void LogReputation(Log.IVisitor log)
    {
        // Fetched once, so that all the tip's lines describe the same result. scale_of_loss is
        // read from the world instead.
        var tip = GetLoseTip();
        log.Log("lose_reason", tip.lose_reason);
        log.Log("-proportion_of_loss", tip.proportion_of_loss);
        log.Log("-scale_of_loss", scale_of_loss);
        log.Log("---total_relevant_auth_loss", tip.total_relevant_auth_loss);
        foreach (var bundle in ReputationBundles)
        {
            // LOSS or GAIN follows the bundle's flag, not the sign of its value. Each bundle then
            // gives two lines: L for the last value and R for the recent change.
            string name = (bundle.indicatesLoss ? " LOSS" : " GAIN") + bundle.title;
            log.Log("L " + name, bundle.lastValue);
            log.Log("R " + name, bundle.RecentChange());
        }
    }
}
