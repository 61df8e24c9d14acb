using System.Text.Json;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.AspNetCore.Routing;

namespace Tarsovin.Hub;

sealed class StoreRoutes(Scenarios scenarios, Accounts accounts)
{
    const int FormOverhead = 4096;

    public void Map(IEndpointRouteBuilder root)
    {
        root.MapGet("/scenarios", Search);
        root.MapPost("/scenarios", Post);
        root.MapDelete("/scenarios", Delete);
        root.MapPost("/scenarios_download", BeginDownload);
        root.MapGet("/scenarios/{uniqId:long}/archive", Archive);
        root.MapGet("/scenarios/{uniqId:long}/icon", Icon);
    }

    object Search(HttpRequest request, [AsParameters] ScenarioQuery query)
    {
        var (total, page) = scenarios.Search(query, uniqId => UrlOf(request, uniqId, "icon"));
        return new { totalResults = total, scenarioMetaDataArray = page };
    }

    async Task<object> Post(HttpRequest request, string? sid, string? type, ulong steamId = 0)
    {
        var owner = accounts.OwnerOf(sid);
        if (type == null)
            return await Describe(request, owner);

        scenarios.CheckOwner(owner, steamId);
        if (type == "data")
            scenarios.SetArchive(
                owner,
                steamId,
                ScenarioArchive.Repack(await ReadFile(request, HubLimits.ArchiveBytes))
            );
        else if (type == "icon" && await ReadFile(request, HubLimits.IconBytes) is var icon && KindOf(icon) != null)
            scenarios.SetIcon(owner, steamId, icon);
        else
            throw new Refusal("invalid", "An upload is a scenario's archive, or its icon as PNG, JPEG or WebP.");
        return Reply.Done;
    }

    async Task<DescribeReply> Describe(HttpRequest request, Account owner)
    {
        var drafts = await JsonSerializer.DeserializeAsync<Drafts>(request.Body, JsonSerializerOptions.Web);
        if (drafts?.ScenarioMetaDataArray is not [{ } draft])
            throw new Refusal("invalid", "Send one scenario at a time.");
        draft.Check();
        var (uniqId, isNew) = scenarios.Describe(owner, draft);
        return isNew ? new(0, 1, [uniqId]) : new(1, 0, []);
    }

    Reply Delete(string? sid, ulong steamId)
    {
        scenarios.Delete(accounts.OwnerOf(sid), steamId);
        return Reply.Done;
    }

    object BeginDownload(HttpRequest request, long id) =>
        new
        {
            downloadUrl = UrlOf(request, id, "archive"),
            dateUpdated = scenarios.CountDownload(id) ?? throw Missing(),
        };

    IResult Archive(long uniqId) => Results.Stream(Open(uniqId, scenarios.ArchiveOf(uniqId)), "application/zip");

    IResult Icon(long uniqId)
    {
        var file = Open(uniqId, scenarios.IconOf(uniqId));
        Span<byte> head = stackalloc byte[12];
        RandomAccess.Read(file.SafeFileHandle, head, 0);
        return Results.Stream(file, KindOf(head));
    }

    // Shared so that its owner can replace or delete it while it is being sent.
    FileStream Open(long uniqId, string path) =>
        scenarios.IsOnShow(uniqId) && File.Exists(path)
            ? new(path, FileMode.Open, FileAccess.Read, FileShare.Read | FileShare.Delete)
            : throw Missing();

    static async Task<byte[]> ReadFile(HttpRequest request, int mostBytes)
    {
        request.HttpContext.Features.GetRequiredFeature<IHttpMaxRequestBodySizeFeature>().MaxRequestBodySize =
            mostBytes + FormOverhead;
        if (!request.HasFormContentType || (await request.ReadFormAsync()).Files["data"] is not { } file)
            throw new Refusal("invalid", "The form has no file named \"data\".");
        if (file.Length > mostBytes)
            throw new BadHttpRequestException("The file is too large.", StatusCodes.Status413PayloadTooLarge);
        var bytes = new byte[file.Length];
        await using var contents = file.OpenReadStream();
        await contents.ReadExactlyAsync(bytes);
        return bytes;
    }

    static string? KindOf(ReadOnlySpan<byte> picture) =>
        picture switch
        {
            [0x89, (byte)'P', (byte)'N', (byte)'G', ..] => "image/png",
            [0xFF, 0xD8, 0xFF, ..] => "image/jpeg",
            { Length: >= 12 } when picture.StartsWith("RIFF"u8) && picture[8..].StartsWith("WEBP"u8) => "image/webp",
            _ => null,
        };

    static string UrlOf(HttpRequest request, long uniqId, string file) =>
        $"{request.Scheme}://{request.Host}{HubAddress.RootPath}/scenarios/{uniqId}/{file}";

    static Refusal Missing() => Refusal.NotFound("There is no such scenario.");

    sealed record Drafts(ScenarioDraft?[]? ScenarioMetaDataArray);

    sealed record DescribeReply(int Updated, int Created, long[] CreatedIds) : Reply;
}
