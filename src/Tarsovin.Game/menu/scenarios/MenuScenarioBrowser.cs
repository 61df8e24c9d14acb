namespace vantor.menu;

/// <summary>
/// Base class of both front ends' scenario browsers. It has the lists, their paging, the selection and the start of a
/// scenario.
/// </summary>
public abstract partial class MenuScenarioBrowser(DoZOR doZOR) : MenuScreen(doZOR), IInfiniteScrollerDelegate
{
    public enum BrowserListType
    {
        Official,
        Subscribed,
        Popular,
        New,
        Search,
        Local,
        Random,
    }

    public readonly InfiniteScroller scroller = new();
    public readonly Image preview = Theme.Picture().Cover();
    public readonly Label title = Theme.Heading();
    public readonly Label description = Theme.Paragraph();

    /// <summary>How many items of the source have been read for the list, including those that were skipped.</summary>
    public int pagingProgress;

    /// <summary>The same for the store's current page of results, which is read in several steps.</summary>
    public int numItemsLoadedFromCachedQuery;
    public readonly Dictionary<BrowserListType, List<ScenarioBrowserEntry>> entries = [];
    public BrowserListType displayType;

    /// <summary>-1 if nothing is selected.</summary>
    public int selectedScenarioIndex = -1;

    /// <summary>Whether the last request to the store has failed.</summary>
    protected bool hasStoreFailed;

    int restarts;
    bool isRequestOpen;

    /// <summary>
    /// A new object each time, because the hub's address changes if the player signs in while the browser is open.
    /// </summary>
    public VantorUGC vantorUGC => new(Addresses.ServerRootURL, null);

    public List<ScenarioBrowserEntry> Shown => entries.GetValueOrDefault(displayType) ?? [];
    public ScenarioBrowserEntry? selectedScenario => Shown.ElementAtOrDefault(selectedScenarioIndex);

    protected static bool CanReport => ReportRootURL != "";

    /// <summary>
    /// The community's website. If it is not set, the hub, which has a page for reports or redirects to one.
    /// </summary>
    static string ReportRootURL => Addresses.CommunityRootURL is { Length: > 0 } site ? site : Addresses.ServerRootURL;

    public static string GetLastEditText(MetaVariables meta)
    {
        var saved = new DateTime(Math.Clamp(meta.ticksLastSaved, 0, DateTime.MaxValue.Ticks));
        var inGameCalendar = new DovrexDate(saved.Year, saved.Month - 1, saved.Day);
        return Locale.Text("{0} {1} {2}", saved.Day, Locale.Month(inGameCalendar), saved.Year);
    }

    public static Picture? LoadPreviewSprite(MetaVariables meta) =>
        Resources.Load<Picture>(Scenario.GetOfficialScenarioPreviewFilepath(meta.uniqueDir, meta.preview));

    public int GetTotalScrollerItems() => Shown.Count;

    public float GetItemSize() => GetScenarioItemSize();

    public SceneObject GetItem(int dataIndex, InfiniteScroller.GenerateItemFromPrefab generate) =>
        GetScenarioItem(dataIndex, generate);

    /// <summary>
    /// The list calls this whenever its loading row becomes visible, so it may call it twice for the same page.
    /// </summary>
    public void OnRequestItems(int maxExpectedItems, InfiniteScroller.OnItemsLoadedCallback callback)
    {
        if (isRequestOpen)
            return;
        isRequestOpen = true;
        OnRequestScenarioItems(
            maxExpectedItems,
            count =>
            {
                isRequestOpen = false;
                callback(count);
                UpdateLeftPanel();
            }
        );
    }

    public abstract float GetScenarioItemSize();

    public abstract ScenarioBrowserItem GetScenarioItem(
        int dataIndex,
        InfiniteScroller.GenerateItemFromPrefab generate
    );

    public abstract void ReloadGui();

