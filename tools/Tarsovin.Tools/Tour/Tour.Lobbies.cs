/*
 * Takes the multiplayer screens through a co-op lobby, a versus quick match and a private versus
 * invitation, then loses the hub on purpose. One scripted friend plays the other side in all
 * three, so it must leave one lobby before the next begins. The real screens are driven through
 * player, while the friend's moves are sent as messages, and the two are interleaved so that each
 * picture shows a state both have reached.
 */
using Tarsovin.Hub.Protocol;

namespace Tarsovin.Tools;

// From the home screen to the countdown, on a real hub. The other players are scripted.
sealed partial class Tour
{
    void LobbyScreens()
    {
        using var hub = new LocalHub();
        hub.SignIn("Mira");
        // Signs out even when a step fails, so that later chapters do not start signed in to a hub
        // that is gone.
        try
        {
            var friend = ScriptedPeer.Create(hub, "Tomas");
            FillMultiplayerBoards(hub, friend.Id);
            Show("Multiplayer", "modes");
            CoopWithAFriend(friend);
            VersusByQuickMatch(friend);

            // The friend hosts this time, so the lobby is reached by accepting an invitation
            // rather than by searching. The mode is written into the lobby data before the
            // invitation goes out.
            friend.Leave().Host(isPublic: false, data => data.gameMode = SteamLobbyData.NetworkGameMode.versus);
            friend.Do(() => friend.Lobbies.Invite(Lobbies.LocalUser));
            TakeSettledPicture("invitation");
            player.Click("Accept");
            friend.AwaitReplies().Introduce(isCoop: false);
            TakeSettledPicture("private versus");
            // Kills the hub while both are still in the lobby. The Quit button is polled for,
            // since the loss is noticed only after some steps.
            hub.Kill();
            friend.AwaitReplies();
            host.StepUntil(() => MenuPlayer.Find("Quit") != null);
            TakeSettledPicture("hub lost");
            player.Click("Quit");
            Show("Multiplayer", "offline");
            player.Click("Close");
        }
        finally
        {
            SteamManager.SignOut();
        }
    }

    /// <summary>
    /// Fills both boards with ten players in falling order: versus runs from 2840 down to 1787, and
    /// co-op from 91400 down to 36230. Each player is introduced to the partner before uploading,
    /// as the co-op score names that partner in its details.
    /// </summary>
    static void FillMultiplayerBoards(LocalHub hub, ulong partner)
    {
        string[] names = ["Anneli", "Bashir", "Chen Wei", "Dagny", "Emeka", "Farida", "Goran", "Hana", "Ilya", "Jun"];
        foreach (var (place, name) in names.Index())
        {
            var player = hub.AddPlayer(name);
            hub.Introduce(player.LocalId, partner);
            player.UploadScores([
                new(Boards.Versus, 2840 - 117 * place, []),
                new(Boards.Coop[Difficulty.Normal], 91_400 - 6_130 * place, Boards.PartnerDetails(partner)),
            ]);
        }
    }

    void CoopWithAFriend(ScriptedPeer friend)
    {
        // The campaign with this friend and the co-op rank are stored before the page opens, so
        // that it has progress to show, to pause and to reset.
        App.sharedSettings.coopPairProgress.Add(new(friend.Id, 8, 7, isPaused: false, [0, 1, 1, 2, 3, 2, -1, -1, -1]));
        Platform.SetStat(TrackedStats.COOP_RANK, 12);
        Platform.SetStat(TrackedStats.COOP_LEVEL, 4);
        Show("Co-Op");
        ShowAndGoBack("Co-Op Manual");
        ShowAndGoBack("Full Leaderboards");
        Show("Play with a Friend", "private lobby");
        Show("Invite a Friend");
        player.Click("Anneli");
        // The click above picks Anneli, one of the board players, who never answers. The scripted
        // friend is therefore invited in code and joins the lobby that the screen has just opened.
        friend.Do(() => Lobbies.Instance.Invite(friend.Id)).Join(Lobbies.Instance.Current);
        friend.Introduce(isCoop: true);
        friend.Say("Ready when you are. I can take the mountains.").Send(nameof(MPGameSetup.ReceiveNextVote), true);
        TakeSettledPicture("co-op setup");
        ShowAndGoBack("Reset the campaign");
        Show("Pause the campaign", "campaign paused");
        player.Click("Resume Campaign", "Select your Advisors");
        player.Click(Menu.staffSelect.buttons[0].toggle).Click("Doctor");
        TakeSettledPicture("advisers");
        Back();
        new LobbyPlayer(host).Say("Good. I will fly the drones, then.");
        Show("Chat");
        player.Click("Chat", "Next");
        // The friend moves on as well, since the player's own Next is only one side of the step.
        friend.Send(nameof(MPGameSetup.GoNext));
        host.Step(600);
        TakeSettledPicture("co-op regions");
        ShowAndGoBack("Region details");
        Show("Leave Lobby");
        player.Click("Quit to Menu");
        friend.Leave();
        Back();
    }

    void VersusByQuickMatch(ScriptedPeer rival)
    {
        Show("Versus");
        ShowAndGoBack("Versus Manual");
        Show("Quick Match", "searching");
        // Joins the very lobby that the search has opened, which is why the search must be on the
        // screen first.
        rival.Join(Lobbies.Instance.Current).Introduce(isCoop: false, rank: 2760);
        TakeSettledPicture("versus setup");
        ShowAndGoBack("Versus statistics");
        player.Click("Next");
        rival.Send(nameof(MPGameSetup.GoNext)).Send(nameof(DozorMultiplayerController.RequestGovernor), rival.Id, 3);
        player.Settle().Click("Ready");
        // The player is ready already, so this message completes the pair and brings the
        // countdown. Leaving during it gives the disconnection picture.
        rival.Send(nameof(DozorMultiplayerController.OpponentReadyStateChange), true);
        TakeSettledPicture("countdown");
        rival.Leave();
        TakeSettledPicture("disconnection");
        player.Click("Quit");
    }

    /// <summary>
    /// Rests the pointer after settling and just before the picture, so that it is in the same
    /// place whatever was clicked last.
    /// </summary>
    void TakeSettledPicture(string name)
    {
        player.Settle();
        RestPointer();
        TakePicture(name);
    }
}
