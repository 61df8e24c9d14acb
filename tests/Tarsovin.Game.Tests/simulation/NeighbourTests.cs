/*
 * Tests the links between zones: their weights and roads, the border computed from two outlines,
 * and the movement of soldiers along them. The first two tests build fresh links and compare them
 * with a table or with the map's own data, while the last one asks the zones of the running game.
 */
using static vantor.game.Neighbour;

namespace Tarsovin.Game.Tests;

public class NeighbourTests : SimulationTest
{
    [Fact]
    public void The_weight_and_the_road_of_a_link_depend_on_the_tags_of_both_zones()
    {
        var other = Place.ConnectedZones.First();
        (string here, string there, TerrainWeight terrain, float weight, RoadWeight road)[] cases =
        [
            ("forest tarmac", "grassland", TerrainWeight.Normal, 0.7f, RoadWeight.Tarmac),
            ("valley tarmac", "mountain road", TerrainWeight.Normal, 0.5f, RoadWeight.Road),
            ("mountain trail", "forest tarmac", TerrainWeight.Normal, 0.1f, RoadWeight.Trail),
            ("desert", "desert", TerrainWeight.Bridge, 0.88f, RoadWeight.Road),
            ("desert", "desert", TerrainWeight.None, 0, RoadWeight.Road),
        ];

        foreach (var (here, there, terrain, weight, road) in cases)
        {
            var link = new Neighbour(Place, other) { connectionTerrain = terrain };
            var sheet = new CSVContainer(
                $"""
                "ident","tags"
                "{Place.ident}","{here}"
                "{other.ident}","{there}"
                """
            );
            link.ComputeWeights(sheet, Place, other);
            Assert.Equal((weight, road), (link.computedWeight, link.connectionRoad));
        }
        Assert.Equal(TerrainWeight.Bridge, FindClosestWeight(0.88f));
    }

    [Fact]
    public void The_border_between_two_outlines_is_the_one_in_the_map_data()
    {
        // The longest border is the least sensitive to small differences between the outlines.
        var baked = Place.neighbours.Where(link => link.IsConnected).MaxBy(link => link.border_length);
        Assert.NotNull(baked);

        var found = new Neighbour(Place, baked.zone);

        var middle = baked.ComputeMidPoint(Place);
        // The two borders need not be identical: the length may differ by some percent, and the
        // middle by 5 units.
        Assert.InRange(found.border_length / baked.border_length, 0.9f, 1.15f);
        Assert.InRange(Vector2.Distance(found.NearestPointOnBorder(middle), middle), 0, 5);
    }

    [Fact]
    public void With_weak_supply_lines_soldiers_can_go_only_to_zones_next_to_a_base()
    {
        var home = Game.Home;
        Global.unit_limited_movement = true;

        var open = World.zones.Where(zone => zone.CanSoldierStepThroughHere(Partisan.National, [], home, null));

        // Sets are compared because the order of the zones does not matter.
        Assert.Equal(home.ConnectedZones.Append(home).ToHashSet(), open.ToHashSet());
        // Starting from the farthest zone, even the home zone refuses the soldier.
        var stranded = World.zones.MaxBy(home.StepsTo);
        Assert.False(home.CanSoldierStepThroughHere(Partisan.National, [], stranded, null));
    }
}
