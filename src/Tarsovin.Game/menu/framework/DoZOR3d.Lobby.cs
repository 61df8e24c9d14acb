namespace vantor.menu;

// Entering and leaving a lobby.
public partial class DoZOR3d
{
    public readonly DozorMultiplayerController multiplayer;
    public readonly MPGameModeSelect multiGameModeSelect;
    public readonly MPSelectedMode multiSelectedMode;
    public readonly MPGameSetup multiGameSetup;
    public readonly MPMapSelect multiMapSetup;
    public readonly MenuManual3d coopManual;
    public readonly MenuManual3d versusManual;
    public readonly ChatWindowManager chatManager = new();
    public readonly ChatWindow chatWindow;
    public readonly MultiplayerDisconnectPopup disconnectPopup;

    readonly Widget overlays = Stack().Fill();
    MenuPopup? invitation;
    MenuPopup? failureToJoin;

    /// <summary>The record of the last match, if both players return to their lobby.</summary>
    ExitData? returnedMatch;

    /// <summary>
    /// Whether the player has come from a match to wait for the other player, or to be told that the other one has
    /// left.
    /// </summary>
    bool expectsOtherPlayer;

    /// <summary>Adds a dialog of a lobby screen in front of the chat.</summary>
    public void AddOverlay(Node dialog) => overlays.Add(dialog);

    /// <summary>The region is only a placeholder until the match starts.</summary>
    public void BeginMultiplayerLaunch(bool isCoop)
    {
        launcher = new LaunchData(Launcher.FloodPlains, null, new MultiplayerMetadata { isCoop = isCoop });
        activeCampaign = null;
    }

    public void HandleLobbyJoin(ulong lobbyId)
    {
        failureToJoin?.Close();
        PostponeNews();
        // The chosen advisors are part of the launch record, which is about to be replaced.
        if (staffSelect.isOpen)
            staffSelect.SaveStaff();
        BeginMultiplayerLaunch(multiplayer.lobby.IsCoopLobby());
        if (multiGameSetup.isOpen)
            multiGameSetup.ReinitialiseScreen(forward: true);
        else
        {
            GoForwardWithSound(multiGameSetup);
            ForgetHistory();
        }
        multiplayer.PrepareGame();
    }

    /// <summary>
    /// Called when the player closes the program's window. Returns a question if that costs a stage of the co-op
    /// campaign.
    /// </summary>
    public MenuPopup? AskToExit()
    {
        if (!multiplayer.campaignManager.isStageAtStake || !multiplayer.HasBothPlayers)
            return null;
        multiplayer.UnreadyUp(); // Otherwise, the match could start during the question.
        return CoopCampaignManager.AskToLoseStage(ProgressAlerts.Exit);
    }

    public void LeaveLobby()
    {
        multiplayer.lobby.CloseLobby();
        LeaveLobbyScreens();
    }

    /// <summary>
    /// If one of the lobby's screens is open, goes back to the last screen before them in the history.
    /// </summary>
    public void LeaveLobbyScreens()
    {
        chatWindow.Node.Active = false;
        var before = stack.TakeWhile(screen => screen != multiGameSetup && screen != multiMapSetup).Last();
        if (before != Top)
            GoBackTo(before);
        // Show the news that FindReturnedMatch has held back.
        if (returnedMatch != null)
            RunExitData(TakeExitData());
    }

    public bool OnChatButton(ButtonEvents.Key key)
    {
        bool isOnLobbyScreen = multiMapSetup.isOpen || multiGameSetup.isOpen || staffSelect.isOpen;
        if (multiplayer.lobby.currentLobbyID == 0 || !isOnLobbyScreen || buttonEvents.dialogs.Count > 0)
            return false;
        chatManager.HandleChatButton();
        return true;
    }

    public void ShowVersionMismatchMessage(string own, string other)
    {
        Log.Info("Game versions do not match; self: {0}, other: {1}", own, other);
        LeaveLobby();
        failureToJoin = Ask.Tell("Warning", "Game versions do not match");
    }

    /// <summary>
    /// Calculates the initial rank of a new player from their single-player wins. It is only sent to the hub after the
    /// hub has been asked whether it has a record from another computer.
    /// </summary>
    public void InitializePlayerVersusRank()
    {
        var gameSettings = App.sharedSettings;
        if (
            gameSettings.hasUploadedInitialVersusRank
            || Platform.GetStat(TrackedStats.VERSUS_RANK) != TrackedStats.DEFAULT_VERSUS_RANK
            || Platform.GetStat(TrackedStats.VERSUS_BEST_RANK) > 0
        )
            return;
        int rank = gameSettings.progress.highestDifficultyCampaign switch
        {
            Difficulty.MegaBrutal => 2300,
            _ when HasThreeWinsAt(Difficulty.MegaBrutal) => 2200,
            Difficulty.Brutal => 2000,
            _ when HasThreeWinsAt(Difficulty.Brutal) => 1800,
            Difficulty.Normal => 1700,
            _ when HasThreeWinsAt(Difficulty.Normal) => 1500,
            _ when HasThreeWinsAt(Difficulty.Casual) => 1200,
            _ => TrackedStats.DEFAULT_VERSUS_RANK,
        };
        Platform.SetStat(TrackedStats.VERSUS_RANK, rank);
        gameSettings.hasUploadedInitialVersusRank = true;
        gameSettings.Save();
        MultiplayerController.SendRankAnalytics();
        Log.Debug("Initialised player versus rank to {0}", rank);

        static bool HasThreeWinsAt(int difficulty) =>
            Launcher.All.Count(map => map.highestCompletedDifficulty == difficulty) >= 3;
    }

