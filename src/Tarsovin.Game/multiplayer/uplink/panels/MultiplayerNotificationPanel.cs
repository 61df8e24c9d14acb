/*
 * Slides short notices in on a card, one at a time, while one of the larger windows is open. The
 * public Show methods pick an icon token and a text and end in the private ShowNotification, which
 * drops the notice if no window is open, queues it if a card is already up, and otherwise shows it
 * and stamps the time. EachFrame lets a card go after its timeout through
 * DismissCurrentNotification, which hides it and takes the next valid message from the queue. The
 * queue and isShowingNotification are the state that these steps share.
 */
namespace vantor.ui;

/// <summary>
/// Announces new events while a window covers the map, because a match is not paused by windows.
/// </summary>
public class MultiplayerNotificationPanel : HudPart
{
    public const float AUTO_DISMISS_TIMEOUT_SECONDS = 5;

    const string ShowState = "Multiplayer Notification Show";
    const string HideState = "Multiplayer Notification Hide";
    /// <summary>
    /// Also the icon for a token that has no state of its own.
    /// </summary>
    const string AnyDecision = "default";
    const string Gift = "gift";
    const string Ping = "ping";
    const string SupportRequest = "support";
    const string Chat = "chat";

    public readonly StateSprite icon = new(new Image().Size(24));
    public readonly Label message = Theme.Text().Bold().Wrapped().MaxWidth(1000);
    public readonly Animator animator;

    /// <summary>The waiting messages. One about a decision is skipped if that has been answered meanwhile.</summary>
    public readonly Queue<(string icon, string text, BaseGameDecisions.EngagedDecision? about)> notificationQueue = [];
    public bool isShowingNotification;
    public float notificationShowTime;

    public MultiplayerNotificationPanel()
    {
        icon.State(Gift, Theme.Glyph(MaterialIconKind.Gift), Theme.Brown)
            .State(Ping, Theme.Glyph(MaterialIconKind.MapMarkerRadius), Theme.Brown)
            .State(SupportRequest, Theme.Glyph(MaterialIconKind.Bullhorn), Theme.Brown)
            .State(Chat, Theme.Glyph(MaterialIconKind.Chat), Theme.Brown);
        // The state is named by the text of the speed, and ShowTimeNotification builds its token
        // the same way. If the two texts differed, the default icon would appear.
        foreach (var (speed, glyph) in Clock3D.SpeedGlyphs)
            icon.State($"{speed}", Theme.Glyph(glyph), Theme.Brown);
        foreach (var (kind, glyph) in DecisionToken.Kinds)
            icon.State(kind, glyph, Theme.Brown);

        var card = Theme.Paper(icon, message).AsRow().AlignMiddle().Pad(24, 8).Opacity(0);
        // With shown at 0 the card is transparent and 48 units from its place, at 0.5 it is half
        // opaque and 24 units away, and at 1 it is in place.
        void Slide(float shown) => (card.Opacity, card.Position) = (shown, new Vector3(0, 48 * (1 - shown), 0));
        // Hiding never raises the opacity. A card that is already invisible stays so, where a
        // plain 1 - t would make it flash at the start.
        animator = new Animator()
            .State(ShowState, 0.25f, t => Slide(Ease.InOut(t)))
            .State(HideState, 0.25f, t => Slide(MathF.Min(card.Opacity, 1 - t)));
        // It covers the tabs of some windows, which must stay usable.
        Stack(card.ClickThrough()).Named("Notices").With(animator).With(this);
    }

    /// <summary>
    /// The overview window may be null, which counts as closed.
    /// </summary>
    bool hasOpenUI =>
        gameView.commandWindow.IsOpen()
        || gameView.settings.IsOpen()
        || gameView.zoneOverview.IsOpen()
        || gameView.region.IsOpen()
        || gameView.multiplayerOverviewWindow?.IsOpen() == true;

