namespace vantor.ui;

public partial class ChatWindow
{
    /// <summary>Enough for short messages. Above it are the player's new soldiers.</summary>
    const float HistoryHeight = 360;

    public readonly Box canvasGroup;
    public readonly Widget bottom;
    public readonly Widget recentStrip = Column().Gap(4).AlignLeft().ClickThrough();
    public readonly TextField input;
    public readonly Button minimizeButton;
    public readonly Button muteButton;
    public readonly Button scrollUpButton;
    public readonly Button scrollDownButton;
    public readonly Button scrollBottomButton;

    readonly Widget historyList = new MessageList().AsColumn().Gap(4).AlignBottom().Masked().Grow();
    readonly Widget historyPanel;
    readonly StateSprite minimizeSprite;
    readonly StateSprite mutedSprite;

    public ChatWindow(ChatWindowManager manager)
    {
        this.manager = manager;
        input = Theme.Field("Type a message", maxLength: Constants.ChatCharacterLimit).Grow();
        input.ForbiddenCharacters = DovrexUtils.UnsafeInNames;
        input.Submitted += _ => SendChatMessage();
        input.EditEnded += _ => SanitizeChat();
        input.Cancelled += manager.Minimize;
        minimizeButton = Theme.IconButton(MaterialIconKind.Chat, "Chat", ToggleMinimizeChat, filled: true);
        muteButton = Theme.IconButton(MaterialIconKind.Bell, "Mute or unmute chat", ToggleMuteChat, filled: true);
        // Above the buttons, the tooltips would cover the newest message.
        minimizeButton.HasTooltipBelow = muteButton.HasTooltipBelow = true;
        minimizeSprite = new StateSprite(minimizeButton.Icon)
            .State("OFF", Theme.Glyph(MaterialIconKind.Chat), Theme.Cream)
            .State("ON", Theme.Glyph(MaterialIconKind.ChevronDown), Theme.Cream);
        mutedSprite = new StateSprite(muteButton.Icon)
            .State("UNMUTED", Theme.Glyph(MaterialIconKind.Bell), Theme.Sand)
            .State("MUTED", Theme.Glyph(MaterialIconKind.BellOff), Theme.Warning);

        // Below the messages, whose heights vary, so that the buttons do not move while the player clicks them. They
        // have no tooltips, because these would cover the newest message or the buttons below.
        var scrolling = Row(
                scrollUpButton = Theme.IconButton(MaterialIconKind.ChevronUp, "", ScrollUp),
                scrollDownButton = Theme.IconButton(MaterialIconKind.ChevronDown, "", ScrollDown),
                scrollBottomButton = Theme.IconButton(MaterialIconKind.ChevronDoubleDown, "", ScrollToBottom)
            )
            .AlignRight();
        historyPanel = Column(historyList.Pad(0, 0, 8, 0), scrolling).Pad(8, 0, 0, 0).MaxHeight(HistoryHeight).Grow();
        // The newest message is beside the buttons, where it covers nothing.
        bottom = Row(minimizeButton, muteButton, input, recentStrip.Grow()).Gap(8).AlignBottom();
        canvasGroup = new Box(historyPanel, bottom)
            .AsColumn()
            .Gap(8)
            .AlignBottom()
            .Rounded(Theme.PanelCorner)
            .Border(Theme.Sand.WithAlpha(0.35f))
            .Named("Chat")
            .With(this);
        Minimize(mute: false);
    }

    /// <summary>Hides every message that does not fit completely, except the last, which is cut off.</summary>
    sealed class MessageList : Widget
    {
        protected override bool ContentCanShrink(bool horizontally) => true;

        protected override void LateFrame()
        {
            foreach (var message in Children.OfType<Widget>())
                message.Opacity = message == Children[^1] || message.ScreenRect.YMax <= ScreenRect.YMax + 1 ? 1 : 0;
        }
    }

    ChatMessage NewHistoryLine()
    {
        var line = new ChatMessage();
        historyList.Add(line.canvasGroup);
        return line;
    }

    ChatMessage NewRecentLine()
    {
        var line = new ChatMessage();
        recentStrip.Add(
            line.canvasGroup.Color(Theme.Raised)
                .Border(Theme.InkOnDark.Line)
                .Shadowed()
                .Rounded(Theme.Corner)
                .Pad(12, 6)
        );
        return line;
    }
}
