/*
 * Builds the widget tree of the touch HUD in one constructor and fills the fields through which
 * other code reaches its widgets. The bottom bar is created first, because its money panel,
 * authority bar and corner buttons are placed one by one among the panels. The root then stacks
 * the map's area, the main HUD and the windows, in this order. Build wraps the finished HUD in the
 * scene's node, together with the world of the command window.
 */
using System.Diagnostics.CodeAnalysis;

namespace vantor.ui;

// Widgets that cover the screen must ignore touches, or they would cancel the dragging of soldiers over the map.
public partial class GameView2d
{
    const float Edge = Theme.EdgeMargin;
    const float StabilityWidth = 840;

    /// <summary>
    /// The map is scaled to fit into this area. The bars may cover the edge of the map, which has no zones, but they
    /// must not cover any zone of any map.
    /// </summary>
    public readonly Widget mapViewport = new Widget().Fill().Margin(48, 68, 48, 110);

    /// <summary>
    /// The top offset of the second row: the screen edge, the height of a strip and a gap of 8.
    /// </summary>
    public static float BelowTopRow => Edge + HudKit.StripHeight + 8;

    /// <summary>
    /// The attribute makes the compiler trust that each required member is set here. If a new one
    /// is forgotten, no error is reported and it stays null.
    /// </summary>
    [SetsRequiredMembers]
    public GameView2d()
    {
        // bar.Node, added to the main HUD further down, holds only the console. The bar's other
        // widgets appear only because they are placed here by hand, so a new one must be added to
        // a layer as well.
        var bar = new BottomBar2d();
        bottomBar = bar;
        newsTicker = bar.newsConsole;
        stabilityBarRect = (Widget)bar.stabilityBar.Node;
        // The region window does not exist yet at this point. OpenRegion reads the field only when
        // the button is clicked, so the order does no harm.
        var stability = new Button(
            HudKit.Reading(MaterialIconKind.AccountGroup, leftText = Theme.Figure("0"), "Supporters", Tone.Good),
            stabilityBarRect,
            HudKit.Reading(MaterialIconKind.AccountAlert, rightText = Theme.Figure("0"), "Hostile", Tone.Bad)
        )
            .AsRow()
            .Gap(32)
            .Pad(24, 0)
            .Rounded(Theme.PanelCorner)
            .OnClick(OpenRegion);

        // Kept in a variable because HudStates needs this layer, without the clock, the messages
        // and the console, which are its siblings in the main HUD.
        var panels = HudKit.Layer(
            "Panels",
            bar.moneyPanel.Anchor(Anchor.TopLeft, Edge),
            HudKit.Strip(stability).Pad(0).Anchor(Anchor.Top, Edge),
            HudKit
                .Corner(
                    Row(perkBox = new PerkBox(OpenTactics), bar.campaignTabs).LeftToRight().Gap(8).AlignMiddle(),
                    new Deployment2d(),
                    new TokenAttachments()
                )
                .AlignLeft()
                .Anchor(Anchor.TopLeft, Edge, BelowTopRow),
            HudKit
                .Corner(
                    bar.authorityBar,
                    Row(Column(lipBar = new ProgressBarLIP()), Column(peaceButton = new PeaceBar()))
                        .LeftToRight()
                        .Gap(8)
                )
                .AlignRight()
                .Anchor(Anchor.TopRight, Edge, BelowTopRow),
            bar.hqButton.Anchor(Anchor.BottomLeft, Edge),
            HudKit
                .Corner(
                    (abilities = new AbilitySystem()).Need<Widget>().Margin(0, 0, HudKit.SideWidth + 8, 0),
                    bar.regionButton
                )
                .AlignRight()
                .Anchor(Anchor.BottomRight, Edge)
        );

        // At the top, where the hand that drags does not cover it.
        infoLine = HudKit
            .Strip((infoBox = new NotificationBox()).Need<Widget>().Grow())
            .Color(Theme.Dark)
            .Width(StabilityWidth)
            .Opacity(0);
        // The info line and the error box are anchored to the same place as the supporters' strip.
        // The info line starts with an opacity of 0, so it does not cover the strip at first.
        mainMapUI = HudKit
            .Layer(
                "MainMapUI",
                panels,
                Column(new SitePrompt()).Anchor(Anchor.Top, Edge),
                bar.Node,
                HudKit
                    .Strip(
                        clock = new Clock2D(),
                        Theme.UprightDivider(),
                        Row(NewsButton(), SettingsButton()).LeftToRight().Gap(16)
                    )
                    .LeftToRight()
                    .Pad(8)
                    .Gap(8)
                    .Anchor(Anchor.TopRight, Edge),
                Column(infoLine, errorBox = new ErrorBox()).Gap(8).AlignCenter().Anchor(Anchor.Top, Edge),
                betaBuildNumber = Theme.Caption().Anchor(Anchor.Bottom)
            )
            .With(new SafeArea());

        // Later windows are in front of earlier ones: the game-over window opens the Region window.
        var windows = HudKit.Layer(
            "Windows",
            eventPopup = new EventPopup(),
            zoneOverview = new ZoneOverview2d(),
            commandWindow = new CommandWindow2d(),
            newsPage = new NewsPage(),
            decisionWindow = new DecisionWindow(),
            gameOverWindow = new GameOverWindow2d(),
            region = new RegionWindow2d()
        );
        commandWindow.safeArea = windows.Attach(new SafeArea());
        // Taken from the region window, so it must come after the windows are created.
        worldOverview = region.worldOverview;

        fpsbars = new SimpleBars().Size(120, 40);
        debugWindow = new DebugWindow();
        debugFeatures = new DebugFeatures();
        debugButtons = [DeveloperTools().Anchor(Anchor.Top, BelowTopRow)];
        // Starts inactive, as it sits in the same corner as the strip with the clock, which has a
        // settings button of its own.
        tutorialSettingsCog = Theme.Panel(SettingsButton()).Pad(8).Anchor(Anchor.TopRight, Edge).Inactive();
        settings = new SettingsScreen2d();
        canvas = Root(mapViewport, mainMapUI, windows)
            .With(buttonEvents = new ButtonEvents())
            .With(new DebugKeys(this))
            .With(animator = HudStates(panels, infoLine))
            .With(this);
    }

    void OpenTactics() => commandWindow.OpenWithSound();

    /// <summary>
    /// The cast holds because the constructor puts a RegionWindow2d in this field. Another type
    /// would throw on the first click.
    /// </summary>
    void OpenRegion() => ((RegionWindow2d)region).OpenWithOverviewCard();

    /// <summary>
    /// The command window's world becomes a second child of the scene, beside the HUD and not
    /// within its canvas. The constructor must have created that window first, and a missing world
    /// stops the build with an exception.
    /// </summary>
    [Scene("Game2d")]
    static Node Build()
    {
        var hud = new GameView2d();
        return new Node("Game2d", hud, hud.commandWindow.commandWorld ?? throw Unset.Link());
    }
}
