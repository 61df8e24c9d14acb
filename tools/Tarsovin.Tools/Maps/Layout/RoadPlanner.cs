namespace Tarsovin.Tools;

/// <summary>
/// Plans the roads. Every zone has one crossroads, and its roads run from there to the borders, where they meet those
/// of the neighbours. Zones without a road in the source get a trail.
/// </summary>
public sealed class RoadPlanner
{
    /// <summary>
    /// The game joins roads whose points come within 16 units, so a road's own points keep farther apart.
    /// </summary>
    const float PointSpacing = 19;
    const float LaneLength = 24;

    /// <summary>
    /// A road from one crossroads to the next, or out of the region, with the bearings it should keep at its ends.
    /// </summary>
    sealed record Leg(
        int From,
        int To,
        Vector2 Goal,
        BakedRoadKind Kind,
        Vector2 Leaving = default,
        Vector2 Arriving = default
    );

    public Vector2[] Crossroads { get; }

    /// <summary>The roads of each zone.</summary>
    public List<BakedRoad>[] Roads { get; }

    /// <summary>Roads that go on outside the region, for the picture.</summary>
    public List<BakedRoad> Beyond { get; } = [];
    public List<BakedBridge> Bridges { get; } = [];

    public IEnumerable<BakedRoad> All => Roads.SelectMany(roads => roads).Concat(Beyond);

    readonly Landscape land;
    readonly Territories territories;
    readonly Raster<int> labels;
    readonly Surface travelCost;
    readonly HashSet<(int, int)> linked = [];

    MapSource Source => land.Source;

    public RoadPlanner(Landscape land, Territories territories, Frontiers frontiers)
    {
        this.land = land;
        this.territories = territories;
        labels = territories.Labels;
        var noise = new Noise(Source.Seed).Layer(60);
        travelCost = Surface.Of(Surface.Coarse, point => TravelCost(point) + 0.8f * noise.Fractal(point, 60, 2));
        Crossroads = [.. Source.Zones.Select((_, zone) => FindCrossroads(zone))];
        Roads = [.. Source.Zones.Select(_ => new List<BakedRoad>())];

        foreach (var line in Source.Roads.OrderBy(line => line.Kind))
            AddRoad(line, frontiers);
        AddTrails(frontiers);
        for (int zone = 0; zone < Roads.Length; zone++)
            PutTerminusFirst(zone);
    }

    float TravelCost(Vector2 point) =>
        1.2f
        + 5 * land.Relief.Steepness[point]
        + 0.07f * land.Relief.Broad[point]
        + 3 * BakeMath.SmoothStep(26, 4, territories.Depth[point])
        + 0.8f * BakeMath.SmoothStep(7, 2, land.Streams.Distance[point])
        + (land.Water.Shore[point] < 3 ? 9 : 0);

    /// <summary>Low, level ground near the site and well inside the zone.</summary>
    Vector2 FindCrossroads(int zone)
    {
        var site = Source.Zones[zone].Site;
        return labels
            .Indices.Where(cell => labels.Cells[cell] == zone)
            .Select(cell => labels.CentreOf(cell))
            .MaxBy(point =>
                MathF.Min(territories.Depth[point], 58)
                - 60 * land.Relief.Steepness[point]
                - 0.7f * land.Relief.Broad[point]
                - 0.2f * Vector2.Distance(point, site)
            );
    }

    void AddRoad(RoadLine line, Frontiers frontiers)
    {
        int[] zones = [.. line.Zones.Select(Source.IndexOf)];
        var bearings = Bearings([line.From, .. zones.Select(zone => (Vector2?)Crossroads[zone]), line.To]);
        for (int i = 1; i < zones.Length; i++)
        {
            var (from, to) = (zones[i - 1], zones[i]);
            if (!frontiers.ShareLand(from, to) && !frontiers.FaceAcrossWater(from, to))
            {
                var neighbours = frontiers.NeighboursOf(from).Select(zone => Source.Zones[zone].Ident);
                throw Source.Fault(
                    from,
                    $"has a road to {Source.Zones[to].Ident}, but borders only {string.Join(", ", neighbours)}"
                );
            }
            Link(new Leg(from, to, Crossroads[to], line.Kind, bearings[i - 1], bearings[i]));
        }
        if (line.From is { } start)
            LinkToOutside(new Leg(zones[0], Territories.Outside, start, line.Kind, -bearings[0]));
        if (line.To is { } end)
            LinkToOutside(new Leg(zones[^1], Territories.Outside, end, line.Kind, bearings[^1]));
    }

