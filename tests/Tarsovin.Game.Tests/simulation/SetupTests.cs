/*
 * Tests what is fixed when a game begins: the starting values for a map and difficulty, and the
 * places of caves, tunnels and derricks. Both tests start their own game, because the settings
 * must be in place before the values are computed or the features are laid out.
 */
namespace Tarsovin.Game.Tests;

public class SetupTests
{
    /// <summary>
    /// Map and difficulty change together from row to row, so a wrong value can come from either.
    /// Reputation falls from 95 to 70 while the insurgency and the peace points rise.
    /// </summary>
    [Theory]
    [InlineData("FLOODPLAINS", 0, 95, 0.55f, 100, 81)]
    [InlineData("HERAT", 1, 80, 0.98f, 150, 85)]
    [InlineData("NANGAHAR", 2, 73, 1.4f, 160, 95)]
    [InlineData("ASADABAD", 3, 70, 1.5f, 200, 95)]
    public void The_map_and_the_difficulty_determine_the_starting_values_of_a_game(
        string ident,
        int difficulty,
        float reputation,
        float insurgency,
        float peacePoints,
        int training
    )
    {
        using var game = TestGame.Start(
            Launcher.All.Single(map => map.ident == ident),
            configure: launch => launch.difficulty = difficulty
        );
        var (global, zones) = (game.World.simulation, game.World.zones);

        Assert.Equal(
            (reputation, peacePoints, training),
            (global.starting_authority, global.required_negotiation_points, global.nat_soldier_train_time)
        );
        Assert.Equal(insurgency, global.starting_rebel_mod, 1e-5f);
        Assert.Equal(zones.Sum(zone => zone.local.initial_population), global.starting_population);
        Assert.All(zones, zone => Assert.True(zone.tags.Count > 0 && zone.local.average_gov_terrain_mod > 0f));
    }

    [Fact]
    public void Caves_lie_in_mountains_and_tunnels_and_derricks_not_beside_a_tunnel_or_the_headquarters()
    {
        using var game = TestGame.Boot(seed: 7).Launch(new LaunchData(Launcher.Asadabad) { difficulty = 1 });
        var (global, zones) = (game.World.simulation, game.World.zones);
        // These counts have to be set before the headquarters is placed, since the features are
        // laid out after that.
        global.num_forts_start = 1;
        global.num_tunnels_start = 2;
        global.num_oil_derricks = 1;

        game.Driver.PlaceHeadquarters();
        game.PlayFrames(2);

        var caves = zones.Filter(zone => zone.local.has_cave);
        var tunnels = zones.Filter(zone => zone.HasTunnel);
        var derricks = zones.Filter(zone => zone.HasGenericBuilding(GenericBuildingToken.Type.OilDerrick));
        // The six caves are not set above. They follow from the map, the difficulty and the seed,
        // so a change to the order of random draws can break this line.
        Assert.Equal((6, 2, 1, 1), (caves.Length, tunnels.Length, derricks.Length, global.num_forts));
        Assert.All(caves, zone => Assert.True(zone.tags.Contains("mountain") && !zone.HasTunnel));
        // Tunnels are among the zones checked, so this also rules out two tunnels side by side.
        Assert.DoesNotContain(
            tunnels.Concat(derricks),
            zone => zone.AnyConnected(next => next.HasTunnel || next.local.has_militairy_hq)
        );
    }
}
