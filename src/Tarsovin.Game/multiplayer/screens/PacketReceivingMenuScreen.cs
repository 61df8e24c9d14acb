namespace vantor.menu;

/// <summary>A screen of the lobby. The other player can call it by name, and it follows the lobby while it shows.</summary>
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

    public abstract bool OnBackButtonPressed(ButtonEvents.Key key);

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
    }

    protected void TakeBackKey()
    {
        mainMenu.buttonEvents.Remove(OnBackButtonPressed);
        mainMenu.buttonEvents.RegisterKeyDown(ButtonEvent.back_button, OnBackButtonPressed);
    }

    /// <summary>Asks first if the other player is still there.</summary>
    protected void QuitLobby() => mainMenu.disconnectPopup.OpenQuitLobby(mainMenu.LeaveLobby);

    protected void ShowCampaignProgress()
    {
        if (CoopCampaign.isCampaign)
            coopProgress.PopulateAndShow(CoopCampaign.current, CoopCampaign.winCount);
        else
            coopProgress.Hide();
    }

    /// <summary>The title, the two players, the screen's own content, and a foot that leaves its left to the chat.</summary>
    protected void Layout(Widget content, params IEnumerable<Node> actions) =>
        Theme
            .Page(gamesInProgressBar, OnBack, topPanel, content.Grow(), Theme.Actions(actions).Height(64).AlignMiddle())
            .Gap(16)
            .With(this);
}
