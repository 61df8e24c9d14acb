namespace Tarsovin.Game.Tests;

public class CloseUpTests
{
    [Fact]
    public void At_close_range_a_model_replaces_its_badge()
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7).PlayTurns(1);
        var headquarters = game.World.tokens.GetTokens<Headquarter>().Single();
        var modelStand = headquarters.Node.Find("Stand/ModelStand");

        foreach (bool isClose in (bool[])[true, false])
        {
            game.World.gameCamera.Animate(new GameCamera.Waypoint(headquarters.position, isClose ? 0 : 1, speed: 20));
            game.PlayFrames(10);
            Assert.Equal((isClose, !isClose), (modelStand?.IsLive, headquarters.tokenHandle?.Node.IsLive));
        }
    }
}
