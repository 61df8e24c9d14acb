namespace vantor.game;

public class SteamPlayerData
{
    public ulong steamID;
    public string playerDisplayName = "";
}
