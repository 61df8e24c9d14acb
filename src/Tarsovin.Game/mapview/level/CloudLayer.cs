namespace vantor.game;

/// <summary>
/// The mesh that the "clouds" shader moves over the map: an octagon for each cloud, and one for its shadow.
/// </summary>
public static class CloudLayer
{
    const int Count = 6;
    const float Height = 150;

    // A cloud is roughly an oval. An octagon around it has far fewer transparent pixels than a rectangle.
    static readonly Vector2[] Corners =
    [
        .. Enumerable
            .Range(0, 8)
            .Select(corner => new Vector2(0.5f) + new Vector2(0.52f, 0).Rotated(45 * corner + 22.5f)),
    ];

    public static MeshNode Create(ShaderMaterial material) =>
        new("Clouds", Mesh.Combine([.. Patches(z: 0), .. Patches(-Height)]), material)
        {
            Layer = Layers.Named("Sky"),
            Order = -1,
        };

    // All vertices have the cloud's centre as their position, and the normal has the corner's offset from it. So when
    // the shader returns a cloud that has left the map to the opposite side, all its corners move together.
    static IEnumerable<Mesh> Patches(float z) =>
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
                    Triangles = [0, 1, 2, 2, 3, 4, 4, 5, 6, 6, 7, 0, 0, 2, 4, 4, 6, 0],
                };
            });
}
