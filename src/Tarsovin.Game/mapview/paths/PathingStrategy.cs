namespace vantor.engine;

/// <summary>
/// Steers a free-moving object along a polyline. The mover itself travels along <see cref="direction"/>.
/// </summary>
public abstract class PathingStrategy(Vector2[] path)
{
    public Vector2[] path = path;
    public bool loopPath;

    /// <summary>The share of the wanted heading that is taken on in one step.</summary>
    public float steeringForce = 0.35f;

    /// <summary>The point at which the current segment starts.</summary>
    public int pathIndex { get; set; }

    /// <summary>At most one long, and shorter while the mover starts or turns.</summary>
    public Vector2 direction { get; set; }

    public Vector2 Start() => path[0];

    public Vector2 End() => path[^1];

    public Vector2 Current() => path[pathIndex];

    /// <summary>Steers for one frame; false once the end is reached.</summary>
    public abstract bool Follow(float dt, Vector2 currentPos);
}
