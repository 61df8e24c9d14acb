/*
 * Takes two player processes through the multiplayer lobby, from the menu to the launch of a
 * match, and checks that both see the same thing. TwoPlayers.Play gives both the same script,
 * which branches on process.Index (0 is Mira, 1 is Tomas). AwaitOtherAt is where they wait for
 * each other, so both must reach the same meeting points in the same order. PlayStaged stands
 * between one lobby and the next: it shows an empty scene and returns to the menu, with a result
 * if there is one.
 */
using System.Runtime.CompilerServices;

namespace Tarsovin.Match.Tests;

/// <summary>
/// Two real games on a real hub, controlled by clicks until the match would start. The results of matches are
/// simulated.
/// </summary>
public sealed class LobbyPairTests
{
    const string BetweenMenus = "A staged match";

    [Fact]
    public void Two_players_meet_in_every_way_and_agree_on_their_match()
    {
        var printed = TwoPlayers.Play(process =>
        {
            var player = OpenMultiplayer(process);
            foreach (
                var (coop, inviters) in new[] { (true, 0), (true, 1), (true, 2), (false, 0), (false, 1), (false, 2) }
            )
            {
                // Their ranks are too different for an immediate match. Both press Quick Match in the same frame.
                Platform.SetStat(TrackedStats.VERSUS_RANK, process.Index == 0 ? 1000 : 1900);
                // With a single inviter, the second player chooses no mode, because accepting the
                // invitation has to bring it into the right one.
                if (inviters != 1 || process.Index == 0)
                    player.Choose(coop);
                process.AwaitOtherAt("the mode");
                // Zero inviters means that both use Quick Match. With one, process 0 invites and
                // process 1 accepts; with two, both invite each other and nobody accepts.
                _ =
                    inviters == 0 ? player.QuickMatch()
                    : process.Index < inviters ? player.Invite(process.Index == 0 ? "Tomas" : "Mira")
                    : player.AcceptInvitation();
                MakeChoices(process, player.AwaitOtherPlayer());
                var menu = player.Menu;
                var launch = player.Ready();
                var (own, other) = (menu.multiplayer.localPlayerDetails, launch.opponentData ?? throw Unset.Link());
                // In co-op only process 0 picks a governor and a region, so the two sides differ.
                // In versus both make the same picks, so their indices are equal.
                Assert.Equal(
                    (coop, coop, coop),
                    (launch.IsCoop, own.mapIndex != other.mapIndex, own.governorIndex != other.governorIndex)
                );
                Console.WriteLine(
                    $"{launch.lobbyID} {launch.multiplayerSeed} {string.Join(' ', menu.multiplayer.CreateLaunchData().Select(it => it.meta.ident))}"
                );
                // Prints the details of process 0 first in both processes, so that the two outputs
                // can be compared line by line.
                foreach (var one in process.Index == 0 ? [own, other] : new[] { other, own })
                    Console.WriteLine(
                        $"{one.mapIndex} {one.governorIndex} {one.difficulty} {(coop ? launch.operationName : one.operationName + one.tierBundle?.GetIdent())}"
                    );
                PlayStaged(process, null);
            }
        });

        // Six rounds print three lines each, one for the launch and one for each player, which
        // makes 18.
        Assert.Equal(18, printed[0].Count);
        Assert.Equal(printed[0], printed[1]);
    }

