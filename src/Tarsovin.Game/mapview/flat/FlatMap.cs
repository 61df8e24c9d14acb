/*
 * Turns a baked map into a tree of nodes, entirely within the constructor, whose order matters.
 * The zones come first, because waters and later steps find them by index. The world's meta
 * component is then created and passed to MapDefinition with the zones, and only afterwards does
 * FillZone add the ground and scenery, since it searches each zone for roads that must already be
 * there. Node holds the finished region, in which the territory bands are siblings of the map's
 * root.
 */
namespace vantor.game;

/// <summary>
/// Builds the map of the touch front end from a baked map: flat and quiet, so that what happens in the war stands out.
/// </summary>
public sealed partial class FlatMap
{
    /// <summary>The drawing order of everything on the ground. Tokens and effects are drawn above it.</summary>
    internal static class DrawOrder
    {
        public const int Hexes = -14;
        public const int Water = -13;
        /// <summary>
        /// LayBed adds to this the number of kinds by which a road is better than a Trail. With
        /// three looks that is at most 2, so beds reach -10 and stay below Roads.
        /// </summary>
        public const int RoadBeds = -12;
        public const int Roads = -8;
        public const int Scenery = -7;
        public const int Flood = -6;
        public const int Borders = -5;
        public const int Territories = -4;
        public const int ZoneMarks = -3;
        public const int Selection = -2;

        /// <summary>The moving clouds. They are below the frame, so that they end with the map.</summary>
        public const int Clouds = Selection;

        /// <summary>The still clouds around the map.</summary>
        public const int Frame = -1;
    }

    readonly BakedMap map;
    readonly Picture ground;
    readonly Node root = new("Map");
    readonly ZoneController2d[] zones;

    public FlatMap(BakedMap map)
    {
        this.map = map;
        // The zones, the surrounding land and the meta component share this picture, so a missing
        // one ends the construction here.
        ground = Resources.Load<Picture>(map.GroundPicture) ?? throw new FileNotFoundException(map.GroundPicture);
        // Must stay parallel to the baked zones: shores, bridges and the project refer to a zone
        // by its index.
        zones = Array.ConvertAll(map.Zones, zone => new Node(zone.Ident).Attach(new ZoneController2d()));
        // Collected into an array at once, because a lazy query would build the waters anew for
        // each of its two uses below. BuildWater reads the zones, so they must be assigned before.
        WaterController[] waters = [.. map.Waters.Select(BuildWater)];
        root.Add(new Node("Zones", [.. zones.Select(zone => zone.Node)]));

        var meta = new WorldMeta2d
        {
            root = root,
            lattice = root.Add(BuildLattice()),
            water = root.Add(new Node("Water", [.. waters.Select(water => water.Node)])),
            hinterlands = root.Add(BuildHinterlands()),
            worldmap = ground,
            bgm = Resources.Load<SoundClip>($"audio/music/{map.Name}"),
        };
        meta.paths = MapDefinition.Fill(meta, map, zones);
        MapDefinition.DescribeZones(map, zones, waters, meta.lattice);
        meta.hinterlands.worldMeta = meta;
        meta.hinterlands.SetupLandMesh();
        meta.hinterlands.SetupCloudMesh();
        for (int index = 0; index < zones.Length; index++)
            FillZone(index);

        // The null keeps index 2 empty, so that the eruption zones stay at index 3. OfType leaves
        // it out when the nodes are gathered.
        Territories =
        [
            Territory("Insurgent territory", Theme.Insurgent),
            Territory("Government territory", Color.Hex("#A8FF7E")),
            null,
            Territory("Eruption zones", Theme.Warning),
        ];
        Node = new Node("Region", [root, .. Territories.OfType<ZoneGroup>().Select(group => group.Node)]).With(meta);
    }

    public Node Node { get; }

    /// <summary>Indexed like <see cref="WorldController.group"/>.</summary>
    public ZoneGroup?[] Territories { get; }

