using Tarsovin.Hub.Protocol;
using static vantor.game.TrackedStats;

namespace vantor.game;

// Updates the player's rank and statistics after a match.
public partial class MultiplayerController
{
    public const int VERSUS_RANK_CHANGE_FOR_LOSS = 100;
    public const int VERSUS_RANK_CHANGE_FOR_LOSS_MEGA_BRUTAL = 200;
    public const int VERSUS_MIN_RANK = 500;

    // The rank and the winning streak before this versus match. Both are -1 in other games.
    public int cachedVersusRank = -1;
    public int cachedVersusWinStreak = -1;

    public enum LeaderboardIdent
    {
        MULTIPLAYER_COOP_CASUAL,
        MULTIPLAYER_COOP_NORMAL,
        MULTIPLAYER_COOP_BRUTAL,
        MULTIPLAYER_COOP_MEGA_BRUTAL,
    }

    /// <summary>
    /// Whether this is a versus match in a public lobby. It is set at the start, because the lobby may be gone later.
    /// </summary>
    public bool IsRanked { get; private set; }

    /// <summary>How much rank the player loses by leaving before there is a result.</summary>
    public int RankAtStake => IsRanked ? cachedVersusRank - Platform.GetStat(VERSUS_RANK) : 0;

    /// <summary>
    /// How much rank a defeat at this moment costs. For a player who has lost the connection, it is the whole stake.
    /// </summary>
    public int CostOfDefeat =>
        !IsRanked ? 0
        : referee.IsCutOff ? RankAtStake
        : Math.Min(cachedVersusRank, Weighted(StakeAt(cachedVersusRank)));

    /// <summary>Changes the rank after a match, and returns the difference.</summary>
    public int ChangeVersusRank(bool wasWin, int opponentRank)
    {
        if (cachedVersusRank < 0 || cachedVersusWinStreak < 0)
        {
            Log.Error("Rank not correctly cached on game start - unable to upload new rank.");
            return 0;
        }

        int rank = cachedVersusRank;
        if (!wasWin)
            return StoreResult(rank, Math.Max(0, rank - Weighted(StakeAt(rank))), streak: 0);

        int streak = cachedVersusWinStreak + 1;
        int gain = Weighted(FullGain(streak, TierDistance(rank, opponentRank)));
        int raised = RankAfterWin(rank, opponentRank, gain, maxGain: rank < VersusManager.TopRank ? 300 : 200);
        return StoreResult(rank, raised, streak);
    }

    /// <summary>Uses only the stored statistics, and assumes a match of full length.</summary>
    public static int DebugChangeVersusRank(bool wasWin, int opponentRank)
    {
        int rank = Platform.GetStat(VERSUS_RANK);
        if (!wasWin)
            return StoreResult(rank, Math.Max(0, rank - VERSUS_RANK_CHANGE_FOR_LOSS), streak: 0);

        int streak = Platform.GetStat(VERSUS_WIN_STREAK) + 1;
        int distance = TierDistance(rank, opponentRank);
        int gain = FullGain(streak, distance);
        Log.Debug("MY RANK: {0}", rank);
        Log.Debug("THEIR RANK: {0}", opponentRank);
        Log.Debug("GAME WIN: 100");
        Log.Debug("WIN STREAK: {0}   Times 20?: {1}", streak, 20 * streak);
        Log.Debug("TIER DIFF: {0}   10 Minus?: {1}", distance, 10 - distance);
        Log.Debug("CHANGE: {0}", gain);
        return StoreResult(rank, RankAfterWin(rank, opponentRank, gain, maxGain: 200), streak);
    }

    public void IncreaseCoopRank()
    {
        Platform.SetStat(COOP_RANK, Platform.GetStat(COOP_RANK) + 1);
        Platform.StoreStats();
    }

    public static void SendRankAnalytics() =>
        Analytics.Kibana("versus_rank_test_2", [$"{Lobbies.LocalUser}", ""], [Platform.GetStat(VERSUS_RANK)]);

    public static string? GetLeaderboardNameByDifficulty(int difficulty) => Enum.GetName((LeaderboardIdent)difficulty);

    public string? CoopLeaderboardByLowestDifficulty(int difficulty, WorldController3d world) =>
        GetLeaderboardNameByDifficulty(Math.Min(difficulty, world.launchdata.opponentData?.difficulty ?? difficulty));

    /// <summary>Records the result of the match, before it is shown.</summary>
    public void RecordResult(ScoreCard result)
    {
        AwardAchievements(result);
        if (!isCoop)
        {
            result.versusOpponentRank = world.launchdata.opponentData?.versusRank ?? 0;
            interactor.SendEndVSStats(result);
            if (IsRanked)
                Settle(result);
        }
        else if (result.gameWin)
        {
            IncreaseCoopRank();
            var launch = world.launchdata;
            if (CoopLeaderboardByLowestDifficulty(launch.difficulty, world) is { } board)
                App.UploadScore(new(launch.operationName, launch.meta.ident, result.score, cachedOpponentID), board);
        }
    }

