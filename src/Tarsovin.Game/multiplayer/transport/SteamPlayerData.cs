namespace vantor.game;

/// <summary>Who a player in a lobby is.</summary>
public class SteamPlayerData
{
    public ulong steamID;
    public string playerDisplayName = "";
    public Picture? avatar;
    public Picture? avatarLarge;

    /// <summary>The last round trip that was measured, in milliseconds.</summary>
    public float ping;
}
