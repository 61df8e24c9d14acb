using System.Globalization;

namespace vantor.game;

// Each element is a model whose parts are named for the stages that they belong to: "2", or "2-4".
public partial class CommandWorld3d
{
    const string Models = "models/headquarters/";
    const int Stages = 5;

    /// <summary>Far to the south, where the map's camera never looks.</summary>
    static readonly Vector3 Site = new(0, -20000, 0);

    static readonly Color Shade = Color.Hex("#6B6450");

    /// <summary>Where the shadow of a point one unit up falls. The sun is in the north-west, as on the map.</summary>
    static readonly Vector2 ShadowPerHeight = new(0.6f, -0.45f);

    static readonly (string model, int precedence)[] elements =
    [
        ("command", 170),
        ("quarters", 160),
        ("stores", 150),
        ("signals", 140),
        ("motor_pool", 130),
        ("perimeter", 120),
        ("clinic", 110),
        ("helipad", 100),
    ];

    [SetsRequiredMembers]
    public CommandWorld3d()
    {
        droneZoomIn = new(40, -70, -190);
        droneZoomOut = new(80, -160, -420);
        overviewZoomIn = new(85, -130, -105);
        overviewZoomOut = new(135, -205, -185);

        var picture = new RenderTexture(1472, 1472);
        var (drone, overview) = (Eye("Drone", picture), Eye("Overview", picture));
        var compound = new Node(
            "Compound",
            floorGrass = Floor("grass").Inactive(),
            floorSand = Floor("sand"),
            floorStone = Floor("stone").Inactive(),
            floorConcrete = Floor("concrete")
        );
        foreach (var (model, precedence) in elements)
            compound.Add(Element(model, precedence));
        foreach (var mesh in compound.GetAllInChildren<MeshNode>(includeInactive: true))
            mesh.Layer = SceneLayer;

        camera = new MiniCamera3d
        {
            camera = overview,
            world = compound,
            drone = drone,
            overview = overview,
            hq = compound,
            axisOfRotation = new(0, 0, -15),
        };
        new Node("Headquarters", compound, new Node("MiniCamera", drone, overview).With(camera))
        {
            Position = Site,
        }.With(this);
    }

    static int SceneLayer => Layers.Named("Headquarters");

    [Scene(FrontEnd.HeadquartersScene)]
    static CommandWorld3d Build() => new();

    static Camera Eye(string name, RenderTexture picture) =>
        new(name)
        {
            Target = picture,
            LayerMask = 1 << SceneLayer,
            Background = Theme.Desk,
            Orthographic = false,
            FieldOfView = 36,
            Near = 50,
            Far = 900,
        };

    static MeshNode Floor(string kind) => new(kind, Resources.Load<Model>($"{Models}floor_{kind}")?.Mesh);

    static bool BelongsTo(string partName, int stage)
    {
        var bounds = Array.ConvertAll(partName.Split('-'), bound => int.Parse(bound, CultureInfo.InvariantCulture));
        return stage >= bounds[0] && stage <= bounds[^1];
    }

    // Both windings are given, since flattening turns some faces over.
    static Mesh Flattened(Mesh mesh) =>
        new()
        {
            Vertices = Array.ConvertAll(
                mesh.Vertices,
                point => (point.XY() - point.Z * ShadowPerHeight).ToVector3(-0.45f)
            ),
            Triangles = [.. mesh.Triangles, .. Enumerable.Reverse(mesh.Triangles)],
            Normals = Array.ConvertAll(mesh.Vertices, _ => -Vector3.UnitZ),
            Colors = Array.ConvertAll(mesh.Vertices, _ => Shade),
        };

    CommandTier Element(string name, int precedence)
    {
        var parts = Resources.Load<Model>(Models + name)?.Parts ?? [];
        Node[] stages = [.. Enumerable.Range(0, Stages).Select(Stage)];
        return new Node(name, stages).Attach(new CommandTier { tiers = stages, precedence = precedence });

        Node Stage(int number)
        {
            var stage = new Node($"Stage {number}") { Active = number == 0 };
            foreach (var (partName, mesh) in parts.Where(part => BelongsTo(part.Name, number)))
            {
                stage.Add(new MeshNode(partName, mesh));
                shadows.Add(stage.Add(new MeshNode("Shadow", Flattened(mesh))));
            }
            return stage;
        }
    }
}
