using System.Text;
using System.Text.Json;
using static vantor.game.VantorUGC;

namespace vantor.game;

// Subscribing to an item downloads it, so the subscribed items are the downloaded ones. The store's record is saved
// beside an item if a search has returned one.
public partial class SteamUGCHandler
{
    const string RecordFile = "record.json";

    [Flags]
    public enum ItemState
    {
        None = 0,
        Installed = 1,
        Downloading = 2,
        NeedsUpdate = 4,
    }

    readonly HashSet<ulong> downloading = [];

    public event Action<ulong, EResult>? onItemDownloaded;

    /// <summary>Raised after a successful download.</summary>
    public event Action<ulong>? onItemInstalled;

    /// <summary>Returns a page of the subscribed items, with the latest download first.</summary>
    public void QueryFilteredUGCContent(int pageNumber, Action<SteamWorkshop.QueryData> onResult)
    {
        var folders = Directory.Exists(Root) ? new DirectoryInfo(Root).GetDirectories(DownloadPrefix + "*") : [];
        var items = folders
            .OrderByDescending(folder => folder.LastWriteTimeUtc)
            .ThenBy(folder => folder.Name, StringComparer.Ordinal)
            .Select(folder =>
                ulong.TryParse(folder.Name[DownloadPrefix.Length..], out ulong id) ? ReadInstalledRecord(id) : null
            )
            .OfType<ScenarioServerMeta>()
            .ToList();
        var page = items.Skip((pageNumber - 1) * MaxResultsPerQuery).Take(MaxResultsPerQuery).ToList();
        MainThread.Post(() => onResult(new(EResult.OK, pageNumber, items.Count, page)));
    }

    /// <summary>Downloads an item, or its new version.</summary>
    public void SubscribeItem(ulong publishID)
    {
        if (downloading.Add(publishID))
            MainThread.Post(() =>
                Coroutines.Start(Store.DownloadScenario($"{publishID}", result => OnDownloaded(publishID, result)))
            );
    }

    /// <summary>Deletes a downloaded item. Returns false if there is none, or if it cannot be deleted.</summary>
    public bool UnsubscribeItem(ulong publishID) => Store.DeleteDownloadedScenario(publishID);

    /// <summary>
    /// Asks the store for the current record of an installed item. If there is no reply, the old record remains.
    /// </summary>
    public void RefreshRecord(ulong publishID, Action onAnswer) =>
        QueryAllUGCContent(QueryType.RankedByTrend, _ => onAnswer(), pageNumber: 1, searchText: $"{publishID}");

    public ItemState GetItemState(ulong publishID)
    {
        var state = downloading.Contains(publishID) ? ItemState.Downloading : ItemState.None;
        if (ReadInstalledRecord(publishID) is not { } kept)
            return state;
        bool isOld =
            listed.TryGetValue(publishID, out var latest)
            && kept.dateUpdated is { Length: > 0 }
            && kept.dateUpdated != latest.dateUpdated;
        return state | ItemState.Installed | (isOld ? ItemState.NeedsUpdate : ItemState.None);
    }

    public bool IsDownloading(ulong publishID) => downloading.Contains(publishID);

    /// <summary>Returns the folder from which to load the item, or null if it is not installed.</summary>
    public string? GetItemInstallInfo(ulong publishID) =>
        Directory.Exists(FolderOf(publishID)) ? FolderOf(publishID) : null;

    void OnDownloaded(ulong publishID, Error<string> result)
    {
        downloading.Remove(publishID);
        if (result.HasError())
        {
            Log.Info("{0}", result.GetLocalisedError());
            if (result == NotInStore)
                listed.Remove(publishID);
            onItemDownloaded?.Invoke(publishID, ResultOf(result));
            return;
        }
        if (listed.TryGetValue(publishID, out var record))
            new FileStreamStrategy(RecordFile, DownloadOf(publishID)).Write(Json.ToJson(record, pretty: true));
        onItemDownloaded?.Invoke(publishID, EResult.OK);
        onItemInstalled?.Invoke(publishID);
    }

    // Items that were downloaded by the touch front end have no saved record. Create one from the scenario's files.
    static ScenarioServerMeta? ReadInstalledRecord(ulong id)
    {
        if (ReadMeta(id) is not { } meta)
            return null;
        var record =
            ReadJson<ScenarioServerMeta>(Path.Combine(DownloadOf(id), RecordFile))
            ?? new() { title = meta.title, description = meta.description };
        record.uniqId = (long)id;
        return record;
    }

    // Returns null if the picture has to be downloaded, and an empty array if there is neither a file nor a current
    // record from the store.
    byte[]? ReadInstalledPreview(ulong id)
    {
        if (ReadMeta(id) is not { } meta)
            return null;
        string images = Path.Combine(FolderOf(id), Scenario.ImagesFolderName);
        return SafePath.TryResolve(images, meta.preview, out var file) && ReadFile(file) is { } own ? own
            : SteamManager.Initialized && listed.ContainsKey(id) ? null
            : [];
    }

    static MetaVariables? ReadMeta(ulong id) =>
        ReadJson<MetaVariables>(Path.Combine(FolderOf(id), MetaVariables.filename));

    static T? ReadJson<T>(string file)
        where T : class
    {
        try
        {
            return ReadFile(file) is { } bytes ? Json.FromJson<T>(Encoding.UTF8.GetString(bytes)) : null;
        }
        catch (JsonException exception)
        {
            Log.Warning("Could not read {0}: {1}", file, exception.Message);
            return null;
        }
    }

    static byte[]? ReadFile(string file)
    {
        try
        {
            return File.Exists(file) ? File.ReadAllBytes(file) : null;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning("Could not read {0}: {1}", file, exception.Message);
            return null;
        }
    }
}
