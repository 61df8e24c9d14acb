namespace vantor.game;

/// <summary>Who a player in a lobby is.</summary>
public class SteamPlayerData
{
    public ulong steamID;
    public string playerDisplayName = "";
}
