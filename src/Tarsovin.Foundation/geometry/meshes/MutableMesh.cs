namespace com.vantorstudios.foundation;

/// <summary>A colour with one byte per channel.</summary>
public record struct Color32(byte r, byte g, byte b, byte a)
{
    public static implicit operator Color(Color32 color) => Color.Rgb(color.r, color.g, color.b, color.a);

    public static implicit operator Color32(Color color)
    {
        var bytes = color.ToSkia();
        return new Color32(bytes.Red, bytes.Green, bytes.Blue, bytes.Alpha);
    }
}

/// <summary>
/// A mesh as arrays. Conversions from and to other meshes share the arrays. A mesh without a channel has an empty array
/// for it.
/// </summary>
[Serializable]
public class MutableMesh
{
    public string name = "";
    public Vector3[] vertices = [];
    public Vector3[] normals = [];
    public Vector4[] tangents = [];
    public Color[] colors = [];
    public Color32[] colors32 = [];
    public int[] triangles = [];
    public Vector2[] uv1 = [];
    public Vector2[] uv2 = [];
    public Vector2[] uv3 = [];
    public Vector2[] uv4 = [];
    public Vector2[] uv5 = [];
    public Vector2[] uv6 = [];
    public Vector2[] uv7 = [];
    public Vector2[] uv8 = [];

    public MutableMesh() { }

    public MutableMesh(MeshNode holder)
        : this(holder.Mesh ?? new Mesh()) { }

    /// <summary>Shares all channels, but does not copy the name.</summary>
    public MutableMesh(Mesh mesh)
    {
        vertices = mesh.Vertices;
        normals = mesh.Normals;
        tangents = mesh.Tangents;
        triangles = mesh.Triangles;
        (uv1, uv2, uv3, uv4) = (mesh.Uvs, mesh.SecondUvs, Further(0), Further(1));
        (uv5, uv6, uv7, uv8) = (Further(2), Further(3), Further(4), Further(5));
        colors = mesh.Colors;
        colors32 = Array.ConvertAll(colors, color => (Color32)color);

        Vector2[] Further(int index) => mesh.FurtherUvs.ElementAtOrDefault(index) ?? [];
    }

    public bool hasUv1 => uv1.Length > 0;
    public bool hasUv2 => uv2.Length > 0;
    public bool hasUv3 => uv3.Length > 0;
    public bool hasUv4 => uv4.Length > 0;
    public bool hasUv5 => uv5.Length > 0;
    public bool hasUv6 => uv6.Length > 0;
    public bool hasUv7 => uv7.Length > 0;
    public bool hasUv8 => uv8.Length > 0;
    public bool hasNormals => normals.Length > 0;
    public bool hasTangents => tangents.Length > 0;
    public bool hasColors => colors.Length > 0;
    public bool hasColors32 => colors32.Length > 0;

    /// <summary>The bounding rectangle in x and y.</summary>
    public Rect ComputeBounds() => Loops.Extent(vertices.Select(vertex => vertex.XY()));

    /// <param name="channel">0 for <see cref="uv1"/>. The mesh must have this channel.</param>
    public Rect ComputeUvBounds(int channel) =>
        GetUvChannel(channel) is { Length: > 0 } uvs
            ? Loops.Extent(uvs)
            : throw new ArgumentOutOfRangeException(nameof(channel));

    public void PopulateVertexHelper(Mesh helper, Widget rectTransform) =>
        PopulateVertexHelper(helper, rectTransform, Color.White);

    /// <summary>Fills a widget's mesh. The vertices must already be in the widget's coordinates.</summary>
    /// <param name="color">The colour of all vertices, if the mesh has none of its own.</param>
    public void PopulateVertexHelper(Mesh helper, Widget rectTransform, Color color)
    {
        helper.Vertices = vertices;
        helper.Colors = hasColors ? colors : [.. vertices.Select(_ => color)];
        helper.Uvs = uv1;
        helper.SecondUvs = uv2;
        helper.FurtherUvs = [uv3, uv4];
        helper.Triangles = triangles;
    }

    /// <param name="recalculateBounds">Ignored: the bounds are always computed from the vertices.</param>
    public Mesh ToMesh(bool recalculateNormals = true, bool recalculateTangents = false, bool recalculateBounds = true)
    {
        var mesh = new Mesh
        {
            Name = name,
            Vertices = vertices,
            Normals = normals,
            Tangents = tangents,
            Uvs = uv1,
            SecondUvs = uv2,
            FurtherUvs = [uv3, uv4, uv5, uv6, uv7, uv8],
            Colors = hasColors ? colors : Array.ConvertAll(colors32, color => (Color)color),
            Triangles = triangles,
        };
        if (recalculateNormals)
            mesh.RecalculateNormals();
        if (recalculateTangents)
            mesh.RecalculateTangents();
        return mesh;
    }

    /// <summary>
    /// Combines meshes into one. It has the channels of the first mesh, and all others must have these too. Returns
    /// null for an empty list.
    /// </summary>
    public static MutableMesh? Merge(IReadOnlyList<MutableMesh> meshes)
    {
        if (meshes.Count == 0)
            return null;

        int vertexCount = meshes.Sum(mesh => mesh.vertices.Length);
        return new MutableMesh
        {
            vertices = Join(mesh => mesh.vertices, isRequired: true),
            normals = Join(mesh => mesh.normals),
            tangents = Join(mesh => mesh.tangents),
            colors = Join(mesh => mesh.colors),
            colors32 = Join(mesh => mesh.colors32),
            uv1 = Join(mesh => mesh.uv1),
            uv2 = Join(mesh => mesh.uv2),
            uv3 = Join(mesh => mesh.uv3),
            uv4 = Join(mesh => mesh.uv4),
            uv5 = Join(mesh => mesh.uv5),
            uv6 = Join(mesh => mesh.uv6),
            uv7 = Join(mesh => mesh.uv7),
            uv8 = Join(mesh => mesh.uv8),
            triangles = JoinTriangles(meshes),
        };

        T[] Join<T>(Func<MutableMesh, T[]> channel, bool isRequired = false)
        {
            if (!isRequired && channel(meshes[0]).Length == 0)
                return [];
            var (joined, offset) = (new T[vertexCount], 0);
            foreach (var mesh in meshes)
            {
                if (channel(mesh).Length != mesh.vertices.Length)
                    throw new ArgumentException("A mesh lacks a channel that the first one has.", nameof(meshes));
                channel(mesh).CopyTo(joined, offset);
                offset += mesh.vertices.Length;
            }
            return joined;
        }
    }

    static int[] JoinTriangles(IReadOnlyList<MutableMesh> meshes)
    {
        var joined = new int[meshes.Sum(mesh => mesh.triangles.Length)];
        var (slot, firstVertex) = (0, 0);
        foreach (var mesh in meshes)
        {
            foreach (var index in mesh.triangles)
                joined[slot++] = firstVertex + index;
            firstVertex += mesh.vertices.Length;
        }
        return joined;
    }

    Vector2[]? GetUvChannel(int index) => new[] { uv1, uv2, uv3, uv4, uv5, uv6, uv7, uv8 }.ElementAtOrDefault(index);
}
