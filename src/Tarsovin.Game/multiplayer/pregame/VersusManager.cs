using static vantor.game.NetworkReceiver.Reciever;

namespace vantor.game;

/// <summary>The ranks and tiers of versus matches. Also exchanges the players' ranks before a match.</summary>
public partial class VersusManager(DozorMultiplayerController controller) : IVantorSubPacketReceiver
{
    public int opponentVersusRank;

    int cachedRank = -1;
    TierBundle? cachedTier;

    /// <summary>
    /// The local player's rank. If it has changed since it was last read, reading it also sends it to the other player.
    /// </summary>
    public int rank
    {
        get
        {
            int current = Platform.GetStat(TrackedStats.VERSUS_RANK);
            if (current != cachedRank)
                ShareNewRank(current);
            return current;
        }
    }

    public static TierBundle GetTierBundleFromDifficulty(int difficulty, int tier) => GetTier(difficulty, tier);

    public static int GetVersusBadgeLevel(int rank) => GetTierForRank(rank).badge;

    public TierBundle GetTier(int rank, bool cache)
    {
        if (!cache)
            return GetTierForRank(rank);
        if (rank != cachedRank || cachedTier == null)
            (cachedTier, cachedRank) = (GetTierForRank(rank), rank);
        return cachedTier;
    }

    public TierBundle GetLocalTier() => GetTier(rank, cache: true);

    public int GetLocalBadgeLevel() => GetLocalTier().badge;

    public TierBundle GetOpponentTier() => GetTier(opponentVersusRank, cache: false);

    public void RequestOpponentRank() => controller.SendToOther(nameof(ReturnOpponentRank));

    [NetworkReceiver(METHOD)]
    public void ReturnOpponentRank() =>
        controller.SendToOther(nameof(ReceiveOpponentVersusRank), Platform.GetStat(TrackedStats.VERSUS_RANK));

    [NetworkReceiver(METHOD)]
    public void ReceiveOpponentVersusRank(int newRank)
    {
        opponentVersusRank = newRank;
        if (!controller.lobby.isFriendsOnly)
            controller.opponentPlayerDetails.tierBundle = GetOpponentTier();
        controller.onRankingChange?.Invoke();
    }

    void ShareNewRank(int current)
    {
        // Reset the tier too. Otherwise, GetTier would still return that of the old rank.
        (cachedRank, cachedTier) = (current, null);
        controller.SendToOther(nameof(ReceiveOpponentVersusRank), current);
    }

    public void Reset() => (cachedTier, opponentVersusRank, cachedRank) = (null, 0, -1);
}