    /// <summary>
    /// The direction in which a road passes each of its crossroads, so that it has no kink there; zero at one where it
    /// begins or ends.
    /// </summary>
    static Vector2[] Bearings(Vector2?[] stops) =>
        [
            .. stops
                .Zip(stops.Skip(1), stops.Skip(2))
                .Select(trio =>
                    trio is ({ } before, { } here, { } after)
                        ? Vector2.Normalize(Vector2.Normalize(here - before) + Vector2.Normalize(after - here))
                        : Vector2.Zero
                ),
        ];

    /// <summary>Connects the remaining zones to the network, with the shortest trails first.</summary>
    void AddTrails(Frontiers frontiers)
    {
        var zones = Enumerable.Range(0, Roads.Length).ToList();
        int first = linked.Count > 0 ? linked.Min().Item1 : 0;
        while (true)
        {
            var joined = MapRules.Reachable(first, zone => zones.Where(other => linked.Contains((zone, other))));
            if (joined.Count == zones.Count)
                return;
            var gaps = zones
                .Where(joined.Contains)
                .SelectMany(from => zones.Where(to => !joined.Contains(to)).Select(to => (From: from, To: to)))
                .Where(gap => frontiers.BorderLength(gap.From, gap.To) > 60)
                .ToList();
            if (gaps.Count == 0)
                throw Source.Fault(
                    zones.First(zone => !joined.Contains(zone)),
                    "is cut off; give it a road over a bridge"
                );
            var shortest = gaps.MinBy(gap => Vector2.Distance(Crossroads[gap.From], Crossroads[gap.To]));
            Link(new Leg(shortest.From, shortest.To, Crossroads[shortest.To], BakedRoadKind.Trail));
        }
    }

    void Link(Leg leg)
    {
        var (from, to, kind) = (leg.From, leg.To, leg.Kind);
        if (!linked.Add((from, to)) || !linked.Add((to, from)))
            return;
        var route = Route(
            leg,
            cell => labels.Cells[cell] == Territories.Outside ? null : territories.Owners.Cells[cell]
        );
        int border = Array.FindIndex(route, point => territories.Owners[point] == to);
        Roads[from].Add(Piece(kind, route[..(border + 1)]));
        Roads[to].Add(Piece(kind, [.. Enumerable.Reverse(route[border..])]));
        AddBridges(route, kind);
    }

    void LinkToOutside(Leg leg)
    {
        var (zone, kind) = (leg.From, leg.Kind);
        var route = Route(leg, cell => labels.Cells[cell]);
        int border = Array.FindIndex(route, point => labels[point] != zone);
        Roads[zone].Insert(0, Piece(kind, route[..border]));
        Beyond.Add(Piece(kind, route[(border - 1)..]));
    }

    static BakedRoad Piece(BakedRoadKind kind, Vector2[] line) =>
        new(kind, Polyline.Round(Polyline.Divide(line, Math.Max(1, (int)(Polyline.Length(line) / PointSpacing)))));

    void AddBridges(Vector2[] route, BakedRoadKind kind)
    {
        bool IsWet(Vector2 point) => land.Water.Shore.At(point) < 2;
        for (int start = Array.FindIndex(route, IsWet); start > 0; )
        {
            int end = Array.FindIndex(route, start, point => !IsWet(point));
            var (from, to) = (Polyline.Round(route[start - 1]), Polyline.Round(route[end]));
            if (route[start..end].Any(point => land.Water.Shore.At(point) < -2))
                Bridges.Add(new BakedBridge(territories.Owners[from], territories.Owners[to], from, to, kind));
            start = Array.FindIndex(route, end, IsWet);
        }
    }

