using System.Collections.Concurrent;
using System.Diagnostics;
using System.Reflection;
using System.Threading;
using System.Threading.Tasks;
using Tarsovin.Hub.Protocol;

namespace Tarsovin.Tools;

/// <summary>Has many pairs of players replay one match's traffic through a hub process, and times each message.</summary>
sealed class HubBench(int matches, int seconds)
{
    const int ConnectedAtOnce = 16;
    const long BytesThePlayersUseASecond = 56L << 20;

    static readonly TimeSpan Patience = TimeSpan.FromSeconds(30);

    readonly ConcurrentQueue<double> relayMs = [];
    long sent;
    long received;

    public async Task<Figures> Measure()
    {
        var recording = MatchRecording.Make(seconds);
        using var hub = new LocalHub(allowance: 1);
        var pairs = new Player[matches][];
        await Parallel.ForAsync(
            0,
            matches,
            new ParallelOptions { MaxDegreeOfParallelism = ConnectedAtOnce },
            async (match, _) => pairs[match] = await Meet(hub)
        );

        // A thousand players in one process would all stop for garbage at once, and then all send at once, which no
        // real ones do. The hub collects as usual.
        GC.TryStartNoGCRegion(seconds * BytesThePlayersUseASecond);

        // Real matches do not turn in step, so the pairs start spread over a turn.
        var clock = Stopwatch.StartNew();
        await Task.WhenAll(
            pairs.SelectMany(
                (pair, match) =>
                    pair.Zip(recording, (player, lines) => player.Replay(lines, clock, 1.1 * match / matches))
            )
        );
        var everybody = pairs.SelectMany(pair => pair).ToList();
        await Task.WhenAll(everybody.Select(player => player.Link.Echo()));
        await Task.WhenAll(everybody.Select(player => player.Link.Echo()));
        hub.Process.Refresh();
        long memory = hub.Process.PeakWorkingSet64;
        everybody.ForEach(player => player.Link.Close());

        double[] times = [.. relayMs.Order()];
        double At(double share) => Math.Round(times.ElementAtOrDefault((int)(share * times.Length)), 2);
        return new(matches, sent, sent - received, At(0.5), At(0.99), memory >> 20);
    }

    async Task<Player[]> Meet(LocalHub hub)
    {
        var (host, guest) = (new Player(this, hub), new Player(this, hub));
        await Task.WhenAll(host.Link.Open(), guest.Link.Open());
        host.Link.Send(calls => calls.CreateLobby(ticket: 1, isPublic: true));
        ulong lobby = await host.Lobby.WaitAsync(Patience);
        host.Link.Send(calls => calls.SetLobbyData(lobby, new() { ["gameMode"] = "coop" }));
        await host.Link.Echo();
        guest.Link.Send(calls => calls.JoinLobby(ticket: 1, lobby));
        await guest.Lobby.WaitAsync(Patience);
        return [host, guest];
    }

    public sealed record Figures(
        int Matches,
        long Packets,
        long PacketsLost,
        double RelayMsMedian,
        double RelayMsP99,
        long HubMemoryMb
    );

    sealed class Player
    {
        readonly HubBench bench;
        readonly TaskCompletionSource<ulong> entered = new(TaskCreationOptions.RunContinuationsAsynchronously);

        public Player(HubBench bench, LocalHub hub)
        {
            this.bench = bench;
            Link = new()
            {
                Root = hub.Root,
                Name = "Bench",
                OnCallback = Hear,
            };
        }

        public HubLink Link { get; }
        public Task<ulong> Lobby => entered.Task;

        /// <summary>Each message's first packet carries the moment that it was handed over.</summary>
        public async Task Replay(MatchRecording.Message[] messages, Stopwatch clock, double lateBy)
        {
            ulong lobby = await Lobby;
            foreach (var message in messages)
            {
                if (TimeSpan.FromSeconds(lateBy + message.At) - clock.Elapsed is { Ticks: > 0 } wait)
                    await Task.Delay(wait);
                byte[][] packets = Array.ConvertAll(message.Sizes, size => new byte[size]);
                BitConverter.TryWriteBytes(packets[0], Stopwatch.GetTimestamp());
                Interlocked.Add(ref bench.sent, packets.Length);
                Link.Send(calls => calls.SendPackets(lobby, packets));
            }
        }

        void Hear(MethodInfo callback, object?[] arguments)
        {
            if (callback.Name == nameof(IHubCallbacks.LobbyEntered) && arguments[^1] is LobbyInfo lobby)
                entered.TrySetResult(lobby.Id);
            if (callback.Name != nameof(IHubCallbacks.PacketsReceived) || arguments[^1] is not byte[][] packets)
                return;
            bench.relayMs.Enqueue(Stopwatch.GetElapsedTime(BitConverter.ToInt64(packets[0])).TotalMilliseconds);
            Interlocked.Add(ref bench.received, packets.Length);
        }
    }
}
