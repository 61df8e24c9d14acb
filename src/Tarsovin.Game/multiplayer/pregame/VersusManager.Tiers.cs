namespace vantor.game;

public partial class VersusManager
{
    public const int TiersPerDifficulty = 5;

    /// <summary>
    /// From this rank on there is only one tier. Its name contains the number of hundreds above this rank.
    /// </summary>
    public const int TopRank = 3000;

    static readonly int[] Badges = [1, 1, 1, 1, 2, 2, 2, 3, 3, 3, 4, 4, 4, 4, 5, 5, 5, 5, 5, 6];

    /// <summary>Five tiers for each difficulty, every 100 points from rank 800 on, and then the highest one.</summary>
    public static readonly IReadOnlyList<TierBundle> tiers =
    [
        .. Badges.Select(
            (badge, row) => new TierBundle(badge, 800 + 100 * row, row / TiersPerDifficulty, row % TiersPerDifficulty)
        ),
        new(6, TopRank, Difficulty.MegaBrutal, VersusDifficultyTier.TopTier),
    ];

    public static TierBundle GetTier(int difficulty, int tier) => tiers[difficulty * TiersPerDifficulty + tier];

    public static bool IsTier(int difficulty, int tier) =>
        tiers.Any(row => row.difficulty == difficulty && row.tier == tier);

    public static TierBundle GetTierForRank(int rank)
    {
        var row = tiers.LastOrDefault(row => row.lowerBound <= rank, tiers[0]);
        return rank < TopRank
            ? row
            : row with
            {
                identOverride = Locale.Text("Ultra Mega Brutal {0}", (rank - TopRank) / 100),
            };
    }

    /// <summary>One tier of versus matches.</summary>
    public sealed record TierBundle(int badge, int lowerBound, int difficulty, int tier)
    {
        public string? identOverride { get; init; }

        /// <summary>Its index in <see cref="tiers"/>.</summary>
        public int Index => difficulty * TiersPerDifficulty + tier;

        public static int GetTierDifference(TierBundle a, TierBundle b) => Math.Abs(a.Index - b.Index);

        public string GetIdent() =>
            identOverride
            ?? Locale.Text(
                "{0} - {1}",
                Locale.Text(Difficulty.ByName(difficulty)),
                Locale.Text(VersusTier.ByName(tier))
            );

        /// <summary>Whether it is the lowest tier that players can select for a match between friends.</summary>
        public bool IsLowestPrivateTier() => difficulty == Difficulty.Casual && tier == 0;

        /// <summary>Whether it is the highest tier for a match between friends, one below the top tier.</summary>
        public bool IsHighestPrivateTier() => difficulty == Difficulty.MegaBrutal && tier == TiersPerDifficulty - 1;
    }
}

public static class VersusTier
{
    public static string ByName(int tier) => tier is >= 0 and <= 4 ? $"{"EDCBA"[tier]}" : $"unknown-{tier}";
}
