namespace vantor.game;

// TODO: the tiers' tables come with multiplayer.
public struct VersusDifficultyTier
{
    public int tier;

    public readonly float income_modifier => throw new NotImplementedException();
}
