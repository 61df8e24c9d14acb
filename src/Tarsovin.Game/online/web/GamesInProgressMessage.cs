namespace vantor.engine;

/// <summary>The number of matches that are being played. The reply contains only this number.</summary>
public class GamesInProgressMessage : IDownloadable
{
    public int numGames;

    public WebRequest GetWebRequest() =>
        new(Addresses.ServerRootURL + "/mpstats/activegames") { ReadReply = DownloadHandler };

    // The class Download can only read JSON.
    static string? DownloadHandler(string reply) =>
        int.TryParse(reply.Replace("\n", ""), out var count)
            ? Json.ToJson(new GamesInProgressMessage { numGames = count })
            : null;
}
