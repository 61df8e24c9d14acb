/*
 * Turns the troops, insurgents and circumstances of a zone into two strengths,
 * total_soldier_strength and rebel_strength. UpdateSoldierStrength takes its base from either
 * CoalitionStrength or NationalStrength, which share Mobility and EquipmentFactor, then scales it
 * for intel, forts and scenarios. UpdateInsurgentStrength works apart from it, from insurgent
 * numbers and territory. Soldier numbers are squared while insurgent numbers count in proportion,
 * so a changed head count weighs differently on each side.
 */
using static com.vantorstudios.foundation.MetaVariables;

namespace vantor.game;

public partial class ZoneSimulate
{
    /// <summary>Whether the terrain keeps tanks on the roads: mountain or forest.</summary>
    internal bool KeepsTanksOnRoads =>
        !Global.tanks_ignore_terrain && (zone.tags.Contains("mountain") || zone.tags.Contains("forest"));

    float CooperationFactor => Global.strategic_cooperation ? 1.1f : 1f;
    /// <summary>
    /// The floor keeps the base of MathF.Pow positive; a negative one would give NaN with the
    /// fractional exponents used below.
    /// </summary>
    float Mobility => MathF.Max(0.08f, internal_gov_travel);
    float CoalitionQuality => MathF.Max(0.1f, Global.int_soldier_strength_mult);

    void UpdateSoldierStrength()
    {
        // This only runs while soldiers are in the zone. They also keep the insurgents from reaching far.
        rebel_reach *= 0.05f;
        // One coalition soldier is enough to switch formulas, and the national soldiers here then
        // add nothing to the base.
        bool isCoalition = num_int_soldiers >= 1;
        int_soldier_strength = isCoalition ? CoalitionStrength() : 0f;
        nat_soldier_strength = isCoalition ? 0f : NationalStrength();

        float strength = int_soldier_strength + nat_soldier_strength;
        if (has_surveillance && Global.advanced_drone_aa)
            strength *= 2f;
        if (!full_intel)
            strength *= 0.7f;
        strength *= 1f - 0.2f * hostile_support_perc;

        if (HasFortOrHeadquarters || neighbour_has_fort)
        {
            strength *= Global.fort_soldier_boost ? 3.5f : 1.8f;
            if (Global.IsScenario(OfficialScenario.FlyingFortress))
                strength *= Global.ByDifficulty(2f, 2f, 1.7f, 1.4f);
        }

        if (Global.IsScenario(OfficialScenario.SouthernTropics) && zone.tokens.GetToken<Soldier>() is { } soldier)
            strength *= soldier.scenario_southern_malaria_combat_mod;
        total_soldier_strength = strength;
    }

    float CoalitionStrength() =>
        MathF.Pow(Mobility, 1.2f)
        * local_soldier_preparedness
        * MathF.Pow(air_strike_active_count + 1f, 1.7f)
        * CoalitionQuality
        * Square(CooperationFactor * num_support + EquipmentFactor() * num_int_soldiers * Global.soldier_strength_mod);

    // Coalition units next door lend the nationals some of their quality.
    float NationalStrength()
    {
        float own = MathF.Max(0.1f, Global.nat_soldier_strength_mult);
        // With 2 coalition units among 2 support units this is 2 / 4 = 0.5 up to Normal, and 2 / 6
        // = 0.33 above it.
        float mentoring = (float)num_int_support / (num_support + (Global.difficulty > Difficulty.Normal ? 4 : 2));
        // The outer maximum means that a weaker coalition cannot pull the nationals below their
        // own quality.
        float quality = MathF.Max(own * (1f - mentoring) + CoalitionQuality * mentoring, own);
        float numbers =
            CooperationFactor * num_nat_support
            + CooperationFactor * Global.int_soldier_support_nat_mod * num_int_support
            + Global.soldier_strength_mod * EquipmentFactor() * num_nat_soldiers;

        return MathF.Pow(Mobility, 1.1f)
            * local_soldier_preparedness
            * MathF.Pow(air_strike_active_count + 1f, 1.6f)
            * quality
            * Square(numbers)
            * Square(gov_support_perc + 1f);
    }

    float EquipmentFactor()
    {
        // Where tanks keep to the roads, a road_assessment of 0.8 gives 1.3, and 0.5 gives the
        // same 1 as no tank.
        float armour =
            !has_tank ? 1f
            : KeepsTanksOnRoads ? road_assessment + 0.5f
            : Global.soldier_tank_strength;
        return armour
            * ByZoneType(
                rural: has_rural_specialist ? 2f : 1f,
                urban: has_urban_specialist ? 2.5f : 1f,
                remote: has_remote_specialist ? 1.6f : 1f
            );
    }

    void UpdateInsurgentStrength()
    {
        float strength =
            Global.rebel_strength_mod_bucket
            * rebel_strength_mod_bucket
            * Global.opium_rebel_combat_mod
            * Global.rebel_strength_mod
            * rebel_strength_mod
            * (neighbour_rebels_territory_count + 1f)
            * total_rebels;

        // Added before the multipliers below, so they scale it too, and it gives strength even
        // when the product above is zero.
        if (fight_active && rebel_base_spawn_pot >= 1)
            strength += rebel_base_spawn_pot;
        if (has_rebel_base)
            strength *= 1.3f;
        if (Global.caves_give_rebel_strength && has_cave)
            strength *= 1.3f;
        if (IsImmortalFortress)
            strength *= 1f + 0.1f * Global.num_zone_rebel_control;
        if (has_vip)
            strength *= 0.8f;
        strength *= 1f + Global.rebel_zone_support_amount * neighbour_rebels_territory_count;
        // Long control pays only past a threshold that support units raise: a time of 300 with one
        // unit gives 300 / 2 * 0.01 = 1.5, while 100 gives 0.5, which the maximum turns into no
        // effect.
        if (zone_rebel_control)
            strength *= MathF.Max(1f, time_zone_rebel_control / (num_support + 1) * 0.01f);

        // Insurgents are weaker on Casual, and under rules that make the war harder in other ways.
        if (Global.disable_peace)
            strength *= 0.85f;
        if (Global.max_flee_destinations >= 2)
            strength *= 0.9f;
        if (Global.rebel_raid)
            strength *= 0.8f;
        if (Global.difficulty == Difficulty.Casual)
            strength *= 0.85f;
        rebel_strength = strength;
    }
}
