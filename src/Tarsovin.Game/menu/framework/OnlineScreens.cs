using System.Collections;

namespace vantor.menu;

// TODO: the scenario browser and the lobby. These are the members that the rest of the menu needs of them.

public abstract class MenuScenarioBrowser3d(DoZOR3d mainMenu) : MenuScreen3d(mainMenu)
{
    /// <summary>While set, the browser opens on the player's own files.</summary>
    public bool localTabOverride;

    public abstract void SelectLocalTab();

    /// <summary>Answers the workshop's result code if it failed, and else the player's vote, 0 for none.</summary>
    public abstract void GetUserVote(ulong publishId, Action<int> onVote, Action<string> onFailure);

    public abstract void QueryTitle(ulong publishId, Action<string> onTitle);

    public abstract void SetUserVote(ulong publishId, int vote);
}

public abstract class MPGameSetup(DoZOR3d mainMenu) : MenuScreen3d(mainMenu)
{
    public abstract void ReinitialiseScreen(bool forward);
}

/// <summary>The menu's lobby networking.</summary>
public abstract class DozorMultiplayerController : Component
{
    public abstract event Action<ulong> onLobbyJoined;
    public abstract event Action<string, string> onVersionMismatch;

    public abstract bool IsInLobby { get; }
    public abstract bool IsSearchingOrJoining { get; }
    public abstract int ConnectedPlayers { get; }

    public abstract bool IsCoopLobby(ulong lobbyId);

    public abstract IEnumerator GetBanStatus(Action<bool> onResponse, Action<string> onError);

    public abstract void HandleChatButton();

    public abstract void SendOpponentMyStaff();

    public abstract void SendRankAnalytics();
}
