using Tarsovin.Hub.Protocol;
using static vantor.game.TrackedStats;

namespace vantor.game;

/// <summary>
/// The player's rank and winning streak before a ranked match. They are stored until the match has a result. If it was
/// interrupted, the hub is asked for the reason at the next sign-in, because the game cannot tell whether the hub, the
/// other player or its own connection has ended the match.
/// </summary>
[Serializable]
public sealed class VersusStake
{
    /// <summary>The hub's id. In older files, it follows the hub's address.</summary>
    public string hub = "";

    /// <summary>0 if there is no unfinished match.</summary>
    public ulong lobby;
    public int rank;
    public int streak;

    bool IsOnThisHub => lobby != 0 && hub.EndsWith(SteamManager.Hub.HubId, StringComparison.Ordinal);

    public static void Forget() => Platform.Stake = new();

    /// <summary>A stake from another hub is kept until that hub is reachable.</summary>
    public static void Replace(ulong lobby, int rank, int streak)
    {
        if (Platform.Stake is { lobby: not 0, IsOnThisHub: false } other)
            Platform.OlderStakes.Add(other);
        Platform.Stake = new()
        {
            hub = SteamManager.Hub.HubId,
            lobby = lobby,
            rank = rank,
            streak = streak,
        };
    }

    /// <summary>Adds the stake to the statistics for the hub, from where the player's other computers get it.</summary>
    public void CopyTo(Dictionary<string, int> statistics)
    {
        int[] values = IsOnThisHub ? [rank, streak, (int)(lobby >> 32), (int)lobby] : [0, 0, 0, 0];
        foreach (var (name, value) in HubLimits.Stake.Zip(values))
            statistics[name] = value;
    }

    public static void CopyFrom(Func<string, int> statistics)
    {
        if (HubLimits.Stake.Select(statistics).ToArray() is [var rank, var streak, var high, var low])
            Replace((ulong)(uint)high << 32 | (uint)low, rank, streak);
    }

    /// <summary>Cancels the effect of the match in that lobby of the current hub.</summary>
    public static void Refund(ulong lobby)
    {
        if (lobby == Platform.Stake.lobby && Platform.Stake.IsOnThisHub)
            Platform.Stake.End(isReturned: true);
    }

    /// <summary>
    /// Called after synchronising with a hub. Asks it whether this player has ended the unfinished matches.
    /// </summary>
    public static void Settle()
    {
        foreach (var stake in Platform.OlderStakes.Append(Platform.Stake).Where(stake => stake.IsOnThisHub).ToArray())
            SteamManager.Hub.Ask(
                hub => hub.AskWhatEnded(stake.lobby),
                end =>
                {
                    if (end != null && (Platform.Stake == stake || Platform.OlderStakes.Contains(stake)))
                        stake.End(isReturned: end.HubFailed || end.OtherLostFirst);
                }
            );
    }

    // Adds what the match has cost to the current values, because the player may have won other matches since.
    void End(bool isReturned)
    {
        if (Platform.OlderStakes.Remove(this))
            Platform.Save();
        else
            Forget();
        if (isReturned)
        {
            int rankNow = Platform.GetStat(VERSUS_RANK) + rank - MultiplayerController.AfterLoss(rank);
            Platform.SetStat(VERSUS_RANK, rankNow);
            Platform.SetStat(VERSUS_WIN_STREAK, Platform.GetStat(VERSUS_WIN_STREAK) + streak);
            MultiplayerController.UploadRank(rankNow);
        }
        Platform.StoreStats();
    }
}
