namespace com.vantorstudios.foundation;

// Cuts the surface along an outline. This starts with the faces that have a corner inside the outline, or contain one
// of the outline's corners. The outline can cross other faces too, so the neighbours of the first ones are added, and
// theirs in turn, recursionDepth times.
public partial class MeshTool3d
{
    const int MaxCuttingPasses = 100;

    /// <summary>Returns the part of the surface inside the polygon.</summary>
    public MeshTool3d Extract(SvgPolygon polygon, int recursionDepth)
    {
        var piece = Slice(polygon, [.. FindInvolved(polygon, recursionDepth)]);
        piece.RemoveFaces(face => !polygon.Contains(face.Centroid2d()));
        piece.ComputeTriangleNeighbours(remakeGrid: false);
        return piece;
    }

    /// <summary>
    /// Returns the surface without the part inside the polygon. The faces that are not near the polygon belong to both
    /// surfaces, and their lists of neighbours change.
    /// </summary>
    public MeshTool3d Cutout(SvgPolygon polygon, int recursionDepth)
    {
        var involved = FindInvolved(polygon, recursionDepth);
        var rest = Slice(polygon, [.. involved]);
        rest.RemoveFaces(face => polygon.Contains(face.Centroid2d()));
        rest.AddFaces([.. triangles.Where(face => !involved.Contains(face))]);
        rest.ComputeTriangleNeighbours(remakeGrid: false);
        return rest;
    }

    Set<Triangle> FindInvolved(SvgPolygon polygon, int recursionDepth)
    {
        var outline = WorldCorners(polygon);
        var frontier = triangles.FindAll(face =>
            face.vertices.Any(corner => polygon.Contains(corner.Planar)) || outline.Any(face.Contains)
        );
        var involved = new Set<Triangle>(frontier);
        for (int ring = 0; ring < recursionDepth; ring++)
        {
            frontier = [.. frontier.SelectMany(face => face.neighbours).Distinct()];
            involved.AddRange(frontier);
        }
        return involved;
    }

    static MeshTool3d Slice(SvgPolygon polygon, List<Triangle> involved)
    {
        var working = new MeshTool3d(involved.ConvertAll(face => new Triangle(face)));
        foreach (var corner in WorldCorners(polygon))
            working.Insert(corner);

        bool isCutting = working.triangles.Count > 0;
        for (int pass = 0; isCutting && pass < MaxCuttingPasses; pass++)
            isCutting = working.SplitCrossedFaces(polygon);
        if (isCutting)
            Log.Error("Timeout exceeded when recursively triangulating. Try a bigger timeout.");

        working.ComputeTriangleNeighbours(remakeGrid: false);
        return working;
    }

    /// <returns>Whether any faces were split.</returns>
    bool SplitCrossedFaces(SvgPolygon polygon)
    {
        bool madeFaces = false;
        for (int index = triangles.Count - 1; index >= 0; index--)
        {
            if (FirstCrossing(triangles[index], polygon) is not { } crossing)
                continue;
            if (Utils.IsInfiniteOrNaN(triangles[index].GetWeights(crossing)))
                Log.Debug("Found triangle with 0 weight. Skipping.");
            else
                madeFaces |= Triangulate(index, crossing);
        }
        return madeFaces;
    }

    // Ignores crossings at the end of a side, because there is already a corner.
    static Vector2? FirstCrossing(Triangle face, SvgPolygon polygon)
    {
        foreach (var (start, end) in face.Sides)
        {
            foreach (var point in polygon.IntersectionAll(start, end).Select(crossing => crossing.location))
            {
                if (Vector2.DistanceSquared(point, start) > epsilon && Vector2.DistanceSquared(point, end) > epsilon)
                    return point;
            }
        }
        return null;
    }

    /// <summary>Splits the face at this point into three. Keeps them all, even if some have no area.</summary>
    void Insert(Vector2 coordinate)
    {
        int index = GetTriangleAt(coordinate, epsilon);
        if (index < 0)
        {
            Log.Error(
                "Could not insert coordinate. It does not lie inside any triangle. There are {0} triangles.",
                triangles.Count
            );
            return;
        }

        var parent = triangles[index];
        var vertex = new Vertex(coordinate, parent);
        vertices.Add(vertex);
        if (float.IsNaN(vertex.position.Z))
        {
            parent.DrawGizmos("NaN", Color.Red);
            return;
        }
        RemoveFaceAt(index);
        AddFaces(Fan(parent, vertex));
    }

    /// <summary>
    /// Splits a face at a point on one of its sides. Drops the resulting triangles that have almost no area.
    /// </summary>
    /// <returns>Whether any triangle is left.</returns>
    bool Triangulate(int triangleIndex, Vector2 p)
    {
        var parent = triangles[triangleIndex];
        var vertex = new Vertex(p, parent);
        vertices.Add(vertex);
        RemoveFaceAt(triangleIndex);
        var faces = Array.FindAll(Fan(parent, vertex), face => face.Area() > epsilon);
        AddFaces(faces);
        return faces.Length > 0;
    }

    static Triangle[] Fan(Triangle parent, Vertex hub) =>
        [new(parent.a, hub, parent.c), new(parent.a, parent.b, hub), new(hub, parent.b, parent.c)];

    void AddFaces(Triangle[] faces)
    {
        triangles.AddRange(faces);
        triangleGrid.Add(faces);
    }

    void RemoveFaces(Predicate<Triangle> isUnwanted)
    {
        for (int index = triangles.Count - 1; index >= 0; index--)
        {
            if (isUnwanted(triangles[index]))
                RemoveFaceAt(index);
        }
    }

    void RemoveFaceAt(int index)
    {
        triangleGrid.Remove(triangles[index]);
        triangles.RemoveAtSwap(index);
    }
}
