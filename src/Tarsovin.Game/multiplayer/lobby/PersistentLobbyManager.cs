using static vantor.game.NetworkReceiver.Reciever;

namespace vantor.game;

/// <summary>After a match, lets each player know that the other is back in the lobby, before the next is set up.</summary>
public class PersistentLobbyManager(DozorMultiplayerController multiplayer) : IVantorSubPacketReceiver
{
    /// <summary>The local player is back, and waits for the other. Set it before the first packet is read.</summary>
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
        // Nobody returns to a lobby that has not played.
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