    [Fact]
    public void Two_partners_play_their_campaign_whoever_returns_first() =>
        TwoPlayers.Play(process =>
        {
            var player = OpenMultiplayer(process).Choose(coop: true).QuickMatch();
            // A win leads one stage on and a loss one stage back, so the expected stages are 2, 3
            // and 2. The middle value says who returns to the menu first.
            foreach (var (won, first, stage) in new[] { (true, 0, 2), (true, 1, 3), (false, 1, 2) })
            {
                PlayStaged(process, Result(player.Next().Ready(), won), first);
                player.AwaitOtherPlayer().Await("the stage", () => MenuPlayer.Sees($"ACTIVE: STAGE {stage}"));
            }
            process.AwaitOtherAt("the restart");
            App.LoadMenu();
            process.Menus.Settle();
            // Empties the progress held in memory before booting, so the stage expected later
            // cannot simply be left over in this collection.
            App.sharedSettings.coopPairProgress.Clear();
            App.Boot();
            process.AwaitOtherAt("a new start");
            OpenMultiplayer(process).Choose(coop: false).QuickMatch();
            // Both win a versus match here; the co-op lobby opened afterwards must still show
            // stage 2.
            PlayStaged(process, Result(player.Next().Ready(), won: true));
            player.AwaitOtherPlayer();
            process.AwaitOtherAt("a versus win, which does not count");
            OpenMultiplayer(process).Choose(coop: true).QuickMatch().AwaitOtherPlayer();
            Assert.True(MenuPlayer.Sees("ACTIVE: STAGE 2"));

            OneClicks(0, () => MenuPlayer.Find("Resume Campaign") != null, "Pause the campaign");
            OneClicks(1, () => MenuPlayer.Sees("ACTIVE: STAGE 2"), "Resume Campaign");
            OneClicks(1, () => App.sharedSettings.coopPairProgress.Count == 0, "Reset the campaign", "Reset");

            // One player votes to continue, but the other one does not return.
            PlayStaged(
                process,
                player.Next().Ready() is var launch && process.Index == 0 ? Result(launch, won: true) : null
            );
            if (process.Index == 0)
                player.Click("Close").Await("the home screen", () => player.Menu.home.isOpen);

            // Lets one player click while the other clicks nothing, then has both wait until the
            // effect shows on their own side.
            void OneClicks(int who, Func<bool> bothSee, params string[] captions)
            {
                process.AwaitOtherAt("the turn to click");
                player.Click(process.Index == who ? captions : []).Await(captions[0], bothSee);
            }
        });

    [Fact]
    public void A_player_who_loses_the_partner_or_the_hub_is_told_and_can_start_again() =>
        TwoPlayers.Play(process =>
        {
            var player = OpenMultiplayer(process).Choose(coop: true);
            // Each screen is tried twice: first process 1 closes its connection, so that the
            // partner is told of a disconnection, then the hub dies and both lose it.
            foreach (string screen in new[] { "setup", "advisers", "regions", "countdown" })
            {
                GoTo(screen);
                if (process.Index == 1)
                    SteamManager.Hub.Close();
                ExpectNotice(process.Index == 0 ? "Player Disconnection" : "Connection Lost");

                GoTo(screen);
                if (process.Index == 0)
                    process.KillHub();
                ExpectNotice("Connection Lost");
                // A new attempt without a hub must bring the same notice. ExpectNotice ends at a
                // meeting point, so the hub restarts only after both have seen it.
                player.Click("Quick Match");
                ExpectNotice("Connection Lost");
                if (process.Index == 0)
                    process.RestartHub();
            }
            GoTo("regions");
            if (process.Index == 1)
                process.Crash();
            ExpectNotice("Player Disconnection");
            // With its partner crashed, the remaining player finds nobody to join, so Quick Match
            // has to make it the host of a new lobby.
            Assert.True(player.QuickMatch().Multiplayer.network.isHosting);

            void GoTo(string screen)
            {
                process.AwaitOtherAt("a hub");
                // Both start from a fresh match each time and go only as far as the named screen.
                // The countdown lies one click beyond the regions, when both have pressed Ready.
                player.QuickMatch().AwaitOtherPlayer();
                if (screen == "advisers")
                    player.Click("Select your Advisors");
                else if (screen != "setup")
                    player.Next().Click(screen == "countdown" ? ["Ready"] : []);
                process.AwaitOtherAt(screen);
            }

            void ExpectNotice(string title)
            {
                player.Await(title, () => MenuPlayer.Sees(title)).Click("Quit");
                // Quitting the notice must lead back to the choice of mode, with no lobby still
                // held as the current one.
                Assert.Equal((true, 0UL), (player.Menu.multiSelectedMode.isOpen, Lobbies.Instance.Current));
                // The game may have requested the number of matches just when the hub was killed.
                process.Log.Errors.RemoveAll(error => error.Contains(HubProfile.ForcedAddress));
                process.AwaitOtherAt("the notice");
            }
        });

