/*
 * Shows a table of scores with a local and a global tab. Show picks OnLocal or OnGlobal, which
 * sets the headings and fills scores; ReloadGUI then makes the list read its rows from this page.
 * The local rows come from the settings at once, while the global ones may arrive later through
 * OnBoardsRead. So scores must be set before ReloadGUI, and globalTab tells which tab a late
 * result meets.
 */
namespace vantor.menu;

/// <summary>The player's best scores, and the best scores of all players on the hub.</summary>
public partial class MenuHighScore : MenuScreen2d, IListSource
{
    public readonly Label operationHeader = Theme.Overline();
    public readonly RecyclingList scroller = Theme.List();
    public readonly Widget nothingToShowText = Theme
        .EmptyState(MaterialIconKind.Podium, "No scores to show yet.")
        .Fill();
    public readonly SpinningWheel loadingWheel = new(88);
    public readonly Button reloadButton;
    public readonly TabStrip tabs;

    /// <summary>The rows of the table.</summary>
    public List<HighScoreEntry> scores = [];
    public bool globalTab;

    public MenuHighScore(DoZOR2d mainMenu)
        : base(mainMenu)
    {
        // The heads use the same Cells as the rows, so the columns line up.
        var heads = Row(ListHighScoreItem.Cells(operationHeader, Theme.Overline("Region"), Theme.Overline("Score")));
        Layout(
            Row(Theme.Title("High Scores").Grow(), loadingWheel),
            Theme.Panel(heads.Gap(24).Pad(32, 8), scroller.Grow(), nothingToShowText),
            DoZOR2d.PlatformButton(PlatformViews.Leaderboards, GoGameCenterLeaderBoard),
            reloadButton = Theme.QuietButton("Reload", LoadGlobalScores, MaterialIconKind.Refresh),
            tabs = Theme
                .Segments(tab => Show(global: tab == 1), "Local", "Global")
                .Height(Theme.ThumbHeight)
                .MinWidth(560)
        );
    }

    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward)
    {
        // Without a hub, there are only the local scores.
        tabs.Active = SteamManager.Initialized;
        if (!tabs.Active)
            tabs.Current = 0;
        Show(globalTab);
    }

    public void OnLocal()
    {
        reloadButton.Active = globalTab = false;
        operationHeader.English = "Operation Name";
        // Only hides the wheel. A running download goes on, and OnBoardsRead keeps its result for
        // the global tab.
        loadingWheel.Hide();
        // The sorted copy leaves the order in the settings alone.
        scores = [.. settings.progress.highScores.OrderByDescending(entry => entry.score)];
        ReloadGUI();
    }

    public void ReloadGUI()
    {
        scroller.Source = this;
        scroller.Reload();
        ConfigureEmptyTableText();
    }

    public void GoGameCenterLeaderBoard() => mainMenu.ShowPlatformView(PlatformViews.Leaderboards);

    public int GetNumberOfCells() => scores.Count;

    public float GetCellViewSize(int dataIndex) => ListHighScoreItem.RowHeight;

    public SceneObject GetCellView(RecyclingList list, int dataIndex)
    {
        var (row, entry) = (list.Take(() => new ListHighScoreItem()), scores[dataIndex]);
        // Looks up the region by the ident in upper case; a map with no match or no region name
        // shows UNKNOWN.
        string region = Launcher.GetByIdent(entry.map.ToUpperInvariant())?.region_name ?? Locale.T("UNKNOWN");
        row.InitWith(entry.operation, Locale.Text(region), entry.score, on: dataIndex % 2 == 0);
        return row;
    }

    void Show(bool global)
    {
        if (global)
            OnGlobal();
        else
            OnLocal();
    }

    void ConfigureEmptyTableText()
    {
        // Also called while the local tab is open, when an early download is refused. globalTab is
        // then false, so with 3 local rows the text stays hidden, although globalScores is empty.
        bool hasNoGlobals = globalTab && globalScores.Count == 0;
        Log.Info(
            scores.Count == 0 ? "Score table is empty, because it has no rows."
            : hasNoGlobals
                ? "Score table is empty, because there are no global scores downloaded and the global tab is active."
            : "Score table is not empty."
        );
        nothingToShowText.Active = scores.Count == 0 || hasNoGlobals;
    }
}
