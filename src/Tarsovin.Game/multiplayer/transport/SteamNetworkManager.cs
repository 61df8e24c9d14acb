namespace vantor.game;

/// <summary>The peer-to-peer session of a match.</summary>
// TODO: the session, its packets and their dispatch come with multiplayer.
public class SteamNetworkManager : Component
{
    public required SteamLobbyManager lobbyManager;
    public bool initialized;
    public bool hasDetectedModifiedPacket;

    public static SteamPlayerData? GetOtherPlayer() => throw new NotImplementedException();

    public void SendMethod(VantorPacket.Target target, string method, params object[] values) =>
        throw new NotImplementedException();

    public void SendImmediateMethod(VantorPacket.Target target, string method, params object[] values) =>
        throw new NotImplementedException();
}
