/*
 * Sends web requests about a hosted match, using the lobby and client IDs stored by StartGame.
 * While isGameInProgress is set, EachFrame sends a ping whenever the interval has passed since the
 * last notification. A finished game, a closed lobby or a disconnection leads to EndGame, and the
 * first of them decides which ending is reported. EndGame also removes the handlers that
 * WhenCreated added.
 */
using System.Collections;

namespace vantor.game;

/// <summary>
/// The host notifies the hub when a match starts, continues and ends, so that the hub can count the matches.
/// </summary>
public class MPStatsServerInteractor : Component
{
    const string QUERY_FORMAT_STRING = "?gameID={0}&clientID={1}&wait=0";
    const int PING_INTERVAL_SECONDS = 180;

    public required WorldController3d world3d;
    public required SteamNetworkManager networkManager;

    /// <summary>
    /// Time of the latest notification of any kind, not only of a ping.
    /// </summary>
    float lastPingTime;

    // Stored at the start, because the lobby may be gone when the last notification is sent.
    ulong lobbyID;
    ulong clientID;

    public bool isGameInProgress { get; private set; }

    static string SERVER_BASE_URL => Addresses.ServerRootURL + "/mpstats/";

    public void StartGame()
    {
        if (!networkManager.isHosting || isGameInProgress)
            return;
        lobbyID = networkManager.lobbyManager.currentLobbyID;
        clientID = networkManager.GetLocalPlayer()?.steamID ?? 0;
        // Without a lobby the match never counts as in progress, so no ping or ending is sent for
        // it either.
        if (lobbyID == 0)
        {
            Log.Error("Current lobby ID is nil or invalid: {0}", lobbyID);
            return;
        }
        isGameInProgress = true;
        Report("gamestart");
    }

    public void EndGame(bool isDisconnect)
    {
        if (!isGameInProgress)
            return;
        // Cleared first, so that later calls do nothing. EachFrame calls this method again in
        // every frame after the game is over.
        isGameInProgress = false;
        if (!networkManager.hasLostHub)
            Report(isDisconnect ? "disconnect" : "finish");
        UnsubscribeHandlers();
    }

    /// <summary>
    /// Runs as a routine that waits for the reply. A failure is only logged, and nothing is sent
    /// again.
    /// </summary>
    public IEnumerator SendServerRequest(string relativePath)
    {
        string query = string.Format(QUERY_FORMAT_STRING, lobbyID, clientID);
        var request = WebRequest.Post(SERVER_BASE_URL + relativePath + query, "");
        Log.Multiplayer("MPStats: {0}", relativePath);
        yield return request.Send();
        if (request.Error != null && request.HasAddress)
            Log.Error("Error while sending message to MPStats server /{0}: {1}", relativePath, request.Error);
    }

    protected override void WhenCreated()
    {
        networkManager.onDisconnect += OnDisconnect;
        networkManager.lobbyManager.onLobbyClosed += OnLobbyClosed;
    }

    protected override void EachFrame()
    {
        // If the start was reported at 100 seconds, the first ping goes out in the first frame at
        // or after 280.
        if (isGameInProgress && Time.Real - lastPingTime >= PING_INTERVAL_SECONDS)
            Report("ping");
        if (world3d.IsGameOver)
            EndGame(isDisconnect: false);
    }

    void Report(string operation)
    {
        // Set before the request is answered. Otherwise a slow or failed request would cause
        // another ping in every frame.
        lastPingTime = Time.Real;
        StartRoutine(SendServerRequest(operation));
    }

    void OnDisconnect() => EndGame(isDisconnect: true);

    void OnLobbyClosed() => EndGame(isDisconnect: false);

    void UnsubscribeHandlers()
    {
        networkManager.onDisconnect -= OnDisconnect;
        networkManager.lobbyManager.onLobbyClosed -= OnLobbyClosed;
    }
}