    /// <summary>
    /// The cheapest route, by Dijkstra's algorithm. It leaves the first zone once, and enters no third one.
    /// </summary>
    Vector2[] Route(Leg leg, Func<int, int?> zoneOf)
    {
        var (from, to) = (leg.From, leg.To);
        // Routes keep away from third zones, so that the game does not join them to a road there by accident.
        var trespass = Surface
            .Of(
                Surface.Coarse,
                point => zoneOf(labels.IndexAt(point)) is { } zone && (zone == from || zone == to) ? 0 : 1
            )
            .Blurred(18);
        int first = labels.IndexAt(Crossroads[from]);
        int last = labels.IndexAt(leg.Goal);
        var reached = new Dictionary<int, (float Cost, int Before)> { [first] = (0, -1) };
        var front = new PriorityQueue<int, float>([(first, 0)]);
        while (front.TryDequeue(out int cell, out float cost) && cell != last)
        {
            if (cost > reached[cell].Cost)
                continue;
            foreach (var step in Steps.Sixteen)
            {
                int next = labels.Beside(cell, step);
                if (next < 0 || (zoneOf(next) != to && (zoneOf(next) != from || zoneOf(cell) != from)))
                    continue;
                float length = Steps.Length(step);
                float grade =
                    (land.Relief.Broad.Cells[next] - land.Relief.Broad.Cells[cell]) / (length * labels.CellSize);
                var place = labels.CentreOf(next);
                var heading = new Vector2(step.X, step.Y) / length;
                float swerve =
                    Swerve(place - Crossroads[from], heading, leg.Leaving)
                    + Swerve(place - leg.Goal, heading, leg.Arriving);
                float total =
                    cost + length * (travelCost.Cells[next] + 90 * grade * grade + 30 * trespass.Cells[next] + swerve);
                if (reached.TryGetValue(next, out var known) && known.Cost <= total)
                    continue;
                reached[next] = (total, cell);
                front.Enqueue(next, total);
            }
        }
        if (!reached.ContainsKey(last) || zoneOf(last) != to)
            throw Source.Fault(
                from,
                $"has no way for its road to {(to < 0 ? "leave the region" : Source.Zones[to].Ident)}"
            );

        var route = new List<Vector2>();
        for (int cell = last; cell >= 0; cell = reached[cell].Before)
            route.Insert(0, labels.CentreOf(cell));
        return Polyline.Smooth(Polyline.Resample([.. route], 3), leg.Kind == BakedRoadKind.Tarmac ? 50 : 16);
    }

    /// <summary>
    /// The cost of another direction than planned near an end of the route. It decreases with the distance from there.
    /// </summary>
    static float Swerve(Vector2 offset, Vector2 heading, Vector2 bearing) =>
        bearing == Vector2.Zero
            ? 0
            : 26 * BakeMath.SmoothStep(60, 0, offset.Length()) * (1 - Vector2.Dot(heading, bearing));

    /// <summary>
    /// Convoys start and end on a zone's first road, and would drive in circles if it led to another zone. A road out
    /// of the region is suitable; other zones get a short lane in the widest gap between their roads.
    /// </summary>
    void PutTerminusFirst(int zone)
    {
        var roads = Roads[zone];
        bool hasRoadOutOfRegion = roads.Count > linked.Count(link => link.Item1 == zone);
        if (hasRoadOutOfRegion)
            return;
        var end = Enumerable
            .Range(0, 24)
            .Select(step => Crossroads[zone] + BakeMath.Heading(step * MathF.Tau / 24) * LaneLength)
            .MaxBy(point =>
                roads.Min(road => Polyline.Nearest(road.Points, point).Distance)
                + MathF.Min(territories.Depth[point], 24)
            );
        var kind = roads.Min(road => road.Kind) == BakedRoadKind.Trail ? BakedRoadKind.Trail : BakedRoadKind.Road;
        roads.Insert(0, new BakedRoad(kind, Polyline.Round([Crossroads[zone], end])));
    }
}
