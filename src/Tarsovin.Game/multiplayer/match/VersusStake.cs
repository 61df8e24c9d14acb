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

    /// <summary>
    /// Returns what the match in that lobby of this hub has taken, on top of what the player may have won since. Another
    /// match's stake stays where it is.
    /// </summary>
    public static void GiveBack(ulong lobby)
    {
        var stake = Platform.Stake;
        if (lobby != stake.lobby || !stake.IsOnThisHub)
            return;
        int rank = Platform.GetStat(VERSUS_RANK) + stake.rank - MultiplayerController.AfterLoss(stake.rank);
        Platform.SetStat(VERSUS_RANK, rank);
        Platform.SetStat(VERSUS_WIN_STREAK, Platform.GetStat(VERSUS_WIN_STREAK) + stake.streak);
        Forget();
        Platform.StoreStats();
        MultiplayerController.UploadRank(rank);
    }

    /// <summary>Asks the hub that we have just reached whether it was that hub which broke the match off.</summary>
    public static void Settle()
    {
        var stake = Platform.Stake;
        if (!stake.IsOnThisHub)
            return;
        SteamManager.Hub.Ask(
            hub => hub.AskWhatEnded(stake.lobby),
            end =>
            {
                if (end == null || Platform.Stake != stake)
                    return;
                if (end.HubFailed)
                    GiveBack(stake.lobby);
                else
                    Forget();
            }
        );
    }
}
