using System.Collections;
using Tarsovin.Hub.Protocol;
using static vantor.game.SteamLobbyData;
using NetworkState = vantor.game.SteamNetworkManager.NetworkState;

namespace vantor.game;

// Quick match: joins the first suitable lobby, or hosts one if there is none. The host of a versus match continues to
// search, with wider and wider limits.
public abstract partial class SteamLobbyManager
{
    const float VERSUS_LOBBY_EXPANSION_TIMEOUT_SECONDS = 10;
    const float VERSUS_LOBBY_EXPANSION_TIMEOUT_UMB_SECONDS = 15;
    const int ANYONE_RANK_BOUNDARY_DIFFERENCE_LIMIT = 600;
    const int ANYONE_UPPER_RANK_BOUNDARY = 9999999;

    /// <summary>
    /// Whether to close the lobby of a quick match if nobody has joined within <see cref="findGameTimeout"/> seconds.
    /// </summary>
    public bool allowTimeout;
    public float findGameTimeout = 30;

    /// <summary>Not null while a quick match is searching for a player.</summary>
    IReadOnlyList<SteamLobbyFilter>? searchFilters;
    Routine? timeoutCoroutine;
    Routine? versusSearchExpansionCoroutine;

    /// <summary>
    /// How far away the other player may be, as published with the lobby. It excludes nobody: the hub does not know any
    /// distances, and a search accepts every value.
    /// </summary>
    enum Distance
    {
        /// <summary>Anybody except players on the other side of the world.</summary>
        Far,
        Worldwide,
    }

    public void FindGame(SteamLobbyData data, IReadOnlyList<SteamLobbyFilter> filters)
    {
        (State, lobbyType) = (NetworkState.SearchingForLobby, LobbyType.Public);
        FindLobbies(data, filters);
    }

    public void FindLobbies(SteamLobbyData data, IReadOnlyList<SteamLobbyFilter> filters)
    {
        Log.Multiplayer("Finding lobbies restricted to game build ID {0}", lobbyVersionFilter);
        Matchmaking.AddRequestLobbyListFilter(GAME_VERSION_KEY, Text(lobbyVersionFilter), LobbyComparison.Equal);
        foreach (var (key, value, requested) in filters)
        {
            var comparison = key == VERSUS_RANK ? LobbyComparison.Near : requested;
            if (comparison == LobbyComparison.Equal || TryParse(value, out _))
                Matchmaking.AddRequestLobbyListFilter(key, value, comparison);
            else
                Log.Error("The lobby filter {0} needs a number, and has {1}", key, value);
        }
        // The lowest value, with which ICanJoinLobby accepts every distance.
        if (data.gameMode == NetworkGameMode.versus)
            data.distanceFilter = (int)Distance.Far;
        (lobbyMetaData, searchFilters) = (data, filters);
        Matchmaking.RequestLobbyList();
    }

    void SearchAgain()
    {
        if (lobbyMetaData != null && searchFilters != null)
            FindLobbies(lobbyMetaData, searchFilters);
    }

    void StopSearching()
    {
        StopWideningSearch();
        StopRoutine(timeoutCoroutine);
        (timeoutCoroutine, searchFilters) = (null, null);
    }

    void StopWideningSearch()
    {
        StopRoutine(versusSearchExpansionCoroutine);
        versusSearchExpansionCoroutine = null;
    }

    void OnFindLobbies(int count)
    {
        if (lobbyMetaData is not { } data)
        {
            Log.Exception(
                new VantorNetworkException("Null lobby data detected"),
                "Found null lobby data on callback to OnFindLobbies. Closing and exiting."
            );
            CloseLobby();
            return;
        }
        bool isVersus = data.gameMode == NetworkGameMode.versus;
        // Ignore a late reply. The player may be a host whose guest has arrived meanwhile.
        if (searchFilters == null || isJoining || (State != NetworkState.SearchingForLobby && !isVersus))
            return;
        if (TryJoinListedLobby(count, data))
            return;

        if (!isHosting && State != NetworkState.CreatingLobby)
        {
            Log.Multiplayer("No lobby was found. Attempting to host.");
            Host(LobbyType.Public, data);
            if (allowTimeout)
                timeoutCoroutine = StartRoutine(TimeoutCheck());
        }
        if (isVersus && data is not { minVersusRank: 0, maxVersusRank: ANYONE_UPPER_RANK_BOUNDARY })
            versusSearchExpansionCoroutine ??= StartRoutine(
                data.versusRank >= VersusManager.TopRank
                    ? ExpandVersusLobbySearchUMB(data)
                    : ExpandVersusLobbySearch(data)
            );
    }

    bool TryJoinListedLobby(int count, SteamLobbyData data)
    {
        foreach (ulong lobby in Enumerable.Range(0, count).Select(Matchmaking.GetLobbyByIndex))
        {
            if (!ICanJoinLobby(lobby, data))
                continue;
            if (Matchmaking.GetNumLobbyMembers(lobby) == 1)
            {
                JoinLobby(lobby, fromDesktop: false);
                return true;
            }
            Log.Warning(
                "Lobby {0} was returned with member count that is not 1. This should not happen. Checking next lobby",
                lobby
            );
        }
        return false;
    }

