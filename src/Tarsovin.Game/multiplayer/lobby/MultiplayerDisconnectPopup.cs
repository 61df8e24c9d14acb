/*
 * Uses one dialog both for the question before quitting a lobby and for the notice that the other
 * player or the hub is gone. OpenQuitLobby and ShowNotice write the texts and pass the labels and
 * actions to Show, which stores them and opens the dialog. Buttons and the back key all end in
 * Answer, which closes the dialog and then runs the stored action. The constructor subscribes to
 * network events, so the main menu's multiplayer network must exist by then.
 */
namespace vantor.menu;

/// <summary>
/// Asks before the player leaves a lobby in which the other player still is. Also tells the player when the other one
/// has left, or when the connection to the hub is lost.
/// </summary>
public class MultiplayerDisconnectPopup : Component
{
    public readonly Label title = Theme.Heading().Wrapped();
    public readonly Label description = Theme.Paragraph();
    public readonly Button exitLobbyButton;

    /// <summary>When the other player or the connection is lost, this button reports an issue instead.</summary>
    public readonly Button stayAndPlayButton;

    readonly DoZOR3d mainMenu;
    readonly Widget canvasGroup;
    readonly Fader fader;
    /// <summary>
    /// Show replaces these three actions for each dialog. Null means that the answer only closes
    /// it.
    /// </summary>
    Action? onExit;
    Action? onStay;
    Action? onBackKey;

    public MultiplayerDisconnectPopup(DoZOR3d mainMenu)
    {
        this.mainMenu = mainMenu;
        stayAndPlayButton = Theme.QuietButton(onClick: () => Answer(onStay));
        exitLobbyButton = Theme.QuietButton(onClick: () => Answer(onExit));
        canvasGroup = Theme
            .Dialog(title, description, Theme.Actions(exitLobbyButton, stayAndPlayButton))
            .Inactive()
            .With(this);
        fader = new(canvasGroup, Fader.Hidden);
        // The dialog has to stay active while it fades out, so it is only deactivated here and not
        // in Hide.
        fader.OnDidHide += _ => canvasGroup.Active = false;
        Network.onDisconnect += OnDisconnect;
        Network.lobbyManager.onLobbyJoined += OnLobbyJoined;
    }

    public bool isOpen { get; private set; }

    static bool CanReport => Addresses.SupportRootURL != "";

    SteamNetworkManager Network => mainMenu.multiplayer.network;

    /// <summary>Leaves the lobby. Only asks first if there is another player in it.</summary>
    public void OpenQuitLobby(Action? quit)
    {
        // The count includes the local player, so 1 means that nobody else is there to be left
        // behind.
        if (Network.lobbyManager.connectedPlayers.Count <= 1)
        {
            quit?.Invoke();
            return;
        }
        (title.English, description.English) = (
            "Are you sure you want to quit?",
            mainMenu.multiplayer.campaignManager.isStageAtStake
                ? CoopCampaignManager.LossWarning
                : "It might make the other player sad."
        );
        // Staying and the back key have no action: both just close the dialog, and the player
        // remains in the lobby.
        Show(("Stay and Play", null), ("Quit to Menu", quit), backKey: null);
        // This has to follow Show, which deselects both buttons.
        stayAndPlayButton.Selected = true;
    }

    public void OnPlayerDisconnectInLobby() => ShowNotice(Locale.T("Quit"), Network.hasLostHub);

    public void OnPlayerDisconnectInGame() =>
        ShowNotice(Locale.T("Close"), Lobbies.Instance.WasLost || !SteamManager.Hub.IsConnected);

    /// <summary>
    /// A notice about the previous lobby no longer applies once the player is in a new one.
    /// </summary>
    public void OnLobbyJoined(ulong lobby) => Hide();

    public void Hide()
    {
        if (!isOpen)
            return;
        isOpen = false;
        mainMenu.buttonEvents.Remove(OnBackButton);
        fader.FadeOut();
    }

    protected override void WhenDestroyed() => fader.Destroy();

