namespace Tarsovin.Tools;

/// <summary>
/// Divides the ground into zones and water. Zones grow from their sites, stop at water and grow slowly over crests and
/// streams, so that their borders are there.
/// </summary>
public sealed class Territories
{
    public const int Outside = -1;

    /// <summary>The region extends at most this far from the origin, to stay clear of the HUD's bars.</summary>
    static readonly Vector2 Frame = new(880, 462);
    const float SiteReach = 116;
    const int BalancingRounds = 14;

    /// <summary>
    /// A zone's index, <see cref="Outside"/> or, for water, the number of zones plus the index of the body of water.
    /// </summary>
    public Raster<int> Labels { get; } = new(Surface.Coarse);

    /// <summary>The nearest zone, for water and the land outside too.</summary>
    public Raster<int> Owners { get; } = new(Surface.Coarse);

    /// <summary>Distance to the nearest border or shore.</summary>
    public Surface Depth { get; }

    readonly Landscape land;
    readonly Noise noise;

    int ZoneCount => land.Source.Zones.Count;

    public Territories(Landscape land)
    {
        this.land = land;
        noise = new Noise(land.Source.Seed).Layer(40);
        var region = Region();
        GrowZones(region);
        AddWater(region);
        Tidy();

        int[] nearest = Surface.DistanceTo(cell => IsZone(Labels.Cells[cell])).Nearest;
        foreach (int cell in Labels.Indices)
            Owners.Cells[cell] = Labels.Cells[nearest[cell]];
        Depth = Surface
            .DistanceTo(cell => Around(cell).Any(other => Labels.Cells[other] != Labels.Cells[cell]))
            .Distance;
    }

    public bool IsZone(int label) => label >= 0 && label < ZoneCount;

    public bool IsWater(int label) => label >= ZoneCount;

    /// <summary>The length of the river between each pair of zones, with the lower index first.</summary>
    public Dictionary<(int, int), float> FacingShores()
    {
        const float widestRiver = 56;
        // A line in any direction, drawn along the sides of cells, is too long by a factor of 4 / pi on average.
        const float lengthOfSide = MathF.PI / 4;
        var lengths = new Dictionary<(int, int), float>();
        foreach (int cell in Labels.Indices.Where(cell => IsWater(Labels.Cells[cell])))
        foreach (int other in Around(cell))
        {
            var pair = (Owners.Cells[cell], Owners.Cells[other]);
            if (pair.Item1 < pair.Item2 && land.Water.Shore.Cells[cell] > -widestRiver / 2)
                lengths[pair] = lengths.GetValueOrDefault(pair) + Labels.CellSize * lengthOfSide;
        }
        return lengths;
    }

    IEnumerable<int> Around(int cell) =>
        Steps.Four.Select(step => Labels.Beside(cell, step)).Where(other => other >= 0);

    /// <summary>
    /// The ground within reach of the sites and lakes, without the impassable ridges that reach in from outside.
    /// </summary>
    Raster<bool> Region()
    {
        var lakes = land.Source.Waters.Where(water => water.Kind != WaterKind.River).SelectMany(lake => lake.Points);
        Vector2[] anchors = [.. land.Source.Zones.Select(zone => zone.Site), .. lakes];
        var region = new Raster<bool>(Surface.Coarse);
        region.Fill(point =>
        {
            var warped = noise.Warp(point, 120, 34, 5);
            double nearness = anchors.Sum(anchor => Math.Exp((SiteReach - Vector2.Distance(warped, anchor)) / 50));
            var framed = Vector2.Abs(noise.Warp(point, 90, 26, 5)) - Frame;
            // A soft "or" of being beyond the frame and being too far from every site, which rounds the region's
            // corners. Below 1 is inside.
            double outsideness = Math.Exp(framed.X / 14) + Math.Exp(framed.Y / 14) + 1 / (nearness * nearness);
            return outsideness < 1 && land.Relief.ToWall(point) > 0;
        });
        var outside = FloodFill(0, cell => !region.Cells[cell]).ToHashSet();
        foreach (int cell in region.Indices)
            region.Cells[cell] = !outside.Contains(cell);
        return region;
    }