    bool ICanJoinLobby(ulong lobby, SteamLobbyData own)
    {
        if (lobby == currentLobbyID)
            return false;
        if (own.gameMode == NetworkGameMode.coop)
            return true;
        string rankText = Matchmaking.GetLobbyData(lobby, VERSUS_RANK);
        string distanceText = Matchmaking.GetLobbyData(lobby, DISTANCE_FILTER);
        Log.Multiplayer(
            "Checking lobby match: them:{0}, min:{1}, max:{2}, distanceFilter: {3}",
            rankText,
            own.minVersusRank,
            own.maxVersusRank,
            distanceText
        );
        if (!TryParse(rankText, out int rank))
            Log.Error(
                rankText == "" ? "Found a lobby with empty rank: {0}" : "Failed to parse their rank: {0}",
                rankText
            );
        else if (!TryParse(distanceText, out int distance))
            Log.Error("Failed to parse their distance: {0}", distanceText);
        else
            return rank >= own.minVersusRank && rank <= own.maxVersusRank && distance >= own.distanceFilter;
        return false;
    }

    void UpdateLobbyDistanceFilterDuringExpansion(Distance scope)
    {
        lobbyMetaData?.distanceFilter = (int)scope;
        Log.Multiplayer("Distance filter set to {0}", scope);
        SendUpdatedLobbyMetadata();
    }

    /// <summary>
    /// Publishes the lobby's current limits with this distance, and searches again. The search itself always accepts
    /// any distance.
    /// </summary>
    void PublishAndSearch(Distance scope)
    {
        UpdateLobbyDistanceFilterDuringExpansion(scope);
        SearchAgain();
    }

    /// <summary>
    /// Widens the range of ranks once. The reply to its last search starts this again, until every rank is allowed.
    /// </summary>
    IEnumerator ExpandVersusLobbySearch(SteamLobbyData data)
    {
        var (min, max) = (data.minVersusRank, data.maxVersusRank);
        Log.Multiplayer("Starting rank coroutine with cached ranks of {0} and {1}", min, max);
        yield return Pause();
        PublishAndSearch(Distance.Worldwide);
        yield return Pause();

        bool opensFully = Math.Abs(min - data.versusRank) >= ANYONE_RANK_BOUNDARY_DIFFERENCE_LIMIT;
        if (opensFully)
            Log.Multiplayer("Opening lobby up to any rank");
        (data.minVersusRank, data.maxVersusRank) = opensFully
            ? (0, ANYONE_UPPER_RANK_BOUNDARY)
            : (min - RANK_SEARCH_EXPANSION_VARIANCE, max + RANK_SEARCH_EXPANSION_VARIANCE);
        Log.Multiplayer(
            "New rank parameters: {0}, {1} - restricted to distance \"Far\"",
            data.minVersusRank,
            data.maxVersusRank
        );
        PublishAndSearch(Distance.Far);
        if (opensFully)
        {
            yield return Pause();
            PublishAndSearch(Distance.Worldwide);
        }
        versusSearchExpansionCoroutine = null;

        static Wait Pause() => Wait.RealSeconds(VERSUS_LOBBY_EXPANSION_TIMEOUT_SECONDS);
    }

    /// <summary>
    /// For the highest tier, Ultra Mega Brutal. There is no upper limit, and the lower one is reduced in two steps.
    /// </summary>
    IEnumerator ExpandVersusLobbySearchUMB(SteamLobbyData data)
    {
        data.maxVersusRank = ANYONE_UPPER_RANK_BOUNDARY;
        Log.Multiplayer(
            "Starting rank coroutine (UMB) with cached ranks of {0} and {1}",
            VersusManager.TopRank,
            data.maxVersusRank
        );
        yield return Pause();
        PublishAndSearch(Distance.Worldwide);
        yield return Pause();

        data.minVersusRank = VersusManager.GetTier(Difficulty.Brutal, 0).lowerBound;
        Log.Multiplayer("Rank coroutine (UMB) expanded ranks {0} and {1}", data.minVersusRank, data.maxVersusRank);
        PublishAndSearch(Distance.Far);
        yield return Pause();
        PublishAndSearch(Distance.Worldwide);
        yield return Pause();

        data.minVersusRank = 0;
        Log.Multiplayer("Rank coroutine (UMB) expanded to anyone");
        PublishAndSearch(Distance.Far);
        yield return Pause();
        PublishAndSearch(Distance.Worldwide);
        versusSearchExpansionCoroutine = null;

        static Wait Pause() => Wait.RealSeconds(VERSUS_LOBBY_EXPANSION_TIMEOUT_UMB_SECONDS);
    }

    IEnumerator TimeoutCheck()
    {
        yield return Wait.Seconds(findGameTimeout);
        timeoutCoroutine = null;
        if (MemberCount >= HubLimits.LobbyMembers)
        {
            State = NetworkState.InLobby;
            onLobbyUIUpdate?.Invoke();
            yield break;
        }
        CloseLobby();
        State = NetworkState.WaitingForPlayersTimeout;
        onLobbyTimeOut?.Invoke();
        Log.Multiplayer("No lobby found and no one joined.");
    }
}
