namespace vantor.ui;

/// <summary>Everything that a match adds to the desktop's HUD. It is not created in single-player games.</summary>
public class MatchHud
{
    const float Edge = Theme.EdgeMargin;
    const float AboveUplinkButton = 104;
    const float AboveWindowButtons = 136;

    // Narrow enough to fit beside a decision that the players are discussing, and beside the result.
    const float ChatWidth = 312;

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

    /// <summary>Contains the chat while it is open, in front of all windows and dialogs.</summary>
    readonly Widget openChat = HudKit.Layer("OpenChat");

    /// <summary>Contains the chat while it is closed.</summary>
    Widget closedChat;

    float chatHeight = AboveWindowButtons;

    // New messages over the map have room for three wide lines.
    Vector2 closedChatSize = new(600, 140);

    public MatchHud(GameView3d view)
    {
        this.view = view;
        chat.world = view.world;
        uplinkButton = new MultiplayerUplinkButton(overviewWindow.OpenWithSound);
        topBarCanvasGroup = Column(coopStabilityPanel, versusStabilityPanel).Anchor(Anchor.Top, Edge);
        var window = chat.AddWindow();
        window.bottom.LeftToRight();
        window.recentStrip.LeftToRight();
        window.Toggled += PlaceChat;
        chatWindow = window.canvasGroup;
        closedChat = view.mainMapUI;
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
        (chatHeight, closedChatSize) = (Edge, new(ChatWidth, 0));
        closedChat = HudKit.Layer("ClosedChat");
        view.gameOverWindow.rect.Add(closedChat);
        PlaceChat();
    }

    public void PlaceChat()
    {
        bool isOpen = !chat.chatWindows[0].hidden;
        var size = isOpen ? new(ChatWidth, 0) : closedChatSize;
        if (isOpen && overviewWindow.IsOpen() && !overviewWindow.IsFading())
            overviewWindow.PlaceChat(chatWindow);
        else
            chatWindow.Width(size.X).Height(null).MinHeight(size.Y).Anchor(Anchor.BottomLeft, Edge, chatHeight);
        chatWindow.SetParent(isOpen ? openChat : closedChat);
    }

    void Install()
    {
        // The abilities are at the bottom right. Move them up to make room for the uplink button.
        (view.stabilityPanel.Active, view.topMiddle) = (false, topBarCanvasGroup);
        view.abilities.GetInParents<Widget>()?.ParentWidget?.Margin(Edge, AboveUplinkButton);
        var corner = Row(pingButton, Theme.Strip(inGamePingText, uplinkButton).Pad(12)).Gap(16).AlignMiddle();
        view.panels.Containing(topBarCanvasGroup, corner.Anchor(Anchor.BottomRight, Edge));
        view.mainMapUI.Add(chat);
        PlaceChat();
        view.errorBox?.Node.Parent?.Add(infoBox);

        view.multiplayerOverviewWindow = overviewWindow;
        view.AddWindow(overviewWindow);
        view.canvas.Add(Theme.Canvas(Theme.Order.Tutorial + 2, overWindows));
        view.canvas.Add(Theme.Canvas(Theme.Order.Popup + 1, openChat));
        overWindows.Add(debugValues.Node);
        view.debugButtons = [.. view.debugButtons, debugValues.Node];
        (view.commandWindow as CommandWindow3d)?.ShowMatchControls();
    }
}
