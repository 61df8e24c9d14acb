namespace vantor.engine;

/// <summary>How many matches are being played. The service answers with a bare number.</summary>
public class GamesInProgressMessage : IDownloadable
{
    public int numGames;

    public WebRequest GetWebRequest() =>
        new(Addresses.ServerRootURL + "/mpstats/activegames") { ReadReply = DownloadHandler };

    static string? DownloadHandler(string reply) =>
        int.TryParse(reply.Replace("\n", ""), out var count)
            ? Json.ToJson(new GamesInProgressMessage { numGames = count })
            : null;
}
