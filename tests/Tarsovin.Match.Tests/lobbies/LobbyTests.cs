/*
 * Tests the game's lobby code against a running hub, with a ScriptedPeer as the other player.
 * xUnit creates a new instance for each test but shares the fixture's hub, so Dispose has to empty
 * the lobbies. Meet brings both players together. After that, a test operates the game through
 * player, sends calls through peer, and checks the screens, the settings and peer.Received.
 * Messages need time to travel, so AwaitReplies or Await comes before a check that depends on
 * them.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Reflection;
using System.Threading;
using System.Threading.Tasks;
using Tarsovin.Hub.Protocol;
using static vantor.game.SteamLobbyData;

namespace Tarsovin.Match.Tests;

/// <summary>
/// A real game on a real hub. The other players are simulated. Some lose their connection, are outdated or are hostile.
/// </summary>
public sealed partial class LobbyTests : IClassFixture<LocalHubFixture>, IDisposable
{
    readonly LocalHub hub;
    /// <summary>
    /// Field initialisers run before the constructor body, so the game has already booted when the
    /// constructor signs it in.
    /// </summary>
    readonly TestGame game = TestGame.Boot();
    readonly LobbyPlayer player;
    readonly ScriptedPeer peer;

    public LobbyTests(LocalHubFixture fixture)
    {
        hub = fixture.Hub;
        hub.SignIn("Mira");
        peer = ScriptedPeer.Create(hub, "Tomas");
        new MenuPlayer(game.Host).OpenMenu();
        player = new(game.Host, patience: 20);
    }

    /// <summary>
    /// The menu is looked up at each use. A test that needs the same one after a change of scene
    /// has to keep it in a variable.
    /// </summary>
    DoZOR3d Menu => player.Menu;
    DozorMultiplayerController Pregame => Menu.multiplayer;

    // The next test uses the same hub, and must not find these lobbies.
    public void Dispose()
    {
        foreach (var client in Scenes.FindAll<HubClient>())
        {
            client.Lobbies.LeaveLobby();
            // The answer to Echo shows that the hub has dealt with the departure. This has to
            // happen before the game is disposed, because its connection is needed.
            client.Echo().Wait();
        }
        game.Dispose();
    }

    [Fact]
    public void A_lobby_from_before_a_crash_ends_even_if_the_clock_was_set_back()
    {
        ulong current = peer.Host(isPublic: true).Lobbies.Current;
        // The ids from before a crash can be lower or higher than the present ones.
        (ulong lobby, bool hubFailed)[] cases =
        [
            (LobbyInfo.Marker + 1, true),
            (2 * LobbyInfo.Marker - 1, true),
            (current, false),
        ];
        foreach (var (lobby, hubFailed) in cases)
        {
            LobbyEnd? end = null;
            // The answer arrives in a callback, and Do gives it time to arrive. If end is still
            // null, the comparison below treats it as "the hub did not fail".
            peer.Do(() => peer.Client.Ask(calls => calls.AskWhatEnded(lobby), it => end = it));
            Assert.Equal(hubFailed, end is { HubFailed: true });
        }
    }

    [Fact]
    public void Other_players_cannot_find_or_read_or_enter_or_message_a_private_lobby()
    {
        player.Choose(coop: true).Click("Play with a Friend");
        ulong lobby = Pregame.lobby.currentLobbyID;
        // The three events write into one list, so the comparison checks the results, their order
        // and that there are no others: no lobbies found, no data, no entry.
        List<object> answers = [];
        peer.Lobbies.ListReceived += count => answers.Add(count);
        peer.Lobbies.DataUpdated += (_, success) => answers.Add(success);
        peer.Lobbies.Entered += (result, _) => answers.Add(result);

        peer.Do(peer.Lobbies.RequestLobbyList).Do(() => peer.Lobbies.RequestLobbyData(lobby)).Join(lobby).Leave();
        // The peer is not a member now, so its packet must not reach the game and its change of
        // mode must not be stored.
        peer.Do(() => peer.Client.Send(calls => calls.SendPackets(lobby, [new byte[32]])));
        peer.Do(() => peer.Client.Send(calls => calls.SetLobbyData(lobby, new() { [GAME_MODE_KEY] = "versus" })));
        Assert.Equal([0, false, LobbyResult.Unavailable], answers);
        Assert.Equal(0, Pregame.network.BytesReceived);

        // The invitation opens the private lobby to this player. As a mere member, the peer still
        // cannot change the mode, which stays "coop".
        peer.Do(() => Lobbies.Instance.Invite(peer.Id)).Join(lobby);
        peer.Do(() => peer.Client.Send(calls => calls.SetLobbyData(lobby, new() { [GAME_MODE_KEY] = "versus" })));
        peer.Do(() => peer.Lobbies.RequestLobbyData(lobby));
        Assert.Equal("coop", peer.Lobbies.GetLobbyData(lobby, GAME_MODE_KEY));
        Assert.True(Pregame.HasBothPlayers);
    }

    [Fact]
    public void A_network_session_accepts_only_members_and_delays_throttled_messages_and_can_be_reset()
    {
        Meet(asHost: true);
        var network = Pregame.network;
        Assert.True(network.OnP2PSessionRequest(peer.Id));
        // Both parts have to be false: a stranger is refused, and the refusal does not put the
        // network into a transition.
        Assert.False(network.OnP2PSessionRequest(peer.Id + 1) || network.isTransitionState);
        // The error has to be announced before it is caused.
        game.ExpectError("Failed P2P request: timeout");
        SteamNetworkManager.OnP2PSessionFail("timeout");

        var late = new VantorPacket(VantorPacket.Target.Player, "Late", []);
        float queuedAt = Time.Real;
        // The packet goes straight into the throttler's queue, so it is encrypted here with the
        // cipher that the peer reads with.
        SteamNetworkThrottler.sharedInstance.EnqueueSend(peer.Id, peer.Cipher.Encrypt(late.contents));
        while (!peer.Received.Exists(packet => packet.receiverName == "Late") && Time.Real < queuedAt + 10)
            peer.AwaitReplies();
        // At least one second proves that the message was delayed. At most nine proves that it
        // arrived, because the loop above gives up after ten.
        Assert.InRange(Time.Real - queuedAt, 1, 9);

        var other = network.GetOtherPlayer();
        // If there is no other player, the comparison of the two null values is false, so this
        // line also checks that one exists.
        Assert.True(other?.avatarLarge.Width > other?.avatar.Width);
        // The reset also takes the game out of the lobby, which leaves the peer as its single
        // member.
        network.ResetAndWipeNetwork(reinitialise: true);
        Assert.Equal(
            (true, 0, 1),
            (network.initialized, network.connectedPlayers.Count, peer.AwaitReplies().Members.Count)
        );
    }

    [Fact]
    public void Messages_that_are_sent_while_the_host_leaves_are_not_considered_tampering()
    {
        Meet(asHost: false);
        var network = Pregame.network;
        // While the network is disabled, the game does not process the host's departure. It
        // therefore sends its message to a host who has already gone.
        network.Enabled = false;
        peer.Leave();
        network.SendEmpty(VantorPacket.Target.AllPlayers);
        network.Enabled = true;
        peer.AwaitReplies();

        Assert.Null(network.GetOtherPlayer());
        Assert.False(network.hasDetectedModifiedPacket);
    }

    [Fact]
    public void The_hub_continues_to_work_after_invalid_data()
    {
        Meet(asHost: true);
        ulong lobby = peer.Lobbies.Current;
        // This is the count after the meeting. It has to be the same after the invalid calls,
        // which shows that none of their packets was passed on.
        long received = Pregame.network.BytesReceived;

        peer.Client.Send(calls => calls.SendPackets(lobby, null!));
        peer.Client.Send(calls => calls.SendPackets(lobby, [null!]));
        // One byte more than the hub permits.
        peer.Client.Send(calls => calls.SendPackets(lobby, [new byte[HubLimits.PacketBytes + 1]]));
        peer.Client.Send(calls => calls.SetLobbyData(lobby, null!));
        peer.Client.Send(calls =>
            calls.RequestLobbyList(0, [null!, new(null!, null!, 0), new("x", null!, LobbyComparison.Near)])
        );
        peer.Client.Send(calls => calls.JoinLobby(0, ulong.MaxValue));
        peer.Client.Send(calls => calls.CreateLobby(0, true));
        peer.Client.Send(calls => calls.InviteToLobby(0));
        // An answer at this point also shows that the hub has kept the peer's connection after all
        // these calls.
        peer.AwaitReplies();
        Assert.Equal(received, Pregame.network.BytesReceived);

        // A normal message has to get through afterwards, and the hub's log must not contain an
        // exception.
        peer.Say("still here");
        Assert.Single(Menu.chatManager.messageHistory);
        Assert.DoesNotContain("Exception", hub.Log);
    }

    [Fact]
    public void A_host_who_publishes_a_bad_mode_and_seed_costs_the_guest_only_those_keys()
    {
        Meet(asHost: false);
        // One error is expected for each of the two bad keys. The valid rank is set last, so it
        // also shows that the keys before it do not stop the reading.
        game.ExpectError("Unable to set gameMode").ExpectError("Unable to set mapSeed");

        foreach (
            var (key, value) in new[] { (GAME_MODE_KEY, "1"), (DovrexLobbyData.MAP_SEED_KEY, ""), (VERSUS_RANK, "7") }
        )
            peer.Lobbies.SetLobbyData(peer.Lobbies.Current, key, value);
        peer.AwaitReplies();

        // With an unreadable mode, the lobby counts neither as co-op nor as versus.
        Assert.Equal(
            (false, false, 7),
            (Pregame.lobby.IsCoopLobby(), Pregame.lobby.IsVersusLobby(), Pregame.lobby.lobbyMetaData?.versusRank)
        );
    }

    [Fact]
    public void A_player_who_is_in_a_lobby_on_another_computer_is_informed()
    {
        // A second client with the same profile plays the part of the other computer and occupies
        // a lobby in the player's name.
        HubClient.Create(HubProfile.Read(Application.DataFolder)).Lobbies.CreateLobby(isPublic: true);
        player.Choose(coop: true);

        // Signing in again does not remove the other computer from its lobby.
        SteamManager.Hub.Close();
        player.Click("Quick Match").Await("the reason", () => MenuPlayer.Sees("on another computer"));
        Assert.Equal(Menu.multiSelectedMode, Menu.Top);
    }

    [Fact]
    public void A_player_who_changes_networks_in_a_lobby_can_search_again_before_the_hub_has_noticed()
    {
        // The game reaches the hub through this small router, so the test can cut the game's side
        // while the hub's side stays open. Port 0 lets the system choose a free port.
        using var router = new TcpListener(IPAddress.Loopback, 0);
        ConcurrentBag<TcpClient> connections = [];
        router.Start();
        _ = Forward();
        // The address has to be changed before the game connects, or the connection would bypass
        // the router.
        SteamManager.Profile.Address = $"{router.LocalEndpoint}";
        player.Choose(coop: true).Click("Quick Match").Await("a lobby", () => Lobbies.Instance.Current != 0);

        // The connections between the router and the hub stay open.
        foreach (var connection in connections)
            connection.Close();
        player.Await("the loss", () => MenuPlayer.Sees("connection to the hub was lost")).Click("Quit");
        // The hub still counts the player as a member of the first lobby, and the new search has
        // to succeed all the same.
        player.Click("Quick Match").Await("a lobby", () => Lobbies.Instance.Current != 0);

        async Task Forward()
        {
            while (true)
            {
                // Each connection of the game gets its own connection to the hub. The two copies,
                // one for each direction, are not awaited, so the loop can accept the next
                // connection at once.
                var (connection, toHub) = (await router.AcceptTcpClientAsync(), new TcpClient());
                connections.Add(connection);
                await toHub.ConnectAsync(IPEndPoint.Parse(hub.Address));
                _ = connection.GetStream().CopyToAsync(toHub.GetStream());
                _ = toHub.GetStream().CopyToAsync(connection.GetStream());
            }
        }
    }

    [Fact]
    public void A_player_who_is_banned_while_searching_is_disconnected_and_learns_why_at_the_next_attempt()
    {
        player.Choose(coop: true).Click("Quick Match").Await("a lobby", () => Lobbies.Instance.Current != 0);
        // The file has one player id on each line. The hub reads it while running, so the test
        // waits up to a minute for the entry in the log.
        File.WriteAllText(Path.Combine(hub.DataFolder, "bans.txt"), $"{Lobbies.LocalUser}\n");
        string notice = $"Shut out: player {Lobbies.LocalUser}";
        Assert.True(SpinWait.SpinUntil(() => hub.Log.Contains(notice), TimeSpan.FromMinutes(1)));

        // The first message just reports a lost connection. The ban is named when the player tries
        // to connect again.
        player.Await("the end of the wait", () => MenuPlayer.Sees("connection to the hub was lost")).Click("Quit");
        player.Click("Quick Match").Await("the reason", () => MenuPlayer.Sees("You have been banned"));
        Assert.Equal(Menu.multiSelectedMode, Menu.Top);
    }

    [Fact]
    public void The_player_who_misses_the_last_free_place_searches_again_and_hosts()
    {
        peer.Host(isPublic: true);
        var quicker = ScriptedPeer.Create(hub, "Quicker");
        player.Choose(coop: true);
        // The delay slows the game's messages, so the quicker player takes the free place after
        // the game has begun its search. It has to be set before the click.
        SteamManager.Hub.Delay = 1;
        player.Click("Quick Match");
        quicker.Join(peer.Lobbies.Current);

        player.Await("a lobby", () => Pregame.network.isHosting);
        // The game is not in this list, because it now hosts a lobby of its own.
        Assert.Equal([peer.Id, quicker.Id], peer.Members);
    }

    [Fact]
    public void A_delayed_list_of_lobbies_does_not_separate_a_versus_host_from_its_guest()
    {
        player.Choose(coop: false).QuickMatch();
        // This rival lobby would suit the game, whose search could therefore move there. It is the
        // temptation that the test needs.
        ScriptedPeer
            .Create(hub, "Other")
            .Host(
                isPublic: true,
                data => (data.gameMode, data.versusRank, data.maxVersusRank) = (NetworkGameMode.versus, 1500, 2000)
            );
        SteamManager.Hub.Delay = 2;
        // The waiting time lets the game ask for lists whose answers are still on their way when
        // the peer joins. The six seconds below let them arrive, and the game must then stay with
        // its guest.
        game.PlayFrames(10 * 60);
        peer.Join(Pregame.lobby.currentLobbyID);
        game.PlayFrames(6 * 60);

        Assert.Equal([Lobbies.LocalUser, peer.Id], peer.Members);
        Assert.True(Pregame.HasBothPlayers);
    }

    [Fact]
    public void Two_players_of_the_top_league_meet_whatever_their_difference_in_rank()
    {
        // The ranks differ by 900, far more than the 200 that a player of rank 1000 accepts at
        // first. A rank of 3100 searches without an upper limit, so 4000 fits at once.
        Platform.SetStat(TrackedStats.VERSUS_RANK, 3100);
        peer.Host(
            isPublic: true,
            data => (data.gameMode, data.versusRank, data.maxVersusRank) = (NetworkGameMode.versus, 4000, 9999999)
        );

        player.Choose(coop: false).QuickMatch().Await("the other", () => Pregame.HasBothPlayers);
    }

    [Theory]
    [InlineData(NetworkGameMode.coop, "Tomas invites you to a co-op game.")]
    [InlineData(NetworkGameMode.versus, "Tomas challenges you to a versus match.")]
    public void An_invitation_names_its_mode_and_the_host_is_informed_if_it_is_declined(
        NetworkGameMode mode,
        string text
    )
    {
        peer.Host(isPublic: false, data => data.gameMode = mode).Do(() => peer.Lobbies.Invite(Lobbies.LocalUser));
        Assert.True(MenuPlayer.Sees(text));

        player.Click("Decline");
        peer.AwaitReplies();
        Assert.Equal(InvitationAnswer.Declined, peer.Lobbies.Invitations[Lobbies.LocalUser]);

        // Now the roles are reversed: the game invites, the peer declines, and the game has to
        // show the answer.
        player.Choose(coop: true).Click("Play with a Friend", "Invite a Friend", "Tomas");
        peer.Do(() => peer.Lobbies.DeclineInvitation(Lobbies.Instance.Current));
        Assert.True(MenuPlayer.Sees("Declined"));
    }

    [Fact]
    public void An_invitation_shortly_after_another_one_also_arrives()
    {
        int heard = 0;
        Lobbies.Instance.Invited += (_, _) => heard++;
        void Invite() => peer.Lobbies.Invite(Lobbies.LocalUser);
        peer.Host(isPublic: false).Do(() => Invite()).Do(() => Invite());

        // The condition calls AwaitReplies itself, so messages can arrive between two checks. The
        // result of the wait is not used, because the assertion below fails if the count is not
        // exactly two.
        SpinWait.SpinUntil(
            () =>
            {
                peer.AwaitReplies();
                return heard == 2;
            },
            TimeSpan.FromSeconds(10)
        );
        Assert.Equal(2, heard);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_invitation_waits_until_the_game_has_ended_and_the_host_is_informed(bool isWithdrawn)
    {
        // The match has to be running before the invitation is sent, so that the host gets the
        // answer Playing.
        game.Launch(new LaunchData(Launcher.FloodPlains));
        peer.Host(isPublic: false).Do(() => peer.Lobbies.Invite(Lobbies.LocalUser));
        Assert.Equal(InvitationAnswer.Playing, peer.Lobbies.Invitations[Lobbies.LocalUser]);

        // When the host leaves, the invitation loses its lobby and must not appear in the menu.
        if (isWithdrawn)
            peer.Leave();
        new MenuPlayer(game.Host).OpenMenu();
        peer.AwaitReplies();
        Assert.Equal(!isWithdrawn, MenuPlayer.Sees("Tomas invites you"));
    }

    [Fact]
    public void An_invitation_disappears_when_both_players_have_met_and_the_next_one_follows_a_declined_one()
    {
        player.Choose(coop: true).Click("Play with a Friend", "Invite a Friend", "Tomas");
        ulong lobby = Lobbies.Instance.Current;
        var other = ScriptedPeer.Create(hub, "Irena");
        // Irena comes first in the array, so her invitation is shown first. Declining it has to
        // bring up the one from Tomas.
        foreach (var host in new[] { other, peer })
            host.Host(isPublic: false, data => data.gameMode = NetworkGameMode.versus)
                .Do(() => host.Lobbies.Invite(Lobbies.LocalUser));
        player.Click("Decline").Await("the next", () => MenuPlayer.Sees("Tomas challenges you"));

        // Tomas accepts the earlier invitation from the game. His own invitation is then
        // pointless, and its window has to close.
        peer.Join(lobby).AwaitReplies();
        game.PlayFrames(60);
        Assert.Null(Scenes.Find<MenuPopup>());
        Assert.Equal([Lobbies.LocalUser, peer.Id], peer.Members);
    }

    [Fact]
    public void News_does_not_cover_a_lobby_and_is_kept_for_later()
    {
        // The news is requested before the invitation, so it could cover the lobby. It has to stay
        // in untoldNews until later.
        DoZOR.ShowNews(new ExitData("New unlocks", "A map", "OK"));
        peer.Host(isPublic: false).Do(() => peer.Lobbies.Invite(Lobbies.LocalUser));
        player.AcceptInvitation().Await("the lobby", () => Menu.Top == Menu.multiGameSetup);
        game.PlayFrames(60);

        Assert.Null(Scenes.Find<MenuPopup>());
        Assert.Single(App.sharedSettings.untoldNews);
    }

    [Theory]
    [InlineData("gone", "no longer open")]
    [InlineData("old", "versions do not match")]
    public void An_invitation_to_a_closed_or_incompatible_lobby_states_the_reason(string trouble, string told)
    {
        // In the "old" case the lobby publishes a version one lower than that of the peer. In the
        // "gone" case the version fits, but the host leaves after the invitation has been sent.
        peer.Host(isPublic: false, data => data.gameVersion -= trouble == "old" ? 1 : 0);
        peer.Do(() => peer.Lobbies.Invite(Lobbies.LocalUser));
        if (trouble == "gone")
            peer.Leave();

        player.AcceptInvitation().Await(told, () => MenuPlayer.Sees(told));
        // One more second shows that the game stays on the home screen and in no lobby after the
        // message.
        game.PlayFrames(60);
        Assert.Equal((Menu.home, 0UL), (Menu.Top, Lobbies.Instance.Current));

        // The next invitation is valid, and the old message must not cover its lobby.
        var other = ScriptedPeer.Create(hub, "Irena");
        other.Host(isPublic: false).Do(() => other.Lobbies.Invite(Lobbies.LocalUser));
        player.AcceptInvitation().Await("the lobby", () => Menu.Top == Menu.multiGameSetup);
        game.PlayFrames(60);
        Assert.False(MenuPlayer.Sees(told));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Different_initiative_sheets_cause_a_warning_for_the_host_and_the_guest(bool asHost)
    {
        Meet(asHost);
        // The game's own hash is sent first, to show that equal sheets cause no warning.
        peer.Send("ValidateInitiativeSheetHash", DozorMultiplayerController.GetLocalInitiativeSheetHash());
        Assert.False(MenuPlayer.Sees("Game versions do not match"));

        peer.Send("ValidateInitiativeSheetHash", "0123");
        Assert.True(MenuPlayer.Sees("Game versions do not match"));
        // The game must also have sent its own hash of 32 characters, so that the other side can
        // make the same comparison.
        Assert.Contains(
            peer.Received,
            packet =>
                packet is { receiverName: "ValidateInitiativeSheetHash", methodParameters: [string { Length: 32 }] }
        );
        // The warning ends the meeting: the game has left, and the peer is alone in the lobby.
        Assert.Equal((Menu.multiSelectedMode, 1), (Menu.Top, peer.Members.Count));
    }

    [Fact]
    public void A_guest_cannot_act_as_the_host_or_select_something_that_does_not_exist()
    {
        Meet(asHost: true);
        var (own, other) = (Pregame.localPlayerDetails, Pregame.opponentPlayerDetails);
        // Puts the choices that a guest might try to change into one text, so that a single
        // comparison before and after finds any difference.
        string Choices() =>
            $"{own.mapIndex} {own.governorIndex} {other.mapIndex} {other.governorIndex} {other.animalIndex} {other.difficulty} {Pregame.operationLeftName}";
        string before = Choices();

        // These are calls that belong to the host: starting the match, assigning the maps, and
        // naming the left half of the operation.
        peer.Send("StartGame")
            .Send("MapSelectionsUpdated", other.mapIndex, own.mapIndex)
            .Send("RecieveOpponentName", true, "Mine");
        // Map 3 does not exist, the second map is already taken by the host, and there is no
        // governor with the index -1.
        peer.Send("RequestMap", peer.Id, 3)
            .Send("RequestMap", peer.Id, own.mapIndex)
            .Send("RequestGovernor", peer.Id, -1);
        peer.Send("RecieveOpponentAnimalIcon", 31)
            .Send("RecieveOpponentDifficulty", 1, 5, 0)
            .Send("RecieveOpponentDifficulty", 4, 0, 0);
        // The 900 digits are more than there are advisers. The surplus has to be ignored, so the
        // number of items equals Staff.Count().
        peer.Send("PersistentLobbyArrival", true, true, 3).Send("RecieveOpponentStaff", new string('1', 900));
        Assert.Equal((before, false), (Choices(), Menu.launcher.isMultiplayer));
        Assert.Empty(App.sharedSettings.coopPairProgress);
        Assert.Equal(Staff.Count(), Pregame.opponentStaff.NumItems);

        // The map indexes 0, 1 and 2 add up to 3, so subtracting the two taken ones leaves the
        // free one. With 0 and 2 taken, it is 1.
        int free = 3 - own.mapIndex - other.mapIndex;
        // The request names the host's id, yet the guest's own map changes, because the sender
        // decides whose choice it is. The name loses its leading space, brackets and braces and is
        // then shortened.
        peer.Send("RequestMap", Lobbies.LocalUser, free)
            .Send("RecieveOpponentName", false, " <b>{0}" + new string('x', 40));
        Assert.Equal((free, "b0xxxxxxxxxxxxxx"), (other.mapIndex, Pregame.operationRightName));
    }

    [Fact]
    public void A_guest_who_is_selecting_advisers_joins_the_match_and_keeps_its_first_packets()
    {
        Meet(asHost: false);
        player.Click("Next", "Select your Advisors");
        peer.Send("ReceiveNextVote", true);
        // The guest declares itself ready and then opens the advisers again, so the start has to
        // work from that screen too.
        player.Click("Back", "Ready", "Select your Advisors");

        // The start hands over to the match, so the menu is kept for the checks below.
        var menu = Menu;
        // Both packets are posted without a pause, so the second is already waiting when the first
        // one starts the match.
        foreach (string call in new[] { "StartGame", "ForTheMatch" })
            peer.Post(peer.Cipher.Encrypt(new VantorPacket(VantorPacket.Target.Player, call, []).contents));
        peer.AwaitReplies();

        Assert.Equal((menu.preloader, peer.Lobbies.Current), (menu.Top, menu.launcher.lobbyID));
        Assert.Equal(1, menu.launcher.meta.gamesStarted);
        // The lobby must stop reading after StartGame. The second packet is still in the queue,
        // where the match can read it.
        Assert.True(Lobbies.Instance.ReadP2PPacket(out var waiting, out _));
        Assert.Equal("ForTheMatch", new VantorPacket(peer.Cipher.Decrypt(waiting) ?? []).receiverName);
    }

    [Fact]
    public void A_player_who_returns_to_the_advisers_is_no_longer_ready()
    {
        Meet(asHost: true);
        player.Click("Next");
        // The partner has voted and is ready, so the player's own state is the one that decides
        // about the start.
        peer.Send("ReceiveNextVote", true).Send("OpponentReadyStateChange", true);

        player.Click("Ready", "Select your Advisors");
        peer.AwaitReplies();

        Assert.False(Pregame.localPlayerDetails.isReady);
        // Earlier changes do not matter. The last two must be "ready" and then its withdrawal.
        Assert.Equal(
            [true, false],
            peer.Received.FindAll(it => it.receiverName == "OpponentReadyStateChange")
                .TakeLast(2)
                .Select(it => it.methodParameters[0])
        );
    }

    /// <summary>
    /// Key.None leaves through the button and Escape through the keyboard. Both have to open the
    /// same question.
    /// </summary>
    [Theory]
    [InlineData(Key.None)]
    [InlineData(Key.Escape)]
    public void While_a_player_is_asked_whether_to_leave_the_other_one_cannot_open_the_regions_or_start(Key key)
    {
        App.sharedSettings.coopPairProgress.Add(new(peer.Id, playCount: 5, winCount: 5, isPaused: false));
        Meet(asHost: true);
        player.Click("Next");
        AskToLeave();
        // The partner votes while the question is open. The player's own vote was withdrawn when
        // it opened, so the regions stay closed, also after the player decides to stay.
        peer.Send("ReceiveNextVote", true);
        Assert.Equal((Setup, true), (Menu.Top, Menu.disconnectPopup.isOpen));
        player.Click("Stay and Play");
        game.PlayFrames(60);
        Assert.Equal((Setup, false), (Menu.Top, Last("ReceiveNextVote")));

        // The other player had already seen both votes, and their game has moved on.
        AskToLeave();
        // This call moves the game to the regions even without the player's vote, and the question
        // has to close.
        peer.Send("GoNext");
        Assert.Equal((Menu.multiMapSetup, false), (Menu.Top, Menu.disconnectPopup.isOpen));

        player.Click("Ready");
        peer.Send("OpponentReadyStateChange", true);
        AskToLeave();
        Assert.True(MenuPlayer.Sees("It also counts as a loss in your campaign."));
        // Seven seconds pass with the partner ready. The match must not start, because the
        // question has withdrawn the player's own readiness.
        game.PlayFrames(7 * 60);
        Assert.Equal((Menu.multiMapSetup, false), (Menu.Top, Last("OpponentReadyStateChange")));

        player.Click("Stay and Play").Click("Ready");
        // Closing the window has to ask the same question as leaving does, and the game must not
        // quit before it is answered.
        game.Host.RequestClose();
        Assert.True(MenuPlayer.Sees("It also counts as a loss in your campaign."));
        peer.AwaitReplies();
        Assert.Equal((false, false), (game.Host.IsQuitting, Last("OpponentReadyStateChange")));
        player.Click("Cancel");

        peer.Leave();
        Assert.True(MenuPlayer.Sees("Player Disconnection"));
        Assert.True(MenuPlayer.Sees("Your campaign together goes on from Stage 4."));

        void AskToLeave()
        {
            if (key == Key.None)
                player.Click("Leave Lobby");
            else
                new MenuPlayer(game.Host).Press(key);
            peer.AwaitReplies();
            Assert.True(Menu.disconnectPopup.isOpen);
        }

        // Returns the first parameter of the latest packet with this name, or null if none was
        // received. Null does not equal false, so a withdrawal that was never sent fails the
        // comparison.
        object? Last(string method) =>
            peer.Received.FindLast(packet => packet.receiverName == method)?.methodParameters[0];
    }

    [Fact]
    public void A_player_cannot_chat_in_another_ones_name_or_with_markup()
    {
        Meet(asHost: true);
        // The message claims to come from the host and contains markup and too much text. It is
        // stored under the peer's id, without the brackets, and cut to 250 characters: 8 of
        // "size=900" and 242 letters.
        peer.Send("ChatMessageRecieve", Lobbies.LocalUser, 0, new[] { "<size=900>" + new string('a', 300) });
        // None of these kinds may be accepted from another player, because just one line is
        // expected in the history.
        foreach (int kind in new[] { 8, 15, 16, -1 })
            peer.Send("ChatMessageRecieve", peer.Id, kind, new[] { "one text" });
        // After muting, the next message leaves no line, and the peer is informed by a chat packet
        // with 1 as its second parameter.
        player.Click("Mute or unmute chat");
        peer.Say("unheard");

        var line = Assert.Single(Menu.chatManager.messageHistory);
        Assert.Equal((peer.Id, "size=900" + new string('a', 242)), (line.ID, line.messages[0]));
        Assert.Contains(
            peer.Received,
            packet => packet is { receiverName: "ChatMessageRecieve", methodParameters: [_, 1, _] }
        );
    }

    /// <summary>
    /// The stored progress has 3 victories. Five in 5 matches is valid and higher, so it replaces
    /// them. Two is lower, 10 exceeds the nine stages, and -1 matches is impossible, so 3 stays.
    /// </summary>
    [Theory]
    [InlineData(5, 5, 5)]
    [InlineData(2, 9, 3)]
    [InlineData(10, 20, 3)]
    [InlineData(5, -1, 3)]
    public void The_campaign_data_with_more_victories_is_kept_if_it_is_valid(int theirWins, int theirPlays, int kept)
    {
        App.sharedSettings.coopPairProgress.Add(new(peer.Id, playCount: 5, winCount: 3, isPaused: false));
        Meet(asHost: false);

        peer.Send("ReceiveCampaignSyncRequest", Lobbies.LocalUser, theirWins, theirPlays, false, new int[9]);

        Assert.Equal(kept, App.sharedSettings.coopPairProgress.Single().winCount);
        // The answer has to contain the kept number, so that both players continue with the same
        // progress.
        Assert.Equal(
            kept,
            peer.Received.Single(packet => packet.receiverName == "ReceiveCampaignSyncResponse").methodParameters[1]
        );
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Random_bytes_and_calls_do_not_crash_the_game_and_tampering_is_reported_once(bool asHost)
    {
        Meet(asHost);
        // The fixed seed gives the same sequence in each run, so a failure can be repeated.
        var random = new Random(5);
        foreach (string error in new[] { "Tried to decoded", "Unexpected hash", "A coop campaign doesn't exist" })
            game.ExpectError(error);
        // The result of decrypting random bytes depends on the players' ids, so also send a call that is certainly
        // malformed.
        peer.Post(peer.Cipher.Encrypt([(byte)VantorPacket.PacketType.METHOD, .. Enumerable.Repeat((byte)0xFF, 63)]));
        // Even rounds send a multiple of 16 bytes, from 16 to 304. Odd rounds send from 1 to 98
        // bytes, so that both regular and irregular lengths occur.
        for (int i = 0; i < 300; i++)
            peer.Post([
                .. Enumerable
                    .Range(0, i % 2 == 0 ? 16 * random.Next(1, 20) : random.Next(1, 99))
                    .Select(_ => (byte)random.Next()),
            ]);
        peer.AwaitReplies().AwaitReplies();
        // The game has received hundreds of malformed packets by now but may report tampering to
        // the other player just once.
        Assert.Single(peer.Received, packet => packet.receiverName == "OtherPlayerDetectedModifiedPacket");

        // The dispatcher accepts calls with valid types. If a receiver then throws an exception, it is logged as an
        // error.
        var calls = Pregame
            .network.receivers.Concat(Pregame.NonMonoReceivers().OfType<object>())
            .SelectMany(receiver => receiver.GetType().GetMethods())
            .Where(method =>
                method.IsDefined(typeof(NetworkReceiver))
                && method.Name is not ("StartGame" or "ValidateInitiativeSheetHash")
            )
            .ToList();
        // StartGame and ValidateInitiativeSheetHash are left out of the calls, because they can
        // end the lobby and with it the test. The others get random values of the right types.
        for (int i = 0; i < 1500; i++)
        {
            var call = calls[random.Next(calls.Count)];
            object[] values = [.. call.GetParameters().Select(parameter => Any(parameter.ParameterType))];
            peer.Post(peer.Cipher.Encrypt(new VantorPacket(VantorPacket.Target.Player, call.Name, values).contents));
        }
        // The repeated waiting gives the game time to work through the backlog. The last chat line
        // then proves that it still handles messages.
        peer.AwaitReplies().AwaitReplies().AwaitReplies().AwaitReplies().AwaitReplies().Say("the end");
        Assert.Equal("the end", Menu.chatManager.messageHistory[^1].messages[0]);

        // Makes a value of the requested type, with a preference for values near the limits. Texts
        // have up to 59 characters, including markup. Arrays are empty or hold nine numbers from
        // -1 to 3. Any other type gets an integer, usually from -1 to 9 and one time in eight from
        // almost the whole range.
        object Any(Type type) =>
            type == typeof(bool) ? random.Next(2) == 0
            : type == typeof(ulong) ? Lobbies.LocalUser
            : type == typeof(string) ? random.GetString("<>{}01 b/\n", random.Next(60))
            : type == typeof(object[])
                ? Enumerable.Range(0, random.Next(2) * 9).Select(_ => random.Next(-1, 4)).ToArray()
            : (object)(random.Next(8) == 0 ? random.Next(int.MinValue, int.MaxValue) : random.Next(-1, 10));
    }

    /// <summary>
    /// Brings the game and the peer together in a co-op lobby. The order decides who hosts: a lobby
    /// that the peer has opened is found by the quick match, and without one the game opens its
    /// own, which the peer then joins. Introduce comes last, since it needs both players in the
    /// lobby.
    /// </summary>
    void Meet(bool asHost)
    {
        if (!asHost)
            peer.Host(isPublic: true);
        player.Choose(coop: true).QuickMatch();
        if (asHost)
            peer.Join(Pregame.lobby.currentLobbyID);
        peer.AwaitReplies().Introduce(isCoop: true);
    }
}
