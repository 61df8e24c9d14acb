/*
 * Runs one script for both seats of a pair of players, branching on seat.Index where they must
 * differ. Begin takes a lobby to a running match, AwaitResult plays on to the score card, and
 * Leave goes from the result screen to the menu and hands back a lobby that the next Begin can
 * use. The order matters: a rematch needs the lobby from Leave, which in turn needs a finished
 * match.
 */
namespace Tarsovin.Online.Tests;

/// <summary>Two real games, from the menu to the end of a match, and to what follows it.</summary>
public class MatchPairTests
{
    [Fact]
    public void Partners_who_win_continue_with_the_next_map_and_one_who_was_left_returns_to_the_menu() =>
        TwoPlayers.Play(static seat =>
        {
            Begin(seat, seat.MeetByQuickMatch(coop: true)).simulation.stability_target = -1;
            Assert.True(AwaitResult(seat).gameWin);
            Assert.Equal(1, Platform.GetStat(TrackedStats.COOP_RANK));

            var world = Begin(seat, Leave(seat, "Return to Lobby"));
            Assert.Equal(2, world.launchdata.multiplayerMetadata?.campaignStage);

            // Seat 0 drops out of the second match, so the seat that is left must see a loss with
            // the reason PlayerDisconnect and still find its way home.
            if (seat.Index == 0)
                seat.Die();
            Assert.True(AwaitResult(seat) is { gameWin: false, reason: ScoreCard.CustomReason.PlayerDisconnect });
            GoHome(seat);
        });

    [Fact]
    public void A_public_match_changes_both_ranks_once_and_losing_the_hub_ends_the_rematch_without_a_winner() =>
        TwoPlayers.Play(static seat =>
        {
            var world = Begin(seat, seat.MeetByQuickMatch(coop: false));
            Simulator.gameturn = 155;
            // Only seat 1 ends the match, yet both seats check a result: seat 0 wins and gains 65,
            // seat 1 loses 50.
            if (seat.Index == 1)
                world.Multiplayer?.ForceGameEndRemote(true);
            var (result, change) = (AwaitResult(seat), seat.Index == 0 ? 65 : -50);
            Assert.Equal((seat.Index == 0, change), (result.gameWin, result.skillChange));

            var lobby = Leave(seat, "Return to Lobby").AwaitPartner();
            // From a rank of 1500 this gives 1565 for seat 0 and 1450 for seat 1; a change that
            // was applied twice would give 1630 and 1400.
            Assert.Equal(1500 + change, Platform.GetStat(TrackedStats.VERSUS_RANK));

            Begin(seat, lobby);
            seat.KillHub();
            Assert.False(AwaitResult(seat).gameWin);
            GoHome(seat);
        });

    static WorldController Begin(Seat seat, LobbyPlayer lobby)
    {
        lobby.Next().Ready();
        var world = seat.Menus.AwaitGame();
        seat.Game.PlaceHeadquarters();
        // Turn 3 is the first that satisfies this, and only once all headquarters stand.
        seat.Game.PlayUntil("the match to run", () => seat.Game.Turn > 2 && world.AreAllHQsPlaced());
        seat.Await("a running match");
        return world;
    }

    static ScoreCard AwaitResult(Seat seat)
    {
        seat.Game.PlayUntil("the end", () => seat.Game.World.IsGameOver);
        return Assert.IsType<ScoreCard>(seat.Game.World.playerScoreCard);
    }

    // The menu first shows what a victory has unlocked, or offers the tutorial after a defeat.
    static LobbyPlayer Leave(Seat seat, string way)
    {
        var lobby = new LobbyPlayer(seat.Game.Host).Await("the result", () => MenuPlayer.Find("Continue") != null);
        // The result ignores clicks for a moment after it has opened.
        seat.Menus.Settle();
        lobby.Click("Continue", way).Await("the menu", () => Scenes.Find<DoZOR3d>() != null);
        // Settles before every look, so a popup that appears after another was closed is also
        // found; the loop ends on a settled menu without one.
        for (seat.Menus.Settle(); Scenes.Find<MenuPopup>() is { } popup; seat.Menus.Settle())
            popup.Close();
        return lobby;
    }

    static void GoHome(Seat seat) =>
        Leave(seat, "Main Menu").Await("the home screen", () => MenuPlayer.Find("Multiplayer") != null);
}
