/*
 * Moves corruption by random steps towards corruption_max and lets anti-corruption teams lower
 * that ceiling. UpdateCorruption clamps first and sends the teams afterwards, so a ceiling they
 * lower caps corruption only in the next call. The caller must check that there are teams, because
 * SendInAntiCorruptionTeams divides by their number.
 */
namespace vantor.game;

public partial class WorldSimulation
{
    // Each anti-corruption team works on this much corruption.
    const float CorruptionPerTeam = 0.1f;

    // Initiatives, decisions and events change the maximum, and anti-corruption teams lower it. Corruption itself
    // slowly approaches it.
    void UpdateCorruption()
    {
        float drift = Rand.Float(0.975f, 1.03f * corruption_growth_difficulty_mod);
        corruption = Maths.Clamp(corruption * drift, 0f, corruption_max);
        // Closes at most 0.7% of the gap: 0.0035 for a gap of 0.5. The floor lets corruption leave
        // zero, where multiplying by drift does nothing.
        float creep = MathF.Max(0.007f * Rand.Float(0f, 1f) * (corruption_max - corruption), 0.0001f);
        corruption = Maths.Clamp(corruption + creep, 0f, corruption_max);

        if (corruption_reduction_perc > 0f && num_anti_corrupt_team > 0f)
            SendInAntiCorruptionTeams();
        corruption_impact_gov_perception = corruption_impact_mod * (corruption * corruption);

        if (temp_corruption_crackdown)
        {
            temp_corruption_crackdown = false;
            corruption *= 0.3f;
        }

        if (HasCheat(Cheat.No_corr_or_inflat) || disable_corruption)
            corruption = corruption_max = 0f;
    }

    void SendInAntiCorruptionTeams()
    {
        float teams = num_anti_corrupt_team;
        float needed = corruption / CorruptionPerTeam;
        int busy = Maths.CeilToInt(MathF.Min(teams, needed));
        // With corruption 0.25 and five teams, three are busy and two spare, which doubles the
        // rate on each slice.
        int spare = Math.Max(0, (int)teams - busy);
        float rate = corruption_reduction_perc * (1f + teams * teams * 0.1f * corrupt_manage_mod) / teams;

        float remaining = corruption_max;
        float reduction = 0f;
        for (int team = 0; team < busy; team++)
        {
            float slice = MathF.Min(CorruptionPerTeam, remaining);
            remaining -= slice;
            reduction += (rate + 0.5f * rate * spare) * slice;
        }

        if (0.5f * needed > busy)
            corr_team_need_help = true;
        corruption_max -= reduction;
    }
}