    Widget LobbyLayer()
    {
        var network = chatManager.network = multiplayer.network;
        network.receivers.AddRange(multiplayer, multiGameSetup, multiMapSetup, chatManager);
        var chat = chatWindow.canvasGroup.Width(LobbyLook.ChatWidth).Anchor(Anchor.BottomLeft, 96, 64).Inactive();
        return Stack(network, multiplayer, chatManager, Stack(chat).Fill().MaxWidth(2080), overlays, disconnectPopup)
            .Fill();
    }

    void ShowLobbyFailure(string reason)
    {
        LeaveLobbyScreens();
        failureToJoin = Ask.Tell("Cannot join the game", reason, "Close");
    }

    void ShowInvitation(ulong lobby, ulong inviter)
    {
        if (invitation != null || multiplayer.HasBothPlayers)
            return;
        string mode = ModeOf(lobby);
        // If two players have invited each other, both have agreed. Both ask to join the other's lobby, and the hub
        // accepts only the first request.
        if (Lobbies.Instance.Invitations.ContainsKey(inviter) && mode == ModeOf(Lobbies.Instance.Current))
        {
            multiplayer.lobby.JoinLobby(lobby, fromDesktop: false);
            return;
        }
        bool isAccepted = false;
        invitation = MenuPopup.Show(
            Locale.Text("Invitation"),
            mode == $"{SteamLobbyData.NetworkGameMode.versus}"
                ? Locale.Text("{0} challenges you to a versus match.", Lobbies.NameOf(inviter))
                : Locale.Text("{0} invites you to a co-op game.", Lobbies.NameOf(inviter)),
            Locale.Text("Decline"),
            Locale.Text("Accept"),
            null,
            _ =>
            {
                isAccepted = true;
                disconnectPopup.Hide();
                LeaveLobby();
                chatManager.ClearAllMessages();
                Lobbies.Instance.AcceptInvitation(lobby);
            },
            closeAction: _ =>
            {
                invitation = null;
                if (isAccepted)
                    return;
                Lobbies.Instance.DeclineInvitation(lobby);
                Lobbies.Instance.FindInvitation();
            }
        );

        static string ModeOf(ulong lobby) => Lobbies.Instance.GetLobbyData(lobby, SteamLobbyData.GAME_MODE_KEY);
    }

    void DropInvitation()
    {
        if (multiplayer.HasBothPlayers)
            invitation?.Close();
    }

    /// <summary>
    /// Finds out whether both players return to their lobby: both voted to continue, and neither has left since. If so,
    /// puts the news back into the queue, because it would cover the lobby while the other player waits.
    /// </summary>
    void FindReturnedMatch(List<ExitData> records)
    {
        expectsOtherPlayer = records.Exists(record =>
            record.command is ExitData.Command.ShowMultiplayerLobbyScreen or ExitData.Command.ShowMultiplayerDisconnect
        );
        returnedMatch = records.Find(record =>
            record is { command: ExitData.Command.ShowMultiplayerLobbyScreen, launchData: { } match }
            && Lobbies.Instance.GetNumLobbyMembers(match.lobbyID) == 2
        );
        if (returnedMatch == null)
            return;
        ExitData.setup.AddRange(records.FindAll(record => record.IsNews));
        records.RemoveAll(record => record.IsNews);
    }

    /// <summary>
    /// If both players return to their lobby, rejoins it. Otherwise leaves it, and if <see cref="expectsOtherPlayer"/>
    /// is set, says that the other player has left.
    /// </summary>
    void ReturnFromMatch()
    {
        if (returnedMatch is { launchData: { } match })
        {
            int difficulty = Math.Min(match.difficulty, match.opponentData?.difficulty ?? match.difficulty);
            // Set this first. Otherwise, rejoining the lobby would already send this player's choices.
            multiplayer.persistentLobby.isPeristentWaiting = true;
            multiplayer.lobby.RejoinLobbyFromGameQuit(match.lobbyID, this);
            multiplayer.persistentLobby.PersistentLobbyArrival(
                fromLocal: true,
                wasWin: returnedMatch.scoreCard is { gameWin: true },
                difficulty
            );
            return;
        }
        Lobbies.Instance.LeaveLobby();
        if (expectsOtherPlayer)
            disconnectPopup.OnPlayerDisconnectInGame();
    }

    void ConnectToPlatform()
    {
        multiplayer.lobby.onLobbyJoined += HandleLobbyJoin;
        multiplayer.lobby.onVersionMismatch += ShowVersionMismatchMessage;
        multiplayer.lobby.onLobbyFailed += ShowLobbyFailure;
        multiplayer.lobby.onLobbyInvite += ShowInvitation;
        multiplayer.lobby.onLobbyUIUpdate += DropInvitation;
        multiplayer.Listen();
        if (!SteamManager.Initialized || SteamManager.GetLaunchHandler<SteamLaunchHandler>() is not { } handler)
            return;
        handler.scenarioLauncher = this;
        if (!handler.hadFirstQuery)
            SteamManager.HandleNewLaunchQuery();
    }
}
