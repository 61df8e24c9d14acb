/*
 * Settles a zone's security and what the government knows about it. UpdateSecurity gets a ceiling
 * from AttainableSecurity and SettleSecurityCeiling, lets the level recover towards it and stores
 * their ratio as security_level_perc, which in turn limits gov_reach. UpdateIntel adds IntelGain,
 * subtracts IntelLoss and derives full_intel from the result. Both build on the values that their
 * previous call left behind.
 */
namespace vantor.game;

public partial class ZoneSimulate
{
    bool CanSecurityRecover =>
        !InsurgentsPresent
        && (
            !zone_rebel_control
            || Global.peace_or_control_victory
            || (!fight_active && (SoldiersPresent || scenario_strike_has_heli))
        );

    void UpdateSecurity()
    {
        security_level_max = MathF.Max(security_level_max, 0.01f);
        security_level = MathF.Max(security_level, 0f);

        float ceiling = SettleSecurityCeiling(AttainableSecurity());
        // Without soldiers, a call restores up to 20% of the ceiling; with four soldiers, up to
        // all of it.
        if (CanSecurityRecover)
            security_level = MathF.Min(ceiling, security_level + ceiling * Rand.Float(0f, (num_soldiers + 1) * 0.2f));
        security_level_perc = security_level / ceiling;

        // gov_reach is scaled in place, down to half where there is no security, so UpdateReach
        // has to set it anew before the next call.
        gov_reach = zone_rebel_control
            ? 0f
            : MathF.Max(0.2f * gov_reach, gov_reach * Utils.Average(1f, security_level_perc));
    }

    float AttainableSecurity()
    {
        float patrols = SoldiersPresent && !fight_active ? local_soldier_preparedness * 0.08f : 0f;
        if (HasFortOrHeadquarters && !fight_active && !zone_rebel_control)
            patrols += Global.fort_policing_1 ? 0.5f : 0.1f;
        float calm = zone_gov_control ? Global.zone_stability_security_bonus : 0f;

        // Both minimums keep the result above 0, because UpdateSecurity divides by the ceiling
        // made from it. A hostile support of 0.5 leaves a quarter.
        float attainable =
            MathF.Max(patrols + security_level_max + calm + Global.global_security_level_bonus, 0.001f)
            * MathF.Max(Square(1f - hostile_support_perc), 0.001f);
        return Global.HasHired(Staff.PoliceChief) ? attainable * 1.2f : attainable;
    }

    // A change of the maximum alone must not make a secure zone look insecure, or an attacked one look safer.
    float SettleSecurityCeiling(float attainable)
    {
        if (rebel_rebel >= 1)
            return MathF.Max(attainable, old_modified_security_level_max);

        // security_level_perc still comes from the previous call here. If the ceiling of a zone at
        // 100% rises from 2 to 3, its level is lifted to 3. If the attainable value then drops
        // back to 2, the level of 3 remains the ceiling, so the zone stays at 100%.
        if (security_level <= attainable && security_level_perc >= 1f && attainable > old_modified_security_level_max)
            security_level = attainable;
        old_modified_security_level_max = MathF.Max(security_level, attainable);
        return old_modified_security_level_max;
    }

    void UpdateIntel()
    {
        float staleness = MathF.Max(0f, (intel - 1f) * 0.04f);
        intel = Maths.Clamp(intel + IntelGain() * Global.intel_change_mod - IntelLoss() - staleness, 0f, 10f);
        secondary_intel = Maths.Clamp(secondary_intel, 0f, 10f);

        adjusted_intel = MathF.Min(Global.soldier_intel_max, MathF.Max(secondary_intel, intel));
        if (adjusted_intel < 0.05f)
            adjusted_intel = 0f;
        intel_maxima = MathF.Max(intel_maxima, adjusted_intel);
        if (!SoldiersPresent && !has_surveillance)
            secondary_intel = 0f;

        bool isKnown = adjusted_intel >= 1f;
        zone.grayScale = !isKnown;
        // full_intel still holds the previous state here, so the effects play only when the zone
        // becomes known. Assigning it earlier would silence them.
        if (isKnown && !full_intel)
        {
            EffectFactory.Intel(world.effects, zone);
            world.dotsystem.Reveal(zone, DotSystem.rebel_pop, 4.5f);
            SoundController.Play("audio/Intel_on_zone-v5", vol: 0.4f);
        }
        full_intel = isKnown;
        ever_intel |= isKnown;
    }

    float IntelGain()
    {
        if (intel >= Global.civilian_intel_max)
            return 0f;

        float informers = 0f;
        if (Global.gov_intel_bonus && !zone_rebel_control)
        {
            if (gov_support_perc > 0.01f)
                informers = 0.5f * gov_support_perc;
            if (gov_reach > 0.05f)
                informers += 0.05f * Square(gov_reach);
        }

        // A hostile support of 0.75 leaves an eighth of the gain.
        float gain = (informers + new_intel_reach) * MathF.Pow(1f - hostile_support_perc, 1.5f);
        return Global.HasHired(Staff.Journalist) ? gain * 1.1f : gain;
    }

    float IntelLoss()
    {
        float loss = IsErupting ? 1f : 0f;
        // Soldiers prevent the losses below, but not the one from an eruption.
        if (SoldiersPresent)
            return loss;

        if (zone_rebel_control)
            loss += MathF.Sqrt(time_zone_rebel_control) * 0.001f * Global.intel_decay_mod;
        if (
            Global.lose_intel_rebel_adjacent
            && Global.insurgency_started
            && zone.neighbours.Any(neighbour => neighbour.zone.local.InsurgentsPresent)
        )
            loss += Global.intel_decay_mod * 0.008f;
        return loss;
    }
}
