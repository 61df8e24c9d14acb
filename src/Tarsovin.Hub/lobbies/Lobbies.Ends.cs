using System.Diagnostics;
using System.Security.Cryptography;

namespace Tarsovin.Hub;

// When a player leaves a full lobby, the match is over, and its loser is stored. After a lost connection, this is done a
// second later: if the other player's connection has been lost too by then, nobody has lost. Nobody has lost either if
// a lobby from before the last restart has no stored loser.
public sealed partial class Lobbies
{
    /// <summary>
    /// Random, so that a game cannot take a new lobby for one that it knew before the hub restarted. An id from the
    /// clock could repeat, because the clock may be behind after a crash.
    /// </summary>
    readonly ulong firstId = LobbyInfo.Marker | (ulong)RandomNumberGenerator.GetInt32(int.MaxValue) << 24;

    /// <summary>
    /// Stored as the loser if both players lost their connections at the same time, the hub had just stood still, or the
    /// loser's data was removed.
    /// </summary>
    const ulong Nobody = 0;

    /// <summary>A living connection is never silent for longer, because of its keep-alives.</summary>
    static readonly TimeSpan MaxHealthySilence = 2 * HubLimits.KeepAlive;

    /// <summary>
    /// If the hub's computer sleeps or stands still for longer, games give up their connections. When the hub continues,
    /// it notices that of one player first, and the other one still looks healthy.
    /// </summary>
    static readonly TimeSpan MaxStandstill = TimeSpan.FromSeconds(25);

    /// <summary>How long after a standstill lost connections may still be due to it.</summary>
    static readonly TimeSpan Recovery = TimeSpan.FromSeconds(10);

    /// <summary>
    /// If both connections are lost within this time, the fault lies between the players and the hub. For example, a
    /// reverse proxy has been restarted.
    /// </summary>
    static readonly TimeSpan SharedFault = TimeSpan.FromSeconds(1);

    // By the system's clock, because a Stopwatch may not run while the computer sleeps.
    DateTime nextTick = DateTime.MaxValue;
    long standstillEnded;

    /// <summary>Completes when the end of the match that was interrupted last has been stored.</summary>
    Task latestInterruption = Task.CompletedTask;

    bool IsStandingStill => DateTime.UtcNow - nextTick >= MaxStandstill;

    /// <summary>
    /// How the match in that lobby ended for a player who was disconnected. If the hub did not fail and the other
    /// player did not lose first, this player has lost. Null if nobody has left the lobby yet.
    /// </summary>
    public async Task<LobbyEnd?> EndOf(ulong id, Peer peer)
    {
        await latestInterruption.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        if (database.Find<long?>("SELECT loser FROM matchEnds WHERE lobby = @id", new { id }) is { } loser)
            return new(
                HubFailed: (ulong)loser == Nobody,
                OtherLostFirst: (ulong)loser is not Nobody && (ulong)loser != peer.Id
            );
        lock (gate)
            return id < firstId || id > lastId ? new(HubFailed: true) : null;
    }

    public void ReportDefeat(Peer peer, ulong id)
    {
        lock (gate)
            if (LobbyOf(peer) is { } lobby && lobby.Id == id)
                lobby.LastDefeat = (peer, Stopwatch.GetTimestamp());
    }

    /// <summary>Notices by the delay of the hub's timer that the hub has stood still.</summary>
    public void Tick(TimeSpan interval)
    {
        lock (gate)
        {
            if (IsStandingStill)
                standstillEnded = Stopwatch.GetTimestamp();
            nextTick = DateTime.UtcNow + interval;
        }
    }

    // The leaving player loses, unless the hub has stood still, both connections are dead, or the other player has
    // already lost.
    ulong FindLoser(Lobby lobby, Peer leaving, Peer staying, MemberChange how)
    {
        if (IsStandingStill || Stopwatch.GetElapsedTime(standstillEnded) < Recovery)
            return Nobody;
        if (how == MemberChange.Disconnected && staying.Silence > MaxHealthySilence)
            return Nobody;
        return (FindDefeated(lobby) ?? leaving).Id;
    }

    // The player who has reported a defeat, if the other one has hardly been heard from since.
    static Peer? FindDefeated(Lobby lobby) =>
        lobby.LastDefeat is (var loser, var time)
        && lobby.Other(loser)?.Silence + MaxHealthySilence > Stopwatch.GetElapsedTime(time)
            ? loser
            : null;

    // Waits first, because the other player's connection may be about to be lost too.
    async Task StoreInterruption(Lobby lobby, ulong loser)
    {
        await Task.Delay(SharedFault);
        lock (gate)
            loser = lobby.HasLostLastMember ? Nobody : loser;
        StoreEnd(lobby.Id, loser);
    }

    void StoreEnd(ulong id, ulong loser) =>
        database.Execute("INSERT OR IGNORE INTO matchEnds VALUES (@id, @loser)", new { id, loser });
}
