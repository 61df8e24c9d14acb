namespace com.vantorstudios.foundation;

/// <summary>Collects a mesh triangle by triangle, storing once the corners that are all but equal.</summary>
public class MeshBuilder(int estimatedNumVertices = 0)
{
    const float MergeTolerance = 1e-4f;

    public readonly List<Vertex> vertices = new(estimatedNumVertices);
    public readonly List<int> indices = new(3 * estimatedNumVertices);

    // The stored vertices by whole units of x: a territory's border has thousands, and is rebuilt during play.
    readonly Dictionary<int, int> latestInStrip = new(estimatedNumVertices);
    readonly List<int> previousInStrip = new(estimatedNumVertices);

    public void AddTriangle(Vertex a, Vertex b, Vertex c)
    {
        indices.AddRange(Store(a), Store(b), Store(c));
    }

    public void AddTriangle(Vector3 a, Vector3 b, Vector3 c) =>
        AddTriangle(new Vertex(a), new Vertex(b), new Vertex(c));

    public void AddQuad(Vertex a, Vertex b, Vertex c, Vertex d)
    {
        var (first, second, third, fourth) = (Store(a), Store(b), Store(c), Store(d));
        indices.AddRange(first, second, third, third, fourth, first);
    }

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
            vertices = [.. vertices.Select(vertex => vertex.position)],
            uv1 = [.. vertices.Select(vertex => vertex.uv1)],
            uv2 = [.. vertices.Select(vertex => vertex.uv2)],
            uv3 = [.. vertices.Select(vertex => vertex.uv3)],
            uv4 = [.. vertices.Select(vertex => vertex.uv4)],
            normals = [.. vertices.Select(vertex => vertex.normal)],
            colors = [.. vertices.Select(vertex => vertex.color)],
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

    int Store(Vertex vertex)
    {
        float x = vertex.position.X;
        int index = FirstLike(vertex, x - MergeTolerance);
        if (Maths.FloorToInt(x + MergeTolerance) != Maths.FloorToInt(x - MergeTolerance))
            index = Math.Min(index, FirstLike(vertex, x + MergeTolerance));
        if (index == vertices.Count)
        {
            vertices.Add(vertex);
            previousInStrip.Add(LatestInStripAt(x));
            latestInStrip[Maths.FloorToInt(x)] = index;
        }
        return index;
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
