using static vantor.game.NetworkReceiver.Reciever;
using CoopProgress = vantor.game.GameSettings.CoopProgress;

namespace vantor.game;

/// <summary>
/// The campaign of two co-op players, with nine stages. Each player stores a record for the other one. Showing the
/// regions to choose from subtracts 1 from its win count and a victory adds 2, so a defeat costs one stage, but never
/// the first one.
/// </summary>
public partial class CoopCampaignManager(DozorMultiplayerController multiplayer) : IVantorSubPacketReceiver
{
    public const int Stages = 9;

    public static readonly string LossWarning = Locale.T(
        "It might make the other player sad. It also counts as a loss in your campaign."
    );

    /// <summary>The stages whose completion earns the badges 1 to 6.</summary>
    static readonly int[] badgeLevels = [1, 2, 3, 5, 7, 9];

    [NetworkReceiver(PROPERTY)]
    public int cachedOpponentRank;

    [NetworkReceiver(PROPERTY)]
    public int cachedOpponentLevel;

    bool levelReduced;
    int cachedRank;
    int cachedLevel;

    /// <summary>
    /// Raised when the two players' records have been synchronised, or if that has failed. The parameter is whether the
    /// campaign is paused.
    /// </summary>
    public event Action<bool>? onCampaignSync;
    public event Action<bool>? onCampaignPauseChange;
    public event Action? onCampaignReset;

    public CoopProgress? current { get; private set; }

    /// <summary>
    /// The number of completed stages. Once a pair has won one, it never falls below 1. It is at most 8, because the
    /// last stage can be played again.
    /// </summary>
    public int winCount =>
        current is not { winCount: > 0 } ? 0
        : levelReduced ? current.winCount
        : Math.Max(current.winCount - 1, 1);

    [MemberNotNullWhen(true, nameof(current))]
    public bool isCampaign => current is { isPaused: false, winCount: > 0 } && multiplayer.lobby.IsCoopLobby();
    public bool isActivateAvailable => current is { isPaused: true, winCount: > 0 } && multiplayer.lobby.IsCoopLobby();

    /// <summary>
    /// If the value has changed since it was last read, reading it also sends it to the other player.
    /// </summary>
    public int coopRank => ReadAndShare(TrackedStats.COOP_RANK, ref cachedRank, nameof(cachedOpponentRank));

    /// <inheritdoc cref="coopRank"/>
    public int coopLevel => ReadAndShare(TrackedStats.COOP_LEVEL, ref cachedLevel, nameof(cachedOpponentLevel));
    public int coopOpponentRank => OpponentStat(TrackedStats.COOP_RANK, cachedOpponentRank);
    public int coopOpponentLevel => OpponentStat(TrackedStats.COOP_LEVEL, cachedOpponentLevel);

    static GameSettings Settings => App.sharedSettings;

    /// <summary>
    /// Whether the regions of the next stage have been shown. A player who leaves after that loses a stage.
    /// </summary>
    [MemberNotNullWhen(true, nameof(current))]
    public bool isStageAtStake => isCampaign && levelReduced;

    [MemberNotNullWhen(true, nameof(current))]
    bool idMatch => current != null && Network.initialized && current.id == Network.GetOtherPlayer()?.steamID;
    SteamNetworkManager Network => multiplayer.network;

    /// <summary>Gives the player the badge for completing this stage, unless they have a higher one.</summary>
    public static void IncreaseCoopLevelStat(int level)
    {
        int badge = badgeLevels.Count(stage => stage <= level);
        if (badge <= Platform.GetStat(TrackedStats.COOP_LEVEL))
            return;
        Platform.SetStat(TrackedStats.COOP_LEVEL, badge);
        Platform.StoreStats();
    }

    /// <summary>
    /// Returns the stage at which two players continue after a match without a result, or null if they have no campaign
    /// or have paused it.
    /// </summary>
    public static int? NextStageWith(ulong otherPlayer) =>
        Settings.coopPairProgress.Find(record => record.id == otherPlayer) is { isPaused: false, winCount: > 0 } record
            ? Math.Max(record.winCount, 2)
            : null;

    /// <summary>Whether these two players have paused their campaign, so that matches do not count in it.</summary>
    public static bool IsPausedWith(ulong otherPlayer) =>
        Settings.coopPairProgress.Exists(record => record.id == otherPlayer && record.isPaused);

    public static MenuPopup? AskToLoseStage(Action leave) =>
        Ask.Choose("Are you sure you want to quit?", LossWarning, ("Cancel", null), ("Quit", leave));

    public static void ShowCampaignWonPopup() =>
        Ask.Tell(
            "Co-Op Campaign Completed!",
            "Congratulations on completing the Co-Op Campaign! You can continue playing on Stage 9 or pause/reset to return to Stage 1.",
            "Okay"
        );

