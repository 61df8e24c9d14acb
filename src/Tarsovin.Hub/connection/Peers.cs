using System.Collections.Concurrent;

namespace Tarsovin.Hub;

/// <summary>Everyone who is signed in now.</summary>
public sealed class Peers
{
    readonly ConcurrentDictionary<Peer, bool> peers = [];

    /// <summary>Raised once for each, after the last of its calls has been handled.</summary>
    public event Action<Peer>? Left;

    public IEnumerable<Peer> All => peers.Keys;

    public void Add(Peer peer) => peers[peer] = true;

    public void Remove(Peer peer)
    {
        peers.TryRemove(peer, out _);
        Left?.Invoke(peer);
        peer.Close();
    }
}
