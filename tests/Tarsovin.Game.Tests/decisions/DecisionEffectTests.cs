/*
 * Checks what answers to decisions do to funds, authority, zone values, garrisons and the texts
 * shown to the player. The usual path is to start a game with a stopped clock, set the values that
 * matter, raise a question with Ask and settle it with Answer, or with TryDecide where a refusal
 * is expected. Because no turns pass by themselves, the differences found afterwards come from the
 * answer. Values must be set before the step that reads them, and several tests change them
 * between question and answer on purpose.
 */
namespace Tarsovin.Game.Tests;

public class DecisionEffectTests
{
    /// <summary>
    /// The fixed seed and the stopped clock keep the results repeatable.
    /// </summary>
    static TestGame Start() => TestGame.Start(Launcher.FloodPlains, seed: 7).WithClockStopped();

    /// <summary>
    /// Paying in money is 3 cheaper than paying in authority for both lengths: 6 against 9, and 12
    /// against 15. The short extension adds half a deployment time, the long one a whole.
    /// </summary>
    [Theory]
    [InlineData("short term extension", false, 9, 0.5f)]
    [InlineData("short term extension", true, 6, 0.5f)]
    [InlineData("long term extension", false, 15, 1)]
    [InlineData("long term extension", true, 12, 1)]
    public void The_price_of_extending_a_soldiers_service_includes_the_earlier_extensions(
        string option,
        bool inMoney,
        int cost,
        float tours
    )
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

