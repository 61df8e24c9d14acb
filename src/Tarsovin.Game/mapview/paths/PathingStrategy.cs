namespace vantor.engine;

/// <summary>
/// Steers a freely moving object along a polyline. The object itself must move along <see cref="direction"/>.
/// </summary>
public abstract class PathingStrategy(Vector2[] path)
{
    public Vector2[] path = path;
    public bool loopPath;

    /// <summary>How much of the desired direction is adopted in one step, from 0 to 1.</summary>
    public float steeringForce = 0.35f;

    /// <summary>The index of the point at which the current segment starts.</summary>
    public int pathIndex { get; set; }

    /// <summary>Its length is at most 1, and less while the object starts or turns.</summary>
    public Vector2 direction { get; set; }

    public Vector2 Start() => path[0];

    public Vector2 End() => path[^1];

    public Vector2 Current() => path[pathIndex];

    /// <summary>Steers for one frame. Returns false once the end is reached.</summary>
    public abstract bool Follow(float dt, Vector2 currentPos);
}
