using System.Collections.Concurrent;
using System.Diagnostics;
using System.Reflection;
using System.Threading;
using System.Threading.Tasks;
using Tarsovin.Hub.Protocol;

namespace Tarsovin.Tools;

/// <summary>
/// A player without a game, who sends packets to another one in the same lobby. What one <see cref="Send"/> sends is a
/// message. Its first packet has its number and the time of sending, so the receiver notices lost and late messages.
/// </summary>
public sealed class PacketPlayer
{
    const int HeaderBytes = 2 * sizeof(long);

    static readonly TimeSpan Timeout = TimeSpan.FromSeconds(30);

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
            OnSignedIn = (_, identity) => Identity = identity,
            OnCallback = HandleCallback,
            OnEnded = _ => HasLostHub = true,
        };
    }

    public HubLink Link { get; }
    public Identity? Identity { get; private set; }
    public ulong Id => Identity?.Id ?? 0;
    public bool HasLostHub { get; private set; }
    public Task<ulong> Lobby => entered.Task;
    public long PacketsSent => Interlocked.Read(ref packetsSent);
    public long PacketsReceived => Interlocked.Read(ref packetsReceived);

    /// <summary>Whether a message was lost or arrived in the wrong order, which the hub must prevent.</summary>
    public bool ReceivedOutOfOrder { get; private set; }

    /// <summary>How long each message to this player took.</summary>
    public ConcurrentQueue<double> RelayMs { get; } = [];

    /// <summary>
    /// Is called for every callback, on the network's thread. A test can delay it to simulate a slow reader.
    /// </summary>
    public Action<MethodInfo, object?[]> OnCallback { get; set; } = (_, _) => { };

    /// <summary>Creates two players, and brings them into one lobby.</summary>
    public static async Task<PacketPlayer[]> CreatePair(LocalHub hub)
    {
        var (host, guest) = (new PacketPlayer(hub), new PacketPlayer(hub));
        await Task.WhenAll(host.Link.Open(), guest.Link.Open());
        await host.Host();
        await guest.Join(host);
        return [host, guest];
    }

    /// <summary>Waits until the hub has stored how the match in this lobby ended.</summary>
    public static async Task<LobbyEnd> AwaitEnd(LocalHub hub, ulong lobby)
    {
        var witness = new PacketPlayer(hub);
        await witness.Link.Open();
        LobbyEnd? end = null;
        while (end == null)
            await witness.Link.Ask(calls => calls.AskWhatEnded(lobby), it => end = it);
        witness.Link.Close();
        return end;
    }

    public async Task<ulong> Host()
    {
        Link.Send(calls => calls.CreateLobby(ticket: 1, isPublic: true));
        ulong lobby = await Lobby.WaitAsync(Timeout);
        Link.Send(calls => calls.SetLobbyData(lobby, new() { ["gameMode"] = "coop" }));
        await Link.Echo();
        return lobby;
    }

    public async Task Join(PacketPlayer host)
    {
        ulong lobby = await host.Lobby;
        Link.Send(calls => calls.JoinLobby(ticket: 1, lobby));
        await Lobby.WaitAsync(Timeout);
    }

    /// <summary>Sends one frame's packets, of these sizes in bytes, to the other player of the lobby.</summary>
    public void Send(params int[] sizes)
    {
        ulong lobby = Lobby.Result;
        byte[][] packets = Array.ConvertAll(sizes, size => new byte[size]);
        BitConverter.TryWriteBytes(packets[0], Stopwatch.GetTimestamp());
        BitConverter.TryWriteBytes(packets[0].AsSpan(sizeof(long)), messagesSent++);
        Interlocked.Add(ref packetsSent, packets.Length);
        Link.Send(calls => calls.SendPackets(lobby, packets));
    }

    void HandleCallback(MethodInfo callback, object?[] arguments)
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
        // The hub may deliver a message in several callbacks. Only the first one has the header.
        if (packets[0].Length < HeaderBytes || BitConverter.ToInt64(packets[0]) is not (> 0 and var sent))
            return;
        ReceivedOutOfOrder |= BitConverter.ToInt64(packets[0], sizeof(long)) != messagesReceived++;
        RelayMs.Enqueue(Stopwatch.GetElapsedTime(sent).TotalMilliseconds);
    }
}
