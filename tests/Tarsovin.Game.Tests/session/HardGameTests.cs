/*
 * Has the automatic player play a Brutal game with a fixed seed and a planned staff, and requires
 * a victory.
 */
namespace Tarsovin.Game.Tests;

public class HardGameTests
{
    // The automatic player has always won this game. If it loses, the game has become much harder.
    [Fact]
    public void The_careful_automatic_player_with_advisers_wins_on_Brutal()
    {
        using var game = TestGame.Boot();
        var plan = new GamePlan(Launcher.Khost, Seed: 1)
        {
            Difficulty = Difficulty.Brutal,
            Strategy = Strategy.Careful,
            Advisers =
            [
                Staff.Doctor,
                Staff.TribalElder,
                Staff.Celebrity,
                Staff.TaxCollector,
                Staff.ArmsDealer,
                Staff.Censor,
            ],
        };
        var automatic = new AutomaticGame(game.Driver, plan);

        automatic.Begin();
        automatic.PlayOn();

        // Without this check, a victory would pass even if the last adviser of the plan had never
        // been hired.
        Assert.True(game.World.simulation.HasHired(Staff.Censor));
        // An unfinished game has no card; the null then fails the check too.
        Assert.True(game.World.playerScoreCard?.gameWin);
    }
}
