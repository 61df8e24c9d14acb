namespace vantor.game;

/// <summary>The rest of a leg between two waypoints, from the point nearest to a walker. Used for steering.</summary>
readonly record struct RouteLeg(PathRoute<Hex> Route, Vector2 Start, Vector2 End)
{
    public bool IsAtItsEnd => Vector2.DistanceSquared(Start, End) < 1e-10f;

    /// <summary>
    /// The rest of the leg that starts at the waypoint with this <paramref name="index"/>. Its length is 0 at the last
    /// one.
    /// </summary>
    public static RouteLeg RestOf(PathRoute<Hex> route, int index, Vector2 walker)
    {
        var from = route.waypoints[index].hex.position;
        var to = route.waypoints[Math.Min(index + 1, route.Count - 1)].hex.position;
        return new RouteLeg(route, Utils.SegmentNearestPoint(walker, from, to), to);
    }

    /// <summary>
    /// The point at this <paramref name="distance"/> along the route from <see cref="Start"/>, moved to the right by
    /// <paramref name="sideways"/>. A route that is too short continues straight on.
    /// </summary>
    /// <param name="nextIndex">The index of the waypoint that follows this leg's end.</param>
    public Vector2 LookAhead(int nextIndex, float distance, float sideways)
    {
        var (from, to) = (Start, End);
        for (; distance > Vector2.Distance(from, to) && nextIndex < Route.Count; nextIndex++)
        {
            distance -= Vector2.Distance(from, to);
            (from, to) = (to, Route.waypoints[nextIndex].hex.position);
        }
        var heading = (to - from).Normalized();
        return from + heading * distance + new Vector2(heading.Y, -heading.X) * sideways;
    }

    /// <summary>Whether the walker is nearer to its target than to this leg.</summary>
    public bool IsLeftBehind(Vector2 walker, Vector2 target) =>
        Vector2.DistanceSquared(walker, target) < Vector2.DistanceSquared(walker, Start);
}
