/*
 * Creates and enters lobbies and follows who comes and goes. Host, JoinLobby and OnJoinRequested
 * send requests, and the replies arrive in the handlers that InitializeLobbyManager subscribes to
 * the hub's events. A host passes from HostLobby to OnLobbyCreated, a guest from AskToEnter
 * through OnLobbyEntered to EnterAsGuest. The steps hand over through currentLobbyID,
 * lobbyMetaData, playersSteamIDs, State and a few flags, so their order matters. Failures to
 * create or enter a lobby, and bans, end in Fail, which closes the lobby and gives the player a
 * reason.
 */
using Tarsovin.Hub.Protocol;
using static vantor.game.SteamLobbyData;
using NetworkState = vantor.game.SteamNetworkManager.NetworkState;

namespace vantor.game;

// Hosting and joining a lobby, and players who enter or leave it.
public abstract partial class SteamLobbyManager
{
    const string ArrivalSound = "audio/Zone_control_change_Gov-v4";

    static readonly string LobbyIsGone = Locale.T("That lobby is no longer open.");
    static readonly string InLobbyElsewhere = Locale.T("You are already in a lobby on another computer.");

    static readonly string Banned = Locale.T("You have been banned.");

    /// <summary>
    /// Whether the player has accepted an invitation, and will join when the lobby's data has arrived.
    /// </summary>
    bool pendingPrivateData;
    /// <summary>
    /// Set from AskToEnter until the reply reaches OnLobbyEntered, or until Forget. Meanwhile
    /// OnFindLobbies ignores lists of lobbies, so a second join cannot start from a late one.
    /// </summary>
    bool isJoining;
    bool hasReportedDisconnect;

    public void Host(SteamLobbyData data) => Host(LobbyType.FriendsOnly, data);

    public void Host(LobbyType type, SteamLobbyData data)
    {
        // Must precede HostLobby, which derives the lobby's visibility from it through
        // isFriendsOnly.
        lobbyType = type;
        HostLobby(data);
    }

    /// <summary>
    /// Joins a lobby. A host does not leave their own lobby first, because the hub does both in one step. Otherwise,
    /// two hosts who find each other at the same moment would each join a lobby that the other has just left.
    /// </summary>
    /// <param name="fromDesktop">Joins only when the lobby's data arrives. Nothing in the game uses this.</param>
    public void JoinLobby(ulong lobby, bool fromDesktop)
    {
        // Stops only the widening of ranks. The search filters stay, so that OnJoinRefused can
        // search again, and the reply to that search can start the widening anew.
        StopWideningSearch();
        if (State == NetworkState.InGame || !Lobbies.IsLobby(lobby))
            return;
        if (fromDesktop)
            pendingPrivateData = true;
        else if (CheckVersion(lobby))
            AskToEnter(lobby);
    }

    void HostLobby(SteamLobbyData data)
    {
        // A player in a lobby must leave it before hosting another. The call is otherwise ignored,
        // and the data of the current lobby stays.
        if (!SteamManager.Initialized || currentLobbyID != 0)
            return;
        (lobbyMetaData, State) = (data, NetworkState.CreatingLobby);
        Matchmaking.CreateLobby(isPublic: !isFriendsOnly);
        Log.Multiplayer(
            "Attempting to create lobby of type {0} with player ID {1} as Host.",
            lobbyType,
            data.hostPlayerID
        );
    }

    /// <summary>
    /// Compares the published version as text with this game's. With 6 here and "5" there, it
    /// raises onVersionMismatch with "6" and "5", and returns false without asking to enter.
    /// </summary>
    bool CheckVersion(ulong lobby)
    {
        string theirs = Matchmaking.GetLobbyData(lobby, GAME_VERSION_KEY);
        if (theirs == Text(lobbyVersionFilter))
            return true;
        ReportVersionMismatch(Text(lobbyVersionFilter), theirs);
        return false;
    }

    void AskToEnter(ulong lobby)
    {
        isJoining = true;
        Matchmaking.JoinLobby(lobby);
    }

    void Fail(string reason, NetworkState state = NetworkState.Disconnected)
    {
        // CloseLobby does not touch the state but clears the lobby's fields and stops all
        // routines. The new state therefore comes afterwards, and before onLobbyFailed, whose
        // listeners can already read it.
        CloseLobby();
        State = state;
        onLobbyFailed?.Invoke(reason);
    }

