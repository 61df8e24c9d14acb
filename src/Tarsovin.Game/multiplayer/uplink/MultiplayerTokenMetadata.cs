namespace vantor.game;

/// <summary>What one player is told about a token in the other's region.</summary>
public class MultiplayerTokenMetadata
{
    public int zoneIndex;
    public float health;
    public MinimapToken.TokenType type;
    public int cornerStatus;
    public bool showStatus;
}
