/*
 * Offers the kinds of single-player games and prepares the menu's shared state for the chosen one.
 * The main game and the speed run go through PrepareNewGame to the choice of the map. The campaign
 * button loads the saved campaign, updates the unlock setting and then refuses, asks for
 * confirmation or calls StartCampaign. StartCampaign continues an existing campaign or creates one
 * and lets the player name it. Each visit to this page drops the active campaign, so GoCampaign
 * has to load it again.
 */
namespace vantor.menu;

/// <summary>The page with all kinds of single-player games. Each starts with a new launch record.</summary>
public class MenuSinglePlayer3d : MenuScreen3d
{
    /// <summary>
    /// Has the same place on the Campaign button as the padlock. OnWillBecomeVisible makes the
    /// result available just when the padlock is hidden.
    /// </summary>
    public readonly BestResult campaignDifficultyShields = new BestResult().Anchor(Anchor.Right, 60, 0);
    public readonly Image campaignPadlock = Theme.Icon(MaterialIconKind.Lock).Muted().Anchor(Anchor.Right, 60, 0);

    readonly Widget startWithTutorial = FirstSteps.Mark().Anchor(Anchor.Right, 60);
    readonly Widget startWithMainGame = FirstSteps.Mark().Anchor(Anchor.Right, 60);

