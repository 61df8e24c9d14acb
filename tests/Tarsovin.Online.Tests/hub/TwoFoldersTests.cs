/*
 * Simulates two computers with one game process by exchanging its data folder for a shelved one
 * during a restart. Both folders use the same hub, and copying the profile file from one to the
 * other makes them the same player. The tests then check how statistics, ranks, stakes and
 * progress are reconciled when either side signs in. A typical test signs in, changes statistics,
 * plays frames so that messages get through, swaps and signs in again. The count of changes stored
 * with the statistics, and the stake of an unfinished match, decide which values survive.
 */
using System.Threading.Tasks;
using Tarsovin.Hub.Protocol;

namespace Tarsovin.Online.Tests;

/// <summary>Two data folders that use the same hub in turn.</summary>
public sealed class TwoFoldersTests(LocalHubFixture fixture) : IClassFixture<LocalHubFixture>, IDisposable
{
    /// <summary>A lobby from before the hub last started. The hub therefore returns the stake of its match.</summary>
    const ulong LostLobby = LobbyInfo.Marker + 1;

    readonly LocalHub hub = fixture.Hub;
    readonly TestGame game = TestGame.Boot();
    /// <summary>
    /// Holds the folder of the computer that isn't in use. SwapFolders creates its content on
    /// demand.
    /// </summary>
    readonly DirectoryInfo shelf = Directory.CreateTempSubdirectory("shelf");

    /// <summary>
    /// Looks the settings up at each use, so it follows a restart instead of holding on to the
    /// settings of the previous folder.
    /// </summary>
    static CloudSettings Cloud => App.sharedSettings.cloud;

    /// <summary>
    /// The game goes first, so nothing runs any more when the shelved folder is deleted.
    /// </summary>
    public void Dispose()
    {
        game.Dispose();
        shelf.Delete(recursive: true);
    }

    /// <summary>
    /// Each folder has its own identity here. The order stays the same on both sides, with the
    /// winner first, and only the mark for the player's own line moves.
    /// </summary>
    [Fact]
    public void Two_computers_each_finish_a_game_and_see_both_names_in_order()
    {
        hub.SignIn("Mira");
        Finish(won: false);
        SwapFolders();
        hub.SignIn("Tomas");
        Finish(won: true);

        Assert.Equal([("Tomas", true), ("Mira", false)], Board());
        SwapFolders();
        Assert.Equal([("Tomas", false), ("Mira", true)], Board());
    }

    [Fact]
    public void Two_computers_with_the_same_identity_end_with_merged_statistics()
    {
        hub.SignIn("Mira");
        string profile = Path.Combine(Application.DataFolder, HubProfile.FileName);
        // The profile file carries the identity. Its bytes are kept in memory because the file
        // itself moves away with the folder.
        var identity = File.ReadAllBytes(profile);
        (Cloud.games_won, Cloud.games_lost) = (5, 1);
        Sync();

        SwapFolders(then: () => File.WriteAllBytes(profile, identity));
        (Cloud.games_won, Cloud.games_lost) = (2, 9);
        Sync();
        // Merging keeps the larger value of each counter: (5, 1) and (2, 9) give (5, 9). The first
        // computer still has (5, 1) after the swap and gets the merged values only when it
        // synchronises.
        Assert.Equal((5, 9), (Cloud.games_won, Cloud.games_lost));

        SwapFolders();
        Assert.Equal((5, 1), (Cloud.games_won, Cloud.games_lost));
        Sync();
        Assert.Equal((5, 9), (Cloud.games_won, Cloud.games_lost));
    }

