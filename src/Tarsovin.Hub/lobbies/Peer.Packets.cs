/*
 * Passes relayed packets on to this player in their order, split into several messages if they are
 * large.
 */
namespace Tarsovin.Hub;

public sealed partial class Peer
{
    /// <summary>Small enough for a very slow connection to receive within <see cref="HubLimits.Timeout"/>.</summary>
    const int BytesAtATime = 64 * 1024;

    public void NotifyPackets(ulong lobby, ulong sender, byte[][] packets)
    {
        for (int sent = 0, count; sent < packets.Length; sent += count)
        {
            int bytes = packets[sent].Length;
            // The packet that reaches the limit is still included: of three packets of 40 KiB, two
            // go together and the third alone.
            for (count = 1; sent + count < packets.Length && bytes < BytesAtATime; count++)
                bytes += packets[sent + count].Length;
            byte[][] some = packets[sent..(sent + count)];
            Notify(game => game.PacketsReceived(lobby, sender, some), bytes);
        }
    }
}
