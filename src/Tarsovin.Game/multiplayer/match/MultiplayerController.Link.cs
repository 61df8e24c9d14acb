using static vantor.game.NetworkReceiver.Reciever;

namespace vantor.game;

// Measures the quality of the connection, and reacts when it is interrupted or lost.
public partial class MultiplayerController
{
    /// <summary>After a ping this slow, a turn's second update is skipped until the next ping is sent.</summary>
    public const int Q2_THROTTLE_TIME_MS = 1000;

    /// <summary>The average ping that sets <see cref="detectedRegularHighPing"/>.</summary>
    public const int PERMANENT_Q2_THROTTLE_AVG_PING_MS = 600;

    /// <summary>From this average ping on, in milliseconds, each turn takes twice as long.</summary>
    public const int HIGH_PING_SLOWDOWN_BOUNDARY = 800;

    const float SecondsBetweenPings = 5;
    const float SecondsUntilConcern = 5;
    const float SecondsFromConcernToLostContact = 10;
    const float SecondsBetweenEmptyPackets = 1;

    readonly CircularBuffer<int> averagePingBuffer = new(5);
    float secondsSincePing;
    bool waitingOnReturnPing;
    TimeSpan pingStartTime;
    TimeSpan pingReturnTime;
    bool isOutOfContact;
    bool isOtherOutOfContact;
    bool showsConnectionWindow;
    float lastSilentAt = float.NegativeInfinity;

    /// <summary>
    /// Set when the last five pings have been slow on average. For the rest of the match, this game then sends only one
    /// update a turn.
    /// </summary>
    public bool detectedRegularHighPing { get; private set; }

    /// <summary>Whether the other player has left, or this one has lost the connection to the hub.</summary>
    public bool IsDisconnected { get; private set; }

    /// <summary>In whole milliseconds.</summary>
    public float averagePing => averagePingBuffer.Sum() / Math.Max(averagePingBuffer.Count, 1);

    static TimeSpan Now => TimeSpan.FromTicks(Time.RealTicks);

    /// <summary>How many seconds ago the other player's last message arrived; 0 after a disconnection.</summary>
    float Silence => IsDisconnected ? 0 : network.messageLastReceivedTime;

    public int GetOpponentPing() => Maths.CeilToInt(network.GetOtherPlayer()?.ping ?? 0);

    /// <summary>False sends a ping. True is the other player's reply.</summary>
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

    /// <summary>
    /// True means that the local player gives up. False is the other player's message that they have given up.
    /// </summary>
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

    /// <summary>
    /// Called when the player closes the window before placing their headquarters. Nobody wins then. Returns a question
    /// if the player loses rank or a stage of the co-op campaign.
    /// </summary>
    public MenuPopup? AskToLeaveEarly(Action leave)
    {
        if (referee.HasResult || network.GetOtherPlayer() is not { } other)
            return null;
        if (RankAtStake > 0)
            return Ask.Choose(
                "Are you sure you want to quit?",
                "If you leave now, you lose {0} Skill.",
                ("Cancel", null),
                ("Quit", leave),
                RankAtStake
            );
        return CoopCampaignManager.NextStageWith(other.steamID) < world.launchdata.multiplayerMetadata?.campaignStage
            ? CoopCampaignManager.AskToLoseStage(leave)
            : null;
    }

    /// <summary>
    /// Leaves the lobby, because one of the players has left or lost the connection. The menu then says so.
    /// </summary>
    public void LeaveWithoutPartner()
    {
        network.lobbyManager.CloseLobby();
        LeaveForMenu(new ExitData(ExitData.Command.ShowMultiplayerDisconnect));
    }

    void RunPingClock()
    {
        secondsSincePing += Time.Delta;
        if (secondsSincePing <= (waitingOnReturnPing ? 2 : 1) * SecondsBetweenPings)
            return;
        secondsSincePing = 0;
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

    // A paused game sends no data. Send empty packets, so that the other player does not take the silence for a lost
    // connection.
    void CheckConnection()
    {
        if (Time.Real - network.LastSentToPeer >= SecondsBetweenEmptyPackets && !IsDisconnected)
            network.SendImmediateEmpty(VantorPacket.Target.Player);

        if (Silence > SecondsUntilConcern + SecondsFromConcernToLostContact && !isOutOfContact)
        {
            isOutOfContact = true;
            Send(nameof(OpponentLosingConnection));
        }
        else if (Silence <= SecondsUntilConcern && isOutOfContact)
        {
            isOutOfContact = false;
            Send(nameof(OpponentRegainedConnection));
        }

        // After an interruption, the other player's message about it arrives late. Give them time to cancel it.
        if (Silence > SecondsUntilConcern)
            lastSilentAt = Time.Real;
        bool hasJustRecovered = Time.Real - lastSilentAt < SecondsUntilConcern;
        bool isInterrupted = isOutOfContact || (isOtherOutOfContact && !hasJustRecovered);
        ShowConnectionWindow((isInterrupted || referee.IsCutOff) && !referee.HasResult);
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
        if (Silence > SecondsUntilConcern && !isOutOfContact)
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
