/*
 * Drives the ways out of a running game or of the menu while writing fails, and checks the
 * question the player then sees, whether the program quits and what is on disk afterwards. A test
 * sets up a TestGame, then makes writing fail with BreakDisk, or blocks a single file by putting a
 * directory of the same name in its place. It leaves through the host, the menu or the world, and
 * plays some frames so that popups can appear before MenuPlayer looks for them. WrittenCounters
 * reads the counters back from the settings file, so that they can be compared with those in
 * memory.
 */
namespace Tarsovin.Game.Tests;

/// <summary>However the player leaves a game, it is saved, or the player has agreed to lose it.</summary>
public class LeavingTests
{
    /// <summary>
    /// The last two flags choose the exit: a link to another scenario, a signal, or a close request
    /// if both are false. The fourth row leaves byLink false and sets bySignal.
    /// </summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    [InlineData(false, false, true)]
    public void A_game_that_cannot_be_saved_is_left_only_after_a_question(
        bool touch,
        bool byLink,
        bool bySignal = false
    )
    {
        using var game = TestGame.Start(Launcher.FloodPlains, touch: touch).PlayTurns(2).BreakDisk();
        // Kept in a variable because the link case ends this world, and the last assertion has to
        // ask this one, not its successor, whether it exists.
        var world = game.World;
        if (byLink)
            game.ExpectError("already exists").World.LaunchScenario(Scenario.CreateNew("elsewhere"));
        else if (bySignal)
            ProgressAlerts.SaveAndQuit();
        else
            game.Host.RequestClose();
        game.PlayFrames(5);
        // Closing the window again does not skip the question.
        if (!byLink && !bySignal)
            game.Host.RequestClose();
        game.PlayFrames(40);

        Assert.True(MenuPlayer.Sees("Check that there is room on the disk"));
        // While the question is open, nothing has been decided: the program is not quitting and
        // the world is still there.
        Assert.Equal((false, true), (game.Host.IsQuitting, world.Exists()));
        new MenuPlayer(game.Host, touch).Click("Exit");
        // After "Exit" the two cases differ. With a link the old world is gone but the program
        // runs on, (false, false); with a close request or a signal the program quits and the
        // world is not taken down first, (true, true).
        Assert.Equal((!byLink, !byLink), (game.Host.IsQuitting, world.Exists()));
    }