    /// <summary>
    /// Collected things add up, but the rank follows the latest match even when it falls: 1446,
    /// then 1388, then the default. Each new value is set on one computer and checked on the other.
    /// </summary>
    [Fact]
    public void Signing_in_on_a_second_computer_brings_what_was_won_on_the_first_and_keeps_the_latest_rank()
    {
        var challenge = new Challenge(seed: 300, Difficulty.Normal, isCompleted: false);
        Cloud.unlockables.Add(3);
        Cloud.SetInt(challenge.leaderboardIdent, challenge.seed);
        App.sharedSettings.progress.completedAchievements.Add(Achievement.tanks.ordinalValue);
        App.sharedSettings.progress.highestDifficultyCampaign = Difficulty.Brutal;
        // Played before signing in, so the results exist only in this folder until the hub gets
        // them.
        Play(rank: 1446);
        hub.SignIn("Mira");
        string profile = Path.Combine(Application.DataFolder, HubProfile.FileName);
        var identity = File.ReadAllBytes(profile);
        game.PlayFrames(30);

        SwapFolders(then: () => File.WriteAllBytes(profile, identity));
        Assert.Equal(1446, RankAfterSigningIn());
        Assert.Equal([3], Cloud.unlockables);
        Assert.True(challenge.WasWon);
        Assert.Equal([Achievement.tanks.ordinalValue], App.sharedSettings.progress.completedAchievements);
        Assert.Equal(Difficulty.Brutal, App.sharedSettings.progress.highestDifficultyCampaign);
        Play(rank: 1388);

        SwapFolders();
        Assert.Equal(1388, RankAfterSigningIn());
        Play(rank: TrackedStats.DEFAULT_VERSUS_RANK);

        SwapFolders();
        RankAfterSigningIn();
        // This computer last stored 1388. The default rank must replace it like any other result,
        // and opening the Versus page must not bring the old one back.
        new MenuPlayer(game.Host).OpenMenu().Click("Multiplayer", "Versus");
        Assert.Equal(TrackedStats.DEFAULT_VERSUS_RANK, Platform.GetStat(TrackedStats.VERSUS_RANK));

        static void Play(int rank)
        {
            Platform.SetStat(TrackedStats.VERSUS_BEST_RANK, 1620);
            Platform.SetStat(TrackedStats.VERSUS_RANK, rank);
            Platform.StoreStats();
        }

        int RankAfterSigningIn()
        {
            hub.SignIn("Mira");
            game.PlayFrames(5);
            return Platform.GetStat(TrackedStats.VERSUS_RANK);
        }
    }

    [Fact]
    public void A_computer_that_gets_the_identity_of_another_player_shows_that_players_Skill()
    {
        string profile = Path.Combine(Application.DataFolder, HubProfile.FileName);
        Play(rank: 1947, wins: 3);
        var identity = File.ReadAllBytes(profile);
        SwapFolders();
        // This folder has an identity of its own at first, with a lower rank but more wins. None
        // of that may show once the other player's identity is put in.
        Play(rank: 1100, wins: 5);
        // An unfinished match, whose stake the hub would return
        VersusStake.Replace(lobby: LostLobby, rank: 1100, streak: 0);
        Platform.SetStat(TrackedStats.VERSUS_RANK, 1000);

        // Only the identity changes here while the folder stays, so the statistics and the stake
        // on disk belong to somebody else than the profile.
        game.Restart(() => File.WriteAllBytes(profile, identity));
        AssertRecord(hub);
        SwapFolders();
        AssertRecord(hub);
        // The same player has another identity on another hub.
        using var other = new LocalHub();
        AssertRecord(other);
        AssertRecord(hub);

        // Wins are set one by one because each SetStat counts as a change. Three wins and a rank
        // make four changes, five wins and a rank make six, so the record that must lose has the
        // higher count.
        void Play(int rank, int wins)
        {
            hub.SignIn("Mira");
            game.PlayFrames(30);
            for (int win = 1; win <= wins; win++)
                Platform.SetStat(TrackedStats.VERSUS_WIN_COUNT, win);
            Platform.SetStat(TrackedStats.VERSUS_RANK, rank);
            Platform.StoreStats();
            game.PlayFrames(30);
        }

        void AssertRecord(LocalHub at)
        {
            at.SignIn("Mira");
            game.PlayFrames(30);
            Assert.Equal((1947, 3), Record());
        }
    }

