/*
 * Keeps a territory of the flat map as member outlines and as the loops merged from them. Adding a
 * member merges its path into the current loops, while removing one rebuilds them from the
 * remaining bundles, because a union cannot be taken apart. Both ways end in LoadMesh, which
 * redraws the band immediately. The sets of zones and waters must change before that, since the
 * mesh is filtered by the current waters.
 */
using Clipper2Lib;

namespace vantor.game;

/// <summary>A territory of the flat map, drawn as a band inside its border.</summary>
public class ZoneGroup2d : ZoneGroup
{
    /// <summary>A member's outline, with its corners as integers.</summary>
    public class Bundle(SvgPolygon polygon)
    {
        public readonly SvgPolygon polygon = polygon;
        public readonly List<Vector2> path = polygon.ToPath();
    }

    public readonly Set<ZoneController> zones = new();
    public readonly Set<WaterController> wetlands = new();

    /// <summary>The merged outlines of the members.</summary>
    public List<List<Vector2>> clipper = [];
    /// <summary>
    /// The source for every rebuild, whereas the merged loops are only a result.
    /// </summary>
    public readonly List<Bundle> polygons = [];
    public float thickness = 20;
    public int centroidSpan = 15;
    public MeshTool2d.OverlapStrategy overlap = MeshTool2d.OverlapStrategy.Centroid;

    public string debugid => Node.Name;

    public override bool Contains(ZoneController zone) => zones.Contains(zone);

    public override void Add(ZoneController zone)
    {
        // TryAdd is false for a member that is already here, so its outline is not merged twice.
        if (zones.TryAdd(zone))
            AddMember(zone.polygon);
    }

    public override void Add(WaterController water)
    {
        if (wetlands.TryAdd(water))
            AddMember(water.polygon);
    }

    public override void Remove(ZoneController zone)
    {
        if (zones.Remove(zone))
            RemoveMember(zone.polygon, "Could not remove zone bundle. It's not in the group.");
    }

    public override void Remove(WaterController water)
    {
        if (wetlands.Remove(water))
            RemoveMember(water.polygon, "Could not remove water bundle. It's not in the polygon.");
    }

    /// <summary>Merges more paths into the existing loops.</summary>
    public void Add(List<List<Vector2>> paths)
    {
        // These paths get no bundle, so they last only until the next rebuild from the members.
        Merge(clipper, paths);
        LoadMesh();
    }

    public void RecreateFromScratch()
    {
        Log.Debug("Recreate From Scratch called!");
        // After the last member has gone, the loops stay empty and the mesh is built from none.
        clipper.Clear();
        if (polygons.Count > 0)
            Merge(polygons.Select(bundle => bundle.path), []);
        LoadMesh();
    }

    public void LoadMesh()
    {
        var bands = Mesh.Combine(
            clipper.Select(loop =>
                new MeshTool2d(new SvgPolygon(Vector2.Zero, [.. loop]))
                    .GenerateOutline(thickness, Outline.Inside, flipNormals: false, overlap, centroidSpan)
                    .ToMesh()
            )
        );
        // Where the territory has only a part of a river, its border would cross the water. Leave that piece out.
        bands.Triangles =
        [
            .. bands
                .Triangles.Chunk(3)
                .Where(face => !IsWater(face.Aggregate(Vector3.Zero, (sum, i) => sum + bands.Vertices[i] / 3).XY()))
                .SelectMany(face => face),
        ];
        Show(bands);
    }

    /// <summary>
    /// Receives the centre of a face: corners (0, 0), (30, 0) and (0, 30) give (10, 10). The whole
    /// face goes if that point is in water. The bounds are compared first, to spare most outline
    /// tests.
    /// </summary>
    bool IsWater(Vector2 point) =>
        wetlands.Any(water => water.polygon.absBounds.Contains(point) && water.polygon.Contains(point));

    static Path64 ToPath(List<Vector2> loop) => [.. loop.Select(point => new Point64(point.X, point.Y))];

    void AddMember(SvgPolygon polygon)
    {
        var bundle = new Bundle(polygon);
        polygons.Add(bundle);
        Add([bundle.path]);
    }

    void RemoveMember(SvgPolygon polygon, string warningIfMissing)
    {
        if (polygons.RemoveAll(bundle => bundle.polygon == polygon) == 0)
            Log.Warning(warningIfMissing);
        RecreateFromScratch();
    }

    /// <summary>
    /// Replaces the loops only if the union succeeds. After a failed addition the previous loops
    /// remain, but the new bundle is kept and takes part in the next rebuild. After a failed
    /// rebuild there are no loops, as they were cleared before.
    /// </summary>
    void Merge(IEnumerable<List<Vector2>> subject, IEnumerable<List<Vector2>> clip)
    {
        if (
            TryUnite(
                new Clipper64 { PreserveCollinear = false },
                subject.Select(ToPath),
                clip.Select(ToPath),
                out var loops
            )
        )
            clipper = loops.ConvertAll(loop => loop.ConvertAll(point => new Vector2(point.X, point.Y)));
        else
            Log.Error(UnionFailed, loops.Count, polygons.Count);
    }
}
