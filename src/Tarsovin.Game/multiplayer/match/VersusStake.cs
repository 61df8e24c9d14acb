using Tarsovin.Hub.Protocol;
using static vantor.game.TrackedStats;

namespace vantor.game;

/// <summary>
/// The player's rank and winning streak before a ranked match. The match begins like a defeat, which costs rank and
/// ends the streak; this record is stored until there is a result, so that both can be given back. If the match was
/// interrupted, the hub is asked for the reason at the next sign-in, because the game cannot tell whether the hub, the
/// other player or its own connection has ended the match.
/// </summary>
[Serializable]
public sealed class VersusStake
{
    /// <summary>The hub's id. Older files have the hub's address before the id.</summary>
    public string hub = "";

    /// <summary>0 if there is no unfinished match.</summary>
    public ulong lobby;
    public int rank;
    public int streak;

    /// <summary>
    /// What a defeat has cost, if the winner's game has not confirmed it yet. If the hub fails before that, the winner
    /// may not know of it, so the rank is returned. Null if the match has no result.
    /// </summary>
    public int? unconfirmedLoss;

    /// <summary>Whether the match was played on another of the player's computers.</summary>
    public bool isFromElsewhere;

    /// <summary>
    /// Whether the player sees how the match ends, so that no message has to tell it later. False after a restart.
    /// </summary>
    [NonSerialized]
    bool isEndSeen;

    bool IsOnThisHub => lobby != 0 && hub.EndsWith(SteamManager.Hub.HubId, StringComparison.Ordinal);
    int Cost => unconfirmedLoss ?? rank - MultiplayerController.RankWithoutStake(rank);

    public static void Forget() => Platform.Stake = new();

    /// <summary>Called at the start of a match. Earlier stakes are kept until their hubs have answered.</summary>
    public static void Replace(ulong lobby, int rank, int streak)
    {
        ConfirmDefeat(lobby); // The other player has returned for a rematch, and so knows the previous result.
        if (Platform.Stake.lobby != 0)
            Platform.OlderStakes.Add(Platform.Stake);
        Platform.Stake = new()
        {
            hub = SteamManager.Hub.HubId,
            lobby = lobby,
            rank = rank,
            streak = streak,
            isEndSeen = true,
        };
    }

    /// <summary>Keeps the stake after a defeat, until the winner's game confirms the defeat.</summary>
    public void AwaitConfirmation(int loss)
    {
        unconfirmedLoss = loss;
        Platform.OlderStakes.Add(this);
        Platform.Save();
    }

    public static void ConfirmDefeat(ulong lobby)
    {
        if (Platform.OlderStakes.RemoveAll(it => it.lobby == lobby && it.unconfirmedLoss != null) > 0)
            Platform.Save();
    }

    /// <summary>Adds the stake to the statistics for the hub, from where the player's other computers get it.</summary>
    public void CopyTo(Dictionary<string, int> statistics)
    {
        int[] values = IsOnThisHub ? [rank, streak, (int)(lobby >> 32), (int)lobby] : [0, 0, 0, 0];
        foreach (var (name, value) in HubLimits.Stake.Zip(values))
            statistics[name] = value;
    }

    /// <summary>
    /// Takes over the stake in the hub's copy of the statistics. If the present one is for another hub, it is kept with
    /// the older ones.
    /// </summary>
    public static void CopyFrom(Func<string, int> statistics)
    {
        var stake = Read(statistics);
        if (Platform.Stake is { lobby: not 0, IsOnThisHub: false } other)
            Platform.OlderStakes.Add(other);
        else if (Platform.Stake.lobby == stake.lobby)
            return;
        else if (Platform.Stake.lobby != 0)
            Platform.Stake.AskHub(Platform.Stake.ReportInterruption); // Another computer has settled it.
        Platform.Stake = stake;
    }

