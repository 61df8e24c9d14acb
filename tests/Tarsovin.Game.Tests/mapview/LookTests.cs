/*
 * Checks shader effects, arrows and the geometry of the baked maps without starting a game. The
 * kit supplies a canvas and a host for widgets, while the map tests load baked data by name and
 * compare areas, border loops or corners. Maps feeds those theories that must hold for each baked
 * map.
 */
namespace Tarsovin.Game.Tests;

public class LookTests() : KitTest(App.Boot)
{
    public static TheoryData<string> Maps => [.. BakedMap.Names];

    [Fact]
    public void A_timed_effect_uses_game_time_but_fades_out_while_paused()
    {
        var material = new ShaderMaterial("ground");
        var effect = new ShaderEffect(material, "ON", "_Value", speed: 1, playDuringPause: true);
        (bool, float) After(float gameSeconds, float realSeconds)
        {
            effect.Update(gameSeconds, realSeconds);
            return (material.IsOn("ON"), material.GetFloat("_Value"));
        }

        // The shorter second call must not cut the first one. The value is still 1 after 1.5
        // seconds of game time, and the fade starts when 2 seconds are used up.
        effect.Show(2f);
        effect.Show(1f);
        // No game time passes here, so nine real seconds use up nothing of the duration.
        Assert.Equal((true, 1f), After(0, 9));
        Assert.Equal((true, 1f), After(1.5f, 1.5f));
        // This step uses up the last half second and also fades by it, at speed 1 from 1 to 0.5.
        Assert.Equal((true, 0.5f), After(0.5f, 0.5f));
        // Real time alone completes the fade. The value stops at 0 and the keyword is turned off.
        Assert.Equal((false, 0f), After(0, 1));

        effect.Show();
        After(1, 1);
        // An effect shown without a duration has no end, and a later call with one second must not
        // give it one.
        effect.Show(1f);
        Assert.Equal((true, 1f), After(9, 9));
    }

    [Fact]
    public void The_line_of_an_arrow_is_shortened_at_both_ends()
    {
        var arrow = canvas.Add(
            new UIArrow
            {
                pointInWorldSpace = false,
                trimStart = 10,
                trimEnd = 20,
            }
                .Size(0)
                .At(0, 0)
        );
        host.Step();

        arrow.PointAt(arrow.ToScreen(new Vector2(100, 0)));

        // The target is 100 away, so trims of 10 and 20 leave a shaft from 10 to 80. The arrow's
        // own position stays at the untrimmed target.
        Assert.Equal([new(10, -8), new(10, 8), new(80, 8), new(80, -8)], arrow.Shaft.Select(Vector2.Round));
        Assert.Equal(new(100, 0), Vector2.Round(arrow.localPosition));
    }

    [Theory]
    [MemberData(nameof(Maps))]
    public void The_pieces_of_the_ground_cover_it_exactly_once(string name)
    {
        var meshes = MapMeshes.Of(name);
        var waters = meshes.Waters.Where((_, index) => !meshes.Map.Waters[index].IsFloodland);

        // A gap between pieces would make the sum too small and an overlap would make it too
        // large. Floodland is not counted, because the sum is complete without it.
        double area = meshes.Zones.Concat(waters).Append(meshes.Surround).Sum(AreaOf);

        Assert.Equal(BakedMap.GroundSize.X * BakedMap.GroundSize.Y, area, tolerance: 5);
    }

    [Fact]
    public void Adjacent_territories_share_one_border_and_a_hole_has_its_own()
    {
        var map = BakedMap.Load("herat");
        var zones = Array.ConvertAll(
            map.Zones,
            zone => new ZoneController3d { borderVertices = BorderLoops.Along(zone.Outline, _ => 0) }
        );
        var group = new ZoneGroup3d { meshRenderer = new MeshNode() };
        // A zone away from the edge and without water is enclosed by its neighbours alone, so
        // removing it later leaves a closed hole.
        int inland = Array.FindIndex(map.Zones, zone => !zone.IsOnEdge && zone.Waters.Length == 0);

        group.Add(zones[inland]);
        foreach (var link in map.Zones[inland].Neighbours)
            group.Add(zones[link.Zone]);
        Assert.Single(group.borderVertices);

        // Some zones are in the group already. The hole appears below only if a zone added twice
        // is gone after one removal.
        Array.ForEach(zones, group.Add);
        int loops = group.borderVertices.Count;
        group.Remove(zones[inland]);
        Assert.Equal(loops + 1, group.borderVertices.Count);

        Array.ForEach(zones, group.Remove);
        group.LoadMesh();
        Assert.Equal(0, group.meshFilter.Mesh?.Triangles.Length);
    }

    // On a phone the map is stretched, which moves many corners to whole numbers, or almost.
    [Theory]
    [MemberData(nameof(Maps))]
    public void Adjacent_zones_of_a_stretched_map_still_have_common_corners(string name)
    {
        var placed = new Dictionary<Vector2, Vector2>();
        foreach (var zone in BakedMap.Load(name).Zones)
        {
            // Corners are stored relative to each zone's own centre, so two neighbours compute a
            // common corner from different numbers and could round it differently.
            var polygon = new SvgPolygon(zone.Centre, Array.ConvertAll(zone.Outline, corner => corner - zone.Centre));
            polygon.Stretch(new(1.15f, 1));
            foreach (var (corner, stretched) in zone.Outline.Zip(polygon.ToPath()))
                if (!placed.TryAdd(corner, stretched))
                    Assert.Equal(placed[corner], stretched);
        }
    }

    /// <summary>
    /// Half the cross product is the area of a triangle. Taking only Z measures it flat on the map,
    /// so slopes add nothing, and the absolute value makes the winding order irrelevant.
    /// </summary>
    static double AreaOf(Mesh mesh) =>
        mesh
            .Triangles.Chunk(3)
            .Sum(corners =>
            {
                var (a, b, c) = (mesh.Vertices[corners[0]], mesh.Vertices[corners[1]], mesh.Vertices[corners[2]]);
                return Math.Abs(Vector3.Cross(b - a, c - a).Z) / 2.0;
            });
}
