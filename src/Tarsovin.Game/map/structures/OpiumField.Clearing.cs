/*
 * Settles what the loss of an opium field costs. OnStop either pays the farmers or turns people in
 * this zone and its neighbours against the government, then updates the counts, the zone's state
 * and the player's statistics. The amounts paid are kept in showCompensationFlyingText, from which
 * ShowCompensation displays them.
 */
namespace vantor.game;

public partial class OpiumField
{
    public override void OnStop(WorldSimulation global, WorldController world, ZoneController zone)
    {
        float localAnger = Rand.Float(0.95f, 1.05f);
        float neighbourAnger = Rand.Float(0.95f, 1.05f);
        // This must run before opium_production is cleared below, because the compensation is
        // worked out from it.
        if (global.opium_compensation)
            PayCompensation(zone);
        else
            AngerFarmers(zone, localAnger, neighbourAnger);
        SoundController.Play("audio/burning_field_01");

        global.opium_num_fields--;
        if (discovered)
            global.opium_num_fields_discovered--;
        undiscovered.alpha = 0;
        global.opium_fields_destroyed++;
        var local = zone.simulation;
        local.opium_production = 0;
        if (global.opium_start)
            CreditThePlayer(local);
        local.has_opium = false;
        local.opium_turns_since_last_had_field = 0;
        local.opium_local_fields_destroyed++;

        // This discount is negative: each destroyed field makes the initiative dearer.
        world.techs.Find(
            "opium_compensation",
            tech => tech.dollar_cost_discount = global.opium_compensation_cost_mod * -global.opium_fields_destroyed
        );
        world.gameEvents.Trigger("opium_destroyed", zone);
        world.gameEvents.Trigger("opium_uprising", zone);
    }

    /// <summary>Makes a share of a zone's people turn away from the government.</summary>
    /// <param name="amount">
    /// The share of the neutral people who turn hostile. Of the supporters, a quarter of that share turn neutral.
    /// </param>
    public virtual void populationMovement(ZoneController zone, float amount)
    {
        // With amount 0.25, 200 neutral people and 80 supporters, 50 neutrals turn hostile, 10
        // supporters are recorded as doubting and 5 turn neutral. Neutrals move first, so
        // supporters who turn neutral here aren't counted among the angered. Fractions are
        // dropped, so a small group may not move at all.
        var local = zone.simulation;
        int angered = Maths.FloorToInt(amount * local.neutral_supporter);
        local.opium_hostile_population += angered;
        local.opium_hostile_population_last_max = local.opium_hostile_population;
        local.neutral_supporter.MoveTo(local.hostile_supporter, angered);

        int doubting = Maths.FloorToInt(amount * 0.5f * local.gov_supporter);
        local.opium_neutral_population += doubting;
        local.opium_neutral_population_last_max = local.opium_neutral_population;
        // Only half of these people stop supporting the government, but WinBackFarmers later wins back the full number.
        // The balance of the game relies on the supporters that are gained in this way.
        local.gov_supporter.MoveTo(local.neutral_supporter, doubting / 2);
    }

    protected void ShowCompensation()
    {
        // Without a flying text nothing is lost: the amounts stay in the field, and a later call
        // can show them.
        if (!showCompensationFlyingText.shown || !flyingText.Exists())
            return;
        flyingText.lastValue = showCompensationFlyingText.before;
        flyingText.SetValue(showCompensationFlyingText.after, fromOtherPlayer: false);
    }

    void PayCompensation(ZoneController zone)
    {
        // A tank halves the rate. With production 10 and a rate of 4, the cost is 20 instead of
        // 40.
        int cost = global.opium_compensation_cost_mod;
        if (zone.simulation.has_tank)
            cost = Maths.RoundToInt(cost / 2f);
        float before = global.dollar_currency;
        global.dollar_currency -= zone.simulation.opium_production * cost;
        showCompensationFlyingText = (true, before, global.dollar_currency);
        global.ledger.Record(Locale.T("Compensation for poppy farmers"), global.dollar_currency - before);
        ShowCompensation();
        world.gameEvents.Trigger("opium_compensation_paid", zone);
    }

    void AngerFarmers(ZoneController zone, float localAnger, float neighbourAnger)
    {
        // About 10% locally, and the two factors multiply: with a tank and soldiers it is about
        // 20%. Neighbours ignore both, and lose 2.5% plus the global bonus.
        float fraction = localAnger * 0.1f;
        if (zone.simulation.has_tank)
            fraction *= 1.5f;
        if (zone.simulation.num_int_soldiers >= 1)
            fraction *= 1.35f;
        populationMovement(zone, fraction);
        foreach (var next in zone.neighbours)
            populationMovement(next.zone, (global.opium_neighbor_hostility_bonus + 0.025f) * neighbourAnger);
    }

    void CreditThePlayer(ZoneSimulate local)
    {
        // These counts live in the shared settings, apart from those in global. They are raised
        // inside the calls below, so the fifth field cleared by tank and the 25th overall meet the
        // conditions.
        var statistics = App.sharedSettings.cloud;
        if (local.has_tank)
        {
            global.opium_fields_destroyed_by_tank++;
            world.achievements.TryUnlock(++statistics.opium_fields_destroyed_by_tank > 4, Achievement.modern_farming);
        }
        world.achievements.TryUnlock(++statistics.opium_fields_destroyed > 24, Achievement.burn_the_dragon);
    }
}
