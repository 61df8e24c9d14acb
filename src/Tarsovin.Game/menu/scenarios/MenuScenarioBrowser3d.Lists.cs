/*
 * Fills the list piece by piece when the scroller asks for more, from official metas, local
 * folders or workshop queries. OnRequestScenarioItems picks the source by displayType, and the
 * source reports a count through onItemsLoaded, which tells the scroller whether to go on. A query
 * result may hold more than one request takes, so it stays in cachedQuery until it is used up.
 * pagingProgress, numItemsLoadedFromCachedQuery and popularEntriesLoaded keep the position between
 * calls. Previews and author names arrive later by callback.
 */
using static vantor.menu.MenuScenarioBrowser.BrowserListType;
using OnItemsLoaded = vantor.engine.InfiniteScroller.OnItemsLoadedCallback;

namespace vantor.menu;

// Loads the entries for each tab.
public partial class MenuScenarioBrowser3d
{
    public const int popularTabCapacityCap = 65;

    /// <summary>The current page of the workshop's results. It is added to the list in several steps.</summary>
    SteamWorkshop.QueryData? cachedQuery;
    /// <summary>
    /// Counts the entries really added on the tab Popular, without duplicates. ReloadGui sets it
    /// back to 0.
    /// </summary>
    int popularEntriesLoaded;

    static SteamUGCHandler Workshop => SteamManager.Workshop.steamUGCHandler;

    /// <summary>
    /// Without Steam, the store tabs report 0 items at once, except Subscribed, which still sends
    /// its query. A cached result is used up before a new page is requested.
    /// </summary>
    public override void OnRequestScenarioItems(int maxExpectedItems, OnItemsLoaded onItemsLoaded)
    {
        if (displayType == Official)
        {
            onItemsLoaded(LoadOfficialScenarioItems(maxExpectedItems));
            // Selects the first scenario once the list has been told about its items, so that
            // there can be a cell to select. Later pages leave an existing selection alone.
            if (selectedScenario == null)
                OnScenarioSelect(CellAt(0));
        }
        else if (displayType == Local)
            ReadFolders(
                ScenarioSaver.GetScenarioSaveRoot(),
                inner: "",
                maxExpectedItems,
                page => AddLocalScenarios(page, onItemsLoaded)
            );
        else if (!NeedsStore || (displayType != Subscribed && !SteamManager.Initialized))
            onItemsLoaded(0);
        else if (cachedQuery != null)
            HandleQueryResult(cachedQuery, onItemsLoaded, maxExpectedItems);
        else
            QueryWorkshop(maxExpectedItems, onItemsLoaded);
    }

    int LoadOfficialScenarioItems(int maxExpectedItems)
    {
        if (!LoadOfficialMetas().TryGet(out var metas))
            return 0;
        // pagingProgress counts the metas already shown. With 10 metas and requests for 4, the
        // calls return 4, 4, 2 and then 0.
        var page = metas.Skip(pagingProgress).Take(maxExpectedItems).ToList();
        pagingProgress += page.Count;
        Shown.AddRange(page.Select(OfficialEntry));
        return page.Count;
    }

    void AddLocalScenarios(ScenarioFolders.Page page, OnItemsLoaded onItemsLoaded)
    {
        // Folders that failed are logged, and the scenarios of the page are still added and
        // counted.
        page.Faults.ForEach(fault => Log.Error("Failed to load local scenarios: {0}", fault));
        AddFolders(page, publishIdOf: _ => 0);
        onItemsLoaded(page.Scenarios.Count);
    }

    void QueryWorkshop(int maxExpectedItems, OnItemsLoaded onItemsLoaded)
    {
        // Pages are counted from 1: a progress of 0 gives page 1, and a progress of
        // MaxResultsPerQuery gives page 2.
        int page = pagingProgress / SteamUGCHandler.MaxResultsPerQuery + 1;
        var isCurrent = TrackListing();
        // A reply for a listing that has since been restarted is dropped without calling
        // onItemsLoaded, so it cannot add rows to another tab.
        void OnResult(SteamWorkshop.QueryData result)
        {
            if (isCurrent())
                HandleQueryResult(result, onItemsLoaded, maxExpectedItems);
        }

        var ranking = displayType switch
        {
            Popular => SteamUGCHandler.QueryType.RankedByVote,
            New => SteamUGCHandler.QueryType.RankedByPublicationDate,
            _ => SteamUGCHandler.QueryType.RankedByTrend,
        };
        // Subscriptions are fetched without ranking, tags or search term. Of the other tabs,
        // Search alone passes its term, and it is ranked by trend.
        if (displayType == Subscribed)
            Workshop.QueryFilteredUGCContent(page, OnResult);
        else
            Workshop.QueryAllUGCContent(ranking, OnResult, page, ChosenTags(), displayType == Search ? searchTerm : "");
    }