    // If the other player has not returned from the match yet, they left the match and not the lobby.
    void OnDisconnect()
    {
        if (mainMenu.multiplayer.persistentLobby.isPeristentWaiting)
            OnPlayerDisconnectInGame();
        else
            OnPlayerDisconnectInLobby();
    }

    void ShowNotice(string exitLabel, bool hasLostHub)
    {
        mainMenu.chatWindow.Node.Active = false;
        (title.English, description.English) = hasLostHub
            ? ("Connection Lost", "The connection to the hub was lost.\nYou can start a new lobby once it is back.")
            : (
                "Player Disconnection",
                CanReport
                    ? "The other player has disconnected.\nIf this is happening frequently, please get in touch."
                    : "The other player has disconnected."
            );
        // The loss is the staked rank minus the current one: with 1200 staked and 1185 now, the
        // text names 15. If nothing was lost or no lobby is staked, the general text stays.
        int lostRank = hasLostHub ? Platform.Stake.rank - Platform.GetStat(TrackedStats.VERSUS_RANK) : 0;
        if (lostRank > 0 && Platform.Stake.lobby != 0)
            description.Text = Locale.Text(
                "The connection to the hub was lost, which costs you {0} Skill. If it was the hub that went down, you get it back when you next sign in.",
                lostRank
            );
        var campaign = mainMenu.multiplayer.campaignManager;
        // This is appended after the texts above are final, because they replace the whole
        // description.
        if (campaign.isStageAtStake && CoopCampaignManager.NextStageWith(campaign.current.id) is { } stage)
            description.Text += "\n" + Locale.Text("Your campaign together goes on from Stage {0}.", stage);
        // Unlike in the question, the back key leaves the lobby here, just as the exit button
        // does.
        Show(("Report an Issue", Contact), (exitLabel, mainMenu.LeaveLobby), backKey: mainMenu.LeaveLobby);
        exitLobbyButton.Selected = true;
        // Show activates this button for every dialog, so it can only be hidden afterwards.
        stayAndPlayButton.Active = CanReport;
        // The result may arrive when the dialog is already open. A ban then replaces both title
        // and description, including any lost Skill or campaign stage named there.
        if (hasLostHub)
            StartRoutine(BanListRequestHandler.GetBanStatus(Lobbies.LocalUser, ExplainBan, _ => { }));
    }

    // The hub disconnects players who are banned while they are in a lobby.
    void ExplainBan(bool isBanned)
    {
        if (isBanned)
            (title.English, description.English) = ("Player banned", "You have been banned.");
    }

    void Show((string label, Action? action) stay, (string label, Action? action) exit, Action? backKey)
    {
        (stayAndPlayButton.Label.English, onStay) = stay;
        (exitLobbyButton.Label.English, onExit) = exit;
        onBackKey = backKey;
        // The caller then selects the answer that loses nothing.
        stayAndPlayButton.Selected = exitLobbyButton.Selected = false;
        Interface.Focused?.Blur();
        AnswerButton.DelayClicks();
        // Show can run while the dialog is already open, for example when the other player leaves
        // during the question. Removing the handler first keeps it from being registered twice.
        mainMenu.buttonEvents.Remove(OnBackButton);
        mainMenu.buttonEvents.RegisterKeyDown(ButtonEvent.back_button, OnBackButton);
        isOpen = canvasGroup.Active = stayAndPlayButton.Active = true;
        fader.FadeIn();
    }

    void Contact()
    {
        // The lobby is left first, and the contact page is opened only if it is not open already.
        mainMenu.LeaveLobby();
        if (!mainMenu.contact.isOpen)
            mainMenu.GoForward(mainMenu.contact);
    }

    void Answer(Action? action)
    {
        // The buttons are still there during the fade-out. Without this check, a second click
        // would run the action again.
        if (!isOpen)
            return;
        // Closing comes first because the action may open this dialog again, for example by a
        // disconnect. Hiding afterwards would close the new one.
        Hide();
        action?.Invoke();
    }

    bool OnBackButton(ButtonEvents.Key key)
    {
        SoundController.Click();
        Answer(onBackKey);
        return true;
    }
}
