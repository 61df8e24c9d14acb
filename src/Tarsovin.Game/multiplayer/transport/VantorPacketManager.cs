namespace vantor.game;

/// <summary>
/// A queue for received packets, so that a large number of them is handled over several frames. It also has a queue for
/// sending, but packets are sent to the hub directly.
/// </summary>
public class VantorPacketManager : Component
{
    // The most packets in a frame
    public int sendProcessingLimit = 60;
    public int receiveProcessingLimit = 60;

    readonly List<VantorPacket> sendList = [];
    readonly List<VantorPacket> receiveList = [];

    /// <summary>The number of packets to send next.</summary>
    public int sendCount => Math.Min(sendList.Count, sendProcessingLimit);

    /// <summary>The number of packets to handle next.</summary>
    public int receiveCount => Math.Min(receiveList.Count, receiveProcessingLimit);

    public VantorPacket? Newest => receiveList.Count > 0 ? receiveList[^1] : null;

    public void SendPacket(VantorPacket packet) => sendList.Add(packet);

    /// <summary>Returns false, and drops the packet, if it is invalid.</summary>
    public bool ReceiveAndValidatePacket(byte[] deciphered, ulong sender)
    {
        var packet = new VantorPacket(deciphered, sender);
        if (packet.isValid)
            receiveList.Add(packet);
        return packet.isValid;
    }

    public List<VantorPacket>? GetUnprocessedSends() => TakeBatch(sendList, sendCount);

    public List<VantorPacket>? GetUnprocessedReceives() => TakeBatch(receiveList, receiveCount);

    public void Clear()
    {
        sendList.Clear();
        receiveList.Clear();
    }

    protected override void WhenCreated()
    {
        if (sendProcessingLimit < 1)
            EngineLog.Error(
                $"Packet send processing limit must be greater than zero, is currently {sendProcessingLimit}"
            );
        if (receiveProcessingLimit < 1)
            EngineLog.Error(
                $"Packet receive processing limit must be greater than zero, is currently {receiveProcessingLimit}"
            );
    }

    static List<VantorPacket>? TakeBatch(List<VantorPacket> queue, int count)
    {
        if (count <= 0)
            return null;
        var batch = queue.GetRange(0, count);
        queue.RemoveRange(0, count);
        return batch;
    }
}
