/*
 * Plays seeded random input through a MonkeyRun and, if Play throws, fails with the exception and
 * the run's trail of last actions.
 */
namespace Tarsovin.Game.Tests;

public class MonkeyTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Ten_minutes_of_random_input_log_no_error_and_never_leave_the_player_stuck(int seed)
    {
        using var game = TestGame.Boot(seed);
        var run = new MonkeyRun(game.Driver, seed);

        var fault = Record.Exception(run.Play);

        Assert.True(fault == null, $"{fault}\nThe last things done:\n{run.Trail}");
    }
}
