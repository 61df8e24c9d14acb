using static vantor.game.NetworkReceiver.Reciever;

namespace vantor.ui;

/// <summary>The chat of a lobby or a match, with its history and the windows that show it.</summary>
public class ChatWindowManager : Component, IVantorPacketReceiver
{
    const string IncomingSound = "audio/UI_Beep_Double_Clean_Down_stereo";

    public enum ChatEventType
    {
        NONE,
        ChatDisabled,
        ChatEnabled,
        Money,
        IntSoldier,
        NatSoldier,
        NatTank,
        IntTank,
        AAPing,
        AAAirstrike,
        AAFort,
        AADrone,
        RequestAirstrike,
        RequestDrone,
        RequestFort,
        OpponentLeftGame,
        GiftWentBack,
        PeaceDeal,
    }

    public readonly List<ChatWindow> chatWindows = [];

    /// <summary>The oldest first.</summary>
    public readonly List<MessageBundle> messageHistory = [];

    /// <summary>If null, messages are only shown on this computer.</summary>
    public SteamNetworkManager? network;

    /// <summary>Set during a match. Its map does not move while the player is typing.</summary>
    public WorldController? world;
    public bool muted;

    /// <summary>The window in which the chat key begins a message.</summary>
    public int focusIndex;

    bool holdsCamera;

    public bool CanSend => network is { initialized: true } && Lobbies.IsLobby(network.lobbyManager.currentLobbyID);

    ChatWindow? Focused => chatWindows.ElementAtOrDefault(focusIndex);

    /// <summary>
    /// Creates a window for this chat. The caller has to add it to a layout and set its width. It grows upwards.
    /// </summary>
    public ChatWindow AddWindow()
    {
        chatWindows.Add(new ChatWindow(this));
        return chatWindows[^1];
    }

    public IVantorSubPacketReceiver?[]? NonMonoReceivers() => null;

    /// <summary>Sends a message. Unless the chat is muted, it is also added to the sender's own history.</summary>
    public void FormatAndSend(ChatEventType eventType, params string[] messages) =>
        network?.SendMethod(
            VantorPacket.Target.AllPlayers,
            nameof(ChatMessageRecieve),
            Lobbies.LocalUser,
            (int)eventType,
            messages
        );

    /// <param name="steamID">
    /// The sender according to the message. It is ignored, because the hub reports the real sender.
    /// </param>
    [NetworkReceiver(METHOD)]
    public void ChatMessageRecieve(ulong steamID, int eventID, object[] messages)
    {
        var eventType = (ChatEventType)eventID;
        if (muted || network == null || !ChatFormatHelper.CanBeSent(eventType, messages.Length))
            return;
        if (network.isFromPeer)
            SoundController.Play(IncomingSound, SoundController.Group.ui);
        ShowMessage(eventType, network.sender, messages);
        if (network.isFromPeer && eventType == ChatEventType.NONE && world is WorldController3d { matchHud: var hud })
            hud.notificationPanel.ShowChatNotification(Lobbies.NameOf(network.sender), messageHistory[^1].messages[0]);
    }

    /// <summary>Adds a message without sending it.</summary>
    public void ShowMessage(ChatEventType eventType, ulong playerID, params object[] formatParameters)
    {
        if (muted)
            return;
        string[] texts = [.. formatParameters.Select(text => DovrexUtils.SanitizeChatMessage($"{text}"))];
        messageHistory.Add(new(playerID, eventType, texts));
        chatWindows.ForEach(window => window.ShowMessage());
    }

    public void ClearAllMessages()
    {
        messageHistory.Clear();
        chatWindows.ForEach(window => window.ClearAllMessages());
    }

    public void ToggleMuteChat()
    {
        if (muted)
            UnMute();
        else
            Mute();
    }

    public void Mute()
    {
        MuteUI();
        FormatAndSend(ChatEventType.ChatDisabled);
    }

    /// <summary>
    /// Mutes the chat without notifying the other player. A match does this if the chat was muted in its lobby.
    /// </summary>
    public void MuteUI()
    {
        muted = true;
        chatWindows.ForEach(window => window.MuteUI());
    }

    public void UnMute()
    {
        muted = false;
        chatWindows.ForEach(window => window.UnMuteUI());
        FormatAndSend(ChatEventType.ChatEnabled);
    }

    public void Minimize() => chatWindows.ForEach(window => window.Minimize(mute: false));

    public void Expand() => chatWindows.ForEach(window => window.Expand());

    public void SetAllActive(bool active) => chatWindows.ForEach(window => window.Node.Active = active);

    public void SetIndexActive(int index, bool active) => chatWindows.ElementAtOrDefault(index)?.Node.Active = active;

    public void SwapFocusIndex(int index)
    {
        if (index >= 0 && index < chatWindows.Count)
            focusIndex = index;
    }

    public bool IsBlockingHotkeys() =>
        network is { initialized: true }
        && (network.connectedPlayers.Count > 1 || world?.playerScoreCard != null)
        && chatWindows.Exists(window => window.input.IsFocused);

    /// <summary>Starts a new message. While a text field has the focus, that field handles the key.</summary>
    public void HandleChatButton()
    {
        if (Interface.TakesKeys || Focused is not { IsRunning: true } window)
            return;
        if (muted)
        {
            world?.gameView.infoBox.Refuse(Locale.Text(ChatWindow.MutedText));
            return;
        }
        Expand();
        window.input.Focus();
    }

    protected override void EachFrame()
    {
        if (world is not { launchdata.isMultiplayer: true })
            return;
        bool isTyping = Focused is { input.IsFocused: true };
        if (isTyping || holdsCamera)
            world.gameCamera.LockInteraction(isTyping);
        holdsCamera = isTyping;
    }

    /// <summary>
    /// One message of the history. It contains its own fade, so that all windows show the same state.
    /// </summary>
    public class MessageBundle(ulong ID, ChatEventType eventType, string[] messages)
    {
        const float ShownSeconds = 10;
        const float FadeSeconds = 1;

        public readonly ulong ID = ID;
        public readonly ChatEventType eventType = eventType;
        public readonly string[] messages = messages;

        readonly float madeAt = Time.Real;

        /// <summary>The opacity in a closed window, which only shows new messages until they fade out.</summary>
        public float Alpha => Maths.Clamp01(1 - (Time.Real - madeAt - ShownSeconds) / FadeSeconds);
    }
}
