/*
 * Answers questions about how the zones connect and which one lies at a point. Path and
 * ComputeClusters both walk the neighbour lists, where a link of weight 0 leads over water.
 * GetZoneAt relies on the hex lattice first and compares outlines only where a cell does not
 * settle the matter. Path keeps its running costs on the zones themselves, in pathattributes, so a
 * cost function should not start another Path.
 */
namespace vantor.game;

/// <summary>
/// The cost of a step from <paramref name="current"/> to a neighbour; infinite if it is not allowed. The whole route
/// leads from <paramref name="from"/> to <paramref name="to"/>.
/// </summary>
public delegate float ZoneCostMethod(ZoneController from, ZoneController to, ZoneController current, Neighbour next);

public partial class WorldController
{
    /// <summary>
    /// Stands in for the distance when there is no headquarters or it has no zone, so callers still
    /// get a finite number.
    /// </summary>
    const int StepsWithoutHeadquarters = 10;

    /// <summary>The cheapest route between two zones, empty when there is none.</summary>
    public PathRoute<ZoneController> Path(
        ZoneController from,
        ZoneController to,
        ZoneCostMethod cost_function,
        bool traverseWater,
        bool onlyRoadConnections
    )
    {
        using var timing = Bench.Single.Scoped("Zone path");
        var search = new BestFirstSearch<ZoneController>(from, zone => zone.pathattributes);
        while (search.TryTake(out var current))
        {
            // Tested when a zone is taken from the search, not when it is offered, because a
            // cheaper way to it may still turn up until then.
            if (current == to)
                return search.RouteTo(to);
            if (!search.TryExpand())
            {
                Log.Error("A* timeout reached for Zone. Could not find a path. This error requires fixing!");
                break;
            }

            foreach (var next in current.neighbours)
            {
                if ((next.weight == 0 && !traverseWater) || (onlyRoadConnections && !next.hasRoadConnection))
                    continue;
                float step = cost_function(from, to, current, next);
                if (float.IsInfinity(step))
                    continue;
                float cost = current.pathattributes.c + step;
                // The priority is the cost so far, without an estimate of the rest: a zone reached
                // at 3 with a step of 2 is offered at 5. The result is the cheapest route only if
                // no step cost is negative.
                search.Offer(next.zone, current, cost, priority: cost);
            }
        }
        return new PathRoute<ZoneController>();
    }

    /// <summary>The groups of zones that satisfy both predicates and are joined over land.</summary>
    public List<List<ZoneController>> ComputeClusters(
        Func<ZoneController, bool> isClusterPredicate,
        Func<ZoneController, bool>? shouldConsider = null
    )
    {
        using var timing = Bench.Sim.Scoped("Zone Clusters");
        shouldConsider ??= _ => true;
        HashSet<ZoneController> seen = new(zones.Length);
        Queue<ZoneController> queue = [];
        List<List<ZoneController>> clusters = [];
        foreach (var first in zones)
        {
            // Marks the zone as seen even if it is then rejected, so it is not examined again.
            if (!seen.Add(first) || !shouldConsider(first))
                continue;

            List<ZoneController> cluster = [];
            queue.Enqueue(first);
            while (queue.TryDequeue(out var zone))
            {
                // A zone that fails here is dropped and not expanded, so it separates clusters. If
                // A, B and C lie in a row and only B fails, the result is [A] and [C].
                if (!isClusterPredicate(zone))
                    continue;
                cluster.Add(zone);
                foreach (var next in zone.neighbours)
                {
                    if (seen.Contains(next.zone) || next.weight == 0 || !shouldConsider(next.zone))
                        continue;
                    // Marked when queued, not when taken out, so a zone with several neighbours in
                    // the cluster is queued only once.
                    seen.Add(next.zone);
                    queue.Enqueue(next.zone);
                }
            }
            if (cluster.Count > 0)
                clusters.Add(cluster);
        }
        return clusters;
    }

    public int StepsToHeadquarters(ZoneController zone) =>
        nexus.Exists() && nexus.zone is { } home ? zone.StepsTo(home) : StepsWithoutHeadquarters;

    public ZoneController? GetZoneAt(Vector3 worldspace, bool relaxed) => GetZoneAt(worldspace.XY(), relaxed);

    /// <summary>The zone at a point of the map, or null.</summary>
    /// <param name="relaxed">Whether cells of water and road belong to their zone even outside its outline.</param>
    public ZoneController? GetZoneAt(Vector2 worldspace, bool relaxed)
    {
        if (lattice.GetHexAt(worldspace) is not { } hex)
        {
            Log.Once("GetZoneAt() used strategy 4 - that's not great for performance");
            foreach (var candidate in zones)
                if (Encloses(candidate, worldspace))
                    return candidate;
            return null;
        }
        if (hex.zone is not { } zone)
            return null;

        bool isDeepInside = hex.isInsideZone && !hex.isBorder;
        // The pattern covers both terrains, so relaxed is required for water and road alike.
        bool isWaterOrRoad = relaxed && hex.terrain is Hex.Terrain.Water or Hex.Terrain.Road;
        if (isDeepInside || isWaterOrRoad || Encloses(zone, worldspace))
            return zone;
        // Border cells belong to one zone but can hold points of another, so the neighbours'
        // outlines are tried next.
        foreach (var neighbour in zone.neighbours)
            if (Encloses(neighbour.zone, worldspace))
                return neighbour.zone;
        // No outline holds the point. A cell marked as inside its zone still counts for it, which
        // covers small gaps between outlines.
        return hex.isInsideZone ? zone : null;

        static bool Encloses(ZoneController zone, Vector2 point) =>
            zone.polygon.absBounds.Contains(point) && zone.polygon.Contains(point, 1);
    }
}
