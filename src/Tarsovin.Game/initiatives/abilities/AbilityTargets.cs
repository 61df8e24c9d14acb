namespace vantor.game;

/// <summary>The scores by which abilities are used automatically. With 0, a zone is not considered.</summary>
public static class AbilityTargets
{
    /// <summary>If soldiers are stronger than the insurgents by this factor, they need no airstrike.</summary>
    const float SufficientSuperiority = 1.4f;

    /// <summary>Considers safe and known zones without full support. Prefers the one with the most support.</summary>
    public static float ForAidBuilder(ZoneSimulate zone) =>
        zone is { population_support_percentage: < 1, full_intel: true, security_level_perc: >= 1 }
            ? zone.population_support_percentage
            : 0;

    /// <summary>
    /// Considers known zones that are free of insurgents and have room for a garrison. Prefers those at the front line,
    /// and with soldiers nearby.
    /// </summary>
    public static float ForGarrison(WorldSimulation global, ZoneController zone)
    {
        var local = zone.local;
        if (!local.full_intel || local.zone_rebel_control || local.rebel_rebel != 0)
            return 0;
        if (
            local.has_vip
            || local.num_forts != 0
            || local.spawn_fort_here
            || Ability.SubAbility.HasNoRoomForGarrison(global, zone)
        )
            return 0;

        float score = local.num_soldiers > 0 || zone.AnyConnected(near => near.local.num_soldiers > 0) ? 2 : 1;
        if (zone.tags.Contains("fort_suitable"))
            score *= 2;

        if (local.neighbours_with_rebels > 0 || local.neighbour_rebels_territory_count > 0)
            score *= local.neighbour_rebels_territory_count + local.neighbours_with_rebels + 2;
        else if (local.neighbour_has_fort)
            score *= 0.1f;

        if (score <= 1 && local.rebel_reach < 0.01f)
            score *= 0.1f;
        return global.eruption_enabled && local.eruption_zone_active ? 0 : score;
    }

    /// <summary>Prefers known bases and fights that go badly, unless civilians are too likely to be hit.</summary>
    public static float ForAirstrike(WorldSimulation global, ZoneController zone)
    {
        var local = zone.local;
        float score = zone.tokens.HasToken<RebelBase>(camp => camp.discovered) ? 1 : 0;
        if (local.fight_active)
            score = score + 1 - local.fight_progress;
        else if (
            Utils.Chance(local.total_rebels * 0.01f)
            && local.collateral_chance < global.acceptable_collateral_chance / 2
        )
            score += local.total_rebels * 0.1f;

        if (local.num_int_soldiers >= 1)
            score *= 2;
        if (local.air_strike_active_count > 0)
            score *= local.air_strike_active_count;

        bool isNeedless = local.total_soldier_strength > SufficientSuperiority * local.rebel_strength;
        return isNeedless || local.collateral_chance > global.acceptable_collateral_chance ? 0 : score;
    }
}