    static LobbyPlayer OpenMultiplayer(PlayerProcess process)
    {
        process.Menus.OpenMenu();
        return new(process.Game.Host);
    }

    static void MakeChoices(PlayerProcess process, LobbyPlayer player)
    {
        var (menu, otherName) = (player.Menu, process.Index == 0 ? "Tomas" : "Mira");
        // Starts with an empty staff, so that the one adviser picked below is the only one the
        // partner receives.
        App.sharedSettings.multiplayerStaff = new();
        player.Click("Next icon", "Random name", "Select your Advisors");
        // Each player fills the slot with its own index. The partner therefore expects an adviser
        // of category 1 - Index: process 0 sees category 1, and process 1 sees category 0.
        player
            .Click(menu.staffSelect.buttons[process.Index].toggle)
            .Click(menu.staffSelect.selector[process.Index].GetAllInChildren<Button>()[1]);
        player.Click("Back").Say($"Hello {otherName}").Next();
        if (process.Index == 0 || !menu.multiplayer.IsCoop)
            player.PickGovernor(5).PickRegion(2);
        // Both have finished picking before either reads the other's panel, and settling gives the
        // last messages time to arrive.
        process.AwaitOtherAt("the picks");
        process.Menus.Settle();

        var opponent = menu.multiMapSetup.topPanel.opponent;
        Assert.Equal(otherName, opponent.playerName.Text);
        Assert.NotEqual(Animal.Own, menu.multiplayer.opponentAnimal);
        Assert.Same(menu.multiplayer.opponentAnimal?.LoadSprite(), opponent.animal.Picture);
        // OfType drops ordinals that match no adviser, and Single then insists on exactly one.
        Assert.Equal(
            1 - process.Index,
            Staff.FindCategory(menu.multiplayer.opponentStaff.Select(Staff.FindByOrdinal).OfType<Staff>().Single())
        );
        Assert.True(opponent.staffIcons[0].staffImage.Active);
        // Sorted, because the two messages may arrive in a different order on each side.
        Assert.Equal(
            ["Hello Mira", "Hello Tomas"],
            menu.chatManager.messageHistory.Select(line => line.messages[0]).Order()
        );
    }

    // A real score card needs a world, which does not exist here.
    static ExitData Result(LaunchData launch, bool won)
    {
        // Creates the card without running a constructor or field initialisers, so gameWin is the
        // only field with a chosen value and the rest are defaults.
        var card = (ScoreCard)RuntimeHelpers.GetUninitializedObject(typeof(ScoreCard));
        card.gameWin = won;
        return new(launch, card, ExitData.Command.ShowMultiplayerLobbyScreen);
    }

    /// <summary>Loads an empty scene instead of the match, and then returns to the menu with this result.</summary>
    static void PlayStaged(PlayerProcess process, ExitData? result, int backFirst = 0)
    {
        Scenes.Register(BetweenMenus, () => new Node());
        Scenes.Load(BetweenMenus);
        process.AwaitOtherAt("the match");
        // The player named by backFirst waits one frame and the other 120, which decides who is
        // first back in the menu.
        process.Game.Host.Step(process.Index == backFirst ? 1 : 120);
        // Keeps the tutorial question that can follow a loss from covering the lobby.
        App.sharedSettings.askedToPlayTutorialAfterLoss = true;
        // The result has to be queued before the menu opens. Without one, the player returns as if
        // no match had been completed.
        if (result != null)
            ExitData.setup.Add(result);
        process.Menus.OpenMenu();
    }
}
