namespace com.vantorstudios.foundation;

/// <summary>A surface seen from above, as faces that know their neighbours. A smaller z is nearer the camera.</summary>
public partial class MeshTool3d
{
    public const float epsilon = 0.000002f;

    /// <summary>The vertices that the tool made itself, by importing a mesh or by cutting.</summary>
    public readonly List<Vertex> vertices = [];

    /// <summary>Where faces overlap, the earlier one answers.</summary>
    public readonly List<Triangle> triangles = [];
    public readonly TriangleGrid triangleGrid;

    /// <summary>The node's mesh as it is stored, without the node's placement.</summary>
    public MeshTool3d(MeshNode source)
        : this(new MutableMesh(source)) { }

    public MeshTool3d(MutableMesh source)
        : this(source, Matrix4x4.Identity) { }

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

    /// <summary>Works on the list itself, not on a copy.</summary>
    public MeshTool3d(List<Triangle> triangles, TriangleGrid? emptyGrid = null)
    {
        this.triangles = triangles;
        triangleGrid = emptyGrid ?? DefaultGrid();
        ComputeTriangleNeighbours(remakeGrid: true);
    }

    static TriangleGrid DefaultGrid() => new(50, 50, 20, 20, 0, 0);

    public Vertex SampleAt(Vector2 p) => SampleAt(p, out _);

    /// <summary>The surface at a point; off the surface, a bare vertex at height zero.</summary>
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

    /// <summary>The index of the face under a point, or else of the nearest one if it is near enough, or -1.</summary>
    /// <param name="epsilon">The limit of the <b>squared</b> distance.</param>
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

    /// <summary>The polygon's corners dropped onto the surface, in reverse order.</summary>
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

    /// <summary>The very vertex that both edges end in, if there is one.</summary>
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