    [Fact]
    public void An_attack_continues_if_the_player_stays_because_the_game_cannot_be_saved()
    {
        using var game = TestGame.Start(Launcher.FloodPlains).PlayTurns(2);
        // OrderBy sorts ascending, so Last picks a zone with the most steps to headquarters.
        var origin = game.World.zones.OrderBy(game.World.StepsToHeadquarters).Last();
        game.World.dotsystem.Add(origin, 6, DotSystem.rebel_pop);
        var attack = game.ForceAttack(origin);
        // Without waiting for the first persons, marching could be 0, and the comparison at the
        // end would also hold for an attack that had been called off.
        game.PlayUntil(() => attack.NumPersons() > 0, seconds: 10);
        int marching = attack.NumPersons();

        game.BreakDisk().Host.RequestClose();
        game.PlayFrames(40);
        new MenuPlayer(game.Host).Click("Cancel");

        Assert.Equal((false, marching), (attack.IsAborting(), attack.NumPersons()));
        Assert.Contains(attack.token, game.World.missions.active);
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(false, true)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void The_menu_is_left_with_unwritten_settings_only_after_a_question(bool touch, bool byButton)
    {
        using var game = TestGame.Boot(touch: touch);
        var player = new MenuPlayer(game.Host, touch).OpenMenu();
        // The disk breaks after the menu has opened, so the failure meets the attempt to write the
        // settings on the way out.
        game.BreakDisk().ExpectError("already exists");
        if (byButton && touch)
            Assert.True(player.TouchMenu.OnBackButton());
        else if (byButton)
            player.Click("Exit");
        // Leaving by button first brings the usual confirmation, which needs a "Yes" before the
        // question about the settings can follow. A close request skips that first step.
        if (byButton)
            player.Settle().Click("Yes");
        else
            game.Host.RequestClose();
        game.PlayFrames(40);

        Assert.True(MenuPlayer.Sees("Do you still want to exit the game?"));
        Assert.False(game.Host.IsQuitting);
        player.Click("Exit");
        Assert.True(game.Host.IsQuitting);
    }

    [Fact]
    public void What_a_game_has_counted_is_written_when_the_player_goes_to_the_menu()
    {
        using var game = TestGame.Start(Launcher.FloodPlains).PlayTurns(3);
        int turns = App.sharedSettings.cloud.turns_played;
        // The file must lag behind the memory at this point. If both already held the same count,
        // the last assertion would pass without anything being written by the way to the menu.
        Assert.NotEqual(turns, WrittenCounters().turns_played);

        App.LoadMenu();
        game.PlayFrames(2);
        Assert.Equal(turns, WrittenCounters().turns_played);
    }

    [Fact]
    public void The_player_is_told_each_time_that_a_minimised_game_could_not_be_saved()
    {
        using var game = TestGame.Start(Launcher.FloodPlains).PlayTurns(2).BreakDisk();
        game.ExpectError("Couldn't list the saved games").ExpectError("already exists");
        var player = new MenuPlayer(game.Host);
        for (int time = 0; time < 2; time++)
        {
            // This pair is one minimise and restore. The save is attempted in between and fails
            // because of the broken disk.
            game.Host.NotifyPaused(true);
            game.Host.NotifyPaused(false);
            game.PlayFrames(40);
            Assert.True(MenuPlayer.Sees("Your progress could not be written"));
            player.Click("OK");
            // The message has to be gone before the second round, or that round would find the old
            // one and prove nothing about being told again.
            Assert.False(MenuPlayer.Sees("Your progress could not be written"));
        }
    }

    [Fact]
    public void Loading_another_game_asks_about_the_running_one_first()
    {
        using var game = TestGame.Start(Launcher.Khost).PlayTurns(2);
        // This leaves a Khost save on the disk, which is the one to be loaded later from within
        // the FloodPlains game.
        game.QuickSave();
        game.Launch(new LaunchData(Launcher.FloodPlains)).Driver.PlaceHeadquarters();
        new MapPlayer(game.PlayTurns(3).Driver).AwaitClearView();
        var player = new MenuPlayer(game.Host).Click("Pause menu and settings", "Load Game");
        var load = ((SettingsScreen3d)game.World.gameView.settings).loadSavePanel.action;

        player.Click(load);
        Assert.True(MenuPlayer.Sees("Would you like to save this game before loading the other one?"));
        // Escape must count as staying: the question closes and FloodPlains is still the running
        // game.
        player.Press(Key.Escape);
        Assert.Equal(Launcher.FloodPlains, game.World.launchdata.meta);

        player.Click(load);
        // The disk breaks between the two clicks, so the list of saves can still be shown but the
        // save chosen in the question fails. That leads to a second question instead of the
        // loading.
        game.BreakDisk();
        player.Click("Save and Load").Settle();
        Assert.True(MenuPlayer.Sees("Do you still want to load the other game?"));
        player.Click("Cancel");
        game.RepairDisk();

        player.Click(load).Click("Save and Load");
        Assert.Equal(Launcher.Khost, player.AwaitGame().launchdata.meta);
        // FloodPlains is now the one saved game, although Khost was loaded by the same click.
        // Saving the running game must therefore not destroy the chosen save before its contents
        // have been read.
        Assert.Equal(Launcher.FloodPlains.ident, Assert.Single(SavedGames.List()).mapIdent);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void After_a_click_leaving_asks_again_even_in_the_turn_of_the_last_save(bool nextSaveFails)
    {
        using var game = TestGame.Start(Launcher.FloodPlains).PlayTurns(2);
        var map = new MapPlayer(game.Driver);
        map.AwaitClearView();
        // The clock stands still from here on, so the save, the click and the leaving all fall in
        // the same turn. A check that compared turn numbers alone would take the game for saved.
        game.World.gameView.clock.OnPause();
        game.QuickSave();

        map.Click(map.OnScreen(game.Home));
        // With the disk broken, the low memory notice leads to an automatic save that fails. This
        // must not hide that the click came after the last good save.
        if (nextSaveFails)
            game.BreakDisk().Host.NotifyMemoryLow();
        // The callback runs once the world may be left. Reaching it here means that no question
        // held the player back, so it fails the test.
        game.World.Leave(() => Assert.Fail("The game is gone."));
        game.PlayFrames(40);

        Assert.True(MenuPlayer.Sees("Would you like to save the game before exiting?"));
    }

    [Fact]
    public void A_paused_game_is_left_without_a_question_if_nothing_has_happened_since_it_was_saved()
    {
        using var game = TestGame.Start(Launcher.FloodPlains).PlayTurns(2);
        new MapPlayer(game.Driver).AwaitClearView();
        game.World.gameView.clock.OnPause();
        game.QuickSave();

        new MenuPlayer(game.Host).Click("Pause menu and settings", "Quit").Settle();

        // No button is clicked after "Quit", so the world can be gone only if no question was
        // waiting for an answer.
        Assert.Null(App.GetWorld());
    }

    [Fact]
    public void A_game_whose_save_was_deleted_is_left_only_after_a_question()
    {
        using var game = TestGame.Start(Launcher.FloodPlains).PlayTurns(2);
        new MapPlayer(game.Driver).AwaitClearView();
        var player = new MenuPlayer(game.Host).Click("Pause menu and settings", "Save Game");
        player.Click(((SettingsScreen3d)game.World.gameView.settings).loadSavePanel.action);

        // The game was saved in this very state, but "Delete" removes that save again. A
        // remembered "already saved" must not outlive the file it refers to.
        player.Click("Delete", "Back", "Quit").Settle();

        Assert.True(MenuPlayer.Sees("Would you like to save the game before exiting?"));
    }

    [Fact]
    public void A_failed_automatic_save_does_not_count_as_the_save_of_this_turn()
    {
        using var game = TestGame.Start(Launcher.FloodPlains).BreakDisk();
        // The failure has to happen in turn 0, before any turn has been played. If the failed save
        // noted turn 0 as saved, Leave would go straight to its callback.
        Assert.Equal(0, game.Turn);
        game.Host.NotifyMemoryLow();
        game.World.Leave(() => Assert.Fail("The game is gone."));
        game.PlayFrames(40);

        Assert.True(MenuPlayer.Sees("Would you like to save the game before exiting?"));
    }

    [Fact]
    public void A_won_regions_quick_save_stays_until_its_campaign_is_written()
    {
        using var game = TestGame.Boot().ExpectError("Unable to write file");
        var campaign = new Campaign(Constants.CampaignFilename, Difficulty.Normal);
        Assert.True(campaign.GenerateGauntlets(Campaign.PresetSheet));
        game.Launch(campaign.CreateLaunchData(campaign.gauntlets[0])).Driver.PlaceHeadquarters();
        Assert.True(game.PlayTurns(2).QuickSave());
        string file = Path.Combine(Constants.SaveLocation, Constants.CampaignFilename);
        File.Delete(file);
        // A directory at the path of the campaign file makes writing that one file fail, while the
        // quick save beside it can still be reached.
        Directory.CreateDirectory(file);

        // The score card carries the result, so it has to be in place before EndGame is called.
        game.World.playerScoreCard = new ScoreCard(gameWin: true, game.World.simulation, game.World);
        game.World.EndGame();
        game.PlayFrames(60);
        new MenuPlayer(game.Host).Click("OK");
        game.Host.RequestClose();
        game.PlayFrames(90);
        Assert.Contains("Do you still want to exit", Assert.Single(Scenes.FindAll<MenuPopup>()).description.Text);
        Assert.True(App.HasSavedGame(Constants.QuickSaveCampaignFilename));
        // The quick save file is still on the disk, as the line above shows, but it no longer
        // counts as a game to continue. Otherwise the region just won could be played again.
        Assert.Equal((false, false), (CampaignQuickSave.Exists, game.Host.IsQuitting));
        // The win is found although a directory occupies the path of the campaign file, so the
        // result does not depend on that file alone.
        Assert.Equal(1, Campaign.LoadFromSave(Constants.CampaignFilename)?.GetNumWon());

        // The player chooses the next region before there is room on the disk.
        campaign.SelectGauntlet(campaign.gauntlets[1]);
        Assert.False(CampaignQuickSave.Exists);
        // With the path free again, the close request can write the campaign. The restart then
        // shows what was really stored, since the program starts anew from the disk.
        Directory.Delete(file);
        game.Host.RequestClose();
        game.Restart();
        Assert.False(CampaignQuickSave.Exists);
        Assert.Equal(1, Campaign.LoadFromSave(Constants.CampaignFilename)?.GetNumWon());
    }

    [Fact]
    public void A_won_region_is_counted_in_the_settings_file_before_its_result_appears()
    {
        using var game = TestGame.Boot();
        // New achievements would save the settings too, and so would the search for a hub.
        CampaignPlayer.UnlockModes();
        foreach (var achievement in Achievement.GetAll())
            App.sharedSettings.progress.completedAchievements.Add(achievement.ordinalValue);
        SteamManager.Profile.Address = "127.0.0.1:1";
        var campaign = new Campaign(Constants.CampaignFilename, Difficulty.Normal);
        Assert.True(campaign.GenerateGauntlets(Campaign.PresetSheet));
        game.Launch(campaign.CreateLaunchData(campaign.gauntlets[0])).Driver.PlaceHeadquarters();
        game.PlayTurns(2);
        PendingWork.Flush();

        game.World.playerScoreCard = new ScoreCard(gameWin: true, game.World.simulation, game.World);
        game.World.EndGame();

        // No frames are played after EndGame, so the write must have been started by EndGame
        // itself. WrittenCounters merely flushes it.
        Assert.Equal(1, WrittenCounters().campaign_regions_stabilised);
    }

    [Fact]
    public void A_won_games_quick_save_stays_until_the_settings_contain_the_victory()
    {
        using var game = TestGame.Start(Launcher.FloodPlains).ExpectError("line 133");
        Assert.True(game.PlayTurns(2).QuickSave());
        // Writes still pending from the turns played have to finish before the file is swapped for
        // a directory, so that the failure belongs to the victory.
        PendingWork.Flush();
        string file = Path.Combine(Application.DataFolder, Constants.GameSettingsFile);
        File.Delete(file);
        Directory.CreateDirectory(file);

        game.World.playerScoreCard = new ScoreCard(gameWin: true, game.World.simulation, game.World);
        game.World.EndGame();
        // The settings could not take in the victory, so the quick save has to survive the end of
        // the game.
        Assert.True(App.HasSavedGame(Constants.QuickSaveFilename));
        game.PlayFrames(60);
        Assert.True(MenuPlayer.Sees("Progress not saved"));

        Directory.Delete(file);
        new MenuPlayer(game.Host).Click("OK");
        game.Host.RequestClose();
        // The close request writes the settings now that their path is free, and after that the
        // quick save may go.
        Assert.False(App.HasSavedGame(Constants.QuickSaveFilename));
    }

    [Fact]
    public void A_lost_campaign_that_cannot_be_written_does_not_continue_after_a_restart()
    {
        using var game = TestGame.Boot().ExpectError("Could not save");
        var campaign = new Campaign(Constants.CampaignFilename, Difficulty.Normal);
        Assert.True(campaign.GenerateGauntlets(Campaign.PresetSheet));
        game.Launch(campaign.CreateLaunchData(campaign.gauntlets[0])).Driver.PlaceHeadquarters();
        Assert.True(game.PlayTurns(2).QuickSave());

        // The missing name makes writing the campaign fail while the disk itself still works.
        campaign.campaignName = null!;
        game.World.playerScoreCard = new ScoreCard(gameWin: false, game.World.simulation, game.World);
        game.World.EndGame();

        // The nullable result also fails the assertion if no campaign is found, so the loss must
        // be readable despite the failed write.
        Assert.True(Campaign.LoadFromSave(Constants.CampaignFilename)?.hasLost);
        game.Restart();
        Assert.False(Campaign.HasSavedGame(Constants.CampaignFilename) || CampaignQuickSave.Exists);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_menu_tells_that_a_lost_game_or_region_is_still_not_written(bool isCampaign)
    {
        using var game = TestGame.Boot().ExpectError("line 133");
        App.sharedSettings.askedToPlayTutorialAfterLoss = true;
        // A new achievement in the menu would save the settings too.
        foreach (var achievement in Achievement.GetAll())
            App.sharedSettings.progress.completedAchievements[achievement.ordinalValue] = true;
        var campaign = new Campaign(Constants.CampaignFilename, Difficulty.Normal);
        Assert.True(campaign.GenerateGauntlets(Campaign.PresetSheet));
        game.Launch(isCampaign ? campaign.CreateLaunchData(campaign.gauntlets[0]) : new(Launcher.FloodPlains));
        game.Driver.PlaceHeadquarters();
        game.PlayTurns(2);
        PendingWork.Flush();
        string file = Path.Combine(Application.DataFolder, Constants.GameSettingsFile);
        File.Delete(file);
        Directory.CreateDirectory(file);

        game.World.playerScoreCard = new ScoreCard(gameWin: false, game.World.simulation, game.World);
        game.World.EndGame();
        var player = new MenuPlayer(game.Host).Settle().Click("OK");
        // The message has to wait for the menu. Seen already here, it would make the last
        // assertion meaningless.
        Assert.False(MenuPlayer.Sees("Saved games are not affected"));
        // A lost region takes two steps of "Continue" to reach the menu, a single game "Continue"
        // and then "Main Menu".
        player.Click("Continue", isCampaign ? "Continue" : "Main Menu").Settle().Settle();

        Assert.NotNull(player.Menu);
        Assert.True(MenuPlayer.Sees("Saved games are not affected"));
    }

    /// <summary>
    /// Flushes pending writes first, then builds fresh settings from the file. Reading
    /// App.sharedSettings would show the counters in memory, whether they were written or not.
    /// </summary>
    static CloudSettings WrittenCounters()
    {
        PendingWork.Flush();
        return new GameSettings(DovrexUtils.GetSaveLocationFileStrategy(Constants.GameSettingsFile)).cloud;
    }
}
