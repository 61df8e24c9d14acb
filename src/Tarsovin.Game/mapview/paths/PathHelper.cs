namespace vantor.engine;

/// <summary>Step costs for hex searches, and movement along a polyline.</summary>
public static class PathHelper
{
    /// <summary>
    /// The cost of stepping from <paramref name="current"/> to <paramref name="next"/>; infinite if forbidden.
    /// </summary>
    public delegate float CostMethod(Hex origin, Hex goal, Hex current, Hex next);

    public static readonly CostMethod DefaultCost = DefaultCostMethod;
    public static readonly CostMethod ZoneNeighbourCost = ZoneNeighbourCostMethod;

    public static float DefaultCostMethod(Hex origin, Hex goal, Hex current, Hex next) =>
        next.terrain == Hex.Terrain.Water ? float.PositiveInfinity : 1;

    /// <summary>
    /// Keeps a route out of all zones except those of its ends, and off the water. (Only its ends may be in water.)
    /// </summary>
    public static float ZoneNeighbourCostMethod(Hex? origin, Hex? goal, Hex? current, Hex? next)
    {
        if (origin == null || goal == null || current == null || next == null)
        {
            Log.Warning("A Null hex was passed to ZoneController cost_method, returning PositiveInfinity");
            return float.PositiveInfinity;
        }
        if (next.zone == null || next.zone == origin.zone || next.zone == goal.zone)
        {
            float weight = next.RebelTerrainWeight(false);
            if (next == goal || next == origin || weight > 0)
                return weight;
        }
        return float.PositiveInfinity;
    }

    /// <summary>
    /// Moves a point by the distance <paramref name="dt"/> along the line, from the segment that starts at
    /// <paramref name="index"/>. Beyond the end, the index becomes the number of vertices.
    /// </summary>
    public static Vector2 Advance(ref int index, IReadOnlyList<Vector2> vertices, Vector2 position, float dt)
    {
        if (index >= vertices.Count - 1)
            return position;

        var nearest = Utils.SegmentNearestPoint(position, vertices[index], vertices[index + 1]);
        float covered = Vector2.Distance(vertices[index], nearest);
        while (true)
        {
            Vector2 a = vertices[index];
            Vector2 b = vertices[index + 1];
            float length = Vector2.Distance(a, b);
            if (covered + dt <= length)
                return length > 0 ? a + (b - a) / length * (covered + dt) : a;

            dt -= length - covered;
            covered = 0;
            if (++index >= vertices.Count - 1)
            {
                index = vertices.Count;
                return vertices[^1];
            }
        }
    }
}
