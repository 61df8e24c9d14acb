/*
 * Tests rules about the ground: how the starting territory grows, how hexes change colour, where
 * tanks may go, and how people move between groups. The tests change a few values of the prepared
 * zone, or of all zones, and call one method whose result depends on them.
 */
namespace Tarsovin.Game.Tests;

public class TerritoryTests : SimulationTest
{
    [Fact]
    public void The_initial_territory_grows_from_one_zone_and_stops_at_occupied_zones()
    {
        var blob = Global.GenZoneBlob(Place, 5, new Rand(1));

        Assert.Equal(5, blob.Distinct().Count());
        Assert.Same(Place, blob[0]);
        Assert.True(Place.AnyConnected(zone => zone == blob[1]));

        // With all neighbours taken the blob cannot grow, so one zone comes back although five
        // were asked for. The same random seed leaves the occupation as the sole difference.
        foreach (var link in Place.neighbours)
            link.zone.local.force_gov_control = true;
        Assert.Same(Place, Assert.Single(Global.GenZoneBlob(Place, 5, new Rand(1))));
    }

    [Fact]
    public void Most_hexes_at_the_edge_of_a_stable_region_turn_stable_too()
    {
        // Stability rises in twelve steps from 0.3 to 0.85, with the hexes updated at each one.
        // The bound of 0.87 keeps rounding from adding or dropping a step.
        for (float stability = 0.3f; stability < 0.87f; stability += 0.05f)
            foreach (var zone in World.zones)
            {
                zone.grayScale = false;
                (zone.local.stability, zone.local.security_level_perc) = (stability, 1);
                zone.HexPopulation();
            }

        // A hex lies at the edge if one of its direct neighbours belongs to no zone.
        var edge = World
            .zones.SelectMany(zone => zone.hexes)
            .Where(hex => hex.GetNeighbours(1).Any(next => next.zone == null))
            .ToList();
        Assert.InRange(edge.Count(hex => hex.popIndex == 0), 0.6f * edge.Count, edge.Count);
    }

    [Theory]
    [InlineData(0.29f, false)]
    [InlineData(0.3f, true)]
    public void Tanks_need_roads_in_a_forest(float roads, bool passes)
    {
        Place.tags.Add("forest");
        Zone.road_assessment = roads;

        TechVariables.AttachmentType[] tank = [TechVariables.AttachmentType.Tank];
        Assert.Equal(passes, Place.CanSoldierStepThroughHere(Partisan.National, tank, null, null));
        // The explanation shown to the player has to agree with the rule itself.
        Assert.Equal(!passes, Place.DescribeRefusal(Partisan.National, tank).StartsWith("Tanks need good roads"));
    }

    /// <summary>
    /// Only whole people move, and the result is how many were missing. Of 3.7 people 3 should go,
    /// but 2 are there, so 1 is lacking. A negative amount moves people back: 2 should return, 1
    /// can, and again 1 is lacking.
    /// </summary>
    [Theory]
    [InlineData(2, 0, 3.7f, 0, 2)]
    [InlineData(5, 1, -2.2f, 6, 0)]
    public void A_group_cannot_lose_more_people_than_it_has(int from, int to, float amount, int fromAfter, int toAfter)
    {
        (Zone.local_gov_police.persons, Zone.dead_population.persons) = (from, to);

        float lacking = Zone.local_gov_police.MoveTo(Zone.dead_population, amount);

        Assert.Equal((fromAfter, toAfter, 1f), (Zone.local_gov_police.persons, Zone.dead_population.persons, lacking));
    }
}
