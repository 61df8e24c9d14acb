using System.Threading;

namespace Tarsovin.Engine;

/// <summary>Indexed triangles. Every vertex array but <see cref="Vertices"/> is optional.</summary>
public sealed class Mesh
{
    static int changes;

    Bounds bounds;
    int boundsVersion;

    public string Name { get; set; } = "";

    /// <summary>
    /// Changes with the mesh, so that a renderer knows when to upload it again. No two meshes have the same version.
    /// </summary>
    public int Version { get; private set; } = Interlocked.Increment(ref changes);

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

    /// <summary>
    /// The third set of texture coordinates and those after it. Kept for <c>MutableMesh</c>; no shader reads them.
    /// </summary>
    public Vector2[][] FurtherUvs { get; set; } = [];

    /// <summary>
    /// The direction of u at each vertex, with the handedness in W. Kept for <c>MutableMesh</c>; no shader reads them.
    /// </summary>
    public Vector4[] Tangents { get; set; } = [];

    public Bounds Bounds
    {
        get
        {
            if (boundsVersion != Version)
                (bounds, boundsVersion) = (Bounds.Of(Vertices), Version);
            return bounds;
        }
    }

    /// <summary>
    /// Joins meshes into one, without <see cref="Tangents"/> and <see cref="FurtherUvs"/>. Each other array must be set
    /// in all of the meshes or in none.
    /// </summary>
    public static Mesh Combine(IEnumerable<Mesh> meshes)
    {
        var parts = meshes.ToList();
        int[] triangles = Joined(parts, part => part.Triangles);
        var (slot, firstVertex) = (0, 0);
        foreach (var part in parts)
        {
            for (int end = slot + part.Triangles.Length; slot < end; slot++)
                triangles[slot] += firstVertex;
            firstVertex += part.Vertices.Length;
        }
        return new Mesh
        {
            Vertices = Joined(parts, part => part.Vertices),
            Normals = Joined(parts, part => part.Normals),
            Uvs = Joined(parts, part => part.Uvs),
            SecondUvs = Joined(parts, part => part.SecondUvs),
            Colors = Joined(parts, part => part.Colors),
            Triangles = triangles,
        };
    }

    /// <summary>Call this after writing into one of the arrays.</summary>
    public void MarkChanged() => Version = Interlocked.Increment(ref changes);

    public void Clear()
    {
        Vertices = [];
        Triangles = [];
        Normals = [];
        Uvs = [];
        SecondUvs = [];
        Colors = [];
        FurtherUvs = [];
        Tangents = [];
    }

    /// <summary>
    /// Averages the normals of the faces round each vertex. The front of a face is where its corners run clockwise.
    /// </summary>
    public void RecalculateNormals()
    {
        var sums = new Vector3[Vertices.Length];
        for (int i = 0; i + 2 < Triangles.Length; i += 3)
        {
            var (a, b, c) = (Triangles[i], Triangles[i + 1], Triangles[i + 2]);
            var face = Vector3.Cross(Vertices[b] - Vertices[a], Vertices[c] - Vertices[a]);
            sums[a] += face;
            sums[b] += face;
            sums[c] += face;
        }
        Normals = Array.ConvertAll(sums, sum => sum.Normalized());
    }

    /// <summary>Does nothing without normals and texture coordinates.</summary>
    public void RecalculateTangents()
    {
        if (Normals.Length == 0 || Uvs.Length == 0)
            return;
        var (alongU, alongV) = (new Vector3[Vertices.Length], new Vector3[Vertices.Length]);
        foreach (var face in Triangles.Chunk(3))
        {
            var (side1, side2) = (Vertices[face[1]] - Vertices[face[0]], Vertices[face[2]] - Vertices[face[0]]);
            var (uv1, uv2) = (Uvs[face[1]] - Uvs[face[0]], Uvs[face[2]] - Uvs[face[0]]);
            float winding = Maths.Sign(uv1.X * uv2.Y - uv1.Y * uv2.X);
            foreach (var corner in face)
            {
                alongU[corner] += (side1 * uv2.Y - side2 * uv1.Y) * winding;
                alongV[corner] += (side2 * uv1.X - side1 * uv2.X) * winding;
            }
        }
        Tangents =
        [
            .. Normals.Select(
                (normal, i) =>
                    new Vector4(
                        (alongU[i] - normal * Vector3.Dot(normal, alongU[i])).Normalized(),
                        Maths.Sign(Vector3.Dot(Vector3.Cross(normal, alongU[i]), alongV[i]))
                    )
            ),
        ];
    }

    static T[] Joined<T>(List<Mesh> parts, Func<Mesh, T[]> arrayOf)
    {
        var (joined, slot) = (new T[parts.Sum(part => arrayOf(part).Length)], 0);
        foreach (var part in parts)
        {
            arrayOf(part).CopyTo(joined, slot);
            slot += arrayOf(part).Length;
        }
        return joined;
    }

    T Changed<T>(T value)
    {
        MarkChanged();
        return value;
    }
}