    void OnLobbyCreated(LobbyResult result, ulong lobby)
    {
        // The data is null if CloseLobby has run while the request was under way. Fail then leaves
        // the new lobby as well.
        if (result != LobbyResult.Ok || lobbyMetaData is not { } data)
        {
            Fail(result == LobbyResult.Banned ? Banned : InLobbyElsewhere, NetworkState.CreatingFailed);
            return;
        }
        currentLobbyID = lobby;
        // The local player goes in first, which keeps the rule that the first member in the list
        // is the host.
        playersSteamIDs.Add(Lobbies.LocalUser);
        Log.Multiplayer("Successfully created lobby {0} as Host.", lobby);
        (data.hostPlayerID, data.lobbyID) = ($"{Lobbies.LocalUser}", $"{lobby}");
        (data.gameVersion, data.playerCount, data.isPrivate) = (
            lobbyVersionFilter,
            HubLimits.LobbyMembers,
            isFriendsOnly
        );
        // Needs currentLobbyID, and the fields filled in just above: a joining player compares the
        // published gameVersion in CheckVersion.
        SendUpdatedLobbyMetadata();
        onLobbyCreated?.Invoke();
    }

    void OnLobbyInvite(ulong lobby, ulong inviter)
    {
        if (!Lobbies.IsLobby(lobby))
        {
            Log.Multiplayer("Recieved a bad invite from {0}", Lobbies.NameOf(inviter));
            return;
        }
        Log.Multiplayer("Lobby invite from user {0} ({1}) in lobby {2}", Lobbies.NameOf(inviter), inviter, lobby);
        onLobbyInvite?.Invoke(lobby, inviter);
    }

    void OnJoinRequested(ulong lobby)
    {
        if (State == NetworkState.InGame || lobby == currentLobbyID)
            return;
        // Closing comes first because it resets pendingPrivateData through Forget. If the flag
        // were set earlier, OnLobbyDataUpdated would ignore the reply and never join.
        CloseLobby();
        State = NetworkState.JoiningLobby;
        pendingPrivateData = true;
        Matchmaking.RequestLobbyData(lobby);
    }

    void OnLobbyDataUpdated(ulong lobby, bool success)
    {
        if (success && lobby == currentLobbyID)
            ReadLobbyData();
        if (!pendingPrivateData)
            return;
        // Cleared before acting, so that one accepted invitation leads to one attempt, and later
        // data updates only refresh the current lobby.
        pendingPrivateData = false;
        if (!success)
            Fail(LobbyIsGone, NetworkState.JoinFailed);
        else if (State != NetworkState.InGame && CheckVersion(lobby))
        {
            AskToEnter(lobby);
            Log.Multiplayer("Joining lobby {0}", lobby);
        }
    }

    void OnLobbyEntered(LobbyResult result, ulong lobby)
    {
        // Cleared on refusal too, because OnJoinRefused may search again, and OnFindLobbies would
        // drop the reply while this is set.
        isJoining = false;
        if (result != LobbyResult.Ok)
        {
            OnJoinRefused(result);
            return;
        }
        // Set before the checks below, because isHosting and MemberCount both look up the lobby by
        // this ID.
        currentLobbyID = lobby;
        Log.Multiplayer("Player count is {0}", MemberCount);
        State = NetworkState.InLobby;
        if (!isHosting)
        {
            EnterAsGuest(lobby);
            return;
        }
        if (MemberCount < HubLimits.LobbyMembers)
            State = NetworkState.WaitingForPlayers;
        onLobbyDataUpdate?.Invoke(lobby, Lobbies.LocalUser, true);
        Log.Multiplayer("Lobby {0} Entered as Host", lobby);
    }

    void OnJoinRefused(LobbyResult result)
    {
        // Another player has entered this player's own lobby meanwhile.
        if (MemberCount == HubLimits.LobbyMembers)
            return;
        // The first two refusals concern the player, so another lobby would not help. For other
        // results, a quick match tries the next search, and a direct join fails.
        if (result == LobbyResult.AlreadyInLobby)
            Fail(InLobbyElsewhere, NetworkState.JoinFailed);
        else if (result == LobbyResult.Banned)
            Fail(Banned, NetworkState.JoinFailed);
        else if (searchFilters != null)
            SearchAgain();
        else
            Fail(LobbyIsGone, NetworkState.JoinFailed);
    }

