namespace Tarsovin.Hub;

// A searcher who finds nothing hosts. Until that lobby is listed other searches are held, or two players who search
// at the same moment would both host and wait for ever.
public sealed partial class Lobbies
{
    const int MostLobbiesListed = 50;

    static readonly TimeSpan Distrust = TimeSpan.FromMinutes(1);

    readonly TimeSpan longestHold;
    readonly List<Search> held = [];

    /// <summary>
    /// Where somebody lately found nothing and did not host either. Nobody there is waited for, or a few identities
    /// could keep everyone else waiting.
    /// </summary>
    readonly Dictionary<string, DateTime> distrusted = [];

    /// <summary>The search that found nothing, while its player's lobby is awaited. No player is waited for twice.</summary>
    Search? aboutToHost;

    public void List(Peer peer, int ticket, LobbyFilter[] filters)
    {
        lock (gate)
        {
            var search = new Search(peer, ticket, filters);
            if (aboutToHost == null)
                AnswerAndHold(search);
            else if (aboutToHost.Peer.Id == peer.Id || held.Exists(other => other.Peer.Id == peer.Id))
                Answer(search);
            else
                held.Add(search);
        }
    }

    /// <summary>False when the list is empty.</summary>
    bool Answer(Search search)
    {
        var near = Array.Find(search.Filters, filter => filter.Comparison == LobbyComparison.Near);
        var own = byMember.GetValueOrDefault(search.Peer.Id);
        var found = byId
            .Values.Where(lobby => lobby.IsListed && lobby != own && search.Filters.All(lobby.Passes))
            .OrderBy(lobby => lobby.DistanceFrom(near))
            .ThenBy(lobby => lobby.Id)
            .Take(MostLobbiesListed)
            .ToList();
        LobbyInfo[] list = [.. found.Select(lobby => lobby.Describe())];
        search.Peer.Answer(game => game.LobbyListReceived(search.Ticket, list), found.Sum(lobby => lobby.Bytes));
        return found.Count > 0;
    }

    void AnswerAndHold(Search search)
    {
        if (Answer(search) || byMember.ContainsKey(search.Peer.Id) || distrusted.ContainsKey(search.Peer.Address))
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
            distrusted[address] = now;
            Release();
        }
        await Task.Delay(Distrust);
        lock (gate)
            if (distrusted.GetValueOrDefault(address) == now)
                distrusted.Remove(address);
    }

    /// <summary>That player has hosted, or has gone another way.</summary>
    void StopWaitingFor(Peer peer)
    {
        if (aboutToHost?.Peer == peer)
            Release();
    }

    void Release()
    {
        for (aboutToHost = null; aboutToHost == null && held.Count > 0; held.RemoveAt(0))
            AnswerAndHold(held[0]);
    }

    sealed class Search(Peer peer, int ticket, LobbyFilter[] filters)
    {
        public Peer Peer => peer;
        public int Ticket => ticket;
        public LobbyFilter[] Filters => filters;
    }
}