    [Fact]
    public void A_stake_is_returned_even_if_the_hubs_version_does_not_store_it()
    {
        hub.SignIn("Mira");
        game.PlayFrames(30);
        VersusStake.Replace(lobby: LostLobby, rank: 1500, streak: 0);
        Platform.SetStat(TrackedStats.VERSUS_RANK, 1400);
        // Sent straight to the hub, past the local statistics. With 9 changes the hub's version is
        // ahead of the game's, so the game takes over the hub's 1400 and must still add the stake
        // on top.
        SteamManager.Hub.Send(calls =>
            calls.StoreStats(new() { [TrackedStats.VERSUS_RANK] = 1400, [HubLimits.StatisticsChanges] = 9 })
        );
        Platform.SyncStatistics();
        game.PlayFrames(30);

        Assert.Equal(1500, Platform.GetStat(TrackedStats.VERSUS_RANK));
    }

    [Fact]
    public void The_stake_of_a_match_that_the_hub_has_ended_returns_once_on_whichever_computer_signs_in()
    {
        hub.SignIn("Mira");
        string profile = Path.Combine(Application.DataFolder, HubProfile.FileName);
        var identity = File.ReadAllBytes(profile);
        game.PlayFrames(30);
        // The stake holds the values from before the match, and the statistics below are those of
        // a defeat. Returning it must restore the rank and the streak together.
        VersusStake.Replace(lobby: LostLobby, rank: 1700, streak: 4);
        Platform.SetStat(TrackedStats.VERSUS_RANK, 1600);
        Platform.SetStat(TrackedStats.VERSUS_WIN_STREAK, 0);
        Platform.StoreStats();
        game.PlayFrames(30);

        SwapFolders(then: () => File.WriteAllBytes(profile, identity));
        AssertReturned();
        SwapFolders();
        // Before signing in, the first computer still has the defeat. The hub has already returned
        // the stake on the other one, so this one must end with the same 1700 and not with a
        // second refund.
        Assert.Equal(1600, Platform.GetStat(TrackedStats.VERSUS_RANK));
        AssertReturned();

        void AssertReturned()
        {
            hub.SignIn("Mira");
            game.PlayFrames(30);
            Assert.Equal(
                (1700, 4),
                (Platform.GetStat(TrackedStats.VERSUS_RANK), Platform.GetStat(TrackedStats.VERSUS_WIN_STREAK))
            );
        }
    }

