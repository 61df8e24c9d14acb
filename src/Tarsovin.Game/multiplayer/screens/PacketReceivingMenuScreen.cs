using static vantor.game.VantorPacket;

namespace vantor.menu;

/// <summary>
/// Base class for the lobby's screens. They can receive messages from the other player, and are refreshed when the
/// lobby changes.
/// </summary>
public abstract class PacketReceivingMenuScreen(DoZOR3d mainMenu) : MenuScreen3d(mainMenu), IVantorPacketReceiver
{
    public readonly MultiplayerMenuGamesInProgress gamesInProgressBar = new();
    public readonly LobbyTopPanel topPanel = new(mainMenu);
    public readonly CoopBar coopProgress = new();

    protected DozorMultiplayerController multiplayer => mainMenu.multiplayer;
    protected SteamNetworkManager network => multiplayer.network;
    protected SteamLobbyManager lobby => network.lobbyManager;
    protected List<SteamPlayerData> players => network.connectedPlayers;
    protected CoopCampaignManager CoopCampaign => multiplayer.campaignManager;
    protected PlayerDetails Own => multiplayer.localPlayerDetails;
    protected PlayerDetails Other => multiplayer.opponentPlayerDetails;

    public virtual IVantorSubPacketReceiver?[]? NonMonoReceivers() => null;

    public abstract void RefreshUI();

    /// <summary>Not used.</summary>
    public virtual void FollowUp(VantorPacket packet) { }

    public abstract bool OnBackButtonPressed(ButtonEvents.Key key);

    public void SendEmpty(Target target) => network.SendEmpty(target);

    public void SendImmediateEmpty(Target target) => network.SendImmediateEmpty(target);

    public void SendMethod(Target target, string method, params object[] values) =>
        network.SendMethod(target, method, values);

    public void SendImmediateMethod(Target target, string method, params object[] values) =>
        network.SendImmediateMethod(target, method, values);

    public void SendProperty(Target target, string field, object value) => network.SendProperty(target, field, value);

    public void SendImmediateProperty(Target target, string field, object value) =>
        network.SendImmediateProperty(target, field, value);

    public void RefreshStatUI()
    {
        topPanel.UpdateRank();
        topPanel.UpdateLevel();
    }

    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward)
    {
        lobby.onLobbyUIUpdate -= RefreshUI;
        lobby.onLobbyUIUpdate += RefreshUI;
    }

    public override void OnWillBecomeHidden(MenuScreen? next, bool forward)
    {
        lobby.onLobbyUIUpdate -= RefreshUI;
        mainMenu.buttonEvents.Remove(OnBackButtonPressed);
        // The question whether to leave may be open. On the next screen, leaving can have other consequences.
        mainMenu.disconnectPopup.Hide();
    }

    protected void TakeBackKey()
    {
        mainMenu.buttonEvents.Remove(OnBackButtonPressed);
        mainMenu.buttonEvents.RegisterKeyDown(ButtonEvent.back_button, OnBackButtonPressed);
    }

    /// <summary>Leaves the lobby. If the other player is still there, asks first.</summary>
    protected void QuitLobby() => mainMenu.disconnectPopup.OpenQuitLobby(mainMenu.LeaveLobby);

    protected void ShowCampaignProgress()
    {
        if (CoopCampaign.isCampaign)
            coopProgress.PopulateAndShow(CoopCampaign.current, CoopCampaign.winCount);
        else
            coopProgress.Hide();
    }

    /// <summary>
    /// Arranges the title, the two players, the content and the buttons. The lower left corner remains free for the
    /// chat.
    /// </summary>
    protected void Layout(Widget content, params IEnumerable<Node> actions) =>
        Theme
            .Page(gamesInProgressBar, OnBack, topPanel, content.Grow(), Theme.Actions(actions).Height(64).AlignMiddle())
            .Gap(16)
            .With(this);
}
