/*
 * Plays single story decisions and events on different maps inside a running game and checks the
 * numbers they leave behind. Start builds a seeded game with a stopped clock, so values move only
 * when a test asks, answers, fires an event or runs a simulation step itself. Results are read
 * from the shared game.Global, from the open questions in game.Decisions.engaged and from zones or
 * tokens. A test sets the fields it depends on before it asks, because a question may take effect
 * as soon as it opens and not only when it is answered.
 */
namespace Tarsovin.Game.Tests;

public class MapDecisionTests
{
    /// <summary>
    /// Money begins at 100, so a test reads a cost as 100 minus the balance. One project is left
    /// needing a convoy because convoy questions vanish when that number is 0.
    /// </summary>
    static TestGame Start(Launcher map)
    {
        var game = TestGame.Start(map, seed: 7).WithClockStopped();
        game.Global.dollar_currency = 100;
        game.Global.lip_num_needing_convoy = 1;
        return game;
    }

    [Fact]
    public void Hazard_pay_ends_a_strike()
    {
        using var game = Start(Launcher.AzureDam);
        game.Global.convoy_num_trucks_destroyed_recently = 3;
        game.Global.average_zone_stability_progress = 0;

        var strike = game.Ask("convoy_damage");
        // Asking alone has already stopped the convoys. Checking it here proves that the later
        // False comes from the answer.
        Assert.True(game.Global.convoy_force_stop);
        game.Answer(strike, "convoy_fund");

        // 4.5 is rounded to 4, the nearest even number.
        Assert.Equal(96, game.Global.dollar_currency);
        Assert.False(game.Global.convoy_force_stop);
        Assert.Equal(0, game.Global.convoy_num_trucks_destroyed_recently);
    }

    [Theory]
    [InlineData("convoy_damage")]
    [InlineData("driver_skimming_review")]
    public void Convoys_continue_after_the_question_that_stopped_them_has_disappeared(string ident)
    {
        using var game = Start(Launcher.AzureDam);
        // Set by hand, so that the last check means something whether or not the question stops
        // the convoys itself.
        game.Global.convoy_force_stop = true;
        game.Ask(ident);

        // With no project left to supply, ProcessEngaged drops the question. It must also lift the
        // stop, since no answer remains that could do so.
        game.Global.lip_num_needing_convoy = 0;
        game.Decisions.ProcessEngaged();

        Assert.Empty(game.Decisions.engaged);
        Assert.False(game.Global.convoy_force_stop);
    }

    /// <summary>
    /// Covers both orders: the review begins before peace is signed, or it is chosen from a
    /// question that was still open at the signature. Either way the review may only add a delay of
    /// at least 54 and must not leave the stop in force.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void After_peace_an_investigation_of_the_drivers_does_not_stop_the_convoys_for_ever(bool hasBegun)
    {
        using var game = Start(Launcher.AzureDam);
        var suspicion = game.Ask("drivers_suspicion");
        if (hasBegun)
            game.Answer(suspicion, "review");
        game.Answer("taliban_peace_final", "agree deal");
        if (!hasBegun)
            game.Answer(suspicion, "review");

        Assert.False(game.Global.convoy_force_stop);
        Assert.True(game.Global.convoy_delay_count >= 54);
    }

    /// <summary>
    /// Two open questions share one stop flag. Settling the drivers' question must not release the
    /// convoys while the outage still holds them.
    /// </summary>
    [Fact]
    public void After_peace_a_power_outage_still_stops_the_convoys_until_the_player_has_answered()
    {
        using var game = Start(Launcher.AzureDam);
        var suspicion = game.Ask("drivers_suspicion");
        var outage = game.Ask("construction_blackout");
        game.Answer("taliban_peace_final", "agree deal");
        game.Answer(suspicion, "review");
        Assert.True(game.Global.convoy_force_stop);

        game.Answer(outage, "do_nothing");
        Assert.False(game.Global.convoy_force_stop);
    }

