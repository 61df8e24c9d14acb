namespace vantor.game;

/// <summary>A player in a lobby.</summary>
public class SteamPlayerData
{
    public ulong steamID;
    public string playerDisplayName = "";

    /// <summary>The last round-trip time, in milliseconds.</summary>
    public float ping;

    public Picture avatar => field ??= Avatars.Of(steamID);
    public Picture avatarLarge => field ??= Avatars.Of(steamID, large: true);
}
