namespace Tarsovin.Hub;

// A player whose search finds nothing creates a lobby. Until that is listed, other searches are held. Otherwise two
// players who search at the same moment would both create one and wait for ever.
public sealed partial class Lobbies
{
    const int MaxLobbiesListed = 50;

    static readonly TimeSpan IgnoredFor = TimeSpan.FromMinutes(1);

    readonly TimeSpan longestHold;
    readonly List<Search> held = [];

    /// <summary>
    /// IP addresses of players who found nothing and then created no lobby. For a minute, nobody has to wait for them
    /// again. Otherwise, a few such players could block everyone.
    /// </summary>
    readonly Dictionary<string, DateTime> ignoredAddresses = [];

    /// <summary>A search that found nothing. The others are held until its player's new lobby is listed.</summary>
    Search? aboutToHost;

    public void List(Peer peer, int ticket, LobbyFilter[] filters)
    {
        lock (gate)
        {
            var search = new Search(peer, ticket, filters);
            if (aboutToHost == null)
                AnswerAndAwaitLobby(search);
            // Players do not wait for their own lobby, and only one search of each is held.
            else if (aboutToHost.Peer.Id == peer.Id || held.Exists(other => other.Peer.Id == peer.Id))
                Answer(search);
            else
                held.Add(search);
        }
    }

    /// <summary>Sends the player the lobbies that match. Returns false if there are none.</summary>
    bool Answer(Search search)
    {
        var near = Array.Find(search.Filters, filter => filter.Comparison == LobbyComparison.Near);
        var own = byMember.GetValueOrDefault(search.Peer.Id);
        var found = byId
            .Values.Where(lobby => lobby.IsListed && lobby != own && search.Filters.All(lobby.Passes))
            .OrderBy(lobby => lobby.DistanceFrom(near))
            .ThenBy(lobby => lobby.Id)
            .Take(MaxLobbiesListed)
            .ToList();
        LobbyInfo[] list = [.. found.Select(lobby => lobby.Describe())];
        search.Peer.Reply(game => game.LobbyListReceived(search.Ticket, list), found.Sum(lobby => lobby.Bytes));
        return found.Count > 0;
    }

    /// <summary>If the search finds nothing, later ones are held until its player's new lobby is listed.</summary>
    void AnswerAndAwaitLobby(Search search)
    {
        if (Answer(search) || byMember.ContainsKey(search.Peer.Id) || ignoredAddresses.ContainsKey(search.Peer.Address))
            return;
        aboutToHost = search;
        _ = GiveUpOn(search);
    }

    async Task GiveUpOn(Search search)
    {
        await Task.Delay(longestHold);
        var (address, now) = (search.Peer.Address, DateTime.UtcNow);
        lock (gate)
        {
            if (aboutToHost != search)
                return;
            ignoredAddresses[address] = now;
            ReleaseSearches();
        }
        await Task.Delay(IgnoredFor);
        lock (gate)
            if (ignoredAddresses.GetValueOrDefault(address) == now)
                ignoredAddresses.Remove(address);
    }

    /// <summary>
    /// Called when the player cancels the search, joins or leaves a lobby, or disconnects. Others must not go on
    /// waiting for a lobby of theirs.
    /// </summary>
    void RemoveSearches(Peer peer)
    {
        held.RemoveAll(search => search.Peer == peer);
        ReleaseSearchesWaitingFor(peer);
    }

    /// <summary>Called when the player's new lobby is listed, or when there will be none.</summary>
    void ReleaseSearchesWaitingFor(Peer peer)
    {
        if (aboutToHost?.Peer == peer)
            ReleaseSearches();
    }

    void ReleaseSearches()
    {
        aboutToHost = null;
        while (aboutToHost == null && held.Count > 0)
        {
            AnswerAndAwaitLobby(held[0]);
            held.RemoveAt(0);
        }
    }

    sealed class Search(Peer peer, int ticket, LobbyFilter[] filters)
    {
        public Peer Peer => peer;
        public int Ticket => ticket;
        public LobbyFilter[] Filters => filters;
    }
}
