namespace Tarsovin.Hub;

public sealed partial class Peer
{
    const int MostBytesWaiting = 8 * 1024 * 1024;

    int bytesWaiting;

    /// <summary>Packets are large, so a reader can fall too far behind in bytes long before it does in messages.</summary>
    public void PostPackets(ulong lobby, ulong sender, byte[][] packets)
    {
        int bytes = packets.Sum(packet => packet.Length);
        if (Interlocked.Add(ref bytesWaiting, bytes) > MostBytesWaiting)
            connection.Abort();
        else
            Post(game =>
            {
                Interlocked.Add(ref bytesWaiting, -bytes);
                return game.PacketsReceived(lobby, sender, packets);
            });
    }
}
