using System.Runtime.InteropServices;

namespace vantor.ui;

/// <summary>A graphic of a graph panel, made of quads.</summary>
public abstract class GraphMesh : MeshWidget
{
    readonly List<Vector3> vertices = [];
    readonly List<Color> colors = [];
    readonly List<Vector2> uvs = [];
    readonly List<int> triangles = [];

    /// <summary>Fills the mesh for the widget's present rectangle, as drawing does when it is dirty.</summary>
    public void Populate(Mesh mesh)
    {
        vertices.Clear();
        colors.Clear();
        uvs.Clear();
        triangles.Clear();
        AddQuads();

        // Graphs are drawn anew every frame, mostly with the same lines. The same mesh need not be painted again.
        if (IsIn(mesh.Vertices, vertices) && IsIn(mesh.Colors, colors) && IsIn(mesh.Uvs, uvs))
            return;
        mesh.Clear();
        mesh.Vertices = [.. vertices];
        mesh.Colors = [.. colors];
        mesh.Uvs = [.. uvs];
        mesh.Triangles = [.. triangles];
    }

    protected abstract void AddQuads();

    protected override void Build(Mesh mesh) => Populate(mesh);

    /// <summary>The first two corners are a diagonal.</summary>
    protected void AddQuad(Color color, params ReadOnlySpan<Vector2> corners)
    {
        int first = vertices.Count;
        foreach (var corner in corners)
        {
            vertices.Add(corner.ToVector3(0));
            colors.Add(Shade(color, corner));
            uvs.Add(corner / Vector2.Max(Size, Vector2.One));
        }
        triangles.AddRange(first, first + 1, first + 2, first, first + 3, first + 1);
    }

    protected virtual Color Shade(Color color, Vector2 corner) => color;

    static bool IsIn<T>(T[] drawn, List<T> wanted)
        where T : IEquatable<T> => drawn.AsSpan().SequenceEqual(CollectionsMarshal.AsSpan(wanted));
}
