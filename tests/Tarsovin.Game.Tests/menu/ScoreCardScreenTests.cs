/*
 * Shows the end screen of a launched game for a score card whose fields the tests set by hand.
 * Changes to the card reach the screen through Init, so that call comes before GoForward, and the
 * buttons are then clicked through the menu player.
 */
namespace Tarsovin.Game.Tests;

public sealed class ScoreCardScreenTests : IDisposable
{
    readonly TestGame game = TestGame.Start(Launcher.Khost);
    readonly LaunchData launch;
    readonly ScoreCard card;
    readonly MenuPlayer player;

    public ScoreCardScreenTests()
    {
        launch = game.World.launchdata;
        card = new ScoreCard(gameWin: true, game.Global, game.World) { difficulty = Difficulty.Casual };
        player = new MenuPlayer(game.Host).OpenMenu();
    }

    MenuEndGame3d Screen => player.Menu.endGame;

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_win_earns_stars_and_leads_to_the_next_region()
    {
        (float score, float reputation, int stars, string boast)[] cases =
        [
            (0, 10, 1, "everyone hates me"),
            (699, 60, 4, "a film about me"),
            (700, 61, 5, "running for President"),
        ];
        foreach (var (score, reputation, stars, boast) in cases)
        {
            (card.score, card.authority) = (score, reputation);
            // Init runs three times on one screen and must replace the previous result. Between
            // the last two cases, one more point of score and of reputation lifts the stars from 4
            // to 5 and changes the boast.
            Screen.Init(launch, card);
            Assert.Equal(stars, Screen.stars.Count(star => star.Picture == Theme.Glyph(MaterialIconKind.Star)));
            Assert.Contains(boast, Screen.socialDescription.Text);
        }

        player.Menu.GoForward(Screen);
        Assert.False(Screen.replayButton.Active);
        Assert.Equal(player.Menu.mapSelect, player.Settle().Click("Next Level").Menu.Top);
    }

    [Fact]
    public void A_lost_game_can_be_played_again()
    {
        (card.gameWin, card.cheats) = (false, true);
        Screen.Init(launch, card);
        player.Menu.GoForward(Screen);

        Assert.Equal("Cheats active", Screen.difficulty.Text);
        // The new game's launch data must name the map of the lost one.
        Assert.Equal(Launcher.Khost, player.Settle().Click("Play Again").AwaitGame().launchdata.meta);
    }
}
