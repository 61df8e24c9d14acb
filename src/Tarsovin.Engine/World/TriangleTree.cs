namespace Tarsovin.Engine;

/// <summary>Boxes within boxes around a mesh's triangles, so that a ray tests a handful and not thousands.</summary>
sealed class TriangleTree
{
    const int LeafSize = 8;

    // A ray down a shared edge must not slip between two triangles.
    const float EdgeSlack = 1e-4f;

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

    /// <summary>Shortens <paramref name="distance"/> to the nearest hit within it, if there is one.</summary>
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
            return Search(low, origin, direction, ref distance) | Search(high, origin, direction, ref distance);

        bool found = false;
        foreach (var (a, b, c) in triangles.AsSpan(branch.First, branch.Count))
        {
            var (ab, ac, fromA) = (b - a, c - a, origin - a);
            var face = Vector3.Cross(ab, ac);
            float approach = -Vector3.Dot(direction, face);
            var swept = Vector3.Cross(fromA, direction);
            float u = Vector3.Dot(ac, swept) / approach;
            float v = -Vector3.Dot(ab, swept) / approach;
            float along = Vector3.Dot(fromA, face) / approach;
            if (u >= -EdgeSlack && v >= -EdgeSlack && u + v <= 1 + EdgeSlack && along >= 0 && along < distance)
            {
                distance = along;
                found = true;
            }
        }
        return found;
    }

    static bool Crosses(Branch box, Vector3 origin, Vector3 direction, float leave)
    {
        float enter = 0;
        for (int axis = 0; axis < 3; axis++)
        {
            float toMin = (box.Min[axis] - origin[axis]) / direction[axis];
            float toMax = (box.Max[axis] - origin[axis]) / direction[axis];
            enter = float.MaxNumber(enter, float.MinNumber(toMin, toMax));
            leave = float.MinNumber(leave, float.MaxNumber(toMin, toMax));
        }
        return enter <= leave && float.IsFinite(enter);
    }
}
