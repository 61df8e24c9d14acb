namespace vantor.ui;

/// <summary>The paths of the pictures for badges, difficulties, co-op stages and versus tiers.</summary>
public static class Insignia
{
    public const int MaxBadge = 6;

    const string Folder = "insignia/";

    public static IEnumerable<string> All =>
        [
            .. Enumerable.Range(0, MaxBadge + 1).Select(OfBadge),
            .. Enumerable
                .Range(0, Difficulty.MegaBrutal + 1)
                .SelectMany(it => (string[])[OfDifficulty(it), OfStage(it)]),
            .. VersusManager.tiers.Select(tier => OfTier(tier.Index)),
        ];

    public static string OfBadge(int level) => $"{Folder}badge_{level}";

    public static string OfDifficulty(int difficulty) => $"{Folder}difficulty_{difficulty}";

    /// <summary>The picture for a co-op stage that was won on this difficulty.</summary>
    public static string OfStage(int difficulty) => $"{Folder}stage_{difficulty}";

    public static string OfTier(int index) => $"{Folder}tier_{index}";
}
