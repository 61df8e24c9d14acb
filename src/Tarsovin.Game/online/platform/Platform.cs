using System.Text.Json;
using Tarsovin.Hub.Protocol;

namespace vantor.engine;

/// <summary>
/// What a store's game services would keep for the player: achievements, scores and statistics. Ours lie in a file in
/// the data folder, whether or not the player is signed in. A hub, if one is set, is sent a copy.
/// </summary>
public static partial class Platform
{
    const string UnregisteredAchievement = "PLACEHOLDER";

    static readonly LedgerFile<Ledger> Store = new(
        "platform.json",
        (nameof(Ledger.achievements), JsonValueKind.Array),
        (nameof(Ledger.scores), JsonValueKind.Object),
        (nameof(Ledger.statistics), JsonValueKind.Object)
    );

    public static bool IsSignedIn => SteamManager.Initialized;

    /// <summary>The cloud's saved-game slot, if a hub is set.</summary>
    public static ISavedGameClient? SavedGames
    {
        get => IsSignedIn ? ProgramRun.Current.savedGames ??= new HubSavedGames(SteamManager.Hub) : null;
        set => ProgramRun.Current.savedGames = value;
    }

    /// <summary>What a ranked match that has no result has put at stake.</summary>
    public static VersusStake Stake
    {
        get => Records.stake;
        set
        {
            Records.stake = value;
            Save();
        }
    }

    /// <summary>Of matches that broke off on hubs which have not come back since.</summary>
    public static List<VersusStake> OlderStakes => Records.olderStakes;

    public static IReadOnlyList<string> Achievements => Records.achievements;

    static Ledger Records => ProgramRun.Current.ledger ??= Store.Read();

    /// <summary>Reads the records now, so that damage is told of at the start and not in the middle of a game.</summary>
    public static void Load() => _ = Records;

    /// <summary>
    /// Answers whether the player is signed in, and what went wrong if they tried and failed. Only the pop-up can
    /// change anything, since nobody else knows a hub's address.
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

    /// <summary>False when the platform does not know the achievement or could not store it.</summary>
    public static bool ReportAchievement(string ident)
    {
        if (ident == UnregisteredAchievement)
            return false;
        if (Records.achievements.Contains(ident))
            return true;
        Records.achievements.Add(ident);
        return Save();
    }

    /// <summary>Null for an achievement that the platform does not know.</summary>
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

    /// <summary>Copies the statistics to the hub, in the background. Without a connection, the next one takes them.</summary>
    public static void StoreStats()
    {
        if (!SteamManager.Initialized)
            return;
        var statistics = HubLimits.Statistics.ToDictionary(name => name, GetStat);
        SteamManager.Hub.Send(hub => hub.StoreStats(statistics));
    }

    /// <summary>
    /// Takes from the hub what the player did on another computer, and sends it whatever it may have missed.
    /// </summary>
    public static void CatchUp(Action? onDone = null)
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
                if (AgeOf(OnHub).CompareTo(AgeOf(GetStat)) > 0)
                    Take(OnHub);
                else
                    StoreStats();
                CopyScoresToHub();
                onDone?.Invoke();
            }
        );
    }

    // The greater is the newer. A record without a win is a new computer's, and older than any other. Between equals,
    // one whose rank nothing has touched is.
    static (bool, int, bool) AgeOf(Func<string, int> read) =>
        (
            read(TrackedStats.VERSUS_WIN_COUNT) + read(TrackedStats.COOP_RANK) > 0,
            read(HubLimits.StatisticsChanges),
            read(TrackedStats.VERSUS_RANK) != TrackedStats.DEFAULT_VERSUS_RANK
        );

    static void Take(Func<string, int> newer)
    {
        foreach (string name in HubLimits.Statistics)
            Records.statistics[name] = newer(name);
        if (Records.scores.ContainsKey(Boards.Versus))
            Records.scores[Boards.Versus] = GetStat(TrackedStats.VERSUS_RANK);
        Save();
    }

    public static bool Save() => Store.Write(Records);

    internal sealed class Ledger
    {
        public List<string> achievements = [];
        public Listionary<string, long> scores = new();
        public Listionary<string, int[]> details = new();
        public IntListionary statistics = new();
        public VersusStake stake = new();
        public List<VersusStake> olderStakes = [];
    }
}
