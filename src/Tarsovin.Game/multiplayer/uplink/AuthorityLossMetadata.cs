namespace vantor.game;

/// <summary>A cause of the other player's loss of reputation, as sent by their game.</summary>
public class AuthorityLossMetadata
{
    public int turn;
    public string title = "";
    public float recentLoss;
    public float total;
}
