using System.Security.Cryptography;
using Tarsovin.Hub.Protocol;
using static vantor.game.TrackedStats;

namespace vantor.engine;

// The statistics are stored on this computer first. The hub passes them on to the player's other computers.
public static partial class Platform
{
    public static int GetStat(string name) => Read(Records.statistics, name);

    public static bool SetStat(string name, int value)
    {
        var statistics = Records.statistics;
        statistics[name] = value;
        statistics[HubLimits.StatisticsChanges] = GetStat(HubLimits.StatisticsChanges) + 1;
        bool wasChangedElsewhere = GetStat(HubLimits.LatestChange) != Records.change;
        if (wasChangedElsewhere)
            statistics[HubLimits.LatestChangeElsewhere] = GetStat(HubLimits.LatestChange);
        // A random number identifies each change, so that this computer can see whether its latest is on the hub.
        statistics[HubLimits.LatestChange] = Records.change = RandomNumberGenerator.GetInt32(1, int.MaxValue);
        return Save();
    }

    /// <summary>
    /// Sends the statistics to the hub in the background. If there is no connection, they are sent with the next one.
    /// </summary>
    public static void StoreStats()
    {
        if (!SteamManager.Initialized || !SteamManager.Hub.IsConnected)
            return;
        var (hub, statistics) = (SteamManager.Hub, OwnStatistics());
        hub.Send(calls => calls.StoreStats(statistics));
        hub.Ask(
            calls => calls.RequestUserStats(hub.LocalId),
            answer =>
            {
                if (answer?.Statistics.GetValueOrDefault(HubLimits.LatestChange) == statistics[HubLimits.LatestChange])
                    RememberAsSent(statistics);
            }
        );
    }

    /// <summary>
    /// Synchronises with the hub: gets what the player has done on another computer, and sends what the hub does not
    /// have yet. If there is no connection, this is done with the next one.
    /// </summary>
    public static void SyncWithHub()
    {
        if (!SteamManager.Hub.IsConnected)
            return;
        AndroidSync.SyncInBackground();
        SyncStatistics();
    }

    public static void SyncStatistics()
    {
        var hub = SteamManager.Hub;
        hub.RequestUserStats(
            hub.LocalId,
            isReceived =>
            {
                if (!isReceived)
                    return;
                int OnHub(string name) => hub.GetUserStat(hub.LocalId, name) ?? DefaultOf(name);
                bool isOtherPlayer = IsOtherPlayer;
                Records.player = hub.LocalId;
                if (isOtherPlayer && RecencyOf(OnHub) is (true, _, _) or (_, _, true))
                    CopyFromHub(OnHub, isOtherPlayer);
                else if (HaveBothChanged(OnHub))
                    AddUnsentChanges(OnHub);
                else if (RecencyOf(OnHub).CompareTo(RecencyOf(GetStat)) >= 0)
                    CopyFromHub(OnHub, isOtherPlayer);
                else
                    StoreStats();
                CopyScoresToHub();
                VersusStake.Settle();
            }
        );
    }

    // Whether the file with the player's identities has been replaced by somebody else's, or by that of another computer.
    // One player has a different id on each hub.
    static bool IsOtherPlayer =>
        Records.player != 0 && SteamManager.Profile.Identities.Values.All(identity => identity.Id != Records.player);

    // Sort key for two copies of the statistics; the larger one is newer. A copy without a win may come from a new
    // computer, so it is older than one with a win. If both have the same number of changes, the one with a changed
    // rank is newer. If the hub's copy is as new, it replaces this one: otherwise two computers could disagree for
    // ever.
    static (bool, int, bool) RecencyOf(Func<string, int> read) =>
        (
            read(VERSUS_WIN_COUNT) + read(COOP_RANK) > 0,
            read(HubLimits.StatisticsChanges),
            read(VERSUS_RANK) != DEFAULT_VERSUS_RANK
        );

    // If this computer's statistics are of another player, their stakes go too. But a player who is only new on the hub,
    // because it was restored from an older backup, keeps both.
    static void CopyFromHub(Func<string, int> newer, bool isOtherPlayer)
    {
        if (isOtherPlayer)
            (Records.stake, Records.olderStakes) = (new(), []);
        foreach (string name in HubLimits.Statistics)
            Records.statistics[name] = newer(name);
        // Older hubs do not store the stake.
        if (newer(HubLimits.LatestChange) != 0)
            VersusStake.CopyFrom(newer);
        UpdateRankOnBoard();
        RememberAsSent(OwnStatistics());
    }

    // Whether a result of this computer did not reach the hub, and another computer has changed the hub's copy since.
    static bool HaveBothChanged(Func<string, int> onHub)
    {
        int sent = Read(Records.sent, HubLimits.StatisticsChanges);
        return Records.sentTo == SteamManager.Hub.HubId
            && GetStat(HubLimits.StatisticsChanges) > sent
            && onHub(HubLimits.StatisticsChanges) > sent
            && onHub(HubLimits.LatestChange) != 0
            && onHub(HubLimits.LatestChange) != Records.change
            && onHub(HubLimits.LatestChangeElsewhere) != Records.change;
    }

    static void AddUnsentChanges(Func<string, int> onHub)
    {
        int Sent(string name) => Read(Records.sent, name);
        int Sum(string name) => Math.Max(0, onHub(name) + GetStat(name) - Sent(name));
        foreach (string name in (string[])[VERSUS_WIN_STREAK, VERSUS_WIN_COUNT, COOP_RANK, HubLimits.StatisticsChanges])
            Records.statistics[name] = Sum(name);
        foreach (string name in (string[])[VERSUS_BEST_RANK, COOP_LEVEL])
            Records.statistics[name] = Math.Max(GetStat(name), onHub(name));
        Records.statistics[HubLimits.LatestChange] = onHub(HubLimits.LatestChange);
        SetStat(VERSUS_RANK, Sum(VERSUS_RANK));
        VersusStake.Merge(Sent, onHub);
        UpdateRankOnBoard();
        // Otherwise, the same changes would be added again if another answer with the hub's copy is on its way.
        RememberAsSent(HubLimits.Statistics.ToDictionary(name => name, onHub));
        StoreStats();
    }

    static void UpdateRankOnBoard()
    {
        if (Records.scores.ContainsKey(Boards.Versus))
            Records.scores[Boards.Versus] = GetStat(VERSUS_RANK);
    }

    static void RememberAsSent(Dictionary<string, int> statistics)
    {
        Records.sentTo = SteamManager.Hub.HubId;
        foreach (var (name, value) in statistics)
            Records.sent[name] = value;
        Save();
    }

    static Dictionary<string, int> OwnStatistics()
    {
        var statistics = HubLimits.Statistics.ToDictionary(name => name, GetStat);
        Stake.CopyTo(statistics);
        return statistics;
    }

    static int Read(IntListionary statistics, string name) =>
        statistics.TryGetValue(name, out int value) ? value : DefaultOf(name);
}
