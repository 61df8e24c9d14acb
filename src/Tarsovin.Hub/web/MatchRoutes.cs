using Microsoft.AspNetCore.Routing;

namespace Tarsovin.Hub;

/// <summary>Counts the matches in progress from what their hosts report.</summary>
sealed class MatchRoutes
{
    const int MostMatches = 20_000;

    // Hosts report every 180 seconds, so one report may go missing.
    static readonly TimeSpan Forgotten = TimeSpan.FromSeconds(400);

    readonly Dictionary<ulong, DateTime> lastHeard = [];

    public void Map(IEndpointRouteBuilder root)
    {
        root.MapPost("/mpstats/gamestart", Hear);
        root.MapPost("/mpstats/ping", Hear);
        root.MapPost("/mpstats/finish", End);
        root.MapPost("/mpstats/disconnect", End);
        root.MapGet("/mpstats/activegames", () => $"{Count()}");
    }

    void Hear(ulong gameID)
    {
        lock (lastHeard)
            if (lastHeard.Count < MostMatches || Count() < MostMatches)
                lastHeard[gameID] = DateTime.UtcNow;
    }

    void End(ulong gameID)
    {
        lock (lastHeard)
            lastHeard.Remove(gameID);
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
