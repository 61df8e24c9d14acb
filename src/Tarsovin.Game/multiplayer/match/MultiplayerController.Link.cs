using static vantor.game.NetworkReceiver.Reciever;

namespace vantor.game;

// How good the link is, and what happens when it falls silent or breaks.
public partial class MultiplayerController
{
    public const int Q2_THROTTLE_TIME_MS = 1000;
    public const int PERMANENT_Q2_THROTTLE_AVG_PING_MS = 600;
    public const int HIGH_PING_SLOWDOWN_BOUNDARY = 800;

    const float pingDelay = 5;
    const float noMessageConcernTime = 5;
    const float noMessageDisconnectTime = 10;
    const float SecondsBetweenSignsOfLife = 1;

    readonly CircularBuffer<int> averagePingBuffer = new(5);
    float pingWait;
    bool waitingOnReturnPing;
    TimeSpan pingStartTime;
    TimeSpan pingReturnTime;
    bool isOutOfContact;
    bool isOtherOutOfContact;
    bool showsConnectionWindow;
    float lastSilentAt = float.NegativeInfinity;

    /// <summary>The link has been poor for five pings running. It counts as poor from then on.</summary>
    public bool detectedRegularHighPing { get; private set; }

    /// <summary>The other player has left, or this one has lost the hub.</summary>
    public bool IsDisconnected { get; private set; }

    public float averagePing => averagePingBuffer.Sum() / Math.Max(averagePingBuffer.Count, 1);

    static TimeSpan Now => TimeSpan.FromTicks(Time.RealTicks);

    float Silence => IsDisconnected ? 0 : network.messageLastReceivedTime;

    public int GetOpponentPing() => Maths.CeilToInt(network.GetOtherPlayer()?.ping ?? 0);

    /// <summary>False sends a ping; true is its answer coming back.</summary>
    [NetworkReceiver(METHOD)]
    public void Ping(bool wasRequested)
    {
        waitingOnReturnPing = !wasRequested;
        if (wasRequested)
        {
            pingReturnTime = Now;
            MeasureRoundTrip((int)(pingReturnTime - pingStartTime).TotalMilliseconds);
            return;
        }
        pingStartTime = Now;
        SendNow(nameof(SendReturnPing));
    }

    [NetworkReceiver(METHOD)]
    public void SendReturnPing() => SendNow(nameof(Ping), true);

    [NetworkReceiver(METHOD)]
    public void OpponentLosingConnection() => isOtherOutOfContact = true;

    [NetworkReceiver(METHOD)]
    public void OpponentRegainedConnection() => isOtherOutOfContact = false;

    [NetworkReceiver(METHOD)]
    public void OtherPlayerDetectedModifiedPacket() =>
        network.hasDetectedModifiedPacket = opponentWorldInfo.opponentCheated = true;

    /// <summary>With true the player concedes; false is the other player's concession arriving.</summary>
    [NetworkReceiver(METHOD)]
    public void ForceGameEndRemote(bool local)
    {
        if (local)
            referee.Concede();
        else
            referee.TakeConcession();
    }

    public void PlayerDisconnected()
    {
        if (IsDisconnected || !IsInMatch)
            return;
        Log.Multiplayer("Multiplayer Controller is resolving player disconnect.");
        IsDisconnected = true;
        bothPlayersLoaded = false;
        referee.SettleDisconnection(isOwnFault: network.hasLostHub);
        isOtherOutOfContact = false;
        if (!network.hasLostHub)
            chat.ShowMessage(ChatWindowManager.ChatEventType.OpponentLeftGame, cachedOpponentID, []);
    }

    public void DisconnectMe(bool networkLoss)
    {
        network.lobbyManager.CloseLobby();
        if (networkLoss)
            PlayerDisconnected();
        else
            IsInMatch = false;
    }

    /// <summary>Gives up the lobby, and has the menu say that the other player is gone.</summary>
    public void LeaveAlone()
    {
        network.lobbyManager.CloseLobby();
        LeaveForMenu(new ExitData(ExitData.Command.ShowMultiplayerDisconnect));
    }

    void RunPingClock()
    {
        pingWait += Time.Delta;
        if (pingWait <= (waitingOnReturnPing ? 2 : 1) * pingDelay)
            return;
        pingWait = 0;
        Ping(wasRequested: false);
    }

    void MeasureRoundTrip(int milliseconds)
    {
        network.GetOtherPlayer()?.ping = milliseconds;
        hud.inGamePingText.Text = Locale.Text("{0}ms Delay", GetOpponentPing()) + (detectedRegularHighPing ? "!" : "");
        averagePingBuffer.PushBack(milliseconds);
        detectedRegularHighPing |=
            averagePingBuffer.Count == averagePingBuffer.Capacity && averagePing >= PERMANENT_Q2_THROTTLE_AVG_PING_MS;
    }

    // A paused game sends no feed, and must not be taken for a dead one.
    void WatchTheLink()
    {
        if (Time.Real - network.LastSentToPeer >= SecondsBetweenSignsOfLife && !IsDisconnected)
            network.SendImmediateEmpty(VantorPacket.Target.Player);

        if (Silence > noMessageConcernTime + noMessageDisconnectTime && !isOutOfContact)
        {
            isOutOfContact = true;
            Send(nameof(OpponentLosingConnection));
        }
        else if (Silence <= noMessageConcernTime && isOutOfContact)
        {
            isOutOfContact = false;
            Send(nameof(OpponentRegainedConnection));
        }

        // A cut holds up the other side's report of it too. That report gets time to be taken back.
        if (Silence > noMessageConcernTime)
            lastSilentAt = Time.Real;
        bool hasJustRecovered = Time.Real - lastSilentAt < noMessageConcernTime;
        bool isApart = isOutOfContact || (isOtherOutOfContact && !hasJustRecovered);
        ShowConnectionWindow(isApart && !referee.HasResult);
    }

    void ShowConnectionWindow(bool show)
    {
        if (show == showsConnectionWindow)
            return;
        showsConnectionWindow = show;
        if (show)
            hud.connectionWindow.Open();
        else if (hud.connectionWindow.IsOpen() || hud.connectionWindow.IsFading())
            hud.connectionWindow.Close();
    }

    void RefreshInfoBoxes()
    {
        string? status = Status();
        hud.infoBox.Active = status != null;
        if (status != null)
            hud.infoText.Text = status;
    }

    string? Status()
    {
        if (referee.HasResult)
            return null;
        if (Silence > noMessageConcernTime && !isOutOfContact)
            return Locale.Text("Losing connection to match...");
        if (simulator.nexusSpawned == opponentWorldInfo.multiplayerHQPlaced)
            return null;
        if (simulator.nexusSpawned)
            return Locale.Text("Waiting for the other player...");
        return simulator.opponentHQCountdown is { } countdown
            ? Locale.Text(
                "Select a location for your HQ - {0}",
                Locale.Number(MathF.Max(countdown.time - countdown.elapsedTime, 0), 0)
            )
            : null;
    }
}
