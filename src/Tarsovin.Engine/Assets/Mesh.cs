namespace Tarsovin.Engine;

/// <summary>Triangles over arrays of vertices. An array that is left empty is not used.</summary>
public sealed class Mesh
{
    Bounds bounds;
    int boundsVersion;

    public string Name { get; set; } = "";

    /// <summary>Rises with every change, so that a renderer knows when to upload again.</summary>
    public int Version { get; private set; }

    public Vector3[] Vertices
    {
        get;
        set => field = Changed(value);
    } = [];

    /// <summary>Three vertex indices for each triangle.</summary>
    public int[] Triangles
    {
        get;
        set => field = Changed(value);
    } = [];
    public Vector3[] Normals
    {
        get;
        set => field = Changed(value);
    } = [];
    public Vector2[] Uvs
    {
        get;
        set => field = Changed(value);
    } = [];
    public Vector2[] SecondUvs
    {
        get;
        set => field = Changed(value);
    } = [];
    public Color[] Colors
    {
        get;
        set => field = Changed(value);
    } = [];

    public Bounds Bounds
    {
        get
        {
            if (boundsVersion != Version)
                (bounds, boundsVersion) = (Bounds.Of(Vertices), Version);
            return bounds;
        }
    }

    /// <summary>Call this after writing into one of the arrays.</summary>
    public void MarkChanged() => Version++;

    public void Clear() => (Vertices, Triangles, Normals, Uvs, SecondUvs, Colors) = ([], [], [], [], [], []);

    /// <summary>Averages the faces round each vertex. A face that is clockwise from the viewer faces the viewer.</summary>
    public void RecalculateNormals()
    {
        var sums = new Vector3[Vertices.Length];
        for (var i = 0; i + 2 < Triangles.Length; i += 3)
        {
            var (a, b, c) = (Triangles[i], Triangles[i + 1], Triangles[i + 2]);
            var face = Vector3.Cross(Vertices[b] - Vertices[a], Vertices[c] - Vertices[a]);
            sums[a] += face;
            sums[b] += face;
            sums[c] += face;
        }
        Normals = Array.ConvertAll(sums, sum => sum.Normalized());
    }

    T Changed<T>(T value)
    {
        MarkChanged();
        return value;
    }
}
