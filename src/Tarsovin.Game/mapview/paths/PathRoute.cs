/*
 * Holds the waypoints of a search result and lets a follower consume them from the front with Pop.
 * The list is kept without copying, and its entries must have their node set, because reading an
 * unset one throws. Pop and Clear change only the list, so from and to still name the original
 * ends.
 */
namespace vantor.engine;

/// <summary>The route that a search found over hexes or zones, from start to goal; empty if there is none.</summary>
public class PathRoute<T>
    where T : class
{
    public List<PathAttributes<T>> waypoints;
    public T? from;
    public T? to;

    public PathRoute() => waypoints = [];

    public PathRoute(List<PathAttributes<T>> waypoints)
    {
        this.waypoints = waypoints;
        if (waypoints.Count == 0)
        {
            Log.Error("Created a route with 0 waypoints.");
            return;
        }
        from = waypoints[0].hex;
        to = waypoints[^1].hex;
    }

    public bool foundDestination => waypoints.Count > 0 && waypoints[^1].hex == to;
    public int Count => waypoints.Count;
    /// <summary>
    /// The last waypoint's w already includes the cost of the steps before it, so nothing is
    /// summed. Popping steps therefore does not lower it, until the route is empty and the cost
    /// becomes infinite.
    /// </summary>
    public float cost => waypoints.Count > 0 ? waypoints[^1].w : float.PositiveInfinity;

    public T? Pop()
    {
        if (waypoints.Count == 0)
        {
            Log.Error("Attempted to pop waypoint from an empty route.");
            return null;
        }
        var first = waypoints[0].hex;
        waypoints.RemoveAt(0);
        return first;
    }

    public T? Peek()
    {
        if (waypoints.Count > 0)
            return waypoints[0].hex;
        Log.Error("Attempted to peek waypoint from an empty route.");
        return null;
    }

    public T? Last() => waypoints.Count > 0 ? waypoints[^1].hex : null;

    public void Clear() => waypoints.Clear();

    public override string ToString() =>
        "Route:" + (waypoints.Count == 0 ? " (no waypoints)" : string.Concat(waypoints.Select(step => $" {step.hex}")));
}
