namespace vantor.game;

/// <summary>An aircraft that steers in a direction and casts a shadow on the ground.</summary>
public abstract class Vehicle : IVehicle
{
    public required Animator animator;
    public Vector2 direction;

    /// <summary>Half the size of the map with a margin around it. Beyond that, the vehicle is out of sight.</summary>
    public float mapWidth = 1240;
    public float mapHeight = 835;
    public float speed = 950;
    public float rotationSpeed = 100;

    /// <summary>The last point of the path that the vehicle has passed.</summary>
    public int pathIndex;
    public Vector2[]? path;
    public float steeringStrength = 0.35f;
    public float shadowDistance = 40;
    public bool loopPath;
    public SpriteNode? shadow;

    public abstract void Dispatch(ZoneController zone, WorldController world);

    /// <summary>Only marks the vehicle. The <see cref="VehicleSystem"/> removes marked ones every turn.</summary>
    public new void Destroy() => destroy = true;

    public virtual void UpdateShadow(Vector2 lightPos)
    {
        var here = Node.WorldPosition.XY();
        shadow?.WorldPosition = (here + shadowDistance * (here - lightPos).Normalized()).ToVector3(
            shadow.WorldPosition.Z
        );
    }

    /// <summary>
    /// Turns one step towards a point a little further along the path. The caller must move the vehicle.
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
            pathIndex = (IsClosingLoop(path) ? 0 : pathIndex) + 1;

        var target = PathingTool.AimAhead(path, nearest, endIndex);
        var wanted = (target - here).Normalized();
        direction = (direction + Maths.Clamp01(steeringStrength) * (wanted - direction)).Normalized();
        if (Vector2.DistanceSquared(target, here) < Vector2.DistanceSquared(nearest, here))
            pathIndex = IsClosingLoop(path) ? 0 : pathIndex + 1;
    }

    bool IsClosingLoop(Vector2[] points) => loopPath && pathIndex == points.Length - 1;
}
