using System.Collections;

namespace vantor.menu;

/// <summary>
/// Base class of both front ends' menus. It has the history of screens and the settings of the next game.
/// </summary>
public abstract partial class DoZOR : Component, IScenarioLauncher
{
    const float SecondsBetweenConnections = 10;

    /// <summary>The first screen is the root, and the last one is visible.</summary>
    public readonly LinkedList<MenuScreen> stack = [];

    /// <summary>The launch record of the next game. It is not a <see cref="Launcher"/>, which is a map.</summary>
    public LaunchData launcher = new(Launcher.FloodPlains);

    /// <summary>The first words of random operation names. The second ones are <see cref="rightWords"/>.</summary>
    public readonly List<string> leftWords = [];
    public readonly List<string> rightWords = [];
    public Campaign? activeCampaign;
    public readonly AchievementController achievements;
    public readonly MenuCampaignMinimap menuCampaignMinimap = new();

    static DoZOR() => FoundationServices.SetupOnce<DovrexFoundationServices>();

    protected DoZOR() => achievements = new AchievementController { mainMenu = this, Node = { Active = false } };

    public abstract MenuPerkScreen perk { get; }
    public abstract MenuCampaignEnd campaignEnd { get; }
    public abstract MenuChallengeDifficultySelect challengeDifficultySelectScreen { get; }
    public abstract MenuChallengeOverview challengeOverviewScreen { get; }

    public ChallengeManager challengeManager
    {
        get => field ?? throw Unset.Link();
        private set;
    }

    public MenuScreen Top => stack.Last?.Value ?? throw Unset.Link();

    public abstract void GoForward(MenuScreen? next);

    public abstract void GoBackward();

    public virtual void GoNextScenarioScreen() { }

    public virtual MenuScreen? GetScenarioRootScreen() => stack.First?.Value;

    public void GoForwardWithSound(MenuScreen? next)
    {
        SoundController.Click();
        GoForward(next);
    }

    public virtual void GoBackwardWithSound()
    {
        if (!Top.allowBack)
            return;
        SoundController.Clack();
        GoBackward();
    }

    public bool CanGoBack() => stack.Count > 1;

    public void GoBackToRoot()
    {
        if (!CanGoBack() || !Top.allowBack)
            return;
        ForgetHistory();
        GoBackward();
    }

    /// <summary>Removes all screens between the root and the current one from the history.</summary>
    public void ForgetHistory()
    {
        var shown = Pop();
        while (stack.Count > 1)
            MoveOffScreen(Pop());
        stack.AddLast(shown);
    }

    /// <summary>
    /// Returns to <paramref name="target"/> in the history, or adds it after the first screen. Hides the current
    /// screen, but shows no other one, because the caller does so next. Does nothing if the first screen is open.
    /// </summary>
    public void UnravelStack(MenuScreen? target)
    {
        if (!CanGoBack())
            return;
        var (leaving, first) = (Top, stack.First());
        leaving.OnWillBecomeHidden(first, forward: false);
        leaving.Node.Active = false;
        leaving.OnDidBecomeHidden(first, forward: false);
        while (stack.Count > 1 && Top != target)
            Pop();
        if (Top != target && target != null)
            stack.AddLast(target);
    }

    public virtual void LaunchScenario(Scenario scenario)
    {
        activeCampaign = null;
        launcher = new LaunchData(scenario);
        UnravelStack(GetScenarioRootScreen());
        GoNextScenarioScreen();
    }

    public void StartGameWithLauncher() => StartGameWithLauncher(launcher);