    public MenuSinglePlayer3d(DoZOR3d mainMenu)
        : base(mainMenu) =>
        MenuLook
            .ButtonPage(
                "Single Player",
                OnBack,
                Theme
                    .MenuButton(
                        MaterialIconKind.MapMarkerRadius,
                        "Main Game",
                        "Choose a region and bring it to peace",
                        OnMainGame
                    )
                    .Containing(startWithMainGame),
                Theme.MenuButton(
                    MaterialIconKind.TimerOutline,
                    "Speed Run",
                    "Stabilise a region in as few turns as you can",
                    GoSpeedrun
                ),
                Theme
                    .MenuButton(
                        MaterialIconKind.MapMarkerPath,
                        "Campaign",
                        "One operation across several regions",
                        GoCampaign
                    )
                    .Containing(campaignDifficultyShields, campaignPadlock),
                Theme.MenuButton(
                    new ChallengeMenuButton(mainMenu),
                    MaterialIconKind.CalendarStar,
                    "Weekly Challenge",
                    "The same game for everyone, new each week"
                ),
                Theme.MenuButton(
                    MaterialIconKind.ScriptText,
                    "Scenarios",
                    "Games with rules of their own",
                    GoScenarios
                ),
                Theme.Divider().Margin(0, 8),
                Theme
                    .MenuButton(MaterialIconKind.School, "Tutorial", "Learn by playing, one step at a time", OnTutorial)
                    .Containing(startWithTutorial),
                Theme.MenuButton(MaterialIconKind.BookOpenPageVariant, "Manual", "How it all works", OnManual)
            )
            .With(this);

    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward)
    {
        mainMenu.activeCampaign = null;
        FirstSteps.Show(startWithTutorial, startWithMainGame);
        // Only looks at whether the campaign has been earned. The setting itself is written when
        // the player clicks the Campaign button.
        campaignPadlock.Active = !settings.campaignUnlocked && !HasEarnedCampaign();
        campaignDifficultyShields.Show(
            isAvailable: !campaignPadlock.Active,
            settings.progress.highestDifficultyCampaign
        );
    }

    /// <summary>Discards the settings of the game that was being prepared.</summary>
    public void PrepareNewGame(bool isSpeedrun = false)
    {
        mainMenu.activeCampaign = null;
        mainMenu.menuCampaignMinimap.Show(false);
        // The region is a starting value, which the map screen replaces as soon as it selects an
        // entry.
        mainMenu.launcher = new LaunchData(Launcher.FloodPlains) { isSpeedrun = isSpeedrun };
        mainMenu.staffSelect.ForceWipePolaroids();
    }

    public void OnMainGame()
    {
        PrepareNewGame();
        mainMenu.GoForwardWithSound(mainMenu.mapSelect);
    }

    public void GoSpeedrun()
    {
        PrepareNewGame(isSpeedrun: true);
        mainMenu.GoForwardWithSound(mainMenu.mapSelect);
    }

    public void GoScenarios() => mainMenu.GoForwardWithSound(mainMenu.MenuScenariosBrowser);

    public void OnTutorial() => mainMenu.GoForwardWithSound(mainMenu.tutorialSelect);

    public void OnManual() => mainMenu.GoForwardWithSound(mainMenu.manual);

    public void GoCampaign()
    {
        DoZOR.WarnAboutUntranslatedCampaign();
        mainMenu.menuCampaignMinimap.Show(true);
        // Comes before the unlocking, because a loaded campaign is one of the things that count as
        // having earned it.
        LoadCampaign();
        // The setting tested below may change in this call, so a player who has just qualified
        // gets in with the same click.
        UnlockCampaignIfEarned();

        // Despite its name, firstTimeCampaign is true once the player has confirmed the introduction below.
        if (!settings.campaignUnlocked)
            Ask.Tell(
                "Campaign",
                "This is a large-scale, sophisticated operation across multiple regions. Complete a Main Game map on any difficulty to proceed.",
                "Back"
            );
        else if (ActiveCampaign != null || settings.firstTimeCampaign)
            StartCampaign();
        else
            Ask.Choose(
                "Create Campaign",
                "This is a large-scale, sophisticated operation across multiple regions. Good Luck!",
                ("Back", null),
                ("Continue", StartFirstCampaign)
            );
    }

    public void StartCampaign()
    {
        // Replaced in both cases below, so nothing chosen for an earlier game is carried into the
        // campaign.
        mainMenu.launcher = new LaunchData(Launcher.FloodPlains);
        mainMenu.staffSelect.ForceWipePolaroids();
        if (ActiveCampaign is { } campaign)
        {
            // With a saved game or a completed stage, the player gets the loading screen.
            // Otherwise the campaign itself determines which choice comes next.
            mainMenu.GoForwardWithSound(
                campaign.CampaignHasSaveOrCompletedGauntlet()
                    ? mainMenu.loadCampaign
                    : mainMenu.NextCampaignChoice(campaign)
            );
            return;
        }
        // The difficulty is a first value from the launch record, since the screen for choosing it
        // follows the naming. Going back from the naming screen drops this campaign again.
        mainMenu.activeCampaign = new Campaign(Constants.CampaignFilename, Launch.difficulty);
        // The naming screen clears this flag by itself for standalone games but keeps it in a
        // campaign. Without this line, a flag left by an earlier campaign would make the back
        // button skip the naming of the new one.
        mainMenu.nameSelect.ignoredByBackButton = false;
        mainMenu.GoForwardWithSound(mainMenu.nameSelect);
    }

    void StartFirstCampaign()
    {
        // Saved before the campaign starts, so the introduction is not asked for again. Choosing
        // Back there leaves the flag as it was, and the question returns next time.
        settings.firstTimeCampaign = true;
        settings.Save();
        StartCampaign();
    }

    void LoadCampaign()
    {
        // Reads the save just when no campaign is active, so one that is already in memory is not
        // replaced.
        mainMenu.activeCampaign ??= Campaign.LoadFromSave(Constants.CampaignFilename);
        // No campaign and no save simply means that none has been started. A save that gives no
        // campaign is reported as corrupt.
        if (ActiveCampaign != null || !Campaign.HasSavedGame(Constants.CampaignFilename))
            return;
        Log.Error("Campaign corruption when entering campaign flow");
        Campaign.ShowCorruptionError(mainMenu, canDelete: false);
    }

    void UnlockCampaignIfEarned()
    {
        // Once the setting is true it is not computed again, so this method never takes the unlock
        // back.
        if (settings.campaignUnlocked)
            return;
        settings.campaignUnlocked = HasEarnedCampaign();
        settings.Save();
    }

    /// <summary>
    /// One of these signs is enough: the confirmed introduction, an active campaign, a saved one,
    /// or a region completed on Casual or higher.
    /// </summary>
    bool HasEarnedCampaign() =>
        settings.firstTimeCampaign
        || ActiveCampaign != null
        || Campaign.HasSavedGame(Constants.CampaignFilename)
        || Launcher.All.Any(map => map.highestCompletedDifficulty >= Difficulty.Casual);
}
