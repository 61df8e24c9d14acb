using static vantor.game.NetworkReceiver.Reciever;

namespace vantor.game;

/// <summary>
/// After a match, tells each player when the other one has returned to the lobby. Only then can the next match be
/// prepared.
/// </summary>
public class PersistentLobbyManager(DozorMultiplayerController multiplayer) : IVantorSubPacketReceiver
{
    /// <summary>Whether the local player has returned and is waiting for the other one.</summary>
    public bool isPeristentWaiting;

    bool persistentOpponentArrival;

    public event Action? onPersistentArrival;

    public void Clear() => isPeristentWaiting = persistentOpponentArrival = false;

    [NetworkReceiver(METHOD)]
    public void PersistentLobbyArrival(bool fromLocal, bool wasWin, int difficulty)
    {
        multiplayer.RefreshStats();
        if (fromLocal && !multiplayer.network.isFromPeer)
        {
            multiplayer.OnLobbyCreated();
            isPeristentWaiting = true;
            Announce(wasWin, difficulty);
            return;
        }
        // Only accept this after a match.
        if (!isPeristentWaiting || difficulty is < Difficulty.Casual or > Difficulty.MegaBrutal)
            return;
        isPeristentWaiting = false;
        if (!persistentOpponentArrival)
        {
            Announce(wasWin, difficulty);
            if (multiplayer.lobby.IsCoopLobby())
                multiplayer.campaignManager.PersistentLobbyUpdate(wasWin, difficulty);
            onPersistentArrival?.Invoke();
            Log.Multiplayer("Sending persistent arrival receipt");
        }
        Log.Multiplayer("Persistent lobby verified");
        persistentOpponentArrival = true;
    }

    void Announce(bool wasWin, int difficulty) =>
        multiplayer.SendToOther(nameof(PersistentLobbyArrival), false, wasWin, difficulty);
}
