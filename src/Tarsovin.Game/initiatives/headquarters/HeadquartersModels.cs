using System.Globalization;

namespace vantor.game;

/// <summary>
/// The models of the headquarters, for both front ends. Each element is a model whose parts are named after their
/// stages: "2" or "2-4".
/// </summary>
static class HeadquartersModels
{
    const string Models = "models/headquarters/";
    const int Stages = 5;

    /// <summary>Far to the south, where the map's camera never looks.</summary>
    public static readonly Vector3 Site = new(0, -20000, 0);

    static readonly Color Shade = Color.Hex("#8A8268");

    /// <summary>
    /// The offset of a point's shadow for each unit of height. The sun is in the north-west, as on the map.
    /// </summary>
    public static readonly Vector2 ShadowPerHeight = new(0.6f, -0.45f);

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

    public static int SceneLayer => Layers.Named("Headquarters");

    /// <param name="shadows">Receives the shadows of all parts.</param>
    public static void AddElements(Node compound, List<MeshNode> shadows)
    {
        foreach (var (model, precedence) in elements)
            compound.Add(Element(model, precedence, shadows));
    }

    /// <summary>Adds a rotating radar to the signals mast, in each stage that has this mast.</summary>
    public static void AddRadar(Node compound)
    {
        const int StagesWithoutMast = 2;
        var mesh = Resources.Load<Model>($"{Models}radar")?.Mesh;
        foreach (var stage in compound.Find("signals")?.Children.Skip(StagesWithoutMast) ?? [])
            stage
                .Add(new MeshNode("Radar", mesh) { Position = new(-14, 34, -28) })
                .Attach(
                    new Rotation
                    {
                        X = 0,
                        Y = 0,
                        Z = 60,
                    }
                );
    }

    public static Mesh? FloorMesh(string kind) =>
        kind == "concrete" ? Resources.Load<Model>($"{Models}floor_{kind}")?.Mesh : Countryside.Of(kind);

    /// <summary>The mesh is created when the floor is first visible, because most floors never are.</summary>
    public static MeshNode Floor(string kind)
    {
        var floor = new MeshNode(kind);
        return floor.With(new EveryFrame(() => floor.Mesh ??= FloorMesh(kind)));
    }

    static bool BelongsTo(string partName, int stage)
    {
        var bounds = Array.ConvertAll(partName.Split('-'), bound => int.Parse(bound, CultureInfo.InvariantCulture));
        return stage >= bounds[0] && stage <= bounds[^1];
    }

    // Up is -Z. Each triangle is included in both directions, because flattening turns some of them over.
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

    static CommandTier Element(string name, int precedence, List<MeshNode> shadows)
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
