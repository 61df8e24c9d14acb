/*
 * Checks that settings, progress and unlocks survive a restart and take effect as intended. The
 * usual path is to change App.sharedSettings, restart the TestGame and read the values again,
 * often after changing the live state so that a match can come only from the stored file. Other
 * tests work in memory on high scores, unlock rules, resolutions and merging.
 */
namespace Tarsovin.Game.Tests;

public sealed class GameSettingsTests : IDisposable
{
    /// <summary>
    /// xUnit creates the class anew for each test, so every test boots its own game and Dispose
    /// ends it.
    /// </summary>
    readonly TestGame game = TestGame.Boot();

    /// <summary>
    /// Looks up App.sharedSettings on each use, so a test sees the present object even after a
    /// restart.
    /// </summary>
    static GameSettings Settings => App.sharedSettings;

    public void Dispose() => game.Dispose();

    [Fact]
    public void Settings_of_every_type_are_kept_after_a_restart_and_the_old_setting_for_tips_is_converted()
    {
        Settings.showTips = false;
        Settings.audio.MusicVolume = 0.25f;
        // The largest unsigned 64-bit number would be damaged if the id were stored as a signed or
        // shorter value.
        Settings.coopPairProgress.Add(new(ulong.MaxValue, 4, 2, false));
        Settings.serverMessages = new() { news = [new() { title = "Hello" }] };
        Settings.UpdateScenarioProgress(MetaVariables.OfficialScenario.RedRoute, Difficulty.Brutal);
        Launcher.Herat.bestSpeedrun = 210;
        long id = Settings.cloud.uniqueid;
        ButtonEvent.pause_time.Assign(Key.P, Key.Space);

        // The callback clears the key in memory as part of the restart, so P can return only from
        // the stored settings.
        game.Restart(() => ButtonEvent.pause_time.key = Key.None);

        // Tips were switched off by the old setting. After loading, showTips is true again and
        // tipTier 1 expresses the choice instead.
        Assert.Equal((true, 1, 0.25f), (Settings.showTips, Settings.tipTier, Settings.audio.MusicVolume));
        Assert.Equal((Key.P, Key.Space), (ButtonEvent.pause_time.key, ButtonEvent.pause_time.alternative));
        Assert.Equal(ulong.MaxValue, Settings.coopPairProgress[0].id);
        Assert.Equal([0, 0, -1, -1, -1, -1, -1, -1, -1], Settings.coopPairProgress[0].difficulties);
        Assert.Equal("Hello", Settings.serverMessages?.news[0].title);
        // Brutal counts as 2, and a scenario without a victory gives -1.
        Assert.Equal(2, Settings.CalculateHighestDifficultyForScenario(MetaVariables.OfficialScenario.RedRoute));
        Assert.Equal(-1, Settings.CalculateHighestDifficultyForScenario(MetaVariables.OfficialScenario.Omnigovernor));
        Assert.Equal((210, id), (Launcher.Herat.bestSpeedrun, Settings.cloud.uniqueid));
    }

    [Fact]
    public void An_unreadable_settings_file_is_renamed_before_saving()
    {
        string file = Path.Combine(Constants.SaveLocation, Constants.GameSettingsFile);
        game.ExpectError("Unable to load settings").ExpectError("line 66");

        game.Restart(() => File.WriteAllText(file, "years of progress")).PlayFrames(2);

        // The unreadable content is kept under a numbered name, so the new settings file does not
        // overwrite it.
        Assert.Equal("years of progress", File.ReadAllText(file + ".unreadable1"));
        Assert.True(File.Exists(file));
    }

    /// <summary>
    /// In the first case shadows 0 is valid and kept, and target 4 gives a cap of 10000. In the
    /// second, 9 and -1 are out of range and fall back to 2 and 60.
    /// </summary>
    [Theory]
    [InlineData(0, 4, 0, 10000)]
    [InlineData(9, -1, 2, 60)]
    public void Stored_display_settings_are_applied_and_one_out_of_range_counts_as_its_default(
        int shadows,
        int fpsTarget,
        int shadowsShown,
        int frameCap
    )
    {
        Settings.video = new()
        {
            resolution = "1366x768",
            fullscreen = false,
            qualitylevel = 0,
            vSyncCount = 0,
            antialiasing = 3,
            shadows = shadows,
            fpsTarget = fpsTarget,
        };
        Settings.Save();
        game.Restart();

        GameSettings.Video.ApplyCurrent();

        Assert.Equal((1366, 768, false), (Display.Width, Display.Height, Display.IsFullScreen));
        // The stored antialiasing is a step and not a number of samples: step 3 gives 8.
        Assert.Equal((0, 0, 8), (QualityLevels.Current, Display.VSyncCount, Display.AntiAliasing));
        Assert.Equal((shadowsShown, frameCap), (Display.ShadowQuality, Display.FrameCap));
    }

    [Fact]
    public void The_high_scores_keep_the_best_fifteen_once_each()
    {
        // As 7 and 17 share no factor, n * 7 % 17 yields each score from 1 to 16 once, in mixed
        // order: 7, 14, 4, 11 and so on. The appended 16 is a duplicate. Dropping it and the
        // lowest score leaves the fifteen from 2 to 16.
        foreach (var score in Enumerable.Range(1, 16).Select(n => n * 7 % 17).Append(16))
            Settings.progress.AddHighScore(new("Dawn", "KHOST", score));

        Assert.Equal(Enumerable.Range(2, 15), Settings.progress.highScores.Select(entry => (int)entry.score).Order());
    }

