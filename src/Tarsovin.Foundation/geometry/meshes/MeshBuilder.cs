namespace com.vantorstudios.foundation;

/// <summary>Collects a mesh triangle by triangle, storing once the corners that are all but equal.</summary>
public class MeshBuilder(int estimatedNumVertices = 0)
{
    const float MergeTolerance = 1e-4f;

    public readonly List<Vertex> vertices = new(estimatedNumVertices);
    public readonly List<int> indices = [];

    public void AddTriangle(Vertex a, Vertex b, Vertex c)
    {
        AddVertex(a);
        AddVertex(b);
        AddVertex(c);
    }

    public void AddTriangle(Vector3 a, Vector3 b, Vector3 c) =>
        AddTriangle(new Vertex(a), new Vertex(b), new Vertex(c));

    public void AddQuad(Vertex a, Vertex b, Vertex c, Vertex d)
    {
        AddTriangle(a, b, c);
        AddTriangle(c, d, a);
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
            for (var i = 0; i < 3; i++)
                DebugGizmos.DrawLine(tag, corners[i].position, corners.Around(i + 1).position, color);
        }
    }

    void AddVertex(Vertex vertex)
    {
        var index = 0;
        while (index < vertices.Count && !vertices[index].IsApproximately(vertex, MergeTolerance))
            index++;
        if (index == vertices.Count)
            vertices.Add(vertex);
        indices.Add(index);
    }
}
