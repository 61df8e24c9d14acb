/*
 * Runs one player's side of a two-player match, from its creation to the return to the menu. Init
 * has to come first: it stores the launch data, makes the cards, and for a match goes on to the
 * world objects, the network and the panels. Setup then works through the load phases, and in
 * versus it ends with the rank stake. After that, EachFrame either leaves the match, repeats the
 * arrival or keeps the two games in step. The properties that Init fills throw when they are read
 * too early, and the helpers with ??= are made at their first use.
 */
using static com.vantorstudios.foundation.TechVariables;

namespace vantor.game;

/// <summary>
/// Controls a two-player match. Each player's game simulates its own region. This class tells the other game about it,
/// and keeps both at about the same turn. In single-player games, it only creates the cards.
/// </summary>
public partial class MultiplayerController
    : Component,
        IVantorPacketReceiver,
        ISimulateQ0,
        ISimulateQ2,
        ISimulationSetup
{
    /// <summary>
    /// Setup writes this to coalition_deployment_time in the Primary phase, for co-op and versus
    /// alike.
    /// </summary>
    const int CoalitionTourTurns = 190;

    public readonly MultiplayerPacketReceiptManager receiptManager = new();
    public readonly RebelCampAbilityCharger rebelCampAbilityCharger = new();
    public readonly RebelAttackMissionAbilityCharger rebelAttackMissionAbilityCharger = new();
    public readonly RebelSpawnAbilityCharger rebelSpawnAbilityCharger = new();
    public readonly RebelMoveAbilityJourneyManager rebelMoveAbilityJourneyManager = new();

    /// <summary>
    /// Null until Init. Until then isMultiplayer is false and isCoop is true, as in a single-player
    /// game.
    /// </summary>
    LaunchData? launch;

    public bool initialized { get; private set; }

    /// <summary>
    /// Unlike IsInMatch, this stays true after LeaveForMenu, so WhenDestroyed can still tell that
    /// there is a network to detach from.
    /// </summary>
    public bool isMultiplayer => launch is { isMultiplayer: true };

    /// <summary>Also true in single-player games.</summary>
    public bool isCoop => !isMultiplayer || launch is { IsCoop: true };

    /// <summary>Whether this is a match, and the player has not returned to the menu yet.</summary>
    public bool IsInMatch { get; private set; }

    public GiftCard card
    {
        get => field ?? throw Unset.Link();
        private set;
    }
    public CardEffects giftCardEffects
    {
        get => field ?? throw Unset.Link();
        private set;
    }

    // Only set in a match
    public WorldController3d world
    {
        get => field ?? throw Unset.Link();
        private set;
    }
    public SteamNetworkManager network
    {
        get => field ?? throw Unset.Link();
        private set;
    }
    public OpponentWorldInfo opponentWorldInfo
    {
        get => field ?? throw Unset.Link();
        private set;
    }
    public MultiplayerInteractor interactor
    {
        get => field ?? throw Unset.Link();
        private set;
    }
    /// <summary>
    /// Needs world, whose getter throws in single-player games, so this can only be read in a
    /// match. The same holds for cheatDetector.
    /// </summary>
    public MultiplayerDebugTools debug => field ??= new(world, this);
    public MultiplayerCheatDetector cheatDetector => field ??= new(world);
    public MultiplayerGameOverVoteHandler gameOverVoteHandler => field ??= new(this);
    public MatchReferee referee => field ??= new(this);

    public MatchHud hud => world.matchHud;
    public ChatWindowManager chat => hud.chat;
    public MultiplayerTopPanel stabilityPanel => isCoop ? hud.coopStabilityPanel : hud.versusStabilityPanel;

    WorldSimulation global => world.simulation;
    Simulator simulator => world.simulator;

    /// <summary>
    /// Reads opponentWorldInfo and interactor, so Init must have set both. Each call builds a new
    /// array, but debug and gameOverVoteHandler are created once and keep their state between
    /// calls.
    /// </summary>
    public IVantorSubPacketReceiver[] NonMonoReceivers() =>
        [opponentWorldInfo, interactor, debug, world.gameDecisions, gameOverVoteHandler, receiptManager];

    public void Init(WorldController3d world)
    {
        // A second run would replace the cards and, in a match, connect and register with the
        // simulator again.
        if (initialized)
            return;
        initialized = true;
        // isMultiplayer reads launch, so this must come before the check below.
        launch = world.launchdata;
        card = new GiftCard(world);
        giftCardEffects = new CardEffects(world);
        if (!isMultiplayer)
            return;

        // hud, global and simulator all go through world, so it is set before the first of them is
        // used.
        this.world = world;
        IsInMatch = true;
        // The simulation and this controller share one object, so a value that arrives from the
        // other game is visible to both without copying.
        global.opponentWorld = opponentWorldInfo = new OpponentWorldInfo();
        interactor = new MultiplayerInteractor(world, this);
        simulator.Add(this, "Multiplayer");

        // The sending calls below read network, which throws until Connect has set it.
        Connect();
        ShowPanels();
        AnnounceArrival();
        SendProperty(nameof(OpponentWorldInfo.mapName), world.launchdata.meta.region_name);
        SendProperty(nameof(OpponentWorldInfo.launcherIdent), world.launchdata.meta.ident);
        Node.Attach(new MPStatsServerInteractor { world3d = world, networkManager = network }).StartGame();
    }

    public void Setup(WorldSimulation global, WorldController world, LoadPhase phase)
    {
        world.launchdata.multiplayerMetadata?.Setup(global, world, phase);
        if (phase == LoadPhase.Primary)
            global.coalition_deployment_time = CoalitionTourTurns;
        else if (phase == LoadPhase.SpawningSecondary && isCoop)
            OfferPing();
        else if (phase == LoadPhase.SpawningSecondary)
            SetupVersus();
    }

    /// <summary>Goes to the menu. The menu will read all further messages from the other player.</summary>
    public void LeaveForMenu(ExitData exit)
    {
        // From here on EachFrame does nothing, so it cannot start a second departure while the
        // menu loads.
        IsInMatch = false;
        network.StopReading();
        App.LoadMenu(exit);
    }

    protected override void EachFrame()
    {
        if (!IsInMatch)
            return;
        // A count of 1 or less means that the partner is gone. That ends the match here only
        // before the other headquarters is placed. Once it is placed, the same count goes on to
        // CheckConnection below.
        if (network.connectedPlayers.Count <= 1 && !opponentWorldInfo.multiplayerHQPlaced && !world.IsGameOver)
        {
            // The match only costs rank if it had begun, and this player's connection may have ended it.
            if (!HasBegun || (!network.hasLostHub && SteamManager.Hub.IsConnected))
                VersusStake.Refund(world.launchdata.lobbyID);
            LeaveWithoutPartner();
            return;
        }

        if (bothPlayersLoaded && network.initialized)
        {
            CheckSync();
            RunPingClock();
            CheckVersusSpeedSlowdown();
            RefreshMoney();
        }
        else
            RepeatArrival();
        CheckConnection();
        RefreshInfoBoxes();
        ExchangeHeadquarters();
        rebelMoveAbilityJourneyManager.CheckJourneys(interactor);
        ToggleRebelMoveAbility();
        interactor.ProcessWorldMapNotifications();
        referee.EachFrame();
        // Continue to update the panel, because the other player's game may end a little later.
        if (world.IsGameOver)
            RefreshTopPanel();
    }

    protected override void WhenDestroyed()
    {
        // The cards exist in single-player games too, so they are cleared before the check. The
        // network only exists in a match, and its getter would throw without one.
        GiftCard.ClearCards();
        if (!isMultiplayer || !initialized)
            return;
        network.onDisconnect -= PlayerDisconnected;
        StopRoutine(initialDataCoroutine);
    }

    void Connect()
    {
        network = Node.Add(SteamNetworkManager.Create(this));
        network.receivers.AddRange(hud.receivers);
        chat.network = network;
        // isCoop is read once here, so the filter keeps the mode that the match began with.
        network.accepts = new MessageFilter(network, isCoop).Accepts;
        network.onDisconnect += PlayerDisconnected;
        // Comes last, so that the receivers, the filter and the disconnect handler are in place
        // before the lobby's data is taken in.
        network.PopulateInGameNetworkData(world.launchdata.lobbyID);
    }

    void ShowPanels()
    {
        hud.inGamePingText.Text = "";
        hud.inGamePingText.Active = true;
        chat.SetAllActive(true);
        hud.uplinkButton.showHideRoot.Active = true;
        world.gameView.perkBox?.Show();
        world.gameView.newsTicker.MultiplayerMode();
        hud.notificationPanel.Node.Active = true;
        if (world.launchdata.muteChatOnStart)
            chat.MuteUI();
    }

    void OfferPing()
    {
        var button = hud.pingButton;
        button.Node.Active = true;
        button.abilities = world.abilities;
        button.ability = world.abilities.Find(AbilityType.Ping, SubAbilityType.active);
        button.icon.SwitchState("ping");
        button.background.SwitchState("ping");
        button.VisuallyEnable();
    }

    void SetupVersus()
    {
        var abilities = world.abilities;
        abilities.Unlock(AbilityType.RebelCamp, SubAbilityType.active);
        abilities.Unlock(AbilityType.RebelSpawn, SubAbilityType.active);
        // RebelMove is not unlocked here. It only gets the turns of one whole charge, and
        // ToggleRebelMoveAbility unlocks it once the other region has insurgents to move.
        if (abilities.Find(AbilityType.RebelMove, SubAbilityType.active) is { } move)
            move.turns_left_multiplayer = move.parent.GetSingleChargeLength();
        // This only takes a stake while IsInMatch is true, so Init must have run before this
        // phase.
        SubtractRankForLoss();
    }

    // Insurgents can only be moved while there are any in the other region, and they control a zone there.
    void ToggleRebelMoveAbility()
    {
        var abilities = world.abilities;
        if (isCoop || abilities.Find(AbilityType.RebelMove) is not { } move)
            return;
        // Both counts come from the other game and are 0 until it sends them. With 2 zones and 0
        // insurgents the ability is locked, and with 1 of each it is unlocked.
        bool canMove = opponentWorldInfo is { coopOpponentRebelZones: >= 1, coop_opponent_total_rebels: >= 1 };
        // This runs each frame of a match, so it goes no further unless the state has to change.
        if (canMove == move.IsUnlocked(SubAbilityType.active))
            return;
        if (canMove)
        {
            abilities.Unlock(AbilityType.RebelMove, SubAbilityType.active);
            return;
        }
        abilities.Lock(AbilityType.RebelMove, SubAbilityType.active);
        // The passive part is locked too, but the check above looks at the active part alone.
        abilities.Lock(AbilityType.RebelMove, SubAbilityType.passive);
    }

    void Send(string method, params object[] values) => network.SendMethod(VantorPacket.Target.Player, method, values);

    void SendNow(string method, params object[] values) =>
        network.SendImmediateMethod(VantorPacket.Target.Player, method, values);

    void SendProperty(string field, object value) => network.SendProperty(VantorPacket.Target.Player, field, value);
}
