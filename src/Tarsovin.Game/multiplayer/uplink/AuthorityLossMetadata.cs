namespace vantor.game;

/// <summary>A cause of the other player's loss of reputation, as sent by their game.</summary>
public class AuthorityLossMetadata
{
    public int turn;
    public string title = "";

    /// <summary>The change in the last month. A loss is negative.</summary>
    public float recentLoss;

    /// <summary>The change since the start of the game. A loss is negative.</summary>
    public float total;
}