    [Theory]
    [InlineData(4, "")]
    [InlineData(5, "ASADABAD")]
    [InlineData(8, "ASADABAD AZUREDAM OPIUM BLACKGOLD")]
    public void Victories_on_Brutal_unlock_the_special_maps_one_after_the_other(int mapsBeaten, string opened)
    {
        foreach (var map in Launcher.All[..mapsBeaten])
            map.highestCompletedDifficulty = Difficulty.Brutal;

        Assert.Equal(opened, string.Join(" ", UnlockManager.GetBrutalMapUnlocks()));
        // Each beaten map opens the next one, so four victories give the maps at index 1 to 4. The
        // first map is not in the list.
        Assert.Equal(Launcher.All[1..(mapsBeaten + 1)], UnlockManager.GetStandaloneMapUnlocks());
    }

    [Fact]
    public void Cheats_are_unlocked_by_beating_each_standard_map_on_Brutal_with_each_standard_governor_and_the_Warlord()
    {
        void Beat(Launcher map, Partner governor)
        {
            map.highestCompletedDifficulty = Difficulty.Brutal;
            governor.SetHighestForLevel(map, Difficulty.Brutal);
        }
        var standard = Partner.All.Where(it => it.contentTier == ContentTier.Standard && it != Partner.Warlord);
        // Beats every required pair but one: Herat with the Warlord. This shows that a single
        // missing victory is enough to withhold the cheats.
        foreach (var map in Launcher.All[..5])
        foreach (var governor in map == Launcher.Herat ? standard : standard.Append(Partner.Warlord))
            Beat(map, governor);
        Assert.False(UnlockManager.EligibleForCheatsUnlock());

        Beat(Launcher.Herat, Partner.Warlord);
        Assert.True(UnlockManager.EligibleForCheatsUnlock());
    }

    [Fact]
    public void Locking_everything_keeps_only_the_first_map()
    {
        Unlockable[] maps = [Unlockable.FloodPlains, Unlockable.Khost, Unlockable.BlackGoldMap];
        Array.ForEach(maps, map => UnlockManager.MakeAvailable(map));

        UnlockManager.sharedInstance.Lock(Unlockable.Khost);
        // Only Khost was locked; the first map stays available here and even after all unlocks are
        // reset.
        Assert.Equal([true, false, true], maps.Select(UnlockManager.IsAvailable));
        UnlockManager.sharedInstance.ResetAllUnlocks();
        Assert.Equal([true, false, false], maps.Select(UnlockManager.IsAvailable));
    }

    /// <summary>
    /// The first size matches exactly. In 2000x1000 the largest that fits is 1600x900, and 800x600
    /// is smaller than 1280x720, which is then offered as the default.
    /// </summary>
    [Theory]
    [InlineData(1920, 1200, "1920x1200 [16:10]")]
    [InlineData(2000, 1000, "1600x900 [16:9]")]
    [InlineData(800, 600, "1280x720 [16:9]")]
    public void The_offered_resolution_is_the_largest_that_fits_or_the_default(int width, int height, string offered)
    {
        Display.SetMode(width, height, fullScreen: false);
        var best = VantorResolution.AllResolutions[VantorResolution.ResolutionIndexFromScreen()];
        Settings.video.resolution = best.ident;

        Assert.Equal(offered, VantorResolution.GetResolutionFromCurrent().ToString());
    }

    [Fact]
    public void The_touch_window_has_the_same_size_after_a_restart()
    {
        FrontEnd.IsTouch = true;
        Display.SetMode(1000, 500, fullScreen: false);
        GameSettings.Video.SaveWindowSize();
        game.Restart();
        // A different size after the restart makes sure that ApplyCurrent has to restore the saved
        // one.
        Display.SetMode(1600, 900, fullScreen: false);

        GameSettings.Video.ApplyCurrent();
        Assert.Equal(new Vector2(1000, 500), Display.Size);
    }

    [Fact]
    public void A_value_from_the_server_is_kept_if_a_later_update_does_not_contain_it()
    {
        Assert.True(FeatureToggles.sharedInstance.Exists());
        game.PlayFrames(2);
        Assert.Equal(1, FeatureToggles.pushTokenVersion);

        RemoteSettings.Deliver(new() { ["push_token_version"] = 7 }, 200);
        // The empty update must not put the value back to its default of 1, neither at once nor
        // after the restart.
        RemoteSettings.Deliver([], 200);
        game.Restart();
        Assert.Equal(7, FeatureToggles.pushTokenVersion);
    }

    [Fact]
    public void Merging_settings_takes_over_larger_floats_and_nothing_else()
    {
        var other = new GameSettings("other.bin");
        (Settings.audio.MasterVolume, other.audio.MasterVolume) = (0.3f, 0.8f);
        (other.audio.MusicVolume, other.video.shadows) = (0.1f, 3);

        var merged = SettingsMergeTool.Merge(Settings, other);
        // Master volume rises from 0.3 to 0.8. Music volume stays at 1 because 0.1 is smaller, and
        // shadows stay at 2 because they are an integer, although 3 is larger.
        Assert.Equal((0.8f, 1, 2), (merged.audio.MasterVolume, merged.audio.MusicVolume, merged.video.shadows));
    }

    [Fact]
    public void Saving_the_settings_does_not_change_how_a_seeded_game_plays()
    {
        Rand.Default.Seed(3);
        Settings.Save();

        // If saving drew a number from the shared generator, the next one would be the second of
        // the sequence for seed 3 and not the first.
        Assert.Equal(new Rand(3).RandomLong(), Rand.Default.RandomLong());
    }
}
