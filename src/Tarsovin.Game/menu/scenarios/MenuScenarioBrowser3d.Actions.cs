/*
 * Carries out button presses on the selected scenario and handles the store's later replies. The
 * Go methods and Vote act on selectedScenario and pass store work to Workshop. Its events come
 * back through OnItemDownloaded and OnInstall, which check that the item is still the selected one
 * before they refresh its buttons. RefreshActionOf reads the install and download state afresh and
 * hands it to RefreshPlayButtonUI, which switches the buttons. FindInstallFolder both tests for an
 * installation and fills in entry.path, from which ShowInstalledTexts then loads.
 */
using static vantor.menu.MenuScenarioBrowser.BrowserListType;

namespace vantor.menu;

// The actions for the selected scenario: voting, installing, updating, playing and deleting.
public partial class MenuScenarioBrowser3d
{
    /// <summary>
    /// The vote is kept on the entry even if it is not selected, because a fetched vote can arrive
    /// after the player has moved on. The thumbs change just for the selected entry: 1 marks the
    /// first, -1 the second and 0 neither.
    /// </summary>
    public void SetEntryVote(ScenarioBrowserEntry entry, int vote)
    {
        entry.vote = vote;
        if (entry == selectedScenario)
            (voteup.Selected, votedown.Selected) = (vote > 0, vote < 0);
    }

    public void OnVoteUp() => Vote(1);

    public void OnVoteDown() => Vote(-1);

    public void RefreshPlayButtonUI(bool isInstalled, bool isDownloading)
    {
        // The flags build on each other, so their order matters: updateButton reads removeButton,
        // which already requires a store tab, an installation and no running download. For an
        // installed but outdated item on the tab Popular, the buttons to delete, update and play
        // all show. While it downloads, all three are hidden and the indicator takes their place.
        downloadIndicator.Active = isDownloading;
        removeButton.Active = NeedsStore && isInstalled && !isDownloading;
        updateButton.Active = removeButton.Active && selectedScenario is { } entry && HasUpdate(entry);
        (CellAt(selectedScenarioIndex) as ScenarioBrowserItem3d)?.update.Active = updateButton.Active;
        playButton.Active = playButton.Interactable = !isDownloading;
        playButton.Label.Text = isInstalled ? Locale.Text("Play") : Locale.Text("Subscribe");
    }

    public void GoSubscribePlay()
    {
        if (selectedScenario is not { } entry)
            return;
        // Outside the store tabs the scenario is played at once. On them, FindInstallFolder sets
        // entry.path before GoPlay runs, and without an installation the same button subscribes
        // instead.
        if (!NeedsStore || FindInstallFolder(entry))
            GoPlay();
        else
            GoSubscribe(entry);
    }

    public void GoSubscribe(ScenarioBrowserEntry entry)
    {
        Workshop.SubscribeItem(entry.publishID);
        RefreshActionOf(entry);
    }

    /// <summary>Downloads a new version. The installed one is kept until the new one has been unpacked.</summary>
    public void GoUpdate()
    {
        if (selectedScenario is { } entry)
            GoSubscribe(entry);
    }

    public void GoRemove()
    {
        if (selectedScenario is { } entry)
            AskToDelete(entry, () => RemoveInstalled(entry));
    }

    /// <summary>
    /// A successful download takes the same path as the install event. A failure is reported
    /// whichever item is selected, but the buttons are refreshed only if they belong to the failed
    /// item.
    /// </summary>
    public void OnItemDownloaded(ulong publishID, EResult result)
    {
        if (result == EResult.OK)
        {
            OnInstall(publishID);
            return;
        }
        Log.Warning("Failed to download Steam Workshop item with publish ID {0}. Result: {1}", publishID, result);
        ShowDownloadError(result);
        if (IsSelected(publishID) && selectedScenario is { } entry)
            RefreshActionOf(entry);
    }

    /// <summary>
    /// Can run more than once for one item, as it serves both the install event and a successful
    /// download. It looks up the folder each time, so a repeated call just shows the same state
    /// again.
    /// </summary>
    public void OnInstall(ulong publishID)
    {
        if (!IsSelected(publishID) || selectedScenario is not { } entry)
            return;
        downloadIndicator.Active = false;
        if (FindInstallFolder(entry))
        {
            ShowInstalledTexts(entry);
            RefreshPlayButtonUI(isInstalled: true, isDownloading: false);
            return;
        }
        Log.Warning("Failed to install Steam Workshop item with publish ID {0}.", publishID);
        RefreshSubscriptions(publishID);
    }

    /// <summary>
    /// The tab Subscribed is reloaded as a whole, because its rows are the subscriptions
    /// themselves. On the other tabs the row stays, and just the buttons of the selected item
    /// change.
    /// </summary>
    public void RefreshSubscriptions(ulong publishID)
    {
        if (displayType == Subscribed)
            ReloadGui();
        else if (IsSelected(publishID) && selectedScenario is { } entry)
            RefreshActionOf(entry);
    }

