using System.Collections.Concurrent;

namespace Tarsovin.Hub;

/// <summary>All connections that are signed in.</summary>
public sealed class Peers
{
    readonly ConcurrentDictionary<Peer, bool> peers = [];

    /// <summary>Raised when a connection has closed and its last call has been handled.</summary>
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
