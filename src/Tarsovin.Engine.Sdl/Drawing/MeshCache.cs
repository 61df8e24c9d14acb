using Silk.NET.OpenGL;

namespace Tarsovin.Engine.Sdl;

/// <summary>The meshes that are on the graphics card. Those that go unused for a while are dropped.</summary>
sealed class MeshCache(GL gl)
{
    const int FramesKept = 1200;

    sealed class Entry(VertexBuffer buffer)
    {
        public readonly VertexBuffer Buffer = buffer;
        public int Version = -1;
        public int LastUsed;
    }

    readonly Dictionary<Mesh, Entry> entries = [];
    int frame;

    public VertexBuffer Of(Mesh mesh)
    {
        if (!entries.TryGetValue(mesh, out var entry))
            entries[mesh] = entry = new(new VertexBuffer(gl));
        if (entry.Version != mesh.Version)
            entry.Buffer.Fill(VerticesOf(mesh), mesh.Triangles, BufferUsageARB.StaticDraw);
        entry.Version = mesh.Version;
        entry.LastUsed = frame;
        return entry.Buffer;
    }

    public void BeginFrame()
    {
        DropUnused(FramesKept);
        frame = Time.FrameCount;
    }

    public void DropUnused(int forFrames)
    {
        foreach (var (mesh, entry) in entries)
        {
            if (frame - entry.LastUsed < forFrames)
                continue;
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

    static T At<T>(T[] values, int index, T otherwise) => index < values.Length ? values[index] : otherwise;
}