    /// <summary>
    /// If the first victory doesn't arrive, both wins start from 1500 and gain 130 each: 1500 + 130
    /// + 130 = 1760. If it arrives, the second computer starts from 1630 and its own win adds 149,
    /// which gives 1779. Either way both computers end with two wins.
    /// </summary>
    [Theory]
    [InlineData(false, 1500, 0, 1760)]
    [InlineData(true, 1630, 1, 1779)]
    public void The_last_result_before_the_program_ends_is_added_once_to_what_is_won_on_another_computer(
        bool arrives,
        int rankElsewhere,
        int winsElsewhere,
        int rank
    )
    {
        // Hides the shared hub of the class, since this test kills its hub in one of the two
        // cases.
        using var hub = new LocalHub();
        hub.SignIn("Mira");
        string profile = Path.Combine(Application.DataFolder, HubProfile.FileName);
        var identity = File.ReadAllBytes(profile);
        VersusStake.Replace(lobby: LostLobby, rank: 1500, streak: 0);
        Platform.SetStat(TrackedStats.VERSUS_RANK, 1400);
        Platform.StoreStats();
        game.PlayFrames(30);
        if (!arrives)
        {
            hub.Kill();
            game.PlayFrames(30);
        }
        // A match that ends with a result first gives up its stake and restores the rank from
        // before it, so that the win is counted from 1500 and not from 1400.
        VersusStake.Forget();
        Platform.SetStat(TrackedStats.VERSUS_RANK, 1500);
        Win();

        // If the hub did not hear of that victory, it returns the stake to the other computer.
        SwapFolders(then: () =>
        {
            File.WriteAllBytes(profile, identity);
            if (!arrives)
                hub.Restart();
        });
        SignIn();
        Assert.Equal((rankElsewhere, winsElsewhere), Record());
        Win();

        // Visits each computer once more. A result that was added again at a later sign-in would
        // raise the rank or the wins above the expected values.
        for (int computer = 0; computer < 2; computer++)
        {
            SwapFolders();
            SignIn();
            Assert.Equal((rank, 2), Record());
        }

        // The program ends before it can read the hub's answer.
        static void Win()
        {
            MultiplayerController.DebugChangeVersusRank(wasWin: true, opponentRank: 1500);
            // Waits for the connection without playing a frame, so the game doesn't get to handle
            // an answer before the next restart.
            Task.WaitAll(SteamManager.Hub.Echo());
        }

        // Opening a page may synchronise again before the first answer has arrived.
        void SignIn()
        {
            hub.SignIn("Mira");
            Platform.SyncWithHub();
            game.PlayFrames(30);
        }
    }

    [Theory]
    [InlineData(false, "The match counts as a defeat, and has cost you 100 Skill.")]
    [InlineData(true, "The match does not count as a defeat, and you have your 100 Skill back.")]
    public void The_next_start_tells_once_what_a_match_has_cost_that_was_interrupted(bool byHub, string message)
    {
        var player = hub.SignIn("Mira");
        var other = hub.AddPlayer("Tomas");
        // Hosts and joins a real match so that the hub knows the lobby and sees the player leave
        // it. A stake on that lobby is lost, whereas one on LostLobby is returned.
        new BareMatch(IsCoop: false).Host(game.Driver, player);
        ulong lobby = player.Lobbies.Current;
        other.Lobbies.JoinLobby(lobby);
        BareMatch.AwaitBoth(game.Driver, other);
        player.Lobbies.LeaveLobby();
        game.PlayFrames(5);
        VersusStake.Replace(byHub ? LostLobby : lobby, rank: 1500, streak: 0);
        Platform.SetStat(TrackedStats.VERSUS_RANK, 1400);

        // The second start must stay silent, and the rank must be the same as after the first, so
        // neither the message nor the refund repeats.
        foreach (bool isTold in new[] { true, false })
        {
            game.Restart();
            var menu = new MenuPlayer(game.Host).OpenMenu();
            hub.SignIn("Mira");
            menu.Settle();
            Assert.Equal(isTold, MenuPlayer.Sees(message));
            Assert.Equal(byHub ? 1500 : 1400, Platform.GetStat(TrackedStats.VERSUS_RANK));
        }
    }