    /// <summary>
    /// The filters also apply to the tab "Popular", although they are hidden there. Both begin with "any". It replaces
    /// the first category, "None", but is added before the first language.
    /// </summary>
    List<string> ChosenTags() =>
        [
            .. new[]
            {
                categoryDropdown.Value > 0 ? scenarioCategories[categoryDropdown.Value].title : null,
                languageDropdown.Value > 0 ? languageCategories[languageDropdown.Value - 1].title : null,
            }.OfType<string>(),
        ];

    void HandleQueryResult(SteamWorkshop.QueryData result, OnItemsLoaded onItemsLoaded, int maxExpectedItems)
    {
        // Reporting 0 ends the listing. hasStoreFailed keeps WhyEmpty from claiming that the
        // player has no subscriptions.
        if (result.response != EResult.OK)
        {
            Log.Error("Failed to retrieve subscribed workshop items: {0}", result.response);
            (cachedQuery, hasStoreFailed) = (null, true);
            onItemsLoaded(0);
            return;
        }

        // No cached query means that this is a new page, so counting starts at its first entry.
        // For a cached page the counter must go on from the last call.
        if (cachedQuery == null)
            numItemsLoadedFromCachedQuery = 0;
        (cachedQuery, pagingProgress) = (result, result.pagingProgress);
        // With 50 entries on the page, 40 of them used and 20 requested, 10 are taken. On the tab
        // Popular the cap may cut this further: after 62 added entries, at most 3 more are taken.
        int used = Maths.Clamp(result.body.total - numItemsLoadedFromCachedQuery, 0, maxExpectedItems);
        if (displayType == Popular)
            used = Math.Min(used, popularTabCapacityCap - popularEntriesLoaded);
        // The index advances for duplicates as well, although AddWorkshopEntry skips them.
        // Otherwise the same entry would be tried again.
        for (int i = 0; i < used; i++)
            AddWorkshopEntry(result, numItemsLoadedFromCachedQuery++);

        bool isPageUsedUp = numItemsLoadedFromCachedQuery >= result.body.total;
        bool hasNextPage = result.pagingProgress < result.totalResultsAvailable;
        bool isCapped = displayType == Popular && popularEntriesLoaded >= popularTabCapacityCap;
        Log.Info(
            "Tentatively reached end of items request. Used = {0}, max = {1}, {2}/{3} on page {4}",
            used,
            maxExpectedItems,
            numItemsLoadedFromCachedQuery,
            result.body.total,
            result.page
        );
        if (isPageUsedUp)
        {
            // Makes the next request query a new page, whose number comes from the pagingProgress
            // set above.
            cachedQuery = null;
            Log.Info(hasNextPage ? "Checking next page for more results..." : "Cleared cached query.");
        }

        // The list requests more items only after a full page. So report a full page while there is more, and a short
        // one at the end.
        bool isAtTheEnd = used == 0 || isCapped || (isPageUsedUp && !hasNextPage);
        // Suppose 20 items were requested. If 10 were used and another page follows, 20 is
        // reported. If the last 10 were used, 10 is reported, and if exactly 20 were the last
        // ones, 19, since 20 would cause another request.
        onItemsLoaded(isAtTheEnd ? Math.Min(used, maxExpectedItems - 1) : maxExpectedItems);
    }

    void AddWorkshopEntry(SteamWorkshop.QueryData result, int index)
    {
        var body = result.body;
        // The path, author and preview start out empty. FindInstallFolder, SetAuthor and
        // DecodePreview are called to supply them later.
        var entry = new ScenarioBrowserEntry(
            body.ids[index],
            path: "",
            author: "",
            body.titles[index],
            body.descriptions[index],
            lastEdit: "",
            preview: (Picture?)null,
            body.scores[index],
            vote: 0,
            ShownTags(body.tags[index].Split(',')),
            MetaVariables.OfficialScenario.None
        );
        // A duplicate ends here, so it neither counts towards the cap nor starts any downloads.
        if (!AddIfNew(entry))
            return;
        if (displayType == Popular)
            popularEntriesLoaded++;
        if (displayType == Subscribed)
            RefreshFromStore(entry);

        var isCurrent = TrackListing();
        Workshop.DownloadPreviewFile(
            entry.publishID,
            (bytes, _, success) =>
            {
                if (!isCurrent())
                    return;
                if (!success)
                    Log.Error("Failed to retrieve preview image for scenario.");
                DecodePreview(entry, bytes);
            }
        );
        Workshop.GetCachedUGCFileAuthorName(entry.publishID, (name, publishId) => SetAuthor(entry, name, publishId));
    }

    /// <summary>
    /// The name is stored on the entry even if it is not selected, so a later selection shows it.
    /// An empty name or one for another item changes nothing.
    /// </summary>
    void SetAuthor(ScenarioBrowserEntry entry, string? name, ulong publishId)
    {
        if (string.IsNullOrEmpty(name) || publishId != entry.publishID)
            return;
        entry.author = name;
        if (this.Exists() && entry == selectedScenario)
            SetDescription(name, entry.description, entry.tags);
    }
}