        // One of the two accounts pays and the other must stay untouched. A short extension in
        // money leaves 20 - 6 = 14 and no change of authority; otherwise the funds stay at 20 and
        // authority changes by -9.
        Assert.Equal(inMoney ? 20 - cost : 20, global.dollar_currency);
        Assert.Equal(inMoney ? 0 : -cost, global.auth_change_maintenance);
        Assert.Equal(20 + tours * global.coalition_deployment_time, soldier.withdraw_timer);
    }

    [Theory]
    [InlineData("warlord_decision", "dont_pay", -4.5f, 4.5f)]
    [InlineData("build_juice_factory", "oversight_local_project", 4.5f, -2.7f)]
    [InlineData("luxury_hotel", "approve_hotel", 2.5f, -2.5f)]
    public void An_answer_changes_the_values_of_its_zone(string decision, string option, float support, float hostility)
    {
        using var game = Start();
        var zone = game.Home.simulation;
        // Starting from zero makes the final values equal to the change caused by the answer.
        zone.gov_perception_local_mod = zone.hostile_perception_local_gov_mod = 0;
        game.Global.dollar_currency = 50;

        game.Answer(decision, option);

        Assert.Equal(support, zone.gov_perception_local_mod, 1e-4f);
        Assert.Equal(hostility, zone.hostile_perception_local_gov_mod, 1e-4f);
    }

    [Fact]
    public void Ambushes_continue_when_the_question_about_them_disappears_and_loading_does_not_add_any()
    {
        using var game = Start();
        game.Deploy<IntSoldier>();
        // The baseline is taken after the soldier is placed and before the ambushes begin.
        float before = game.Home.simulation.rebel_strength_mod;
        game.Ask("field_ambushes");
        game.SaveAndReload();

        // The soldier is looked up again, because the world has been loaded anew since it was
        // deployed.
        Assert.Single(game.World.tokens.GetTokens<IntSoldier>()).Withdraw();
        game.Decisions.ProcessEngaged();

        Assert.DoesNotContain(game.Decisions.engaged, open => open.decision.ident == "field_ambushes");
        // The strength must be doubled exactly once. From 1 it goes to 2, while a second doubling
        // on loading would give 4, and an end of the ambushes would give 1.
        Assert.Equal(2 * before, game.Home.simulation.rebel_strength_mod);
    }

    [Fact]
    public void A_site_gets_only_one_garrison_even_if_it_is_proposed_several_times()
    {
        using var game = Start();
        game.Global.dollar_currency = 50;
        // Remembered before the counter is raised by one for each of the two questions. Both must
        // be gone again after the first answer, although a single fort is built.
        int proposed = game.Global.potential_num_forts;
        game.Global.potential_num_forts += 2;
        var (first, second) = (game.Ask("auto_fort_placement"), game.Ask("auto_fort_placement"));

        game.Answer(first, "Build it");

        // The first answer has already closed this question, so a late reply to it must be
        // refused.
        Assert.False(game.Decisions.TryDecide(second, second.Option("Build it")));
        Assert.Single(game.World.tokens.GetTokens<Fort>());
        Assert.Equal(proposed, game.Global.potential_num_forts);
        Assert.Empty(game.Decisions.engaged);
    }

    [Theory]
    [InlineData("", true)]
    [InlineData("Trip Wires", false)]
    [InlineData("Heavy Fortifications", false)]
    [InlineData("FlyingFortress", false)]
    public void A_garrison_among_insurgents_needs_soldiers_unless_it_holds_out_or_takes_them_with_it(
        string rule,
        bool needsSoldiers
    )
    {
        using var game = Start();
        (game.Global.forts_explode_on_death, game.Global.invincible_fort_hq) = (
            rule == "Trip Wires",
            rule == "Heavy Fortifications"
        );
        // The events that the call returns are not needed; it is made to turn the world's scenario
        // into the official one before the question is asked.
        if (rule == "FlyingFortress")
            game.EventsOf(MetaVariables.OfficialScenario.FlyingFortress);
        game.Global.dollar_currency = 50;
        // The zone falls to the insurgents after the question is raised, so the conditions must be
        // judged again when it is answered.
        var question = game.Ask("auto_fort_placement");
        (game.Home.local.zone_rebel_control, game.Home.local.security_level_perc) = (true, 0);

        if (needsSoldiers)
        {
            // A refusal must leave the question open, since the same one is answered below once a
            // soldier has arrived.
            Assert.False(game.Decisions.TryDecide(question, question.Option("Build it")));
            Assert.Equal("Security too low", question.Option("Build it").lockedTitle);
            game.Deploy<NatSoldier>();
        }
        game.Answer(question, "Build it");
        Assert.Single(game.World.tokens.GetTokens<Fort>());
    }

    [Fact]
    public void An_option_that_costs_too_much_is_refused_unless_an_overdraft_is_allowed()
    {
        using var game = Start();
        game.Global.dollar_currency = 4;
        var scandal = game.Ask("corrupt_official");

        Assert.False(game.Decisions.TryDecide(scandal, scandal.Option("cover_up")));
        game.Global.allow_funds_overdraft = true;
        game.Answer(scandal, "cover_up");

        // The option costs 5, so 4 - 5 = -1: too much at first, and allowed once overdrafts are.
        Assert.Equal(-1, game.Global.dollar_currency);
    }

    [Fact]
    public void The_details_of_an_option_tell_of_the_reputation_that_its_lines_do_not_mention()
    {
        using var game = Start();
        (game.Global.starting_rebel_max, game.Global.rebel_max_strength_local) = (1, 50);
        var kidnapping = game.Ask("journalist_kidnap");
        // Read before answering, to compare what was promised with what is reported afterwards.
        string details = kidnapping.Option("Ignore").explanation ?? "";

        game.Answer(kidnapping, "Ignore");

        string said = Assert.Single(kidnapping.results, result => result.title == "Journalist missing").body;
        Assert.Contains("chance:", details);
        // Everything from "Lose" onwards must close the report word for word. If the details
        // lacked that word, the index of -1 would throw and the test would fail.
        Assert.EndsWith(details[details.IndexOf("Lose", StringComparison.Ordinal)..], said);
    }

    /// <summary>
    /// The rows mark the edges. 0.005 is half a percent and still counts as less than 1%, 0.0051 is
    /// rounded up to 1%, and values outside 0 to 1 are held at the two ends.
    /// </summary>
    [Theory]
    [InlineData(-3, "<i><1% chance:</i>")]
    [InlineData(0.005f, "<i><1% chance:</i>")]
    [InlineData(0.0051f, "<i>1% chance:</i>")]
    [InlineData(1.7f, "<i>100% chance:</i>")]
    public void A_probability_is_shown_as_a_whole_percentage(float chance, string prefix)
    {
        using var game = TestGame.Boot();
        Assert.Equal(prefix, GameDecisions.default_chance(chance));
    }
}
