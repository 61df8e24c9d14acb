/*
 * Decides which messages a chat window shows and when it opens, closes and fades. The history and
 * the muted state belong to the manager and are shared by its windows, so sending, muting and
 * toggling go to the manager, which calls back ShowMessage, Expand, Minimize or MuteUI on each
 * window. Two sets of reused lines, one for the open history and one for the closed strip, are
 * filled from that history by Render. EachFrame closes the window when its timer has run out and
 * updates the fades.
 */
namespace vantor.ui;

/// <summary>
/// A chat window. When open, it shows the history and a text field. When closed, it only shows new messages until they
/// fade out.
/// </summary>
public partial class ChatWindow : Component, IWheelHandler
{
    public const string MutedText = "You have muted the chat.";

    const int Capacity = 5;

    public readonly ChatWindowManager manager;
    public readonly List<ChatMessage> chatEntries = new(Capacity);
    public readonly List<ChatMessage> latestChatEntries = new(Capacity);
    public float autoCloseTime = 10;

    /// <summary>How many messages the history is scrolled up.</summary>
    int chatVerticalOffset;
    /// <summary>
    /// Null while the window is closed. Expand starts a new one.
    /// </summary>
    Timer? autoCloseTimer;

    public bool hidden { get; private set; }

    List<ChatWindowManager.MessageBundle> History => manager.messageHistory;

    /// <summary>Sends what has been typed. The text field stays active for the next message.</summary>
    public bool SendChatMessage()
    {
        if (input.Text == "")
            return false;
        string line = DovrexUtils.SanitizeChatMessage(input.Text);
        // A sent message enters the history only when it comes back through ChatMessageRecieve.
        // Without a lobby nothing would come back, so the line is added directly.
        if (manager.CanSend)
            FormatAndSend(ChatWindowManager.ChatEventType.NONE, line);
        else
            manager.ShowMessage(ChatWindowManager.ChatEventType.NONE, Lobbies.LocalUser, line);
        input.Text = "";
        input.Focus();
        return true;
    }

    public void FormatAndSend(ChatWindowManager.ChatEventType eventType, params string[] messages) =>
        manager.FormatAndSend(eventType, messages);

    public void ToggleMuteChat() => manager.ToggleMuteChat();

    public void Mute() => manager.Mute();

    public void SanitizeChat() => input.Text = DovrexUtils.SanitizeChatMessage(input.Text);

    /// <summary>Shows the newest message of the history.</summary>
    public void ShowMessage()
    {
        AddNewRecent();
        RefreshMessages(newMessage: true);
    }

    public void ClearAllMessages()
    {
        input.Text = "";
        foreach (var line in chatEntries.Concat(latestChatEntries))
            line.Node.Inactive().Destroy();
        chatEntries.Clear();
        latestChatEntries.Clear();
        // The manager empties the history before it calls this, so the refresh finds no messages
        // and disables all three scroll buttons.
        ScrollToBottom();
    }

    public void ToggleMinimizeChat()
    {
        if (manager.muted)
            return;
        if (!hidden)
        {
            manager.Minimize();
            return;
        }
        // This opens all windows of the manager, but only the clicked one gets the focus.
        manager.Expand();
        input.Focus();
    }

    /// <param name="mute">Whether to hide new messages too.</param>
    public void Minimize(bool mute)
    {
        autoCloseTimer = null;
        ShowAs(collapsed: true);
        recentStrip.Active = !mute;
    }

    public void Expand()
    {
        ShowAs(collapsed: false);
        recentStrip.Active = false;
        RefreshMessages(newMessage: false);
        autoCloseTimer = new(autoCloseTime, TimerType.GUI, autostart: true);
    }

    public void MuteUI()
    {
        Minimize(mute: true);
        mutedSprite.SwitchState("MUTED");
        minimizeButton.Interactable = false;
        minimizeButton.Tooltip = MutedText;
    }

