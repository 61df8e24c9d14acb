/*
 * Turns a baked map into a list of sentences, one for each broken rule; an empty list means that
 * the map passes. Faults first works out which zones the roads link, then gathers the checks of
 * the whole map (tiling, shores, reach) and after them the checks of each zone, whose sentences it
 * prefixes with the zone's ident. The checks share no state but the map and the set of road links,
 * and none stops another. Zones and waters refer to each other by their index in the map's arrays,
 * so those arrays cannot be reordered without changing the links.
 */
namespace Tarsovin.Tools;

/// <summary>Checks what the game requires of every map.</summary>
public static class MapRules
{
    /// <summary>How many rows of cells at the top the game avoids when it places tokens at random.</summary>
    const int TopClearance = 8;

    public static IEnumerable<string> Faults(BakedMap map)
    {
        var roadLinks = RoadLinks(map);
        var ofZones = map.Zones.SelectMany(
            (zone, index) =>
                Shape(zone)
                    .Concat(Neighbours(map, index))
                    .Concat(Cells(map, index))
                    .Concat(Roads(map, index, roadLinks))
                    .Concat(TagFaults(map, index))
                    .Select(fault => $"zone {zone.Ident} {fault}")
        );
        return [.. Tiling(map), .. Shores(map), .. Reach(map, roadLinks), .. ofZones];
    }

    /// <summary>The pairs of zones whose roads the game will join, both ways round.</summary>
    public static HashSet<(int From, int To)> RoadLinks(BakedMap map) =>
        [
            .. from zone in map.Zones.Index()
            from link in zone.Item.Neighbours
            where zone.Item.Roads.Any(road => map.Zones[link.Zone].Roads.Any(other => AreJoined(road, other)))
            select (zone.Index, link.Zone),
        ];

    /// <summary>Breadth-first search: everything that can be reached from a start, including the start.</summary>
    public static HashSet<T> Reachable<T>(T start, Func<T, IEnumerable<T>> next)
    {
        var seen = new HashSet<T> { start };
        var front = new Queue<T>(seen);
        // seen.Add returns false for an item that was found before, so each item enters the queue
        // once and the search ends even on cycles. With zones 0 and 1 linked both ways, 1 is
        // queued from 0, and the way back to 0 is dropped.
        while (front.TryDequeue(out var item))
            foreach (var found in next(item).Where(seen.Add))
                front.Enqueue(found);
        return seen;
    }

    public static IEnumerable<int> LandNeighbours(BakedZone zone) =>
        zone.Neighbours.Where(link => link.Crossing != BakedCrossing.None).Select(link => link.Zone);

    /// <summary>
    /// EndsOn looks only at the ends of its first road, so both orders are tried. This finds a road
    /// that ends halfway along another, and makes the answer the same for (a, b) and (b, a). Two
    /// roads that merely cross, with no end near a point of the other, are not joined.
    /// </summary>
    static bool AreJoined(BakedRoad a, BakedRoad b) => EndsOn(a, b) || EndsOn(b, a);

    /// <summary>Whether one end of a road is so near to a point of the other that the game joins them.</summary>
    static bool EndsOn(BakedRoad road, BakedRoad other) =>
        other.Points.Any(point =>
            MathF.Min(Vector2.Distance(point, road.Points[0]), Vector2.Distance(point, road.Points[^1]))
            <= Constants.RoadIntersectRadius
        );

    /// <summary>
    /// Checks that zones and waters cover the region without gaps or overlaps. That is so if each edge also occurs in
    /// the opposite direction, in another outline or in the reversed outline of the region.
    /// </summary>
    static IEnumerable<string> Tiling(BakedMap map)
    {
        // Floodland is no tile, so the zones and the other waters have to cover the region without
        // it.
        List<(string Name, Vector2[] Ring)> tiles =
        [
            .. map.Zones.Select(zone => ($"zone {zone.Ident}", zone.Outline)),
            .. map
                .Waters.Where(water => !water.IsFloodland)
                .Select(water => ($"the water at {water.Outline[0]}", water.Outline)),
        ];
        foreach (var (name, ring) in tiles.Append(("the region", map.Outline)))
            if (ring.Length <= 5 || Polyline.Area(ring) <= 0 || !IsSimple(ring))
                yield return $"{name} needs a counter-clockwise outline of over 5 vertices that does not cross itself";

        // Both the region and its tiles run counter-clockwise, so an outer edge from A to B has
        // the same direction in both. Reversing the region supplies the partner from B to A. This
        // has to follow the loop above, which would reject a clockwise ring.
        tiles.Add(("the region", [.. Enumerable.Reverse(map.Outline)]));
        // Edges match only if their coordinates are exactly equal. A vertex that one tile has on a
        // shared border and its neighbour lacks therefore counts as a gap. A count of 2 means that
        // two tiles lie on the same side of an edge, which is an overlap.
        var edges = tiles.SelectMany(tile => Edges(tile.Ring)).CountBy(edge => edge).ToDictionary();
        bool IsUnshared((Vector2 From, Vector2 To) edge) =>
            edges[edge] != 1 || !edges.ContainsKey((edge.To, edge.From));
        foreach (var (name, ring) in tiles)
        foreach (var (from, _) in Edges(ring).Where(IsUnshared).Take(1))
            yield return $"{name} has a gap or an overlap at {from}";
    }

