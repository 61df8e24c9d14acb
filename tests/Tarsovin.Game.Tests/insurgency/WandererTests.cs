/*
 * Checks the movement of figures that roam the map by themselves: an agent that follows a path and
 * then wanders, and eagles that circle over remote zones. Both tests start a real game and read
 * positions from the nodes.
 */
namespace Tarsovin.Game.Tests;

public class WandererTests
{
    [Fact]
    public void An_agent_walks_its_route_and_then_wanders_in_its_zone()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        var (home, goal) = (game.Home, game.Home.ConnectedZones.First());
        var agent = new Node("Pedlar") { Position = home.position.ToVector3(0) }.Attach(new AutonomousAgent());
        Scenes.Add(agent.Node);
        // The agent stands in home but is already assigned to goal, so its wandering takes place
        // where the path ends.
        agent.currentZone = goal;

        agent.FollowPath(home.PathTo(goal), loopPath: false);
        Assert.InRange(agent.speed, 170, 180);
        // The drop from about 175 to 15 or less is the sign that the route is finished and
        // wandering has begun.
        game.PlayUntil(() => agent.speed <= 15, seconds: 5);

        Assert.InRange(Vector2.Distance(agent.Node.Position.XY(), goal.position), 0, 40);
        Assert.Contains(goal.hexes, hex => hex.position == agent.destGoal);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Eagles_drift_over_remote_zones(bool touch)
    {
        using var game = TestGame.Start(Launcher.Khost, touch: touch).PlayTurns(2);

        var eagles = Scenes.FindAll<Eagle>().ToList();

        Assert.Equal(3, eagles.DistinctBy(eagle => eagle.currentZone).Count());
        foreach (var eagle in eagles)
        {
            var zone = Assert.IsAssignableFrom<ZoneController>(eagle.currentZone);
            Assert.Equal(CoreZoneType.Remote, zone.core_zone_type);
            // The lower limit of 1 makes sure that an eagle is off the centre of its zone.
            Assert.InRange(Vector2.Distance(eagle.Node.WorldPosition.XY(), zone.position), 1, 20);
        }
    }
}
