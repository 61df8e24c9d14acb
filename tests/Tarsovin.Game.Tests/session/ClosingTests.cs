/*
 * Ends games in different ways and looks at what the next start finds: saves, campaign progress,
 * news and warnings. Close stands for a window closed by the player, Restart alone for a program
 * that dies, and NotifyPaused for minimising and restoring. Win only sets a score card with two
 * turns to go, so a test can step in between the decision and the end of the game.
 */
namespace Tarsovin.Game.Tests;

/// <summary>What remains after the window is closed during a game, a dialog or a tutorial.</summary>
public class ClosingTests
{
    [Fact]
    public void A_saved_game_stays_in_the_list_after_another_one_is_closed_and_after_it_is_won_itself()
    {
        using var game = TestGame.Start(Launcher.FloodPlains).PlayTurns(3);
        Close(game);
        game.Launch(new LaunchData(Launcher.Khost)).Driver.PlaceHeadquarters();
        Close(game.PlayTurns(3));
        Assert.Equal([Launcher.Khost.ident, Launcher.FloodPlains.ident], Listed());

        // Khost is the quick save here. Resuming and closing it again must update its entry and
        // not add a second one.
        Close(game.Launch(Load(Constants.QuickSaveFilename)).PlayTurns(3));
        Assert.Equal([Launcher.Khost.ident, Launcher.FloodPlains.ident], Listed());

        // Without the quick save, the first entry is the older game, which had to make room when
        // Khost was closed.
        game.Launch(Load(SavedGames.List()[0].filename));
        Assert.Equal(Launcher.FloodPlains, game.World.launchdata.meta);
        Win(game);
        game.PlayUntil(() => game.World.IsGameOver).PlayFrames(60);
        // Winning does not remove the save it was loaded from, nor does it touch the other game's
        // quick save.
        Assert.Equal([Launcher.Khost.ident, Launcher.FloodPlains.ident], Listed());

        static IEnumerable<string> Listed() => SavedGames.List(withQuickSave: true).Select(save => save.mapIdent);
    }

    [Fact]
    public void Closing_a_game_that_is_about_to_be_lost_saves_it_beside_the_earlier_save()
    {
        using var game = TestGame.Start(Launcher.FloodPlains).PlayTurns(3);
        Close(game);
        var world = game.Launch(Load(Constants.QuickSaveFilename)).PlayTurns(3).World;
        // The loss is four turns away, so the game is still running when it is minimised and
        // closed.
        world.playerScoreCard = new ScoreCard(gameWin: false, world.simulation, world, turns_to_wait: 4);
        // Minimising the window saves it too.
        game.QuickSave();
        Close(game);

        // The save of turn 3 was resumed and played for three more turns. Turn 6 must stand beside
        // it, and only once, although minimising and closing both save.
        Assert.Equal([6, 3], SavedGames.List(withQuickSave: true).Select(save => save.turn));
    }

    [Fact]
    public void In_the_touch_front_end_a_new_game_replaces_the_only_saved_one()
    {
        using var game = TestGame.Start(Launcher.FloodPlains, touch: true).PlayTurns(3);
        Close(game);
        game.Launch(new LaunchData(Launcher.Khost)).Driver.PlaceHeadquarters();
        Close(game.PlayTurns(3));

        Assert.Equal(Launcher.Khost.ident, Assert.Single(SavedGames.List(withQuickSave: true)).mapIdent);
    }

