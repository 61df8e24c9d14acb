namespace vantor.ui;

/// <summary>
/// The root of the HUD. It contains every window, and has methods to post news, and to show dialogs and the selection.
/// </summary>
public partial class GameView : Component, ISimulateQ0, IReloadGui, ISimulationSetup, Serializable
{
    const int FrameRatesKept = 30;

    public required Canvas canvas;

    /// <summary>The HUD without its windows.</summary>
    public required Widget mainMapUI;
    public required Animator animator;
    public required ButtonEvents buttonEvents;

    // Figures and buttons

    /// <summary>The number of supporters.</summary>
    public required Label leftText;

    /// <summary>The number of hostile people.</summary>
    public required Label rightText;
    public required Widget stabilityBarRect;
    public required Clock clock;
    public required BottomBar bottomBar;
    public required NewsConsole newsTicker;
    public required PeaceBar peaceButton;
    public required ProgressBarLIP lipBar;
    public required AbilitySystem abilities;
    public required NotificationBox infoBox;

    /// <summary>The panel around <see cref="infoBox"/>.</summary>
    public required Widget infoLine;
    public required Node tutorialSettingsCog;
    public PerkBox? perkBox;
    public ErrorBox? errorBox;
    public Image? alarm;

    // Windows
    public required CommandWindow commandWindow;
    public required RegionWindow region;
    public required WorldOverview worldOverview;
    public required ZoneOverview zoneOverview;
    public required NewsPage newsPage;
    public required DecisionWindow decisionWindow;
    public required EventPopup eventPopup;
    public required SettingsScreen settings;
    public required GameOverWindow gameOverWindow;

    /// <summary>The parent of the tooltips of tokens; null in the touch front end.</summary>
    public Widget? tokenTooltips;

    /// <summary>The uplink window, which exists only in a match.</summary>
    public MultiplayerOverviewWindow? multiplayerOverviewWindow;

    // For developers
    public required DebugWindow debugWindow;
    public required DebugFeatures debugFeatures;
    public required SimpleBars fpsbars;
    public Node[] debugButtons = [];
    public readonly CircularBuffer<float> fpscounter = new(FrameRatesKept);

    // Counters that windows retain while they are shown
    public readonly Counter hideUI = new(0, "hideUI");
    public readonly Counter openWindows = new(0, "open windows");

    public WorldController world
    {
        get => field ??= Scenes.Find<WorldController>(includeInactive: true) ?? throw Unset.Link();
        set;
    }

    public bool HasOpenedDeveloperTools { get; set; }

    public AnimatorHelper helper => field ??= new(animator, animateWhenPaused: true, alwaysActive: true);

    /// <summary>Returns the GameView that contains a component, or else the one that is loaded.</summary>
    public static GameView Of(Component part) =>
        part.GetInParents<GameView>() ?? Scenes.Find<GameView>(includeInactive: true) ?? throw Unset.Link();

    /// <summary>If the entry's turn is -1, it is set to the current one.</summary>
    public void AddNews(NewsEntry entry)
    {
        if (entry.gameturn == -1)
            entry.gameturn = world.simulation.gameturn;
        newsTicker.Add(entry);
        newsPage.Add(entry);
    }

    /// <summary>Returns true only if the dialog opened immediately.</summary>
    public bool ShowDialog(
        string title,
        string body,
        string image,
        ZoneController? zone = null,
        bool allowinteraction = true,
        EventPopup.Category category = EventPopup.Category.Default
    ) => eventPopup.Show(title, body, image, zone, allowinteraction, category);

    public bool CanShowDialog() => eventPopup.PopUpQueueEmpty() && !eventPopup.IsOpen() && !eventPopup.IsFading();

    public void SetZoneSelected(ZoneController? zone)
    {
        debugWindow.SetZoneSelected(zone);
        bottomBar.SetZoneSelected(zone);
    }

    public void SetHudSelected(HudSelectable? item)
    {
        bottomBar.SetHudSelected(item);
        debugWindow.SetZoneSelected(world.selected);
        ReloadGui();
    }

    public void ShowStabilityBar(bool doShow) => bottomBar.stabilityBar.Node.Active = doShow;

