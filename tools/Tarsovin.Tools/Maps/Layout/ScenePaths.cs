/*
 * Lays out bird and helicopter flights at random across the ground, and reuses the points of up to
 * six planned roads as goat tracks.
 */
namespace Tarsovin.Tools;

/// <summary>The lines that birds, the headquarters' helicopter and goat herds follow.</summary>
public static class ScenePaths
{
    const int GoatTracks = 6;

    public static BakedPath[] Plan(MapSource source, RoadPlanner roads)
    {
        // The flights draw from this one generator in turn, so adding or moving one changes those
        // after it.
        var random = new Random(source.Seed);
        // Roads are cut into pieces of similar length, so the number of points stands in for a
        // road's length.
        var tracks = roads
            .Roads.SelectMany(inZone => inZone)
            .OrderByDescending(road => road.Kind)
            .ThenByDescending(road => road.Points.Length)
            .Take(GoatTracks);
        return
        [
            .. Enumerable.Range(0, 4).Select(i => Flight(BakedPathUse.Birds, i % 2 == 0, 70, random)),
            .. Enumerable.Range(0, 2).Select(i => Flight(BakedPathUse.HqHelicopter, i % 2 == 0, 25, random)),
            .. tracks.Select(road => new BakedPath(BakedPathUse.Goats, road.Points)),
        ];
    }

    /// <summary>Right across the ground, swaying up to <paramref name="sway"/> from the straight line.</summary>
    static BakedPath Flight(BakedPathUse use, bool isEastward, float sway, Random random)
    {
        float edge = BakedMap.GroundSize.X / 2 * (isEastward ? 1 : -1);
        var line = Polyline.Divide([new(-edge, random.Between(-380, 380)), new(edge, random.Between(-380, 380))], 8);
        // Only Y sways, so the flight still runs from edge to edge.
        return new BakedPath(
            use,
            Polyline.Round(line.Select(point => point + new Vector2(0, random.Between(-sway, sway))))
        );
    }
}