    /// <summary>
    /// The decision goes along so that a queued message can be checked again before it is shown.
    /// </summary>
    public void ShowNotification(BaseGameDecisions.EngagedDecision decision) =>
        ShowDecision(decision.decision.meta.token, decision);

    /// <summary>
    /// Shows how an overdue decision has been answered. The event pop-up says the same, but an open window covers it.
    /// </summary>
    public void ShowLateAnswer(BaseGameDecisions.EngagedDecision decision, string outcome) =>
        ShowNotification(decision.decision.meta.token, outcome);

    public void ShowTimeNotification(MultiplayerClockControls.Request speed) =>
        ShowNotification($"{speed}", Locale.Text("The other player has requested a speed change."));

    /// <summary>
    /// Announces a decision. For a pinged zone there is <see cref="ShowPingedZoneNotification"/>.
    /// </summary>
    public void ShowPingNotification() => ShowDecision(AnyDecision);

    /// <summary>Gifts must be claimed on the map, or they are returned.</summary>
    public void ShowGiftNotification() =>
        ShowNotification(Gift, Locale.Text("A gift from the other player waits at your headquarters."));

    public void ShowPingedZoneNotification() =>
        ShowNotification(Ping, Locale.Text("The other player has pinged a zone of yours."));

    public void ShowSupportRequestNotification() =>
        ShowNotification(SupportRequest, Locale.Text("The other player asks for your support."));

    public void ShowChatNotification(string sender, string line) => ShowNotification(Chat, $"{sender}: {line}");

    public void ShowPeaceNotification(string news) => ShowNotification("peace", news);

    public void DismissCurrentNotification()
    {
        HideNotification();
        // Hiding has cleared the flag, so the loop runs until a message is shown or the queue is
        // empty. With an answered decision A, then B and C waiting, A is skipped, B is shown and C
        // stays. If the windows have closed meanwhile, ShowNotification empties the queue, which
        // also ends the loop.
        while (!isShowingNotification && notificationQueue.TryDequeue(out var next))
            if (next.about == null || gameView.world.gameDecisions.engaged.Contains(next.about))
                ShowNotification(next.icon, next.text);
    }

    /// <summary>
    /// Nothing follows the hidden card, unlike in DismissCurrentNotification.
    /// </summary>
    public void DismissAll()
    {
        notificationQueue.Clear();
        HideNotification();
    }

    protected override void WhenCreated() => HideNotification();

    protected override void EachFrame()
    {
        if (isShowingNotification && Time.Real - notificationShowTime >= AUTO_DISMISS_TIMEOUT_SECONDS)
            DismissCurrentNotification();
    }

    /// <summary>
    /// Without a decision, as from ShowPingNotification, a queued message cannot be recognised as
    /// answered and is shown in its turn.
    /// </summary>
    void ShowDecision(string tokenIdent, BaseGameDecisions.EngagedDecision? decision = null) =>
        ShowNotification(tokenIdent, Locale.Text("A decision in {region} requires your attention!"), decision);

    void ShowNotification(string tokenIdent, string text, BaseGameDecisions.EngagedDecision? about = null)
    {
        // With no window in the way, the message is not needed, and neither are those still
        // waiting. A card that is already up stays until its time is over.
        if (!hasOpenUI)
        {
            notificationQueue.Clear();
            return;
        }
        if (isShowingNotification)
        {
            notificationQueue.Enqueue((tokenIdent, text, about));
            return;
        }

        animator.Play(ShowState);
        icon.SwitchState(icon.HasState(tokenIdent) ? tokenIdent : AnyDecision);
        message.Text = text;
        (isShowingNotification, notificationShowTime) = (true, Time.Real);
    }

    /// <summary>
    /// The flag falls at once, not after the fade, so the next message can start in the same call.
    /// </summary>
    void HideNotification()
    {
        animator.Play(HideState);
        isShowingNotification = false;
    }
}
