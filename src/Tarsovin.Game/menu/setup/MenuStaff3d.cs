/*
 * Keeps the hired advisers in Launch.staff while the player chooses, and moves them between there
 * and the saved choice of the current mode. On entry, RefreshMode determines the mode and loads
 * its choice, then the slots, hexagons and photographs are filled from it. SaveStaff writes the
 * choice back when the player goes back or presses the next button. RefreshMode has to run before
 * anything that depends on mode, since loading, saving and the visible controls follow from it.
 */
namespace vantor.menu;

/// <summary>
/// The choice of advisers, of whom the player can hire one in each category. Each mode has its own saved choice.
/// </summary>
public partial class MenuStaff3d : WizardScreen3d
{
    public enum Mode
    {
        Normal,
        Campaign,
        Multiplayer,
    }

    public Mode mode;
    public bool fromMultiplayer;

    public bool isMultiplayer => mode == Mode.Multiplayer;

    static IEnumerable<int> Categories => Enumerable.Range(0, Staff.Categories.Length);

    /// <summary>
    /// Launch.staff yields ordinals. OfType drops those for which no adviser is found. The query is
    /// lazy, so it reads the set anew on each enumeration.
    /// </summary>
    IEnumerable<Staff> Hired => Launch.staff.Select(Staff.FindByOrdinal).OfType<Staff>();

