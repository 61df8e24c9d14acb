namespace com.vantorstudios.foundation;

/// <summary>Collects a mesh triangle by triangle, storing once the corners that are all but equal.</summary>
public class MeshBuilder(int estimatedNumVertices = 0)
{
    const float MergeTolerance = 1e-4f;

    public readonly List<Vertex> vertices = new(estimatedNumVertices);
    public readonly List<int> indices = new(3 * estimatedNumVertices);

    // The vertices by whole units of x, as far as a search has needed them: a territory's border has thousands.
    readonly Dictionary<int, int> latestInStrip = [];
    readonly List<int> previousInStrip = [];

    public void AddTriangle(Vertex a, Vertex b, Vertex c)
    {
        indices.AddRange(Store(a), Store(b), Store(c));
    }

    public void AddTriangle(Vector3 a, Vector3 b, Vector3 c) =>
        AddTriangle(new Vertex(a), new Vertex(b), new Vertex(c));

    public void AddQuad(Vertex a, Vertex b, Vertex c, Vertex d) => AddQuad(Store(a), Store(b), Store(c), Store(d));

    /// <summary>Between vertices that are stored already.</summary>
    public void AddQuad(int a, int b, int c, int d) => indices.AddRange(a, b, c, c, d, a);

    public void AddQuad(Vector3 a, Vector3 b, Vector3 c, Vector3 d) =>
        AddQuad(new Vertex(a), new Vertex(b), new Vertex(c), new Vertex(d));

    /// <summary>A third of the stored vertices, so too few once corners are shared.</summary>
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

    public void OnDrawGizmos(string tag, Color color)
    {
        foreach (var corners in vertices.Chunk(3).Where(corners => corners.Length == 3))
        {
            for (int i = 0; i < 3; i++)
                DebugGizmos.DrawLine(tag, corners[i].position, corners.Around(i + 1).position, color);
        }
    }

    // Unlike a query, this is compiled ahead of time.
    T[] Channel<T>(Func<Vertex, T> of)
    {
        var channel = new T[vertices.Count];
        for (int i = 0; i < channel.Length; i++)
            channel[i] = of(vertices[i]);
        return channel;
    }

    int Store(Vertex vertex)
    {
        SortNewVerticesIntoStrips();
        float x = vertex.position.X;
        int index = FirstLike(vertex, x - MergeTolerance);
        if (Maths.FloorToInt(x + MergeTolerance) != Maths.FloorToInt(x - MergeTolerance))
            index = Math.Min(index, FirstLike(vertex, x + MergeTolerance));
        if (index == vertices.Count)
            vertices.Add(vertex);
        return index;
    }

    void SortNewVerticesIntoStrips()
    {
        for (int index = previousInStrip.Count; index < vertices.Count; index++)
        {
            float x = vertices[index].position.X;
            previousInStrip.Add(LatestInStripAt(x));
            latestInStrip[Maths.FloorToInt(x)] = index;
        }
    }

    int FirstLike(Vertex vertex, float nearX)
    {
        int first = vertices.Count;
        for (int index = LatestInStripAt(nearX); index >= 0; index = previousInStrip[index])
            if (vertices[index].IsApproximately(vertex, MergeTolerance))
                first = index;
        return first;
    }

    int LatestInStripAt(float x) => latestInStrip.TryGetValue(Maths.FloorToInt(x), out int index) ? index : -1;
}