    // The stake was subtracted at the start. If this player was disconnected, or nobody is known to have lost, it stays
    // subtracted: the VersusStake is settled when the hub can be asked.
    void Settle(ScoreCard result)
    {
        if (result.gameWin || !(referee.IsCutOff || referee.IsUndecided))
        {
            var stake = Platform.Stake;
            bool isForThisMatch = stake.lobby == world.launchdata.lobbyID;
            if (isForThisMatch)
                AddChangesFromElsewhere();
            VersusStake.Forget();
            result.skillChange = ChangeVersusRank(result.gameWin, result.versusOpponentRank);
            if (isForThisMatch && !result.gameWin && !referee.IsConfirmedByOther)
                stake.AwaitConfirmation(-result.skillChange);
            return;
        }
        result.skillChange = Platform.GetStat(VERSUS_RANK) - cachedVersusRank;
    }

    // The player's other computer may have sent the result of an earlier match during this one. The stored statistics
    // then differ from what SubtractRankForLoss set them to.
    void AddChangesFromElsewhere()
    {
        cachedVersusRank += Platform.GetStat(VERSUS_RANK) - RankWithoutStake(cachedVersusRank);
        cachedVersusWinStreak += Platform.GetStat(VERSUS_WIN_STREAK);
    }

    // Subtract the rank for a defeat at the start of the match, so that leaving it is no advantage.
    void SubtractRankForLoss()
    {
        cachedVersusRank = Platform.GetStat(VERSUS_RANK);
        cachedVersusWinStreak = Platform.GetStat(VERSUS_WIN_STREAK);
        IsRanked = IsInMatch && !network.lobbyManager.isFriendsOnly;
        if (!IsRanked)
            return;
        // The sum of two computers' results can be higher than either has seen.
        if (Platform.GetStat(VERSUS_BEST_RANK) < cachedVersusRank)
            Platform.SetStat(VERSUS_BEST_RANK, cachedVersusRank);
        VersusStake.Replace(world.launchdata.lobbyID, cachedVersusRank, cachedVersusWinStreak);
        Platform.SetStat(VERSUS_RANK, RankWithoutStake(cachedVersusRank));
        Platform.SetStat(VERSUS_WIN_STREAK, 0);
        Platform.StoreStats();
        UploadRank(Platform.GetStat(VERSUS_RANK));
    }

    // A defeat can take the rank below the minimum, but the stake cannot. At the minimum or below, there is no stake.
    internal static int RankWithoutStake(int rank) => Math.Max(rank - StakeAt(rank), Math.Min(rank, VERSUS_MIN_RANK));

    // Short matches count less: one of 10 turns does not change the rank, and one of 300 counts fully.
    static int Weighted(int change) => Maths.RoundToInt(Maths.Clamp01((Simulator.gameturn - 10) / 290f) * change);

    static int StakeAt(int rank) =>
        rank < VersusManager.TopRank ? VERSUS_RANK_CHANGE_FOR_LOSS : VERSUS_RANK_CHANGE_FOR_LOSS_MEGA_BRUTAL;

    static int FullGain(int streak, int tierDistance) => 110 + 20 * streak - tierDistance;

    public static int TierDistance(int rank, int opponentRank) =>
        VersusManager.TierBundle.GetTierDifference(
            VersusManager.GetTierForRank(rank),
            VersusManager.GetTierForRank(opponentRank)
        );

    static int RankAfterWin(int rank, int opponentRank, int gain, int maxGain)
    {
        Log.Multiplayer(
            "Player: {0}\tOpponent: {1}\tRank change: {2}",
            VersusManager.GetTierForRank(rank).GetIdent(),
            VersusManager.GetTierForRank(opponentRank).GetIdent(),
            gain
        );
        int raised = rank + Maths.Clamp(gain, 0, maxGain);
        Log.Debug("MY NEW RANK: {0}", raised);
        return raised;
    }

    static int StoreResult(int before, int rank, int streak)
    {
        if (!Platform.SetStat(VERSUS_RANK, rank))
            Log.Exception(
                new InvalidOperationException("Versus rank update failed"),
                "Tried to set player rank to {0} but refused by SteamStats - old rank {1}",
                rank,
                before
            );
        Platform.SetStat(VERSUS_WIN_STREAK, streak);
        if (streak > 0)
            Platform.SetStat(VERSUS_WIN_COUNT, Platform.GetStat(VERSUS_WIN_COUNT) + 1);
        if (Platform.GetStat(VERSUS_BEST_RANK) < rank)
            Platform.SetStat(VERSUS_BEST_RANK, rank);
        Platform.StoreStats();
        UploadRank(rank);
        return Platform.GetStat(VERSUS_RANK) - before;
    }

    internal static void UploadRank(int rank) => App.UploadScore(new HighScoreEntry("", "", rank), Boards.Versus);
}
