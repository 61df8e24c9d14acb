/*
 * Fills the browser's list step by step, from the official scenarios, the download folder or the
 * online store. OnRequestScenarioItems picks the source from displayType, and each source appends
 * entries to Shown and reports how many items it handled. Store results arrive in pages of
 * querySize, which are kept in cachedQuery and handed out in smaller parts. The position in the
 * page and pagingProgress advance together, and the latter gives the number of the next page.
 * Replies that no longer belong to the current listing are dropped.
 */
using static vantor.menu.MenuScenarioBrowser.BrowserListType;
using OnItemsLoaded = vantor.engine.InfiniteScroller.OnItemsLoadedCallback;
using StoreReply = com.vantorstudios.foundation.Error<System.Collections.Generic.List<vantor.game.VantorUGC.ScenarioServerMeta>>;

namespace vantor.menu;

// Loads the entries for each tab.
public partial class MenuScenarioBrowser2d
{
    /// <summary>
    /// Serves as the requested page size, as the divisor for the page number and as the mark of a
    /// used-up page, so all three must keep the same value.
    /// </summary>
    const int querySize = 50;

    /// <summary>The current page of the store's results. It is added to the list in several steps.</summary>
    List<VantorUGC.ScenarioServerMeta>? cachedQuery;

    public override void OnRequestScenarioItems(int maxExpectedItems, OnItemsLoaded onItemsLoaded)
    {
        // Read before loading starts, because the loaders add to Shown before they call Report.
        // Read inside Report, the count would already include the first part and nothing would be
        // selected.
        bool isFirstPart = Shown.Count == 0;
        void Report(int count)
        {
            // The list learns of the new items before GoSelectItem looks for the cell of item 0.
            onItemsLoaded(count);
            if (isFirstPart)
                GoSelectItem(0);
        }

        switch (displayType)
        {
            case Official:
                Report(OnRequestOfficialScenarios());
                break;
            case Subscribed:
                ReadFolders(
                    VantorUGC.Root,
                    inner: "scenario",
                    maxExpectedItems,
                    page => Report(AddDownloadedScenarios(page))
                );
                break;
            // These two cases must stay above the plain "New or Search" case. They answer with no
            // items when there is no store session or no search text, so the store is not asked.
            case New or Search when !SteamManager.Initialized:
            case Search when searchScreen.searchedText == "":
                onItemsLoaded(0);
                break;
            case New or Search:
                QueryStore(maxExpectedItems, Report);
                break;
            default:
                Log.Error("Nothing implemented to handle scenario of type {0}", displayType);
                onItemsLoaded(0);
                break;
        }
    }

    /// <summary>
    /// The check for the root comes first, because enumerating a missing directory throws an
    /// exception.
    /// </summary>
    static bool HasDownloads() =>
        Directory.Exists(VantorUGC.Root) && Directory.EnumerateDirectories(VantorUGC.Root).Any();

    /// <summary>
    /// Reads the number after the last underscore: "valley_123" gives 123. Without an underscore
    /// LastIndexOf returns -1, so the whole name is parsed. Anything that is not a number gives 0,
    /// which hides the report button.
    /// </summary>
    static ulong PublishIdOf(string folder) =>
        ulong.TryParse(folder[(folder.LastIndexOf('_') + 1)..], out ulong id) ? id : 0;

    int OnRequestOfficialScenarios()
    {
        var loaded = LoadOfficialMetas();
        if (!loaded.TryGet(out var metas))
        {
            Log.Error("{0}", loaded.GetLocalisedError());
            return 0;
        }
        // Entries already in Shown are skipped, so with 12 scenarios the first request adds 12 and
        // the next one adds none, which ends the list.
        var rest = metas.Skip(Shown.Count).Select(OfficialEntry).ToList();
        Shown.AddRange(rest);
        return rest.Count;
    }

    int AddDownloadedScenarios(ScenarioFolders.Page page)
    {
        page.Faults.ForEach(fault => Log.Warning("{0}", fault));
        AddFolders(page, PublishIdOf);
        return page.Scenarios.Count;
    }

    /// <summary>
    /// Uses up the cached page before asking for another. The page number follows from the items
    /// handed out so far: 0 gives page 1, 50 gives page 2.
    /// </summary>
    void QueryStore(int maxExpectedItems, OnItemsLoaded onItemsLoaded)
    {
        if (cachedQuery != null)
        {
            AddNextPart(cachedQuery, maxExpectedItems, onItemsLoaded);
            return;
        }

        // Taken before the request starts. If the listing has changed by the time the reply comes,
        // the reply must not touch the list, the cached page or the counters.
        var isCurrent = TrackListing();
        StartRoutine(
            vantorUGC.QueryFilteredScenarios(
                displayType == New ? VantorUGC.ScenarioListType.New : VantorUGC.ScenarioListType.All,
                displayType == New ? "" : searchScreen.searchedText,
                pageNumber: (uint)(pagingProgress / querySize + 1),
                resultsPerPage: querySize,
                language: null,
                tags: null,
                dateUpdated: null,
                ids: null,
                full: false,
                reply =>
                {
                    if (isCurrent())
                        HandleVantorQueryResults(reply, onItemsLoaded, maxExpectedItems);
                }
            )
        );
    }

    void HandleVantorQueryResults(StoreReply reply, OnItemsLoaded onItemsLoaded, int maxExpectedItems)
    {
        hasStoreFailed = !reply.TryGet(out var records);
        numItemsLoadedFromCachedQuery = 0;
        // A failed reply is cached as an empty page. The request then ends with no items, and the
        // store is not asked again until ReloadGui clears the cache.
        cachedQuery = records ?? [];
        AddNextPart(cachedQuery, maxExpectedItems, onItemsLoaded);
    }

    // A page that is not full is the last one. It stays cached, so that the next request returns no items instead of
    // asking the store again.
    void AddNextPart(List<VantorUGC.ScenarioServerMeta> page, int maxExpectedItems, OnItemsLoaded onItemsLoaded)
    {
        // With 50 records and requests for 20, the parts are 20, 20 and 10. The third brings the
        // position to 50, so the cache is dropped and the next request fetches page 2.
        var part = page.Skip(numItemsLoadedFromCachedQuery).Take(maxExpectedItems).ToList();
        numItemsLoadedFromCachedQuery += part.Count;
        pagingProgress += part.Count;
        if (numItemsLoadedFromCachedQuery >= querySize)
            cachedQuery = null;
        part.ForEach(AddStoreEntry);
        onItemsLoaded(part.Count);
    }

    void AddStoreEntry(VantorUGC.ScenarioServerMeta record)
    {
        // Missing texts become empty strings, which SetDescription relies on to hide an empty
        // author. The picture is left out here and set when the icon arrives.
        var entry = new ScenarioBrowserEntry(
            (ulong)record.uniqId,
            VantorUGC.FolderOf((ulong)record.uniqId),
            record.author ?? "",
            record.title ?? "",
            record.description ?? "",
            record.dateUpdated ?? "",
            preview: (Picture?)null,
            record.score,
            vote: 0,
            ShownTags(record.tags ?? []),
            MetaVariables.OfficialScenario.None
        );
        // An entry that was not added needs no icon, so no request is made for it.
        if (!AddIfNew(entry))
            return;
        var isCurrent = TrackListing();
        StartRoutine(
            vantorUGC.GetIcon(
                record.iconUrl,
                icon =>
                {
                    if (isCurrent())
                        SetPreview(entry, icon.TryGet(out var picture) ? picture : Resources.Load<Picture>("unflag"));
                }
            )
        );
    }
}