    public override void WillShowFirstTime()
    {
        foreach (var category in Categories)
        {
            SetupStaffButton(category);
            SetupStaffHexes(category);
        }
    }

    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward)
    {
        base.OnWillBecomeVisible(previous, forward);
        // Must be set before RefreshMode, which reads it to recognise a lobby.
        fromMultiplayer = IsLobbySetup(previous);
        RefreshMode();
        ShowPerkList();
        foreach (var category in Categories)
            SelectCategory(category, show: false);

        // In multiplayer this screen is part of the lobby setup, so the wizard's progress, step
        // trail and next button are hidden.
        progress.Active = nextButton.Active = Need<MenuLook.StepTrail>().Active = !isMultiplayer;
        progress.Show(mainMenu, "Advisor Progress Unlock", UnlockManager.StaffProgressUnlock(), Staff.Count());
        nextButton.Label.English = mode == Mode.Campaign ? "Start Game" : "Next";
        ReloadGui(reloadHexes: true, reloadButtons: true);
        // A slot keeps its last adviser even after a dismissal or an earlier visit, so exhausted
        // ones are dismissed here, and the second reload below then shows the result.
        foreach (var category in Categories)
            if (buttons[category].current is { } adviser && IsExhausted(adviser))
                HireStaff(category, adviser, hire: false);
        ShowScenarioGovernor();
        ReloadGui(reloadHexes: true, reloadButtons: true);
        ReloadPolaroids();
        ExplainHiring();
    }

    public override void OnWillBecomeHidden(MenuScreen? next, bool forward)
    {
        // Going forward needs no save here, because OnNext has already saved before it navigates.
        if (!forward)
            SaveStaff();
        base.OnWillBecomeHidden(next, forward);
        // Switching the toggles off closes the open row, so the screen starts with no slot open
        // next time.
        foreach (var slot in buttons)
            slot.toggle.IsOn = false;
    }

    public override Timeline? GetForwardDirector(MenuScreen previous) =>
        IsLobbySetup(previous) ? null : forwardDirector;

    /// <summary>
    /// Returning to the multiplayer mode selection also gets no timeline, unlike the forward case,
    /// which tests for the two lobby screens alone.
    /// </summary>
    public override Timeline? GetBackwardDirector(MenuScreen next) =>
        IsLobbySetup(next) || next == mainMenu.multiSelectedMode ? null : backDirector;

    public void OnNext()
    {
        ClosePerkPopup();
        SaveStaff();
        // Only a normal game still has to ask for a difficulty. A campaign or a speedrun goes
        // straight to the preloader, and a speedrun is set to Normal difficulty first.
        if (ActiveCampaign == null && !Launch.isSpeedrun)
        {
            mainMenu.GoOnTo(DoZOR3d.Step.Difficulty);
            return;
        }
        if (Launch.isSpeedrun)
            Launch.difficulty = Difficulty.Normal;
        ActiveCampaign?.SyncPlayedPerks();
        GameStart.Count(Launch, isCampaign: ActiveCampaign != null);
        mainMenu.GoForward(mainMenu.preloader);
    }

    public void RefreshMode()
    {
        // Searching for or joining a lobby already counts, before any player is connected. A null
        // network matches neither pattern and gives false.
        bool isInLobby =
            fromMultiplayer
            || mainMenu.multiplayer.network
                is {
                        networkState: SteamNetworkManager.NetworkState.SearchingForLobby
                            or SteamNetworkManager.NetworkState.JoiningLobby
                    }
                    or { connectedPlayers.Count: > 0 };
        var before = mode;
        // An active campaign takes precedence over a lobby, and a lobby counts only once Steam is
        // initialised.
        mode =
            ActiveCampaign != null ? Mode.Campaign
            : SteamManager.Initialized && isInLobby ? Mode.Multiplayer
            : Mode.Normal;
        // Multiplayer clears on every refresh, the other modes only when the mode has changed.
        // This has to precede the assignment below, which brings in the saved choice.
        if (mode != before || isMultiplayer)
            ClearStaffMembers();
        // A campaign without a stored choice falls back to previousStaff, because isMultiplayer is
        // false in campaign mode.
        Launch.staff = new(
            ActiveCampaign?.staffSelected ?? (isMultiplayer ? settings.multiplayerStaff : settings.previousStaff)
        );
        if (mode == Mode.Campaign)
            RemoveTiredStaff();
    }

    public void RemoveTiredStaff()
    {
        // ToList finishes the query first. Hired reads Launch.staff lazily, so removing during the
        // enumeration would change the set that is being walked.
        foreach (var adviser in Hired.Where(IsExhausted).ToList())
            Launch.staff.Remove(adviser);
        SaveStaff();
    }

    public void SaveStaff()
    {
        // The choice goes to one of three places: the campaign, multiplayerStaff or previousStaff.
        // The campaign has its own save and returns early, so the settings are neither changed nor
        // written for it.
        var chosen = new DynBitSet(Launch.staff);
        if (mode == Mode.Campaign)
        {
            ActiveCampaign?.staffSelected = chosen;
            ActiveCampaign?.Save();
            return;
        }
        if (isMultiplayer)
            settings.multiplayerStaff = chosen;
        else
            settings.previousStaff = chosen;
        settings.Save();
        // The opponent is told of each saved choice, but only once both players are present.
        if (isMultiplayer && mainMenu.multiplayer.HasBothPlayers)
            mainMenu.multiplayer.SendOpponentMyStaff();
    }

    public void ForceWipePolaroids()
    {
        foreach (var polaroid in polaroids)
            polaroid.Wipe();
    }

    /// <summary>Shows the photographs of those hired advisers who have none on the desk yet.</summary>
    public void ReloadPolaroids()
    {
        // The slot's current adviser may have been dismissed, so Launch.staff decides whether they
        // are still hired. A photograph whose blend already runs in direction 1 is left alone, so
        // that it does not start again.
        foreach (var (slot, polaroid) in buttons.Zip(polaroids))
            if (slot.current is { } adviser && Launch.staff.Contains(adviser) && polaroid.blend.interpolator.dir != 1)
                polaroid.Show(MenuPictures.PolaroidOf(adviser), adviser.name);
    }

    // Sets the hint, dims the slots of categories in which nobody can be hired, and marks those with a new adviser.
    void ExplainHiring()
    {
        bool hasAnyone = isMultiplayer || Staff.All.Any(adviser => UnlockManager.IsAvailable(adviser.unlockable));
        hint.English = hasAnyone
            ? "Open a slot to hire one advisor of its kind."
            : "You have no Advisors yet, and need none to start.\nEvery region that you win in the Main Game unlocks one.";
        foreach (var (slot, category) in buttons.Zip(Staff.Categories))
        {
            slot.HasCandidates =
                isMultiplayer || category.Any(adviser => UnlockManager.IsAvailable(adviser.unlockable));
            slot.newMark.Active = category.Any(Session.recent_unviewed_staff.Contains);
        }
    }

    /// <summary>
    /// Null gives false, so a visit without a previous screen counts as coming from outside the
    /// lobby.
    /// </summary>
    bool IsLobbySetup(MenuScreen? screen) =>
        screen != null && (screen == mainMenu.multiGameSetup || screen == mainMenu.multiMapSetup);

    void ShowScenarioGovernor()
    {
        // Hidden first, so that a scenario without an overview or with an unknown governor leaves
        // no photograph from an earlier visit. A custom image takes precedence over the governor
        // selection. In the second case an empty or missing custom name gives way to the
        // governor's title.
        centerPolaroid.Active = false;
        if (Launch.scenario?.overview is not { } overview)
            return;
        if (Scenario.IsCustomImage(overview.custom_gov_icon))
        {
            Log.Info("Custom scenario partner icon");
            centerPolaroid.Active = true;
            centerPolaroid.Show("PC/polaroids/T_Polaroid_Governor_Beurocrat_Locked", overview.custom_gov_name);
        }
        else if (Partner.Find(overview.scenario_governor_selection) is { } governor)
        {
            centerPolaroid.Active = true;
            centerPolaroid.Show(
                governor.polaroid,
                overview.custom_gov_name is { Length: > 0 } ownName ? ownName : governor.title
            );
        }
    }
}
