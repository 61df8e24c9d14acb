/*
 * Keeps both players' picks and readiness in step during the pregame. On the host, FindRequester
 * vets a request and finds whose record to change; the new pair then goes out in the order host,
 * guest, and the Updated methods store it and raise the change events. SendInitialData calls
 * SendFirstPicks on the host to give the guest a starting state. Readiness needs no request: each
 * player sets their own flag and tells the other, whose machine then starts or stops the
 * countdown.
 */
using static vantor.game.NetworkReceiver.Reciever;
using static vantor.game.VantorPacket;

namespace vantor.engine;

// The choice of regions and governors. Players send requests to the host, which sends the result to both, so that they
// always agree. After that, both players confirm that they are ready.
public partial class DozorMultiplayerController
{
    public const int RegionsOnOffer = 3;

    public bool AreBothReady => localPlayerDetails.isReady && opponentPlayerDetails.isReady;

    /// <summary>
    /// The two records swap roles by machine: for the guest, the opponent is the host. These names
    /// therefore mean the same player on both sides.
    /// </summary>
    PlayerDetails HostDetails => network.isHosting ? localPlayerDetails : opponentPlayerDetails;
    PlayerDetails GuestDetails => network.isHosting ? opponentPlayerDetails : localPlayerDetails;

    /// <param name="requester">
    /// The sender according to the request. It is ignored, because the hub reports the real sender.
    /// </param>
    [NetworkReceiver(METHOD)]
    public void RequestMap(ulong requester, int index)
    {
        const string UnknownRequester =
            "Player with ID {0} requested to change their map but they are not listed as a connected player";
        if (FindRequester(index, RegionsOnOffer, details => details.mapIndex, UnknownRequester) is not { } details)
            return;
        details.mapIndex = index;
        SendMapSelections(Target.AllPlayers);
    }

    [NetworkReceiver(METHOD)]
    public void RequestGovernor(ulong requester, int index)
    {
        const string UnknownRequester =
            "Player with ID {0} requested to change their governor but they are not listed as a connected player";
        if (
            FindRequester(index, Partner.All.Length, details => details.governorIndex, UnknownRequester)
            is not { } details
        )
            return;
        details.governorIndex = index;
        SendGovernorSelections(Target.AllPlayers);
    }

    [NetworkReceiver(METHOD)]
    public void MapSelectionsUpdated(int hostIndex, int guestIndex)
    {
        if (!IsPairFromHost(hostIndex, guestIndex, RegionsOnOffer))
            return;
        // The host ignores its own message, because it may have granted another request since.
        if (network.isFromPeer)
            (HostDetails.mapIndex, GuestDetails.mapIndex) = (hostIndex, guestIndex);
        // This is also set on the host, but IsFullyLoaded asks for it only on the guest.
        receivedMap = true;
        onMapSelectionChange?.Invoke();
    }

    [NetworkReceiver(METHOD)]
    public void GovernorSelectionsUpdated(int hostIndex, int guestIndex)
    {
        if (!IsPairFromHost(hostIndex, guestIndex, Partner.All.Length))
            return;
        if (network.isFromPeer)
            (HostDetails.governorIndex, GuestDetails.governorIndex) = (hostIndex, guestIndex);
        receivedGov = true;
        onGovernorSelectionChange?.Invoke();
    }

    public void ReadyUp() => SetReady(true);

    public void UnreadyUp() => SetReady(false);

    [NetworkReceiver(METHOD)]
    public void OpponentReadyStateChange(bool ready)
    {
        // Taken before the flag changes, so that only a step into or out of both being ready sends
        // a countdown message. A repeated true leaves the result unchanged and sends nothing.
        bool wereBothReady = AreBothReady;
        opponentPlayerDetails.isReady = ready;
        onReadyStateChange?.Invoke();
        if (AreBothReady != wereBothReady)
            network.SendImmediateMethod(
                Target.AllPlayers,
                AreBothReady ? nameof(BeginGameStartCountdown) : nameof(StopGameStartCountdown)
            );
    }

    /// <summary>
    /// Starting and stopping raise the same event without a value, so a subscriber can tell them
    /// apart only by AreBothReady.
    /// </summary>
    [NetworkReceiver(METHOD)]
    public void BeginGameStartCountdown() => onCountdownStateChange?.Invoke();

    [NetworkReceiver(METHOD)]
    public void StopGameStartCountdown() => onCountdownStateChange?.Invoke();

    /// <summary>
    /// Draws again until the index differs from the taken one: with 1 taken of 3, the result is 0
    /// or 2. The count must leave another index to draw, or the loop would not end.
    /// </summary>
    static int RandomExcept(int taken, int count)
    {
        int index;
        do index = Rand.Int(0, count);
        while (index == taken);
        return index;
    }

    void SetReady(bool ready)
    {
        localPlayerDetails.isReady = ready;
        SendToOther(nameof(OpponentReadyStateChange), ready);
        onReadyStateChange?.Invoke();
    }

    void SendFirstPicks()
    {
        // The guest's pick is drawn around the host's, which must be set by then; OnLobbyCreated
        // does that. In versus, both start with 0.
        GuestDetails.mapIndex = IsCoop ? RandomExcept(HostDetails.mapIndex, RegionsOnOffer) : 0;
        GuestDetails.governorIndex = IsCoop ? RandomExcept(HostDetails.governorIndex, Partner.All.Length) : 0;
        SendMapSelections(Target.Player);
        SendGovernorSelections(Target.Player);
        SendToOther(nameof(OpponentReadyStateChange), HostDetails.isReady);
    }

    void SendMapSelections(Target target) =>
        network.SendImmediateMethod(target, nameof(MapSelectionsUpdated), HostDetails.mapIndex, GuestDetails.mapIndex);

    void SendGovernorSelections(Target target) =>
        network.SendImmediateMethod(
            target,
            nameof(GovernorSelectionsUpdated),
            HostDetails.governorIndex,
            GuestDetails.governorIndex
        );

    /// <summary>
    /// Testing the smaller index against zero and the larger against the count covers both. With a
    /// count of 3, the pair (2, -1) fails, so a pick that Reset has left at -1 is not accepted.
    /// </summary>
    bool IsPairFromHost(int hostIndex, int guestIndex, int count) =>
        network.isFromHost && Math.Min(hostIndex, guestIndex) >= 0 && Math.Max(hostIndex, guestIndex) < count;

    /// <summary>Returns the player who has sent the current request, or null if the request is refused.</summary>
    PlayerDetails? FindRequester(int index, int count, Func<PlayerDetails, int> pickOf, string errorIfStranger)
    {
        // In co-op, a pick held by either player is refused, even the requester's own current one.
        // If the host has region 0 and the guest 2, only 1 can be requested. In versus, both may
        // hold the same.
        bool isTaken = IsCoop && (pickOf(HostDetails) == index || pickOf(GuestDetails) == index);
        if (!network.isHosting || isStarting || isTaken || index < 0 || index >= count)
            return null;
        // Checked last, so that the error is logged only for a request that is otherwise valid.
        if (network.IsUserConnected(network.sender))
            return network.isFromHost ? HostDetails : GuestDetails;
        Log.Error(errorIfStranger, network.sender);
        return null;
    }
}
