namespace vantor.game;

/// <summary>Fills in a level's map definition, lattice, roads and scene paths from a baked map.</summary>
public static class MapDefinition
{
    /// <summary>Half the width of each kind of road, as it is drawn.</summary>
    static readonly float[] RoadHalfWidths = [3, 2, 1.25f];

    /// <summary>
    /// Call this while the scene is still detached, because zones look up their roads when they are created.
    /// </summary>
    /// <param name="zones">In the order of the baked map, each on a node with the zone's name.</param>
    /// <param name="relief">The z of the ground under a point, for roads that follow it; null for a flat map.</param>
    /// <returns>The scene paths, which are attached to the definition's root.</returns>
    public static Paths Fill(
        WorldMeta meta,
        BakedMap map,
        IReadOnlyList<ZoneController> zones,
        Func<Vector2, float>? relief = null
    )
    {
        meta.zones = [.. zones];
        meta.floorType = (WorldMeta.FloorType)map.Floor;
        meta.mapdata = map.ZoneSheet;
        meta.worldsize = BakedMap.Size;
        FillLattice(meta.lattice, map.Lattice, zones);
        for (int i = 0; i < zones.Count; i++)
            foreach (var road in map.Zones[i].Roads)
                AddRoad(zones[i], road, relief != null ? DrapedRoad(relief) : new Road2d());
        return AddPaths(meta.root, map);
    }

    public static void FillLattice(Lattice lattice, BakedLattice baked, IReadOnlyList<ZoneController> zones)
    {
        lattice.radius = BakedLattice.Radius;
        lattice.numhexes = new Size(BakedLattice.Columns, BakedLattice.Rows);
        var cellsByZone = baked.Cells.ToLookup(
            cell => cell.Zone,
            cell => new Hex(lattice, cell.Column, cell.Row)
            {
                index = cell.Index,
                position = cell.Position,
                zone = cell.Zone < 0 ? null : zones[cell.Zone],
                isInsideZone = cell.IsInsideZone,
                isBorder = cell.IsBorder,
                terrain = (Hex.Terrain)cell.Terrain,
            }
        );
        lattice.orphans = [.. cellsByZone[-1]];
        lattice.perzone = [.. zones.Select((zone, i) => new HexZoneBundle(zone.ident, [.. cellsByZone[i]]))];
        lattice.SetupInternalHexLookupTable();
        lattice.SetupTexture();
    }

    /// <summary>Gives each zone its outline, its neighbours, its waters and the places of its fixed tokens.</summary>
    public static void DescribeZones(
        BakedMap map,
        IReadOnlyList<ZoneController> zones,
        WaterController[] waters,
        Lattice lattice
    )
    {
        foreach (var (zone, baked) in zones.Zip(map.Zones))
        {
            zone.polygon = PolygonAround(baked.Centre, baked.Outline);
            zone.shrunk = PolygonAround(baked.Centre, baked.Shrunk);
            zone.position = baked.Centre;
            zone.lattice = lattice;
            zone.core_zone_type = (CoreZoneType)baked.Kind;
            zone.is_on_edge_of_map = baked.IsOnEdge;
            zone.is_by_river = baked.IsByRiver;
            zone.water = Array.ConvertAll(baked.Waters, water => waters[water]);
            zone.neighbours = Array.ConvertAll(baked.Neighbours, link => Link(zones[link.Zone], link));
            zone.positions = zone.Node.Attach(new ZonePositions(zone));
            foreach (var (type, point) in Enum.GetValues<ZonePositions.Type>().Zip(baked.Points.All()))
                zone.positions.Place(type, point);
        }
    }

    public static SvgPolygon PolygonOf(BakedWater water) =>
        PolygonAround(Loops.Extent(water.Outline).Center, water.Outline);

    static SvgPolygon PolygonAround(Vector2 centre, Vector2[] outline) =>
        new(centre, Array.ConvertAll(outline, point => point - centre), BakedMap.Size);

    static Neighbour Link(ZoneController zone, BakedLink link) =>
        new(zone, [.. link.Border.Zip(link.Border.Skip(1), (a, b) => new LineSegment(a, b))])
        {
            connectionTerrain = (Neighbour.TerrainWeight)link.Crossing,
            connectionRoad = (Neighbour.RoadWeight)link.Road,
            computedWeight = link.Weight,
        };

    // Roads are drawn on the surface of the ground, so they need no side walls.
    static Road3d DrapedRoad(Func<Vector2, float> relief) => new() { relief = relief, sideSlabs = false };

    static void AddRoad(ZoneController zone, BakedRoad baked, Road road)
    {
        road.zone = zone;
        road.roadType = (RoadType)baked.Kind;
        road.coordinates = baked.Points;
        road.roadThickness = RoadHalfWidths[(int)baked.Kind];
        zone.Node.Add(new MeshNode("Road") { Position = -zone.Node.Position, Order = -1 }.With(road));
        road.RecreateMesh();
        road.meshRenderer.Visible = !baked.IsLane;
        road.meshRenderer.Material = road.GetMaterial(showCars: true);
    }

    static Paths AddPaths(Node root, BakedMap map)
    {
        var paths = root.Add(new Node("Paths")).Attach(new Paths());
        foreach (var baked in map.Paths)
        {
            var path = new PathController(
                baked.Points,
                [.. CatmullRom.Interpolate(baked.Points, 5, CatmullRomType.Chordal)]
            );
            path.associatedItems.Add((PathingItems)baked.Use);
            paths.Node.Add(new Node("Path").With(path));
        }
        return paths;
    }
}
