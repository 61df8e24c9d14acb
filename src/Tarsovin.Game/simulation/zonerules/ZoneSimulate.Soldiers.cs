namespace vantor.game;

public partial class ZoneSimulate
{
    // If the hostile perception is already far below 0, a tank lowers it further, and the lower it is, the more so.
    // Without this limit, a tank that stays long would push it towards minus infinity.
    const float MinHostilityForTanks = -100f;

    // The soldiers' effect on opinion is part of the next turn's perceptions.
    void UpdateSoldiersInfluence()
    {
        UpdatePreparedness();
        UpdateResentment();

        if (!SoldiersPresent)
        {
            soldier_bonus_gov_perception *= 0.8f;
            soldier_bonus_anti_hostile_perception *= 0.8f;
        }
        else if (!fight_active)
        {
            UpdateOpinionOfPatrols();
        }
        else if (IsUrban && has_tank)
        {
            soldier_bonus_gov_perception = soldier_bonus_anti_hostile_perception = -15f;
        }
    }

    void UpdatePreparedness()
    {
        float preparedness = local_soldier_preparedness;
        if (SoldiersPresent)
        {
            preparedness = preparedness < 1f ? Maths.Clamp01(preparedness + 0.35f) : preparedness + 0.01f;
            soldier_present_before_rebels |= !InsurgentsPresent;
        }
        else
        {
            preparedness -= 0.01f + 0.05f * preparedness;
            soldier_present_before_rebels = false;
        }
        local_soldier_preparedness = Maths.Clamp(preparedness, 0f, 10f);
    }

    void UpdateResentment()
    {
        float tolerance = Global.int_resentment_cooldown_mod;
        if (num_int_soldiers < 1 || zone_gov_control || HasFortOrHeadquarters)
        {
            int_soldier_resentment_impact *= 0.9f - 0.1f * gov_support_perc - tolerance;
            return;
        }

        float growth = local_soldier_preparedness * (0.75f - tolerance) * 0.06f * (1f - int_soldier_resentment_impact);
        if (!full_intel)
            growth *= 2f;
        if (fight_active)
            growth *= 1f - fight_progress;
        if (Global.soldier_culture_understand)
            growth *= 0.5f;
        if (Global.soldier_intel_zone)
            growth *= 0.3f;
        int_soldier_resentment_impact = Maths.Clamp(int_soldier_resentment_impact + growth, 0f, 0.99f);
    }

    void UpdateOpinionOfPatrols()
    {
        float forGovernment = WeighByNationality(Global.soldier_n2g_sup_perception);
        float againstInsurgents = WeighByNationality(Global.soldier_n2r_sup_perception);

        if (num_nat_soldiers < 1 && !Global.soldier_culture_understand && !HasFortOrHeadquarters)
        {
            float offence = MathF.Max(0f, 1f - 5f * Global.int_resentment_cooldown_mod);
            forGovernment -= 2f * offence;
            againstInsurgents -= 6f * offence;
        }

        if (has_tank && !HasFortOrHeadquarters && !Global.tank_support)
        {
            forGovernment -= 2f + 0.3f * MathF.Max(modified_gov_perception, 0f);
            againstInsurgents -= 4f + 0.3f * Maths.Clamp(modified_hostile_perception, MinHostilityForTanks, 0f);
        }

        soldier_bonus_gov_perception = forGovernment * local_soldier_preparedness;
        soldier_bonus_anti_hostile_perception = againstInsurgents * local_soldier_preparedness;
    }

    // National soldiers get full credit and half the blame. Coalition soldiers get less credit and most or all of the
    // blame.
    float WeighByNationality(float conduct)
    {
        if (num_nat_soldiers >= 1)
            return conduct * (conduct > 0f ? 1f : 0.5f);
        float tolerance = Global.int_resentment_cooldown_mod;
        return conduct * (conduct > 0f ? tolerance + 0.6f : 1f - tolerance);
    }
}
