namespace com.vantorstudios.foundation;

/// <summary>An edge between two vertices, with the one or two faces that it belongs to.</summary>
public class Edge(Vertex start, Vertex end)
{
    /// <summary>The faces.</summary>
    public readonly Triangle?[] t = new Triangle?[2];

    /// <summary>The two ends.</summary>
    public readonly Vertex[] p = [start, end];

    public Vector3 middle => 0.5f * p[0].position + 0.5f * p[1].position;
    public Vector3 normalized => (p[1].position - p[0].position).Normalized();

    /// <returns>False if the edge already has two faces.</returns>
    public bool AddTriangle(Triangle triangle) => Replace(null, triangle);

    public bool RemoveTriangle(Triangle triangle) => Replace(triangle, null);

    public bool IsBoundaryOfMesh() => t[0] == null || t[1] == null;

    public Vector2? Intersects(Vector2 a, Vector2 b) => Utils.LineSegmentIntersection(p[0].Planar, p[1].Planar, a, b);

    public void DrawGizmos(Color color)
    {
        Gizmos.color = color;
        Gizmos.DrawLine(p[0].position, p[1].position);
    }

    bool Replace(Triangle? held, Triangle? by)
    {
        int slot = Array.IndexOf(t, held);
        if (slot >= 0)
            t[slot] = by;
        return slot >= 0;
    }
}