    public static void GoSteamWorkshop()
    {
        SoundController.Click();
        Utils.OpenUrl($"{Addresses.CommunityRootURL}/app/{Addresses.CommunityAppId}/workshop/");
    }

    static bool HasUpdate(ScenarioBrowserEntry entry) =>
        Workshop.GetItemState(entry.publishID).HasFlag(SteamUGCHandler.ItemState.NeedsUpdate);

    /// <summary>Returns whether the scenario is installed. If so, sets the entry's path.</summary>
    static bool FindInstallFolder(ScenarioBrowserEntry entry)
    {
        if (Workshop.GetItemInstallInfo(entry.publishID) is not { } folder)
            return false;
        entry.path = folder;
        return true;
    }

    // A scenario is in both lists if the player has changed their vote. It is then in voteStateOfficialScenarios if the
    // latest vote was up.
    static int OfficialVoteOn(MetaVariables.OfficialScenario scenario)
    {
        var votes = App.sharedSettings;
        return (
            votes.upVotedOfficialScenarios.Contains(scenario),
            votes.downVotedOfficialScenarios.Contains(scenario)
        ) switch
        {
            (true, true) => votes.voteStateOfficialScenarios.Contains(scenario) ? 1 : -1,
            (true, false) => 1,
            (false, true) => -1,
            _ => 0,
        };
    }

    /// <summary>
    /// NeedsStore is checked because local entries all carry the publish ID 0. With nothing
    /// selected, the comparison is with null and gives false.
    /// </summary>
    bool IsSelected(ulong publishID) => NeedsStore && selectedScenario?.publishID == publishID;

    // An update may have changed the title and the description.
    void ShowInstalledTexts(ScenarioBrowserEntry entry)
    {
        var meta = new MetaVariables();
        // If the files cannot be loaded, the texts from the listing stay. Otherwise the entry, the
        // panel and the row change together, so that selecting the item again shows the new texts
        // too.
        if (ScenarioVariables.Run(meta.Load(entry.path)).HasError())
            return;
        (entry.title, entry.description) = (meta.title, meta.description);
        title.Text = entry.title;
        SetDescription(entry.author, entry.description, entry.tags);
        CellAt(selectedScenarioIndex)?.InitWith(entry.title, entry.lastEdit, entry.preview, entry.score, showingStars);
    }

    /// <summary>
    /// Official and local scenarios count as installed and not downloading. The short-circuits keep
    /// the store from being asked about them.
    /// </summary>
    void RefreshActionOf(ScenarioBrowserEntry entry) =>
        RefreshPlayButtonUI(
            isInstalled: !NeedsStore || FindInstallFolder(entry),
            isDownloading: NeedsStore && Workshop.IsDownloading(entry.publishID)
        );

    // The details that were saved with the download are old: the rating may have changed, and there may be a new
    // version.
    void RefreshFromStore(ScenarioBrowserEntry entry)
    {
        if (!NeedsStore || !SteamManager.Initialized || !FindInstallFolder(entry))
            return;
        // Taken before the request, so that the reply can tell whether the list has been restarted
        // in the meantime.
        var isCurrent = TrackListing();
        Workshop.RefreshRecord(
            entry.publishID,
            () =>
            {
                if (!isCurrent())
                    return;
                entry.score = Workshop.GetRecord(entry.publishID)?.score ?? entry.score;
                // The row is looked up when the reply arrives, not before. If it has no cell by
                // then, the entry alone keeps the new score.
                if (CellAt(Shown.IndexOf(entry)) is ScenarioBrowserItem3d row)
                {
                    row.stars.Show(entry.score);
                    row.update.Active = HasUpdate(entry);
                }
                if (entry == selectedScenario)
                    RefreshActionOf(entry);
            }
        );
    }

    void RemoveInstalled(ScenarioBrowserEntry entry)
    {
        if (Workshop.UnsubscribeItem(entry.publishID))
            RefreshSubscriptions(entry.publishID);
    }

    void ShowVoteOf(ScenarioBrowserEntry entry)
    {
        SetEntryVote(entry, displayType == Official ? OfficialVoteOn(entry.officialScenario) : entry.vote);
        // A vote of 0 can mean that there is none or that it is not known yet, so only then is the
        // store asked.
        if (!NeedsStore || !SteamManager.Initialized || entry.vote != 0)
            return;
        DoZOR3d.FetchOwnVote(
            entry.publishID,
            vote =>
            {
                // The player may have voted before this reply arrived.
                if (this.Exists() && entry.vote == 0)
                    SetEntryVote(entry, vote);
            }
        );
    }

    void Vote(int vote)
    {
        if (!SteamManager.Initialized || selectedScenario is not { } entry)
            return;
        // Official scenarios are voted on by title and enum value, the others by publish ID. In
        // both cases the thumbs change at once, without waiting for a reply.
        if (displayType == Official)
            DoZOR.Vote(entry.title, entry.officialScenario, up: vote > 0);
        else
            Workshop.SetItemVote(entry.publishID, vote, null);
        SetEntryVote(entry, vote);
    }
}
