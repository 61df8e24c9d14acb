namespace vantor.engine;

/// <summary>The zones that a dragged token can reach.</summary>
public interface IReachableMap
{
    bool CanMove(ZoneController to);
}

public class ReachableEverywhere : IReachableMap
{
    public bool CanMove(ZoneController to) => true;
}

/// <summary>The zones that can be reached from one zone in allowed steps.</summary>
public class ReachableMap : IReachableMap
{
    public readonly bool[] reachableLookup;
    public readonly ZoneController origin;

    /// <param name="canReachFunc">
    /// Whether a step is allowed. Gets the zone to enter, the origin, and the zone that the step starts from.
    /// </param>
    public ReachableMap(
        ZoneController originZone,
        IReadOnlyList<ZoneController> zones,
        Func<ZoneController, ZoneController, ZoneController, bool> canReachFunc
    )
    {
        origin = originZone;
        reachableLookup = new bool[zones.Count];
        reachableLookup[origin.index] = true;

        var frontier = new Queue<ZoneController>([origin]);
        while (frontier.TryDequeue(out var from))
        {
            foreach (var neighbour in from.neighbours)
            {
                var to = neighbour.zone;
                if (reachableLookup[to.index] || !canReachFunc(to, origin, from))
                    continue;
                reachableLookup[to.index] = true;
                frontier.Enqueue(to);
            }
        }
    }

    public bool CanMove(ZoneController to) => reachableLookup[to.index];
}
