namespace com.vantorstudios.foundation;

/// <summary>Builds a mesh triangle by triangle. Corners that are almost equal share one vertex.</summary>
public class MeshBuilder(int estimatedNumVertices = 0)
{
    const float MergeTolerance = 1e-4f;

    public readonly List<Vertex> vertices = new(estimatedNumVertices);
    public readonly List<int> indices = new(3 * estimatedNumVertices);

    // An index of the vertices by their integer x coordinate, to find equal ones quickly in a mesh with thousands. For
    // each x, it is a linked list: lastWithX has the last vertex, and previousWithSameX the one before each vertex.
    readonly Dictionary<int, int> lastWithX = [];
    readonly List<int> previousWithSameX = [];

    public void AddTriangle(Vertex a, Vertex b, Vertex c)
    {
        indices.AddRange(Store(a), Store(b), Store(c));
    }

    public void AddTriangle(Vector3 a, Vector3 b, Vector3 c) =>
        AddTriangle(new Vertex(a), new Vertex(b), new Vertex(c));

    public void AddQuad(Vertex a, Vertex b, Vertex c, Vertex d) => AddQuad(Store(a), Store(b), Store(c), Store(d));

    /// <summary>Adds a quad between existing vertices.</summary>
    public void AddQuad(int a, int b, int c, int d) => indices.AddRange(a, b, c, c, d, a);

    public void AddQuad(Vector3 a, Vector3 b, Vector3 c, Vector3 d) =>
        AddQuad(new Vertex(a), new Vertex(b), new Vertex(c), new Vertex(d));

    /// <summary>A third of the number of vertices, which is too low if triangles share vertices.</summary>
    public int NumTriangles() => vertices.Count / 3;

    public Mesh ToMesh(
        bool recalculateNormals = false,
        bool recalculateTangents = false,
        bool recalculateBounds = false
    ) =>
        new MutableMesh
        {
            vertices = Channel(vertex => vertex.position),
            uv1 = Channel(vertex => vertex.uv1),
            uv2 = Channel(vertex => vertex.uv2),
            uv3 = Channel(vertex => vertex.uv3),
            uv4 = Channel(vertex => vertex.uv4),
            normals = Channel(vertex => vertex.normal),
            colors = Channel(vertex => vertex.color),
            triangles = [.. indices],
        }.ToMesh(recalculateNormals, recalculateTangents, recalculateBounds);

    /// <summary>Draws a triangle for every three vertices, which is wrong if triangles share vertices.</summary>
    public void OnDrawGizmos(string tag, Color color)
    {
        foreach (var corners in vertices.Chunk(3).Where(corners => corners.Length == 3))
        {
            for (int i = 0; i < 3; i++)
                DebugGizmos.DrawLine(tag, corners[i].position, corners.Around(i + 1).position, color);
        }
    }

    T[] Channel<T>(Func<Vertex, T> of)
    {
        var channel = new T[vertices.Count];
        for (int i = 0; i < channel.Length; i++)
            channel[i] = of(vertices[i]);
        return channel;
    }

    int Store(Vertex vertex)
    {
        IndexNewVertices();
        float x = vertex.position.X;
        int index = FindEqual(vertex, x - MergeTolerance);
        if (Maths.FloorToInt(x + MergeTolerance) != Maths.FloorToInt(x - MergeTolerance))
            index = Math.Min(index, FindEqual(vertex, x + MergeTolerance));
        if (index == vertices.Count)
            vertices.Add(vertex);
        return index;
    }

    void IndexNewVertices()
    {
        for (int index = previousWithSameX.Count; index < vertices.Count; index++)
        {
            float x = vertices[index].position.X;
            previousWithSameX.Add(LastWithX(x));
            lastWithX[Maths.FloorToInt(x)] = index;
        }
    }

    int FindEqual(Vertex vertex, float nearX)
    {
        int first = vertices.Count;
        for (int index = LastWithX(nearX); index >= 0; index = previousWithSameX[index])
            if (vertices[index].IsApproximately(vertex, MergeTolerance))
                first = index;
        return first;
    }

    int LastWithX(float x) => lastWithX.TryGetValue(Maths.FloorToInt(x), out int index) ? index : -1;
}
