namespace vantor.game;

/// <summary>The lobby that the two players are in.</summary>
// TODO: hosting, joining and searching.
public abstract class SteamLobbyManager(SteamNetworkManager networkManager) : Component
{
    public readonly SteamNetworkManager networkManager = networkManager;
    public readonly List<ulong> playersSteamIDs = [];

    public event Action<ulong, ulong>? onLobbyMessage;
    public event Action<ulong, ulong, bool>? onLobbyDataUpdate;
    public event Action? onLobbyClosed;

    public ulong currentLobbyID { get; private set; }
    public SteamLobbyData? lobbyMetaData { get; private set; }
    public bool isFriendsOnly { get; private set; }
    public IReadOnlyList<ulong> connectedPlayers => playersSteamIDs;
    public ulong hostID => Lobbies.GetLobbyOwner(currentLobbyID);
    public bool isHosting => currentLobbyID != 0 && hostID == Lobbies.LocalUser;

    public bool InitializeLobbyManager() => throw new NotImplementedException();

    public void ResetAndWipeLobby() => onLobbyMessage?.Invoke(0, 0);

    public void PopulateInGameLobbyData(ulong lobby) => onLobbyDataUpdate?.Invoke(lobby, 0, true);

    public void UpdateLobbyMetaData(ulong lobby, bool immediate) => throw new NotImplementedException();

    public void SendUpdatedLobbyMetadata() => throw new NotImplementedException();

    public bool IsCoopLobby() => throw new NotImplementedException();

    public bool IsVersusLobby() => throw new NotImplementedException();

    public bool IsUserInLobby(ulong user) => throw new NotImplementedException();

    public void CloseLobby() => onLobbyClosed?.Invoke();
}

public sealed class DovrexLobbyManager(SteamNetworkManager networkManager) : SteamLobbyManager(networkManager);
