namespace vantor.game;

/// <summary>The names of the statistics in <see cref="Platform"/>. The two for challenges are not used.</summary>
public static class TrackedStats
{
    public const int DEFAULT_VERSUS_RANK = 1500;
    public const string CHALLENGES_WON_IDENT = "challenges_won";
    public const string CHALLENGES_WON_BRUTAL_IDENT = "challenges_won_brutal";
    public const string COOP_RANK = "coop_rank";
    public const string COOP_LEVEL = "coop_level";
    public const string VERSUS_RANK = "versus_rank";
    public const string VERSUS_WIN_STREAK = "versus_win_streak";
    public const string VERSUS_BEST_RANK = "versus_best_rank";
    public const string VERSUS_WIN_COUNT = "versus_win_count";

    public static int DefaultOf(string name) => name == VERSUS_RANK ? DEFAULT_VERSUS_RANK : 0;
}
