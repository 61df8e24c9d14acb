namespace vantor.game;

// TODO: lobbies come with multiplayer.
public class SteamLobbyManager : Component
{
    public bool isFriendsOnly;
    public readonly List<ulong> playersSteamIDs = [];

    public void CloseLobby() => throw new NotImplementedException();
}
