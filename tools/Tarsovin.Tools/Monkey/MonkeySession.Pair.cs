/*
 * Runs one of two monkeys that play together, each in its own process. RunWithPartner repeats
 * rounds of finding a shared lobby, random play, sensible play and a possible disruption, until it
 * fails, is alone or has done all rounds. Both processes must reach the same AwaitOtherAt calls in
 * the same order, so these stand outside any condition. Choices that both must make alike come
 * from a generator with a common seed, the others from the session's own.
 */
namespace Tarsovin.Tools;

// Two monkeys on one hub. Both go through the same rounds and wait for each other at the same points, but do different
// things in between.
public sealed partial class MonkeySession
{
    const int Rounds = 40;

    public void RunWithPartner(PlayerProcess process) =>
        LogExceptions(() =>
        {
            // Either monkey may restart the hub later.
            hubWasStopped = true;
            // Both processes draw the same numbers from this seed as long as they draw equally
            // often. Each round takes three, whatever the state of the game; a draw behind a
            // condition on one player's state would let the two drift apart.
            var shared = new Random(process.Seed);
            if (OneIn(2))
                CampaignPlayer.UnlockModes();
            process.Delay(OneIn(2) ? 0 : 0.3f * random.NextSingle());
            process.Menus.OpenMenu();
            for (int round = 0; round < Rounds && !hasFailed && !process.IsAlone; round++)
            {
                EnsureSharedLobby(process, coop: shared.Next(2) == 0, byInvitation: shared.Next(2) == 0);
                if (IsPlaying && OneIn(2))
                    OpenUplink();
                PlayRandomly(mayLeave: OneIn(12));
                process.AwaitOtherAt("the end of the random play");
                CheckGame();
                process.AwaitOtherAt("a running clock");
                // A shared draw, so both lower the target in the same round, each in its own
                // simulation.
                if (shared.Next(6) == 0)
                    LowerTarget();
                if (IsPlaying)
                    PlaySensibly(isIdle: false);
                else
                    ContinueToMatch();
                if (OneIn(4))
                    OpenDecision();
                InterruptMatch(process);
            }
            GoHome();
        });

    void EnsureSharedLobby(PlayerProcess process, bool coop, bool byInvitation)
    {
        // Decided once, before the clicks below change the lobby. A player who is not apart skips
        // the clicks but still waits at each of the three points.
        bool isApart = World == null && Lobbies.Instance.GetLobbyMembers(Lobbies.Instance.Current).Count < 2;
        if (isApart)
        {
            PlayRandomly();
            GoHome();
            monkey.ClickThrough("Multiplayer", coop ? "Co-Op" : "Versus");
        }
        process.AwaitOtherAt("the mode's page");
        // The first player has to open the lobby or invite before the second can join or accept,
        // hence the wait between the two steps.
        if (isApart && process.Index == 0)
            monkey.ClickThrough(byInvitation ? ["Play with a Friend", "Invite a Friend", "Tomas"] : ["Quick Match"]);
        process.AwaitOtherAt("an open lobby");
        if (isApart && process.Index == 1)
            monkey.ClickThrough(byInvitation ? "Accept" : "Quick Match");
        process.AwaitOtherAt("a full lobby");
    }

    // Adds money first, so that some can be sent to the other player.
    void OpenUplink()
    {
        game.World.simulation.dollar_currency += 20;
        game.World.gameView.multiplayerOverviewWindow?.Open();
    }

    // "Next" is not clicked twice, because that would cancel the vote.
    void ContinueToMatch()
    {
        // The captions are tried once each in this order, and the steps after a click give the
        // next page time to appear. The check for the waiting text is repeated before each, so
        // clicking stops once this player is ready.
        foreach (string caption in (string[])["Continue", "Return to Lobby", "Stay and Play", "Back", "Next", "Ready"])
            if (MenuPlayer.Find(caption) != null && !MenuPlayer.Sees("Waiting for the other player"))
            {
                monkey.ClickThrough(caption);
                game.Host.Step(120);
            }
        game.Host.StepUntil(() => IsPlaying, seconds: 10);
    }

    /// <summary>
    /// Does at most one thing, drawn from the session's own generator, so the partner need not do
    /// the same. Later cases are reached only if the earlier ones fail: during a game, leaving has
    /// a chance of 15/16 * 1/6, about 16%. EnsureSharedLobby deals with the result in the next
    /// round.
    /// </summary>
    void InterruptMatch(PlayerProcess process)
    {
        if (OneIn(16))
            process.InterruptConnection(random.Next(1, 40));
        else if (IsPlaying && OneIn(6))
            LeaveGame();
        else if (OneIn(30))
            GoHome();
        else if (OneIn(30))
            SteamManager.Hub.Close();
        else if (OneIn(40))
            process.RestartHub();
    }
}
