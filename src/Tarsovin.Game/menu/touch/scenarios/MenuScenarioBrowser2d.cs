/*
 * Runs the touch scenario browser: choosing a tab, selecting a scenario, and playing, downloading,
 * reporting or deleting it. The tab handlers set displayType through ShowTab, and ReloadGui then
 * clears the old state and restarts the listing. When the first items arrive, the first one is
 * selected, and GoSelectItem refreshes the buttons, shields and details. GoPlay starts a scenario
 * that is on the device and otherwise downloads it, after which the button is updated so that a
 * second press can play it.
 */
using static vantor.menu.MenuScenarioBrowser.BrowserListType;

namespace vantor.menu;

/// <summary>
/// The touch menu's list of official, downloaded and shared scenarios, with its tabs, selection and buttons.
/// </summary>
public partial class MenuScenarioBrowser2d : MenuScenarioBrowser
{
    const string Maker = "Vantor Studios";

    public readonly DoZOR2d mainMenu;
    public readonly MenuScenarioSearch2d searchScreen;

    /// <summary>
    /// GoPlay sets this and the routine for the running download, and DownloadComplete resets both.
    /// </summary>
    MenuPopup? cachedDownloadPopup;
    Routine? cachedDownloadCoroutine;

    protected override bool NeedsStore => displayType is New or Search;