    /// <summary>Subtracts the stage for the match that is about to start. Only does this once for each match.</summary>
    public void LowerLevelFromMapSelect()
    {
        if (!isCampaign || levelReduced)
            return;
        current.winCount = Math.Max(current.winCount - 1, 1);
        // Keep the difficulty of the last stage. It shows that the campaign was once completed.
        ClearDifficulties(current, from: current.winCount, to: current.difficulties.Length - 1);
        Settings.Save();
        levelReduced = true;
    }

    public void IncrementPlayCount()
    {
        if (current == null)
            return;
        current.playCount++;
        Settings.Save();
    }

    /// <summary>Updates the campaign with the result of the last match, after both players have returned.</summary>
    public void PersistentLobbyUpdate(bool wasWin, int difficulty)
    {
        if (Network.GetOtherPlayer() is not { } other)
            return;
        if (Network.isHosting)
            Analytics.Kibana("coop_end", ["Continue"]);
        // Remember this before loading the campaign. The count has been lowered for the match, so loading discards an
        // earlier victory in the last stage.
        bool wasEverComplete = RecordOf(other) is { difficulties: [.., not Difficulty.NeverWonGame] };
        int gain = wasWin ? 2 : 0;
        if (!LoadCampaignIfAvailable())
            Begin(new(other.steamID, playCount: 1, gain, isPaused: false));
        else if (!current.isPaused)
            current.winCount = Math.Max(current.winCount + gain, 0);

        bool isComplete = current.winCount > Stages;
        if (isComplete)
        {
            IncreaseCoopLevelStat(Stages);
            current.winCount = Stages;
            if (!wasEverComplete)
                ShowCampaignWonPopup();
        }
        if (wasWin && !current.isPaused)
        {
            // Counted from 0. The record is one ahead of the completed stages, except after the last.
            int wonStage = current.winCount - (isComplete ? 1 : 2);
            current.difficulties[wonStage] = difficulty;
        }
        else if (!isComplete && current.winCount > 2)
        {
            // A match during a pause does not count, so the last stage stays won.
            int end = current.difficulties.Length - (current.isPaused ? 1 : 0);
            ClearDifficulties(current, from: current.winCount - 1, to: end);
        }
        Settings.Save();
        if (wasWin && !isComplete && isCampaign)
            IncreaseCoopLevelStat(winCount);

        var achievements = multiplayer.mainMenu.achievements;
        achievements.TryUnlock(isComplete, Achievement.the_long_war);
        achievements.TryUnlock(
            isComplete && current.difficulties.All(it => it == Difficulty.MegaBrutal),
            Achievement.the_longest_war
        );
    }

    [NetworkReceiver(METHOD)]
    public void ChangePauseCampaign(bool localCall, bool isPaused)
    {
        if (!idMatch)
            return;
        current.isPaused = isPaused;
        Settings.Save();
        onCampaignPauseChange?.Invoke(isPaused);
        if (localCall && !Network.isFromPeer)
            multiplayer.SendToOther(nameof(ChangePauseCampaign), false, isPaused);
    }

    [NetworkReceiver(METHOD)]
    public void SyncResetCampaign(bool fromLocal)
    {
        if (!idMatch)
            return;
        Settings.coopPairProgress.Remove(current);
        current = null;
        Settings.Save();
        onCampaignReset?.Invoke();
        if (fromLocal && !Network.isFromPeer)
            multiplayer.SendToOther(nameof(SyncResetCampaign), false);
    }

    public void ShowResetPopup()
    {
        if (current != null)
            MenuPopup
                .Show(
                    Locale.Text("Resume progress?"),
                    Locale.Text("You and {0} reached Stage {1}", Lobbies.NameOf(current.id), winCount + 1),
                    Locale.Text("Resume"),
                    Locale.Text("Reset"),
                    null,
                    _ => SyncResetCampaign(fromLocal: true)
                )
                ?.HighlightFirst();
    }

    public void Clear()
    {
        current = null;
        levelReduced = hasHostSentCampaignSyncRequest = false;
        cachedRank = cachedLevel = cachedOpponentRank = cachedOpponentLevel = 0;
    }

    static CoopProgress? RecordOf(SteamPlayerData other) =>
        Settings.coopPairProgress.Find(record => record.id == other.steamID);

    static void ClearDifficulties(CoopProgress record, int from, int to)
    {
        for (int stage = from; stage < to; stage++)
            record.difficulties[stage] = Difficulty.NeverWonGame;
    }

    [MemberNotNull(nameof(current))]
    void Begin(CoopProgress record)
    {
        current = record;
        Settings.coopPairProgress.Add(record);
    }

    int ReadAndShare(string name, ref int lastShared, string theirField)
    {
        int value = Platform.GetStat(name);
        if (value != lastShared)
            Network.SendImmediateProperty(VantorPacket.Target.Player, theirField, value);
        lastShared = value;
        return value;
    }

    int OpponentStat(string name, int cached) =>
        Network.GetOtherPlayer() is { } other && SteamManager.Hub.GetUserStat(other.steamID, name) is { } value
            ? Math.Max(value, cached)
            : cached;
}
