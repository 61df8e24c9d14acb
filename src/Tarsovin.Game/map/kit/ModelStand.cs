namespace vantor.game;

/// <summary>
/// The base under a token's model, like that of a piece on a board. It has the colour of the token's side, and is drawn
/// over the buildings and trees around it.
/// </summary>
sealed class ModelStand : Node
{
    public const float Radius = 26;
    public const float Height = 5;

    const int Sides = 28;
    const float MaxModelScale = 1.7f;
    const float DeckRadius = Radius - 3.5f;

    // More than the height of the tallest building, plus the rise of the ground under it on a slope.
    const float DepthLift = 45;

    static readonly Mesh WallMesh = Drum(Radius, Height - 0.6f, Color.White);
    static readonly Mesh DeckMesh = Mesh.Combine([
        Drum(DeckRadius + 1, Height - 0.3f, Theme.Cream),
        Drum(DeckRadius, Height, Color.Hex("#C9B58A")),
    ]);

    readonly MeshNode wall;

    public ModelStand()
        : base("ModelStand")
    {
        wall = Add(new MeshNode("Wall", WallMesh));
        Add(new MeshNode("Deck", DeckMesh));
    }

    public Color SideColor
    {
        set => wall.Overrides.Set("_Color", value);
    }

    /// <summary>
    /// Returns the scale for a small figure at this point, so that it does not walk across a token's model: 0 where a
    /// visible token stands, rising to 1 a short distance away. Always 1 if the map is zoomed out too far for models.
    /// </summary>
    public static float ScaleNearModels(ZoneController zone, Vector2 point)
    {
        const float Margin = 9;
        float clearance = 1;
        if (zone.world.tokens.ShouldTokenModelShow())
            foreach (var token in zone.tokens)
                if (token.Get<TokenView>()?.CoveredCircle is { } taken)
                    clearance *= Maths.InverseLerp(Radius, Radius + Margin, Vector2.Distance(taken.Spot, point));
        return clearance;
    }

    /// <summary>Scales a model to fit the base, and draws both in front of the buildings around them.</summary>
    public void Carry(Node model)
    {
        model.Scale = new Vector3(ScaleToFit(model));
        var parts = model.GetAllInChildren<MeshNode>(includeInactive: true).Concat(Children.OfType<MeshNode>());
        foreach (var part in parts)
            part.Overrides.Set("_DepthLift", DepthLift);
    }

    static float ScaleToFit(Node model)
    {
        float reach = model
            .GetAllInChildren<MeshNode>(includeInactive: true)
            .SelectMany(part => part.Mesh?.Vertices ?? [])
            .Select(vertex => vertex.XY().Length())
            .DefaultIfEmpty(DeckRadius)
            .Max();
        return MathF.Min(DeckRadius / reach, MaxModelScale);
    }

    static Mesh Drum(float radius, float top, Color color)
    {
        var shapes = new SolidBuilder();
        shapes.AddRound(Matrix4x4.Identity, new(2 * radius, 2 * radius, top), top: 1, Sides, color);
        return shapes.ToMesh();
    }
}
