namespace Tarsovin.Tools;

/// <summary>Gives each cell of the hex lattice its zone and terrain.</summary>
public static class LatticeBuilder
{
    public static BakedLattice Build(Territories territories, Frontiers frontiers, RoadPlanner roads, LandCover cover)
    {
        var borders = CellsOn(frontiers.Zones.Append(frontiers.Region).Select(Polyline.Closed));
        var paved = CellsOn(roads.Roads.SelectMany(inZone => inZone).Select(road => road.Points));
        var cells = new BakedCell[BakedLattice.Columns * BakedLattice.Rows];
        for (int i = 0; i < cells.Length; i++)
        {
            var place = (Column: i % BakedLattice.Columns, Row: i / BakedLattice.Columns);
            var centre = BakedLattice.CentreOf(place.Column, place.Row);
            int inside = Array.FindIndex(frontiers.Zones, outline => Polyline.Encloses(outline, centre));
            bool isWater = inside < 0 && Polyline.Encloses(frontiers.Region, centre);
            int zone =
                inside >= 0 ? inside
                : isWater || borders.Contains(place) ? territories.Owners[centre]
                : Territories.Outside;

            // An Urban cell stays so if a road crosses it. A cell of water becomes Road only at a bridge.
            bool isBridge = roads.Bridges.Any(bridge =>
                Polyline.Nearest([bridge.From, bridge.To], centre).Distance <= BakedLattice.Radius
            );
            var terrain =
                isWater ? (isBridge ? BakedTerrain.Road : BakedTerrain.Water)
                : inside < 0 ? BakedTerrain.Unknown
                : paved.Contains(place) && cover.TerrainAt(centre) != BakedTerrain.Urban ? BakedTerrain.Road
                : cover.TerrainAt(centre);
            cells[i] = new BakedCell(place.Column, place.Row, zone, inside >= 0, borders.Contains(place), terrain);
        }
        return new BakedLattice(cells);
    }

    /// <summary>The places of the cells that some lines run through.</summary>
    public static HashSet<(int Column, int Row)> CellsOn(IEnumerable<Vector2[]> lines) =>
        [
            .. lines
                .SelectMany(line => line.Zip(line.Skip(1)))
                .SelectMany(edge => Polyline.Resample([edge.First, edge.Second], 0.25f))
                .Select(BakedLattice.PlaceAt),
        ];

    /// <summary>
    /// Whether people can walk from one zone's centre to another's over the cells of those two zones alone.
    /// </summary>
    public static bool HasJourney(BakedLattice lattice, Vector2 from, Vector2 to)
    {
        var (start, goal) = (lattice.CellAt(from), lattice.CellAt(to));
        var seen = new HashSet<BakedCell> { start };
        var front = new Queue<BakedCell>(seen);
        while (front.TryDequeue(out var cell))
            foreach (var next in lattice.Around(cell))
            {
                bool isWalkable =
                    next.Terrain == BakedTerrain.Road || (next.IsInsideZone && next.Terrain != BakedTerrain.Water);
                if (isWalkable && (next.Zone == start.Zone || next.Zone == goal.Zone) && seen.Add(next))
                    front.Enqueue(next);
            }
        return seen.Contains(goal);
    }
}
