/*
 * Lists the regions of the standalone game, or the playable stages of the active campaign, and
 * turns the selected entry into launch settings. ReloadEntries runs on each visit, rebuilds the
 * buttons if the list has changed and selects the entry at currentIndex. Clicks and the scroll
 * wheel work through a button's toggle, whose handler stores currentIndex and calls SelectMap.
 * SelectMap updates the paper map, the lock and the launch record, with SelectStage doing the
 * campaign's part. In a campaign it reads buttons[currentIndex], so the index has to be set first.
 * OnNext tests the lock again before it goes on to the governor.
 */
namespace vantor.menu;

/// <summary>
/// The choice of the map or, in a campaign, of the next stage. Locked maps can be selected but not played.
/// </summary>
public class MenuMapSelect3d : WizardScreen3d
{
    const string HowToUnlockMap = "Beat the previous Map to unlock this Map.";

    public readonly List<MapSelectButton3d> buttons = [];

    /// <summary>The paper map of the selected region.</summary>
    public readonly MapSheet computerScreen = new(940, -1.5f);
    public readonly ScrollView scrollRect = MenuLook.SelectionList();
    public readonly ScrollBundle scrollBundle = new();
    /// <summary>
    /// Position in buttons and in the list of maps they were built from. It survives a return to
    /// this screen, so ReloadEntries has to check it against the new length.
    /// </summary>
    public int currentIndex;
    public readonly CampaignMapPerkList perkList = new();
    public Timeline? campaignForwardDirectorDifficulty;
    public Timeline? campaignForwardDirectorPerks;
    public Timeline? campaignBackwardDirector;

    /// <summary>The campaign for which the list was built, or null.</summary>
    Guid? campaignID;
    readonly Button nextButton;

    public MenuMapSelect3d(DoZOR3d mainMenu)
        : base(mainMenu, showMapPerks: false) =>
        MenuLook
            .Step(
                DoZOR3d.Step.Map,
                "Select a Region",
                OnBack,
                Row(
                        Theme
                            .Panel(scrollRect, Column(perkList).Pad(0, 0, 16, 0))
                            .Pad(16, 16, 4, 16)
                            .Width(MenuLook.SideWidth + 120),
                        DeskProps.Area(computerScreen.At(0, 30), DeskProps.Pencil(12).At(250, -320))
                    )
                    .Gap(24),
                progress,
                lockNote.Grow(),
                perkButton,
                nextButton = MenuLook.NextButton(OnNext)
            )
            .With(this);

    // The list of perks takes the place of the map.
    public override void ShowPerkList()
    {
        base.ShowPerkList();
        if (perkPopup.Exists())
            perkPopup.parentRectTransform.Width(984).MaxHeight(792);
    }

    protected override void MakeRoom(float room) => computerScreen.Opacity = 1 - room;

    /// <summary>Whether a stage can be played. The others show "No Intel" as their description.</summary>
    public static bool gauntletAvailableInCampaign(MapSelectButton3d button) =>
        !button.padlock.Active && !button.description.Active;

    /// <summary>
    /// A campaignID of null also counts as different, so a campaign entered after standalone games
    /// is new. Once CreateButtons has stored the guid, the same campaign gives false.
    /// </summary>
    public bool IsNewCampaign() => ActiveCampaign != null && ActiveCampaign.guid != campaignID;

