namespace vantor.game;

/// <summary>What one player is told about a cause of the other's loss of reputation.</summary>
public class AuthorityLossMetadata
{
    public int turn;
    public string title = "";
    public float recentLoss;
    public float total;
}
