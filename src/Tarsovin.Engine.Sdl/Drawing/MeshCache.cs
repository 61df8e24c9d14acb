/*
 * Keeps a vertex buffer for each mesh and hands it out for drawing. Of creates the buffer or
 * refills it when the mesh's version has changed, then stamps it with the current frame. Eviction
 * sorts by these stamps and lowers the vertex total that Of maintains.
 */
using Silk.NET.OpenGL;

namespace Tarsovin.Engine.Sdl;

/// <summary>
/// Caches the vertex buffers of meshes. When it is full, it evicts those that have not been drawn for longest.
/// </summary>
sealed class MeshCache(GL gl)
{
    // About four times as many as a game on the largest map has.
    const int MaxVertices = 1 << 18;

    sealed class Entry(VertexBuffer buffer)
    {
        public readonly VertexBuffer Buffer = buffer;
        public int Version = -1;
        public int VertexCount;
        public int LastUsed;
    }

    readonly Dictionary<Mesh, Entry> entries = [];
    int cachedVertices;

    /// <summary>
    /// The cache still owns the returned buffer: a later call for a new mesh may dispose of it.
    /// </summary>
    public VertexBuffer Of(Mesh mesh)
    {
        if (!entries.TryGetValue(mesh, out var entry))
        {
            // Checked only before a mesh is added, so the total can pass the limit. Evicting down
            // to half, 131,072 vertices, spares the next additions another sort.
            if (cachedVertices > MaxVertices)
                EvictDownTo(MaxVertices / 2);
            entries[mesh] = entry = new(new VertexBuffer(gl));
        }
        if (entry.Version != mesh.Version)
        {
            entry.Buffer.Fill(VerticesOf(mesh), mesh.Triangles, BufferUsageARB.StaticDraw);
            // Adds only the difference: a mesh that grows from 100 to 150 vertices adds 50.
            cachedVertices += mesh.Vertices.Length - entry.VertexCount;
            (entry.Version, entry.VertexCount) = (mesh.Version, mesh.Vertices.Length);
        }
        entry.LastUsed = Time.FrameCount;
        return entry.Buffer;
    }

    public void Clear() => EvictDownTo(0);

    void EvictDownTo(int maxVertices)
    {
        foreach (var (mesh, entry) in entries.OrderBy(static entry => entry.Value.LastUsed).ToArray())
        {
            if (cachedVertices <= maxVertices)
                return;
            cachedVertices -= entry.VertexCount;
            entry.Buffer.Dispose();
            entries.Remove(mesh);
        }
    }

    static Vertex[] VerticesOf(Mesh mesh)
    {
        var vertices = new Vertex[mesh.Vertices.Length];
        for (int i = 0; i < vertices.Length; i++)
            vertices[i] = new(
                mesh.Vertices[i],
                At(mesh.Uvs, i, Vector2.Zero),
                At(mesh.Colors, i, Color.White),
                At(mesh.Normals, i, -Vector3.UnitZ),
                At(mesh.SecondUvs, i, Vector2.UnitX)
            );
        return vertices;
    }

    /// <summary>
    /// Lets an attribute array be empty or shorter than the vertices.
    /// </summary>
    static T At<T>(T[] values, int index, T otherwise) => index < values.Length ? values[index] : otherwise;
}
