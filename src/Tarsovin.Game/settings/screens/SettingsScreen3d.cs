/*
 * Moves the desktop pause window between its cards and fits its buttons to the game that is
 * running. WhenCreated connects the panels' ways back to GoMainMenu and hooks the fader. At each
 * opening OnWillShow sets up the buttons and returns to the main menu. The Go methods prepare a
 * panel first and then switch to its card, so that it is up to date when it appears.
 */
namespace vantor.ui;

/// <summary>The desktop's pause window. It also contains the settings, the saved games and the manual.</summary>
public partial class SettingsScreen3d : SettingsScreen
{
    public void GoSettings()
    {
        SoundController.Click();
        settingsPanel.OnWillShow();
        layout.Switch("settings");
    }

    public void GoMainMenu()
    {
        // A game saved since the window opened can make loading possible, so the button is enabled
        // on the way back. ConfigureButtons sets its full state at the next opening.
        if (SavedGames.HasAnyToLoad())
            loadGameButton.Interactable = true;
        layout.Switch("mainmenu");
    }

    public void GoSave()
    {
        SoundController.Click();
        // The click is heard even when saving is not allowed, but the menu stays where it is.
        if (!world.IsSavingAllowed())
            return;
        loadSavePanel.OnWillShowToSave(world);
        layout.Switch("save");
    }

    public void GoLoad()
    {
        SoundController.Click();
        loadSavePanel.OnWillShowToLoad();
        layout.Switch("save");
    }

    public void GoManual()
    {
        SoundController.Click();
        manualPanel.OnWillBecomeVisible();
        layout.Switch("manual");
    }

    public override bool GetOptionsOpen() => settingsPanel.Node.IsLive;

    public void CloseWithPopup() => settingsPanel.OnBack();

    /// <summary>Does nothing, because MatchReferee ends a match.</summary>
    public void KillMultilplayer() { }

    /// <summary>
    /// Gives a panel that is still running its own way back, so that its callback is not skipped.
    /// </summary>
    public override void CloseActions()
    {
        if (settingsPanel.IsRunning)
            settingsPanel.OnBack();
        if (loadSavePanel.IsRunning)
            loadSavePanel.OnBack();
    }

    public override void DoQuitAndSave()
    {
        SoundController.Click();
        // Read before Leave, so that the callback uses the state at the click. A campaign that
        // cannot be saved then does not reopen the campaign screen.
        bool canBeSaved = world.IsSavingAllowed();
        world.Leave(() => Exit(reopensCampaign: canBeSaved));
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        layout.Switch("mainmenu");
        settingsPanel.WillShowFirstTime();
        // World settings are applied on the way back to the menu, not by this class at each
        // change.
        settingsPanel.onBack = () =>
        {
            world.ApplyWorldSettings();
            GoMainMenu();
        };
        loadSavePanel.backaction = GoMainMenu;
        SetOptions(
            autopause: true,
            hideui: true,
            autoZoomOut: true,
            disableCameraInteraction: true,
            hideWorld: false,
            disableCamera: false
        );
        fader.OnWillShow += _ => OnWillShow();
        // OnWillShow switches this root on for as long as the window is open; afterwards it
        // follows whether the view hides the world.
        fader.OnDidHide += _ => world.meta.root.Active = !gameView.IsWorldHidden;
    }

    void OnWillShow()
    {
        world.meta.root.Active = true;
        ConfigureButtons(world.launchdata);
        layout.Switch("mainmenu");
    }

    void ConfigureButtons(LaunchData launch)
    {
        var (isUnderWay, isSolo) = (world.IsSavingAllowed(), !launch.isMultiplayer);
        // A solo challenge fails this test, yet its Save button is shown, unusable, with a tooltip
        // that gives the reason. A campaign shows neither Save nor Load, and a multiplayer match
        // offers only Forfeit besides Resume and Settings.
        bool hasNamedSaves = isSolo && !launch.isCampaign && !launch.isChallenge;
        bool canForfeit = launch.isCampaign || launch.isMultiplayer;

        Offer(
            saveGameButton,
            shown: hasNamedSaves || (isSolo && launch.isChallenge),
            usable: hasNamedSaves && isUnderWay
        );
        // Null once the headquarters exists, which clears the tooltips left from an earlier
        // opening.
        string? placeFirst = world.nexus.Exists() ? null : Locale.T("Place your headquarters first");
        saveGameButton.Tooltip = launch.isChallenge ? "This game mode cannot be saved" : placeFirst;
        Offer(loadGameButton, shown: hasNamedSaves, usable: SavedGames.HasAnyToLoad());
        Offer(restartGameButton, shown: isSolo && !launch.isCampaign, usable: !Tutorial.IsActive);
        Offer(helpButton, shown: isSolo, usable: true);
        Offer(quitButton, shown: isSolo, usable: true);
        Offer(forfeitButton, shown: canForfeit && !Tutorial.IsActive, usable: isUnderWay);
        forfeitButton.Tooltip = placeFirst;
        title.English = isSolo ? "Paused" : "Match in Progress";
        quitButton.Label.English = launch.isCampaign ? "Save and Quit" : "Quit";
        // Missing metadata does not match the pattern, so campaigns without it read "Forfeit", as
        // cooperative matches do.
        forfeitButton.Label.English = launch.multiplayerMetadata is { isCoop: false } ? "Concede" : "Forfeit";
    }

    /// <summary>
    /// A hidden button is made unusable too, whatever the caller passes as usable.
    /// </summary>
    static void Offer(Button button, bool shown, bool usable) =>
        (button.Active, button.Interactable) = (shown, shown && usable);
}
