namespace vantor.game;

/// <summary>
/// The session between the two players of a lobby or a match: their data, and the packets between them. Each scene with
/// a lobby or a match has its own.
/// </summary>
public partial class SteamNetworkManager : Component
{
    public enum NetworkState
    {
        Disconnected,
        InLobby,
        InGame,
        CreatingLobby,
        CreatingFailed,
        SearchingForLobby,
        JoiningLobby,
        JoinFailed,
        WaitingForReconnect,
        WaitingForPlayers,
        WaitingForPlayersTimeout,
    }

    public readonly SteamLobbyManager lobbyManager;
    public readonly VantorPacketManager packetManager = new();

    /// <summary>The first one is the lobby's owner.</summary>
    public readonly List<SteamPlayerData> connectedPlayers = [];
    public NetworkState networkState;
    public bool hasDetectedModifiedPacket;

    SteamNetworkEncryptor encryptor = new();

    SteamNetworkManager() => lobbyManager = new DovrexLobbyManager(this);

    /// <summary>
    /// Raised when the other player has left and all their packets have been handled, or when the connection to the hub
    /// is lost.
    /// </summary>
    public event Action? onDisconnect;

    public bool initialized { get; private set; }

    /// <summary>Whether this player has lost the connection, and not the other one.</summary>
    public bool hasLostHub { get; private set; }

    /// <summary>Whether the local player is the host. If the host leaves, the guest becomes the host.</summary>
    public bool isHosting => lobbyManager.isHosting;

    public bool isTransitionState => false;

    bool CanExchangePackets =>
        networkState is not (NetworkState.Disconnected or NetworkState.CreatingLobby or NetworkState.JoiningLobby);

    /// <summary>Creates a session with its own node, which the caller must add to the scene.</summary>
    public static SteamNetworkManager Create(params IEnumerable<Component> receivers)
    {
        var network = new SteamNetworkManager();
        network.receivers.AddRange(receivers);
        new Node("Network").With(network.packetManager).With(network.lobbyManager).With(network);
        return network;
    }

    public SteamPlayerData? GetLocalPlayer() => connectedPlayers.ElementAtOrDefault(isHosting ? 0 : 1);

    public SteamPlayerData? GetOtherPlayer() => connectedPlayers.Count < 2 ? null : connectedPlayers[isHosting ? 1 : 0];

    public bool IsUserConnected(ulong user) => connectedPlayers.Exists(player => player.steamID == user);

    public void InitializeNetworkManager()
    {
        if (!SteamManager.Initialized)
        {
            Log.Warning("Steam Manager isn't Initialized. Unable to setup SteamNetworkManager");
            return;
        }
        if (!lobbyManager.InitializeLobbyManager())
        {
            Log.Warning("Steam Lobby Manager failed to Initialize. Steam networking failed");
            return;
        }
        methodDictionary.Clear();
        propertyDictionary.Clear();
        Cleanup();
        lobbyManager.onLobbyMessage += OnLobbyMessage;
        lobbyManager.onLobbyDataUpdate += OnLobbyData;
        lobbyManager.onLobbyClosed += OnLobbyClosed;
        networkState = NetworkState.Disconnected;
        initialized = true;
    }

    /// <summary>Called when a match starts. Continues with the lobby that the menu has created.</summary>
    public void PopulateInGameNetworkData(ulong lobby)
    {
        if (!Lobbies.IsLobby(lobby))
            return;
        InitializeNetworkManager();
        lobbyManager.PopulateInGameLobbyData(lobby);
    }

    /// <summary>Despite its name, this lists both players of the lobby.</summary>
    public void RecountLocalPlayers()
    {
        connectedPlayers.Clear();
        foreach (ulong member in lobbyManager.connectedPlayers)
            connectedPlayers.Add(new() { steamID = member, playerDisplayName = Lobbies.NameOf(member) });
    }

    /// <summary>
    /// Returns false for unknown users. The hub never calls this, because it only sends packets between members of a
    /// lobby.
    /// </summary>
    public bool OnP2PSessionRequest(ulong user)
    {
        if (!IsUserConnected(user) && !lobbyManager.IsUserInLobby(user))
            return false;
        Lobbies.AcceptP2PSessionWithUser(user);
        return true;
    }

    public static void OnP2PSessionFail(string error) => LogFailure($"Failed P2P request: {error}");

    public void CloseP2PSessions()
    {
        foreach (var player in connectedPlayers.Where(player => player.steamID != Lobbies.LocalUser))
            Lobbies.CloseP2PSessionWithUser(player.steamID);
    }

    public void ResetAndWipeNetwork(bool reinitialise)
    {
        lobbyManager.CloseLobby();
        connectedPlayers.ForEach(player => Lobbies.CloseP2PSessionWithUser(player.steamID));
        Cleanup();
        lobbyManager.ResetAndWipeLobby();
        initialized = false;
        if (reinitialise)
            InitializeNetworkManager();
    }

    /// <summary>Called by the lobby manager after it has removed a player.</summary>
    public void ReportDisconnect(bool lostHub)
    {
        hasLostHub = lostHub;
        onDisconnect?.Invoke();
    }

    protected override void EachFrame()
    {
        messageLastReceivedTime += Time.UnscaledDelta;
        if (initialized)
            PollSteamNetwork();
    }

    protected override void WhenDestroyed() => Cleanup();

    static void LogFailure(string failure) => Log.Exception(new VantorNetworkException(failure), "{0}", failure);

    void Cleanup()
    {
        connectedPlayers.Clear();
        lobbyManager.onLobbyMessage -= OnLobbyMessage;
        lobbyManager.onLobbyDataUpdate -= OnLobbyData;
        lobbyManager.onLobbyClosed -= OnLobbyClosed;
    }

    void OnLobbyMessage(ulong lobby, ulong user)
    {
        if (lobby != lobbyManager.currentLobbyID)
        {
            Log.Warning(
                "Lobby message from user {0} in lobby {1} not valid. Either user isn't in the lobby or lobby doesn't match",
                user,
                lobby
            );
            return;
        }
        int members = lobbyManager.connectedPlayers.Count;
        if (members == connectedPlayers.Count)
            return;
        if (lobbyManager.IsUserInLobby(user))
        {
            RecountLocalPlayers();
            SendEmpty(VantorPacket.Target.AllPlayers);
        }
        else if (members < connectedPlayers.Count)
            RecountLocalPlayers();
        else
            Log.Warning(
                "Illegal user lobby join attempt by {0}. User is not in lobby so cannot be added as a network connection despite lobby message.",
                user
            );
    }

    void OnLobbyData(ulong lobby, ulong user, bool recountPlayers)
    {
        encryptor = new(lobby, Lobbies.Instance.GetLobbyOwner(lobby));
        if (recountPlayers)
            RecountLocalPlayers();
        lobbyManager.UpdateLobbyMetaData(lobby, immediate: false);
        if (isHosting && lobbyManager.lobbyMetaData is { } data && data.lobbyID != $"{lobbyManager.currentLobbyID}")
            Log.Warning("Meta data lobby ID does not match");
    }

    void OnLobbyClosed()
    {
        networkState = NetworkState.Disconnected;
        encryptor = new();
        CloseP2PSessions();
        connectedPlayers.Clear();
        packetManager.Clear();
    }
}
