namespace Tarsovin.Engine;

/// <summary>A bounding volume hierarchy over a mesh's triangles, for fast ray casts.</summary>
sealed class TriangleTree
{
    const int LeafSize = 8;

    // Without a tolerance, rounding errors could let a ray pass between two triangles at their shared edge.
    const float EdgeTolerance = 1e-4f;

    readonly record struct Triangle(Vector3 A, Vector3 B, Vector3 C);

    sealed record Branch(Vector3 Min, Vector3 Max, int First, int Count, Branch? Low, Branch? High);

    readonly Triangle[] triangles;
    readonly Branch root;

    public TriangleTree(Mesh mesh)
    {
        var (vertices, indices) = (mesh.Vertices, mesh.Triangles);
        triangles = new Triangle[indices.Length / 3];
        for (int i = 0; i < triangles.Length; i++)
            triangles[i] = new(vertices[indices[3 * i]], vertices[indices[3 * i + 1]], vertices[indices[3 * i + 2]]);
        root = Split(0, triangles.Length, new float[triangles.Length]);
    }

    /// <summary>
    /// Searches for the nearest hit within <paramref name="distance"/>, in multiples of the direction's length. If
    /// there is one, this returns true and sets the distance to that of the hit.
    /// </summary>
    public bool Nearest(Vector3 origin, Vector3 direction, ref float distance) =>
        triangles.Length > 0 && Search(root, origin, direction, ref distance);

    Branch Split(int first, int count, float[] keys)
    {
        var (min, max) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        foreach (var (a, b, c) in triangles.AsSpan(first, count))
        {
            min = Vector3.Min(min, Vector3.Min(a, Vector3.Min(b, c)));
            max = Vector3.Max(max, Vector3.Max(a, Vector3.Max(b, c)));
        }
        // Without a margin, rounding errors could let a ray miss the box of a flat mesh.
        (min, max) = (min - new Vector3(0.01f), max + new Vector3(0.01f));
        if (count <= LeafSize)
            return new(min, max, first, count, null, null);

        var size = max - min;
        int axis =
            size.X >= size.Y && size.X >= size.Z ? 0
            : size.Y >= size.Z ? 1
            : 2;
        for (int i = first; i < first + count; i++)
            keys[i] = (triangles[i].A + triangles[i].B + triangles[i].C)[axis];
        Array.Sort(keys, triangles, first, count);
        int half = count / 2;
        return new(min, max, first, count, Split(first, half, keys), Split(first + half, count - half, keys));
    }

    bool Search(Branch branch, Vector3 origin, Vector3 direction, ref float distance)
    {
        if (!Crosses(branch, origin, direction, distance))
            return false;
        if (branch is { Low: { } low, High: { } high })
            // Not ||, because the nearest hit may be in either half.
            return Search(low, origin, direction, ref distance) | Search(high, origin, direction, ref distance);

        bool found = false;
        foreach (var (a, b, c) in triangles.AsSpan(branch.First, branch.Count))
        {
            // The Möller-Trumbore intersection, for both sides of the triangle.
            var (ab, ac, fromA) = (b - a, c - a, origin - a);
            var face = Vector3.Cross(ab, ac);
            float approach = -Vector3.Dot(direction, face);
            var swept = Vector3.Cross(fromA, direction);
            float u = Vector3.Dot(ac, swept) / approach;
            float v = -Vector3.Dot(ab, swept) / approach;
            float along = Vector3.Dot(fromA, face) / approach;
            if (
                u >= -EdgeTolerance
                && v >= -EdgeTolerance
                && u + v <= 1 + EdgeTolerance
                && along >= 0
                && along < distance
            )
            {
                distance = along;
                found = true;
            }
        }
        return found;
    }

    static bool Crosses(Branch box, Vector3 origin, Vector3 direction, float maxDistance)
    {
        var (enter, leave) = (0f, maxDistance);
        for (int axis = 0; axis < 3; axis++)
        {
            float toMin = (box.Min[axis] - origin[axis]) / direction[axis];
            float toMax = (box.Max[axis] - origin[axis]) / direction[axis];
            enter = float.MaxNumber(enter, float.MinNumber(toMin, toMax));
            leave = float.MinNumber(leave, float.MaxNumber(toMin, toMax));
        }
        // Both are infinite if an endless ray passes beside the box, parallel to one of its sides.
        return enter <= leave && float.IsFinite(enter);
    }
}
