/*
 * Asks the player whether to build a garrison in a zone already marked through spawn_fort_here.
 * The mark and the counter potential_num_forts belong together, and ReleaseGarrisonSite clears
 * both once the site is built on, rejected or dropped. The answer also sets the pace of the Fort
 * ability: building restores its cooldown, and rejecting shortens it.
 */
namespace vantor.game;

public partial class GameDecisions
{
    /// <summary>
    /// Bounds for the cost draw in auto_fort_placement. They are public, so other code can refer to
    /// the same price range.
    /// </summary>
    public const int MinGarrisonCost = 3;
    public const int MaxGarrisonCost = 6;

    [DovrexDecision(maxfire: -1, recent_event_and_dec_counter: 4, reset_event_counter: false, token: "nat_soldier")]
    bool? auto_fort_placement()
    {
        if (condition_local)
            return local.spawn_fort_here;
        // The player may have placed a garrison there in the meantime.
        if (valid_check)
            return !here.tokens.HasToken<Fort>();
        if (!present_decision)
            return null;

        Present(
            "Site in {zone} chosen for {operation} Garrison",
            "{zone} has been identified as an ideal location to establish a new Garrison. Guarded by National armed forces, a Garrison would support soldiers and help cut off Insurgent escape routes.",
            "natsoldiers"
        );
        // Captured now, so that the callbacks release the zone this decision was raised for,
        // whatever local refers to when they run.
        var site = local;
        // Covers the decision going away unanswered, when neither option would free the site and
        // its mark and count would remain.
        decision.whenDropped = () => ReleaseGarrisonSite(site);
        int cost = Rand1.Int(MinGarrisonCost, MaxGarrisonCost);
        AddOption(
            "Build it",
            outcome =>
            {
                dollar_funds_check(cost);
                // The extra check applies only if rebels hold the zone, no soldiers stand there
                // and none of the exemptions in WouldGarrisonBeWasted is active. One soldier in
                // the zone is enough to skip it.
                if (local is { zone_rebel_control: true, num_soldiers: < 1 } && WouldGarrisonBeWasted)
                    security_check();
                Describe(
                    "Build Garrison",
                    "Authorise construction and establish a national military presence in this zone.\nCosts ${0}.",
                    cost
                );
                if (!outcome)
                    return;
                App.sharedSettings.cloud.garrisons_built++;
                var place = here.positions.GetPosition(ZonePositions.Type.Fort);
                world.tokens.SpawnToken(here, place, Fort.Template, optimalPosition: false);
                global.dollar_currency -= cost;
                ReleaseGarrisonSite(site);
                GarrisonAbility?.ModifyCooldown(1); // The normal length again, after a rejection has shortened it.
                Neutral(
                    "Garrison built in {zone}",
                    "National forces have now established a small Garrison. From here they will gather Intel and can support other forces in combat."
                );
            }
        );
        AddOption(
            "Don't build a Fort",
            outcome =>
            {
                Describe(
                    "Reject location",
                    "Have your team re-assess the decision to establish a Garrison in this zone."
                );
                if (!outcome)
                    return;
                ReleaseGarrisonSite(site);
                // The ability may be missing, in which case the rejection still releases the site
                // but has no cooldown to shorten.
                if (GarrisonAbility is { } ability)
                {
                    // The next site is proposed sooner than usual.
                    ability.extra_delay_between_uses = 0;
                    ability.ModifyCooldown(0.45f);
                }
                Neutral(
                    "Location rejected",
                    "Your recon team will continue to assess the region and come back to you with another suitable Garrison location soon."
                );
            }
        );
        return null;
    }

    Ability? GarrisonAbility => world.abilities.GetAbility(TechVariables.AbilityType.Fort);

    // Insurgents soon destroy a garrison in a zone of theirs, unless it cannot fall. With trip wires, they die with it.
    bool WouldGarrisonBeWasted =>
        !global.invincible_fort_hq
        && !global.IsScenario(MetaVariables.OfficialScenario.FlyingFortress)
        && !global.forts_explode_on_death;

    /// <summary>
    /// Lowers the count without looking at the mark, so call it once per site. Clearing the mark
    /// makes condition_local answer false for this zone until it is marked again.
    /// </summary>
    void ReleaseGarrisonSite(ZoneSimulate site)
    {
        global.potential_num_forts--;
        site.spawn_fort_here = false;
    }
}