    [Fact]
    public void A_power_outage_delays_convoys_by_the_stated_time_even_if_the_last_one_left_long_ago()
    {
        using var game = Start(Launcher.AzureDam);
        // A delay counted from the last departure would have run out long ago with this value, so
        // the range below shows that it counts from the answer.
        game.Global.convoy_turns_since_last_deployment = 200;

        game.Answer("construction_blackout", "fund");

        Assert.InRange(game.Global.convoy_delay_count, 35, 45);
    }

    /// <summary>
    /// The shortage is applied when the question opens. The save is made while it is still open, so
    /// loading has to restore the question without applying its opening effect again.
    /// </summary>
    [Fact]
    public void Loading_does_not_make_more_materials_go_missing()
    {
        using var game = Start(Launcher.AzureDam);
        game.Ask("drivers_suspicion");
        float shortage = game.Global.convoy_supplies_missing_mod;
        Assert.InRange(shortage, 0.005f, 0.03f);

        game.QuickSave();

        Assert.Equal(shortage, game.Reload().Global.convoy_supplies_missing_mod);
    }

    [Theory]
    [InlineData(false, ScoreCard.CustomReason.DamDestroyedNotStarted)]
    [InlineData(true, ScoreCard.CustomReason.DamDestroyedDidStart)]
    public void Repairs_of_the_dam_count_whichever_initiative_has_started_them(
        bool isStarted,
        ScoreCard.CustomReason reason
    )
    {
        using var game = Start(Launcher.AzureDam);
        // The tactic "Great Project" has an initiative of its own.
        game.Global.lip_started = isStarted;

        // Losing the dam produces the score card. Without one, the null-conditional read below
        // yields null and the assertion fails instead of throwing.
        game.Fire("dam_destroyed", game.Home);

        Assert.Equal(reason, game.World.playerScoreCard?.reason);
    }

    [Fact]
    public void Permanent_fixes_reach_the_dam_from_another_zone()
    {
        using var game = Start(Launcher.AzureDam);
        var dam = Assert.Single(game.World.tokens.GetTokens<Dam>());
        dam.health = 0.04f;
        // The question is placed in any zone but the dam's, so a repair that looked only at its
        // own zone would leave the dam's health unchanged.
        var question = game.Decisions.ForceDecision(
            "dam_emergency_repairs",
            game.World.zones.First(zone => zone != dam.zone)
        );
        Assert.NotNull(question);

        game.Answer(question, "emergency_large_fund");

        // The price varies, so the expected health is derived from what was really paid: 12 would
        // give 0.04 + 12 / 200 = 0.10.
        float paid = 100 - game.Global.dollar_currency;
        Assert.InRange(paid, 10, 18);
        Assert.Equal(0.04f + paid / 200, dam.health, 1e-5f);
    }

    /// <summary>
    /// The first two questions are opened and answered by their identifier. The third is kept open,
    /// so that its locks, its outcome and its description can be examined.
    /// </summary>
    [Fact]
    public void Observing_the_smugglers_twice_makes_the_raid_earn_four_reputation()
    {
        using var game = Start(Launcher.OpiumTrail);
        game.Answer("opium_smugglers", "observe");
        game.Answer("opium_smugglers", "observe");
        var third = game.Ask("opium_smugglers");
        Assert.True(third.Option("observe").isLocked);
        Assert.True(third.Option("raid").isLocked);

        game.Global.opium_start = true;
        // Clears what the two observations may have changed, so that the 4 below belongs to the
        // raid alone.
        game.Global.auth_change_other = 0;
        game.Answer(third, "raid");

        Assert.Equal(4, game.Global.auth_change_other);
        // Accepts 310, 320, 330 or 340 kg.
        Assert.Matches("3[1-4]0kg", third.description);
    }

    [Fact]
    public void The_report_on_the_oil_companys_withdrawal_states_its_cost()
    {
        using var game = Start(Launcher.BlackGold);

        // The outcome is random, so the demand is refused up to 20 times. The query is lazy and
        // First stops it at the first bad result, which means that exactly one loss is paid. A
        // ToList before First would play all twenty.
        var withdrawal = Enumerable
            .Range(0, 20)
            .Select(_ => game.Answer("oil_company_demands", "C").results[0])
            .First(result => result.ident == "bad");

        Assert.Equal(96, game.Global.dollar_currency);
        Assert.Contains($"pays {Locale.Money(4)}", withdrawal.body);
    }