    /// <summary>
    /// Lets the zones grow repeatedly, with a head start for those that were too small, until all have a similar size.
    /// </summary>
    void GrowZones(Raster<bool> region)
    {
        var surroundings = land.Relief.Broad.Blurred(36);
        var effort = Surface.Of(
            Surface.Coarse,
            point =>
                !region[point] || land.Water.Shore[point] < 0
                    ? float.PositiveInfinity
                    : MathF.Exp(0.8f * noise.Layer(1).Fractal(point, 70, 3))
                        + 2.2f * BakeMath.SmoothStep(1, 7, land.Relief.Broad[point] - surroundings[point])
                        + 5 * BakeMath.SmoothStep(7, 2, land.Streams.Distance[point])
        );
        foreach (var (zone, site) in land.Source.Zones.Index())
            if (float.IsInfinity(effort[site.Site]))
                throw land.Source.Fault(zone, "has its site in water, on a wall or outside the frame");

        var delays = new float[ZoneCount];
        for (int round = 0; round < BalancingRounds; round++)
        {
            Spread(effort, delays);
            var sizes = Labels.Cells.Where(IsZone).CountBy(label => label).ToDictionary();
            float mean = sizes.Values.Sum() / (float)ZoneCount;
            for (int zone = 0; zone < ZoneCount; zone++)
            {
                float size = sizes.GetValueOrDefault(zone) / mean;
                delays[zone] += 55 * (size - Math.Clamp(size, 0.88f, 1.15f));
            }
        }
    }

    // Dijkstra's algorithm from all sites at once: each cell belongs to the zone that reaches it first.
    void Spread(Surface effort, float[] delays)
    {
        Array.Fill(Labels.Cells, Outside);
        float[] arrival = [.. Labels.Indices.Select(_ => float.PositiveInfinity)];
        var front = new PriorityQueue<int, float>();
        foreach (var (zone, site) in land.Source.Zones.Index())
        {
            int cell = Labels.IndexAt(site.Site);
            Labels.Cells[cell] = zone;
            arrival[cell] = delays[zone];
            front.Enqueue(cell, delays[zone]);
        }
        while (front.TryDequeue(out int cell, out float time))
        {
            if (time > arrival[cell])
                continue;
            foreach (var step in Steps.Sixteen)
            {
                int next = Labels.Beside(cell, step);
                if (next < 0)
                    continue;
                float then = time + Steps.Length(step) * Labels.CellSize * effort.Cells[next];
                if (then >= arrival[next])
                    continue;
                Labels.Cells[next] = Labels.Cells[cell];
                arrival[next] = then;
                front.Enqueue(next, then);
            }
        }
    }

    void AddWater(Raster<bool> region)
    {
        foreach (int cell in Labels.Indices.Where(cell => region.Cells[cell] && land.Water.Shore.Cells[cell] < 0))
            Labels.Cells[cell] = ZoneCount + land.Water.NearestBody.Cells[cell];
    }

    /// <summary>Removes thin protrusions and detached parts of each label, and holes in the region.</summary>
    void Tidy()
    {
        const int leastCells = 40;
        for (int pass = 0; pass < 2; pass++)
            TakeMajorities();

        var pieces = new List<List<int>>();
        var seen = new bool[Labels.Cells.Length];
        foreach (int start in Labels.Indices.Where(cell => !seen[cell]))
        {
            pieces.Add(FloodFill(start, cell => Labels.Cells[cell] == Labels.Cells[start]));
            pieces[^1].ForEach(cell => seen[cell] = true);
        }
        var kept = new bool[Labels.Cells.Length];
        foreach (var label in pieces.GroupBy(piece => Labels.Cells[piece[0]]))
            if (label.MaxBy(piece => piece.Count) is { Count: >= leastCells } largest)
                largest.ForEach(cell => kept[cell] = true);

        var front = new Queue<int>(Labels.Indices.Where(cell => kept[cell]));
        while (front.TryDequeue(out int cell))
            foreach (int stray in Around(cell).Where(other => !kept[other]))
            {
                Labels.Cells[stray] = Labels.Cells[cell];
                kept[stray] = true;
                front.Enqueue(stray);
            }
    }

    void TakeMajorities()
    {
        int[] before = [.. Labels.Cells];
        foreach (int cell in Labels.Indices.Where(cell => Around(cell).Any(other => before[other] != before[cell])))
        {
            var votes = Steps
                .Sixteen.Select(step => Labels.Beside(cell, step))
                .Where(other => other >= 0)
                .Prepend(cell);
            Labels.Cells[cell] = votes.CountBy(other => before[other]).MaxBy(vote => vote.Value).Key;
        }
    }

    List<int> FloodFill(int start, Func<int, bool> belongs)
    {
        var cells = new List<int> { start };
        var seen = new HashSet<int> { start };
        for (int i = 0; i < cells.Count; i++)
            cells.AddRange(Around(cells[i]).Where(other => belongs(other) && seen.Add(other)));
        return cells;
    }
}
