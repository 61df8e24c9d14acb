namespace Tarsovin.Engine;

/// <summary>
/// The relief under things that are placed in the plane z = 0. Sprites, text, particles and lines are drawn lifted onto
/// it, so the code that places them need not know whether the map is flat.
/// </summary>
public static class Ground
{
    /// <summary>
    /// The z of the surface at a point; none while the world is flat. Set by the scene that has a relief.
    /// </summary>
    public static Func<Vector2, float>? Relief { get; set; }

    public static float DepthAt(Vector2 point) => Relief?.Invoke(point) ?? 0;

    /// <summary>The point of the surface under or over a point; the point itself while the world is flat.</summary>
    public static Vector3 Drape(Vector3 point) => Relief == null ? point : point with { Z = Relief(point.XY()) };
}
