namespace vantor.game;

/// <summary>One player's choices before a match. The other player's go into the match with the launch record.</summary>
public class PlayerDetails
{
    public int animalIndex;

    /// <summary>Which of the three regions on offer.</summary>
    public int mapIndex;
    public int governorIndex;
    public int difficulty;
    public bool isReady;
    public string operationName;
    public DynBitSet staff;
    public VersusDifficultyTier difficultyTier;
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
