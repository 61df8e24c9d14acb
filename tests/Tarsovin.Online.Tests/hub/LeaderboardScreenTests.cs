/*
 * Drives the menus of a booted game against a local hub and checks leaderboards, sign-in, news and
 * weekly challenges. xUnit creates the class anew for each test, so each gets its own game and
 * menu player, while the hub comes from the class fixture and keeps what earlier tests have sent
 * to it. Tests act through the menu player, let the game settle or play frames, and then read the
 * screen, the pop-up or the static state of the platform. Since that state is static, the game
 * must be disposed after each test.
 */
using System.Net;
using System.Net.Sockets;
using Tarsovin.Hub.Protocol;
using static vantor.menu.MenuHighScore3d;

namespace Tarsovin.Online.Tests;

public sealed class LeaderboardScreenTests : IClassFixture<LocalHubFixture>, IDisposable
{
    readonly TestGame game = TestGame.Boot();
    readonly LocalHub hub;
    readonly MenuPlayer player;

    public LeaderboardScreenTests(LocalHubFixture fixture)
    {
        hub = fixture.Hub;
        player = new MenuPlayer(game.Host).OpenMenu();
    }

    MenuHighScore3d Screen => player.Menu.highScore;
    /// <summary>
    /// Looks the pop-up up again on each use, so a test that goes on using it also proves that the
    /// dialog is still open.
    /// </summary>
    static SignInPopup Popup => Scenes.Find<SignInPopup>() ?? throw new InvalidOperationException("No pop-up shows.");

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_leaderboard_with_sixty_entries_shows_only_our_own_until_we_sign_in()
    {
        // Uploads 59 rivals with scores from 999 down to 941. Our own 5000 makes sixty entries and
        // takes rank 1.
        for (int i = 1; i < 60; i++)
            hub.UploadScores($"Rival {i}", new BoardScore("scores_khost", 1000 - i, []));
        App.UploadScore(new("", "", 5000), "scores_khost");

        player.Click("Statistics");
        Assert.Equal((1, 5000, true), Screen.lines.Select(it => (it.Rank, it.Score, it.IsOwn)).Single());

        player
            .Click("Sign in")
            .Fill(Popup.playerName, "<b>Mira")
            .Fill(Popup.address, hub.Address)
            .Press(Key.Return)
            .Settle();
        // The angle brackets are dropped from the typed name, so that it can't act as markup in
        // the list.
        Assert.Equal(["bMira", "Rival 1"], Screen.lines.Take(2).Select(it => it.Player.Name));
        Assert.Equal("1 to 25 of 60", Screen.results.Text);
        player.Click(Screen.nextButton);
        // We hold rank 1, so rival n has rank n + 1, and the second page with ranks 26 to 50 shows
        // rivals 25 to 49.
        Assert.Equal(Enumerable.Range(25, 25).Select(i => $"Rival {i}"), Screen.lines.Select(it => it.Player.Name));
        // Only one page is left, so the second key press must not lead past the end.
        player.Press(Key.RightArrow).Press(Key.RightArrow);
        Assert.Equal("51 to 60 of 60", Screen.results.Text);

        Screen.rankingTypeDropdown.Value = 1;
        player.Settle();
        Assert.Equal("bMira", Assert.Single(Screen.lines).Player.Name);
    }

    [Fact]
    public void Tab_moves_between_the_address_and_the_name_and_Escape_closes_the_dialog()
    {
        player.Click("Statistics", "Sign in").Press(Key.Tab);
        Assert.True(Popup.playerName.IsFocused);
        game.Host.Type("Mira");
        Assert.Equal("Mira", Popup.playerName.Text);

        player.Press(Key.Tab);
        Assert.True(Popup.address.IsFocused);

        player.Press(Key.Escape);
        Assert.Null(Scenes.Find<SignInPopup>());
    }

