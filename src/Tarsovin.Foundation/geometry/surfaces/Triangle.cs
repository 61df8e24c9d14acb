namespace com.vantorstudios.foundation;

/// <summary>
/// A face of a surface. Its corners are clockwise, seen from above. Most methods ignore the height, which is z.
/// </summary>
public class Triangle
{
    const float AThird = 0.333334f;

    public readonly Vertex[] vertices;

    /// <summary>The faces that share a corner with this one. <see cref="MeshTool3d"/> updates this list.</summary>
    public readonly List<Triangle> neighbours = [];

    /// <summary>Uses the vertices without copying them, and reverses their order if it is counter-clockwise.</summary>
    public Triangle(Vertex a, Vertex b, Vertex c) =>
        vertices = Utils.SideToLine(a.Planar, b.Planar, c.Planar) > 0 ? [c, b, a] : [a, b, c];

    /// <summary>Copies the triangle and its vertices, but not the list of neighbours.</summary>
    public Triangle(Triangle t) => vertices = Array.ConvertAll(t.vertices, corner => corner.Clone());

    public Vertex a
    {
        get => vertices[0];
        set => vertices[0] = value;
    }

    public Vertex b
    {
        get => vertices[1];
        set => vertices[1] = value;
    }

    public Vertex c
    {
        get => vertices[2];
        set => vertices[2] = value;
    }

    public Vertex this[int index]
    {
        get => vertices[index];
        set => vertices[index] = value;
    }

    internal (Vector2 start, Vector2 end)[] Sides => [(a.Planar, b.Planar), (a.Planar, c.Planar), (b.Planar, c.Planar)];

    public float Area()
    {
        var (p, q, r) = (a.position, b.position, c.position);
        return MathF.Abs(q.X * (r.Y - p.Y) + p.X * (q.Y - r.Y) + r.X * (p.Y - q.Y)) * 0.5f;
    }

    public bool Contains(Vector2 p)
    {
        bool leftOfAb = IsLeftOf(a, b);
        return leftOfAb != IsLeftOf(a, c) && leftOfAb == IsLeftOf(b, c);

        bool IsLeftOf(Vertex from, Vertex to) => Utils.Cross(to.Planar - from.Planar, p - from.Planar) > 0;
    }

    /// <summary>The barycentric coordinates of a point. They are not finite if the triangle has no area.</summary>
    public float[] GetWeights(Vector2 p)
    {
        var (toA, toB, toPoint) = (a.Planar - c.Planar, b.Planar - c.Planar, p - c.Planar);
        float whole = Utils.Cross(toA, toB);
        var (ofA, ofB) = (Utils.Cross(toPoint, toB) / whole, Utils.Cross(toA, toPoint) / whole);
        return [ofA, ofB, 1 - ofA - ofB];
    }

    /// <summary>The point on the triangle's plane with the x and y of <paramref name="p"/>.</summary>
    public Vector3 GetPosition(Vector2 p)
    {
        var weights = GetWeights(p);
        return weights[0] * a.position + weights[1] * b.position + weights[2] * c.position;
    }

    /// <summary>The distribution is not uniform: points are more frequent near <see cref="c"/>.</summary>
    public Vector3 RandomPoint()
    {
        var onSide = b.position + (a.position - b.position) * Rand.Float(0, 1);
        return onSide + (c.position - onSide) * Rand.Float(0, 1);
    }

    /// <summary>Whether the triangles have at least one corner in common.</summary>
    public bool IsNeighbourOf(Triangle other, float epsilon)
    {
        foreach (var theirs in other.vertices)
        {
            if (a.IsCloseTo(theirs, epsilon) || b.IsCloseTo(theirs, epsilon) || c.IsCloseTo(theirs, epsilon))
                return true;
        }
        return false;
    }

    /// <summary>Whether the triangles have the same corners in the same order.</summary>
    public bool CoordinatesAreSame(Triangle other) =>
        a.position.IsNear(other.a.position)
        && b.position.IsNear(other.b.position)
        && c.position.IsNear(other.c.position);

    /// <summary>The squared distance to the nearest side, even for a point inside.</summary>
    public float SqDistanceTo(Vector2 point) =>
        Sides.Min(side => Vector2.DistanceSquared(point, Utils.SegmentNearestPoint(point, side.start, side.end)));

    public float DistanceTo(Vector2 point) => MathF.Sqrt(SqDistanceTo(point));

    /// <summary>Always false. Use <see cref="Edge"/> to find intersections.</summary>
    public bool Intersects(Vector2 a, Vector2 b) => false;

    /// <summary>Despite its name, this has no height. Use <see cref="Centroid"/> for that.</summary>
    public Vector2 Centroid3d() => AThird * a.Planar + AThird * b.Planar + AThird * c.Planar;

    public Vector2 Centroid2d() => Centroid3d();

    public Vertex Centroid() => new(Centroid3d(), this);

    public void DrawGizmos(string tag, Color color)
    {
        for (int i = 0; i < 3; i++)
            DebugGizmos.DrawLine(tag, vertices[i].position, vertices.Around(i + 1).position, color);
        foreach (var corner in vertices)
            DebugGizmos.DrawCube(tag, corner.position);
    }
}