    void EnterAsGuest(ulong lobby)
    {
        Log.Multiplayer("Lobby {0} Entered as Guest", lobby);
        SoundController.Play(ArrivalSound, SoundController.Group.ui);
        StopSearching();
        // Replaces the player's own search data with the host's values. TakeTypeFromData relies on
        // this, since it reads isPrivate.
        ReadLobbyData();
        TakeTypeFromData();
        if (MemberCount != HubLimits.LobbyMembers)
        {
            Fail(LobbyIsGone, NetworkState.JoinFailed);
            return;
        }
        ListMembers("Player {0} discovered in lobby {1}");
        CheckBan(playersSteamIDs[0]);
        onLobbyDataUpdate?.Invoke(lobby, Lobbies.LocalUser, true);
        onLobbyJoined?.Invoke(lobby);
    }

    void OnLobbyChatUpdate(ulong lobby, ulong user, MemberChange change)
    {
        // A player only gets a message about themselves when they have lost the connection to the hub.
        if (user == Lobbies.LocalUser)
        {
            OnHubLost();
            return;
        }
        if (lobby != currentLobbyID)
            Log.Warning("Lobby ID on chat update {0} does not match current lobby ID {1}", lobby, currentLobbyID);
        if (!Lobbies.IsLobby(lobby))
            return;
        Log.Multiplayer("Lobby {0} chat update with result {1}", lobby, change);
        if (change == MemberChange.Entered)
            Welcome(user);
        else
        {
            Log.Multiplayer(change == MemberChange.Left ? "Player {0} left the game" : "Player {0} disconnected", user);
            playersSteamIDs.Remove(user);
        }
        // Runs after the list has changed, so listeners find the new player in it, or no longer
        // find the one who left.
        AnnounceMemberChange(user);
        if (change != MemberChange.Entered)
            ReportDisconnect(lostHub: false);
    }

    void Welcome(ulong user)
    {
        playersSteamIDs.Add(user);
        SoundController.Play(ArrivalSound, SoundController.Group.ui);
        SteamManager.Hub.RequestUserStats(user);
        Log.Multiplayer("Player {0} connected", Lobbies.NameOf(user));
        CheckBan(user);
        if (playersSteamIDs.Count != HubLimits.LobbyMembers)
            return;
        State = NetworkState.InLobby;
        StopSearching();
    }

    void OnHubLost()
    {
        StopSearching();
        StopAllRoutines();
        // FindAll returns a separate list, so members can be removed during the loop. The local
        // player stays listed.
        foreach (ulong other in playersSteamIDs.FindAll(member => member != Lobbies.LocalUser))
        {
            playersSteamIDs.Remove(other);
            AnnounceMemberChange(other);
        }
        ReportDisconnect(lostHub: true);
    }

    void AnnounceMemberChange(ulong user)
    {
        onLobbyMessage?.Invoke(currentLobbyID, user);
        onLobbyDataUpdate?.Invoke(currentLobbyID, user, false);
    }

    void ReportDisconnect(bool lostHub)
    {
        // Reports once per lobby, until Forget resets the flag. If the other player leaves and the
        // hub is lost afterwards, only the first is reported, with lostHub false.
        if (hasReportedDisconnect)
            return;
        hasReportedDisconnect = true;
        networkManager.ReportDisconnect(lostHub);
    }

    /// <summary>
    /// Runs as a routine, so closing the lobby cancels a check under way. A failed request closes
    /// the lobby just as a ban does: nobody plays on with an unchecked account.
    /// </summary>
    void CheckBan(ulong user) =>
        StartRoutine(
            BanListRequestHandler.GetBanStatus(
                user,
                banned =>
                {
                    if (banned)
                        Fail(Locale.T("The other player has been banned from this hub."));
                },
                error =>
                {
                    Fail(Locale.T("Unable to validate account permissions. Please try again later."));
                    Log.Exception(new VantorNetworkException(error), "{0}", error);
                }
            )
        );
}