    /// <summary>The inside of an outline, with the ground picture's texture coordinates.</summary>
    static Mesh Inside(Vector2[] outline) =>
        new MeshTool2d(outline, Vector2.Zero, BakedMap.GroundSize).GenerateMesh().ToMesh();

    static Mesh Ribbon(Vector2[] outline, float width) =>
        new MeshTool2d(outline).GenerateOutline(width, overlap: MeshTool2d.OverlapStrategy.Centroid).ToMesh();

    static ShaderMaterial Border(Color color, float lineWidth, float glow) =>
        new ShaderMaterial("flat-border")
            .Set("_Color", color)
            .Set("_Line", lineWidth)
            .Set("_Glow", glow)
            .Set("_WorldSize", BakedMap.GroundSize);

    /// <summary>
    /// The band starts without a mesh. Its group keeps the node as its renderer, and so has access
    /// to it later.
    /// </summary>
    static ZoneGroup2d Territory(string name, Color color)
    {
        var band = new MeshNode(name, null, Border(color, lineWidth: 0.36f, glow: 0.8f).Set("_Casing", 0.12f))
        {
            Order = DrawOrder.Territories,
        };
        return band.Attach(new ZoneGroup2d { meshRenderer = band });
    }

    Lattice2d BuildLattice()
    {
        // The visible cells are cut to the map's outline, while the lattice's rectangle spans the
        // full size of the map around the origin.
        var cells = new MeshNode("Lattice", Inside(map.Outline), new ShaderMaterial("flat-hexes"))
        {
            Order = DrawOrder.Hexes,
        };
        return cells.Attach(
            new Lattice2d { meshRenderer = cells, rectTransform = Rect.Around(Vector2.Zero, BakedMap.Size) }
        );
    }

    Hinterlands BuildHinterlands()
    {
        // Land and frame have no mesh yet. The constructor calls the two setup methods for them
        // once worldMeta is assigned.
        var land = new MeshNode(
            "Land",
            null,
            new ShaderMaterial("ground").Set("_MainTex", ground).Set("_Desaturate", 1)
        )
        {
            Position = new(0, 0, 2),
        };
        var frame = new MeshNode("Frame", null, new ShaderMaterial("flat-clouds")) { Order = DrawOrder.Frame };

        // In places the region's border is far inside the map's edge, so the surrounding land also extends under the
        // region.
        return new Node("Hinterlands", land, frame).Attach(
            new Hinterlands
            {
                landMeshRenderer = land,
                cloudMeshRenderer = frame,
                lands = ground,
                clouds = FlatScenery.Dusk,
                intendedSize = BakedMap.GroundSize,
                inset = BakedMap.Size.Y / 2,
                ibb = 90,
                obb = 440,
            }
        );
    }

    /// <summary>
    /// Floodland differs from lasting water in material, renderer and order. At -6 a flood is drawn
    /// over roads and scenery, while other water at -13 lies under the roads and bridges that cross
    /// it.
    /// </summary>
    WaterController BuildWater(BakedWater baked, int index)
    {
        var surface = new MeshNode(
            $"Water {index}",
            Inside(baked.Outline),
            baked.IsFloodland ? FloodRenderer.MaterialFor(map) : new ShaderMaterial("flat-water")
        )
        {
            Order = baked.IsFloodland ? DrawOrder.Flood : DrawOrder.Water,
        };
        var water = new WaterController
        {
            polygon = MapDefinition.PolygonOf(baked),
            floodland = baked.IsFloodland,
            waterrenderer = surface.Attach<WaterRenderer>(
                baked.IsFloodland
                    ? new FloodRenderer { meshRenderer = surface }
                    : new WaterRenderer2d { meshRenderer = surface }
            ),
        };
        // Set after the initializer, because each neighbour needs a reference to the finished
        // water object. A shore is an index into the zones.
        water.neighbours = Array.ConvertAll(baked.Shores, shore => new WaterNeighbour(water, zones[shore]));
        return surface.Attach(water);
    }
}
