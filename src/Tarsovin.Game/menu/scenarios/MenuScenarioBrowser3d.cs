/*
 * Ties the tabs, the selection and the screen's life cycle together. A tab sets displayType
 * through ShowTab, and ReloadGui then adapts the controls, clears the selection and the paging
 * state and restarts the listing. Clicking a row calls OnScenarioSelect, which fills the right
 * panel and asks the store for newer data. WhenEnabled attaches the Workshop events and loads the
 * list, and WhenDisabled detaches them.
 */
using static vantor.menu.MenuScenarioBrowser.BrowserListType;

namespace vantor.menu;

/// <summary>The desktop's list of official, local and shared scenarios, with its tabs and its selection.</summary>
public partial class MenuScenarioBrowser3d : MenuScenarioBrowser
{
    /// <summary>
    /// ReloadGui looks up displayType here without a fallback, so a new tab needs an entry as well
    /// as a handler in the constructor.
    /// </summary>
    public static readonly Dictionary<BrowserListType, TabBundle> tabBundles = new()
    {
        [Official] = new(showRatings: false, showWorkshopFunctionality: false),
        [Subscribed] = new(),
        [Popular] = new(),
        [New] = new(showLanguage: true, showCategory: true),
        [Search] = new(showLanguage: true, showCategory: true, showSearch: true),
        [Local] = new(showWorkshopFunctionality: false) { secondaryHeader = Locale.T("LAST EDIT") },
    };

    public readonly DoZOR3d mainMenu;
    /// <summary>
    /// The last submitted text. It outlasts a change of tab, but only queries of the tab Search use
    /// it.
    /// </summary>
    public string searchTerm = "";
    public readonly List<DataOption> scenarioCategories = new ScenarioCategory().options;
    public readonly List<DataOption> languageCategories = new com.vantorstudios.foundation.sources.Language().options;

    /// <summary>If set, the browser opens with the tab of the player's own scenarios.</summary>
    public bool localTabOverride;
    /// <summary>
    /// Set by ReloadGui from the tab's showRatings and read whenever a row is filled.
    /// </summary>
    public bool showingStars;

    /// <summary>
    /// Holds the transition borrowed in OnWillBecomeVisible until OnDidBecomeVisible gives it back
    /// to the previous screen.
    /// </summary>
    Timeline? oldBackDirector;

    /// <summary>Which controls are visible on a tab.</summary>
    public sealed record TabBundle(
        bool showLanguage = false,
        bool showCategory = false,
        bool showSearch = false,
        bool showRatings = true,
        bool showWorkshopFunctionality = true
    )
    {
        public string secondaryHeader { get; init; } = Locale.T("RATING");
    }

