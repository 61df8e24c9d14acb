using System.Diagnostics;
using System.Threading;
using System.Threading.Tasks;
using Tarsovin.Hub.Protocol;

namespace Tarsovin.Tools;

/// <summary>
/// Has many pairs of players replay one match's traffic through a hub process, and measures how long each message takes
/// from one player to the other. On a busy machine, that is mostly the time that the processes wait for a processor.
/// </summary>
/// <param name="withFlood">
/// For every fifty connections, one more sends as much as it can, and connects again whenever the hub closes it. These
/// additional connections start a few seconds before the measurement, which would otherwise include the time to compile
/// their code.
/// </param>
sealed class HubBench(int matches, int seconds, bool withFlood)
{
    const int MaxConcurrentConnects = 16;
    const int ConnectionsPerFlood = 50;
    const long BytesAllocatedPerSecond = 56L << 20;
    const double SecondsPerTurn = 1.1;

    static readonly TimeSpan WarmUp = TimeSpan.FromSeconds(5);

    public async Task<Figures> Measure()
    {
        var recording = MatchRecording.Make(seconds);
        using var hub = new LocalHub(rateLimitFactor: 1);
        var pairs = new PacketPlayer[matches][];
        await Parallel.ForAsync(
            0,
            matches,
            new ParallelOptions { MaxDegreeOfParallelism = MaxConcurrentConnects },
            async (match, _) => pairs[match] = await PacketPlayer.CreatePair(hub)
        );

        using var attackers = withFlood ? new CrowdProcess(hub.Root, 2 * matches / ConnectionsPerFlood) : null;
        if (withFlood)
            await Task.Delay(WarmUp);

        // No garbage collection in this process: it would stop all thousand players at once, and then they would all
        // send at once, unlike real ones.
        GC.TryStartNoGCRegion(seconds * BytesAllocatedPerSecond);

        // The turns of real matches do not coincide, so the pairs do not all start at the same moment.
        var clock = Stopwatch.StartNew();
        await Task.WhenAll(
            pairs.SelectMany(
                (pair, match) =>
                    pair.Zip(
                        recording,
                        (player, lines) => Replay(player, lines, clock, delaySeconds: SecondsPerTurn * match / matches)
                    )
            )
        );
        var everybody = pairs.SelectMany(pair => pair).ToList();
        // After the first echo, the hub has received all messages. After the second, so have the players.
        for (int echo = 0; echo < 2; echo++)
            await Task.WhenAll(everybody.Select(player => player.Link.Echo()));
        hub.Process.Refresh();
        long memory = hub.Process.PeakWorkingSet64;
        everybody.ForEach(player => player.Link.Close());

        double[] times = [.. everybody.SelectMany(player => player.RelayMs).Order()];
        double At(double fraction) => Math.Round(times.ElementAtOrDefault((int)(fraction * times.Length)), 2);
        long sent = everybody.Sum(player => player.PacketsSent);
        long lost = sent - everybody.Sum(player => player.PacketsReceived);
        return new(matches, sent, lost, At(0.5), At(0.99), memory >> 20);
    }

    static async Task Replay(
        PacketPlayer player,
        MatchRecording.Message[] messages,
        Stopwatch clock,
        double delaySeconds
    )
    {
        foreach (var message in messages)
        {
            if (TimeSpan.FromSeconds(delaySeconds + message.At) - clock.Elapsed is { Ticks: > 0 } wait)
                await Task.Delay(wait);
            player.Send(message.Sizes);
        }
    }

    public sealed record Figures(
        int Matches,
        long Packets,
        long PacketsLost,
        double RelayMsMedian,
        double RelayMsP99,
        long HubMemoryMb
    )
    {
        public bool Check(bool withFlood) =>
            Limit.Check(this, new(PacketsLost, 0), new(RelayMsP99, withFlood ? 20 : 10), new(HubMemoryMb, 500));
    }
}