    /// <summary>
    /// Pairs each vertex with the next one. Closed has to repeat the first vertex at the end, so
    /// that the ring A, B, C gives A-B, B-C and C-A.
    /// </summary>
    static IEnumerable<(Vector2 From, Vector2 To)> Edges(Vector2[] ring) => ring.Zip(Polyline.Closed(ring).Skip(1));

    static bool IsSimple(Vector2[] ring) =>
        new NetTopologySuite.Geometries.LineString([
            .. Polyline.Closed(ring).Select(point => new NetTopologySuite.Geometries.Coordinate(point.X, point.Y)),
        ]).IsSimple;

    static IEnumerable<string> Shores(BakedMap map)
    {
        foreach (var (index, water) in map.Waters.Index())
        {
            // The indices come out in ascending order and the comparison heeds order, so a water's
            // shores must be sorted: if zones 2 and 5 list it, [2, 5] passes and [5, 2] does not.
            var listedBy = Enumerable.Range(0, map.Zones.Length).Where(zone => map.Zones[zone].Waters.Contains(index));
            if (water.Shores.Length == 0 || !listedBy.SequenceEqual(water.Shores))
                yield return $"the water at {water.Outline[0]} needs shores, and each of them must list it";
        }
    }

    static IEnumerable<string> Reach(BakedMap map, HashSet<(int From, int To)> roadLinks)
    {
        var byLand = Reachable(0, zone => LandNeighbours(map.Zones[zone]));
        var byRoad = Reachable(
            0,
            zone => LandNeighbours(map.Zones[zone]).Where(other => roadLinks.Contains((zone, other)))
        );
        // Roads are followed only over links that can also be crossed by land, so byRoad is a part
        // of byLand. A zone missing from both is reported for the land, which has to be mended
        // first.
        foreach (var (index, zone) in map.Zones.Index().Where(zone => !byRoad.Contains(zone.Index)))
            yield return $"zone {zone.Ident} cannot be reached from {map.Zones[0].Ident} by {(byLand.Contains(index) ? "road" : "land")}";
    }

    static IEnumerable<string> Shape(BakedZone zone)
    {
        var points = zone.Points.All();
        if (!points.All(point => Polyline.Encloses(zone.Shrunk, point) && Polyline.Encloses(zone.Outline, point)))
            yield return "has a placement point outside it or too near its edge";
        // Skip compares each point only with later ones, so no point is measured against itself.
        if (
            points
                .Index()
                .Any(a => points.Skip(a.Index + 1).Any(b => Vector2.Distance(a.Item, b) < BakedLattice.Radius))
        )
            yield return "has placement points on top of each other";
    }

    static IEnumerable<string> Neighbours(BakedMap map, int index)
    {
        var zone = map.Zones[index];
        foreach (var link in zone.Neighbours)
        {
            var other = map.Zones[link.Zone];
            var back = other.Neighbours.FirstOrDefault(candidate => candidate.Zone == index);
            // Each zone stores the shared border in its own direction: A, B, C on one side must be
            // C, B, A on the other.
            if (
                back == null
                || (back.Crossing, back.Road, back.Weight) != (link.Crossing, link.Road, link.Weight)
                || !back.Border.SequenceEqual(Enumerable.Reverse(link.Border))
            )
                yield return $"has a link to {other.Ident} without the same link back";
            if (
                link.Crossing != BakedCrossing.None
                && !LatticeBuilder.HasJourney(map.Lattice, zone.Centre, other.Centre)
            )
                yield return $"has no cells to walk over to its neighbour {other.Ident}";
        }
    }

