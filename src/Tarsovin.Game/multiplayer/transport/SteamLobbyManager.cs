namespace vantor.game;

/// <summary>The lobby that the two players of a match are in.</summary>
// TODO: lobbies come with multiplayer.
public class SteamLobbyManager : Component
{
    public bool isFriendsOnly;
    public readonly List<ulong> playersSteamIDs = [];

    public void CloseLobby() => throw new NotImplementedException();
}
