/*
 * Bakes maps from a small text source with three zones and a river, and checks the links, floods,
 * errors and terrain weights that result. Tests vary the source by replacing a piece of its text,
 * so the wording and the line order of Source matter to them. Bake runs the whole path from
 * MapSourceReader through MapBaker to the finished map.
 */
namespace Tarsovin.Tools.Tests;

public class MapBakerTests
{
    // Alpha and Beta are west of a river, and Charlie is east of it. A bridge connects Beta and Charlie.
    const string Source = """
        people 30000
        river 0,700:20 0,0 0,-700
        zone Charlie "East"       110,0     remote forest
        zone Alpha   "North West" -110,110  rural grassland lip
        zone Beta    "South West" -110,-110 urban scrubland town
        road Beta Charlie
        """;

    static BakedMap Bake(string source) => new MapBaker(MapSourceReader.Read("tiny", source)).Map;

    [Fact]
    public void A_map_source_always_generates_the_same_map_with_links_along_its_river_and_roads()
    {
        // The baked zones are in order of name although the source lists Charlie first: Alpha is
        // 0, Beta is 1 and Charlie is 2. Alpha and Charlie have the river between them and no
        // road, hence a link with no crossing and weight 0.
        var map = Bake(Source);

        Assert.Equal(BakedMapFile.Write(map), BakedMapFile.Write(Bake(Source)));
        Assert.Empty(MapRules.Faults(map));
        Assert.Equal(
            [(1, BakedCrossing.Normal, BakedLinkRoad.Trail, 1f), (2, BakedCrossing.None, BakedLinkRoad.Trail, 0f)],
            map.Zones[0].Neighbours.Select(link => (link.Zone, link.Crossing, link.Road, link.Weight))
        );
        var bridge = map.Zones[2].Neighbours.Single(link => link.Zone == 1);
        Assert.Equal((BakedCrossing.Bridge, BakedLinkRoad.Road), (bridge.Crossing, bridge.Road));
        Assert.Equal(0.616f, bridge.Weight, 0.0001f);
    }

    [Fact]
    public void A_broken_dam_floods_both_banks_but_no_land_outside_of_the_region()
    {
        // The reservoir takes over the river's course north of y = 170, and the river now starts
        // there and keeps its other points.
        var baker = new MapBaker(
            MapSourceReader.Read("tiny", Source.Replace("river 0,700:20", "reservoir 0,170:70 0,700\nriver 0,170:20"))
        );
        Vector2[] region = baker.Map.Outline;

        var floods = baker.Map.Waters.Where(water => water.IsFloodland).Select(water => water.Outline).ToList();

        Assert.Equal(baker.Map.Waters.Count(water => water.Flow != Vector2.Zero), 2 * floods.Count);
        Assert.All(floods.SelectMany(outline => outline), corner => Assert.True(Polyline.Encloses(region, corner)));
        // The river runs along x = 0 here, so these points lie on its west and east banks.
        foreach (float bank in (float[])[-18, 18])
            Assert.Contains(floods, outline => Polyline.Encloses(outline, new(bank, 0)));
        // Without a flood both sides are null, the comparison is false and the test fails.
        Assert.True(baker.Flood?.DepthAt(new(0, 0)) > baker.Flood?.DepthAt(new(60, 0)));
    }

    [Theory]
    [InlineData("remote forest", "remote forest desert", "tiny: line 3, zone Charlie: needs exactly one of")]
    [InlineData("remote forest", "remote forrest", "tiny: line 3, zone Charlie: 'forrest' is not a tag")]
    [InlineData("zone Charlie", "zone Beta", "tiny: zone Beta is listed twice")]
    [InlineData("road Beta Charlie", "road Beta Delta", "tiny: a road runs through zone Delta, which is not listed")]
    [InlineData("road Beta Charlie", "", "tiny: zone Charlie is cut off")]
    [InlineData("road Beta", "lake 100,0:80 120,0\nroad Beta", "tiny: zone Charlie has its site in water")]
    public void A_map_source_with_an_error_is_reported_with_the_map_and_the_zone(
        string sound,
        string broken,
        string error
    ) => Assert.StartsWith(error, Assert.Throws<MapSourceException>(() => Bake(Source.Replace(sound, broken))).Message);

    /// <summary>
    /// Mountain on one side only gives 0.1 against forest but 0.5 against a valley, and mountain on
    /// both sides gives 1. The comparison has no tolerance.
    /// </summary>
    [Theory]
    [InlineData("forest", "grassland", 0.7f)]
    [InlineData("desert", "forest", 1f)]
    [InlineData("grassland valley", "mountain", 0.5f)]
    [InlineData("mountain", "forest", 0.1f)]
    [InlineData("mountain", "mountain valley", 1f)]
    public void Moving_is_easiest_between_zones_with_similar_terrain(string from, string to, float weight) =>
        Assert.Equal(weight, LinkWeights.Terrain(from.Split(' '), to.Split(' '), BakedCrossing.Normal));
}