    [Fact]
    public void An_invalid_address_is_explained_and_a_valid_one_loads_the_news()
    {
        File.WriteAllText(
            Path.Combine(hub.DataFolder, "news.json"),
            """{"scrollers": [{"scrollbar": "Games on Friday"}]}"""
        );
        player.Click("Settings", "Sign in");
        (string address, string says)[] mistakes =
        [
            ("", "Type the address"),
            ("two words", "not an address"),
            ("127.0.0.1:1", "Nothing answers"),
            ($"{hub.Address}/elsewhere", "not a Tarsovin hub"),
            ($"https://{hub.Address}", "No secure connection"),
        ];
        foreach (var (address, says) in mistakes)
        {
            // The same dialog is used for each mistake, so a failed attempt must leave it open and
            // the player signed out.
            player.Fill(Popup.address, address).Click(Popup.submit);
            Assert.Contains(says, Popup.fault.Text);
            Assert.False(SteamManager.Initialized);
        }

        player.Fill(Popup.address, hub.Address).Click(Popup.submit).Press(Key.Escape);
        Assert.True(MenuPlayer.Sees("Games on Friday"));

        player.Click("Settings").Click(Scenes.Find<SignInButton>()?.button ?? new());
        player.Fill(Popup.address, "").Click("Sign out");
        Assert.Equal((false, false), (SteamManager.Initialized, SteamManager.Hub.IsConnected));
    }

    [Fact]
    public void The_hub_has_the_same_weekly_challenges_as_a_game_without_it()
    {
        var manager = player.Menu.challengeManager;
        string ThisWeeks()
        {
            // Clearing the old result first makes sure that the challenges come from this request.
            // If none arrive within five frames, the type check fails on null.
            manager.weeklyChallenges = null;
            manager.GetLatestChallengeData(0);
            game.PlayFrames(5);
            var games = Assert.IsType<LaunchData[]>(manager.weeklyChallenges);
            return string.Join(' ', games.Select(it => (it.challenge?.seed, it.meta.ident, it.partner)));
        }
        hub.SignIn("Mira");
        string fromTheHub = ThisWeeks();
        var hubsDate = Assert.NotNull(ChallengeManager.serverDateTime);
        Assert.InRange((DateTime.UtcNow - hubsDate).TotalMinutes, -1, 10);

        SteamManager.SignOut();
        // A single frame as long as the gap to the hub's date moves the game's clock there, so
        // both sides choose challenges for the same moment. The normal frame length is set again
        // afterwards.
        game.Host.FrameSeconds = (hubsDate - Time.UtcNow).TotalSeconds;
        game.PlayFrames(1).Host.FrameSeconds = 1 / 60.0;

        Assert.Equal(fromTheHub, ThisWeeks());
    }

    [Fact]
    public void A_hub_that_does_not_respond_neither_blocks_the_game_nor_loses_a_score()
    {
        // Port 0 lets the system pick a free port. The listener never accepts or replies, so a
        // client can connect but waits for an answer in vain.
        using var silent = new TcpListener(IPAddress.Loopback, 0);
        silent.Start();
        game.Host.WaitsForNetwork = false;
        SteamManager.Profile.Address = $"{silent.LocalEndpoint}";

        App.UploadScore(new("", "", 700), "scores_herat");
        AndroidSync.displayPopups = false;
        AndroidSync.SyncGameFile(upload: false);
        player.OpenMenu().Click("Statistics");
        // The request may still be waiting or have given up by now. Both are fine as long as the
        // menu goes on working.
        Assert.Contains(Screen.state, new[] { State.Downloading, State.Failed });
        Screen.rankingTypeDropdown.Value = 1;
        player.Settle();
        Assert.Equal(700, Assert.Single(Screen.lines).Score);

        // With the listener gone, a new connection is refused instead of left waiting, which gives
        // the message checked below.
        silent.Stop();
        SteamManager.Disconnect();
        game.Host.WaitsForNetwork = true;
        Screen.rankingTypeDropdown.Value = 0;
        player.Settle();
        Assert.True(MenuPlayer.Sees("Nothing answers"));
        // The score must be read back after a restart, so keeping it in memory alone is not
        // enough.
        game.Restart();
        Assert.Equal(700, Platform.BestScore("scores_herat"));
    }
}
