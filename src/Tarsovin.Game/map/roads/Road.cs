namespace vantor.game;

public enum RoadType
{
    Tarmac,
    Road,
    Trail,
}

/// <summary>
/// A stretch of road in one zone: a part of the network that convoys drive, and an overlay that shows its quality.
/// </summary>
public abstract partial class Road : AbstractOverlay
{
    const int TopLevel = 3;

    /// <summary>
    /// The road assessment at which each level begins, by road type. That of level 0 is not used, because every road
    /// has at least this level.
    /// </summary>
    static readonly float[][] LevelThresholds =
    [
        [0.0001f, 0.05f, 0.4f, 0.6f],
        [0.0001f, 0.05f, 0.25f, 0.4f],
        [0.0001f, 0.15f, 0.25f, 1.8f],
    ];

    /// <summary>The number of the latest search for a route along roads.</summary>
    public static int LastGeneration = -1;

    /// <summary>The previous road on the route, in the search with the number <see cref="generation"/>.</summary>
    public Road? parent;
    public int generation = LastGeneration;
    public readonly List<RoadNeighbour> connections = [];

    /// <summary>The same connections, by the other road.</summary>
    readonly Dictionary<Road, RoadNeighbour> connectionByRoad = [];

    /// <summary>The control points, in the road's own space.</summary>
    public Vector2[] coordinates = [];

    /// <summary>The smooth centre line, in the road's own space.</summary>
    public Vector3[] curve = [];
    public RoadType roadType = RoadType.Tarmac;
    public int roadLevel = TopLevel;

    public ZoneController zone
    {
        get => field ?? throw Unset.Link();
        set;
    }

    public Vector2 a => WorldPoint(0);

    public Vector2 b => WorldPoint(coordinates.Length - 1);

    /// <summary>
    /// The line to drive along a chain of roads, each joined to the next, in world space. Empty for a single road.
    /// </summary>
    public static List<Vector3> RoadsToVertices(IReadOnlyList<Road> roads)
    {
        List<Vector3> points = [];
        if (roads.Count < 2)
            return points;

        bool startsAtFirstPoint = roads[0].JointWith(roads[1]) is { originCoordIndex: not 0 };
        int start = startsAtFirstPoint ? 0 : roads[0].coordinates.Length - 1;
        for (int i = 0; i < roads.Count; i++)
        {
            var road = roads[i];
            int last = road.coordinates.Length - 1;
            var exit = i + 1 < roads.Count ? road.JointWith(roads[i + 1]) : null;
            road.AppendCurve(points, start, exit?.originCoordIndex ?? (start == last ? 0 : last));
            start = exit?.remoteCoordIndex ?? 0;
        }
        return points;
    }

    public Vector2 WorldPoint(int index) => Node.ToWorld(coordinates[index].ToVector3(0)).XY();

    public override void ApplyLevel(WorldController world, ZoneController zone, Taxonomy subject, float level)
    {
        if (subject != Taxonomy.Roads)
            return;
        var local = zone.simulation;
        bool isPeaceful = local.rebel_rebel == 0 && !local.zone_rebel_control && local.neighbours_with_rebels == 0;
        SetRoadAssessment(level, showCars: isPeaceful);
    }

    public void SetRoadAssessment(float assessment, bool showCars)
    {
        float[] thresholds = LevelThresholds[(int)roadType];
        int step;
        do
        {
            if (roadLevel > TopLevel)
                Log.Warning("Road level was out of bounds.");
            int level = Math.Min(roadLevel, TopLevel);
            step =
                level < TopLevel && assessment >= thresholds[level + 1] ? 1
                : level > 0 && assessment < thresholds[level] ? -1
                : 0;
            roadLevel += step;
        } while (step != 0);
        meshRenderer.Material = GetMaterial(showCars);
    }

    public void AddConnection(RoadNeighbour connection)
    {
        connections.Add(connection);
        connectionByRoad.Add(connection.intersecting, connection);
    }

    public bool IsConnectedTo(Road road) => connectionByRoad.ContainsKey(road);

    RoadNeighbour? JointWith(Road road) => connectionByRoad.GetValueOrDefault(road);

    void AppendCurve(List<Vector3> points, int fromControlPoint, int toControlPoint)
    {
        int start = CurveIndex(fromControlPoint);
        int end = CurveIndex(toControlPoint);
        if (start < 0 || start >= curve.Length || end < 0 || end >= curve.Length)
        {
            Log.Error(
                "Roads pathing error! Start or end index of curve is out of range. Defaulting to beginning and end of the curve."
            );
            if (curve.Length == 0)
                return;
            start = end < start ? curve.Length - 1 : 0;
            end = end < start ? 0 : curve.Length - 1;
        }

        int direction = end < start ? -1 : 1;
        for (int i = start; i != end + direction; i += direction)
        {
            var point = Node.ToWorld(curve[i]);
            if (points.Count == 0 || points[^1] != point)
                points.Add(point);
        }
    }

    // Only an estimate between the road's ends, because the curve extends beyond the outer control points.
    int CurveIndex(int controlPoint) =>
        controlPoint == coordinates.Length - 1 ? curve.Length - 1 : controlPoint * (curve.Length / coordinates.Length);
}
