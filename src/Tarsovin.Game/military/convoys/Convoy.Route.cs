namespace vantor.game;

public partial class Convoy
{
    /// <summary>The cost of driving into the next zone: the better its roads and terrain, the lower.</summary>
    public float CostFunction(ZoneController origin, ZoneController goal, ZoneController current, Neighbour next)
    {
        if (next.weight == 0)
            return float.PositiveInfinity;
        float cost = 1 / (next.zone.simulation.road_assessment + next.zone.simulation.average_gov_terrain_mod);
        return next.zone.tags.Contains("trail") ? cost * 4 : cost;
    }

    /// <summary>
    /// Starts a trip to the nearest project that needs supplies, where badly damaged ones count as nearer. Returns null
    /// if there is no destination.
    /// </summary>
    /// <param name="noLIP">Whether to cross the region to another entrance if no such project can be reached.</param>
    public ZoneController? ChooseDestination<T>(bool noLIP)
        where T : Infrastructure
    {
        var trips = new Extrema<(PathRoute<ZoneController> path, ZoneController zone)>();
        foreach (var project in world.tokens.GetTokens<T>())
        {
            if (project.zone == null)
                Log.Error("Convoy can't plan route to infrastructure without a zone.");
            else if (project.needs_convoy)
                Consider(project.zone, project.health < 0.2f ? project.health * project.health : 1);
        }

        bool isForProject = trips.minimaData.Count > 0;
        if (!isForProject && noLIP)
            foreach (var exit in world.zones.Where(other => other != zone && other.tags.Contains("hinterlands_access")))
                Consider(exit, 1);
        if (trips.minimaData is not [var best, ..])
        {
            route = null;
            return null;
        }
        SetDestinationPath(best.zone, best.path, finishOnFirstRoadFoundInZone: isForProject);
        return best.zone;

        void Consider(ZoneController goal, float costFactor)
        {
            var trip = world.Path(boundZone, goal, CostFunction, traverseWater: false, onlyRoadConnections: true);
            if (trip.foundDestination)
                trips.Consider(trip.cost * costFactor, (trip, goal));
        }
    }

    public void SetDestinationPath(
        ZoneController zone,
        PathRoute<ZoneController> path,
        bool finishOnFirstRoadFoundInZone
    )
    {
        destination = zone;
        List<ZoneController> zones = [.. path.waypoints.Select(waypoint => waypoint.hex)];
        var roads = world.PathToRoads(zones, finishOnFirstRoadFoundInZone);
        route = [.. Road.RoadsToVertices(roads).Select(point => point.XY())];
        // Slightly more for each zone, so that raiders can tell the direction of the route.
        for (int i = 1; i < zones.Count; i++)
            zones[i].simulation.convoy_route_expected_count = 1 + 0.001f * i;

        if (route.Count == 0)
            Log.Error("Failed to generate valid route for convoy! Dumping at centre of zone.");
        MoveTo(route.Count > 0 ? route[0] : zone.position, crudeAnimate: false);
    }

    public static float ComputeRouteLength(List<Vector2> route) => route.Zip(route.Skip(1), Vector2.Distance).Sum();

    /// <summary>
    /// The length of the segment that a convoy is on. <paramref name="t"/> is its progress from 0 to 1, to which every
    /// segment contributes the same, however long it is.
    /// </summary>
    public static float LengthCurrentSegment(List<Vector2> route, float t)
    {
        int end = Math.Min(Maths.FloorToInt((route.Count - 1) * t) + 1, route.Count - 1);
        return Vector2.Distance(route[end - 1], route[end]);
    }
}
