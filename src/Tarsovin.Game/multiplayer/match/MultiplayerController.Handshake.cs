/*
 * Brings both games from loading to placed headquarters. The guest's PlayerArrive makes the host
 * set bothPlayersLoaded for both sides, after which each side enters InitialiseAndSendInitialData
 * and starts its own sending routine. ExchangeHeadquarters is a separate step that can be called
 * repeatedly: it announces the local headquarters once, and acts on the other player's as soon as
 * they are known.
 */
using System.Collections;
using static vantor.game.MultiplayerPacketReceiptManager;
using static vantor.game.NetworkReceiver.Reciever;

namespace vantor.game;

// The start of a match, until both headquarters have been placed. The guest sends messages until the host replies. Then
// each player sends a description of their map until the other one's minimap has confirmed it.
public partial class MultiplayerController
{
    const float SecondsBetweenArrivals = 1;
    const float SecondsBetweenInitialData = 5;
    const float SecondsToPlaceHeadquarters = 60;

    /// <summary>
    /// The host sets this in PlayerArrive and sends it to the guest; PlayerDisconnected clears it
    /// locally. The map routine and the quarter updates both stop while it is false.
    /// </summary>
    [NetworkReceiver(PROPERTY, Only.FromHost)]
    public bool bothPlayersLoaded;

    /// <summary>Nothing sets this to true.</summary>
    public bool showUIOnOpponentHQPlace;

    float secondsSinceArrival;

    /// <summary>Whether the other player has been sent the position of this player's headquarters.</summary>
    bool hasSentHeadquarters;
    bool sentZoneNameUpdate;
    /// <summary>
    /// Kept after the routine has finished, because a value here both prevents a second start and
    /// makes HasBegun true.
    /// </summary>
    Routine? initialDataCoroutine;

    /// <summary>Whether both players have ever been in the match.</summary>
    bool HasBegun => initialDataCoroutine != null;

    public string cachedOpponentName { get; private set; } = "";
    /// <summary>
    /// Stays 0 if IntroducePlayers could not run, and AwardRematch then withholds its achievement.
    /// </summary>
    public ulong cachedOpponentID { get; private set; }

    [NetworkReceiver(METHOD)]
    public void PlayerArrive(ulong playerID)
    {
        // The guest may announce itself several times. Once bothPlayersLoaded is set, further
        // arrivals change nothing.
        if (!network.isHosting || !network.initialized || bothPlayersLoaded)
            return;
        bothPlayersLoaded = true;
        // Has to go out before InitialDataFromHost, because the guest's
        // InitialiseAndSendInitialData returns at once while its own bothPlayersLoaded is false.
        SendProperty(nameof(bothPlayersLoaded), true);
        InitialiseAndSendInitialData();
    }

    [NetworkReceiver(METHOD, Only.FromHost)]
    public void InitialDataFromHost()
    {
        if (network.isHosting)
            return;
        InitialiseAndSendInitialData();
        // Sent for each repeat, even when the call above did nothing because the routine had
        // already started.
        network.SendReceipt(VantorPacket.Target.Player, ReceiptName.InitialDataFromHost);
    }

    public void InitialiseAndSendInitialData()
    {
        // The host repeats InitialDataFromHost until the guest's minimap has confirmed the map. Only the first one
        // starts the routine.
        if (!bothPlayersLoaded || initialDataCoroutine != null)
            return;
        // The guard above lets this run only once, so repeated calls do not draw further seeds.
        if (network.isHosting)
        {
            // For the next match in this lobby
            (network.lobbyManager.lobbyMetaData as DovrexLobbyData)?.CreateNewMapSeed();
            network.lobbyManager.SendUpdatedLobbyMetadata();
        }
        initialDataCoroutine = StartRoutine(SendInitialDataCoroutine());
        if (network.connectedPlayers.Count == 2)
            IntroducePlayers();
        interactor.InfectOpponent(); // One achievement spreads from player to player.
    }

    void AnnounceArrival()
    {
        if (network is { initialized: true, isHosting: false } && network.GetLocalPlayer() is { } guest)
            network.SendMethod(VantorPacket.Target.Host, nameof(PlayerArrive), guest.steamID);
    }

    void RepeatArrival()
    {
        secondsSinceArrival += Time.Delta;
        if (secondsSinceArrival <= SecondsBetweenArrivals)
            return;
        // Starts again from zero instead of subtracting the interval, so a frame of three seconds
        // leads to one message, not three.
        secondsSinceArrival = 0;
        AnnounceArrival();
    }

    void IntroducePlayers()
    {
        // The index can come from the other player's data, so it is clamped: -1 gives the first
        // picture, and one past the end gives the last.
        static Picture? AnimalAt(int index) =>
            Resources.Load<Picture>(Animal.All[Maths.Clamp(index, 0, Animal.All.Length - 1)].image);

        var launch = world.launchdata;
        // All three must be known. Otherwise nothing is set, so the cached name and ID always
        // change together.
        if (
            (network.GetLocalPlayer(), network.GetOtherPlayer(), launch.opponentData)
            is not
            ({ } local, { } other, { } chosen)
        )
            return;
        (cachedOpponentName, cachedOpponentID) = (other.playerDisplayName, other.steamID);
        var (ownAnimal, otherAnimal) = (AnimalAt(App.sharedSettings.multiplayerAnimal), AnimalAt(chosen.animalIndex));

        stabilityPanel.SetInitialValues(isCoop, local.playerDisplayName, cachedOpponentName, ownAnimal, otherAnimal);
        if (!isCoop)
            hud.versusStabilityPanel.SetOperationNames(launch.operationName, chosen.operationName);
        hud.overviewWindow.situationReportPanel.SetInitialValues(
            otherAnimal,
            chosen.difficulty,
            isCoop ? 0 : chosen.difficultyTier.tier,
            Partner.All[Maths.Clamp(chosen.governorIndex, 0, Partner.All.Length - 1)]
        );
        world.techs.SetAnimalIcon(otherAnimal);
    }

