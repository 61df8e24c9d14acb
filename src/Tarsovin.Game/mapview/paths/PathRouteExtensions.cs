namespace vantor.engine;

/// <summary>Where a route runs on the map, and how long it is.</summary>
public static class PathRouteExtensions
{
    /// <summary>A smooth curve along the route, as a function of 0 to 1. It rounds the corners.</summary>
    public static Func<float, Vector2> Smooth(this PathRoute<Hex> route)
    {
        var points = route.waypoints.Select(step => step.hex.position).ToList();
        return t => Utils.MidPointCubicCurve(points, t, closeLoop: false);
    }

    /// <summary>The distance from centre to centre along the route.</summary>
    public static float ComputeLength(this PathRoute<ZoneController> route)
    {
        float length = 0;
        for (int i = 1; i < route.Count; i++)
            length += Vector2.Distance(route.waypoints[i - 1].zone.position, route.waypoints[i].zone.position);
        return length;
    }
}
