using Microsoft.AspNetCore.Routing;

namespace Tarsovin.Hub;

/// <summary>
/// Counts the matches in progress from their hosts' reports. These requests carry no login, so a report counts only if
/// it names a lobby with two players and its owner.
/// </summary>
sealed class MatchRoutes(Lobbies lobbies)
{
    // Hosts report every 180 seconds, so one report may go missing.
    static readonly TimeSpan Expiry = TimeSpan.FromSeconds(400);

    readonly Dictionary<(ulong lobby, ulong host), DateTime> lastReports = [];

    public void Map(IEndpointRouteBuilder root)
    {
        root.MapPost("/mpstats/gamestart", Report);
        root.MapPost("/mpstats/ping", Report);
        root.MapPost("/mpstats/finish", End);
        root.MapPost("/mpstats/disconnect", End);
        root.MapGet("/mpstats/activegames", () => $"{Count()}");
    }

    void Report(ulong gameID, ulong clientID)
    {
        if (!lobbies.IsMatch(gameID, clientID))
            return;
        lock (lastReports)
            lastReports[(gameID, clientID)] = DateTime.UtcNow;
    }

    void End(ulong gameID, ulong clientID)
    {
        lock (lastReports)
            lastReports.Remove((gameID, clientID));
    }

    int Count()
    {
        lock (lastReports)
        {
            foreach (var (match, reported) in lastReports)
                if (DateTime.UtcNow - reported > Expiry)
                    lastReports.Remove(match);
            return lastReports.Count;
        }
    }
}
