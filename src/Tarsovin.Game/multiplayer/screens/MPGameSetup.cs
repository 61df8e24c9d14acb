/*
 * Runs the lobby screen where two players settle their choices and then move on to region
 * selection together. Initialise comes first and prepares the mode, the search clock and, for an
 * invitation, a hosted lobby; showing the screen then leads through ReinitialiseScreen to
 * RefreshUI. RefreshUI redraws from the state held by the multiplayer controller, the lobby and
 * the network, and the controller events hooked up in WhenCreated lead back to it. Each game keeps
 * two vote flags, one changed by its own button and one by a message from the other game. When
 * both are set, GoNext runs in both games.
 */
using static vantor.game.NetworkReceiver.Reciever;
using static vantor.game.SteamLobbyData;
using NetworkState = vantor.game.SteamNetworkManager.NetworkState;

namespace vantor.menu;

/// <summary>
/// The screen where two players meet, choose their animal, name and difficulty, and vote to continue.
/// </summary>
public partial class MPGameSetup : PacketReceivingMenuScreen
{
    /// <summary>
    /// This player's vote here is mirrored as opponentVotedNext in the other game, so a change must
    /// be both stored and sent, as VoteNext does.
    /// </summary>
    bool playerVotedNext;
    bool opponentVotedNext;
    float searchCountdownStartTime;

    bool IsCoop => multiplayer.IsCoop;

