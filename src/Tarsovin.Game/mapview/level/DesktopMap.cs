/*
 * Builds the node tree of a desktop region in its constructor and offers the result through its
 * properties. It makes the zone controllers, then the waters that refer to them, joins rivers that
 * share a stretch of outline, and puts these under one root. MapDefinition then fills in the
 * metadata and the zones, after which FillZone furnishes each zone. The beds of the highways
 * follow, because they need the roads of all zones. The zones and waters keep the order of the
 * baked map, and later steps find them by index.
 */
namespace vantor.game;

/// <summary>
/// Builds the desktop's map from a baked map: the terrain with its zones and waters, and everything on it.
/// </summary>
public sealed partial class DesktopMap
{
    /// <summary>
    /// The drawing order of everything on the ground. Tokens and effects are drawn above it. The zones' ground has 0,
    /// but is still below, because opaque meshes are drawn before translucent ones.
    /// </summary>
    static class DrawOrder
    {
        // Drawn first: it has few triangles but covers many pixels, so the GPU fills them while the zones are being
        // submitted.
        public const int Surround = -13;
        public const int Water = -12;
        public const int Fields = -11;
        public const int Borders = -10;
        public const int Roads = -9;
        /// <summary>
        /// Between the other roads and the highways, so a bed covers a lesser road that it crosses
        /// but stays under its own tarmac.
        /// </summary>
        public const int HighwayBeds = -8;
        public const int Highways = -7;
        /// <summary>
        /// Above fields, borders and roads, so a flood covers them, whereas other water at -12 lies
        /// beneath them.
        /// </summary>
        public const int Flood = -6;
        public const int Territories = -5;
        public const int ZoneMarks = -4;
        public const int Selection = -3;
    }

    readonly BakedMap map;
    readonly MapMeshes meshes;
    readonly MapMaterials materials;
    readonly SceneryMeshes scenery;
    readonly Node root = new("Map");
    readonly Lattice3d lattice = new();
    /// <summary>
    /// In the order of map.Zones. The shores of a baked water are indices into this array.
    /// </summary>
    readonly ZoneController3d[] zones;
    /// <summary>
    /// In the order of map.Waters, where JoinRivers looks up the outlines.
    /// </summary>
    readonly WaterController[] waters;

    public DesktopMap(MapMeshes meshes, GameCamera camera)
    {
        this.meshes = meshes;
        map = meshes.Map;
        materials = new(map);
        scenery = new(meshes.Relief);
        lattice.materialsThatUsingLookup = [materials.Ground];
        // The controllers are still bare here, but they must exist before the waters, because
        // BuildWater links each water to the zones on its shores.
        zones = Array.ConvertAll(map.Zones, zone => new Node(zone.Ident).Attach(new ZoneController3d()));
        waters = [.. map.Waters.Select(BuildWater)];
        JoinRivers();

        var surround = new MeshNode("Surround", meshes.Surround, materials.Surround)
        {
            Order = DrawOrder.Surround,
        }.With(new MeshCollider(meshes.Surround));
        var sky = CloudLayer.Create(materials.Clouds);
        Clouds = sky.Attach(new Clouds3d { meshRenderer = sky });
        // The water mesh is the surface of the first water that has one, and null on a map without
        // water.
        Meta = new WorldMeta3d
        {
            root = root,
            lattice = lattice,
            clouds = Clouds,
            terrainMesh = surround,
            waterMesh = waters.Select(water => water.Node.Find("Surface")).OfType<MeshNode>().FirstOrDefault(),
            bgm = Resources.Load<SoundClip>($"audio/music/{map.Name}"),
        };

        root.With(new MapAtmosphere(meshes.Relief, camera));
        root.Add(new Node("Zones", [.. zones.Select(zone => zone.Node)]));
        root.Add(new Node("Water", [.. waters.Select(water => water.Node)]));
        root.Add(new Node("Hinterlands", surround.With(new Hinterlands3d(surround))));
        root.Add(new MeshNode("Borders", meshes.Borders(), materials.Border) { Order = DrawOrder.Borders });
        MapDefinition.Fill(Meta, map, zones, meshes.Relief.DepthAt);
        MapDefinition.DescribeZones(map, zones, waters, lattice);
        for (int index = 0; index < zones.Length; index++)
            FillZone(index);
        // Searches the whole region instead of one zone, so a single mesh holds the beds of all
        // tarmac roads.
        var highways = root.GetAllInChildren<Road>().Where(road => road.roadType == RoadType.Tarmac);
        root.Add(
            new MeshNode("Highways", meshes.Beds(highways), materials.HighwayBed) { Order = DrawOrder.HighwayBeds }
        );

        // The position of an entry is its meaning, so the null must stay: without it, the eruption
        // zones and the ping would move from 3 and 4 to 2 and 3.
        Territories =
        [
            Territory("Insurgent territory", Color.Hex("#FF6B80")),
            Territory("Government territory", Color.Hex("#8CFF5E")),
            null,
            Territory("Eruption zones", Color.Hex("#FF8A24")),
            PingHighlight(),
        ];
        // OfType drops the empty entry from the tree only; Territories keeps it. The bands stand
        // beside the root, not under it.
        Node = new Node(
            "Region",
            [root, lattice, sky, .. Territories.OfType<ZoneGroup>().Select(group => group.Node)]
        ).With(Meta);
    }

