/*
 * Checks that the shipped maps give no faults and that MapCheck notices damage to a sound one.
 * Each breaking test loads the Khost map, derives a damaged copy with "with" expressions and
 * passes it to MapCheck.FaultsOf, so neither the loaded map nor its file changes. The faults start
 * with the map's name in lower case, whichever case it was loaded by.
 */
namespace Tarsovin.Tools.Tests;

/// <summary>
/// The order of a zone's roads counts: dropping the first road of Delta breaks the rule that this
/// one joins Charlie, and keeping only the first cuts Delta off from Alpha.
/// </summary>
public class MapCheckTests
{
    /// <summary>
    /// Lies outside of Delta and away from its roads, so a fort here is misplaced and a trail from
    /// here to (0, 1800) joins nothing.
    /// </summary>
    static readonly Vector2 FarAway = new(0, 900);

    /// <summary>Errors in the zone Delta of the map Mountain Pass, by the message that the check must report.</summary>
    static readonly Dictionary<string, Func<BakedZone, BakedZone>> Breakages = new()
    {
        ["zone Delta has a gap or an overlap"] = zone =>
            zone with
            {
                Outline = [zone.Outline[0] + Vector2.One, .. zone.Outline[1..]],
            },
        ["zone Delta needs a counter-clockwise outline"] = zone =>
            zone with
            {
                Outline = [.. Enumerable.Reverse(zone.Outline)],
            },
        ["has a link to Delta without the same link back"] = zone => zone with { Neighbours = zone.Neighbours[1..] },
        ["zone Delta has its centre on a cell that is not its own"] = zone => zone with { Centre = Vector2.Zero },
        ["zone Delta has a placement point outside"] = zone =>
            zone with
            {
                Points = zone.Points with { Fort = FarAway },
            },
        ["zone Delta has roads that do not join up"] = zone =>
            zone with
            {
                Roads = [.. zone.Roads, new(BakedRoadKind.Trail, [FarAway, FarAway * 2])],
            },
        ["zone Delta cannot be reached from Alpha by road"] = zone => zone with { Roads = zone.Roads[..1] },
        ["zone Delta has its first road join Charlie"] = zone => zone with { Roads = zone.Roads[1..] },
        ["zone Delta is tagged city but does not look it"] = zone => zone with { Tags = [.. zone.Tags, "city"] },
        ["needs a river south of zone Delta"] = zone =>
            zone with
            {
                Neighbours = [.. zone.Neighbours.Where(link => link.Crossing != BakedCrossing.None)],
            },
        ["needs a zone Delta"] = zone => zone with { Ident = "Dover" },
    };

    public static TheoryData<string> Complaints => [.. Breakages.Keys];

    [Fact]
    public void The_ten_maps_are_sound_and_match_their_sources() => Assert.Empty(new MapCheck().Faults());

    [Theory]
    [MemberData(nameof(Complaints))]
    public void A_broken_zone_is_reported_by_map_and_name(string complaint)
    {
        var map = BakedMap.Load("KHOST");
        // Only Delta is exchanged. Some complaints still name another zone first, since a link
        // that Delta has lost is reported at the neighbour that keeps its half.
        map = map with
        {
            Zones = [.. map.Zones.Select(zone => zone.Ident == "Delta" ? Breakages[complaint](zone) : zone)],
        };

        Assert.Contains(MapCheck.FaultsOf(map), fault => fault.StartsWith("khost: ") && fault.Contains(complaint));
    }

    [Fact]
    public void A_bridge_with_no_cells_to_walk_on_is_reported()
    {
        var map = BakedMap.Load("khost");
        // Turns the border cells within 300 of the middle of a bridge into water. The bridges stay
        // in the map's list, so the check can find the fault only by looking at the cells.
        var washedOut = map.Lattice.Cells.Select(cell =>
            map.Bridges.Any(bridge => Vector2.Distance(cell.Position, (bridge.From + bridge.To) / 2) < 300)
            && cell.IsBorder
                ? cell with
                {
                    Terrain = BakedTerrain.Water,
                }
                : cell
        );

        Assert.Contains(
            "khost: zone Uniform has no cells to walk over to its neighbour India",
            MapCheck.FaultsOf(map with { Lattice = new BakedLattice([.. washedOut]) })
        );
    }
}
