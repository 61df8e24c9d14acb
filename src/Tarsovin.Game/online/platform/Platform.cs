using System.Text.Json;

namespace vantor.engine;

/// <summary>
/// What a store's game services would keep for the player: achievements, scores and statistics. Ours lie in a file in
/// the data folder, and the player is always signed in to them.
/// </summary>
public static class Platform
{
    const string FileName = "platform.json";
    const string UnregisteredAchievement = "PLACEHOLDER";

    static Ledger? ledger;

    public static bool IsSignedIn { get; set; } = true;

    /// <summary>The cloud's saved-game slots, on a platform that has them.</summary>
    public static ISavedGameClient? SavedGames { get; set; }

    public static IReadOnlyList<string> Achievements => Records.achievements;

    static string FilePath => Path.Combine(Application.DataFolder, FileName);
    static Ledger Records => ledger ??= Read();

    /// <summary>Forgets what was read, for a start in another data folder.</summary>
    public static void Reset()
    {
        ledger = null;
        IsSignedIn = true;
        SavedGames = null;
    }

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

    static Ledger Read()
    {
        try
        {
            return File.Exists(FilePath) ? Json.FromJson<Ledger>(File.ReadAllText(FilePath)) : new();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or JsonException)
        {
            Log.Warning("Could not read {0}, starting afresh: {1}", FileName, exception.Message);
            App.KeepSavedGameAside(FileName);
            return new();
        }
    }

    static bool Write()
    {
        try
        {
            AtomicFile.Write(FilePath, System.Text.Encoding.UTF8.GetBytes(Json.ToJson(Records, pretty: true)));
            return true;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Exception(exception, "Could not write {0}", FileName);
            return false;
        }
    }

    sealed class Ledger
    {
        public List<string> achievements = [];
        public Listionary<string, long> scores = new();
        public IntListionary statistics = new();
    }
}
