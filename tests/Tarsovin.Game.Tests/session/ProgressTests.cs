/*
 * Checks that the player's settings, achievements and hub identity survive damaged, missing or
 * unwritable files, and that closing the window keeps the game. A test stores known values, such
 * as 12 wins, and harms the files in the callback given to Restart, which runs while the game is
 * closed. It then compares what the new start has loaded. The other tests make writing fail by
 * placing directories at the file paths, or check which quick save is left after a restart.
 */
namespace Tarsovin.Game.Tests;

public class ProgressTests
{
    /// <summary>
    /// Each entry turns the good bytes into damaged ones. Truncating keeps about half, in whole
    /// blocks of 16: 100 bytes give 100 / 32 * 16 = 48. Garbling flips the lowest bit of the byte
    /// at index 66, so the file must be longer than 66 bytes to change at all. The reshaped text is
    /// valid JSON with a number for the achievements.
    /// </summary>
    static readonly Dictionary<string, Func<byte[], byte[]>> Damages = new()
    {
        ["truncated"] = bytes => bytes[..(bytes.Length / 32 * 16)],
        ["zeroed"] = bytes => new byte[bytes.Length],
        ["emptied"] = _ => [],
        ["garbled"] = bytes => [.. bytes.Select((value, i) => i == 66 ? (byte)(value ^ 1) : value)],
        ["reshaped"] = _ => """{"achievements": 7}"""u8.ToArray(),
    };

    /// <summary>
    /// Pairs each of the three files with each of the five damages, which gives 15 cases.
    /// </summary>
    public static IEnumerable<object[]> DamagedFiles =>
        from file in new[] { Constants.GameSettingsFile, "platform.json", HubProfile.FileName }
        from damage in Damages.Keys
        select new object[] { file, damage };

    [Theory]
    [MemberData(nameof(DamagedFiles))]
    public void A_damaged_progress_file_is_restored_and_the_player_is_informed_once(string file, string damage)
    {
        using var game = TestGame.Boot();
        string path = Path.Combine(Application.DataFolder, file);
        App.sharedSettings.numberWins = 12;
        App.sharedSettings.Save();
        Platform.ReportAchievement("a_hard_won_achievement");
        SteamManager.Profile.Identities["hub"] = new(7, "secret");
        SteamManager.Profile.Save();
        // An emptied settings file is expected to be restored without these two log entries.
        if (file == Constants.GameSettingsFile && damage != "emptied")
            game.ExpectError("Unable to load settings").ExpectError("line 66 settings");

        foreach (bool isFirstStart in new[] { true, false })
        {
            // The first restart damages the file, the second leaves everything alone. The values
            // must hold both times, but the message may appear only the first time.
            game.Restart(
                isFirstStart ? () => File.WriteAllBytes(path, Damages[damage](File.ReadAllBytes(path))) : null
            );
            new MenuPlayer(game.Host).OpenMenu();

            Assert.Equal(isFirstStart, MenuPlayer.Sees("restored from its last good copy"));
            Assert.Equal(12, App.sharedSettings.numberWins);
            Assert.Equal(["a_hard_won_achievement"], Platform.Achievements);
            Assert.Equal(new(7, "secret"), SteamManager.Profile.Identities["hub"]);
        }
        // The damaged file is kept under another name, and the second start must not add one more.
        Assert.Single(Directory.GetFiles(Application.DataFolder, "*.unreadable*"));
    }

    [Theory]
    [InlineData("\n")]
    [InlineData("\r\n")]
    public void A_player_stays_signed_in_with_the_line_ends_of_any_system(string lineEnd)
    {
        using var game = TestGame.Boot();
        // The spaces in this text all lie between JSON tokens, so replacing them changes the
        // layout but not the meaning. The checksum is added after that, over the text with its
        // final line ends.
        string json = """{ "identities": { "hub": { "id": 7, "token": "secret" } } }""".Replace(" ", lineEnd);

        game.Restart(() =>
            File.WriteAllText(Path.Combine(Application.DataFolder, HubProfile.FileName), Checksum.AddTo(json))
        );

        Assert.Equal(new(7, "secret"), SteamManager.Profile.Identities.GetValueOrDefault("hub"));
    }

