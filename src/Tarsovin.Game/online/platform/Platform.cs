using System.Text.Json;

namespace vantor.engine;

/// <summary>
/// What a store's game services would keep for the player: achievements, scores and statistics. Ours lie in a file in
/// the data folder, and the player is always signed in to them.
/// </summary>
public static class Platform
{
    const string UnregisteredAchievement = "PLACEHOLDER";

    static readonly LedgerFile<Ledger> Store = new(
        "platform.json",
        (nameof(Ledger.achievements), JsonValueKind.Array),
        (nameof(Ledger.scores), JsonValueKind.Object),
        (nameof(Ledger.statistics), JsonValueKind.Object)
    );

    static Ledger? ledger;

    public static bool IsSignedIn { get; set; } = true;

    /// <summary>The cloud's saved-game slots, on a platform that has them.</summary>
    public static ISavedGameClient? SavedGames { get; set; }

    public static IReadOnlyList<string> Achievements => Records.achievements;

    static Ledger Records => ledger ??= Store.Read();

    /// <summary>Forgets what was read, for a start in another data folder.</summary>
    public static void Reset()
    {
        ledger = null;
        IsSignedIn = true;
        SavedGames = null;
    }

    /// <summary>Reads the records now, so that damage is told of at the start and not in the middle of a game.</summary>
    public static void Load() => _ = Records;

    public static void Authenticate(Action<bool, string> onAnswer)
    {
        IsSignedIn = true;
        onAnswer(true, "");
    }

    /// <summary>False when the platform does not know the achievement or could not store it.</summary>
    public static bool ReportAchievement(string ident)
    {
        if (ident == UnregisteredAchievement)
            return false;
        if (Records.achievements.Contains(ident))
            return true;
        Records.achievements.Add(ident);
        return Write();
    }

    /// <summary>A board keeps the player's best score.</summary>
    public static void ReportScore(long score, string board, Action<bool> onDone)
    {
        Records.scores[board] = Math.Max(score, BestScore(board) ?? score);
        onDone(Write());
    }

    public static long? BestScore(string board) => Records.scores.TryGetValue(board, out var score) ? score : null;

    public static int GetStat(string name) =>
        Records.statistics.TryGetValue(name, out var value) ? value
        : name == TrackedStats.VERSUS_RANK ? TrackedStats.DEFAULT_VERSUS_RANK
        : 0;

    public static bool SetStat(string name, int value)
    {
        Records.statistics[name] = value;
        return Write();
    }

    static bool Write() => Store.Write(Records);

    sealed class Ledger
    {
        public List<string> achievements = [];
        public Listionary<string, long> scores = new();
        public IntListionary statistics = new();
    }
}