    public void UnMuteUI()
    {
        recentStrip.Active = true;
        mutedSprite.SwitchState("UNMUTED");
        minimizeButton.Interactable = true;
        minimizeButton.Tooltip = "Chat";
    }

    public void ScrollUp() => ScrollTo(chatVerticalOffset + 1);

    public void ScrollDown() => ScrollTo(chatVerticalOffset - 1);

    public void ScrollToBottom() => ScrollTo(0);

    public bool TakesWheel(PointerEvent pointer) => !hidden;

    /// <summary>
    /// Math.Sign drops the size of the wheel movement, so a fast turn scrolls no further per event
    /// than a slow one.
    /// </summary>
    public void OnScroll(PointerEvent pointer) =>
        ScrollTo(chatVerticalOffset - VantorScrollRect.InvertScrolling() * Math.Sign(pointer.Wheel.Y));

    protected override void EachFrame()
    {
        // The timer starts over in each frame with focus, so the window closes autoCloseTime after
        // the field has lost it, not while the player is typing.
        if (input.IsFocused)
            autoCloseTimer?.Restart();
        if (autoCloseTimer?.Elapsed() == true && !manager.muted && !hidden)
            Minimize(mute: false);
        UpdateRecentFaders();
    }

    void ScrollTo(int offset)
    {
        // With 8 messages the offset runs from 0 to 7, where only the oldest is left in the last
        // line. Math.Max keeps the range valid when the history is empty.
        chatVerticalOffset = Maths.Clamp(offset, 0, Math.Max(History.Count - 1, 0));
        RefreshMessages(newMessage: false);
    }

    void ShowAs(bool collapsed)
    {
        hidden = collapsed;
        minimizeSprite.SwitchState(collapsed ? "OFF" : "ON");
        input.Active = historyPanel.Active = !collapsed;
        canvasGroup.Color = collapsed ? Color.Clear : Theme.Dark;
        canvasGroup.BorderWidth = collapsed ? 0 : 1;
        canvasGroup.Pad(collapsed ? 0 : 8).CatchesPointer = canvasGroup.Shadow = !collapsed;
    }

    void RefreshMessages(bool newMessage)
    {
        // A window may be added when the history already has messages, so one new message can need
        // several lines: with 3 old ones and 1 new one, 4 are made.
        while (newMessage && chatEntries.Count < Math.Min(History.Count, Capacity))
            chatEntries.Add(NewHistoryLine());
        Render(chatEntries, chatVerticalOffset);
        scrollUpButton.Interactable = chatVerticalOffset < History.Count - 1;
        scrollDownButton.Interactable = scrollBottomButton.Interactable = chatVerticalOffset > 0;
    }

    void AddNewRecent()
    {
        if (latestChatEntries.Count < Capacity)
            latestChatEntries.Add(NewRecentLine());
        Render(latestChatEntries, 0);
        UpdateRecentFaders();
    }

    /// <summary>The newest visible message is in the last line.</summary>
    void Render(List<ChatMessage> lines, int offset)
    {
        // With 8 messages, 5 lines and offset 2, the last line shows index 5 and the first shows
        // index 1. At offset 7 the last line shows index 0, and the others get a negative index,
        // hence null, which hides them.
        for (int back = 1; back <= lines.Count; back++)
            lines[^back].ConfigureText(History.ElementAtOrDefault(History.Count - offset - back));
    }

    void UpdateRecentFaders()
    {
        for (int back = 1; back <= Math.Min(latestChatEntries.Count, History.Count); back++)
        {
            var line = latestChatEntries[^back].canvasGroup;
            // Alpha is 1 for the first 10 seconds and then falls to 0 within one: 10.5 seconds
            // after its arrival, a message has 0.5. At 0 the line is deactivated as well.
            line.Opacity = History[^back].Alpha;
            line.Active = line.Opacity > 0;
        }
    }
}