    /// <summary>
    /// The stake is stored on the hub and both folders share an identity, so the second computer
    /// could take the match for its own. It must show the reduced rank without a message.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Only_the_computer_that_played_an_interrupted_match_tells_what_it_has_cost(bool hasResult)
    {
        var player = hub.SignIn("Mira");
        string profile = Path.Combine(Application.DataFolder, HubProfile.FileName);
        var identity = File.ReadAllBytes(profile);
        var other = hub.AddPlayer("Tomas");
        new BareMatch(IsCoop: false).Host(game.Driver, player);
        ulong lobby = player.Lobbies.Current;
        other.Lobbies.JoinLobby(lobby);
        BareMatch.AwaitBoth(game.Driver, other);
        VersusStake.Replace(lobby, rank: 1500, streak: 0);
        Platform.SetStat(TrackedStats.VERSUS_RANK, 1400);
        Platform.StoreStats();
        player.Lobbies.LeaveLobby();
        game.PlayFrames(30);
        if (hasResult)
        {
            // The hub does not hear of this victory before the next start.
            VersusStake.Forget();
            // Not followed by StoreStats, so 1506 exists only in this folder. The other computer
            // therefore sees 1400, and this one must keep its result and has no loss to report.
            Platform.SetStat(TrackedStats.VERSUS_RANK, 1506);
        }

        SwapFolders(then: () => File.WriteAllBytes(profile, identity));
        AssertStart(isTold: false, rank: 1400);
        SwapFolders();
        AssertStart(isTold: !hasResult, rank: hasResult ? 1506 : 1400);
        game.Restart();
        AssertStart(isTold: false, rank: hasResult ? 1506 : 1400);

        // Opens the menu before signing in, so that the message has a page to appear on as soon as
        // the hub has answered.
        void AssertStart(bool isTold, int rank)
        {
            var menu = new MenuPlayer(game.Host).OpenMenu();
            hub.SignIn("Mira");
            menu.Settle();
            Assert.Equal(isTold, MenuPlayer.Sees("has cost you 100 Skill."));
            Assert.Equal(rank, Platform.GetStat(TrackedStats.VERSUS_RANK));
        }
    }

    [Fact]
    public void A_new_computer_does_not_replace_a_record_from_before_its_changes_were_counted()
    {
        hub.SignIn("Mira");
        string profile = Path.Combine(Application.DataFolder, HubProfile.FileName);
        var identity = File.ReadAllBytes(profile);
        Platform.SetStat(TrackedStats.VERSUS_RANK, 1800);
        Platform.SetStat(TrackedStats.VERSUS_WIN_COUNT, 12);
        // SetStat adds 1. The result is 0, as in a record from before changes were counted.
        Platform.SetStat(HubLimits.StatisticsChanges, -1);
        Platform.StoreStats();
        game.PlayFrames(30);

        SwapFolders();
        // Gives the new folder a starting rank before it gets the identity. That rank must not win
        // over the hub's record, even though the record's change count is 0.
        new MenuPlayer(game.Host).OpenMenu().Menu.InitializePlayerVersusRank();
        game.Restart(() => File.WriteAllBytes(profile, identity));
        hub.SignIn("Mira");
        game.PlayFrames(30);
        Assert.Equal((1800, 12), Record());

        SwapFolders();
        hub.SignIn("Mira");
        game.PlayFrames(30);
        Assert.Equal((1800, 12), Record());
    }

    [Fact]
    public void A_match_on_another_computer_changes_the_rank_on_an_open_page_and_both_computers_agree()
    {
        hub.SignIn("Mira");
        var menu = new MenuPlayer(game.Host).OpenMenu();
        // A second client with the same profile plays the part of the other computer, so the game
        // can keep its page open without a swap.
        var elsewhere = HubClient.Create(HubProfile.Read(Application.DataFolder));
        elsewhere.Connect();

        // The hub does not notify the connection that has sent a result, so this simulates a lost notification.
        SendResult(SteamManager.Hub, rank: 1580, changes: 5);
        menu.Click("Multiplayer", "Versus");
        Assert.True(MenuPlayer.Sees("Skill: 1580"));

        // More changes than before, 9 against 5, make this the newer record, and the open page
        // must follow without being opened again.
        SendResult(elsewhere, rank: 1630, changes: 9);
        Assert.True(MenuPlayer.Sees("Skill: 1630"));

        // The hub has the last word if both have changed the statistics equally often.
        SendResult(elsewhere, rank: 1402, changes: 9);
        Assert.True(MenuPlayer.Sees("Skill: 1402"));
        // The sender asks for its statistics as well, because it would otherwise not show that
        // both sides agree on 1402.
        elsewhere.RequestUserStats(elsewhere.LocalId);
        game.PlayFrames(30);
        Assert.Equal(1402, elsewhere.GetUserStat(elsewhere.LocalId, TrackedStats.VERSUS_RANK));

        // Sets the change count by hand, which going through Platform would not allow, since each
        // SetStat there adds to it.
        void SendResult(HubClient sender, int rank, int changes)
        {
            sender.Send(calls =>
                calls.StoreStats(
                    new()
                    {
                        [TrackedStats.VERSUS_RANK] = rank,
                        [TrackedStats.VERSUS_WIN_COUNT] = 1,
                        [HubLimits.StatisticsChanges] = changes,
                    }
                )
            );
            // The hub's message to this game is on its way when the second echo returns.
            Task.WaitAll(sender.Echo());
            Task.WaitAll(SteamManager.Hub.Echo());
            game.PlayFrames(30);
        }
    }

