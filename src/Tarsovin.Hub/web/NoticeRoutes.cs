using System.Text.Json;
using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Routing;

namespace Tarsovin.Hub;

/// <summary>
/// News, the challenge seed and the ban check, for which nobody signs in. The files are read for each request, so edits
/// apply at once.
/// </summary>
sealed class NoticeRoutes(HubSettings settings, Bans bans, ILogger<NoticeRoutes> log)
{
    public void Map(IEndpointRouteBuilder root)
    {
        root.MapGet("/dynamicnews/latest", News);
        root.MapPost("/challenge/start", Seed);
        root.MapGet("/mpstats/banlist/check", (ulong id) => new { ban = bans.Contains(id) ? "true" : "false" });
    }

    // The request has no content type, so the framework would refuse to bind it.
    static async Task<object> Seed(HttpRequest request)
    {
        using var _ = await JsonDocument.ParseAsync(request.Body); // Only to refuse invalid requests.
        return new
        {
            seedOffset = 0,
            seedVersion = 1,
            timestamp = DateTimeOffset.UtcNow.ToUnixTimeSeconds(),
            clientUpdateRequired = false,
        };
    }

    JsonObject News()
    {
        JsonObject news = [];
        try
        {
            if (Read("news.json") is { } text)
                news = JsonNode.Parse(text) as JsonObject ?? throw new JsonException();
        }
        catch (JsonException fault)
        {
            log.LogWarning(
                "news.json has a mistake in line {Line} or just before it",
                fault.LineNumber.GetValueOrDefault() + 1
            );
        }
        foreach (var (word, _) in news)
            if (word is not ("news" or "scrollers"))
                log.LogWarning("news.json has a word that means nothing there: {Word}", word);
        news["news"] ??= new JsonArray();
        news["scrollers"] ??= new JsonArray();
        return news;
    }

    string? Read(string name) =>
        Path.Combine(settings.DataFolder, name) is var path && File.Exists(path) ? File.ReadAllText(path) : null;
}
