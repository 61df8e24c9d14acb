using System.Text.Json;
using Tarsovin.Hub.Protocol;

namespace vantor.engine;

/// <summary>
/// The player's achievements, scores and statistics. They are stored in a file in the data folder, even if the player
/// is not signed in. If a hub is set, it gets a copy.
/// </summary>
public static partial class Platform
{
    const string UnregisteredAchievement = "PLACEHOLDER";

    static readonly ChecksummedFile<SavedData> Store = new(
        "platform.json",
        (nameof(SavedData.achievements), JsonValueKind.Array),
        (nameof(SavedData.scores), JsonValueKind.Object),
        (nameof(SavedData.statistics), JsonValueKind.Object)
    );

    public static bool IsSignedIn => SteamManager.Initialized;

    /// <summary>The save slot in the cloud; null if no hub is set.</summary>
    public static ISavedGameClient? SavedGames
    {
        get => IsSignedIn ? ProgramRun.Current.savedGames ??= new HubSavedGames(SteamManager.Hub) : null;
        set => ProgramRun.Current.savedGames = value;
    }

    /// <summary>The <see cref="VersusStake"/> of a ranked match that has no result yet.</summary>
    public static VersusStake Stake
    {
        get => Records.stake;
        set
        {
            Records.stake = value;
            Save();
        }
    }

    /// <summary>
    /// The same for matches that were interrupted on other hubs, which have not been reachable since.
    /// </summary>
    public static List<VersusStake> OlderStakes => Records.olderStakes;

    public static IReadOnlyList<string> Achievements => Records.achievements;

    static SavedData Records => ProgramRun.Current.platformData ??= Store.Read();

    /// <summary>
    /// Loads the records, so that the player is told about damaged files at the start and not during a game.
    /// </summary>
    public static void Load() => _ = Records;

    /// <summary>
    /// Calls <paramref name="onAnswer"/> with whether the player is signed in, and with an error message if an attempt
    /// has failed. If <paramref name="interactive"/> is false, this only reports the current state, because the player
    /// has to enter the address of a hub.
    /// </summary>
    public static void Authenticate(bool interactive, Action<bool, string> onAnswer)
    {
        SignInPopup? popup = null;
        if (interactive)
            popup = SignInPopup.Show(onClosed: Answer);
        if (popup == null)
            Answer();

        void Answer() => onAnswer(IsSignedIn, IsSignedIn ? "" : popup?.LastFailure ?? "");
    }

    /// <summary>Returns false if the platform does not know the achievement or could not save it.</summary>
    public static bool ReportAchievement(string ident)
    {
        if (ident == UnregisteredAchievement)
            return false;
        if (Records.achievements.Contains(ident))
            return true;
        Records.achievements.Add(ident);
        return Save();
    }

    /// <summary>Returns null if the platform does not know the achievement.</summary>
    public static bool? IsAchieved(string ident) =>
        ident == UnregisteredAchievement ? null : Achievements.Contains(ident);

    public static int GetStat(string name) =>
        Records.statistics.TryGetValue(name, out var value) ? value : TrackedStats.DefaultOf(name);

    public static bool SetStat(string name, int value)
    {
        Records.statistics[name] = value;
        Records.statistics[HubLimits.StatisticsChanges] = GetStat(HubLimits.StatisticsChanges) + 1;
        return Save();
    }

    /// <summary>
    /// Sends the statistics to the hub in the background. If there is no connection, they are sent with the next one.
    /// </summary>
    public static void StoreStats()
    {
        if (!SteamManager.Initialized)
            return;
        var statistics = HubLimits.Statistics.ToDictionary(name => name, GetStat);
        Stake.CopyTo(statistics);
        SteamManager.Hub.Send(hub => hub.StoreStats(statistics));
    }

    /// <summary>
    /// Synchronises with the hub: gets what the player has done on another computer, and sends what the hub does not
    /// have yet.
    /// </summary>
    public static void SyncWithHub()
    {
        var hub = SteamManager.Hub;
        AndroidSync.SyncInBackground();
        hub.RequestUserStats(
            hub.LocalId,
            isReceived =>
            {
                if (!isReceived)
                    return;
                int OnHub(string name) => hub.GetUserStat(hub.LocalId, name) ?? TrackedStats.DefaultOf(name);
                if (AgeOf(OnHub).CompareTo(AgeOf(GetStat)) >= 0)
                    CopyFromHub(OnHub);
                else
                    StoreStats();
                CopyScoresToHub();
                VersusStake.Settle();
            }
        );
    }

    // Sort key for two copies of the statistics; the larger one is newer. A copy without a win belongs to a new
    // computer, so it is older than any other. If both have the same number of changes, the one with a changed rank is
    // newer. If the hub's copy is as new, it replaces this one: otherwise two computers could disagree for ever.
    static (bool, int, bool) AgeOf(Func<string, int> read) =>
        (
            read(TrackedStats.VERSUS_WIN_COUNT) + read(TrackedStats.COOP_RANK) > 0,
            read(HubLimits.StatisticsChanges),
            read(TrackedStats.VERSUS_RANK) != TrackedStats.DEFAULT_VERSUS_RANK
        );

    static void CopyFromHub(Func<string, int> newer)
    {
        int rank = newer(TrackedStats.VERSUS_RANK);
        if (rank != GetStat(TrackedStats.VERSUS_RANK) && Records.scores.ContainsKey(Boards.Versus))
            Records.scores[Boards.Versus] = rank;
        foreach (string name in HubLimits.Statistics)
            Records.statistics[name] = newer(name);
        VersusStake.CopyFrom(newer);
        Save();
    }

    public static bool Save() => Store.Write(Records);

    internal sealed class SavedData
    {
        public List<string> achievements = [];
        public Listionary<string, long> scores = new();
        public Listionary<string, int[]> details = new();
        public IntListionary statistics = new();
        public VersusStake stake = new();
        public List<VersusStake> olderStakes = [];
    }
}