    [Fact]
    public void What_a_game_has_counted_is_sent_when_the_player_returns_to_the_menu()
    {
        hub.SignIn("Mira");
        game.PlayFrames(30);
        // Changed without calling Sync, so opening the menu is the only step here that can send
        // it.
        Cloud.games_won = 7;
        new MenuPlayer(game.Host).OpenMenu();
        game.PlayFrames(30);

        // Clears the local value, so the 7 that comes back must have been stored on the hub.
        Cloud.games_won = 0;
        Sync();
        Assert.Equal(7, Cloud.games_won);
    }

    static (int, int) Record() =>
        (Platform.GetStat(TrackedStats.VERSUS_RANK), Platform.GetStat(TrackedStats.VERSUS_WIN_COUNT));

    /// <summary>
    /// Saves first and then merges with the hub's data. The tests rely on this working in both
    /// directions, even with upload set to false: what one folder has counted must be found by the
    /// other.
    /// </summary>
    void Sync()
    {
        App.sharedSettings.Save();
        AndroidSync.displayPopups = false;
        AndroidSync.SyncGameFile(upload: false);
        game.PlayFrames(30);
    }

    /// <summary>
    /// Ends a game without playing it out by setting a score card directly. The frames after the
    /// end give the result time to reach the hub before a test swaps folders.
    /// </summary>
    void Finish(bool won)
    {
        game.Launch(new LaunchData(Launcher.FloodPlains)).Driver.PlaceHeadquarters();
        var world = game.PlayTurns(2).World;
        Simulator.gameturn = 100;
        world.playerScoreCard = new ScoreCard(won, world.simulation, world, 0, ScoreCard.CustomReason.Debug);
        game.PlayUntil(() => world.IsGameOver, seconds: 30).PlayFrames(90);
    }

    /// <summary>
    /// Returns the lines in the order in which the page shows them, so the tests check the ranking
    /// too. The page is settled a second time because its scores load after it opens.
    /// </summary>
    List<(string, bool)> Board()
    {
        var player = new MenuPlayer(game.Host).OpenMenu().Settle();
        player.Menu.GoForward(player.Menu.highScore);
        return [.. player.Settle().Menu.highScore.lines.Select(line => (line.Player.Name, line.IsOwn))];
    }

    /// <summary>
    /// Moves the active folder to "b", "a" into its place and "b" to "a", since a folder can't be
    /// moved onto an existing one. On the first swap "a" doesn't exist and is created empty, which
    /// stands for a new computer. A second swap brings the first folder back. The moves run inside
    /// the restart, and the optional action follows them, so it writes into the folder that has
    /// just become active.
    /// </summary>
    void SwapFolders(Action? then = null)
    {
        var (active, resting, passing) = (
            Application.DataFolder,
            Path.Combine(shelf.FullName, "a"),
            Path.Combine(shelf.FullName, "b")
        );
        game.Restart(() =>
        {
            Directory.Move(active, passing);
            Directory.Move(Directory.CreateDirectory(resting).FullName, active);
            Directory.Move(passing, resting);
            then?.Invoke();
        });
    }
}