    static IEnumerable<string> Cells(BakedMap map, int index)
    {
        var zone = map.Zones[index];
        var centre = map.Lattice.CellAt(zone.Centre);
        if (centre.Zone != index || !centre.IsInsideZone || centre.Terrain == BakedTerrain.Water)
            yield return "has its centre on a cell that is not its own land";
        if (
            !LatticeBuilder
                .CellsOn([Polyline.Closed(zone.Outline)])
                .All(place => map.Lattice[place.Column, place.Row].IsBorder)
        )
            yield return "has its outline run through a cell that is not marked as border";
        // Row numbers grow towards the top. With 100 rows, a zone needs an inner cell in rows 0 to
        // 91.
        if (!InnerCells(map, index).Any(cell => cell.Row < BakedLattice.Rows - TopClearance))
            yield return $"has no inner cell below the top {TopClearance} rows";
        // Divides the zone's hexes by the mean number of inside cells per zone. With 300 hexes, 20
        // zones and 5000 inside cells, the size is 300 * 20 / 5000 = 1.2, which passes.
        double size =
            ZoneSheet.Hexes(map, index) * map.Zones.Length / (double)map.Lattice.Cells.Count(cell => cell.IsInsideZone);
        if (size is < 0.6 or > 1.6)
            yield return $"is {size:F2} times the mean size; keep it from 0.6 to 1.6";
    }

    static IEnumerable<BakedCell> InnerCells(BakedMap map, int zone) =>
        map.Lattice.Cells.Where(cell =>
            cell.Zone == zone && cell is { IsInsideZone: true, IsBorder: false, Terrain: not BakedTerrain.Water }
        );

    static IEnumerable<string> Roads(BakedMap map, int index, HashSet<(int From, int To)> roadLinks)
    {
        var zone = map.Zones[index];
        // The first road has a role of its own in the checks below, which cannot go on without it.
        if (zone.Roads is not [var first, ..])
        {
            yield return "has no road";
            yield break;
        }
        if (Reachable(first, road => zone.Roads.Where(other => AreJoined(road, other))).Count < zone.Roads.Length)
            yield return "has roads that do not join up inside it";
        foreach (var link in zone.Neighbours)
        {
            var other = map.Zones[link.Zone];
            if (other.Roads.Any(road => AreJoined(first, road)))
                yield return $"has its first road join {other.Ident}, where convoys would circle";
            // Roads that join need some crossing, and a bridge needs roads that join. A crossing
            // of another kind may do without a road here, though Reach still wants every zone to
            // be on the road network.
            if (
                roadLinks.Contains((index, link.Zone))
                    ? link.Crossing == BakedCrossing.None
                    : link.Crossing == BakedCrossing.Bridge
            )
                yield return $"has a road to {other.Ident} without a bridge, or a bridge without a road";
        }
    }

    /// <summary>Checks that the tags match what the player sees.</summary>
    static IEnumerable<string> TagFaults(BakedMap map, int index)
    {
        var zone = map.Zones[index];
        var cells = InnerCells(map, index).ToList();
        // Road cells are left out of the total: of 100 inner cells with 20 of road and 40
        // mountainous, the fraction is 40 / 80 = 0.5, just enough for the mountain tag. If nothing
        // but road is left, 0 / 0 gives NaN, every comparison fails, and a terrain tag is
        // reported.
        float FractionOf(BakedTerrain terrain) =>
            cells.Count(cell => cell.Terrain == terrain)
            / (float)cells.Count(cell => cell.Terrain != BakedTerrain.Road);
        (string Tag, bool IsTrue)[] claims =
        [
            (ZoneTags.Mountain, FractionOf(BakedTerrain.Mountainous) >= 0.5f),
            (ZoneTags.Forest, FractionOf(BakedTerrain.Forest) >= 0.35f),
            (ZoneTags.Desert, FractionOf(BakedTerrain.Desert) >= 0.25f),
            (ZoneTags.Farmland, zone.Fields.Length >= 6),
            (ZoneTags.Town, zone.Houses.Length >= 25),
            (ZoneTags.City, zone.Houses.Length >= 120),
            (ZoneTags.Urban, FractionOf(BakedTerrain.Urban) > 0),
            .. Enum.GetValues<BakedRoadKind>()
                .Select(kind => (ZoneTags.Of(kind), zone.Roads.Any(road => road.Kind == kind))),
        ];
        // Works one way only: a tag that is not borne out is a fault, a missing tag is not. A zone
        // with 130 houses may thus be tagged as town, city, both or neither.
        foreach (var (tag, _) in claims.Where(claim => zone.Tags.Contains(claim.Tag) && !claim.IsTrue))
            yield return $"is tagged {tag} but does not look it";
    }
}
