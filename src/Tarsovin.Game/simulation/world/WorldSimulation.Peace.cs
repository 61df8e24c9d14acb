/*
 * Moves the peace talks forward once a turn. UpdateNegotiationSpeed weighs the government's
 * leverage against the insurgents', adds part of the pending mood and leaves the result in
 * negotiation_progress. AdvancePeace, which SimulateQ0 calls next, adds that progress to the
 * negotiation points through Negotiate, and in two scenarios raises negotiation_peace_perc by a
 * step of its own instead. That percentage in turn makes defeats weigh more in the next turn's
 * mood.
 */
using static com.vantorstudios.foundation.MetaVariables;

namespace vantor.game;

public partial class WorldSimulation
{
    void UpdateNegotiationSpeed()
    {
        float speed = GovernmentLeverage() - InsurgentLeverage();

        // Recent victories and defeats take effect gradually, at most 0.2 a turn. During the talks, defeats count more.
        float mood = Maths.Clamp(temp_negotiation_mod, -0.2f, 0.2f);
        // The part beyond the limit waits for later turns. With 0.5 pending, mood is 0.2 and 0.3
        // waits; at the end 0.3 + 0.2 * 5 / 6, about 0.47, is carried over.
        float waiting = temp_negotiation_mod - mood;
        if (mood < 0f && taliban_negotiation_started && total_rebels > 0)
            mood *= 1f + negotiation_peace_perc;
        speed += mood;

        new_negotiation_speed = cheat_peace || peace_or_control_victory ? 2f : speed;
        // Progress is multiplied by negotiation_modifier but setbacks are divided by it, so a
        // modifier above 1 helps in both cases. Opium slows only progress: a total production of 2
        // halves it, and 4 stops it.
        negotiation_progress =
            new_negotiation_speed >= 0f
                ? negotiation_modifier * new_negotiation_speed * Maths.Clamp01(1f - 0.25f * opium_total_production)
                : new_negotiation_speed / negotiation_modifier;

        temp_negotiation_mod_export = mood;
        // A sixth of the mood wears off, and the rest stays for the next turns.
        temp_negotiation_mod = waiting + Utils.Average(mood, mood, mood, mood, mood, 0f);
        peace_deal_succeed_perc = MathF.Min(1f, negotiation_progress);
    }

    float GovernmentLeverage() =>
        0.02f
        + positive_negotiation_mult * 3.2f * ((float)num_zone_gov_control / num_zones)
        + 2.2f * average_zone_gov_supporter_perc
        + coop_fight_progress_mod * 0.04f * total_nat_soldiers
        + 0.09f * total_int_soldiers;

    float InsurgentLeverage()
    {
        // Reserves shrink as government support grows, and are gone once average support passes
        // about 0.18.
        float reserves = MathF.Max(0f, (0.55f - 3f * average_zone_gov_supporter_perc) * total_rebels_potential);
        bool allZonesContested = num_zone_rebels_contesting == num_zones;
        return 7f * num_zone_rebel_control / num_zones
            + 0.05f * (reserves + total_rebels)
            + (allZonesContested ? 4f : 0f)
            + 0.001f * MathF.Pow(max_rebel_territory, 3f);
    }

    void AdvancePeace()
    {
        bool peaceByStability = IsScenario(OfficialScenario.DaduduzodAzuv);
        bool peaceByTime = IsScenario(OfficialScenario.ZadurerOdorudezor);

        // UpdateNegotiationSpeed has just set peace_deal_succeed_perc, so outside the two
        // scenarios it is put back to 0 until talks have started.
        if (taliban_negotiation_started)
            Negotiate();
        else if (!peaceByStability && !peaceByTime)
            peace_deal_succeed_perc = 0f;

        if (peaceByStability)
            AdvanceScenarioPeace(0.02f * MathF.Pow(stability_perc, 1.7f));
        else if (peaceByTime)
            AdvanceScenarioPeace(0.0016f * ByDifficulty(1.2f, 1f, 0.8f, 0.8f));
        else
            negotiation_peace_perc = peace_complete ? 1f : total_negotiation_points / required_negotiation_points;

        // Only a victory may show as 1. AdvanceScenarioPeace sets its victory flag first, so its 1
        // passes this cap.
        if (!peace_or_control_victory)
            negotiation_peace_perc = MathF.Min(0.99f, negotiation_peace_perc);
    }

    void Negotiate()
    {
        if (taliban_walk_out || !taliban_open_to_peace || peace_round_underway || peace_or_control_victory)
            return;

        accelerate_negotiation_progress =
            total_rebels < 1 ? MathF.Pow(MathF.Min(1f, negotiation_modifier), 2f) * 0.1f * stability : 0f;
        // A rogue outpost freezes the points in both directions, since negotiation_progress can be
        // negative.
        if (num_rogue_outposts < 1)
            total_negotiation_points += negotiation_progress + accelerate_negotiation_progress;
        total_negotiation_points = Maths.Clamp(total_negotiation_points, 0f, required_negotiation_points);
    }

    void AdvanceScenarioPeace(float step)
    {
        // From 0, a step of 0.0016 takes about 619 turns to reach 0.99, and a step of 0.02 about
        // 50.
        negotiation_peace_perc += step;
        if (negotiation_peace_perc < 0.99f)
            return;
        negotiation_peace_perc = 1f;
        peace_victory_override = true;
    }
}
