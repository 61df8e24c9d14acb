namespace vantor.ui;

/// <summary>Everything that a match adds to the desktop's HUD. It is not created in single-player games.</summary>
public class MatchHud
{
    const float Edge = Theme.EdgeMargin;
    const float AboveUplinkButton = 104;
    const float AboveWindowButtons = 136;

    const float ChatWidth = 600;
    const float ChatWidthBesideResult = 312;

    public readonly MultiplayerOverviewWindow overviewWindow = new();
    public readonly MultiplayerNotificationPanel notificationPanel = new();
    public readonly MultiplayerTopPanelCoop coopStabilityPanel = new MultiplayerTopPanelCoop().Inactive();
    public readonly MultiplayerTopPanelVersus versusStabilityPanel = new MultiplayerTopPanelVersus().Inactive();
    public readonly MultiplayerUplinkButton uplinkButton;

    /// <summary>The ability to point out a zone to the other player.</summary>
    public readonly AbilityButton pingButton = new AbilityButton().Inactive();
    public readonly ConnectionLossWindow connectionWindow = new();
    public readonly MultiplayerDebugValues debugValues = new();
    public readonly ChatWindowManager chat = new();

    /// <summary>The delay of the connection.</summary>
    public readonly Label inGamePingText = Theme.Caption().AlignRight().MaxWidth(104);

    /// <summary>
    /// Shows that one player is waiting for the other's headquarters, or that there is a problem with the connection.
    /// </summary>
    public readonly Widget infoBox;
    public readonly Label infoText = Theme.Text().Bold();
    public readonly Widget topBarCanvasGroup;

    readonly GameView3d view;
    readonly Widget chatWindow;
    readonly Widget overWindows;

    public MatchHud(GameView3d view)
    {
        this.view = view;
        chat.world = view.world;
        uplinkButton = new MultiplayerUplinkButton(overviewWindow.OpenWithSound);
        topBarCanvasGroup = Column(coopStabilityPanel, versusStabilityPanel).Anchor(Anchor.Top, Edge);
        var window = chat.AddWindow();
        window.bottom.LeftToRight();
        window.recentStrip.LeftToRight();
        chatWindow = window.canvasGroup.Width(ChatWidth).Anchor(Anchor.BottomLeft, Edge, AboveWindowButtons);
        infoBox = Theme.Strip(Theme.Spinner(28), infoText).AlignMiddle().Pad(24, 8).ClickThrough().Inactive();
        overWindows = Stack(((Widget)notificationPanel.Node).Anchor(Anchor.Top), connectionWindow)
            .Named("MatchNotices")
            .Fill();
        Install();
    }

    public MultiplayerMinimap minimap => overviewWindow.minimap;

    public ProgressIndicator opponentReputationBar => overviewWindow.situationReportPanel.reputationBar;

    /// <summary>The parts of the HUD that receive messages from the other player's game.</summary>
    public Component[] receivers => [minimap, overviewWindow, view.clock, chat];

    /// <summary>Shows the chat, and the panel that compares both players, in front of the result.</summary>
    public void ShowOverResult()
    {
        notificationPanel.DismissAll();
        coopStabilityPanel.experiences.Node.Active = false;
        // Hidden, because its moving texts would stand still.
        versusStabilityPanel.opponentRepLossText.Node.Active = false;
        topBarCanvasGroup.Margin(8).SetParent(view.gameOverWindow.Node);
        var corner = view.gameOverWindow.rect.Add(HudKit.Layer("Chat"));
        chatWindow.Width(ChatWidthBesideResult).Anchor(Anchor.BottomLeft, Edge).SetParent(corner);
    }

    void Install()
    {
        // The abilities are at the bottom right. Move them up to make room for the uplink button.
        (view.stabilityPanel.Active, view.topMiddle) = (false, topBarCanvasGroup);
        view.abilities.GetInParents<Widget>()?.ParentWidget?.Margin(Edge, AboveUplinkButton);
        var corner = Row(pingButton, Theme.Strip(inGamePingText, uplinkButton).Pad(12)).Gap(16).AlignMiddle();
        view.panels.Containing(topBarCanvasGroup, corner.Anchor(Anchor.BottomRight, Edge));
        view.mainMapUI.Containing(chatWindow, chat);
        view.errorBox?.Node.Parent?.Add(infoBox);

        view.multiplayerOverviewWindow = overviewWindow;
        view.AddWindow(overviewWindow);
        view.canvas.Add(Theme.Canvas(Theme.Order.Tutorial + 2, overWindows));
        overWindows.Add(debugValues.Node);
        view.debugButtons = [.. view.debugButtons, debugValues.Node];
        (view.commandWindow as CommandWindow3d)?.ShowMatchControls();
    }
}
