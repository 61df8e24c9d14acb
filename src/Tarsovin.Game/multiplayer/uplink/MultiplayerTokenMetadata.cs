namespace vantor.game;

/// <summary>A token in the other player's region, as sent by their game.</summary>
public class MultiplayerTokenMetadata
{
    public int zoneIndex;

    /// <summary>1 is full health, and 0 hides the token.</summary>
    public float health;
    public MinimapToken.TokenType type;

    /// <summary>A <see cref="MinimapToken.Status"/>.</summary>
    public int cornerStatus;

    /// <summary>Not used, but part of the packet.</summary>
    public bool showStatus;
}
