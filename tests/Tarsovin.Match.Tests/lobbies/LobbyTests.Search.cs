/*
 * Runs quick matches in which the game finds no lobby and therefore hosts one, and watches what it
 * publishes and how the search ends. Time passes through PlayFrames at 60 frames a second, so
 * waits are written as seconds times 60. The scripted peer reads the lobby from outside or opens a
 * rival lobby for the game to join.
 */
using static vantor.game.SteamLobbyData;

namespace Tarsovin.Match.Tests;

// Quick matches without an opponent.
public sealed partial class LobbyTests
{
    /// <summary>
    /// Each range holds for two steps. Rank 1000 accepts a difference of 200, then 400, then 600,
    /// and then everyone. Rank 3100 has no upper limit from the start.
    /// </summary>
    [Theory]
    [InlineData(1000, 10, "800-1200 600-1400 400-1600 0-9999999")]
    [InlineData(3100, 15, "2900-9999999 1800-9999999 0-9999999 0-9999999")]
    public void A_versus_host_accepts_a_wider_range_of_ranks_at_every_second_step(
        int rank,
        int stepSeconds,
        string windows
    )
    {
        Platform.SetStat(TrackedStats.VERSUS_RANK, rank);
        player.Choose(coop: false).QuickMatch();
        ulong lobby = Pregame.lobby.currentLobbyID;

        foreach (string window in windows.Split(' '))
        {
            // The data is requested again in each round, because the host has published a new
            // range since the last one.
            peer.Do(() => peer.Lobbies.RequestLobbyData(lobby));
            string Published(string key) => peer.Lobbies.GetLobbyData(lobby, key);
            Assert.Equal(window, $"{Published(MIN_VERSUS_RANK)}-{Published(MAX_VERSUS_RANK)}");
            game.PlayFrames(2 * stepSeconds * 60);
        }
    }

    [Fact]
    public void An_adviser_who_is_hired_during_a_search_stays_when_the_game_joins_a_rivals_lobby()
    {
        player.Choose(coop: false).QuickMatch().Click("Select your Advisors").Click(Menu.staffSelect.buttons[0].toggle);
        player.Click(Menu.staffSelect.selector[0].GetAllInChildren<Button>()[1]);
        // A copy is kept, since the list must be compared after the game has changed lobbies.
        var hired = Menu.launcher.staff.ToList();
        Assert.Single(hired);

        // The rival appears after the hiring, so the game has to give up its own lobby and take
        // the advisers along.
        peer.Host(
            isPublic: true,
            data => (data.gameMode, data.versusRank, data.maxVersusRank) = (NetworkGameMode.versus, 1500, 2000)
        );
        player.Await("the rival", () => Pregame.HasBothPlayers && Menu.multiGameSetup.isOpen);
        peer.AwaitReplies();

        Assert.Equal(hired, App.sharedSettings.multiplayerStaff);
        Assert.Equal(
            DozorMultiplayerController.AsBits(new(hired)),
            peer.Received.Last(packet => packet.receiverName == nameof(Pregame.RecieveOpponentStaff)).methodParameters[
                0
            ]
        );
    }

    [Fact]
    public void A_search_ends_after_its_time_limit_and_returns_to_the_previous_screen()
    {
        (Pregame.lobby.allowTimeout, Pregame.lobby.findGameTimeout) = (true, 5);
        player.Choose(coop: true).QuickMatch();
        // Three seconds are within the limit of five. The next three exceed it.
        game.PlayFrames(3 * 60);
        Assert.Equal(Menu.multiGameSetup, Menu.Top);

        game.PlayFrames(3 * 60);
        Assert.Equal((Menu.multiSelectedMode, 0UL), (Menu.Top, Lobbies.Instance.Current));
        Assert.Equal(SteamNetworkManager.NetworkState.WaitingForPlayersTimeout, Pregame.network.networkState);
    }

    [Fact]
    public void Changing_the_visibility_of_a_lobby_is_published_and_the_lobby_can_still_be_found()
    {
        player.Choose(coop: true).QuickMatch();
        peer.Do(() => Pregame.lobby.ChangeLobbyScope(SteamLobbyManager.LobbyType.FriendsOnly));

        peer.Do(peer.Lobbies.RequestLobbyList);
        Assert.Equal("True", peer.Lobbies.GetLobbyData(peer.Lobbies.GetLobbyByIndex(0), IS_PRIVATE_KEY));
    }
}