    /// <summary>
    /// Adds entries to the current list, immediately or later. Then calls <paramref name="onItemsLoaded"/>: with
    /// <paramref name="maxExpectedItems"/> if there may be more, and otherwise with a smaller number.
    /// </summary>
    public abstract void OnRequestScenarioItems(
        int maxExpectedItems,
        InfiniteScroller.OnItemsLoadedCallback onItemsLoaded
    );

    public virtual void GoPlay()
    {
        SoundController.Click();
        if (selectedScenario is not { } entry)
            return;
        IScenarioLauncher? Launcher() => doZOR.Exists() ? doZOR : null;
        if (displayType == BrowserListType.Official)
            App.LaunchOfficialScenario(entry.path, Launcher);
        else
            App.LaunchScenario(entry.path, Launcher, entry.publishID == 0 ? "" : $"{entry.publishID}");
    }

    public void OnReport()
    {
        if (selectedScenario is not { } entry)
            return;
        string page = $"{ReportRootURL}/sharedfiles/filedetails/?id={entry.publishID}&searchtext=";
        Ask.Choose(
                "Report Scenario",
                "This will open a new window where you can report the Scenario.",
                ("OK", () => Utils.OpenUrl(page)),
                ("Cancel", null)
            )
            ?.HighlightFirst();
    }

    /// <summary>
    /// Tells the player why a download has failed. If the scenario is no longer in the store, also refreshes a list
    /// that comes from there.
    /// </summary>
    protected void ShowDownloadError(EResult fault)
    {
        if (fault == EResult.FileNotFound)
        {
            Ask.Tell("Error", "This scenario is no longer in the store.");
            if (NeedsStore)
                ReloadGui();
        }
        else
            MenuPopup.Show(
                Locale.Text("Error"),
                Locale.Text("An unexpected error occurred while downloading a scenario from the workshop: {0}", fault)
            );
    }

    protected static void AskToDelete(ScenarioBrowserEntry entry, Action onAgreed) =>
        MenuPopup.Show(
            "",
            Locale.Text("Are you sure you want to delete {0}?", entry.title),
            Locale.Text("Delete"),
            Locale.Text("Cancel"),
            _ => onAgreed()
        );

    public void OnBack() => doZOR.GoBackwardWithSound();

    public virtual void SetDescription(string author, string text, string tags)
    {
        string byline = Locale.Text("<b>Author:</b>\n{0}\n\n", author);
        string body = Locale.Text("<b>Description:</b>\n{0}\n\n", text);
        description.Text =
            displayType switch
            {
                BrowserListType.Official => Locale.Text("{0}\n\n", text),
                BrowserListType.Local => body,
                _ => byline + body,
            } + TagsPart(tags);
    }

    protected static string ShownTags(IEnumerable<string> tags) => Locale.List(tags.Select(tag => Locale.Text(tag)));

    protected static string TagsPart(string tags) => tags == "" ? "" : Locale.Text("<b>Tags:</b>\n{0}", tags);

    /// <summary>Reads the next page of a folder's scenarios on another thread.</summary>
    /// <param name="inner">The path of the scenario's files inside each subfolder.</param>
    protected void ReadFolders(string root, string inner, int maxCount, Action<ScenarioFolders.Page> onRead)
    {
        var (from, isCurrent) = (pagingProgress, TrackListing());
        AsyncTools.ExecuteThreadedReturnMainThread(
            () => ScenarioFolders.Read(root, from, maxCount, inner),
            page =>
            {
                if (!isCurrent())
                    return;
                pagingProgress = page.Next;
                onRead(page);
            },
            onFailure: failure => new ScenarioFolders.Page([], from, [failure.Message])
        );
    }