    /// <summary>
    /// An external claim takes the wheel away from the list by removing its handler. Ending the
    /// claim puts ScrollWheel back.
    /// </summary>
    public override void ScrollPriorityClaim(bool external) => scrollBundle.onScroll = external ? null : ScrollWheel;

    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward)
    {
        base.OnWillBecomeVisible(previous, forward);
        ScrollPriorityClaim(external: false);
        perkList.Node.Active = ActiveCampaign != null;
        foreach (var map in UnlockManager.GetStandaloneMapUnlocks())
            Unlock(map.unlockable_ident, "Congratulations, you have unlocked the {0} map.", map.region_name);

        var minimap = mainMenu.menuCampaignMinimap;
        minimap.ShowOn(computerScreen);
        minimap.Show(ActiveCampaign != null);
        // Has to precede ReloadEntries, which selects a stage on this minimap through SelectStage.
        // On the way back the minimap is not configured again.
        if (forward && ActiveCampaign is { } campaign)
            minimap.ConfigureWithCampaign(campaign);
        ReloadEntries(forward);
        if (forward && ActiveCampaign != null)
            computerScreen.ShowMinimap(minimap.rt);
        progress.Show(mainMenu, "Map Progress Unlock", UnlockManager.MapProgressUnlock(), Launcher.All.Length);
    }

    public override void OnDidBecomeVisible(MenuScreen? previous, bool forward)
    {
        scrollBundle.OnDidBecomeVisible();
        ScrollTo(currentIndex);
    }

    public override void OnWillBecomeHidden(MenuScreen? next, bool forward)
    {
        base.OnWillBecomeHidden(next, forward);
        scrollBundle.OnWillBecomeHidden();
        // Going forward leaves the map on the sheet for when the player comes back.
        if (!forward)
            computerScreen.Clear();
    }

    /// <summary>
    /// Outside a campaign the previous screen makes no difference. In a campaign, the perk and
    /// difficulty screens have timelines of their own.
    /// </summary>
    public override Timeline? GetForwardDirector(MenuScreen previous) =>
        ActiveCampaign == null ? forwardDirector
        : previous == mainMenu.perk ? campaignForwardDirectorPerks
        : previous == mainMenu.difficultySelect ? campaignForwardDirectorDifficulty
        : forwardDirector;

    public override Timeline? GetBackwardDirector(MenuScreen next) =>
        ActiveCampaign != null && next != mainMenu.load && next != mainMenu.loadCampaign
            ? campaignBackwardDirector
            : backDirector;

    public void PreSelect(Launcher launcher)
    {
        SelectMap(launcher);
        // IndexOf gives -1 for a launcher that is not in Launcher.All. It has been selected above,
        // but there is nothing to scroll to. The same goes for an index past the last button, such
        // as 5 with three buttons.
        if (Array.IndexOf(Launcher.All, launcher) is >= 0 and var index && index < buttons.Count)
            ScrollTo(index);
    }

    public void ScrollWheel(int direction) => ScrollTo(currentIndex + direction);

    public void ScrollTo(int index)
    {
        if (buttons.Count == 0)
            return;
        // Wrap brings the index back into the list, so that a step past either end still leads to
        // an entry.
        currentIndex = Wrap(index, buttons.Count);
        var entry = buttons[currentIndex];
        entry.toggle.IsOn = true;
        scrollRect.Reveal(entry.toggle);
    }

    public void SelectMap(Launcher launcher)
    {
        if (ActiveCampaign is { } campaign)
        {
            SelectStage(campaign, launcher);
            ShowLock(nextButton, !gauntletAvailableInCampaign(buttons[currentIndex]), howToUnlock: "");
        }
        else
        {
            computerScreen.Show(launcher, launcher.preview_image_computer, IsAvailable(launcher));
            // Replaces just the region, so the other choices in the launch record survive a change
            // of map. SelectStage creates a new record instead.
            Launch.meta = launcher;
            ShowLock(nextButton, !IsAvailable(launcher), HowToUnlockMap, Launcher.All.Count(IsAvailable) == 1);
        }
        if (perkPopup.Exists())
            perkPopup.ReloadGUI();
        computerScreen.ShowTitle(launcher, ActiveCampaign?.gauntlet?.gauntletName ?? "");
    }

    public void DoubleClickSelect()
    {
        ScrollTo(currentIndex);
        OnNext();
    }

    public void OnNext()
    {
        // A locked entry can be selected, and a double click gets here without the next button, so
        // the lock is tested again. A campaign reads it from the stage's button, a standalone game
        // from the UnlockManager.
        if (ActiveCampaign != null && !gauntletAvailableInCampaign(buttons[currentIndex]))
        {
            mainMenu.errorBox.Enqueue(Locale.Text("map locked - gather more intel by playing other maps"), 1.7f);
            return;
        }
        if (ActiveCampaign == null && !IsAvailable(Launch.meta))
        {
            Ask.Tell("Map Locked", HowToUnlockMap);
            return;
        }

        // Cheats that were chosen for another region are not allowed in one that has never been won.
        if (Launch.meta.gamesWon < 1)
            Launch.cheats.Clear();
        ClosePerkPopup();
        mainMenu.GoOnTo(DoZOR3d.Step.Governor);
    }

    protected override void EachFrame()
    {
        base.EachFrame();
        scrollBundle.Update();
    }

    static bool IsAvailable(Launcher map) => UnlockManager.IsAvailable(map.unlockable_ident);

    void SelectStage(Campaign campaign, Launcher map)
    {
        // For a stage that cannot be played, this method leaves the launch record and the minimap
        // as they were. OnNext refuses to go on from such a stage.
        if (!gauntletAvailableInCampaign(buttons[currentIndex]))
        {
            perkList.Hide();
            return;
        }
        perkList.Show();
        // First throws if no gauntlet of the campaign uses this map, and takes the earliest if
        // several do.
        var stage = campaign.gauntlets.First(gauntlet => gauntlet.launcher == map);
        campaign.SelectGauntlet(stage);
        // Comes before UpdateGauntlet, which is given the menu that holds this record.
        mainMenu.launcher = campaign.CreateLaunchData(stage);
        perkList.UpdateGauntlet(stage, mainMenu);
        mainMenu.menuCampaignMinimap.SelectGauntlet(stage, campaign);
    }

    void ReloadEntries(bool forward)
    {
        var stages = ActiveCampaign?.GetPlayableGauntlets();
        // Keeps the order of stages, so that maps[i] and stages[i] belong to the same button.
        var maps = stages?.Select(stage => stage.launcher).ToArray() ?? Launcher.All;
        // Without this, leaving a campaign that has as many stages as there are regions would keep
        // the campaign's buttons.
        bool hasLeftCampaign = campaignID != null && ActiveCampaign == null;
        // Has to be worked out before CreateButtons, which updates campaignID and buttons and so
        // would turn these conditions false. The loop below still needs the answer for the perk
        // icons.
        bool isRebuilt = IsNewCampaign() || hasLeftCampaign || buttons.Count != maps.Length;
        if (isRebuilt)
            CreateButtons(maps, forward);
        for (int i = 0; i < maps.Length; i++)
            if (stages != null)
                buttons[i]
                    .InitWithLaunchDataCampaign(
                        stages[i].campaign,
                        stages[i],
                        isAvailable: true,
                        newPerkIcons: isRebuilt
                    );
            else
                buttons[i].InitWithLaunchData(maps[i], IsAvailable(maps[i]), Launch.isSpeedrun);

        // After a rebuild on the way back, the old index may be too high: 6 in a list of 4 becomes
        // 0. An empty list also ends up here, and the return below keeps it from being indexed.
        if (currentIndex < 0 || currentIndex >= maps.Length)
        {
            Log.Warning("currentIndex is out-of-bounds. Reset it to 0.");
            currentIndex = 0;
        }
        if (maps.Length == 0)
            return;
        SelectMap(maps[currentIndex]);
        // SelectMap has already run, so the toggle is set silently. Its handler would play the
        // click and select the map a second time.
        buttons[currentIndex].toggle.SetWithoutNotify(true);
    }

    void CreateButtons(Launcher[] maps, bool forward)
    {
        scrollRect.DestroyChildren();
        buttons.Clear();
        campaignID = ActiveCampaign?.guid;
        var group = new ToggleGroup();
        // The count is read before the new button is added, so it equals the position that the
        // button will get: 0, 1, 2 and so on.
        foreach (var map in maps)
            AddButton(map, buttons.Count, group);
        if (forward)
            currentIndex = 0;
    }

    void AddButton(Launcher map, int index, ToggleGroup group)
    {
        var button = scrollRect.Add(new MapSelectButton3d(group));
        buttons.Add(button);
        button.toggle.OnDoubleClick(DoubleClickSelect).Changed += isOn =>
        {
            // An entry that is switched off reports a change too, but must not select itself
            // again.
            if (!isOn)
                return;
            currentIndex = index;
            SoundController.Click();
            SelectMap(map);
            scrollRect.Reveal(button.toggle);
        };
    }
}
