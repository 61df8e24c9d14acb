/*
 * Checks the game's own platform layer: achievements, scores, statistics, remote settings, launch
 * requests and merged progress. Most tests need no hub, because the data is kept locally, and a
 * restart of the game shows what was really saved. Each test boots its own game, since platform
 * and settings are static and would otherwise carry over. Callbacks and requests are delivered
 * while frames are played or menus are opened.
 */
namespace Tarsovin.Online.Tests;

public sealed class PlatformTests : IDisposable
{
    readonly TestGame game = TestGame.Boot();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Each_achievement_keeps_its_bit_in_the_stored_data()
    {
        var all = Achievement.GetAll();

        // The ordinal is the position in the saved data, so it must never shift. The numbers 0 to
        // 88 are used except for 29, which makes 88 achievements.
        Assert.Equal(Enumerable.Range(0, 89).Where(bit => bit != 29), all.Select(it => it.ordinalValue));
        Assert.Equal(825, all.Sum(it => it.points));
        Assert.Equal((17, 39), (all.Count(it => it.multiplayer), all.Count(it => it.blockDuringCampaign)));
    }

    [Fact]
    public void Scores_and_statistics_outlast_a_restart_and_an_unreadable_record_is_kept()
    {
        Platform.ReportScore(new("board", 900, []), Assert.True);
        // A lower score is also confirmed as a success, but the best one remains 900.
        Platform.ReportScore(new("board", 700, []), Assert.True);
        Platform.SetStat(TrackedStats.COOP_RANK, 3);
        game.Restart();
        Assert.Equal((900, 3), (Platform.BestScore("board"), Platform.GetStat(TrackedStats.COOP_RANK)));

        string folder = Application.DataFolder;
        // Leaves a JSON record that breaks off in the middle for the next start to read.
        game.Restart(() => File.WriteAllText(Path.Combine(folder, "platform.json"), "{\"scores\":"));
        // Changes a value so that a new record is written. The broken text must have been set
        // aside by then, or it would be overwritten.
        Platform.SetStat(TrackedStats.COOP_RANK, 1);

        Assert.Equal("{\"scores\":", File.ReadAllText(Assert.Single(Directory.GetFiles(folder, "*.unreadable"))));
    }

    [Fact]
    public void A_leaderboard_accepts_a_score_only_after_it_was_loaded_and_keeps_it_while_offline()
    {
        var board = new SteamLeaderboard(Launcher.Khost.HighScoreIdent, SteamLeaderboard.BoardDataType.MapScore);
        int uploads = 0;
        board.OnUpload = () => uploads++;
        // Uploads 700 as soon as the board is ready. The 900 sent before Init is dropped and not
        // queued, so one upload with 700 is expected.
        board.OnInitalise = () => board.UploadScore(700);

        board.UploadScore(900);
        board.Init();
        game.PlayFrames(3);

        Assert.Equal((1, 700), (uploads, Platform.BestScore(board.ident)));
    }

    [Fact]
    public void An_achievement_that_only_one_of_the_settings_and_the_platform_has_is_copied_to_the_other()
    {
        var completed = App.sharedSettings.progress.completedAchievements;
        // One achievement is known only to the settings and the other only to the platform. The
        // sync has to copy in both directions.
        completed.Add(Achievement.tanks.ordinalValue);
        Platform.ReportAchievement(Achievement.caves.ident);
        new SteamStatSync().SyncAchievements();
        Assert.True(
            completed.Contains(Achievement.caves.ordinalValue) && Platform.IsAchieved(Achievement.tanks.ident) == true
        );
    }

    [Fact]
    public void A_score_without_a_name_is_not_listed()
    {
        var board = new ScoreBoardSync("KHOST", Launcher.Khost.playStoreHighScoreIdent);
        // A name of only a space counts as no name, and not even an empty list is created.
        // "Unknown User" is a name like any other.
        board.CreateEntry(900, " ");
        Assert.Null(board.entries);

        board.CreateEntry(700, "Unknown User");
        Assert.Equal(["Unknown User 700"], board.entries?.Select(entry => $"{entry.operation} {entry.score}"));
    }

    [Fact]
    public void A_setting_from_the_server_is_saved_and_included_in_the_push_token()
    {
        // Read only for its effect: the shared instance has to exist before the settings are
        // delivered.
        _ = FeatureToggles.sharedInstance;
        game.PlayFrames(2);

        RemoteSettings.Deliver(new() { ["push_token_version"] = 7 }, status: 200);
        // An empty reply must not erase the value that came before it.
        RemoteSettings.Deliver([], status: 200);
        game.Restart();

        Assert.Equal(7, new PushToken("token").v);
    }

    [Fact]
    public void A_request_at_launch_gets_one_reply_and_is_sent_only_if_a_hub_is_set()
    {
        // Has to outlive the menu, which is opened several times here.
        var handler = Scenes.KeepAlive(new CountingHandler());
        var player = new MenuPlayer(game.Host).OpenMenu();
        Assert.Equal(0, handler.Answers);

        using var hub = new LocalHub();
        hub.SignIn("Mira");
        player.OpenMenu().OpenMenu();

        Assert.Equal(1, handler.Answers);
        // The menu was opened twice after signing in, but the handler replied once. It must still
        // refer to the menu that is open now.
        Assert.Same(player.Menu, handler.scenarioLauncher);
    }

    [Fact]
    public void Merging_the_progress_of_another_device_loses_nothing()
    {
        var cloud = App.sharedSettings.cloud;
        cloud.games_won = 3;
        cloud.games_lost = 9;
        cloud.best_campaign_time = 500;
        cloud.total_money_spent = 80;
        cloud.unlockables.Add([1, 3]);
        cloud.SetInt("theirs", 2);
        cloud.SetInt("shared", 2);
        cloud.SetInt("slower_speedrun", 120);
        cloud.SetInt("faster_speedrun", 90);
        cloud.SetInt("no_speedrun", -1);
        // Saves this state and serializes it as the other device's progress. After that the
        // settings get a fresh object that plays the local device.
        App.sharedSettings.Save();
        var otherDevice = AndroidSync.SerializeNativeCloud();
        cloud = App.sharedSettings.cloud = new()
        {
            games_won = 5,
            games_lost = 2,
            best_campaign_time = 600,
        };
        cloud.unlockables.Add(0);
        cloud.SetInt("shared", 4);
        foreach (string run in new[] { "slower_speedrun", "faster_speedrun", "no_speedrun" })
            cloud.SetInt(run, 100);

        AndroidSync.DeserializeAndSyncByte(otherDevice);

        // Counters keep the higher value, here 5 wins and 9 losses from different devices, while
        // the campaign time keeps the lower one, 500 instead of 600.
        Assert.Equal(
            (5, 9, 500, 80),
            (cloud.games_won, cloud.games_lost, cloud.best_campaign_time, cloud.total_money_spent)
        );
        Assert.Equal([0, 1, 3], cloud.unlockables);
        Assert.Equal((2, 4), (cloud.GetInt("theirs"), cloud.GetInt("shared")));
        // For speedruns the shorter time wins, so 90 replaces 100 but 120 doesn't. The -1 means no
        // time and must not count as the shortest.
        Assert.Equal(
            (100, 90, 100),
            (cloud.GetInt("slower_speedrun"), cloud.GetInt("faster_speedrun"), cloud.GetInt("no_speedrun"))
        );
    }

    sealed class CountingHandler : SteamLaunchHandler
    {
        public int Answers { get; private set; }

        protected override void Respond() => Answers++;
    }
}
