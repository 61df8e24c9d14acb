/*
 * Plays whole matches with two player processes and a hub, from quick match back to the home
 * screen. Both players run one script, and process.Index picks out what differs between them. Each
 * script repeats a cycle: Begin readies a lobby and waits for a running match, AwaitResult plays
 * until there is a score card, and Leave or GoHome walks back through the menus. The lobby that
 * Leave returns is what the next Begin needs for a rematch.
 */
namespace Tarsovin.Match.Tests;

/// <summary>Two real games, from the menu to the end of a match, and to what follows it.</summary>
public class MatchPairTests
{
    [Fact]
    public void Partners_who_win_continue_with_the_next_map_and_one_who_was_left_returns_to_the_menu() =>
        TwoPlayers.Play(static process =>
        {
            // With a target of -1 the region needs no real stabilising, so the victory awaited
            // below comes soon.
            Begin(process, process.JoinByQuickMatch(coop: true)).simulation.stability_target = -1;
            Assert.True(AwaitResult(process).gameWin);
            Assert.Equal(1, Platform.GetStat(TrackedStats.COOP_RANK));

            var world = Begin(process, Leave(process, "Return to Lobby"));
            Assert.Equal(2, world.launchdata.multiplayerMetadata?.campaignStage);

            // Player 0 disappears here, so the disconnection below is what player 1 gets to see.
            if (process.Index == 0)
                process.Crash();
            Assert.True(AwaitResult(process) is { gameWin: false, reason: ScoreCard.CustomReason.PlayerDisconnect });
            GoHome(process);
        });

    [Fact]
    public void A_public_match_changes_both_ranks_once_and_losing_the_hub_ends_the_rematch_without_a_winner() =>
        TwoPlayers.Play(static process =>
        {
            var world = Begin(process, process.JoinByQuickMatch(coop: false));
            Simulator.gameturn = 155;
            // Only player 1 concedes. At turn 155 that costs 50 points and brings the winner 65,
            // so the ranks become 1450 and 1565.
            if (process.Index == 1)
                world.Multiplayer?.ForceGameEndRemote(true);
            var (result, change) = (AwaitResult(process), process.Index == 0 ? 65 : -50);
            Assert.Equal((process.Index == 0, change), (result.gameWin, result.skillChange));

            var lobby = Leave(process, "Return to Lobby").AwaitOtherPlayer();
            Assert.Equal(1500 + change, Platform.GetStat(TrackedStats.VERSUS_RANK));
            Assert.Empty(Platform.OlderStakes);

            Begin(process, lobby);
            process.KillHub();
            Assert.False(AwaitResult(process).gameWin);
            GoHome(process);
        });

    static WorldController Begin(PlayerProcess process, LobbyPlayer lobby)
    {
        lobby.Next().Ready();
        var world = process.Menus.AwaitGame();
        process.Game.PlaceHeadquarters();
        process.Game.PlayUntil("the match to run", () => process.Game.Turn > 2 && world.AreAllHQsPlaced());
        // Keeps one player from going on, for example to concede, before the other one's match is
        // running too.
        process.AwaitOtherAt("a running match");
        return world;
    }

    static ScoreCard AwaitResult(PlayerProcess process)
    {
        // Longer than a game waits for a hub that might still tell how the match ended.
        process.Game.PlayUntil("the end", () => process.Game.World.IsGameOver, seconds: 90);
        return Assert.IsType<ScoreCard>(process.Game.World.playerScoreCard);
    }

    // The menu first shows what a victory has unlocked, or offers the tutorial after a defeat.
    static LobbyPlayer Leave(PlayerProcess process, string way)
    {
        var lobby = new LobbyPlayer(process.Game.Host).Await("the result", () => MenuPlayer.Find("Continue") != null);
        // The result ignores clicks for a moment after it has opened.
        process.Menus.Settle();
        lobby.Click("Continue", way).Await("the menu", () => Scenes.Find<DoZOR3d>() != null);
        // One popup can follow another, so the menu settles before each search, and the loop ends
        // when none is found.
        for (process.Menus.Settle(); Scenes.Find<MenuPopup>() is { } popup; process.Menus.Settle())
            popup.Close();
        return lobby;
    }

    static void GoHome(PlayerProcess process) =>
        Leave(process, "Main Menu").Await("the home screen", () => MenuPlayer.Find("Multiplayer") != null);
}
