namespace vantor.engine;

/// <summary>
/// The choices of both players, from their meeting until the match starts. Each player decides on the animal that
/// represents them, and on their own difficulty, name, advisers and readiness. The host decides who gets which region
/// and governor.
/// </summary>
public partial class DozorMultiplayerController : Component, IVantorPacketReceiver
{
    public readonly DoZOR3d mainMenu;
    public readonly SteamNetworkManager network = SteamNetworkManager.Create();
    public readonly CoopCampaignManager campaignManager;
    public readonly PersistentLobbyManager persistentLobby;
    public readonly VersusManager versusManager;
    public readonly PlayerDetails localPlayerDetails = new();
    public readonly PlayerDetails opponentPlayerDetails = new();

    public Animal? opponentAnimal;
    public DynBitSet opponentStaff = new();

    /// <summary>The host's part of a co-op operation's name.</summary>
    public string operationLeftName = "";

    /// <summary>The guest's part.</summary>
    public string operationRightName = "";

    // The screens call these as well, when they change something.
    public Action? animalChange;
    public Action? difficultyChange;
    public Action? onOperationNameChange;
    public Action? onRankingChange;

    bool receivedMap;
    bool receivedGov;
    bool initialDataSent;
    HubClient? hub;

    public DozorMultiplayerController(DoZOR3d mainMenu)
    {
        this.mainMenu = mainMenu;
        campaignManager = new(this);
        persistentLobby = new(this);
        versusManager = new(this);
        lobby.onLobbyUIUpdate += PrepareGame;
        lobby.onLobbyCreated += OnLobbyCreated;
        lobby.onLobbyClosed += ClearStoredData;
        lobby.onLobbyTimeOut += HandleLobbyTimeout;
        persistentLobby.onPersistentArrival += PrepareGame;
        campaignManager.onCampaignSync += CampaignPreparationComplete;
    }

    public event Action? onMapSelectionChange;
    public event Action? onGovernorSelectionChange;
    public event Action? onReadyStateChange;
    public event Action? onCountdownStateChange;
    public event Action? onStaffChange;

    /// <summary>Whether any of the other player's choices has arrived.</summary>
    public bool receivedData { get; private set; }
    public SteamLobbyManager lobby => network.lobbyManager;

    /// <summary>Whether the mode chosen in the menu is co-op. This is known even before there is a lobby.</summary>
    public bool IsCoop => mainMenu.launcher.multiplayerMetadata is { isCoop: true };
    public bool HasBothPlayers => network.connectedPlayers.Count == 2;
    public string CoopOperationName => $"{operationLeftName} {operationRightName}";

    static GameSettings Settings => App.sharedSettings;

    public IVantorSubPacketReceiver?[] NonMonoReceivers() => [campaignManager, persistentLobby, versusManager];

    public void SendToOther(string method, params object[] values) =>
        network.SendImmediateMethod(VantorPacket.Target.Player, method, values);

    public bool IsFullyLoaded() => receivedData && (network.isHosting || (receivedGov && receivedMap));

    public void RefreshStats()
    {
        if (network.GetOtherPlayer() is { } other)
            SteamManager.Hub.RequestUserStats(other.steamID);
    }

    /// <summary>Sets the host's initial choices.</summary>
    public void OnLobbyCreated()
    {
        if (!network.isHosting)
            return;
        localPlayerDetails.Reset();
        opponentPlayerDetails.Reset();
        TakeOwnDifficulty(lobby.isFriendsOnly);
        TakeOwnVersusName();
        localPlayerDetails.mapIndex = IsCoop ? Rand.Int(0, RegionsOnOffer) : 0;
        localPlayerDetails.governorIndex = IsCoop ? Rand.Int(0, Partner.All.Length) : 0;
        onMapSelectionChange?.Invoke();
        onGovernorSelectionChange?.Invoke();
        onOperationNameChange?.Invoke();
        initialDataSent = false;
    }

    /// <summary>
    /// Sends this player's choices, unless the other player has yet to return from a match. If the players have a
    /// campaign, first synchronises their records of it.
    /// </summary>
    public void PrepareGame()
    {
        RefreshStats();
        if (!persistentLobby.isPeristentWaiting && !campaignManager.LoadCampaignIfAvailable())
            SendInitialData();
    }

    public void CampaignPreparationComplete(bool isPaused) => PreparationComplete();

