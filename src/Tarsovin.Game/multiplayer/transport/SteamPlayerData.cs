namespace vantor.game;

/// <summary>Who a player in a lobby is.</summary>
public class SteamPlayerData
{
    public ulong steamID;
    public string playerDisplayName = "";

    /// <summary>The last round trip that was measured, in milliseconds.</summary>
    public float ping;

    public Picture avatar => field ??= Avatars.Of(steamID);
    public Picture avatarLarge => field ??= Avatars.Of(steamID, large: true);
}
