namespace vantor.engine;

/// <summary>Follows a path by steering for a point a little further along it and to the right of it.</summary>
public class PathingTool(Vector2[] path) : PathingStrategy(path)
{
    const float LookAhead = 5;
    const float KeepRight = 2.5f;

    public override bool Follow(float dt, Vector2 currentPos)
    {
        if (pathIndex >= path.Length - 1 && !loopPath)
            return false;

        int next = pathIndex + 1 < path.Length ? pathIndex + 1 : 0;
        var nearest = Utils.SegmentNearestPoint(currentPos, path[pathIndex], path[next]);
        if (nearest.IsNear(path[next]))
            TakeNextSegment();

        var target = AimAhead(path, nearest, next);
        var wanted = (target - currentPos).Normalized();
        direction += Maths.Clamp01(steeringForce) * (wanted - direction);

        if (Vector2.DistanceSquared(currentPos, target) < Vector2.DistanceSquared(currentPos, nearest))
            TakeNextSegment();
        return true;
    }

    /// <summary>
    /// The point to steer for: a little further along the path than <paramref name="start"/>, and to the right of it.
    /// <paramref name="next"/> is the index of the path's next point.
    /// </summary>
    public static Vector2 AimAhead(Vector2[] path, Vector2 start, int next)
    {
        float remaining = LookAhead;
        while (Vector2.Distance(start, path[next]) < remaining && next + 1 < path.Length)
        {
            remaining -= Vector2.Distance(start, path[next]);
            start = path[next++];
        }
        var along = (path[next] - start).Normalized();
        return start + along * remaining + KeepRight * new Vector2(along.Y, -along.X);
    }

    // Follow can call this twice in one step. If the first call reaches the end of an open path, the second must not go
    // past it.
    void TakeNextSegment() =>
        pathIndex =
            pathIndex < path.Length - 1 ? pathIndex + 1
            : loopPath ? 0
            : pathIndex;
}
