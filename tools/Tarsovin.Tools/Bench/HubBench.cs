using System.Diagnostics;
using System.Threading;
using System.Threading.Tasks;
using Tarsovin.Hub.Protocol;

namespace Tarsovin.Tools;

/// <summary>
/// Has many pairs of players replay one match's traffic through a hub process, and times each message from one player's
/// hands to the other's. On a busy machine that is mostly the time that all three processes wait for their turn.
/// </summary>
/// <param name="floods">
/// For every fifty connections, one more sends more than the hub will take, and comes back whenever it is cut off. They
/// begin a while before the clock starts, or it would time how they and a hub that has just started are compiled.
/// </param>
sealed class HubBench(int matches, int seconds, bool floods)
{
    const int ConnectedAtOnce = 16;
    const int ConnectionsToAFlood = 50;
    const long BytesThePlayersUseASecond = 56L << 20;

    static readonly TimeSpan AWhile = TimeSpan.FromSeconds(5);

    public async Task<Figures> Measure()
    {
        var recording = MatchRecording.Make(seconds);
        using var hub = new LocalHub(allowance: 1);
        var pairs = new PacketPlayer[matches][];
        await Parallel.ForAsync(
            0,
            matches,
            new ParallelOptions { MaxDegreeOfParallelism = ConnectedAtOnce },
            async (match, _) => pairs[match] = await PacketPlayer.Meet(hub)
        );

        using var crowd = floods ? new CrowdProcess(hub.Root, 2 * matches / ConnectionsToAFlood) : null;
        if (floods)
            await Task.Delay(AWhile);

        // A thousand players in one process would all stop for garbage at once, and then all send at once, which no
        // real ones do. The hub collects as usual.
        GC.TryStartNoGCRegion(seconds * BytesThePlayersUseASecond);

        // Real matches do not turn in step, so the pairs start spread over a turn.
        var clock = Stopwatch.StartNew();
        await Task.WhenAll(
            pairs.SelectMany(
                (pair, match) =>
                    pair.Zip(recording, (player, lines) => Replay(player, lines, clock, 1.1 * match / matches))
            )
        );
        var everybody = pairs.SelectMany(pair => pair).ToList();
        await Task.WhenAll(everybody.Select(player => player.Link.Echo()));
        await Task.WhenAll(everybody.Select(player => player.Link.Echo()));
        hub.Process.Refresh();
        long memory = hub.Process.PeakWorkingSet64;
        everybody.ForEach(player => player.Link.Close());

        double[] times = [.. everybody.SelectMany(player => player.RelayMs).Order()];
        double At(double share) => Math.Round(times.ElementAtOrDefault((int)(share * times.Length)), 2);
        long sent = everybody.Sum(player => player.PacketsSent);
        long lost = sent - everybody.Sum(player => player.PacketsReceived);
        return new(matches, sent, lost, At(0.5), At(0.99), memory >> 20);
    }

    static async Task Replay(PacketPlayer player, MatchRecording.Message[] messages, Stopwatch clock, double lateBy)
    {
        foreach (var message in messages)
        {
            if (TimeSpan.FromSeconds(lateBy + message.At) - clock.Elapsed is { Ticks: > 0 } wait)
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
        public bool Check(bool floods) =>
            Limit.Check(this, new(PacketsLost, 0), new(RelayMsP99, floods ? 20 : 10), new(HubMemoryMb, 500));
    }
}
