/*
 * Covers roads and the paths laid over the map: the level a road takes from its assessment, the
 * placing of footprints, the lookup of animal paths, and the routes between neighbouring zones.
 * The first three work on small objects built in place, while the last one checks the links of a
 * whole loaded map.
 */
namespace Tarsovin.Game.Tests;

public class RoadTests
{
    /// <summary>
    /// The level depends on the type as well as on the assessment: a Road at 0.4 reaches level 3, a
    /// Trail at 1 only level 2. It can move up or down and by more than one level at a time.
    /// </summary>
    [Theory]
    [InlineData(RoadType.Tarmac, 3, 0.3f, 1)]
    [InlineData(RoadType.Road, 0, 0.4f, 3)]
    [InlineData(RoadType.Trail, 2, 1f, 2)]
    [InlineData(RoadType.Trail, 3, 0f, 0)]
    public void A_road_changes_to_the_level_that_matches_its_assessment(
        RoadType type,
        int from,
        float assessment,
        int expected
    )
    {
        var road = new MeshNode().Attach(new Road2d { roadType = type, roadLevel = from });

        road.SetRoadAssessment(assessment, showCars: true);

        Assert.Equal(expected, road.roadLevel);
    }

    [Fact]
    public void Footprints_fall_right_and_left_at_even_spacing()
    {
        List<Vector3> prints = [];

        // Spacing runs on across the bend at 120 instead of starting again there, so prints fall
        // at 100 and 200, and a third at 300 would lie past the end. They alternate 6 to the right
        // and 6 to the left of the walking direction.
        new RouteStrategy(6, 100).Route([new(0, 0), new(120, 0), new(250, 0)], (at, _, _, _) => prints.Add(at));

        Assert.Equal([(100, -6), (200, 6)], prints.Select(at => (Maths.RoundToInt(at.X), Maths.RoundToInt(at.Y))));
    }

    [Fact]
    public void An_animal_without_a_path_on_the_map_gets_an_empty_one()
    {
        var flightPath = new PathController([Vector2.Zero], [Vector2.Zero]);
        flightPath.associatedItems.Add(PathingItems.birds);
        var paths = new Paths { paths = [flightPath] };

        // The only path belongs to birds; goats must not borrow it and get an empty result, which
        // callers can loop over.
        Assert.Empty(paths.GetPath(PathingItems.goats));
        Assert.Single(paths.GetPath(PathingItems.birds));
    }

    [Fact]
    public void Every_road_leads_to_the_first_road_of_the_neighbouring_zone()
    {
        using var game = TestGame.Start(Launcher.AzureDam, seed: 7);
        // The query is lazy and runs again for each assertion that goes through it.
        var links = game.World.zones.SelectMany(zone =>
            zone.neighbours.Where(next => next.hasRoadConnection).Select(next => (from: zone, to: next.zone))
        );

        Assert.NotEmpty(links);
        Assert.All(
            links,
            link =>
            {
                // With false, the route continues to the first road of the target zone and does
                // not stop at whichever of its roads comes first.
                var roads = game.World.PathToRoads([link.from, link.to], finishOnFirstRoadFoundInZone: false);
                Assert.Equal((link.from.roads[0], link.to.roads[0]), (roads[0], roads[^1]));
                // A zone's first road can leave the region, so the line does not have to end in the zone.
                var line = Road.RoadsToVertices(roads);
                Assert.Contains(line, point => game.World.GetZoneAt(point, relaxed: true) == link.to);
                // The gap between successive points stays within 40, so the joined roads form a
                // line without jumps.
                Assert.InRange(line.Zip(line.Skip(1), Vector3.Distance).Max(), 0, 40);
            }
        );
    }
}
