using Tarsovin.Hub.Protocol;
using static vantor.game.SteamLobbyData;
using NetworkState = vantor.game.SteamNetworkManager.NetworkState;

namespace vantor.game;

/// <summary>
/// Manages the player's lobby within one scene: its members and its data. The lobby itself continues to exist when the
/// scene changes, until it is closed.
/// </summary>
public abstract partial class SteamLobbyManager(SteamNetworkManager networkManager) : Component
{
    /// <summary>
    /// Only games with the same number can play together. Increase it with every change to the messages between
    /// players, or to what both derive from a shared seed, such as the regions of a co-op game.
    /// </summary>
    public const int lobbyVersionFilter = 6;

    public readonly SteamNetworkManager networkManager = networkManager;

    /// <summary>The first one is the host.</summary>
    public readonly List<ulong> playersSteamIDs = [];

    /// <summary>The hub's lobbies; null while this does not listen to their events.</summary>
    Lobbies? platform;

    public enum LobbyType
    {
        FriendsOnly,
        Public,
    }

    /// <summary>Raised after a player has entered or left. The parameters are the lobby and the user.</summary>
    public event Action<ulong, ulong>? onLobbyMessage;

    /// <summary>The parameters are the lobby, the user, and whether to count the players again.</summary>
    public event Action<ulong, ulong, bool>? onLobbyDataUpdate;
    public event Action? onLobbyCreated;
    public event Action? onLobbyUIUpdate;
    public event Action? onLobbyTimeOut;
    public event Action<ulong>? onLobbyJoined;
    public event Action? onLobbyClosed;

    /// <summary>The parameters are this game's version and the other player's.</summary>
    public event Action<string, string>? onVersionMismatch;

    /// <summary>
    /// Raised if the lobby could not be created or entered, or had to be closed. The parameter is a reason for the
    /// player, in English.
    /// </summary>
    public event Action<string>? onLobbyFailed;

    /// <summary>The parameters are the lobby, and the user who has sent the invitation.</summary>
    public event Action<ulong, ulong>? onLobbyInvite;

    /// <summary>0 if the player is in no lobby.</summary>
    public ulong currentLobbyID { get; private set; }
    public SteamLobbyData? lobbyMetaData { get; private set; }
    public LobbyType lobbyType { get; private set; }
    public bool isFriendsOnly => lobbyType == LobbyType.FriendsOnly;
    public IReadOnlyList<ulong> connectedPlayers => playersSteamIDs;
    public ulong hostID => Matchmaking.GetLobbyOwner(currentLobbyID);
    public bool isHosting => currentLobbyID != 0 && hostID == Lobbies.LocalUser;

    static Lobbies Matchmaking => Lobbies.Instance;

    int MemberCount => Matchmaking.GetNumLobbyMembers(currentLobbyID);

    NetworkState State
    {
        get => networkManager.networkState;
        set => networkManager.networkState = value;
    }

    public bool InitializeLobbyManager()
    {
        if (!SteamManager.Initialized)
        {
            Log.Warning("Steam Manager isn't Initialized. Unable to setup SteamLobbyManager");
            return false;
        }
        currentLobbyID = 0;
        StopListening();
        platform = Matchmaking;
        platform.Created += OnLobbyCreated;
        platform.JoinRequested += OnJoinRequested;
        platform.Entered += OnLobbyEntered;
        platform.MemberChanged += OnLobbyChatUpdate;
        platform.Invited += OnLobbyInvite;
        platform.DataUpdated += OnLobbyDataUpdated;
        platform.ListReceived += OnFindLobbies;
        return true;
    }

    /// <summary>Resets this object without leaving the lobby or notifying anyone.</summary>
    public void ResetAndWipeLobby()
    {
        StopListening();
        Forget();
        lobbyType = LobbyType.FriendsOnly;
    }

    public void CloseLobby()
    {
        Matchmaking.LeaveLobby();
        if (currentLobbyID != 0)
            Log.Multiplayer("Disconnected from lobby {0}", currentLobbyID);
        Forget();
        StopAllRoutines();
        onLobbyClosed?.Invoke();
        onLobbyUIUpdate?.Invoke();
    }

    public bool IsCoopLobby() => HasMode(NetworkGameMode.coop, "No valid lobby instance when IsCoopLobby called.");

    public bool IsVersusLobby() =>
        HasMode(NetworkGameMode.versus, "No valid lobby instance when IsVersusLobby called.");

    public bool IsUserInLobby(ulong user)
    {
        bool isListed = Matchmaking.GetLobbyMembers(currentLobbyID).Contains(user);
        bool isKnown = playersSteamIDs.Contains(user);
        if (isListed != isKnown)
            Log.Warning("Steam ID {0} local and steam user found mismatch", user);
        return isListed && isKnown;
    }

    /// <summary>Changes the type in the lobby's data. It does not change who can find and enter the lobby.</summary>
    public void ChangeLobbyScope(LobbyType type)
    {
        Log.Multiplayer("Lobby type changed to {0}. Refreshing lobby.", type);
        if (type == lobbyType)
            return;
        lobbyType = type;
        if (!Lobbies.IsLobby(currentLobbyID))
            return;
        lobbyMetaData?.isPrivate = isFriendsOnly;
        SendUpdatedLobbyMetadata();
    }

