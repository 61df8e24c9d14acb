/*
 * Plays the two-player variant of a session, in which each player runs RoamWithAnother in a
 * process of its own. Every round brings the two into a lobby if they are apart, lets the monkey
 * loose, plays on sensibly or votes for the next match, and may end in a mishap. Choices that both
 * must make alike come from a generator with the common seed, all others from the player's own.
 */
namespace Tarsovin.Tools;

// Two monkeys on one hub. Both go through the same rounds and wait for each other at the same points, but what each
// does in between depends on where it has got to.
public sealed partial class MonkeySession
{
    const int Rounds = 40;

    public void RoamWithAnother(Seat seat) =>
        Guarded(() =>
        {
            // Excuses the outage errors from the start, because either player may have the hub
            // restarted for both.
            hubHasBeenAway = true;
            // Both processes get the same seed, so they draw the same values as long as they draw
            // equally often. Keep each draw from it outside conditions that may differ between the
            // players.
            var shared = new Random(seat.Seed);
            if (OneIn(2))
                CampaignPlayer.UnlockModes();
            seat.Delay(OneIn(2) ? 0 : 0.3f * random.NextSingle());
            seat.Menus.OpenMenu();
            for (int round = 0; round < Rounds && !hasFailed && !seat.IsAlone; round++)
            {
                MeetUnlessTogether(seat, coop: shared.Next(2) == 0, byInvitation: shared.Next(2) == 0);
                if (IsPlaying && OneIn(2))
                    OpenTheUplink();
                Bout(mayLeave: OneIn(12));
                seat.Await("the end of the bout");
                RunTheClock();
                seat.Await("a running clock");
                // A shared draw, so that both lower the target in the same round.
                if (shared.Next(6) == 0)
                    MakeItEasy();
                if (IsPlaying)
                    PlaySensibly(isIdle: false);
                else
                    MakeForAMatch();
                if (OneIn(4))
                    OpenADecision();
                HaveAMishap(seat);
            }
            GoHome();
        });

    /// <summary>
    /// Each player judges from its own state whether it is apart, but goes through all the Await
    /// calls either way, so the two stay in step. A finished game that is still loaded counts as
    /// being together.
    /// </summary>
    void MeetUnlessTogether(Seat seat, bool coop, bool byInvitation)
    {
        bool isApart = World == null && Lobbies.Instance.GetLobbyMembers(Lobbies.Instance.Current).Count < 2;
        if (isApart)
        {
            Bout();
            GoHome();
            monkey.Follow("Multiplayer", coop ? "Co-Op" : "Versus");
        }
        seat.Await("the mode's page");
        // Player 0 goes first and player 1 follows after the next Await, so that there is already
        // a lobby or an invitation to accept.
        if (isApart && seat.Index == 0)
            monkey.Follow(byInvitation ? ["Play with a Friend", "Invite a Friend", "Tomas"] : ["Quick Match"]);
        seat.Await("an open lobby");
        if (isApart && seat.Index == 1)
            monkey.Follow(byInvitation ? "Accept" : "Quick Match");
        seat.Await("a full lobby");
    }

    // With money to spend on the other player.
    void OpenTheUplink()
    {
        game.World.simulation.dollar_currency += 20;
        game.World.gameView.multiplayerOverviewWindow?.Open();
    }

    // A second click on "Next" would take the vote back.
    void MakeForAMatch()
    {
        // One pass in this order, with a fresh look at the screen before each caption, so a click
        // may bring up the button for a later one. A caption that appears after its turn is left
        // for another round.
        foreach (string caption in (string[])["Continue", "Return to Lobby", "Stay and Play", "Back", "Next", "Ready"])
            if (MenuPlayer.Find(caption) != null && !MenuPlayer.Sees("Waiting for the other player"))
            {
                monkey.Follow(caption);
                game.Host.Step(120);
            }
        game.Host.StepUntil(() => IsPlaying, seconds: 10);
    }

    /// <summary>
    /// At most one mishap a round, and a later case is only drawn if the earlier ones missed.
    /// Outside a game, going home thus has a chance of 15/16 * 1/30, or about 1 in 32.
    /// </summary>
    void HaveAMishap(Seat seat)
    {
        if (OneIn(16))
            seat.Cut(random.Next(1, 40));
        else if (IsPlaying && OneIn(6))
            BreakOff();
        else if (OneIn(30))
            GoHome();
        else if (OneIn(30))
            SteamManager.Hub.Close();
        else if (OneIn(40))
            seat.RestartHub();
    }
}
