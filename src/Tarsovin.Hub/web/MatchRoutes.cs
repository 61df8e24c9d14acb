using Microsoft.AspNetCore.Routing;

namespace Tarsovin.Hub;

/// <summary>
/// Counts the matches in progress from their hosts' reports. These requests carry no login, so a report counts only if
/// it names a lobby with two players and its owner.
/// </summary>
sealed class MatchRoutes(Lobbies lobbies)
{
    // Hosts report every 180 seconds, so one report may go missing.
    static readonly TimeSpan Forgotten = TimeSpan.FromSeconds(400);

    readonly Dictionary<(ulong lobby, ulong host), DateTime> lastHeard = [];

    public void Map(IEndpointRouteBuilder root)
    {
        root.MapPost("/mpstats/gamestart", Hear);
        root.MapPost("/mpstats/ping", Hear);
        root.MapPost("/mpstats/finish", End);
        root.MapPost("/mpstats/disconnect", End);
        root.MapGet("/mpstats/activegames", () => $"{Count()}");
    }

    void Hear(ulong gameID, ulong clientID)
    {
        if (!lobbies.IsMatch(gameID, clientID))
            return;
        lock (lastHeard)
            lastHeard[(gameID, clientID)] = DateTime.UtcNow;
    }

    void End(ulong gameID, ulong clientID)
    {
        lock (lastHeard)
            lastHeard.Remove((gameID, clientID));
    }

    int Count()
    {
        lock (lastHeard)
        {
            foreach (var (match, heard) in lastHeard)
                if (DateTime.UtcNow - heard > Forgotten)
                    lastHeard.Remove(match);
            return lastHeard.Count;
        }
    }
}