    /// <summary>
    /// Starts a new or a loaded game. If some of the scenario's scripts have to be left out, tells the player first.
    /// </summary>
    public static void StartGameWithLauncher(LaunchData launchData)
    {
        Log.Info("Starting a game with given LaunchData.");
        CrashMetadata.Describe(launchData);
        if (launchData is { isCustomScenario: true, scenario: var scenario } && scenario.HasUnsignedScripts())
            MenuPopup.Show(
                Locale.Text("Warning"),
                Locale.Text(
                    "Events or decisions of this scenario were changed after its last check, so they are left out. If it is yours, check it again: docs/scenarios.md shows how."
                ),
                closeAction: _ => App.StartGame(launchData)
            );
        else
            App.StartGame(launchData);
    }

    public void ShowDifficultFeaturePopup(Action onContinue) =>
        MenuPopup.Show(
            Node,
            Locale.Text("First time playing?"),
            Locale.Text(
                "This is for experienced players. We recommend beating at least one region in Main Game before trying this game mode."
            ),
            Locale.Text("Back"),
            Locale.Text("Continue"),
            null,
            _ => onContinue()
        );

    public static void WarnAboutUntranslatedCampaign()
    {
        var settings = App.sharedSettings;
        bool isTranslated = Locale.Text("Campaign") != "Campaign";
        if (!Locale.CurrentLanguage.rightToLeft || isTranslated || settings.campaignShownR2LPopup)
            return;
        Ask.Tell(Locale.CurrentLanguage.ReadableName, "Sorry - we haven't translated this yet.", "Continue anyway");
        settings.campaignShownR2LPopup = true;
        settings.Save();
    }

    /// <summary>Called just before a screen is shown by going forward.</summary>
    protected void PrepareToShow(MenuScreen target, MenuScreen previous)
    {
        if (target.LeadsBackToRoot)
            ForgetHistory();
        target.OnWillBecomeVisible(previous, forward: true);
    }

    protected void ShowRoot(MenuScreen home)
    {
        stack.AddLast(home);
        PlaceAtCentre(home);
        home.isInitialized = home.isOpen = true;
        home.WillShowFirstTime();
        home.OnWillBecomeVisible(null, forward: true);
        home.OnDidBecomeVisible(null, forward: true);
    }

    protected MenuScreen? Redirected(MenuScreen? target)
    {
        if (target == null)
            Log.Warning("Cannot open a screen that this menu does not have.");
        if (target?.GetRedirect(isGoingForward: true, Top) is not { } redirect || redirect == target)
            return target;
        Log.Info("Going forward to {0} instead of {1}", redirect, target);
        return redirect;
    }

    protected MenuScreen Pop()
    {
        var top = Top;
        stack.RemoveLast();
        return top;
    }

    protected override void WhenCreated()
    {
        SoundController.sharedInstance.SFXChannel.SetLevel(Window.UsualEffectsLevel);
        App.ApplyGenericEngineSettings();
        LoadCsvData();
        challengeManager = new ChallengeManager(leftWords, rightWords);
        CrashMetadata.Clear();
        MapMeshes.Forget();
        Application.FreeGround();
    }

    protected override void WhenStarted()
    {
        DownloadComms.sharedInstance.BeginDownload(0);
        StartRoutine(KeepConnectingToHub());
    }

    protected override void WhenDestroyed() => challengeManager.UnsubscribeDownloadListeners();

    // Tries again and again, so that a hub that was not available or has been restarted is found.
    static IEnumerator KeepConnectingToHub()
    {
        while (true)
        {
            SteamManager.Connect();
            yield return Wait.RealSeconds(SecondsBetweenConnections);
        }
    }

    void LoadCsvData()
    {
        using var benchmark = new Benchmark("Loading CSV data.");
        var sheet =
            CSVContainer.CreateFromAsset(Constants.RandomNameData)
            ?? throw new FileNotFoundException("The operation names are missing.", Constants.RandomNameData);
        for (int row = 0; row < sheet.Count; row++)
            foreach (var (column, words) in new[] { ("left_word", leftWords), ("right_word", rightWords) })
            {
                string word = "";
                if (sheet.TryParse(row, column, ref word) && word != "")
                    words.Add(word);
            }
    }
}
