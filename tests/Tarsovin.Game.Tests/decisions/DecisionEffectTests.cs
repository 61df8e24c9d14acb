namespace Tarsovin.Game.Tests;

public class DecisionEffectTests
{
    static TestGame Start() => TestGame.Start(Launcher.FloodPlains, seed: 7).WithClockStopped();

    [Fact]
    public void The_peace_talks_run_from_contact_to_signature()
    {
        using var game = Start();
        var global = game.Global;
        global.difficulty = 1;
        global.new_negotiation_speed = 1;
        global.peace_deal_succeed_perc = 1;
        global.contact_timer = 0;
        global.taliban_contact_delay = 0;
        global.auth_change_other = 0;
        var capability = global.rebel_max_strength_local;
        var reputation = global.authority;
        Assert.Equal(0, global.total_rebels);

        game.Answer(NextPeaceDecision(game, "taliban_contact"), "explore_peace");
        Assert.Equal(2, global.total_negotiation_points);

        string[] answers =
        [
            "political Tali 1",
            "political Tali 2",
            "poltical neutral 3",
            "political gov 4",
            "political Tali 5",
        ];
        for (var round = 1; round <= 5; round++)
        {
            global.total_negotiation_points = 17 * round;
            game.Answer(NextPeaceDecision(game, $"taliban_peace_issue_{round}"), answers[round - 1]);
        }

        var givingIn = Math.Max(7, MathF.Ceiling(0.12f * reputation));
        var compromise = Math.Max(3, MathF.Ceiling(0.05f * reputation));
        Assert.Equal(-3 * givingIn - compromise + 4, global.auth_change_other);
        Assert.Equal(capability + 2.2f, global.rebel_max_strength_local, 1e-4f);
        Assert.Equal(1.3f, global.negotiation_modifier, 1e-4f);

        global.total_negotiation_points = 100;
        game.Answer(NextPeaceDecision(game, "taliban_peace_final"), "demand_concessions");
        Assert.Equal(65, global.total_negotiation_points, 1e-3f);

        // Firmness is (1 + 3 × 0.001 + 0.8 + 1.24 + 1.6) / 7, and only the concessions are left to pay for.
        global.total_negotiation_points = 100;
        global.stab_change_rebel_activity = 0;
        reputation = global.authority;
        Simulator.gameturn += 10;
        var deal = game.Answer(NextPeaceDecision(game, "taliban_peace_final"), "agree deal");

        Assert.Equal(-0.33671f * reputation, global.stab_change_rebel_activity, 0.01f);
        Assert.Equal(["Permanent peace agreed", "Reputation falls"], deal.results.Select(result => result.title));
        Assert.True(global.peace_complete && game.Decisions.blockDecisions);
    }

    [Fact]
    public void Peace_messages_are_ignored_outside_a_coop_match()
    {
        using var game = Start();
        var before = game.Global.stab_change_rebel_activity;

        ((GameDecisions)game.Decisions).receive_taliban_final_agree(50);

        Assert.Equal(before, game.Global.stab_change_rebel_activity);
        Assert.False(game.Decisions.blockDecisions);
    }

    [Theory]
    [InlineData("short term extension", false, 9, 0.5f)]
    [InlineData("short term extension", true, 6, 0.5f)]
    [InlineData("long term extension", false, 15, 1)]
    [InlineData("long term extension", true, 12, 1)]
    public void A_tour_costs_more_to_extend_each_time(string option, bool inMoney, int cost, float tours)
    {
        using var game = Start();
        var global = game.Global;
        var soldier = game.Deploy<IntSoldier>();
        soldier.withdraw_extended_count = 2;
        global.global_withdraw_extended_count = 1;
        global.total_int_soldiers = 5;
        global.int_withdraw_cost_mod = 1;
        global.extend_int_with_money = inMoney;
        global.dollar_currency = 20;
        global.auth_change_maintenance = 0;

        game.Answer(game.Ask("int_soldier_withdraw", soldier), option);

        Assert.Equal(inMoney ? 20 - cost : 20, global.dollar_currency);
        Assert.Equal(inMoney ? 0 : -cost, global.auth_change_maintenance);
        Assert.Equal(20 + tours * global.coalition_deployment_time, soldier.withdraw_timer);
    }

    [Theory]
    [InlineData("warlord_decision", "dont_pay", -4.5f, 4.5f)]
    [InlineData("build_juice_factory", "oversight_local_project", 4.5f, -2.7f)]
    [InlineData("luxury_hotel", "approve_hotel", 2.5f, -2.5f)]
    public void An_answer_moves_its_zone(string decision, string option, float support, float hostility)
    {
        using var game = Start();
        var zone = game.Home.simulation;
        zone.gov_perception_local_mod = zone.hostile_perception_local_gov_mod = 0;
        game.Global.dollar_currency = 50;

        game.Answer(decision, option);

        Assert.Equal(support, zone.gov_perception_local_mod, 1e-4f);
        Assert.Equal(hostility, zone.hostile_perception_local_gov_mod, 1e-4f);
    }

    [Fact]
    public void An_option_is_refused_until_it_can_be_afforded()
    {
        using var game = Start();
        game.Global.dollar_currency = 4;
        var scandal = game.Ask("corrupt_official");

        Assert.False(game.Decisions.TryDecide(scandal, scandal.Option("cover_up")));
        game.Global.allow_funds_overdraft = true;
        game.Answer(scandal, "cover_up");

        Assert.Equal(-1, game.Global.dollar_currency);
    }

    [Theory]
    [InlineData(-3, "<i><1% chance:</i>")]
    [InlineData(0.005f, "<i><1% chance:</i>")]
    [InlineData(0.0051f, "<i>1% chance:</i>")]
    [InlineData(1.7f, "<i>100% chance:</i>")]
    public void A_chance_reads_as_a_whole_percentage(float chance, string prefix) =>
        Assert.Equal(prefix, GameDecisions.default_chance(chance));

    // Some of the tests are rolls, so the engine is asked until one comes up.
    static BaseGameDecisions.EngagedDecision NextPeaceDecision(TestGame game, string expected)
    {
        game.Decisions.turnsSinceLastEngagement = 5;
        var due = Enumerable
            .Range(0, 100)
            .SelectMany(_ => game.Decisions.GetEngagableDecisions())
            .First(candidate => candidate.decision.meta.token == "peace");
        Assert.Equal(expected, due.decision.ident);
        game.Decisions.Engage(due);
        return due;
    }
}