    /// <summary>
    /// Called when two of the player's computers have changed the statistics, and their changes have been added up.
    /// <paramref name="before"/> reads what this computer last sent to the hub. If the hub's stake has changed since,
    /// it is taken over, unless this computer has begun another match. If both computers got the earlier stake back,
    /// the sum has it twice, so it is subtracted once.
    /// </summary>
    public static void Merge(Func<string, int> before, Func<string, int> onHub)
    {
        var earlier = Read(before);
        ulong current = Platform.Stake.lobby;
        if (earlier.lobby == Read(onHub).lobby)
            return;
        if (current == 0 || current == earlier.lobby)
            CopyFrom(onHub);
        if (current != earlier.lobby && earlier.lobby != 0)
            earlier.AskHub(isReturned =>
            {
                if (isReturned)
                    earlier.ChangeRank(-1);
            });
    }

    /// <summary>
    /// Called when the player leaves the match in this lobby before the hub has said how it ended. The next sign-in then
    /// tells it.
    /// </summary>
    public static void ReportLater(ulong lobby)
    {
        if (lobby == Platform.Stake.lobby)
            Platform.Stake.isEndSeen = false;
    }

    /// <summary>Gives the player back the stake of the match in this lobby of the current hub.</summary>
    public static void Refund(ulong lobby)
    {
        if (lobby == Platform.Stake.lobby && Platform.Stake.IsOnThisHub)
            Platform.Stake.End(isReturned: true);
    }

    /// <summary>Called after synchronising with a hub. Asks it how the unfinished matches have ended.</summary>
    public static void Settle()
    {
        foreach (var stake in Platform.OlderStakes.Append(Platform.Stake).Where(stake => stake.IsOnThisHub).ToArray())
            stake.AskHub(isReturned =>
            {
                if (Platform.Stake == stake || Platform.OlderStakes.Contains(stake))
                    stake.End(isReturned);
            });
    }

    static VersusStake Read(Func<string, int> statistics) =>
        HubLimits.Stake.Select(statistics).ToArray() is [var rank, var streak, var high, var low]
            ? new()
            {
                hub = SteamManager.Hub.HubId,
                lobby = (ulong)(uint)high << 32 | (uint)low,
                rank = rank,
                streak = streak,
                isFromElsewhere = true,
            }
            : new();

    // Passes on whether the stake is returned. There is no answer while both players are in the match.
    void AskHub(Action<bool> onAnswer) =>
        SteamManager.Hub.Ask(
            hub => hub.AskWhatEnded(lobby),
            end =>
            {
                if (end != null)
                    onAnswer(end.HubFailed || (end.OtherLostFirst && unconfirmedLoss == null));
            }
        );

    void End(bool isReturned)
    {
        if (Platform.OlderStakes.Remove(this))
            Platform.Save();
        else
            Forget();
        if (isReturned)
            ChangeRank(1);
        else
            Platform.StoreStats();
        ReportInterruption(isReturned);
    }

    // Only the computer on which the match was played tells the player, because it may know a result that the hub does
    // not have yet.
    void ReportInterruption(bool isReturned)
    {
        bool hasSeenDefeat = unconfirmedLoss != null && !isReturned;
        if (!isEndSeen && !isFromElsewhere && !hasSeenDefeat && Cost > 0)
            ProgressAlerts.ReportInterruptedMatch(Cost, isReturned);
    }

    // Gives back what the match has cost, or subtracts it again if the sign is -1. This changes the current values,
    // because the player may have won other matches since.
    void ChangeRank(int sign)
    {
        int rankNow = Platform.GetStat(VERSUS_RANK) + sign * Cost;
        Platform.SetStat(VERSUS_RANK, rankNow);
        Platform.SetStat(VERSUS_WIN_STREAK, Math.Max(0, Platform.GetStat(VERSUS_WIN_STREAK) + sign * streak));
        MultiplayerController.UploadRank(rankNow);
        Platform.StoreStats();
    }
}
