using static vantor.game.TrackedStats;

namespace vantor.game;

/// <summary>
/// What a ranked match has put at stake: the rank and the streak as they stood before it. It is kept until the match has
/// a result. One that broke off is settled at the next sign-in, since a game cannot tell a dead hub from its own dead line.
/// </summary>
[Serializable]
public sealed class VersusStake
{
    /// <summary>The hub's id. Older records have its address in front.</summary>
    public string hub = "";

    /// <summary>0 when nothing is at stake.</summary>
    public ulong lobby;
    public int rank;
    public int streak;

    bool IsOnThisHub => lobby != 0 && hub.EndsWith(SteamManager.Hub.HubId, StringComparison.Ordinal);

    public static void Forget() => Platform.Stake = new();

    /// <summary>As if the match in that lobby of this hub had never been.</summary>
    public static void GiveBack(ulong lobby)
    {
        if (lobby == Platform.Stake.lobby && Platform.Stake.IsOnThisHub)
            Platform.Stake.End(isReturned: true);
    }

    /// <summary>Asks the hub that we have just reached whether it was that hub which broke the matches off.</summary>
    public static void Settle()
    {
        foreach (var stake in Platform.OlderStakes.Append(Platform.Stake).Where(stake => stake.IsOnThisHub).ToArray())
            SteamManager.Hub.Ask(
                hub => hub.AskWhatEnded(stake.lobby),
                end =>
                {
                    if (end != null && (Platform.Stake == stake || Platform.OlderStakes.Contains(stake)))
                        stake.End(isReturned: end.HubFailed);
                }
            );
    }

    // What the match took is returned on top of what the player may have won since.
    void End(bool isReturned)
    {
        if (Platform.OlderStakes.Remove(this))
            Platform.Save();
        else
            Forget();
        if (!isReturned)
            return;
        int rankNow = Platform.GetStat(VERSUS_RANK) + rank - MultiplayerController.AfterLoss(rank);
        Platform.SetStat(VERSUS_RANK, rankNow);
        Platform.SetStat(VERSUS_WIN_STREAK, Platform.GetStat(VERSUS_WIN_STREAK) + streak);
        Platform.StoreStats();
        MultiplayerController.UploadRank(rankNow);
    }
}
