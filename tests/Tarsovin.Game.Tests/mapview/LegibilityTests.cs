/*
 * Checks that the map stays readable: stacked tokens are drawn apart, warning signs match what the
 * player knows, and an alarm ends. The tests change the simulation or the tokens directly, play
 * frames or turns so that the view catches up, and then measure the scene nodes.
 */
namespace Tarsovin.Game.Tests;

public class LegibilityTests
{
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void A_soldier_on_top_of_the_headquarters_does_not_cover_it(float zoom)
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7).PlayTurns(1);
        var headquarters = game.World.tokens.GetTokens<Headquarter>().Single();
        var site = headquarters.position;
        var soldier = game.Place<Soldier>(game.Home, NatSoldier.Template);
        game.PlayFrames(5);
        soldier.Relocate(site);
        game.World.gameCamera.Animate(new GameCamera.Waypoint(site, zoom, speed: 20));
        game.PlayFrames(90);

        Assert.Equal(site, headquarters.position);
        // Close up, the models are compared in world units, and two radii apart means that their
        // round bases do not overlap. Farther out, the badges are compared on screen, where one
        // badge width is the least distance.
        if (zoom == 0)
            Assert.True(Vector2.Distance(BaseOf(headquarters), BaseOf(soldier)) >= 2 * ModelStand.Radius);
        else
            Assert.True(
                Vector2.Distance(BadgeOf(headquarters).Center, BadgeOf(soldier).Center) >= BadgeOf(soldier).Width
            );

        static Vector2 BaseOf(Token token) =>
            Assert.IsType<ModelStand>(token.Node.Find("Stand/ModelStand")).WorldPosition.XY();
        static Rect BadgeOf(Token token) => Assert.IsType<HandleFace>(token.tokenHandle?.Node).ScreenRect;
    }

    [Theory]
    [InlineData(true, false, true)]
    [InlineData(false, false, false)]
    [InlineData(true, true, false)]
    public void A_zone_has_warning_tape_only_if_the_player_knows_of_its_insurgents(
        bool hasIntel,
        bool radioSilence,
        bool isTaped
    )
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7);
        // The last zone in order of steps from home is the farthest one.
        var zone = game.World.zones.OrderBy(game.Home.StepsTo).Last();
        if (hasIntel)
            zone.WithFullIntel();
        game.World.simulation.rebel_hidden = radioSilence;
        game.World.dotsystem.Add(zone, 2, DotSystem.rebel_pop);
        game.PlayTurns(3);

        // Insurgents must really be there, otherwise the two cases without tape would prove
        // nothing.
        Assert.True(zone.simulation.rebel_rebel >= 1);
        Assert.Equal(isTaped, Assert.IsType<MeshNode>(zone.Node.Find("Tape")).Visible);
        Assert.Equal(isTaped, Assert.IsType<SpriteNode>(zone.Node.Find("Seal")).Visible);
    }

    [Fact]
    public void The_alarm_of_the_dam_ends_when_its_zone_is_safe()
    {
        using var game = TestGame.Start(Launcher.AzureDam, seed: 7).PlayTurns(1);
        var dam = game.World.tokens.GetTokens<Dam>().Single();
        // The alarm is raised directly, without a fight, so nothing in the zone keeps it going.
        dam.PulseStatusSprite();
        Assert.True(dam.IsUnderFire);

        game.PlayTurns(2);
        Assert.False(dam.IsUnderFire);
    }
}
