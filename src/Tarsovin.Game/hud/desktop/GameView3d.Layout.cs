namespace vantor.ui;

// Widgets that cover the screen must ignore the pointer, or they would cancel the dragging of soldiers over the map.
public partial class GameView3d
{
    const float Edge = Theme.EdgeMargin;
    static float BelowTopRow => Edge + HudKit.StripHeight + 8;

    const float AboveBottomRow = Edge + BottomBar3d.ConsoleHeight + 8;

    /// <summary>The panel at the top with the stability. A match replaces it with its own panel.</summary>
    public readonly Widget stabilityPanel;

    /// <summary>The panels that fade in when the headquarters has been placed.</summary>
    public readonly Widget panels;

    /// <summary>The panel that has replaced <see cref="stabilityPanel"/>.</summary>
    public Widget? topMiddle;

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
                .Tooltip("People who support your operation. Fund civilian Initiatives to win more of them."),
            stabilityBarRect,
            HudKit
                .Reading(MaterialIconKind.AccountAlert, rightText = Theme.Figure("0"), "Hostile", Tone.Bad)
                .Tooltip("People who support the Insurgents.")
        );

        panels = HudKit.Layer(
            "Panels",
            gameHUD.Node,
            stabilityPanel.Gap(24).Anchor(Anchor.Top, Edge),
            // The perks leave room for the text that moves down from the money when income arrives. In right-to-left
            // languages, the money is at the right end of its panel, and the padding moves to the left of the perks.
            Column(perkBox = new PerkBox())
                .With(new PassesClicks())
                .Pad(0, 0, 200, 0)
                .Anchor(Anchor.TopLeft, Edge + 400, BelowTopRow),
            // Anchored at the top, so that the next soldier moves up under the pointer when one is deployed.
            HudKit
                .Corner(new Deployment3d(), new TokenAttachments())
                .AlignLeft()
                .Anchor(Anchor.TopLeft, Edge, BelowTopRow + 200),
            HudKit
                .Corner(gameHUD.authorityBar, Column(peaceButton), Column(lipBar = new ProgressBarLIP()))
                .Anchor(Anchor.TopRight, Edge, BelowTopRow + 96),
            bar.windowButtons.Anchor(Anchor.BottomLeft, Edge),
            Column(abilities = new AbilitySystem()).Anchor(Anchor.BottomRight, Edge)
        );

        infoLine = Theme.Panel(infoBox = new NotificationBox()).Pad(16, 12).MaxWidth(840).Opacity(0);
        mainMapUI = HudKit.Layer(
            "MainMapUI",
            panels,
            // The tooltips of tokens stay clear of the panels around the map, and are in front of the texts that fly
            // away from these.
            tokenTooltips = HudKit
                .Layer("TokenTooltips")
                .Margin(0, BelowTopRow, Edge + HudKit.SideWidth + 8, AboveBottomRow),
            Column(new SitePrompt()).Anchor(Anchor.Top, Edge),
            bar.Node,
            HudKit
                .Strip(clock = new Clock3D(), Theme.UprightDivider(), Row(NewsButton(), SettingsButton()).LeftToRight())
                .LeftToRight()
                .Pad(8)
                .Gap(8)
                .Anchor(Anchor.TopRight, Edge),
            Column(errorBox = new ErrorBox(), infoLine).Gap(8).AlignCenter().Anchor(Anchor.Bottom, AboveBottomRow)
        );

        // Later windows are in front of earlier ones. Events and decisions are behind everything that the player opens,
        // and the game-over window is behind the Region window, which it opens. Root adds the pause window on top.
        var windows = HudKit.Layer(
            "Windows",
            eventPopup = new EventPopup(),
            decisionWindow = new DecisionWindow(),
            zoneOverview = new ZoneOverview3d(),
            commandWindow = new CommandWindow3d(),
            newsPage = new NewsPage(),
            gameOverWindow = new GameOverWindow3d(),
            region = new RegionWindow3d()
        );
        worldOverview = region.worldOverview;

        fpsbars = new SimpleBars().Size(120, 40);
        debugWindow = new DebugWindow();
        debugFeatures = new DebugFeatures();
        debugButtons = [DeveloperTools().Anchor(Anchor.Top, BelowTopRow)];
        settings = new SettingsScreen3d();
        tutorialSettingsCog = Theme.Panel(SettingsButton()).Pad(0, 12, 8, 12).Anchor(Anchor.TopRight, Edge).Inactive();

        canvas = Root(mainMapUI, windows)
            .With(buttonEvents = new ButtonEvents())
            .With(new DebugKeys(this))
            .With(animator = HudStates(panels, infoLine))
            .With(this);
    }

    /// <summary>Adds a main window, in front of the decisions and behind the other windows.</summary>
    public void AddWindow(Window window) =>
        decisionWindow.Node.Parent?.Add(window.Node).SiblingIndex = decisionWindow.Node.SiblingIndex + 1;

    protected override void LateFrame()
    {
        base.LateFrame();
        MakeRoom(topMiddle ?? stabilityPanel, gameHUD.Need<Widget>());
        MakeRoom(bottomBar.Need<Widget>(), ((BottomBar3d)bottomBar).windowButtons);
    }

    // With long captions or on a narrow screen, move the centred panel aside so that it does not overlap the one at the
    // left.
    static void MakeRoom(Widget centred, Widget leftCorner)
    {
        float overlap = Edge + leftCorner.Size.X + 8 - (Interface.Size.X - centred.Size.X) / 2;
        centred.Position = centred.Position.WithX(MathF.Max(0, overlap));
    }

    [Scene("Game3d")]
    static GameView3d Build() => new();
}