    /// <summary>
    /// Official scenarios count as present even when nothing is selected. In the other lists there
    /// must be a selection, and its folder must be installed.
    /// </summary>
    bool IsOnDevice => displayType == Official || (selectedScenario is { } entry && vantorUGC.IsInstalled(entry.path));

    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward)
    {
        // Selecting the same item again refreshes the buttons, shields and details, which may be
        // out of date after a visit to another screen. An index of -1 means that nothing is
        // selected.
        if (selectedScenarioIndex >= 0)
            GoSelectItem(selectedScenarioIndex);
        // Coming back from the search screen, the list is loaded again, now with the text the
        // player typed.
        if (!forward && previous == searchScreen)
            ReloadGui();
        // On the play page, the player has already been asked whether to replace the saved game.
        if (previous == mainMenu.home)
            QuickSaveCheck(Constants.QuickSaveFilename);
    }

    public void OnOfficialTab() => ShowTab(Official);

    public void OnDownloadedTab() => ShowTab(Subscribed);

    public void OnNewTab() => ShowTab(New);

    // The store does not provide these two lists yet, so they have no tabs.
    public void OnPopularTab() => ShowTab(Popular);

    public void OnRandomTab() => ShowTab(BrowserListType.Random);

    /// <summary>
    /// The text is cleared before ShowTab, so the reload finds an empty search and does not query
    /// the store. The index is set to -1 so that returning from the search screen does not select
    /// an item of the previous list. Without a store session the tab is shown, but the search
    /// screen does not open.
    /// </summary>
    public void OnSearchTab()
    {
        selectedScenarioIndex = -1;
        searchScreen.ResetSearchInput();
        ShowTab(Search);
        if (SteamManager.Initialized)
            mainMenu.GoForwardWithSound(searchScreen);
    }

    public override void ReloadGui()
    {
        // A reload that comes while the node is not live is skipped, but ShowTab has already
        // stored the new displayType for a later one.
        if (!Node.IsLive)
            return;
        // The tabs are hidden only if there is no store session, the official list is showing and
        // nothing has been downloaded. Any one of the opposites brings them back, so the player
        // can leave another list.
        tabs.Active = SteamManager.Initialized || displayType != Official || HasDownloads();
        foreach (var (list, button) in tabButtons)
            button.Selected = list == displayType;
        // The rest of an old page must go before the listing restarts, or QueryStore would put
        // records of the previous list or search into the new one.
        cachedQuery = null;
        UpdateDetailsPanel(null);
        UpdatePlayDownloadUI();
        RestartListing();
    }

    public override float GetScenarioItemSize() => ScenarioBrowserItem2d.Height;

    public override ScenarioBrowserItem GetScenarioItem(
        int dataIndex,
        InfiniteScroller.GenerateItemFromPrefab generate
    ) =>
        Fill(
            generate(() => new ScenarioBrowserItem2d()),
            dataIndex,
            displayType != Official,
            () => GoSelectItem(dataIndex)
        );

    /// <summary>
    /// The old cell is unmarked before the index changes, because the index is the only link to it.
    /// Either row may have no cell, which the null checks allow. Selecting the current item again
    /// unmarks and marks it, so it stays selected.
    /// </summary>
    public void GoSelectItem(int dataIndex)
    {
        CellAt(selectedScenarioIndex)?.SetSelected(false);
        CellAt(dataIndex)?.SetSelected(true);
        selectedScenarioIndex = dataIndex;
        UpdatePlayDownloadUI();
        ReloadShields();
        UpdateDetailsPanel(selectedScenario);
    }

    /// <summary>
    /// Must be called after a change of list, selection or installed folders, as nothing here
    /// updates by itself. The report button needs a publish id other than 0, and the delete button
    /// needs an installed scenario outside the official list.
    /// </summary>
    public void UpdatePlayDownloadUI()
    {
        playButton.Label.Text = IsOnDevice ? Locale.Text("Play") : Locale.Text("Download");
        playButton.Interactable = selectedScenario != null;
        reportButton.Active = CanReport && selectedScenario is { publishID: not 0 };
        deleteButton.Active = displayType != Official && IsOnDevice;
    }

    /// <summary>
    /// Null hides the whole panel and leaves its old contents in place, since they cannot be seen.
    /// </summary>
    public void UpdateDetailsPanel(ScenarioBrowserEntry? entry)
    {
        rightPanel.Active = entry != null;
        if (entry == null)
            return;
        title.Text = entry.title;
        preview.Picture = ScenarioBrowserItem.OrPlaceholder(entry.preview);
        SetDescription(entry.author, entry.description, entry.tags);
        // Without this, a new text would open at the position to which the previous one was
        // scrolled.
        briefing.Offset = 0;
    }

    /// <summary>
    /// In the official list the given author is ignored and Maker is shown. Elsewhere an empty
    /// author hides the line.
    /// </summary>
    public override void SetDescription(string author, string text, string tags)
    {
        description.Text = Locale.Text("{0}\n\n{1}", text, TagsPart(tags));
        scenarioDetails.Text = Locale.Text("<b>Author: </b>{0}", displayType == Official ? Maker : author);
        scenarioDetails.Active = displayType == Official || author != "";
    }

    /// <summary>
    /// Only official scenarios have a recorded best difficulty, so the shields are hidden in the
    /// other lists.
    /// </summary>
    public void ReloadShields()
    {
        shields.Active = displayType == Official;
        if (shields.Active && selectedScenario is { officialScenario: not 0 and var scenario })
            shields.Show(settings.CalculateHighestDifficultyForScenario(scenario));
    }

    public override void GoPlay()
    {
        if (selectedScenario is not { } entry)
            return;
        if (IsOnDevice)
        {
            base.GoPlay();
            return;
        }
        cachedDownloadPopup = MenuPopup.ShowLoading(
            Locale.Text("Downloading"),
            Locale.Text("Cancel"),
            _ => CancelDownload(),
            _ => CancelDownload()
        );
        cachedDownloadCoroutine = StartRoutine(
            vantorUGC.DownloadScenario(
                $"{entry.publishID}",
                result =>
                {
                    // Runs for success and failure alike, and before the error message, so that
                    // the loading popup is closed when the error appears.
                    DownloadComplete();
                    if (VantorUGC.ResultOf(result) is not EResult.OK and var fault)
                        ShowDownloadError(fault);
                }
            )
        );
    }

    public void CancelDownload()
    {
        StopRoutine(cachedDownloadCoroutine);
        cachedDownloadCoroutine = null;
    }

    public void DownloadComplete()
    {
        // The popup may already be gone, for instance closed by the player, so it is checked
        // first.
        if (cachedDownloadPopup.Exists())
            cachedDownloadPopup.Close();
        (cachedDownloadPopup, cachedDownloadCoroutine) = (null, null);
        UpdatePlayDownloadUI();
    }

    public void GoReport() => OnReport();

    /// <summary>
    /// The entry is captured before the question opens, so the deletion applies to the scenario the
    /// player was asked about. The list is then read again to drop it.
    /// </summary>
    public void GoDelete()
    {
        if (selectedScenario is not { } entry)
            return;
        AskToDelete(
            entry,
            () =>
            {
                vantorUGC.DeleteDownloadedScenario(entry.publishID);
                ReloadGui();
            }
        );
    }

    /// <summary>
    /// Asks whether to replace the saved game. If the player closes the question without an answer, the browser is
    /// closed.
    /// </summary>
    public void QuickSaveCheck(string fileName)
    {
        // Shared by the three callbacks below. Both answers set it to false, so the close handler
        // goes back only when neither was chosen.
        bool wasCancelled = true;
        var question = MenuPlay.QuickSaveCheck(
            fileName,
            onContinue: () => wasCancelled = false,
            onLoad: () =>
            {
                wasCancelled = false;
                mainMenu.play.GoLoadGame();
            }
        );
        // The check may return no question, and then there is nothing to attach the handler to and
        // the browser stays open.
        question?.ConfigureCloseButton(_ =>
        {
            if (wasCancelled)
                mainMenu.GoBackward();
        });
    }

    protected override (string message, string button, Action? remedy) WhyEmpty() =>
        displayType == Subscribed ? (Locale.T("You have not downloaded any scenarios."), "", null) : base.WhyEmpty();

    protected override void WhenEnabled() => ReloadGui();

    void ShowTab(BrowserListType list)
    {
        displayType = list;
        ReloadGui();
    }
}
