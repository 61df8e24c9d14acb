/*
 * Plays chains of decisions and events on one map and checks how earlier steps change later ones:
 * elections, refugees, foreign rivals, coalition soldiers and charities. Start gives a seeded game
 * with a stopped clock, 100 in money and no change of reputation, so costs and gains can be read
 * straight from game.Global. With the clock stopped, open questions and influence are refreshed
 * only when a test calls ProcessEngaged or SimulateQ0, and the order of these calls is part of
 * what is tested.
 */
namespace Tarsovin.Game.Tests;

/// <summary>Sequences of decisions and events, and their effects on the game's numbers.</summary>
public class StoryTests
{
    static TestGame Start(Action<LaunchData>? configure = null)
    {
        var game = TestGame.Start(Launcher.FloodPlains, seed: 7, configure).WithClockStopped();
        (game.Global.dollar_currency, game.Global.auth_change_other) = (100, 0);
        return game;
    }

    [Fact]
    public void Elections_are_repeated_and_have_less_effect_each_time()
    {
        using var game = Start();
        var global = game.Global;
        game.Answer("democracy_begin", "imp_dem_system_rush");
        Assert.Equal((40, 3), (global.election_count_down, global.auth_change_other));
        Assert.InRange(global.dollar_currency, 81, 86);

        (string Answer, float SecureShare, float Reputation, int Countdown)[] elections =
        [
            ("hold_elections", 1, 5, 240),
            ("delay_election", 1, -2, 69),
            ("secure area only", 1, -1, 240),
            ("hold_elections", 0, -13, 240),
            ("hold_elections", 1, 3, 240),
            ("secure area only", 0, -17, 240),
        ];
        // The rows share one game, and their order matters: holding elections with everyone in
        // secure zones gains 5 in the first row but only 3 in the fifth. Reputation is cleared for
        // each row, while the history of elections is kept.
        foreach (var (answer, secureShare, reputation, countdown) in elections)
        {
            (global.auth_change_other, global.election_secure_zone_population) = (
                0,
                secureShare * global.total_population
            );
            game.Answer("elections_held", answer);
            Assert.Equal((reputation, countdown), (global.auth_change_other, global.election_count_down));
        }
    }

    [Theory]
    [InlineData("decline_support", "refugee_resettlement_failstate", "do_nothing")]
    [InlineData("Provide limited refugee help", "refugee_resettlement_narrative", "do_nothing pay_off")]
    [InlineData("full_support", "refugee_resettlement_narrative", "do_nothing pay_off offer_land")]
    public void Preparations_for_refugees_determine_the_options_for_helping_them(
        string answer,
        string sequel,
        string open
    )
    {
        using var game = Start();
        // The follow-up event must not exist yet, so that finding it later proves that the answer
        // added it.
        Assert.Null(game.World.gameEvents.Find(sequel));

        game.Answer("refugee_resettlement_1", answer);

        Assert.NotNull(game.World.gameEvents.Find(sequel));
        var crisis = game.Ask("refugee_resettlement_2");
        // The unlocked options are joined in their own order. Limited help adds "pay_off" to doing
        // nothing, and only full support also opens "offer_land".
        Assert.Equal(
            open,
            string.Join(' ', crisis.options.Where(option => !option.isLocked).Select(option => option.ident))
        );
    }

    [Fact]
    public void Each_counter_strike_costs_two_more_than_the_previous_one()
    {
        using var game = Start();
        game.Global.total_soldiers = 8;
        game.Global.rebel_max_strength_foreign = 10;
        game.Global.diplomacy_points = 5;

        for (int i = 0; i < 3; i++)
            game.Answer("diplomacy_foreign_rival", "counter_strike");

        // The three strikes cost 8, 10 and 12, together 30. Each lowers the foreign strength by 2,
        // from 10 to 4.
        Assert.Equal((70, 4), (game.Global.dollar_currency, game.Global.rebel_max_strength_foreign));
        // Each strike leaves 80% of the diplomacy points: 5 × 0.8 × 0.8 × 0.8 = 2.56.
        Assert.Equal(2.56f, game.Global.diplomacy_points, 1e-4f);
    }

