using static vantor.game.VantorPacket;

namespace vantor.game;

// The hub delivers all messages reliably and in order, so there is no difference between immediate and buffered
// sending.
public partial class SteamNetworkManager
{
    /// <summary>These messages can change the scene. The packets after them are then for the next scene.</summary>
    static readonly string[] SceneChanges =
    [
        nameof(DozorMultiplayerController.StartGame),
        nameof(MultiplayerGameOverVoteHandler.ReturnWithParty),
    ];

    static readonly SteamNetworkEncryptor Loopback = new();

    bool hasStoppedReading;

    /// <summary>How many seconds ago the last packet from the other player arrived.</summary>
    public float messageLastReceivedTime { get; private set; }

    /// <summary>Shown in the debug panel.</summary>
    public long BytesReceived { get; private set; }

    /// <summary>When the last packet was sent to the other player, in real time.</summary>
    public float LastSentToPeer { get; private set; }

    /// <summary>Raised for each packet to the other player, with its size.</summary>
    public event Action<int>? SentToPeer;

    bool MayRead =>
        !hasStoppedReading && encryptor.HasKey && !SceneChanges.Contains(packetManager.Newest?.receiverName);

    public void SendMethod(Target target, string method, params object[] values) => Send(new(target, method, values));

    public void SendImmediateMethod(Target target, string method, params object[] values) =>
        SendMethod(target, method, values);

    public void SendProperty(Target target, string field, object value) => Send(Property(target, field, value));

    public void SendImmediateProperty(Target target, string field, object value) => SendProperty(target, field, value);

    /// <summary>Only shows the receiver that this game is still connected.</summary>
    public void SendEmpty(Target target) => Send(new(target));

    /// <inheritdoc cref="SendEmpty"/>
    public void SendImmediateEmpty(Target target) => SendEmpty(target);

    public void SendReceipt(Target target, MultiplayerPacketReceiptManager.ReceiptName name) =>
        SendImmediateMethod(target, nameof(MultiplayerPacketReceiptManager.ReceiveReceipt), name);

    /// <summary>Leaves all further packets and events of the lobby to the next scene.</summary>
    public void StopReading() => hasStoppedReading = true;

    /// <summary>Returns true if a packet from the other player has arrived.</summary>
    public bool PollSteamNetwork()
    {
        // Handle earlier packets before the lobby's events. Players who have left must still be members while their
        // packets are handled.
        if (!hasStoppedReading && (packetManager.receiveCount == 0 || !CanExchangePackets))
            Lobbies.Instance.RunCallbacks();

        bool heardPeer = false;
        while (MayRead && Lobbies.Instance.ReadP2PPacket(out var message, out ulong from))
        {
            heardPeer |= from != Lobbies.LocalUser;
            BytesReceived += message.Length;
            if (
                CipherWith(from).Decrypt(message) is not { } plain
                || !packetManager.ReceiveAndValidatePacket(plain, from)
            )
                ReportModifiedPacket();
        }
        if (heardPeer)
            messageLastReceivedTime = 0;

        if (CanExchangePackets && packetManager.GetUnprocessedReceives() is { } batch)
            foreach (var packet in batch.TakeWhile(_ => CanExchangePackets))
                Dispatch(packet);
        return heardPeer;
    }

    void Send(VantorPacket packet)
    {
        if (!CanExchangePackets)
            return;
        if (packet.target == Target.Host)
            SendTo(lobbyManager.hostID, packet);
        else if (packet.target == Target.AllPlayers)
            connectedPlayers.ForEach(player => SendTo(player.steamID, packet));
        else if (packet.target == Target.Player && GetOtherPlayer() is { } other)
            SendTo(other.steamID, packet);
    }

    void SendTo(ulong user, VantorPacket packet)
    {
        byte[] message = CipherWith(user).Encrypt(packet.contents);
        if (user != Lobbies.LocalUser)
        {
            LastSentToPeer = Time.Real;
            SentToPeer?.Invoke(message.Length);
        }
        if (!Lobbies.Instance.SendP2PPacket(user, message))
            LogFailure($"Failed to send P2P message of type {packet.receiverName}");
    }

    // The lobby's key changes with its owner. Packets to the local player need another key, because the owner can leave
    // before they are read.
    SteamNetworkEncryptor CipherWith(ulong user) => user == Lobbies.LocalUser ? Loopback : encryptor;

    void ReportModifiedPacket()
    {
        if (hasDetectedModifiedPacket)
            return;
        hasDetectedModifiedPacket = true;
        if (GetLocalPlayer() is { } local)
            Analytics.Kibana(
                "multiplayer_cheat",
                [
                    "modified_packet",
                    lobbyManager.IsCoopLobby() ? "COOP" : "VS",
                    $"{local.steamID}",
                    local.playerDisplayName,
                ]
            );
        SendImmediateMethod(Target.Player, nameof(MultiplayerController.OtherPlayerDetectedModifiedPacket));
    }
}
