using Microsoft.AspNetCore.Routing;

namespace Tarsovin.Hub;

/// <summary>
/// Counts the matches in progress from their hosts' reports. These requests carry no login, so a report counts only if
/// it names a lobby with two players and its owner.
/// </summary>
sealed class MatchRoutes(Lobbies lobbies)
{
    public void Map(IEndpointRouteBuilder root)
    {
        root.MapPost("/mpstats/gamestart", Report);
        root.MapPost("/mpstats/ping", Report);
        root.MapPost("/mpstats/finish", End);
        root.MapPost("/mpstats/disconnect", End);
        root.MapGet("/mpstats/activegames", () => $"{lobbies.CountMatches()}");
    }

    void Report(ulong gameID, ulong clientID) => lobbies.ReportMatch(gameID, clientID, isPlaying: true);

    void End(ulong gameID, ulong clientID) => lobbies.ReportMatch(gameID, clientID, isPlaying: false);
}
