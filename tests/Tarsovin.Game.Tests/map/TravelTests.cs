/*
 * Checks travel times between zones and the assignment of map positions to zones. The theory fixes
 * each input of the cost formula on a single link, then asks TravelToken for the plan; the other
 * test walks through all zones of the map. Both rely on the world and place set up by
 * SimulationTest.
 */
using AttachmentType = com.vantorstudios.foundation.TechVariables.AttachmentType;

namespace Tarsovin.Game.Tests;

public class TravelTests : SimulationTest
{
    // The journey costs 5 × (1.3 - 3 × 0.1) + 4 × (1 - 0.5) = 7, minus 0.3 for roads in the home zone. On Normal, it is
    // multiplied by 0.8.
    [Theory]
    [InlineData(Partisan.International, AttachmentType.None, false, 6)]
    [InlineData(Partisan.International, AttachmentType.Tank, false, 8)]
    [InlineData(Partisan.International, AttachmentType.None, true, 8)]
    [InlineData(Partisan.National, AttachmentType.None, false, 8)]
    [InlineData(Partisan.Expert, AttachmentType.None, false, 10)]
    public void Moving_to_the_next_zone_takes_the_calculated_number_of_turns(
        Partisan party,
        AttachmentType gear,
        bool fromHeldLand,
        int turns
    )
    {
        // A zone with a headquarters is passed over, so that its special status cannot affect the
        // calculation.
        var link = Place.neighbours.First(next => next.IsConnected && !next.zone.local.has_militairy_hq);
        // The other links of the starting zone are closed, so no detour can be cheaper than the
        // direct way.
        foreach (var other in Place.neighbours.Where(next => next != link))
            other.connectionTerrain = Neighbour.TerrainWeight.None;
        (link.computedWeight, link.connectionRoad) = (1, Neighbour.RoadWeight.None);
        // Terrain is taken out for tanks, yet the tank case still needs 8 turns where the same
        // party without gear needs 6.
        Global.tanks_ignore_terrain = true;
        // This is the 0.1 in the formula above. For the first case it gives (7 - 0.3) × 0.8 =
        // 5.36, which becomes 6 whole turns.
        link.zone.local.road_assessment = 0.1f;
        Zone.security_level_perc = link.zone.local.security_level_perc = 1;
        Zone.zone_rebel_control = fromHeldLand;

        var plan = TravelToken.ComputeTravelRoute(null, World, Place, link.zone, party, [gear]);

        // Two entries, start and end, prove that the route is direct.
        Assert.Equal((turns, 2), (plan.turns, plan.route.Count));
    }

    [Fact]
    public void Every_inner_cell_and_every_free_point_lies_in_its_own_zone()
    {
        foreach (var zone in World.zones)
        {
            Assert.All(zone.hexes, hex => Assert.Same(zone, World.GetZoneAt(hex.position, relaxed: false)));
            // Finding a free spot may move the random position, and the result must not slip over
            // the border into a neighbouring zone.
            var spot = World.tokens.GetOptimalTokenPosition(zone, zone.RandomPosition(8));
            Assert.Same(zone, World.GetZoneAt(spot, relaxed: false));
            Assert.NotEqual(ZoneSteps.Unreachable, World.StepsToHeadquarters(zone));
        }
    }
}