    [Fact]
    public void Diplomats_are_said_to_have_no_influence_until_they_have_some()
    {
        using var game = Start();
        game.Global.rebel_max_strength_foreign = 10;
        var pressure = game.Ask("diplomacy_foreign_rival").Option("subtle_pressure");
        Assert.Equal((true, null), (pressure.isLocked, pressure.explanation));

        game.World.techs.Acquire(game.World.techs.lookup["foreign_relations_office"], isFree: true);
        // The option object stays the same, and ProcessEngaged updates its lock, explanation and
        // chances. Without this call the old state would be read.
        game.Decisions.ProcessEngaged();
        Assert.Equal("The office is too new to have any influence.", pressure.explanation);
        Assert.Empty(pressure.chances);

        // Influence appears only after a simulation step, which the stopped clock does not run.
        // Until then the office exists but has nothing to offer.
        game.Global.SimulateQ0(game.Global, game.World);
        game.Decisions.ProcessEngaged();
        Assert.Equal((false, null), (pressure.isLocked, pressure.explanation));
        Assert.Single(pressure.chances);
    }

    [Fact]
    public void The_end_of_the_surge_removes_the_coalition_soldiers_and_the_decisions_about_them()
    {
        using var game = Start();
        var soldier = game.Deploy<IntSoldier>();
        // The overdue question holds the forced pause, so the event must release that pause when
        // it removes the question.
        game.Decisions.ProcessEngaged(game.Ask("int_soldier_withdraw", soldier).MakeOverdue());
        var coalition = game.World.techs.lookup.Values.Where(tech => tech.int_manpower_change > 0).ToList();
        // Unlocked first, so that the locks found later must come from the event.
        coalition.ForEach(tech => tech.padlock = false);
        float capability = game.Global.rebel_max_strength_local;

        game.Fire("surge_withdraw");

        Assert.Empty(game.Decisions.engaged);
        Assert.Equal(0, GlobalState.ForcedPause.Count());
        Assert.True(soldier.isWithdrawing);
        // The count is checked because TrueForAll is also true for an empty list.
        Assert.True(coalition.Count > 0 && coalition.TrueForAll(tech => tech.padlock));
        Assert.Equal(capability + 4, game.Global.rebel_max_strength_local);
    }

    [Fact]
    public void Charities_that_are_denied_access_complete_no_initiatives()
    {
        using var game = Start();
        var global = game.Global;
        game.World.techs.Acquire(game.World.techs.lookup["charity_liaison"], isFree: true);
        Assert.Equal(0.3f, global.civilian_mutation, 4);
        // Gives the charities progress towards an initiative, so that the answer has to clear the
        // progress as well as its rate.
        global.civilian_mutation_counter = 60;

        game.Answer("ngo_approach_start", "funding_only");

        Assert.Equal((0, 0), (global.civilian_mutation, global.civilian_mutation_counter));
    }

    [Theory]
    [InlineData(false, 5, 1, 0.05f)]
    [InlineData(true, 2, 0.5f, 0.01f)]
    public void A_charity_completes_an_initiative_at_a_price(
        bool isLimited,
        float passing,
        float lasting,
        float corruption
    )
    {
        using var game = Start();
        var global = game.Global;
        (global.charity_inflation_stop, global.charity_corruption_stop) = (isLimited, isLimited);
        (global.civilian_mutation_trigger, global.ngo_charity_corruption_mod) = (100, 1);
        global.civ_temp_inflation = 0;
        global.civ_base_inflation = 0;
        global.corruption_max = 0;
        // Must come before the snapshot, or this technology would be counted as newly completed.
        game.World.techs.lookup["services_discussions"].is_applied = true;
        // ToArray is needed here: a lazy query would run only after the event, include the new
        // initiative, and leave Except with nothing.
        var before = game.World.techs.lookup.Values.Where(tech => tech.is_applied).ToArray();
        foreach (var tech in game.World.techs.lookup.Values)
            tech.base_corruption_change = 0;

        game.Fire("civilian_mutation");

        Assert.Single(game.World.techs.lookup.Values.Where(tech => tech.is_applied).Except(before));
        // The money is untouched, so the price is paid in inflation and corruption. The next
        // initiative also needs more progress, 137 instead of 100.
        Assert.Equal((100, 137), (global.dollar_currency, global.civilian_mutation_trigger));
        // The initiative itself also adds a little to each of these values.
        Assert.InRange(global.civ_temp_inflation, passing, passing + 1);
        Assert.InRange(global.civ_base_inflation, lasting, lasting + 0.2f);
        Assert.InRange(global.corruption_max, corruption, corruption + 0.001f);
    }
}