    /// <summary>
    /// These texts steer the test: it looks for "minimised", "pausing", "restored" and "closed" in
    /// them. The second row has none of the last three, so the game is paused and then restarted
    /// without a regular close.
    /// </summary>
    [Theory]
    [InlineData("closed")]
    [InlineData("minimised, and the program dies")]
    [InlineData("minimised, restored and closed")]
    [InlineData("minimised while pausing, restored and closed")]
    public void A_campaign_map_counts_as_won_during_the_final_turns_and_the_menu_reports_the_new_adviser(string window)
    {
        using var game = TestGame.Boot();
        var campaign = new Campaign(Constants.CampaignFilename, Difficulty.Normal);
        Assert.True(campaign.GenerateGauntlets(Campaign.PresetSheet));
        game.Launch(campaign.CreateLaunchData(campaign.gauntlets[0])).Driver.PlaceHeadquarters();
        // Leaves a campaign quick save behind, which the victory has to delete.
        Assert.True(game.PlayTurns(3).QuickSave());
        Win(game);
        // The win is due but the game is not over yet, which is the gap this test is about.
        game.PlayUntil(() => game.World.IsWinDue);

        if (window.StartsWith("minimised"))
        {
            if (window.Contains("pausing"))
                game.World.gameView.settings.Open(); // It is still fading in.
            game.Host.NotifyPaused(true);
        }
        if (window.Contains("restored"))
        {
            game.Host.NotifyPaused(false);
            // Back in the window, the player must find the final screen instead of the settings
            // that were opening when it was minimised.
            var hud = game.PlayFrames(60).World.gameView;
            Assert.Equal((true, false), (hud.gameOverWindow.IsOpen(), hud.settings.IsOpen()));
            Assert.True(game.World.meta.root.Active);
        }
        if (window.EndsWith("closed"))
            Close(game);
        else
            game.Restart();
        // Pausing and closing may both record the win, so the counts of exactly 1 also guard
        // against counting it twice.
        Assert.Equal(1, App.sharedSettings.cloud.games_won);
        Assert.Equal(1, Campaign.LoadFromSave(Constants.CampaignFilename)?.GetNumWon());
        Assert.False(CampaignQuickSave.Exists);
        new MenuPlayer(game.Host).OpenMenu();
        Assert.True(MenuPlayer.Sees("New Advisor unlocked"));
    }

    [Fact]
    public void The_rewards_of_a_victory_are_announced_until_the_player_has_read_them()
    {
        using var game = TestGame.Boot();
        string[] news = ["A map", "A governor", "Cheats"];
        foreach (string unlocked in news)
            App.EnqueueExitData(new ExitData(unlocked, "It is yours.", "OK"));

        new MenuPlayer(game.Host).OpenMenu().Click("OK");
        Close(game);
        new MenuPlayer(game.Host).OpenMenu();
        // The news queued last is shown first. One "OK" has therefore dismissed "Cheats", and the
        // two unread ones must return after the restart.
        Assert.Equal([true, true, false], news.Select(MenuPlayer.Sees));

        new MenuPlayer(game.Host).Click("OK", "OK");
        Close(game);
        new MenuPlayer(game.Host).OpenMenu();
        Assert.DoesNotContain(news, MenuPlayer.Sees);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Closing_the_window_during_a_tutorial_warns_that_its_progress_will_be_lost(bool touch)
    {
        using var game = TestGame
            .Boot(touch: touch)
            .Launch(new LaunchData(Launcher.Khost) { tutorialMode = Tutorial.Mode.Civilian })
            .PlayFrames(30);
        game.Host.RequestClose();
        game.PlayFrames(30);
        Assert.True(MenuPlayer.Sees("Tutorial games cannot be saved. Do you still want to exit the game?"));
        // A request to close only asks; the host quits after the player has clicked "Exit".
        Assert.False(game.Host.IsQuitting);

        new MenuPlayer(game.Host).Click("Exit");
        Assert.True(game.Host.IsQuitting);
    }

    [Fact]
    public void Minimising_the_window_does_not_cut_a_tutorial_short()
    {
        using var game = TestGame
            .Boot()
            .Launch(new LaunchData(Launcher.Khost) { tutorialMode = Tutorial.Mode.Civilian })
            .PlayFrames(30);
        Win(game);
        // Makes the win due at once, without playing the remaining turns. Pausing must then leave
        // the tutorial running.
        game.World.endGameTimer.Restart();
        Assert.True(game.World.IsWinDue);

        game.Host.NotifyPaused(true);
        Assert.False(game.World.IsGameOver);
    }

    static void Win(TestGame game) =>
        game.World.playerScoreCard = new ScoreCard(gameWin: true, game.World.simulation, game.World, turns_to_wait: 2);

    /// <summary>
    /// Sets the quitting flag before the restart, so the game shuts down as if the player had
    /// agreed, without the question that RequestClose can raise.
    /// </summary>
    static void Close(TestGame game)
    {
        game.Host.IsQuitting = true;
        game.Restart();
    }

    static LaunchData Load(string fileName) => new(SavedGames.Open(fileName));
}