    /// <summary>Returns the official scenarios in the order in which they are displayed.</summary>
    protected static Error<List<MetaVariables>> LoadOfficialMetas()
    {
        List<MetaVariables> metas = [];
        foreach (string folder in OfficialScenarios.Folders)
        {
            if (OfficialScenarios.ReadMeta(folder) is not { } meta)
                return new(error: "Failed to load official scenario: " + folder);
            metas.Add(meta);
        }
        return Constants
            .officialScenarioOrder.Select(number => metas.Find(meta => meta.officialScenario == number))
            .OfType<MetaVariables>()
            .ToList();
    }

    protected static ScenarioBrowserEntry OfficialEntry(MetaVariables meta) =>
        new(
            publishID: 0,
            meta.uniqueDir,
            author: "",
            Locale.Text(meta.title),
            Locale.Text(meta.description),
            GetLastEditText(meta),
            LoadPreviewSprite(meta),
            score: 0,
            vote: 0,
            tags: "",
            meta.officialScenario
        );

    protected override void WhenCreated()
    {
        base.WhenCreated();
        scroller.Delegate = this;
    }

    /// <summary>
    /// Clears all lists and requests the first page of the current one. Replies to earlier requests will be ignored.
    /// </summary>
    protected void RestartListing()
    {
        restarts++;
        (isRequestOpen, hasStoreFailed, pagingProgress) = (false, false, 0);
        entries.Clear();
        entries[displayType] = [];
        ShowList(true);
        scroller.Refresh();
    }

    /// <summary>
    /// Returns a function that returns false once the list has been restarted or the browser is gone. The reply to a
    /// request is then no longer needed.
    /// </summary>
    protected Func<bool> TrackListing()
    {
        int restartsBefore = restarts;
        return () => this.Exists() && restarts == restartsBefore;
    }

    /// <summary>
    /// Adds an entry unless it is already listed. The store's ranking may change between two requests, so a page can
    /// repeat an item of the previous one.
    /// </summary>
    protected bool AddIfNew(ScenarioBrowserEntry entry)
    {
        if (Shown.Exists(listed => listed.publishID == entry.publishID))
            return false;
        Shown.Add(entry);
        return true;
    }

    /// <summary>Adds scenarios from the disk. Their pictures are decoded later.</summary>
    protected void AddFolders(ScenarioFolders.Page page, Func<string, ulong> publishIdOf)
    {
        foreach (var found in page.Scenarios)
        {
            var entry = found.ToEntry(publishIdOf(found.Folder));
            Shown.Add(entry);
            if (found.Preview != null)
                DecodePreview(entry, found.Preview);
        }
    }

    protected void DecodePreview(ScenarioBrowserEntry entry, byte[] file)
    {
        var isCurrent = TrackListing();
        AsyncTools.ExecuteThreadedReturnMainThread(
            () => ScenarioBrowserEntry.Decode(file),
            picture =>
            {
                if (isCurrent())
                    SetPreview(entry, picture);
            }
        );
    }

    /// <summary>Sets an entry's picture, which may arrive at any time after the entry.</summary>
    protected void SetPreview(ScenarioBrowserEntry entry, Picture? picture)
    {
        entry.preview = picture;
        CellAt(Shown.IndexOf(entry))?.background.Picture = ScenarioBrowserItem.OrPlaceholder(picture);
        if (entry == selectedScenario)
            preview.Picture = ScenarioBrowserItem.OrPlaceholder(picture);
    }

    protected ScenarioBrowserItem? CellAt(int dataIndex) => scroller.GetCellViewAt(dataIndex) as ScenarioBrowserItem;

    protected ScenarioBrowserItem Fill(SceneObject view, int dataIndex, bool showStars, Action onChosen)
    {
        var (cell, entry) = ((ScenarioBrowserItem)view, Shown[dataIndex]);
        (cell.dataIndex, cell.onChosen) = (dataIndex, onChosen);
        cell.InitWith(entry.title, entry.lastEdit, entry.preview, entry.score, showStars);
        cell.SetSelected(dataIndex == selectedScenarioIndex);
        return cell;
    }
}
