namespace vantor.game;

/// <summary>A token in the other player's region, as sent by their game.</summary>
public class MultiplayerTokenMetadata
{
    public int zoneIndex;
    public float health;
    public MinimapToken.TokenType type;
    public int cornerStatus;
    public bool showStatus;
}