    [Fact]
    public void A_missing_progress_file_is_restored_from_its_backup_copy()
    {
        using var game = TestGame.Boot();
        App.sharedSettings.numberWins = 12;
        App.sharedSettings.Save();
        Platform.ReportAchievement("a_hard_won_achievement");

        game.Restart(() =>
        {
            // Just the main files are deleted, so their backup copies are what the next start can
            // fall back on.
            foreach (var file in new[] { Constants.GameSettingsFile, "platform.json" })
                File.Delete(Path.Combine(Application.DataFolder, file));
        });

        Assert.Equal(12, App.sharedSettings.numberWins);
        Assert.Equal(["a_hard_won_achievement"], Platform.Achievements);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Failing_to_save_progress_is_reported_once_and_saving_is_tried_again_after_that_and_at_the_end(
        bool closesMessage
    )
    {
        using var game = TestGame.Boot().ExpectError("line 133").ExpectError("Could not write platform.json");
        var player = new MenuPlayer(game.Host).OpenMenu();
        // Four paths, two files with their spare copies. The query runs anew in each loop but
        // yields the same paths, as it does not look at the disk.
        var files =
            from name in new[] { Constants.GameSettingsFile, "platform.json" }
            from suffix in new[] { "", BaseGameSettings.SpareSuffix }
            select Path.Combine(Application.DataFolder, name + suffix);
        foreach (string file in files)
        {
            File.Delete(file);
            Directory.CreateDirectory(file);
        }
        App.sharedSettings.numberWins = 12;
        for (int attempt = 0; attempt < 2; attempt++)
            Assert.False(Platform.ReportAchievement("a_hard_won_achievement"));
        // Counted after the failed reports, so that the two saves below may add exactly one popup
        // between them.
        int popups = Scenes.FindAll<MenuPopup>().Count;

        App.sharedSettings.Save();
        player.Settle();
        App.sharedSettings.Save();
        player.Settle();

        Assert.True(MenuPlayer.Sees("could not be written"));
        Assert.Equal(popups + 1, Scenes.FindAll<MenuPopup>().Count);

        foreach (string file in files)
            Directory.Delete(file);
        // Closing the message must itself trigger a new attempt, which recreates all four files.
        // In the other case the message stays open, and the restart has to write them while
        // closing.
        if (closesMessage)
        {
            player.Click("OK").Settle();
            Assert.All(files, file => Assert.True(File.Exists(file)));
        }
        game.Restart();
        Assert.Equal(12, App.sharedSettings.numberWins);
        Assert.Equal(["a_hard_won_achievement"], Platform.Achievements);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Closing_the_window_saves_the_game_and_the_desktops_menu_loads_it(bool touch)
    {
        using var game = TestGame.Start(Launcher.FloodPlains, touch: touch).PlayTurns(7);
        int turn = game.Turn;
        App.sharedSettings.firstTimePopupShown = App.sharedSettings.askedToPlayTutorial = true;

        // Marks the host as quitting before the restart, so that the run ends like a closed window
        // and saves the game.
        game.Host.IsQuitting = true;
        // Switching touch off while the game is closed lets the touch case load, in the desktop
        // menu, a save made with the touch interface.
        var player = new MenuPlayer(game.Restart(() => FrontEnd.IsTouch = false).Host).OpenMenu().Click("Load Game");
        Assert.True(MenuPlayer.Sees("Autosave"));
        player.Click(player.Menu.load.loadSavePanel.action);

        Assert.Equal(turn, player.AwaitGame().lastTurnGameSaved);
    }

    [Fact]
    public void Closing_before_there_is_a_game_to_save_keeps_the_previous_quick_save()
    {
        using var game = TestGame.Start(Launcher.FloodPlains).PlayTurns(3);
        game.QuickSave();
        // AzureDam is launched but its headquarters is not placed, so there is no game worth
        // saving yet. Closing now must not replace the FloodPlains quick save.
        game.Launch(new LaunchData(Launcher.AzureDam));

        game.Host.IsQuitting = true;
        game.Restart();

        Assert.Equal(Launcher.FloodPlains, App.GetSavedLauncher(Constants.QuickSaveFilename)?.meta);
    }
}
