using System.Runtime.InteropServices;

namespace vantor.ui;

/// <summary>Base class for the parts of a graph that are drawn as a mesh of quads.</summary>
public abstract class GraphMesh : MeshWidget
{
    readonly List<Vector3> vertices = [];
    readonly List<Color> colors = [];
    readonly List<Vector2> uvs = [];
    readonly List<int> triangles = [];

    /// <summary>Rebuilds the mesh for the widget's current size. Drawing calls this when the mesh is dirty.</summary>
    public void Populate(Mesh mesh)
    {
        vertices.Clear();
        colors.Clear();
        uvs.Clear();
        triangles.Clear();
        AddQuads();

        // Graphs are rebuilt every frame, mostly with the same lines. Keep an equal mesh, so that it is not redrawn.
        if (AreEqual(mesh.Vertices, vertices) && AreEqual(mesh.Colors, colors) && AreEqual(mesh.Uvs, uvs))
            return;
        mesh.Clear();
        mesh.Vertices = [.. vertices];
        mesh.Colors = [.. colors];
        mesh.Uvs = [.. uvs];
        mesh.Triangles = [.. triangles];
    }

    protected abstract void AddQuads();

    protected override void Build(Mesh mesh) => Populate(mesh);

    /// <summary>The first two corners must be diagonally opposite.</summary>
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

    static bool AreEqual<T>(T[] drawn, List<T> wanted)
        where T : IEquatable<T> => drawn.AsSpan().SequenceEqual(CollectionsMarshal.AsSpan(wanted));
}
