namespace vantor.game;

public partial class WorldController
{
    const int RoadsSearchedPerZone = 100;
    const int MaxRoadsInRoute = 99;

    /// <summary>
    /// Connects the roads of neighbouring zones, and those within a zone, wherever one ends at a control point of the
    /// other.
    /// </summary>
    public void ComputeRoadNetwork()
    {
        foreach (var zone in zones)
        {
            List<Road> candidates = [.. zone.roads, .. zone.neighbours.SelectMany(neighbour => neighbour.zone.roads)];
            foreach (var road in zone.roads)
            foreach (var candidate in candidates)
                if (candidate != road && !candidate.IsConnectedTo(road) && FindJoint(road, candidate) is { } joint)
                    JoinRoads(joint);
        }
    }

    /// <summary>The chain of roads along a route of zones, from the first road of the first zone.</summary>
    /// <param name="finishOnFirstRoadFoundInZone">
    /// Ends at the road by which the chain enters the last zone, instead of continuing to that zone's own first road.
    /// </param>
    public List<Road> PathToRoads(IReadOnlyList<ZoneController> zones, bool finishOnFirstRoadFoundInZone)
    {
        if (zones.Count == 0)
        {
            Log.Error("Path is empty. No roads to be returned.");
            return [];
        }
        if (zones[0].roads.Length == 0)
        {
            Log.Error("Starting zone has no roads. Cannot compute roads along path.");
            return [];
        }

        int generation = ++Road.LastGeneration;
        var reached = zones[0].roads[0];
        reached.generation = generation;
        reached.parent = null;
        for (int i = 0; i < zones.Count - (finishOnFirstRoadFoundInZone ? 1 : 0); i++)
        {
            var next = i + 1 < zones.Count ? zones[i + 1] : null;
            // If the last zone's first road has been reached, the route is complete. Another search would find the same
            // road again through a side road, and make the chain a loop.
            if (next == null && reached == reached.zone.roads[0])
                break;
            if (FindRoadThroughZone(reached, zones[i], next, generation) is not { } exit)
            {
                Log.Debug(
                    "did not find road leading into '{0}'. Resulting roads incomplete.",
                    (next ?? zones[i]).ident
                );
                break;
            }
            reached = exit;
        }

        List<Road> chain = [];
        for (var road = reached; road?.generation == generation && chain.Count < MaxRoadsInRoute; road = road.parent)
            chain.Add(road);
        if (chain.Count == MaxRoadsInRoute)
            Log.Error("Timeout reached unrolling roads from {0} to {1}", zones[0], zones[^1]);
        chain.Reverse();
        return chain;
    }

    static RoadNeighbour? FindJoint(Road road, Road other)
    {
        for (int i = 0; i < road.coordinates.Length; i++)
        {
            var point = road.WorldPoint(i);
            if (Vector2.Distance(point, other.a) is <= Constants.RoadIntersectRadius and var toFirst)
                return new RoadNeighbour(road, other, i, 0, toFirst);
            if (Vector2.Distance(point, other.b) is <= Constants.RoadIntersectRadius and var toLast)
                return new RoadNeighbour(road, other, i, other.coordinates.Length - 1, toLast);
        }
        return null;
    }

    static void JoinRoads(RoadNeighbour joint)
    {
        joint.origin.AddConnection(joint);
        joint.intersecting.AddConnection(joint.Mirrored());
        MarkRoadBetween(joint.origin.zone, joint.intersecting.zone);
        MarkRoadBetween(joint.intersecting.zone, joint.origin.zone);

        static void MarkRoadBetween(ZoneController from, ZoneController to) =>
            from.FindNeighbour(to)?.hasRoadConnection = true;
    }

    /// <summary>
    /// Searches a zone's roads for a way into the next zone, and returns the last road found in the next zone. Without
    /// a next zone, searches for the zone's own first road. Null if there is no way.
    /// </summary>
    static Road? FindRoadThroughZone(Road entry, ZoneController zone, ZoneController? next, int generation)
    {
        Road? exit = null;
        HashSet<Road> visited = [entry];
        Queue<Road> queue = new([entry]);
        for (int taken = 0; taken < RoadsSearchedPerZone && queue.TryDequeue(out var road); taken++)
        {
            foreach (var connection in road.connections)
            {
                var other = connection.intersecting;
                bool isTarget = next == null ? other == zone.roads[0] : other.zone == next;
                if (!isTarget && (other.zone != zone || !visited.Add(other)))
                    continue;

                other.parent = road;
                other.generation = generation;
                if (isTarget)
                {
                    // Not the end of the search: a later find replaces this one.
                    exit = other;
                    break;
                }
                queue.Enqueue(other);
            }
        }
        return exit;
    }
}