    IEnumerator SendInitialDataCoroutine()
    {
        // The receipts are registered before anything is sent, so that no reply can arrive before
        // it is expected.
        receiptManager.StoreExpectedReceipt(ReceiptName.MinimapInitialise);
        receiptManager.StoreExpectedReceipt(ReceiptName.InitialisedZones);
        if (network.isHosting)
            receiptManager.StoreExpectedReceipt(ReceiptName.InitialDataFromHost);

        // Also ends when a disconnection clears bothPlayersLoaded, since nobody is left to confirm
        // the map. The number of tries is only logged and sets no limit.
        for (int tries = 1; !IsMinimapConfirmed() && bothPlayersLoaded; tries++)
        {
            if (network.isHosting)
                Send(nameof(InitialDataFromHost));
            var size = world.meta.worldsize;
            Send(
                nameof(MultiplayerMinimap.MinimapInitialise),
                world.launchdata.meta.ident,
                size.X,
                size.Y,
                PerkIdents()
            );
            SendZonePositions();
            interactor.SendSimulatorData();
            network.SendImmediateEmpty(VantorPacket.Target.Player);
            Log.Multiplayer("Sending minimap initialise and initial data from host, now tried {0} times", tries);
            // If a receipt arrives after two seconds, the loop still sleeps for the full five,
            // then sees it and ends without sending again.
            yield return Wait.Seconds(SecondsBetweenInitialData);
        }
    }

    // Either receipt will do, because the hub loses no messages.
    bool IsMinimapConfirmed() =>
        receiptManager.HasReceivedReceipt(ReceiptName.MinimapInitialise)
        || receiptManager.HasReceivedReceipt(ReceiptName.InitialisedZones);

    void SendZonePositions()
    {
        foreach (var zone in world.zones)
        {
            var centre = zone.polygon.position;
            // Corners are stored relative to the polygon's position. A centre of (100, 50) and a
            // corner of (-10, 5) give the point (90, 55).
            var outline = Array.ConvertAll(zone.polygon.coordinates, corner => centre + corner);
            int[] neighbours =
            [
                .. zone
                    .neighbours.Where(next => next.connectionTerrain != Neighbour.TerrainWeight.None)
                    .Select(next => next.zone.index),
            ];
            Send(nameof(MultiplayerMinimap.MinimapAddZone), centre, outline, zone.index, zone.local.real_zone_name);
            // These indexes can name zones that come later in the loop, so the receiver may not
            // know them yet.
            Send(nameof(MultiplayerMinimap.MinimapAddZoneNeighbours), zone.index, neighbours);
        }
        // Marks the end of the list, so it must stay behind the loop.
        SendNow(nameof(MultiplayerMinimap.ConfirmAddedMinimapZones));
    }

    void ExchangeHeadquarters()
    {
        // Waits until both players have loaded. The flag allows only one attempt, so a message
        // sent too early would not be repeated.
        if (!hasSentHeadquarters && bothPlayersLoaded && world.nexus?.zone is { } home)
        {
            hasSentHeadquarters = true;
            SendProperty(nameof(OpponentWorldInfo.multiplayerHQPlaced), true);
            SendProperty(nameof(OpponentWorldInfo.multiplayerHQZoneIndex), home.index);
        }

        if (!opponentWorldInfo.multiplayerHQPlaced)
            return;
        simulator.opponentNexusSpawned = true;
        // With a standing headquarters the names go out; with none placed yet, the countdown runs.
        // If nexusSpawned is true but the nexus does not exist, neither happens.
        if (world.nexus.Exists())
            SendZoneNames();
        else if (!simulator.nexusSpawned && !world.IsGameOver)
            CountDownToPlacement();
        if (showUIOnOpponentHQPlace)
            world.gameView.helper.Play("show");
        showUIOnOpponentHQPlace = false;
    }

    // Changes nothing, because the names have already come with the map, and no rule renames a zone.
    void SendZoneNames()
    {
        if (sentZoneNameUpdate || !simulator.nexusSpawned)
            return;
        sentZoneNameUpdate = true;
        foreach (var zone in world.zones)
            Send(nameof(MultiplayerMinimap.MinimapUpdateZoneName), zone.index, zone.local.real_zone_name);
    }

    void CountDownToPlacement()
    {
        // Only the first call creates the timer, and later ones keep checking the same 60 seconds.
        // Status reads it to show the time left.
        simulator.opponentHQCountdown ??= new Timer(SecondsToPlaceHeadquarters, TimerType.GUI, autostart: true);
        if (!simulator.opponentHQCountdown.Elapsed())
            return;
        world.gameView.eventPopup.Close();
        // Chooses the recommended site when time runs out, so that a player who does not decide
        // cannot hold up the other one.
        world.PlaceHeadquarters(world.RecommendedSite);
    }
}
