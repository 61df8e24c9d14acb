namespace Tarsovin.Engine;

/// <summary>
/// Builds a mesh from flat-shaded shapes with vertex colours. A shape's base is centred on the origin, and its top is
/// towards the viewer (negative z). The "place" matrix moves it from there.
/// </summary>
public sealed class SolidBuilder
{
    readonly List<Vector3> vertices = [];
    readonly List<Vector3> normals = [];
    readonly List<Color> colors = [];
    readonly List<Vector2> marks = [];
    readonly List<int> triangles = [];

    /// <summary>
    /// Stored as the second texture coordinate of every shape that is added from then on, so that a shader can tell
    /// shapes apart.
    /// </summary>
    public Vector2 Mark { get; set; }

    public bool IsEmpty => triangles.Count == 0;

    /// <summary>
    /// A box whose top is <paramref name="top"/> times its base: (1, 1) a block, (1, 0) a roof, (0, 0) a pyramid.
    /// </summary>
    public void AddBox(Matrix4x4 place, Vector3 size, Vector2 top, Color color)
    {
        var (x, y) = (size.X / 2, size.Y / 2);
        AddFrustum(place, [new(-x, -y), new(x, -y), new(x, y), new(-x, y)], size.Z, top, color);
    }

    /// <summary>A round shape whose top is <paramref name="top"/> times its base: 0 a cone, 1 a cylinder.</summary>
    public void AddRound(Matrix4x4 place, Vector3 size, float top, int sides, Color color)
    {
        Span<Vector2> outline = stackalloc Vector2[sides];
        for (int i = 0; i < sides; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / sides);
            outline[i] = new Vector2(cos, sin) * size.XY() / 2;
        }
        AddFrustum(place, outline, size.Z, new(top), color);
    }

    /// <summary>A single convex face towards the viewer, such as a piece of ground.</summary>
    public void AddPatch(ReadOnlySpan<Vector3> corners, Color color) =>
        AddFace(corners, corners[0] + Vector3.UnitZ, color);

    /// <summary>Adds a mesh, which must have normals and colours, with a tint.</summary>
    public void AddMesh(Matrix4x4 place, Mesh mesh, Color tint)
    {
        int first = vertices.Count;
        for (int i = 0; i < mesh.Vertices.Length; i++)
        {
            vertices.Add(Vector3.Transform(mesh.Vertices[i], place));
            normals.Add(Vector3.TransformNormal(mesh.Normals[i], place).Normalized());
            colors.Add(mesh.Colors[i] * tint);
            marks.Add(Mark);
        }
        foreach (int index in mesh.Triangles)
            triangles.Add(first + index);
    }

    public Mesh ToMesh() =>
        new()
        {
            Vertices = [.. vertices],
            Normals = [.. normals],
            Colors = [.. colors],
            SecondUvs = [.. marks],
            Triangles = [.. triangles],
        };

    /// <summary>Returns the mesh and clears the builder, which keeps its lists' memory for the next mesh.</summary>
    public Mesh TakeMesh()
    {
        var mesh = ToMesh();
        vertices.Clear();
        normals.Clear();
        colors.Clear();
        marks.Clear();
        triangles.Clear();
        return mesh;
    }

    void AddFrustum(Matrix4x4 place, ReadOnlySpan<Vector2> outline, float height, Vector2 top, Color color)
    {
        Span<Vector3> low = stackalloc Vector3[outline.Length];
        Span<Vector3> high = stackalloc Vector3[outline.Length];
        for (int i = 0; i < outline.Length; i++)
        {
            low[i] = Vector3.Transform(new Vector3(outline[i], 0), place);
            high[i] = Vector3.Transform(new Vector3(outline[i] * top, -height), place);
        }

        var inside = Vector3.Transform(new Vector3(0, 0, -height / 4), place);
        for (int i = 0; i < outline.Length; i++)
        {
            int next = (i + 1) % outline.Length;
            AddFace(
                high[i] == high[next] ? [low[i], low[next], high[i]] : [low[i], low[next], high[next], high[i]],
                inside,
                color
            );
        }
        if (top.X > 0 && top.Y > 0)
            AddFace(high, inside, color);

        // The base is only visible if the shape is tilted.
        if (Vector3.TransformNormal(Vector3.UnitZ, place).Normalized().Z < 0.9f)
            AddFace(low, inside, color);
    }

    void AddFace(ReadOnlySpan<Vector3> corners, Vector3 inside, Color color)
    {
        var normal = Vector3.Normalize(Vector3.Cross(corners[1] - corners[0], corners[2] - corners[0]));
        if (Vector3.Dot(normal, corners[0] - inside) < 0)
            normal = -normal;
        int first = vertices.Count;
        foreach (var corner in corners)
        {
            vertices.Add(corner);
            normals.Add(normal);
            colors.Add(color);
            marks.Add(Mark);
        }
        for (int i = 2; i < corners.Length; i++)
            triangles.AddRange(first, first + i - 1, first + i);
    }
}