    /// <summary>
    /// Follows displayType, so its answer changes with the tab. Install lookups, update marks and
    /// download states depend on it.
    /// </summary>
    protected override bool NeedsStore => displayType is Subscribed or Popular or New or Search;

    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward)
    {
        SelectTab(localTabOverride ? Local : Official);
        // Going back to this screen uses the home screen's transition instead of that of the screen that is left.
        if (!forward && previous != null)
            (oldBackDirector, previous.backDirector) = (previous.backDirector, mainMenu.home.forwardDirector);
    }

    public override void OnDidBecomeVisible(MenuScreen? previous, bool forward)
    {
        // Undoes the swap made before the transition. Without this, the previous screen would keep
        // the home screen's transition for its later uses.
        if (!forward)
            previous?.backDirector = oldBackDirector;
    }

    // Frees the memory of the store's previews.
    public override void OnDidBecomeHidden(MenuScreen? next, bool forward)
    {
        if (!forward)
            SelectTab(Official);
    }

    /// <summary>Opens a tab and scrolls to its start, even if it is already open.</summary>
    public void SelectTab(BrowserListType tab)
    {
        // Setting tabs.Current is relied on to run the tab's handler, which calls ShowTab. For the
        // tab that is already open the index would not change, so ShowTab is called directly.
        if (tabs.Current == (int)tab)
            ShowTab(tab);
        else
            tabs.Current = (int)tab;
    }

    public void OnOfficialTab() => ShowTab(Official);

    public void OnSubscribedTab() => ShowTab(Subscribed);

    public void OnPopularTab() => ShowTab(Popular);

    public void OnNewTab() => ShowTab(New);

    public void OnSearchTab() => ShowTab(Search);

    public void OnLocalFilesTab() => ShowTab(Local);

    public void SearchWorkshop()
    {
        // Must be set before the reload, because the query reads searchTerm and not the field.
        searchTerm = textSearchField.Text;
        ReloadGui();
    }

    public override void ReloadGui()
    {
        // While the screen is not live, a tab change only records displayType. WhenEnabled reloads
        // later and picks it up.
        if (!Node.IsLive)
            return;
        var tab = tabBundles[displayType];
        filterSearchParent.Active =
            SteamManager.Initialized && (tab.showCategory || tab.showLanguage || tab.showSearch);
        categoryDropdown.Active = tab.showCategory;
        languageDropdown.Active = tab.showLanguage;
        textSearchField.Active = tab.showSearch;
        workshopInfo.Active = tab.showWorkshopFunctionality && CanReport;
        voteup.Active = votedown.Active = SteamManager.Initialized && displayType != Local;
        secondaryHeader.Text = Locale.Text(tab.secondaryHeader);
        // Set before the listing restarts, since the new rows are filled with showingStars.
        secondaryHeader.Active = showingStars = tab.showRatings;

        (cachedQuery, popularEntriesLoaded) = (null, 0);
        // The paging state and the selection are cleared before the restart. A leftover
        // cachedQuery would put the previous tab's results into the new list.
        OnScenarioSelect(null);
        RestartListing();
    }

    public override float GetScenarioItemSize() => ScenarioBrowserItem3d.Height;

    public override ScenarioBrowserItem GetScenarioItem(int dataIndex, InfiniteScroller.GenerateItemFromPrefab generate)
    {
        var cell = (ScenarioBrowserItem3d)generate(() => new ScenarioBrowserItem3d());
        // Set on each fill, to false as well, so that the mark does not depend on what the cell
        // showed before. NeedsStore comes first, so official and local rows do not ask the store.
        cell.update.Active = NeedsStore && HasUpdate(Shown[dataIndex]);
        // The click looks up the cell by its index at that moment instead of holding on to this
        // one.
        return Fill(cell, dataIndex, showingStars, () => OnScenarioSelect(CellAt(dataIndex)));
    }

    public void OnScenarioSelect(ScenarioBrowserItem? item)
    {
        // The old cell must be deselected while selectedScenarioIndex still points to it. Passing
        // null sets the index to -1, shows the hint and stops before anything is filled.
        CellAt(selectedScenarioIndex)?.SetSelected(false);
        selectedScenarioIndex = item?.dataIndex ?? -1;
        rightPanel.Active = playButton.Interactable = selectedScenario != null;
        nothingSelected.Active = selectedScenario == null;
        if (item == null || selectedScenario is not { } entry)
            return;

        title.Text = entry.title;
        preview.Picture = item.background.Picture;
        SetDescription(entry.author, entry.description, entry.tags);
        briefing.Offset = 0;
        ShowVoteOf(entry);
        // Shows the state known now. RefreshFromStore then asks for the current record and repeats
        // this step when the reply arrives, if the entry is still selected.
        RefreshActionOf(entry);
        RefreshFromStore(entry);
        item.SetSelected(true);
    }

    public void GoEditor() => mainMenu.GoScenarioCreator();

    /// <summary>
    /// The text about subscriptions appears only if Steam is running and the query succeeded, since
    /// an empty list proves nothing otherwise. Those other cases fall through to the base class.
    /// </summary>
    protected override (string message, string button, Action? remedy) WhyEmpty() =>
        displayType switch
        {
            Local => (
                Locale.T("You have no Local Files.\nYou can make scenarios in the Scenario Creator."),
                Locale.T("Open Scenario Creator"),
                GoEditor
            ),
            Subscribed when SteamManager.Initialized && !hasStoreFailed => (
                Locale.T("You haven't subscribed to any scenarios."),
                Locale.T("Visit the Workshop"),
                Addresses.CommunityRootURL == "" ? null : GoSteamWorkshop
            ),
            _ => base.WhyEmpty(),
        };

    protected override void ShowList(bool isShown)
    {
        base.ShowList(isShown);
        details.Active = isShown;
    }

    // When going back, OnWillBecomeVisible is called before this screen is active, so the list cannot be filled there.
    protected override void WhenEnabled()
    {
        // Attached here and removed in WhenDisabled, so that a disabled screen does not react to
        // downloads. Each handler added here needs its counterpart there.
        Workshop.onItemDownloaded += OnItemDownloaded;
        Workshop.onItemInstalled += OnInstall;
        ReloadGui();
    }

    protected override void WhenDisabled()
    {
        Workshop.onItemDownloaded -= OnItemDownloaded;
        Workshop.onItemInstalled -= OnInstall;
    }

    void ShowTab(BrowserListType tab)
    {
        // displayType must change first, because ReloadGui and NeedsStore read it.
        displayType = tab;
        ReloadGui();
    }
}
