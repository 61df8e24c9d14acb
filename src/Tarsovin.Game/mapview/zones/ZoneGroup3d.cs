using Clipper2Lib;

namespace vantor.game;

/// <summary>A territory of the desktop map, drawn as a band on the ground along its border.</summary>
public class ZoneGroup3d : ZoneGroup
{
    public readonly Set<ZoneController> zonesLookup = new();
    public readonly Set<WaterController> waterLookup = new();

    /// <summary>The outlines of the territory: the borders of its zones and waters, merged.</summary>
    public List<List<BorderVertex>> borderVertices = [];

    /// <summary>
    /// The width on either side of the border, and the height of the band, in desktop units (<see cref="MapScale"/>).
    /// </summary>
    public float inside = 0.02f;
    public float outside = 0.03f;
    public float slabHeight = 1;

    bool isMeshStale;

    public override bool Contains(ZoneController zone) => zonesLookup.Contains(zone);

    public override void Add(ZoneController zone)
    {
        if (zonesLookup.Contains(zone))
            return;
        Add([BorderOf(zone)]);
        zonesLookup.Add(zone);
    }

    public override void Add(WaterController water)
    {
        if (waterLookup.TryAdd(water))
            Add([water.borderVertices]);
    }

    public override void Remove(ZoneController zone)
    {
        if (zonesLookup.Remove(zone))
            Remerge();
    }

    public override void Remove(WaterController water)
    {
        if (waterLookup.Remove(water))
            Remerge();
    }

    /// <summary>Merges more loops into the existing ones.</summary>
    public void Add(List<List<BorderVertex>>? loops)
    {
        if (loops == null)
        {
            Log.Warning("Vertices that have been added are null! Adding empty list instead.");
            borderVertices.Add([]);
            return;
        }
        if (!TryMerge(loops, out int solutions))
            Log.Error(UnionFailed, solutions, borderVertices.Count);
        isMeshStale = true;
    }

    public void Remerge()
    {
        borderVertices = [.. zonesLookup.Select(BorderOf), .. waterLookup.Select(water => water.borderVertices)];
        if (!TryMerge([], out _))
            Log.Debug(
                "The clipping algorithm returned false. Unsure what that means. Added {0} polygons.",
                borderVertices.Count
            );
        isMeshStale = true;
    }

    public void LoadMesh()
    {
        const float Scale = MapScale.Desktop;
        isMeshStale = false;
        var bands = new MeshBuilder();
        // Where a river crosses the border, leave a gap: at the edges of the territory's waters that are not also edges
        // of its zones.
        var crossings = waterLookup.SelectMany(water => Edges(water.borderVertices)).ToHashSet();
        crossings.ExceptWith(zonesLookup.SelectMany(zone => Edges(BorderOf(zone))));
        foreach (var loop in borderVertices)
            new BorderTool3d(loop).AddTo(
                bands,
                inside * Scale,
                outside * Scale,
                slabHeight * Scale,
                isGap: (from, to) => crossings.Contains(Edge(from, to))
            );
        Show(bands.ToMesh());
    }

    public static Clipper64 MakeClipper() => new() { PreserveCollinear = true };

    public void ClearMeshFilter() => meshFilter.Mesh = null;

    /// <summary>For developers: measures how long merging takes.</summary>
    public void Test()
    {
        DebugGizmos.Clear();
        Log.Debug("DoHighlightTest");
        string[] idents = ["Sierra", "Uniform", "Quebec", "Xray", "Echo"];
        foreach (var (index, ident) in idents.Index())
        {
            using var timing = new Benchmark($"Adding zone {index + 1} of {idents.Length}");
            if (Scenes.FindNamed("Zones")?.Find(ident) is not { } node)
                Log.Warning("Couldn't add zone '{0}' it's not found in scene.", ident);
            else if (node.Get<ZoneController3d>() is { } zone)
                Add(zone);
            else
                Log.Warning(
                    "Couldn't add zone '{0}' its gameobject has no ZoneController3d.",
                    Utils.GetSceneObjectPath(node)
                );
        }
        using (new Benchmark("remerge zonegroup"))
            Remerge();
    }

    // The mesh is rebuilt at most once per frame, because one turn can add several zones and waters, and loading adds
    // them all.
    protected override void LateFrame()
    {
        if (isMeshStale)
            LoadMesh();
    }

    static List<BorderVertex> BorderOf(ZoneController zone) => ((ZoneController3d)zone).borderVertices;

    static IEnumerable<(Vector2, Vector2)> Edges(List<BorderVertex> loop) =>
        loop.Select((vertex, i) => Edge(vertex, loop.Around(i + 1)));

    // Neighbours list their common edge in opposite directions.
    static (Vector2, Vector2) Edge(BorderVertex from, BorderVertex to)
    {
        Vector2 a = new(from.quantized.x, from.quantized.y);
        Vector2 b = new(to.quantized.x, to.quantized.y);
        return (a.X, a.Y).CompareTo((b.X, b.Y)) < 0 ? (a, b) : (b, a);
    }

    static Path64 ToPath(List<BorderVertex> loop)
    {
        var path = new Path64(loop.Count);
        foreach (var vertex in loop)
            path.Add(new Point64(vertex.quantized.x, vertex.quantized.y));
        return path;
    }

    // Merging creates new corners where two members met, so the border's vertices are computed again.
    bool TryMerge(List<List<BorderVertex>> more, out int solutions)
    {
        bool merged = TryUnite(MakeClipper(), borderVertices.Select(ToPath), more.Select(ToPath), out var loops);
        solutions = loops.Count;
        if (merged)
            borderVertices = loops.ConvertAll(loop =>
                BorderLoops.Along(
                    loop.ConvertAll(point => new Vector2(point.X, point.Y) / BorderVertex.clipperScaling),
                    Ground.DepthAt
                )
            );
        return merged;
    }
}
