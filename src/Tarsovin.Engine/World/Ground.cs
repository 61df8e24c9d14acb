namespace Tarsovin.Engine;

/// <summary>
/// The relief of the terrain. Game code places everything in the plane z = 0. Sprites, texts, particles and lines are
/// moved onto the relief when they are drawn.
/// </summary>
public static class Ground
{
    /// <summary>
    /// Returns the z of the surface at a point; null if the world is flat. Set by scenes with a relief.
    /// </summary>
    public static Func<Vector2, float>? Relief { get; set; }

    public static float DepthAt(Vector2 point) => Relief?.Invoke(point) ?? 0;

    /// <summary>Moves a point along z onto the surface.</summary>
    public static Vector3 Drape(Vector3 point) => Relief == null ? point : point with { Z = Relief(point.XY()) };
}
