namespace com.vantorstudios.foundation;

/// <summary>A vertex of a mesh with all its attributes. Triangles refer to shared instances.</summary>
[Serializable]
public class Vertex
{
    public Vector3 position;
    public Vector3 normal;
    public Vector2 uv1;
    public Vector2 uv2;
    public Vector2 uv3;
    public Vector2 uv4;
    public Color color;

    public Vertex() { }

    public Vertex(Vector3 position, Vector2 uv1 = default, Vector2 uv2 = default)
    {
        this.position = position;
        this.uv1 = uv1;
        this.uv2 = uv2;
    }

    public Vertex(Vertex v)
        : this(v.position, v.uv1, v.uv2)
    {
        normal = v.normal;
        uv3 = v.uv3;
        uv4 = v.uv4;
        color = v.color;
    }

    /// <summary>
    /// Copies a vertex of a mesh. The matrix rotates and scales its position, but does not translate it, and does not
    /// change the normal.
    /// </summary>
    public Vertex(Matrix4x4 matrix, MutableMesh source, int index)
    {
        position = Vector3.TransformNormal(source.vertices[index], matrix);
        normal = source.hasNormals ? source.normals[index] : default;
        uv1 = source.hasUv1 ? source.uv1[index] : default;
        uv2 = source.hasUv2 ? source.uv2[index] : default;
        uv3 = source.hasUv3 ? source.uv3[index] : default;
        uv4 = source.hasUv4 ? source.uv4[index] : default;
        color = source.hasColors ? source.colors[index] : Color.White;
    }

    /// <summary>
    /// Creates a vertex at a point of a triangle. All attributes are interpolated from the triangle's corners.
    /// </summary>
    public Vertex(Vector2 p, Triangle parent)
    {
        var (a, b, c) = (parent.a, parent.b, parent.c);
        var w = parent.GetWeights(p);
        position = p.ToVector3(a.position.Z * w[0] + b.position.Z * w[1] + c.position.Z * w[2]);
        normal = a.normal * w[0] + b.normal * w[1] + c.normal * w[2];
        uv1 = a.uv1 * w[0] + b.uv1 * w[1] + c.uv1 * w[2];
        uv2 = a.uv2 * w[0] + b.uv2 * w[1] + c.uv2 * w[2];
        uv3 = a.uv3 * w[0] + b.uv3 * w[1] + c.uv3 * w[2];
        uv4 = a.uv4 * w[0] + b.uv4 * w[1] + c.uv4 * w[2];
        color = a.color * w[0] + b.color * w[1] + c.color * w[2];
    }

    public Vertex(float x, float y, Triangle parent)
        : this(new Vector2(x, y), parent) { }

    /// <summary>The position without the height.</summary>
    public Vector2 Planar => position.XY();

    public static Vertex operator +(Vertex vertex, Vector3 offset) =>
        new(vertex) { position = vertex.position + offset };

    public static Vertex operator -(Vertex vertex, Vector3 offset) => vertex + -offset;

    public Vertex Clone() => new(this);

    public Vertex SetUv1(float u, float v) => SetUv1(new Vector2(u, v));

    public Vertex SetUv1(Vector2 uv)
    {
        uv1 = uv;
        return this;
    }

    public Vertex SetUv2(float u, float v) => SetUv2(new Vector2(u, v));

    public Vertex SetUv2(Vector2 uv)
    {
        uv2 = uv;
        return this;
    }

    public bool IsCloseTo(Vertex other, float epsilon) => IsSimilar(position, other.position, epsilon);

    /// <summary>
    /// Whether the vertices are so similar that one can replace the other. Their colours must be equal.
    /// </summary>
    public bool IsApproximately(Vertex other, float epsilon) =>
        IsCloseTo(other, epsilon)
        && IsSimilar(uv2, other.uv2, epsilon)
        && IsSimilar(normal, other.normal, epsilon)
        && IsSimilar(uv1, other.uv1, epsilon)
        && IsSimilar(uv3, other.uv3, epsilon)
        && IsSimilar(uv4, other.uv4, epsilon)
        && (color - other.color).ToVector4().LengthSquared() < 1e-10f;

    static bool IsSimilar(Vector3 a, Vector3 b, float epsilon) =>
        IsSimilar(a.XY(), b.XY(), epsilon) && MathF.Abs(a.Z - b.Z) < epsilon;

    static bool IsSimilar(Vector2 a, Vector2 b, float epsilon) =>
        MathF.Abs(a.X - b.X) < epsilon && MathF.Abs(a.Y - b.Y) < epsilon;
}
