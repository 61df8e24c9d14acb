namespace vantor.game;

/// <summary>The choices of one player before a match. The launch record contains those of the other player.</summary>
public class PlayerDetails
{
    public int animalIndex;

    /// <summary>The index of one of the three regions to choose from.</summary>
    public int mapIndex;
    public int governorIndex;
    public int difficulty;
    public bool isReady;
    public string operationName;
    public DynBitSet staff;
    public VersusDifficultyTier difficultyTier;

    /// <summary>The player's tier with its name and badge; null until it is known.</summary>
    public VersusManager.TierBundle? tierBundle;
    public int versusRank;

    public PlayerDetails() => Reset();

    [MemberNotNull(nameof(operationName), nameof(staff))]
    public void Reset()
    {
        animalIndex = mapIndex = governorIndex = versusRank = -1;
        difficulty = Difficulty.Normal;
        isReady = false;
        operationName = "";
        staff = new();
        tierBundle = null;
    }
}
