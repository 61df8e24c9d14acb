/*
 * Pairs a tier with the modifier tables of one difficulty, so that each property can look up its
 * own value. CreateDifficultyTier is the way to get a filled instance, and the controller's
 * TakeOwnDifficulty calls it with the difficulty and tier of the player's tier bundle. A default
 * instance has no tables, and its modifiers all read as 0.
 */
namespace vantor.game;

/// <summary>
/// The additional income of a versus player within a difficulty. Lower tiers have more. The other modifiers have no
/// effect, and are only shown for debugging.
/// </summary>
public struct VersusDifficultyTier
{
    /// <summary>Only Mega Brutal has this tier, above those from 0 to 4.</summary>
    public const int TopTier = 5;

    /// <summary>
    /// The position in each table is the tier, so a new tier needs an entry in all four.
    /// </summary>
    public float[]? incomeModifiersByTier;
    public float[]? startingAuthModsByTier;
    public float[]? invasionShockModsByTier;
    public float[]? startingRebelModsByTier;
    public int tier;

    public readonly float income_modifier => Own(incomeModifiersByTier);
    public readonly float starting_auth_mod => Own(startingAuthModsByTier);
    public readonly float invasion_shock_mod => Own(invasionShockModsByTier);
    public readonly float starting_rebel_mod => Own(startingRebelModsByTier);

    /// <summary>
    /// Normal with tier 1, for example, gives an income modifier of 0.06, 4 for authority and for
    /// shock, and -0.25 for rebels.
    /// </summary>
    public static VersusDifficultyTier CreateDifficultyTier(int difficulty, int tier)
    {
        // The exception is passed to the log, not thrown, and creation goes on with the nearest
        // valid tier: 7 becomes 5, and -2 becomes 0.
        if (tier is < 0 or > TopTier)
        {
            Log.Exception(
                new ArgumentOutOfRangeException(nameof(tier)),
                "Tried to create difficulty tier with out of bounds tier of {0}, clamping",
                tier
            );
            tier = Maths.Clamp(tier, 0, TopTier);
        }
        switch (difficulty)
        {
            // csharpier-ignore-start
            case Difficulty.Casual:
                return Of([0.06f, 0.04f, 0.02f, 0.01f, 0], [4, 3, 2, 1, 0], [4, 3, 2, 1, 0], [0, 0, 0, 0, 0]);
            case Difficulty.Normal:
                return Of(
                    [0.1f, 0.06f, 0.04f, 0.02f, 0],
                    [7, 4, 3, 1, 0],
                    [7, 4, 3, 1, 0],
                    [-0.4f, -0.25f, -0.15f, -0.08f, 0]
                );
            case Difficulty.Brutal:
                return Of(
                    [0.13f, 0.08f, 0.05f, 0.02f, 0],
                    [7, 4, 3, 1, 0],
                    [8, 5, 3, 2, 0],
                    [-0.3f, -0.19f, -0.11f, -0.06f, 0]
                );
            // These tables have a sixth entry for TopTier. Like tier 4, it gives no modifiers.
            case Difficulty.MegaBrutal:
                return Of(
                    [0.15f, 0.09f, 0.06f, 0.04f, 0, 0],
                    [10, 6, 4, 3, 0, 0],
                    [13, 8, 5, 3, 0, 0],
                    [0, 0, 0, 0, 0, 0]
                );
            // csharpier-ignore-end
            default:
                Log.Error(
                    "Tried to create a DifficultyTier with difficulty {0} but this difficulty is not supported. Returning default.",
                    difficulty
                );
                return default;
        }

        // Uses the tier after clamping, not the one the caller passed.
        VersusDifficultyTier Of(float[] income, float[] authority, float[] shock, float[] rebels) =>
            new()
            {
                incomeModifiersByTier = income,
                startingAuthModsByTier = authority,
                invasionShockModsByTier = shock,
                startingRebelModsByTier = rebels,
                tier = tier,
            };
    }

    /// <summary>
    /// A missing table and a tier past its end both give 0. Tier 5 passes the range check for every
    /// difficulty, but the tables below Mega Brutal end at 4.
    /// </summary>
    readonly float Own(float[]? byTier) => byTier?.ElementAtOrDefault(tier) ?? 0;
}