    public void SetupLIP(Infrastructure lip)
    {
        lipBar.Init(lip);
        peaceButton.InitLIP(lip);
    }

    public void ReloadGui()
    {
        leftText.Text = Locale.Number(world.simulation.gov_supporter);
        rightText.Text = Locale.Number(world.simulation.hostile_supporter);
    }

    public virtual void Setup(WorldSimulation global, WorldController world, LoadPhase phase)
    {
        clock.Setup(global, world, phase);
        region.Setup(global, world, phase);
        perkBox?.Setup(global, world, phase);

        // When the HUD is created, it is not known yet whether the game is a tutorial.
        if (phase == LoadPhase.SpawningPrimary)
            tutorialSettingsCog.Active = world.tutorial.isEnabled;
        if (phase != LoadPhase.NexusPlaced)
            return;
        helper.Play("show");
        bottomBar.ShowStart(global);
    }

    public virtual void SimulateQ0(WorldSimulation global, WorldController world)
    {
        clock.SimulateQ0(global, world);
        bottomBar.SimulateQ0(global, world);
        debugWindow.SimulateQ0(global, world);
        lipBar.SimulateQ0(global, world);
        worldOverview.SimulateQ0(global, world);
        peaceButton.SimulateQ0(global, world);
        region.SimulateQ0(global, world);
        if (world.launchdata.isMultiplayer && zoneOverview.IsOpen())
            zoneOverview.SimulateQ0(global, world);
        ReloadGui();
    }

    public virtual void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        // Saves have both this chapter and "gameview".
        if (version > SerializationVersion.V21)
            context.Chapter("GameView");
        if (phase == Phase.Loading)
        {
            helper.Play("show");
            ShowStabilityBar(true);
        }

        context.Chapter("gameview");
        region.Serialize(context, version, phase);
        commandWindow.Serialize(context, version, phase);
        eventPopup.Serialize(context, version, phase);
        newsPage.Serialize(context, version, phase);
        bottomBar.Serialize(context, version, phase);
        if (phase != Phase.Loading)
            return;
        ReloadGui();
        perkBox?.ReloadPerks();
    }

    /// <summary>Translates the texts that can be visible behind the pause window.</summary>
    protected virtual void ReloadTexts()
    {
        ReloadGui();
        bottomBar.ReloadGui();
        clock.ReloadGui();
        perkBox?.ReloadPerks();
        newsTicker.Write();
        eventPopup.ReloadTexts();
        decisionWindow.Reload();
        region.layout.Reload();
        foreach (var window in MainWindows)
            if (window is IReloadGui shown && window.Node.IsLive)
                shown.ReloadGui();
        world.nexus?.RepeatNotice();
        world.tokens.GetTokens<DecisionToken>().ForEach(marker => marker.RepeatNotice());
    }

    protected override void WhenCreated()
    {
        Listen(ButtonEvent.back_button, OnBackButton);
        ShowStabilityBar(false);
        helper.Play("prehq");
        hideUI.OnChange += (counter, _) => mainMapUI.Opacity = counter.Available() ? 1 : 0;
        Locale.LanguageSwitched += FollowLanguage;
    }

    protected override void EachFrame()
    {
        // The info line and the console appear or grow while a unit is dragged. They must not catch it when it is
        // dropped on a zone.
        infoLine.ReceivesPointer = bottomBar.centerConsole.ReceivesPointer = !GlobalState.IsActiveAbility.IsRetained;

        // Events and overdue decisions wait until the player has finished dragging.
        eventPopup.ShowWaiting();
        if (world.IsBuilt)
            world.gameDecisions.FlyToOverdue();
        if (Time.Delta > 0)
            fpscounter.PushBack(1 / Time.Delta);
        if (fpsbars.IsLive)
            fpsbars.numbers = [.. fpscounter];
    }

    protected override void WhenDestroyed()
    {
        Locale.LanguageSwitched -= FollowLanguage;
        if (buttonEvents.Exists())
            keyListeners.ForEach(listener => buttonEvents.Remove(listener));
    }

    void FollowLanguage()
    {
        if (world.IsBuilt)
            ReloadTexts();
    }
}