    public void SendUpdatedLobbyMetadata()
    {
        foreach (var (key, value) in lobbyMetaData?.GetLobbyData() ?? [])
        {
            Matchmaking.SetLobbyData(currentLobbyID, key, value);
            Log.Multiplayer("Setting lobby key {0} to value {1}", key, value);
        }
    }

    /// <param name="immediate">Reads the data that this computer has, instead of requesting it from the hub.</param>
    public void UpdateLobbyMetaData(ulong lobby, bool immediate)
    {
        if (lobby == 0 || lobby != currentLobbyID)
        {
            Log.Warning(
                "Error when updating lobby data. Lobby ID mismatch. ID {0} does not match {1}. Leaving!",
                lobby,
                currentLobbyID
            );
            CloseLobby();
        }
        else if (immediate)
            ReadLobbyData();
        else
            Matchmaking.RequestLobbyData(lobby);
        onLobbyUIUpdate?.Invoke();
    }

    public void ReportVersionMismatch(string own, string other) => onVersionMismatch?.Invoke(own, other);

    /// <summary>Called when a match starts. Continues with the lobby in which the players have met.</summary>
    public void PopulateInGameLobbyData(ulong lobby)
    {
        if (!Lobbies.IsLobby(lobby))
            return;
        lobbyMetaData = CreateEmptyLobbyMetadata();
        if (TakeUp(lobby, NetworkState.InGame))
            onLobbyDataUpdate?.Invoke(lobby, Lobbies.LocalUser, true);
    }

    /// <summary>Called when the menu starts. Continues with the lobby of the last match.</summary>
    public void RejoinLobbyFromGameQuit(ulong lobby, DoZOR3d mainMenu)
    {
        if (!Lobbies.IsLobby(lobby))
            return;
        TakeUp(lobby, NetworkState.InLobby);
        mainMenu.BeginMultiplayerLaunch(IsCoopLobby());
        mainMenu.multiGameSetup.Initialise(isFriendsOnly);
        mainMenu.multiGameSetup.ReinitialiseScreen(forward: true);
        onLobbyDataUpdate?.Invoke(lobby, Lobbies.LocalUser, true);
        onLobbyJoined?.Invoke(lobby);
        onLobbyUIUpdate?.Invoke();
    }

    protected abstract SteamLobbyData CreateEmptyLobbyMetadata();

    protected override void WhenDestroyed() => ResetAndWipeLobby();

    void TakeTypeFromData() =>
        lobbyType = lobbyMetaData is { isPrivate: true } ? LobbyType.FriendsOnly : LobbyType.Public;

    /// <summary>Continues with an existing lobby. Returns false if a player is missing.</summary>
    bool TakeUp(ulong lobby, NetworkState state)
    {
        currentLobbyID = lobby;
        UpdateLobbyMetaData(lobby, immediate: true);
        TakeTypeFromData();
        State = state;
        if (MemberCount != HubLimits.LobbyMembers)
        {
            Log.Warning("Populating in game lobby {0} data but players are missing.", lobby);
            return false;
        }
        ListMembers("Player {0} discovered in game {1}");
        return true;
    }

    void ListMembers(string logLine)
    {
        playersSteamIDs.Clear();
        playersSteamIDs.AddRange(Matchmaking.GetLobbyMembers(currentLobbyID));
        playersSteamIDs.ForEach(member => Log.Multiplayer(logLine, member, currentLobbyID));
    }

    void ReadLobbyData()
    {
        lobbyMetaData ??= CreateEmptyLobbyMetadata();
        foreach (string key in lobbyMetaData.GetKeys())
        {
            string value = Matchmaking.GetLobbyData(currentLobbyID, key);
            if (!lobbyMetaData.TrySetValueForKey(key, value))
                Log.Multiplayer(
                    "Could not set value {0} in lobby metadata of type {1}. Key {2} discarded.",
                    value,
                    lobbyMetaData.GetType().Name,
                    key
                );
        }
    }

    bool HasMode(NetworkGameMode mode, string errorIfNoLobby)
    {
        if (Lobbies.IsLobby(currentLobbyID))
            return ParseGameMode(Matchmaking.GetLobbyData(currentLobbyID, GAME_MODE_KEY)) == mode;
        Log.Error(errorIfNoLobby);
        return false;
    }

    void Forget()
    {
        (currentLobbyID, lobbyMetaData, searchFilters) = (0, null, null);
        (timeoutCoroutine, versusSearchExpansionCoroutine) = (null, null);
        pendingPrivateData = hasReportedDisconnect = isJoining = false;
        playersSteamIDs.Clear();
    }

    void StopListening()
    {
        if (platform == null)
            return;
        platform.Created -= OnLobbyCreated;
        platform.JoinRequested -= OnJoinRequested;
        platform.Entered -= OnLobbyEntered;
        platform.MemberChanged -= OnLobbyChatUpdate;
        platform.Invited -= OnLobbyInvite;
        platform.DataUpdated -= OnLobbyDataUpdated;
        platform.ListReceived -= OnFindLobbies;
        platform = null;
    }
}

public sealed class DovrexLobbyManager(SteamNetworkManager networkManager) : SteamLobbyManager(networkManager)
{
    protected override SteamLobbyData CreateEmptyLobbyMetadata() => new DovrexLobbyData();
}
