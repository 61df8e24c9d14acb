/*
 * Answers the game's requests for news, for the challenge seed and for whether a player is banned.
 * News come from a JSON file that the hub's owner edits by hand, so mistakes in it are logged and
 * the game still receives a valid, possibly empty, answer. The file is parsed twice: once into the
 * object that is sent, and once to look for misspelt words, which are logged but sent unchanged.
 */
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
    // The fields of the game's messages.
    static readonly string[] messageWords =
    [
        "id",
        "title",
        "content",
        "popup",
        "priority",
        "group",
        "moreInfo",
        "enabled",
        "scrollbar",
        "button1",
        "button2",
        "button1Action",
        "button2Action",
        "forceshow",
    ];

    /// <summary>
    /// Makes a repeated name a JsonException during parsing, which News catches and logs.
    /// </summary>
    static readonly JsonDocumentOptions strict = new() { AllowDuplicateProperties = false };

    public void Map(IEndpointRouteBuilder root)
    {
        root.MapGet("/dynamicnews/latest", News);
        root.MapPost("/challenge/start", Seed);
        // The answer is the text "true" or "false", not a JSON boolean.
        root.MapGet("/mpstats/banlist/check", (ulong id) => new { ban = bans.Contains(id) ? "true" : "false" });
    }

    // The request has no content type, so the framework would refuse to bind it.
    static async Task<object> Seed(HttpRequest request)
    {
        // A JsonException from here reaches the failure middleware, which replies with status 400.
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
        // Stays empty if the file is missing or has a mistake, so the reply is then two empty
        // lists.
        JsonObject news = [];
        try
        {
            if (Read("news.json") is { } text)
            {
                // A list or null at the top level is valid JSON but no object. The exception
                // thrown for it has no line number, so the second catch logs its message.
                news =
                    JsonNode.Parse(text, documentOptions: strict) as JsonObject
                    ?? throw new JsonException("It must be an object, in braces.");
                using var document = JsonDocument.Parse(text);
                foreach (string word in UnknownWords(document.RootElement))
                    log.LogWarning("news.json has a word that means nothing there: {Word}", word);
            }
        }
        catch (JsonException fault) when (fault.LineNumber is { } line)
        {
            log.LogWarning("news.json has a mistake in line {Line} or just before it", line + 1);
        }
        catch (JsonException fault)
        {
            log.LogWarning("news.json has a mistake: {Mistake}", fault.Message);
        }
        // Replaces a missing list and also an explicit null, so the reply has both fields.
        news["news"] ??= new JsonArray();
        news["scrollers"] ??= new JsonArray();
        return news;
    }

    /// <summary>
    /// For {"news": [{"title": "a", "colour": 1}], "extra": []} this gives "colour" and "extra".
    /// Case matters, and a word repeated within one list is given once.
    /// </summary>
    static IEnumerable<string> UnknownWords(JsonElement news) =>
        from list in news.EnumerateObject()
        from word in list switch
        {
            { Name: not ("news" or "scrollers") } => [list.Name],
            { Value.ValueKind: JsonValueKind.Array } => list
                .Value.EnumerateArray()
                .Where(message => message.ValueKind == JsonValueKind.Object)
                .SelectMany(message => message.EnumerateObject().Select(it => it.Name))
                .Except(messageWords),
            _ => [],
        }
        select word;

    string? Read(string name) =>
        Path.Combine(settings.DataFolder, name) is var path && File.Exists(path) ? File.ReadAllText(path) : null;
}
