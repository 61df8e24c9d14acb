/*
 * Serves the hub's scenario store over HTTP: searching, publishing, deleting and downloading
 * scenarios, plus a page for reporting them. Requests that change the store first turn the session
 * id into an account, then hand the work to the store under that account. Publishing shares one
 * address: a request without a type carries the description as JSON, and one with a type carries a
 * file, which the upload queue receives before passing it to the store. Downloads open the stored
 * file directly. Failures are thrown as refusals, which the middleware turns into replies.
 */
using System.Text.Json;
using Microsoft.AspNetCore.Routing;

namespace Tarsovin.Hub;

sealed class StoreRoutes(Scenarios scenarios, Accounts accounts, Uploads uploads, HubSettings settings)
{
    /// <summary>The longest signature by which the format of a picture is recognised.</summary>
    const int MaxSignatureLength = 12;

    public void Map(IEndpointRouteBuilder root)
    {
        root.MapGet("/scenarios", Search);
        root.MapPost("/scenarios", Post);
        root.MapDelete("/scenarios", Delete);
        root.MapPost("/scenarios_download", BeginDownload);
        root.MapGet("/scenarios/{uniqId:long}/archive", Archive);
        root.MapGet("/scenarios/{uniqId:long}/icon", Icon);
        root.MapGet("/sharedfiles/filedetails", Report);
    }

    /// <summary>
    /// The store gets a callback for icon addresses because only the request knows the scheme and
    /// host by which the client reached the hub.
    /// </summary>
    object Search(HttpRequest request, [AsParameters] ScenarioQuery query)
    {
        var (total, page) = scenarios.Search(query, uniqId => UrlOf(request, uniqId, "icon"));
        return new { totalResults = total, scenarioMetaDataArray = page };
    }

    // "steamId" is the id that the author's tool has chosen for the scenario.
    async Task<object> Post(HttpRequest request, string? sid, string? type, ulong steamId = 0)
    {
        var owner = accounts.OwnerOf(sid);
        if (type == null)
            return await SaveDescription(request, owner);

        // Checked before the upload is taken, so that a refused account does not first wait its
        // turn and send a whole archive.
        scenarios.CheckOwner(owner, steamId);
        if (type == "data")
            await uploads.Take(request, owner, HubLimits.ArchiveBytes, it => scenarios.SetArchive(owner, steamId, it));
        else if (type == "icon")
            await uploads.Take(request, owner, HubLimits.IconBytes, it => SetIcon(owner, steamId, it));
        else
            throw NoSuchUpload();
        return Reply.Done;
    }

    void SetIcon(Account owner, ulong id, Stream icon)
    {
        Span<byte> head = stackalloc byte[MaxSignatureLength];
        // A file shorter than 12 bytes does not throw here. It gives a smaller count, and the
        // slice below keeps the unread rest of the buffer out of the comparison.
        int read = icon.ReadAtLeast(head, MaxSignatureLength, throwOnEndOfStream: false);
        if (MimeTypeOf(head[..read]) == null)
            throw NoSuchUpload();
        // The check has consumed up to 12 bytes. Without rewinding, the stored icon would lack its
        // signature.
        icon.Position = 0;
        scenarios.SetIcon(owner, id, icon);
    }

    async Task<DescriptionReply> SaveDescription(HttpRequest request, Account owner)
    {
        var drafts = await JsonSerializer.DeserializeAsync<Drafts>(request.Body, JsonSerializerOptions.Web);
        // Matches only a list of exactly one scenario that is not null. An empty body object, an
        // empty list, [null] and two scenarios all end in the refusal.
        if (drafts?.ScenarioMetaDataArray is not [{ } draft])
            throw new Refusal("invalid", "Send one scenario at a time.");
        draft.Check();
        var (uniqId, isNew) = scenarios.SaveRecord(owner, draft);
        // A new scenario numbered 7 gives Updated 0, Created 1 and CreatedIds [7]. A changed one
        // gives 1, 0 and an empty list.
        return isNew ? new(0, 1, [uniqId]) : new(1, 0, []);
    }

    Reply Delete(string? sid, ulong steamId)
    {
        scenarios.Delete(accounts.OwnerOf(sid), steamId);
        return Reply.Done;
    }

    /// <summary>
    /// Counts the download and returns the address from which to fetch the archive. A null count
    /// means that the scenario does not exist, and becomes a 404.
    /// </summary>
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
        Span<byte> head = stackalloc byte[MaxSignatureLength];
        // Reads at offset 0 without moving the stream's own position, so the reply still starts
        // with the first byte.
        RandomAccess.Read(file.SafeFileHandle, head, 0);
        return Results.Stream(file, MimeTypeOf(head));
    }

    /// <summary>The page that the game's Report button opens in the player's web browser.</summary>
    IResult Report(long id) =>
        settings.ReportPage == ""
            ? Results.Text($"To report this scenario, tell the owner of the hub its number: {id}")
            : Results.Redirect(settings.ReportPage.Replace("{id}", $"{id}"));

    // Shared, so that the author can replace or delete the file while it is being sent.
    FileStream Open(long uniqId, string path) =>
        scenarios.IsInStore(uniqId) && File.Exists(path)
            ? new(path, FileMode.Open, FileAccess.Read, FileShare.Read | FileShare.Delete)
            : throw Missing();

    /// <summary>
    /// A WebP file has "RIFF" in bytes 0 to 3, a size in bytes 4 to 7 and "WEBP" in bytes 8 to 11,
    /// so it needs all 12 bytes. The length must match exactly, so callers pass the head of the
    /// file and not the whole picture.
    /// </summary>
    static string? MimeTypeOf(ReadOnlySpan<byte> picture) =>
        picture switch
        {
            [0x89, (byte)'P', (byte)'N', (byte)'G', ..] => "image/png",
            [0xFF, 0xD8, 0xFF, ..] => "image/jpeg",
            { Length: MaxSignatureLength } when picture.StartsWith("RIFF"u8) && picture[8..].StartsWith("WEBP"u8) =>
                "image/webp",
            _ => null,
        };

    static string UrlOf(HttpRequest request, long uniqId, string file) =>
        $"{request.Scheme}://{request.Host}{HubAddress.RootPath}/scenarios/{uniqId}/{file}";

    static Refusal NoSuchUpload() =>
        new("invalid", "An upload is a scenario's archive, or its icon as PNG, JPEG or WebP.");

    static Refusal Missing() => Refusal.NotFound("There is no such scenario.");

    /// <summary>
    /// The elements can be null because JSON allows null in a list. SaveDescription refuses such a
    /// list.
    /// </summary>
    sealed record Drafts(ScenarioDraft?[]? ScenarioMetaDataArray);

    sealed record DescriptionReply(int Updated, int Created, long[] CreatedIds) : Reply;
}
