namespace vantor.engine;

/// <summary>A path, drawn by the map's author, for moving scenery.</summary>
public class PathController(Vector2[] coordinates, Vector2[] path) : Component
{
    /// <summary>The <see cref="PathingItems"/> that may follow this path.</summary>
    public DynBitSet associatedItems = new();

    /// <summary>Has no effect.</summary>
    public float curveQuality = 5;

    /// <summary>The control points.</summary>
    public Vector2[] coordinates { get; } = coordinates;

    /// <summary>The points that movers follow.</summary>
    public Vector2[] path { get; } = path;
}
