using System.Collections;

namespace vantor.menu;

/// <summary>The menu's lobby networking.</summary>
// TODO: comes with the lobby screens; these are the members that the rest of the menu needs.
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