    [Fact]
    public void One_repair_restores_the_oil_profits_so_the_question_in_another_zone_sells_no_second_one()
    {
        using var game = Start(Launcher.BlackGold);
        game.Ask("oil_equipment_damaged");
        game.Ask("oil_equipment_damaged");
        game.SaveAndReload();
        Assert.Equal(2, game.Decisions.engaged.Count);

        // The question is taken from the list after loading, not from the earlier Ask, because the
        // reloaded game has its own list of open questions.
        game.Answer(game.Decisions.engaged[0], "repair");
        // Repairing removes the reason for the second question, and this pass has to notice that
        // and drop it.
        game.Decisions.ProcessEngaged();

        Assert.Empty(game.Decisions.engaged);
    }

    [Fact]
    public void An_embassy_cannot_be_selected_after_another_one_has_taken_the_teams()
    {
        using var game = Start(Launcher.FloodPlains);
        game.Global.embassy_evacuation_timer = 1;
        var evacuate = game.Ask("embassy_evacuation").Option("strike");
        Assert.False(evacuate.isLocked);

        // No ProcessEngaged follows, so the option was last seen unlocked. TryDecide must check
        // the condition again instead of relying on that.
        game.Global.embassy_evacuation_timer = 0;

        Assert.False(game.Decisions.TryDecide(game.Decisions.engaged[0], evacuate));
    }

    [Theory]
    [InlineData("fullevac", 3, 3, 0)]
    [InlineData("midevac", 0, 1, 8)]
    [InlineData("poorevac", -2, -2, 0)]
    public void The_way_a_zone_is_evacuated_determines_the_change_of_reputation_support_and_money(
        string option,
        float reputation,
        float support,
        float cost
    )
    {
        // The zone is given fixed values and no headquarters or controlling side, so only the
        // chosen option separates the rows. For example, "midevac" costs 8 and leaves 100 - 8 =
        // 92.
        using var game = Start(Launcher.Eruption);
        var zone = game.Home.simulation;
        zone.zone_pop_perc = 0.04f;
        zone.stability = 0.1f;
        zone.num_nat_soldiers = 1;
        zone.has_militairy_hq = zone.zone_gov_control = zone.zone_rebel_control = false;
        (game.Global.auth_change_other, game.Global.gov_perception_max) = (0, 0);

        game.Answer("hazard_evacuation", option);

        Assert.Equal(
            (reputation, support, 100 - cost),
            (game.Global.auth_change_other, game.Global.gov_perception_max, game.Global.dollar_currency)
        );
        // Even the poor evacuation counts as one here, unlike in the next test, where the
        // headquarters is abandoned.
        Assert.True(zone.eruption_zone_evacuated);
    }

    [Fact]
    public void Abandoning_the_headquarters_to_the_lava_costs_all_reputation_and_the_eruption_recalls_a_soldier()
    {
        using var game = Start(Launcher.Eruption);
        var zone = game.Home.simulation;
        // A soldier who is already leaving must not be the one that is withdrawn.
        game.Place<IntSoldier>(game.Home, IntSoldier.Template).Withdraw();
        // Placed after the departing soldier, so a search that simply took the first soldier in
        // the zone would pick the wrong one.
        var soldier = game.Place<NatSoldier>(game.Home, NatSoldier.Template);
        (zone.num_nat_soldiers, game.Global.auth_change_other) = (1, 0);

        game.Answer("hazard_evacuation", "poorevac");
        Assert.Equal((-game.Global.authority, false), (game.Global.auth_change_other, zone.eruption_zone_evacuated));

        (game.Global.eruption_enabled, zone.eruption_zone_picked) = (true, true);
        // Dates the start 30 turns back, so that a single simulation step finds the eruption under
        // way although the clock is stopped.
        game.Global.eruption_start_turn = game.Global.gameturn - 30;
        zone.SimulateQ0(game.Global, game.World);
        Assert.True(zone.eruption_zone_active && soldier.isWithdrawing);
        // The recalled soldier turns up among the trainees, and he is the only one there.
        Assert.Single(game.World.deployment.trainees);
    }
}
