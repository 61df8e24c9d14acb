namespace vantor.game;

/// <summary>An aircraft that steers along a heading and casts a shadow on the ground.</summary>
public abstract class Vehicle : IVehicle
{
    const float LookAhead = 5;
    const float KeepRight = 2.5f;

    public Vector2 direction;

    /// <summary>Half the size of the area outside which the vehicle has left the map.</summary>
    public float mapWidth = 1240;
    public float mapHeight = 835;
    public float speed = 950;
    public float rotationSpeed = 100;

    /// <summary>The point of the path that the vehicle is heading away from.</summary>
    public int pathIndex;
    public Vector2[]? path;
    public float steeringStrength = 0.35f;
    public float shadowDistance = 40;
    public bool loopPath;
    public SpriteNode? shadow;

    public Animator animator
    {
        get => field ?? throw Unset.Link();
        set;
    }

    public abstract void Dispatch(ZoneController zone, WorldController world);

    /// <summary>Has the vehicle system retire the vehicle in its next turn.</summary>
    public new void Destroy() => destroy = true;

    public virtual void UpdateShadow(Vector2 lightPos)
    {
        var here = Node.WorldPosition.XY();
        shadow?.WorldPosition = (here + shadowDistance * (here - lightPos).Normalized()).ToVector3(
            shadow.WorldPosition.Z
        );
    }

    /// <summary>
    /// Turns the heading one step towards a point a little way along the path. The caller does the moving.
    /// </summary>
    public void Follow(float dt)
    {
        if (path == null || pathIndex >= path.Length)
        {
            string message =
                $"Vehicle follow path index outside bounds of path: path size {path?.Length ?? 0}, path index {pathIndex}";
            Log.Exception(new InvalidOperationException(message), "Vehicle path follow error");
            return;
        }

        var here = Spot;
        int endIndex = (pathIndex + 1) % path.Length;
        var nearest = Utils.SegmentNearestPoint(here, path[pathIndex], path[endIndex]);
        if (Vector2.DistanceSquared(nearest, path[endIndex]) < 1e-10f)
            AdvanceIndex(path);

        var target = AimAhead(path, nearest, endIndex);
        var wanted = (target - here).Normalized();
        direction = (direction + Maths.Clamp01(steeringStrength) * (wanted - direction)).Normalized();
        if (Vector2.DistanceSquared(target, here) < Vector2.DistanceSquared(nearest, here))
            AdvanceIndex(path);
    }

    static Vector2 AimAhead(Vector2[] points, Vector2 from, int endIndex)
    {
        float left = LookAhead;
        while (endIndex < points.Length - 1 && Vector2.Distance(from, points[endIndex]) < left)
        {
            left -= Vector2.Distance(from, points[endIndex]);
            from = points[endIndex++];
        }
        var along = (points[endIndex] - from).Normalized();
        return from + along * left + new Vector2(along.Y, -along.X) * KeepRight;
    }

    void AdvanceIndex(Vector2[] points) => pathIndex = (loopPath && pathIndex == points.Length - 1 ? 0 : pathIndex) + 1;
}