    public void PreparationComplete() => SendInitialData();

    public void SendInitialData()
    {
        RefreshStats();
        // The launch record of an invited guest is created after they have entered the lobby. Before that, it may have
        // the wrong mode.
        if (initialDataSent || !HasBothPlayers || mainMenu.launcher.multiplayerMetadata?.isCoop != lobby.IsCoopLobby())
            return;
        initialDataSent = true;
        TakeOwnDifficulty(lobby.isFriendsOnly);
        TakeOwnVersusName();
        SendOpponentMyAnimal();
        SendOpponentMyDifficulty();
        SendInitiativeSheetValidation();
        versusManager.RequestOpponentRank();
        if (IsCoop)
            SendOpponentMyOpName(
                network.isHosting,
                network.isHosting ? Settings.multiplayerNameLeft : Settings.multiplayerNameRight
            );
        else
            SendOpponentMyOpName(localPlayerDetails.operationName);
        SendOpponentMyStaff();
        if (network.isHosting)
            SendFirstPicks();
    }

    /// <summary>Takes the difficulty from the settings or, in a public versus match, from the player's rank.</summary>
    public void TakeOwnDifficulty(bool isPrivateGame)
    {
        var own = localPlayerDetails;
        own.tierBundle =
            IsCoop ? VersusManager.GetTier(Settings.multiplayerDifficulty, 0)
            : isPrivateGame ? VersusManager.GetTier(Settings.versusDifficulty, Settings.versusRankedTier)
            : versusManager.GetLocalTier();
        own.difficulty = own.tierBundle.difficulty;
        own.difficultyTier = VersusDifficultyTier.CreateDifficultyTier(own.difficulty, own.tierBundle.tier);
    }

    /// <summary>
    /// Takes the name of the player's versus operation from the settings. Chooses random words for what is missing
    /// there, also for the co-op name.
    /// </summary>
    public void TakeOwnVersusName()
    {
        if (Settings.multiplayerNameLeft == "")
            Settings.multiplayerNameLeft = RandomWord(left: true);
        if (Settings.multiplayerNameRight == "")
            Settings.multiplayerNameRight = RandomWord(left: false);
        if (Settings.versusOpNameLeft == "")
        {
            (Settings.versusOpNameLeft, Settings.versusOpNameRight) = (RandomWord(left: true), RandomWord(left: false));
            Settings.Save();
        }
        localPlayerDetails.operationName = $"{Settings.versusOpNameLeft} {Settings.versusOpNameRight}";
    }

    public string RandomWord(bool left) => (left ? mainMenu.leftWords : mainMenu.rightWords).Random();

    public void ClearStoredData()
    {
        localPlayerDetails.Reset();
        opponentPlayerDetails.Reset();
        initialDataSent = receivedData = receivedMap = receivedGov = isStarting = false;
        (opponentStaff, opponentAnimal) = (new(), null);
        persistentLobby.Clear();
        campaignManager.Clear();
        versusManager.Reset();
    }

    public void HandleLobbyTimeout()
    {
        SoundController.Clack();
        mainMenu.LeaveLobbyScreens();
        ClearStoredData();
    }

    /// <summary>Starts the session. If no hub is set, waits until the player has signed in to one.</summary>
    public void Listen()
    {
        hub = SteamManager.Hub;
        hub.Connected += StartSession;
        hub.UserStatsReceived += OnUserStatsReceived;
        StartSession();
        // If a game has just ended, the hub does not have its unlocks and statistics yet.
        Platform.SyncWithHub();
    }

    protected override void WhenDestroyed()
    {
        if (hub == null)
            return;
        hub.Connected -= StartSession;
        hub.UserStatsReceived -= OnUserStatsReceived;
        if (!hasLaunched)
            hub.Lobbies.LeaveLobby();
    }

    void StartSession()
    {
        if (SteamManager.Initialized && !network.initialized)
            network.InitializeNetworkManager();
        if (SteamManager.Hub.IsConnected)
            Lobbies.Instance.FindInvitation();
    }

    void OnUserStatsReceived(ulong user, bool success)
    {
        if (success && network.IsUserConnected(user))
            onRankingChange?.Invoke();
        if (success && user == Lobbies.LocalUser && mainMenu.multiSelectedMode.isOpen)
            mainMenu.multiSelectedMode.RefreshRank();
    }
}
