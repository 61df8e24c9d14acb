/*
 * Plays games to their result and goes through the pages that follow, and also visits the modes
 * and the map whose screens differ from an ordinary game. Defeat forces the loss through End, then
 * checks that a new game can start from there. OtherModes works from the menu and ends in
 * BreachTheDam, which plays on after the breach until the game is over by itself.
 */
namespace Tarsovin.Tools;

partial class Tour
{
    void Defeat()
    {
        Begin(Launcher.Khost);
        game.PlayTurns(12);
        End(won: false);
        player.Click("Play Again");
        player.AwaitGame();
        Expect(!World.IsGameOver);
    }

    /// <summary>The kinds of game that add something to the screen.</summary>
    void OtherModes()
    {
        player.Click("Single Player", "Tutorial", "Start").AwaitGame();
        player.Settle().Settle();
        TakePicture("tutorial");

        player.OpenMenu().Click("Single Player");
        Show("Speed Run", "speed run map");
        player.Click("Next", "Next", "Next").AwaitGame();
        game.PlaceHeadquarters();
        game.PlayTurns(3);
        map.AwaitClearView();
        TakePicture("speed run");

        BreachTheDam();
    }

    void BreachTheDam()
    {
        Begin(Launcher.AzureDam);
        game.PlayTurns(6);
        map.AwaitClearView();
        TakePicture("dam");
        // Writes the health straight into the shown dam, so the breach need not be waited for by
        // chance. The game reacts in its own time, hence the wait for the pop-up.
        FindShown<Dam>().health = -1;
        game.Await("the breach", () => Hud.eventPopup.IsOpen());
        TakePicture("dam breached");

        game.PlayUntil("the end", () => World.IsGameOver);
        player.Settle();
        TakePicture("dam lost");
    }

    /// <summary>Stages the result, and goes through the pages that follow it.</summary>
    void End(bool won)
    {
        // A win needs only a score card marked as won, and ??= keeps one that already exists. A
        // loss takes more than the whole authority off no_progress_auth: with an authority of 40
        // it drops by 41. Either way the game itself must then declare the end, which PlayUntil
        // waits for.
        if (won)
            World.playerScoreCard ??= new ScoreCard(gameWin: true, World.simulation, World);
        else
            World.simulation.no_progress_auth -= World.simulation.authority + 1;
        game.PlayUntil("the end", () => World.IsGameOver);
        RestPointer();
        player.Settle();
        TakePicture("result");
        player.Click("Continue");
        // With touch, sharing sits on a page of its own before the score, and one more Continue is
        // needed at the end. Otherwise Share is on the score page. A wrong branch would look for a
        // button that is not there.
        if (FrontEnd.IsTouch)
        {
            TakePicture("words");
            ShowAndGoBack("Share");
            player.Click("Continue");
        }
        host.Step(240);
        TakePicture("score");
        if (!FrontEnd.IsTouch)
            ShowAndGoBack("Share");
        Show("Graphs");
        Back();
        player.Click("Continue");
        if (FrontEnd.IsTouch)
            player.Click("Continue");
    }
}
