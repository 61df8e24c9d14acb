namespace Tarsovin.Game.Tests;

public class FirstTurnsTests
{
    [Fact]
    public void A_new_game_runs_once_the_headquarters_is_placed()
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7).PlayTurns(10);

        Assert.True(game.Turn >= 10);
        Assert.Equal(25, game.World.zones.Length);
    }
}
