namespace vantor.game;

/// <summary>Holds decoded packets until they are dispatched, so that a burst is spread over frames.</summary>
public class VantorPacketManager : Component
{
    public int receiveProcessingLimit = 60;

    readonly List<VantorPacket> receiveList = [];

    /// <summary>The size of the next batch.</summary>
    public int receiveCount => Math.Min(receiveList.Count, receiveProcessingLimit);

    public VantorPacket? Newest => receiveList.Count > 0 ? receiveList[^1] : null;

    /// <summary>False for a packet that is not valid, which is dropped.</summary>
    public bool ReceiveAndValidatePacket(byte[] deciphered, ulong sender)
    {
        var packet = new VantorPacket(deciphered, sender);
        if (packet.isValid)
            receiveList.Add(packet);
        return packet.isValid;
    }

    public List<VantorPacket>? GetUnprocessedReceives()
    {
        if (receiveCount <= 0)
            return null;
        var batch = receiveList.GetRange(0, receiveCount);
        receiveList.RemoveRange(0, batch.Count);
        return batch;
    }

    public void Clear() => receiveList.Clear();

    protected override void WhenCreated()
    {
        if (receiveProcessingLimit < 1)
            EngineLog.Error(
                $"Packet receive processing limit must be greater than zero, is currently {receiveProcessingLimit}"
            );
    }
}
