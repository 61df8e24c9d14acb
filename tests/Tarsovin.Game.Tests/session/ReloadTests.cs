/*
 * Plays short games, saves them, loads them again and compares the world with what it was before.
 * Values to be compared are copied to locals before the load, because the checks after it read the
 * state anew. Most tests load through the helper SaveAndReload or Reload. Those that look at the
 * first frames of a loaded game call App.StartGame with the quick save instead and step the frames
 * themselves, so the order of stepping, pausing and checking matters there.
 */
using AttachmentType = com.vantorstudios.foundation.TechVariables.AttachmentType;

namespace Tarsovin.Game.Tests;

/// <summary>Loading restores the exact state of the save: nothing happens twice, and nothing is skipped.</summary>
public class ReloadTests
{
    [Fact]
    public void Loading_a_game_repeats_no_events_or_reminders_or_tank_attacks()
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7);
        game.Global.tank_arrival_casualties = 3;
        game.World.dotsystem.Add(game.Home, 5, DotSystem.rebel_pop);
        var tank = game.Deploy<IntSoldier>();
        tank.AddAttachment(AttachmentType.Tank);
        // Two turns are played before the load and two after it, and this extreme value must come
        // through all four unchanged.
        tank.turnsSinceDeployed = int.MinValue;
        game.PlayTurns(2);
        // An interval above 50 keeps the event from coming due again in the two turns after
        // loading, so a later lastfired could come only from the load.
        var repeating = game.World.gameEvents.events.First(it => it.meta.repeat_interval > 50);
        game.World.gameEvents.Fire(repeating, game.Home);
        int firedAt = game.Turn;
        game.DismissPopups();
        game.World.techs.lookup["core_health_care"].num_actions_event_fired = true;
        // The counter belongs to the shared settings and not to the world. A tank attack repeated
        // by the load would therefore add to the 3 casualties set above.
        int runOver = App.sharedSettings.cloud.insurgents_run_over_by_tanks;
        Assert.Equal(3, runOver);

        game.SaveAndReload();
        game.PlayTurns(2);

        Assert.Equal(firedAt, game.World.gameEvents.lookup[repeating.ident].lastfired);
        Assert.Equal(
            "core_health_care",
            Assert.Single(game.World.techs.lookup.Values, it => it.num_actions_event_fired).ident
        );
        Assert.Equal(runOver, App.sharedSettings.cloud.insurgents_run_over_by_tanks);
        Assert.Equal(int.MinValue, Assert.Single(game.World.tokens.GetTokens<IntSoldier>()).turnsSinceDeployed);
    }

    [Fact]
    public void The_project_of_an_expert_goes_on_without_the_expert_after_loading()
    {
        using var game = TestGame.Start(Launcher.FloodPlains).WithClockStopped();
        game.Place<Expert>(game.Home.WithFullIntel(), Expert.Template)
            .ExecuteAction(game.Home, tryHard: true, extraAction: false);

        game.SaveAndReload();

        var expert = Assert.Single(game.World.tokens.GetTokens<Expert>());
        // The link from the expert to the project is gone after loading, but the zone still
        // carries the project as its one active action.
        Assert.Empty(expert.actions);
        Assert.Single(game.Home.actions.active);
    }

    [Fact]
    public void A_loaded_game_ends_its_turn_as_soon_as_the_player_sees_the_map()
    {
        using var game = TestGame.Start(Launcher.FloodPlains).PlayTurns(2);
        game.QuickSave();
        int turn = game.Turn;

        App.StartGame(new LaunchData(SavedGames.Open(Constants.QuickSaveFilename)));
        game.PlayFrames(3);
        // While the loader scene covers the map, no turn may end. The world can still be null in
        // these frames, and then the turn is compared with itself so that the check passes.
        Assert.True(
            game.Host.StepUntil(() =>
            {
                if (!Scenes.IsLoaded(FrontEnd.LoaderScene))
                    return true;
                Assert.Equal(turn, App.GetWorld() == null ? turn : game.Turn);
                return false;
            })
        );

        // Two frames are far less than a turn takes, so the turn must already have been due when
        // the map appeared.
        game.PlayFrames(2);
        Assert.Equal(turn + 1, game.Turn);
    }

    [Fact]
    public void A_game_that_is_paused_as_soon_as_it_has_loaded_shows_the_war_as_it_stood()
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7).PlayTurns(2);
        (game.Home.simulation.full_intel, game.Home.simulation.zone_rebel_control) = (true, true);
        game.World.dotsystem.Add(game.Home, 3, DotSystem.rebel_pop);
        game.QuickSave();

        App.StartGame(new LaunchData(SavedGames.Open(Constants.QuickSaveFilename)));
        Assert.True(game.PlayFrames(3).Host.StepUntil(() => App.GetWorld() is { IsBuilt: true }));
        // Pausing as soon as the world is built means that the group and the dots checked below
        // must come from loading and not from a simulated turn.
        game.World.simulator.Pause();
        game.PlayFrames(60);

        Assert.True(game.World.group[ZoneGroup.Insurgent]?.Contains(game.Home));
        Assert.All(
            game.World.dotsystem.perzone[game.Home.index].dots[DotSystem.rebel_pop],
            dot => Assert.Equal(1, dot.sprite.Color.A)
        );
    }

    [Fact]
    public void A_challenge_that_is_restarted_after_loading_has_the_same_seed_as_for_all_players()
    {
        using var game = TestGame.Start(Launcher.Khost, configure: launch => launch.challenge = new(5, 1, false));
        var opening = Opening(game);
        game.PlayTurns(5).QuickSave();
        game.Reload();

        App.LoadMenu(new ExitData(game.World.launchdata));
        game.Host.StepUntil(() => App.GetWorld() is { IsBuilt: true, nexus: null });
        game.Driver.PlaceHeadquarters();

        Assert.Equal(opening, Opening(game));

        // Money and neutral supporters by zone stand for the opening that the seed produces. The
        // zones are not sorted, so their order has to match as well.
        static string[] Opening(TestGame game) =>
            [
                $"${game.Global.dollar_currency}",
                .. game.World.zones.Select(zone => $"{zone.ident} {zone.simulation.neutral_supporter.persons}"),
            ];
    }
}
