using System.Collections.Concurrent;
using System.Diagnostics;
using System.Reflection;
using System.Threading;
using System.Threading.Tasks;
using Tarsovin.Hub.Protocol;

namespace Tarsovin.Tools;

/// <summary>
/// One of two players who have no games, but send each other as much as games do. Each message's first packet carries
/// its number and the moment that it was handed over, so whoever receives it knows whether one is missing, or was late.
/// </summary>
public sealed class PacketPlayer
{
    const int HeaderBytes = 2 * sizeof(long);

    static readonly TimeSpan Patience = TimeSpan.FromSeconds(30);

    readonly TaskCompletionSource<ulong> entered = new(TaskCreationOptions.RunContinuationsAsynchronously);
    long messagesSent;
    long messagesReceived;
    long packetsSent;
    long packetsReceived;

    public PacketPlayer(LocalHub hub, string name = "Packets")
    {
        Link = new()
        {
            Root = hub.Root,
            Name = name,
            OnSignedIn = (_, identity) => Id = identity.Id,
            OnCallback = Hear,
            OnEnded = _ => HasLostHub = true,
        };
    }

    public HubLink Link { get; }
    public ulong Id { get; private set; }
    public bool HasLostHub { get; private set; }
    public Task<ulong> Lobby => entered.Task;
    public long PacketsSent => Interlocked.Read(ref packetsSent);
    public long PacketsReceived => Interlocked.Read(ref packetsReceived);

    /// <summary>Whether messages have arrived in the wrong order, which the hub must prevent.</summary>
    public bool HasHeardOutOfOrder { get; private set; }

    /// <summary>How long each message to this player took.</summary>
    public ConcurrentQueue<double> RelayMs { get; } = [];

    /// <summary>Every callback, on the network's thread. A slow reader is one that takes its time here.</summary>
    public Action<MethodInfo, object?[]> OnCallback { get; set; } = (_, _) => { };

    /// <summary>Creates two players, and brings them into one lobby.</summary>
    public static async Task<PacketPlayer[]> Meet(LocalHub hub)
    {
        var (host, guest) = (new PacketPlayer(hub), new PacketPlayer(hub));
        await Task.WhenAll(host.Link.Open(), guest.Link.Open());
        await host.Host();
        await guest.Join(host);
        return [host, guest];
    }

    public async Task<ulong> Host()
    {
        Link.Send(calls => calls.CreateLobby(ticket: 1, isPublic: true));
        ulong lobby = await Lobby.WaitAsync(Patience);
        Link.Send(calls => calls.SetLobbyData(lobby, new() { ["gameMode"] = "coop" }));
        await Link.Echo();
        return lobby;
    }

    public async Task Join(PacketPlayer host)
    {
        ulong lobby = await host.Lobby;
        Link.Send(calls => calls.JoinLobby(ticket: 1, lobby));
        await Lobby.WaitAsync(Patience);
    }

    /// <summary>Sends one frame's packets to the other player of the lobby.</summary>
    public void Send(params int[] sizes)
    {
        ulong lobby = Lobby.Result;
        byte[][] packets = Array.ConvertAll(sizes, size => new byte[size]);
        BitConverter.TryWriteBytes(packets[0], Stopwatch.GetTimestamp());
        BitConverter.TryWriteBytes(packets[0].AsSpan(sizeof(long)), messagesSent++);
        Interlocked.Add(ref packetsSent, packets.Length);
        Link.Send(calls => calls.SendPackets(lobby, packets));
    }

    void Hear(MethodInfo callback, object?[] arguments)
    {
        if (callback.Name == nameof(IHubCallbacks.LobbyEntered) && arguments[^1] is LobbyInfo lobby)
            entered.TrySetResult(lobby.Id);
        if (callback.Name == nameof(IHubCallbacks.PacketsReceived) && arguments[^1] is byte[][] packets)
            Receive(packets);
        OnCallback(callback, arguments);
    }

    void Receive(byte[][] packets)
    {
        Interlocked.Add(ref packetsReceived, packets.Length);
        // What was too much for one message comes in several, of which only the first has the header.
        if (packets[0].Length < HeaderBytes || BitConverter.ToInt64(packets[0]) is not (> 0 and var sent))
            return;
        HasHeardOutOfOrder |= BitConverter.ToInt64(packets[0], sizeof(long)) != messagesReceived++;
        RelayMs.Enqueue(Stopwatch.GetElapsedTime(sent).TotalMilliseconds);
    }
}
