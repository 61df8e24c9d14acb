namespace vantor.game;

/// <summary>The ranks and tiers of versus play.</summary>
// TODO: the tiers come with multiplayer.
public static class VersusManager
{
    public static TierBundle GetTierForRank(int rank) => throw new NotImplementedException();

    public struct TierBundle
    {
        public readonly string GetIdent() => throw new NotImplementedException();
    }
}