    public Node Node { get; }
    public WorldMeta3d Meta { get; }
    public Clouds3d Clouds { get; }

    /// <summary>Indexed like <see cref="WorldController.group"/>.</summary>
    public ZoneGroup?[] Territories { get; }

    // The "Sky" layer is left out of the region map's background and of the zone window's drone picture.
    static MeshNode Band(string name, Color color, int order) =>
        new(name, null, MapMaterials.TerritoryEdge(color)) { Order = order, Layer = Layers.Named("Sky") };

    /// <summary>
    /// Its inside value of 0.3 is about twice a territory's 0.14, and it has the order of the
    /// selection, so it is drawn over territory bands in the same place.
    /// </summary>
    static MultiplayerPingZoneGroup PingHighlight()
    {
        var band = Band("Pinged zone", Theme.Gold, DrawOrder.Selection);
        return band.Attach(
            new MultiplayerPingZoneGroup
            {
                meshRenderer = band,
                inside = 0.3f,
                outside = 0.02f,
                slabHeight = 0,
            }
        );
    }

    /// <summary>
    /// The band starts without a mesh, so it draws nothing until its node is given one.
    /// </summary>
    static ZoneGroup3d Territory(string name, Color color)
    {
        var band = Band(name, color, DrawOrder.Territories);
        return band.Attach(
            new ZoneGroup3d
            {
                meshRenderer = band,
                inside = 0.14f,
                outside = 0.02f,
                slabHeight = 0,
            }
        );
    }

    /// <summary>
    /// The index finds the mesh that belongs to this water. The surface gets no material here:
    /// Flood sets one, while River hands its two water materials to the renderer.
    /// </summary>
    WaterController BuildWater(BakedWater baked, int index)
    {
        var node = new Node($"Water {index}");
        var mesh = meshes.Waters[index];
        var surface = node.Add(
            new MeshNode("Surface", mesh) { Order = baked.IsFloodland ? DrawOrder.Flood : DrawOrder.Water }
        );
        var water = new WaterController
        {
            polygon = MapDefinition.PolygonOf(baked),
            floodland = baked.IsFloodland,
            borderVertices = BorderLoops.Along(baked.Outline, meshes.Relief.DepthAt),
            waterrenderer = node.Attach(baked.IsFloodland ? Flood(surface) : River(node, surface, baked.Flow)),
        };
        // Set after the initializer, because each neighbour refers to the water itself. Shores of
        // 2 and 5 give links to zones[2] and zones[5].
        water.neighbours = Array.ConvertAll(baked.Shores, shore => new WaterNeighbour(water, zones[shore]));
        return node.Attach(water);
    }

    /// <summary>
    /// Compares each pair of waters once, so three waters give 0-1, 0-2 and 1-2. Pairs in which
    /// either renderer is not a WaterRenderer3d are skipped.
    /// </summary>
    void JoinRivers()
    {
        for (int first = 0; first < waters.Length; first++)
        for (int second = first + 1; second < waters.Length; second++)
        {
            if (
                waters[first].waterrenderer is not WaterRenderer3d one
                || waters[second].waterrenderer is not WaterRenderer3d other
            )
                continue;
            // Intersect matches points by equality, not by nearness, so the outlines must have
            // identical corners where they meet. A single common point has no length and does not
            // join them.
            var shared = map.Waters[first].Outline.Intersect(map.Waters[second].Outline).ToList();
            if (shared.Count < 2)
                continue;
            // Finds the two ends of the shared stretch in two steps: the point farthest from any
            // shared point, then the one farthest from that. With points at 4, 0 and 10 on a line,
            // the search from 4 gives 10, and from 10 it gives 0.
            Vector2 FarthestFrom(Vector2 start) => shared.MaxBy(point => Vector2.DistanceSquared(start, point));
            var end = FarthestFrom(shared[0]);
            one.Adjoin(other, end, FarthestFrom(end));
        }
    }

    WaterRenderer Flood(MeshNode surface)
    {
        surface.Material = FloodRenderer.MaterialFor(map);
        return new FloodRenderer { meshRenderer = surface };
    }

    WaterRenderer River(Node node, MeshNode surface, Vector2 flow)
    {
        // The bed uses the same overrides as the surface, so both turn grey together.
        var bed = new MeshNode("Bed", surface.Mesh, materials.RiverBed)
        {
            Overrides = surface.Overrides.Set("_Flow", flow),
        };
        // A bed without a mesh is left out of the tree and gets no collider, but the renderer
        // below still refers to it.
        if (bed.Mesh != null)
            node.Add(bed).Attach(new MeshCollider(bed.Mesh));
        return new WaterRenderer3d
        {
            meshRendererTerrain = bed,
            meshRendererWater = surface,
            waterMaterial = materials.Water,
            waterMaterialOptimized = materials.PlainWater,
        };
    }
}
