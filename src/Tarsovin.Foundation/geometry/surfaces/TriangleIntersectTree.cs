namespace com.vantorstudios.foundation;

/// <summary>A tree to find the face at a point. Each level halves the area, alternately in x and y.</summary>
public partial class TriangleIntersectTree(Rect rootArea, int triangleThreshold)
{
    /// <summary>The chance to pick one of the faces that have corners in both halves of a node.</summary>
    const float ChanceOfOverlapping = 0.33f;

    public readonly TriangleTreeNode root = new();
    public readonly Rect triangleSource = rootArea;

    /// <summary>A leaf is split when it has more faces than this.</summary>
    public int splitThreshold { get; } = triangleThreshold;

    /// <summary>The number of splits. The tree has at most this many levels below the root.</summary>
    public int depth { get; private set; }
    public int Count { get; private set; }
    public int nodeCount { get; private set; } = 1;

    public void Add(Triangle triangle)
    {
        Count++;
        root.Add(triangle, this);
    }

    public void Add(List<Triangle> triangles)
    {
        Count += triangles.Count;
        root.Add(triangles, this);
    }

    public void Add(int[] meshTriangles, Vector3[] meshVertices)
    {
        for (int i = 0; i + 2 < meshTriangles.Length; i += 3)
            Add(new Triangle(Corner(i), Corner(i + 1), Corner(i + 2)));

        Vertex Corner(int slot) => new(meshVertices[meshTriangles[slot]]);
    }

    public bool Remove(Triangle t)
    {
        if (!root.Remove(t))
            return false;
        Count--;
        return true;
    }

    public Triangle? GetTriangle(Vector2 p) => root.FindAt(p);

    public Vertex? SampleAt(Vector2 p) => GetTriangle(p) is { } triangle ? new Vertex(p, triangle) : null;

    /// <summary>
    /// Descends to a random node, and returns one of its faces, or null. Null is likely for a node that is not a leaf:
    /// it has only the faces with corners in both halves, and picks one with <see cref="ChanceOfOverlapping"/>.
    /// </summary>
    public Triangle? GetRandomTriangle()
    {
        var node = root;
        int steps = Rand.Int(0, depth);
        for (int step = 0; step < steps && node.children is { } halves; step++)
        {
            node = halves[Rand.Bool() ? 1 : 0];
            bool isLastStepWithoutFaces =
                step == steps - 1 && node.children != null && node.GetOverlapping().Count == 0;
            if (isLastStepWithoutFaces && steps != depth)
                steps++;
        }

        var faces = node.GetOverlapping();
        if (faces.Count == 0 || Rand.Float(0, 1) > ChanceOfOverlapping)
            faces = node.GetTriangles();
        return faces.Count > 0 ? faces.Random() : null;
    }

    public Vector2? GetRandomPoint() => GetRandomTriangle()?.RandomPoint().XY();

    public void Clear()
    {
        root.Clear();
        depth = 0;
        Count = 0;
        nodeCount = 1;
    }
}
