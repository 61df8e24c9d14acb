namespace vantor.ui;

// Nothing that covers the screen may catch the pointer, or whatever is dragged over the map would be cancelled.
public partial class GameView3d
{
    const float Edge = Theme.EdgeMargin;
    const float BelowTopRow = Edge + HudKit.StripHeight + 8;
    const float AboveBottomRow = Edge + BottomBar3d.ConsoleHeight + 8;

    /// <summary>The single-player figures at the top, which a match's own panel may take the place of.</summary>
    public readonly Widget stabilityPanel;

    /// <summary>All that waits until the headquarters is placed.</summary>
    public readonly Widget instruments;

    readonly Widget infoLine;

    [SetsRequiredMembers]
    public GameView3d()
    {
        gameHUD = new GameHUD3d();
        var bar = new BottomBar3d(gameHUD);
        bottomBar = bar;
        newsTicker = bar.newsConsole;
        peaceButton = gameHUD.peaceBar;
        stabilityBarRect = (Widget)gameHUD.stabilityBar.Node;

        stabilityPanel = HudKit.Strip(
            HudKit
                .Reading(MaterialIconKind.AccountGroup, leftText = Theme.Figure("0"), "Supporters", Tone.Good)
                .Tooltip("People who support your operation. Fund civilian initiatives to win more of them."),
            stabilityBarRect,
            HudKit
                .Reading(MaterialIconKind.AccountAlert, rightText = Theme.Figure("0"), "Hostile", Tone.Bad)
                .Tooltip("People who support the insurgents.")
        );

        instruments = Layer(
            "Instruments",
            gameHUD.Node,
            stabilityPanel.Gap(24).Anchor(Anchor.Top, Edge),
            Column(perkBox = new PerkBox()).Anchor(Anchor.TopLeft, Edge, BelowTopRow),
            // Hung from the top, so that the next soldier comes up under the pointer when one is deployed.
            Column(new Deployment3d(), new TokenAttachments())
                .Gap(8)
                .AlignLeft()
                .Anchor(Anchor.TopLeft, Edge, BelowTopRow + 200),
            Column(gameHUD.authorityBar, Column(peaceButton), Column(lipBar = new ProgressBarLIP()))
                .Gap(8)
                .Anchor(Anchor.TopRight, Edge, BelowTopRow + 96),
            bar.windowButtons.Anchor(Anchor.BottomLeft, Edge),
            Column(abilities = new AbilitySystem()).Anchor(Anchor.BottomRight, Edge)
        );

        mainMapUI = Layer(
            "MainMapUI",
            Layer("TokenTooltips"),
            instruments,
            Column(new SitePrompt()).Anchor(Anchor.Top, Edge),
            bar.Node,
            HudKit
                .Strip(clock = new Clock3D(), Theme.UprightDivider(), Row(NewsButton(), SettingsButton()))
                .Pad(8)
                .Gap(8)
                .Anchor(Anchor.TopRight, Edge),
            Column(
                    errorBox = new ErrorBox(),
                    infoLine = Theme.Panel(infoBox = new NotificationBox()).Pad(16, 12).MaxWidth(840).Opacity(0)
                )
                .Gap(8)
                .AlignCenter()
                .Anchor(Anchor.Bottom, AboveBottomRow)
        );

        // Later windows lie over earlier ones: the end of the game opens the region window, and the pause screen covers
        // all.
        var windows = Layer(
            "Windows",
            zoneOverview = new ZoneOverview3d(),
            commandWindow = new CommandWindow3d(),
            newsPage = new NewsPage(),
            eventPopup = new EventPopup(),
            decisionWindow = new DecisionWindow(),
            gameOverWindow = new GameOverWindow3d(),
            region = new RegionWindow3d()
        );
        worldOverview = region.worldOverview;

        fpsbars = new SimpleBars().Size(120, 40);
        debugWindow = new DebugWindow();
        debugFeatures = new DebugFeatures();
        debugButtons = [DeveloperTools().Inactive()];
        tutorialSettingsCog = Theme.Panel(SettingsButton()).Pad(8, 12).Anchor(Anchor.TopRight, Edge).Inactive();

        canvas = Theme
            .Canvas(
                Theme.Order.Hud,
                mainMapUI,
                windows,
                new Tutorial(),
                Theme.Canvas(
                    Theme.Order.Tutorial + 1,
                    tutorialSettingsCog,
                    settings = new SettingsScreen3d(),
                    new AchievementController()
                ),
                Theme.Canvas(Theme.Order.Debug, debugButtons[0], debugWindow, debugFeatures)
            )
            .Named("GameView")
            .Set(root => root.Tag = MenuPopup.RootTag)
            .With(buttonEvents = new ButtonEvents())
            .With(new DebugKeys(this))
            .With(animator = HudStates())
            .With(this);
    }

    /// <summary>Adds a main window, under the pop-ups and the end of the game.</summary>
    public void AddWindow(Window window) =>
        newsPage.Node.Parent?.Add(window.Node).SiblingIndex = newsPage.Node.SiblingIndex + 1;

    [Scene("Game3d")]
    static GameView3d Build() => new();

    static Widget Layer(string name, params IEnumerable<Node> children) => Stack(children).Named(name).Fill();

    Button NewsButton() =>
        Theme
            .IconButton(MaterialIconKind.NewspaperVariantOutline, "News", () => newsPage.OpenWithSound())
            .Named("News");

    Button SettingsButton() => Theme.IconButton(MaterialIconKind.Cog, "Pause menu and settings", ShowSettings);

    Box DeveloperTools() =>
        Theme
            .Strip(
                fpsbars,
                Theme.IconButton(MaterialIconKind.Bug, "Debug values", () => debugWindow.Toggle()),
                Theme.IconButton(MaterialIconKind.AutoFix, "Debug actions", () => debugFeatures.Toggle()),
                Theme.IconButton(MaterialIconKind.RocketLaunch, "Top speed", () => clock.OnUberFast())
            )
            .Anchor(Anchor.Top, BelowTopRow);

    // A state may be played again before it has ended, so each fade goes on from where it stands.
    Animator HudStates()
    {
        static void FadeIn(Widget part, float t) => part.Opacity = MathF.Max(part.Opacity, t);
        static void FadeOut(Widget part, float t) => part.Opacity = MathF.Min(part.Opacity, 1 - t);

        return new Animator()
            .State("prehq", 0, _ => instruments.Opacity = 0)
            .State("show", 0.5f, t => FadeIn(instruments, t))
            .State("GameViewHideForUI", 0.1f, t => FadeOut(instruments, t))
            .State("GameViewShowForUI", 0.2f, t => FadeIn(instruments, t))
            .State("GameViewInfoFocus", 0.15f, t => FadeIn(infoLine, t))
            .State("GameViewNewsFocus", 0.25f, t => FadeOut(infoLine, t));
    }
}
