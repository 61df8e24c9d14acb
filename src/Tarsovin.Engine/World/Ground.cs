namespace Tarsovin.Engine;

/// <summary>
/// The relief of the terrain. Sprites, texts, particles and lines are moved onto it when they are drawn, so game code
/// places them in the plane z = 0. Models are placed on it with <see cref="Drape"/>.
/// </summary>
public static class Ground
{
    /// <summary>
    /// Returns the z of the surface at a point. On higher ground it is smaller, because z points away from the viewer.
    /// Null if the world is flat. Set by scenes with a relief.
    /// </summary>
    public static Func<Vector2, float>? Relief { get; set; }

    public static float DepthAt(Vector2 point) => Relief?.Invoke(point) ?? 0;

    /// <summary>Moves a point along z onto the surface.</summary>
    public static Vector3 Drape(Vector3 point) => Relief == null ? point : point with { Z = Relief(point.XY()) };
}
