using static vantor.game.VantorPacket;

namespace vantor.game;

// The hub delivers everything reliably and in order, so an immediate send and a buffered one are the same.
public partial class SteamNetworkManager
{
    /// <summary>What follows one of these calls is meant for the next scene, if the call is obeyed.</summary>
    static readonly string[] SceneChanges =
    [
        nameof(DozorMultiplayerController.StartGame),
        nameof(MultiplayerGameOverVoteHandler.ReturnWithParty),
    ];

    static readonly SteamNetworkEncryptor Loopback = new();

    bool hasStoppedReading;

    /// <summary>Seconds since a packet last came from the other player.</summary>
    public float messageLastReceivedTime { get; private set; }

    /// <summary>For the developers' panel.</summary>
    public long BytesReceived { get; private set; }

    /// <summary>When a packet last went to the other player, in real time.</summary>
    public float LastSentToPeer { get; private set; }

    /// <summary>Given the size of each packet that goes to the other player.</summary>
    public event Action<int>? SentToPeer;

    bool MayRead =>
        !hasStoppedReading && encryptor.HasKey && !SceneChanges.Contains(packetManager.Newest?.receiverName);

    public void SendMethod(Target target, string method, params object[] values) => Send(new(target, method, values));

    public void SendImmediateMethod(Target target, string method, params object[] values) =>
        SendMethod(target, method, values);

    public void SendProperty(Target target, string field, object value) => Send(Property(target, field, value));

    public void SendImmediateProperty(Target target, string field, object value) => SendProperty(target, field, value);

    public void SendEmpty(Target target) => Send(new(target));

    public void SendImmediateEmpty(Target target) => SendEmpty(target);

    public void SendReceipt(Target target, MultiplayerPacketReceiptManager.ReceiptName name) =>
        SendImmediateMethod(target, nameof(MultiplayerPacketReceiptManager.ReceiveReceipt), name);

    /// <summary>Leaves all further packets and news of the lobby to the next scene's session.</summary>
    public void StopReading() => hasStoppedReading = true;

    /// <summary>True when a packet came from the other player.</summary>
    public bool PollSteamNetwork()
    {
        // News of the lobby waits for the packets before it: a leaver is still a member while theirs are dispatched.
        if (!hasStoppedReading && (packetManager.receiveCount == 0 || !IsTalking))
            Lobbies.Own.RunCallbacks();

        bool heardPeer = false;
        while (MayRead && Lobbies.Own.ReadP2PPacket(out var message, out ulong from))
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

        if (IsTalking && packetManager.GetUnprocessedReceives() is { } batch)
            foreach (var packet in batch.TakeWhile(_ => IsTalking))
                Dispatch(packet);
        return heardPeer;
    }

    void Send(VantorPacket packet)
    {
        if (!IsTalking)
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
        if (!Lobbies.Own.SendP2PPacket(user, message))
            LogFailure($"Failed to send P2P message of type {packet.receiverName}");
    }

    // The lobby's key changes with its owner, who can leave while a packet to ourselves still waits to be read.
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
