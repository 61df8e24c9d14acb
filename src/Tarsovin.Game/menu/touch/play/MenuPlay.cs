/*
 * Starts or resumes games from the play page. A tap on a tile prepares mainMenu, mainly its launch
 * record, active campaign and background, and then opens the next page. The main game, the
 * challenge and the scenarios first pass through QuickSaveCheck, which may ask about the existing
 * save; the campaign has its own file and skips that. Loading reads the quick save, finds its
 * scenario if it has one, and ends in the preloader. Each time the page appears,
 * OnWillBecomeVisible clears what an earlier choice left behind.
 */
namespace vantor.menu;

/// <summary>The page with all kinds of games, and with the buttons that load the quick save or a campaign.</summary>
public partial class MenuPlay : MenuScreen2d
{
    /// <summary>
    /// The comparison in HasSummary is strict: version 16 has no summary, version 17 has one.
    /// </summary>
    const int LastVersionWithoutSummary = 16;

    readonly (Button mode, Widget mark)[] advancedModes;

    /// <summary>Whether the saved game starts with a summary.</summary>
    public static bool HasSummary(LoadContext context) => (int)context.version > LastVersionWithoutSummary;

    /// <summary>
    /// Clearing the active campaign makes GoCampaign read it from its save again, and not go on
    /// with the object in memory.
    /// </summary>
    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward)
    {
        ReloadGUI();
        Launch.scenario = null;
        mainMenu.activeCampaign = null;
        mainMenu.SetBackground(DoZOR2d.DEFAULT_BACKGROUND_INDEX);
    }

    public override void OnDidBecomeVisible(MenuScreen? previous, bool forward)
    {
        // Asks at most once, and not at all after a completed tutorial. The flag is saved before
        // the popup opens, so closing the game while it is up does not bring it back.
        if (settings.askedToPlayTutorial || settings.progress.completedTutorialModes.NumItems > 0)
            return;
        settings.askedToPlayTutorial = true;
        settings.Save();
        mainMenu.PopupPlayerStruggles();
    }

    /// <summary>
    /// Until the first win, the buttons for experienced players are faded, but they work. Without a saved game, the
    /// load button is faded, and a tap on it only says that there is none.
    /// </summary>
    public void ReloadGUI()
    {
        foreach (var (mode, mark) in advancedModes)
        {
            TouchLook.Fade(mode, App.IsNewPlayer ? 0.5f : 1);
            mark.MoveToFront();
            mark.Active = App.IsNewPlayer;
        }
        startHere.Active = App.IsNewPlayer;
        loadButton.Opacity = App.HasSavedGame(Constants.QuickSaveFilename) ? 1 : 0.5f;
        campaignDifficulty.Show(settings.progress.highestDifficultyCampaign);
        // Resuming needs both the quick save and the campaign file; with only one of them the
        // button is hidden.
        loadCampaignButton.Active = CampaignQuickSave.Exists && Campaign.HasSavedGame(Constants.CampaignFilename);
    }

    /// <summary>
    /// Asks before starting a new game, because its first save overwrites the saved game. If there is none, continues
    /// at once and returns null.
    /// </summary>
    public static MenuPopup? QuickSaveCheck(string fileName, Action onContinue, Action onLoad)
    {
        if (!App.HasSavedGame(fileName))
        {
            onContinue();
            return null;
        }
        return Ask.Choose(
            "Start New Game?",
            "You have an existing save game. Starting a new game will overwrite your save. Would you like to start a new game or load a previous save?",
            ("New Game", onContinue),
            ("Load", onLoad)
        );
    }

    public void QuickSaveCheck(Action onContinue) =>
        QuickSaveCheck(Constants.QuickSaveFilename, onContinue, GoLoadGame);

    public void GoPlay() => SetUpStandardGame(mainMenu.mapSelect);

    /// <summary>
    /// Starts with a new launch record, so that nothing remains of a scenario that the player has cancelled.
    /// </summary>
    public void SetUpStandardGame(MenuMapBase maps)
    {
        // These resets come before the question, so they happen even if the player then chooses
        // Load; LoadGame replaces the launch record again.
        mainMenu.activeCampaign = null;
        mainMenu.launcher = new LaunchData(Launcher.FloodPlains);
        mainMenu.menuCampaignMinimap.Show(false);
        SoundController.Click();
        QuickSaveCheck(() => mainMenu.GoForwardWithSound(maps));
    }

    public void GoCampaign()
    {
        SoundController.Click();
        DoZOR.WarnAboutUntranslatedCampaign();
        mainMenu.launcher = new LaunchData(Launcher.FloodPlains);
        mainMenu.SetBackground(DoZOR2d.CAMPAIGN_BACKGROUND_INDEX);
        // Reads the file only if no campaign is active. If there is still none, a new one begins;
        // otherwise a campaign quick save decides where it resumes.
        mainMenu.activeCampaign ??= Campaign.LoadFromSave(Constants.CampaignFilename);
        if (ActiveCampaign == null)
            BeginCampaign();
        else
            LaunchCampaign(CampaignQuickSave.Exists);
    }

    /// <summary>
    /// A finished campaign goes to its end page whatever quicksave says. Otherwise true opens the
    /// overview and false the next choice; with no campaign it only logs and stays.
    /// </summary>
    public void LaunchCampaign(bool quicksave)
    {
        if (ActiveCampaign is not { } current)
            Log.Error("Tried to lauch a campaign with a null campaign");
        else if (current.IsOver)
            mainMenu.GoForwardWithSound(mainMenu.campaignEnd);
        else
            mainMenu.GoForwardWithSound(quicksave ? mainMenu.campaignOverview : mainMenu.NextCampaignChoice(current));
    }

    public void GoChallenge()
    {
        SoundController.Click();
        mainMenu.SetBackground(DoZOR2d.CHALLENGE_BACKGROUND_INDEX);
        QuickSaveCheck(StartChallengeUX);
    }

    public void StartChallengeUX()
    {
        // If an earlier request was cancelled, its handlers are still registered.
        UnsubscribeChallengeManagerCallbacks();
        // Both handlers are registered before the request, so that an answer that comes at once is
        // not missed.
        mainMenu.challengeManager.onChallengeDataCreated += OnChallengeCreated;
        mainMenu.challengeManager.onChallengeDataRetrievalFailed += OnChallengeRetrievalFailed;
        mainMenu.challengeManager.GetLatestChallengeData(0);
    }

    public void GoScenarios() => QuickSaveCheck(GoScenariosMenu);

    public void GoScenariosMenu()
    {
        mainMenu.SetBackground(DoZOR2d.SCENARIOS_BACKGROUND_INDEX);
        mainMenu.GoForwardWithSound(mainMenu.menuScenarios);
    }

    public void GoLoadGame()
    {
        SoundController.Click();
        if (!App.HasSavedGame(Constants.QuickSaveFilename))
        {
            Ask.Tell("No saved game", "There is no saved game available for starting.");
            return;
        }
        LoadOrReportDamage(() =>
        {
            Analytics.Kibana("gameloaded");
            var context = SavedGames.Open(Constants.QuickSaveFilename);
            // The version test must come first: SaveMeta is made only for saves that start with a
            // summary. A save without one is loaded with no scenario.
            if (HasSummary(context) && new SaveMeta(context) is { isScenario: true } meta)
                SavedScenario.Load(meta, scenario => LoadGame(context, scenario));
            else
                LoadGame(context, null);
        });
    }

    /// <summary>
    /// Has its own guard because SavedScenario.Load gets it in a callback, which may run after the
    /// guard in GoLoadGame has ended. When nested, the inner guard catches first, so there is only
    /// one message.
    /// </summary>
    public void LoadGame(LoadContext context, Scenario? scenario) =>
        LoadOrReportDamage(() =>
        {
            mainMenu.launcher = new LaunchData(context, null, scenario);
            mainMenu.GoForward(mainMenu.preloader);
        });

    static void LoadOrReportDamage(Action load)
    {
        try
        {
            load();
        }
        catch (Exception exception)
        {
            Log.Exception(exception, "Unable to load save game: {0}", exception.Message);
            Ask.Tell("Error", "Unable to load your saved game. The save file is corrupted.");
        }
    }

    void BeginCampaign()
    {
        // Reached only when no campaign could be loaded, so a file that exists here is reported as
        // damaged before a new campaign takes its name.
        if (Campaign.HasSavedGame(Constants.CampaignFilename))
            Campaign.ShowCorruptionError(mainMenu, canDelete: false);
        mainMenu.activeCampaign = new Campaign(Constants.CampaignFilename, Launch.difficulty);
        mainMenu.pickName.ignoredByBackButton = false;
        mainMenu.GoForwardWithSound(mainMenu.pickName);
    }

    void OnChallengeCreated()
    {
        UnsubscribeChallengeManagerCallbacks();
        mainMenu.challengeManager.DismissChallengeNotification();
        mainMenu.GoForwardWithSound(mainMenu.challengeDifficultySelectScreen);
    }

    void OnChallengeRetrievalFailed()
    {
        UnsubscribeChallengeManagerCallbacks();
        EngineLog.Error("Challenges could not be retrieved");
    }

    /// <summary>
    /// Removing a handler that is not registered does nothing, so this can run before the first
    /// request as well as after either outcome.
    /// </summary>
    void UnsubscribeChallengeManagerCallbacks()
    {
        mainMenu.challengeManager.onChallengeDataCreated -= OnChallengeCreated;
        mainMenu.challengeManager.onChallengeDataRetrievalFailed -= OnChallengeRetrievalFailed;
    }
}
