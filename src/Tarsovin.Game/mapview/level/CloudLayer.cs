namespace vantor.game;

/// <summary>
/// The mesh that the "clouds" shader drifts over the map: a quad for each cloud, over a quad for its shadow.
/// </summary>
public static class CloudLayer
{
    const int Count = 6;
    const float Height = 150;

    static readonly Vector2[] Corners = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)];

    public static MeshNode Create(ShaderMaterial material) =>
        new("Clouds", Mesh.Combine([.. Quads(z: 0), .. Quads(-Height)]), material)
        {
            Layer = Layers.Named("Sky"),
            Order = -1,
        };

    // The normal carries the offset from the cloud's middle, which the shader needs apart to wrap the cloud round
    // whole.
    static IEnumerable<Mesh> Quads(float z) =>
        Enumerable
            .Range(0, Count)
            .Select(index =>
            {
                float variety = Maths.Repeat(index * 0.618f, 1);
                var place =
                    new Vector2(Maths.Repeat(index * 0.382f + 0.1f, 1), (index + 0.5f) / Count) - new Vector2(0.5f);
                var size = new Vector2(400, 190) * (0.7f + 0.5f * variety);
                return new Mesh
                {
                    Vertices = [.. Corners.Select(_ => (place * BakedMap.GroundSize).ToVector3(z))],
                    Normals = Array.ConvertAll(Corners, corner => ((corner - new Vector2(0.5f)) * size).ToVector3()),
                    Uvs = Corners,
                    SecondUvs = [.. Corners.Select(_ => new Vector2(variety, (float)index / Count))],
                    Triangles = [0, 1, 2, 2, 3, 0],
                };
            });
}