    /// <summary>
    /// Call this before showing the screen. For a private game, it also creates the lobby, unless the player is already
    /// in one with somebody else.
    /// </summary>
    public void Initialise(bool isPrivateGame)
    {
        multiplayer.TakeOwnDifficulty(isPrivateGame);
        // Uses the argument and not the lobby's own privacy setting, because the lobby is only
        // hosted or searched for after this call.
        ShowControlsForMode(isPrivateGame);
        // A private game with one connected player and no received data gives true and hosts a
        // lobby. With two connected it gives false, so the existing lobby is kept.
        bool isInviting = isPrivateGame && lobby.connectedPlayers.Count <= 1 && !multiplayer.receivedData;
        (invitation.Active, loadingPlayer.Active) = (isInviting, !isInviting);
        searchCountdownStartTime = Time.Real;
        if (isInviting)
            lobby.Host(new DovrexLobbyData { gameMode = IsCoop ? NetworkGameMode.coop : NetworkGameMode.versus });
    }

    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward)
    {
        base.OnWillBecomeVisible(previous, forward);
        ReinitialiseScreen(forward);
    }

    public override void OnWillBecomeHidden(MenuScreen? next, bool forward)
    {
        base.OnWillBecomeHidden(next, forward);
        RefreshUI();
        inviteDialog.Close();
        // A player who is choosing advisors keeps their vote and the chat, so the other player's
        // vote can still complete the pair meanwhile.
        if (next == mainMenu.staffSelect)
            return;
        playerVotedNext = opponentVotedNext = false;
        if (next != mainMenu.multiMapSetup)
            mainMenu.chatWindow.Node.Active = false;
    }

    public void ReinitialiseScreen(bool forward)
    {
        // Only a fresh entry clears the votes. Coming back, for example from the advisors, keeps
        // them.
        if (forward)
        {
            playerVotedNext = opponentVotedNext = false;
            ShowVotes();
        }
        ignoredByBackButton = false;
        multiplayer.TakeOwnVersusName();
        // With a second player connected, the names already held stay in place instead of being
        // overwritten by this player's saved ones.
        if (players.Count <= 1)
        {
            multiplayer.operationLeftName = settings.multiplayerNameLeft;
            multiplayer.operationRightName = settings.multiplayerNameRight;
        }
        mainMenu.chatWindow.Node.Active = true;
        RefreshUI();
        TakeBackKey();
    }

    public override void RefreshUI()
    {
        // The difficulty depends on whether the lobby is private, and the two players must have different animals.
        multiplayer.TakeOwnDifficulty(lobby.isFriendsOnly);
        // Must run before ShowLobby, so that the animals are drawn after any change made here.
        StepAsideFromOpponentsAnimal();
        ShowLobby();
    }

    void ShowLobby()
    {
        bool isPair = multiplayer.HasBothPlayers;
        ShowControlsForMode(lobby.isFriendsOnly);
        ShowAnimals();
        ShowDifficulties();
        ShowName();
        cancelButton.Active = !isPair;
        mainMenuButton.Active = isPair;
        // This only blocks the local button. GoNext checks the loading state again, since it can
        // also be called by a message.
        nextButton.Interactable = isPair && multiplayer.IsFullyLoaded();
        topPanel.Init(IsCoop);
        gamesInProgressBar.UpdateTitleSetup();
        ShowOpponentOrWaiting(isPair);
        ShowCampaign();
    }

    /// <summary>
    /// The argument is not needed, because ShowCampaign reads the current state from CoopCampaign.
    /// </summary>
    public void OnCampaignUpdate(bool isPaused) => ShowCampaign();

    public void OnCampaignReset() => ShowCampaign();

    void ShowCampaign()
    {
        trashButton.Active = pauseButton.Active = header.Active = CoopCampaign.isCampaign;
        activateButton.Active = CoopCampaign.isActivateAvailable;
        ShowCampaignProgress();
        RefreshTopText();
    }

    public void PauseCampaign() => CoopCampaign.ChangePauseCampaign(localCall: true, isPaused: true);

    public void ActivateCampaign() => CoopCampaign.ChangePauseCampaign(localCall: true, isPaused: false);

    public void ResetCampaign() => CoopCampaign.ShowResetPopup();

    public void OnButtonInvitePressed() => inviteDialog.Open();

    /// <summary>
    /// Works as a toggle, so a second press withdraws the vote. It does not test for two votes
    /// itself: if A votes first and B second, it is A's ReceiveNextVote that finds both flags set
    /// and moves both games on.
    /// </summary>
    public void VoteNext()
    {
        playerVotedNext = !playerVotedNext;
        ShowVotes();
        SendImmediateMethod(VantorPacket.Target.Player, nameof(ReceiveNextVote), playerVotedNext);
    }

    /// <summary>The player who voted first continues when the second vote arrives, and notifies the other.</summary>
    [NetworkReceiver(METHOD)]
    public void ReceiveNextVote(bool vote)
    {
        opponentVotedNext = vote;
        ShowVotes();
        if (!playerVotedNext || !opponentVotedNext)
            return;
        SendImmediateMethod(VantorPacket.Target.Player, nameof(GoNext));
        GoNext();
    }

    [NetworkReceiver(METHOD)]
    public void GoNext()
    {
        // If both players vote at the same moment, both games call this and send this message. Ignore the second call.
        if (!multiplayer.IsFullyLoaded() || mainMenu.stack.Contains(mainMenu.multiMapSetup))
            return;
        // Cleared here as well as on hiding, because a player in the advisor screen has already
        // left this one with the votes kept.
        playerVotedNext = opponentVotedNext = false;
        ignoredByBackButton = true;
        // Do not interrupt a player who is choosing advisors. Going back from there leads to the next screen.
        if (!isOpen && mainMenu.staffSelect.isOpen)
            mainMenu.ReplacePreviousScreenOnStack(mainMenu.multiMapSetup, this);
        else
            mainMenu.GoForwardWithSound(mainMenu.multiMapSetup);
    }

    public void CancelSearch()
    {
        SoundController.Clack();
        mainMenu.LeaveLobby();
    }

    /// <summary>
    /// The vote is only toggled when it is set; calling VoteNext without that check would cast a
    /// vote instead of withdrawing one.
    /// </summary>
    public override void OnBack()
    {
        // Otherwise, the other player's vote could open the regions during the question, and leaving then costs a stage.
        if (playerVotedNext)
            VoteNext();
        QuitLobby();
    }

    public override bool OnBackButtonPressed(ButtonEvents.Key key)
    {
        if (!isOpen)
        {
            Log.Error(
                "Multiplayer mode setup is not open but is still trying to process back button events. Ignoring event."
            );
            return false;
        }
        // The key counts as handled but does nothing while the disconnect popup is open, so it
        // cannot also leave the lobby behind it.
        if (mainMenu.disconnectPopup.isOpen)
            return true;
        if (inviteDialog.Node.Active)
            inviteDialog.Close();
        else if (multiplayer.HasBothPlayers)
            OnBack();
        else
            CancelSearch();
        return true;
    }

    /// <summary>
    /// Hiding the screen does not detach these handlers, so RefreshUI and the campaign handlers
    /// must also work while another screen is open.
    /// </summary>
    protected override void WhenCreated()
    {
        multiplayer.animalChange += RefreshUI;
        multiplayer.difficultyChange += RefreshUI;
        multiplayer.onOperationNameChange += RefreshUI;
        multiplayer.onRankingChange += RefreshUI;
        multiplayer.onGovernorSelectionChange += RefreshUI;
        CoopCampaign.onCampaignSync += OnCampaignUpdate;
        CoopCampaign.onCampaignPauseChange += OnCampaignUpdate;
        CoopCampaign.onCampaignReset += OnCampaignReset;
    }

    protected override void EachFrame()
    {
        // Minutes are not split into hours: 125 seconds show as 02:05 and 3725 seconds as 62:05.
        int seconds = (int)(Time.Real - searchCountdownStartTime);
        bool isSearching = lobby.connectedPlayers.Count <= 1 && !lobby.isFriendsOnly;
        searchTimeText.Text = isSearching ? $"{seconds / 60:D2}:{seconds % 60:D2}" : "";
    }

    void ShowControlsForMode(bool isPrivateGame)
    {
        difficultyToggleLeft.Active = difficultyToggleRight.Active = IsCoop || isPrivateGame;
        (coopNameInputParent.Active, versusNameInputParent.Active) = (IsCoop, !IsCoop);
    }

    void RefreshTopText()
    {
        // The stage is one more than the wins so far, so a campaign without wins is at stage 1.
        header.Text = Locale.Text("CO-OP CAMPAIGN ACTIVE: STAGE {0}", Locale.Number(CoopCampaign.winCount + 1));
        subheader.Text =
            CoopCampaign.isCampaign ? Locale.Text("Can you stabilise the whole country together - region by region?")
            : IsCoop || lobby.isFriendsOnly ? Locale.Text("Choose your Operation's icon, name and difficulty here.")
            : Locale.Text(
                "Choose your Operation's icon and name here. Difficulty is set automatically based on your Skill."
            );
    }

    /// <summary>
    /// The hint appears only while the votes differ. With no votes or two votes there is nobody to
    /// wait for.
    /// </summary>
    void ShowVotes()
    {
        playerPin.ShowIf(playerVotedNext, forLocalPlayer: true);
        opponentPin.ShowIf(opponentVotedNext, forLocalPlayer: false);
        voteHint.Text =
            playerVotedNext == opponentVotedNext ? ""
            : playerVotedNext ? Locale.Text("Waiting for the other player")
            : Locale.Text("The other player is ready to go on");
    }

    void ShowOpponentOrWaiting(bool isPair)
    {
        bool isWaiting =
            network.networkState
            is NetworkState.CreatingLobby
                or NetworkState.JoiningLobby
                or NetworkState.SearchingForLobby
                or NetworkState.WaitingForPlayers;
        // This has to happen before loadingPlayer is set below, which reads invitation.Active.
        // Only Initialise turns the invitation on again.
        if (isPair)
        {
            invitation.Active = false;
            inviteDialog.Close();
        }
        inviteButton.Interactable = lobby.isHosting;
        opponentContentParent.Active = !isWaiting && multiplayer.receivedData;
        loadingPlayer.Active = !opponentContentParent.Active && !invitation.Active;
    }
}
