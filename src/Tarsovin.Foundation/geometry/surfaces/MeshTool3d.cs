namespace com.vantorstudios.foundation;

/// <summary>
/// A surface of triangular faces that know their neighbours. Positions are looked up from above. A smaller z is nearer
/// to the camera.
/// </summary>
public partial class MeshTool3d
{
    public const float epsilon = 0.000002f;

    /// <summary>The vertices that this object created, by importing a mesh or by cutting.</summary>
    public readonly List<Vertex> vertices = [];

    /// <summary>If faces overlap, the first one in the list is used.</summary>
    public readonly List<Triangle> triangles = [];
    public readonly TriangleGrid triangleGrid;

    /// <summary>Imports the node's mesh, without the node's transform.</summary>
    public MeshTool3d(MeshNode source)
        : this(new MutableMesh(source)) { }

    public MeshTool3d(MutableMesh source)
        : this(source, Matrix4x4.Identity) { }

    /// <param name="localToWorld">Its translation is ignored.</param>
    public MeshTool3d(MutableMesh source, Matrix4x4 localToWorld, TriangleGrid? emptyGrid = null)
    {
        triangleGrid = emptyGrid ?? DefaultGrid();
        vertices.AddRange(
            Enumerable.Range(0, source.vertices.Length).Select(index => new Vertex(localToWorld, source, index))
        );
        foreach (var corners in source.triangles.Chunk(3))
        {
            var face = new Triangle(vertices[corners[2]], vertices[corners[1]], vertices[corners[0]]);
            if (face.Area() > 0)
                triangles.Add(face);
            else
                Log.Debug("Ignoring triangle with {0} area when importing.", face.Area());
        }
        ComputeTriangleNeighbours(remakeGrid: true);
    }

    /// <summary>Uses this list directly, and does not copy it.</summary>
    public MeshTool3d(List<Triangle> triangles, TriangleGrid? emptyGrid = null)
    {
        this.triangles = triangles;
        triangleGrid = emptyGrid ?? DefaultGrid();
        ComputeTriangleNeighbours(remakeGrid: true);
    }

    static TriangleGrid DefaultGrid() => new(50, 50, 20, 20, 0, 0);

    public Vertex SampleAt(Vector2 p) => SampleAt(p, out _);

    /// <summary>
    /// Samples the surface at a point. Outside of the surface, returns a vertex without attributes at height 0.
    /// </summary>
    public Vertex SampleAt(Vector2 p, out bool success)
    {
        var face = triangles.Find(triangle => triangle.Contains(p));
        success = face != null;
        return face != null ? new Vertex(p, face) : new Vertex(p.ToVector3());
    }

    public Vector3? PositionAt(Vector2 p)
    {
        var sample = SampleAt(p, out var success);
        return success ? sample.position : null;
    }

    /// <summary>
    /// The index of the face that contains the point, or of the nearest one if that is close enough; otherwise -1.
    /// </summary>
    /// <param name="epsilon">The maximum <b>squared</b> distance.</param>
    public int GetTriangleAt(Vector2 pos, float epsilon)
    {
        var (nearest, least) = (-1, epsilon);
        foreach (var (index, face) in triangles.Index())
        {
            if (face.Contains(pos))
                return index;
            float distance = face.SqDistanceTo(pos);
            if (distance < least)
                (nearest, least) = (index, distance);
        }
        return nearest;
    }

    public MeshBuilder GenerateMesh()
    {
        var builder = new MeshBuilder(3 * triangles.Count);
        foreach (var face in triangles)
            builder.AddTriangle(face.a, face.b, face.c);
        return builder;
    }

    /// <summary>Projects the polygon's corners onto the surface, and returns them in reverse order.</summary>
    public List<Vertex> GenerateLineLoop(SvgPolygon svgpolygon)
    {
        List<Vertex> loop = [];
        foreach (var corner in WorldCorners(svgpolygon))
        {
            var sample = SampleAt(corner, out var success);
            if (success)
                loop.Add(sample);
            else
                Log.Editor("Could not sample SvgPolygon coordinate in meshtool at {0}. Skipping vertex.", corner);
        }
        loop.Reverse();
        return loop;
    }

    /// <summary>The vertex that belongs to both edges; null if there is none.</summary>
    public Vertex? GetSharedVertex(Edge a, Edge b) =>
        a.p[0] == b.p[0] ? a.p[0]
        : b.p.Contains(a.p[1]) ? a.p[1]
        : a.p[0] == b.p[1] ? a.p[0]
        : null;

    public void DrawGizmos(string tag, Color color) => triangles.ForEach(face => face.DrawGizmos(tag, color));

    static Vector2[] WorldCorners(SvgPolygon polygon) =>
        Array.ConvertAll(polygon.coordinates, corner => corner + polygon.position);

    void ComputeTriangleNeighbours(bool remakeGrid)
    {
        using var timing = new Benchmark($"ComputeTriangleNeighbours(remakeGrid:{remakeGrid})");
        if (remakeGrid)
        {
            triangleGrid.Clear();
            triangleGrid.Add(triangles);
        }
        foreach (var face in triangles)
        {
            face.neighbours.Clear();
            face.neighbours.AddRange(
                FacesInCellsOf(face).Where(other => other != face && face.IsNeighbourOf(other, epsilon)).Distinct()
            );
        }
    }

    IEnumerable<Triangle> FacesInCellsOf(Triangle face)
    {
        List<List<Triangle>> cells = [];
        foreach (var (number, corner) in face.vertices.Index())
        {
            if (triangleGrid.GetCellAt(corner.Planar) is not { } cell)
                Log.Warning("cell[{0}] is null?", number);
            else if (!cells.Contains(cell))
                cells.Add(cell);
        }
        return cells.SelectMany(cell => cell);
    }
}
