using Coordinate = NetTopologySuite.Geometries.Coordinate;

namespace com.vantorstudios.foundation;

/// <summary>The side of a counter-clockwise loop on which a ribbon is drawn.</summary>
public enum Outline
{
    Inside = 0,
    Outside = 1,
}

public partial class MeshTool2d
{
    /// <summary>How to draw a ribbon that overlaps itself in a tight bend.</summary>
    public enum OverlapStrategy
    {
        None = 0,

        /// <summary>Moves the overlapping points of the far edge to their average position.</summary>
        Centroid = 1,
    }

    /// <summary>
    /// Creates a ribbon along the loop, without shared vertices. The y coordinate of uv2 is 1 on the loop and 0 on the
    /// far edge, or the reverse if <paramref name="flipNormals"/> is set.
    /// </summary>
    /// <param name="centroidSpan">About how many points in each direction are checked for an overlap.</param>
    public MutableMesh GenerateOutline(
        float thickness,
        Outline outlineSide = Outline.Inside,
        bool flipNormals = false,
        OverlapStrategy overlap = OverlapStrategy.None,
        int centroidSpan = 15
    )
    {
        var points = PlanarPoints();
        var farEdge = OffsetPoints(points, thickness, outlineSide);
        if (overlap == OverlapStrategy.Centroid)
            CollapseOverlaps(points, farEdge, Math.Min(centroidSpan, points.Length - 1));

        var (near, far) = flipNormals ? (Vector2.Zero, Vector2.UnitY) : (Vector2.UnitY, Vector2.Zero);
        var (vertices, across) = (new List<Vector3>(6 * points.Length), new List<Vector2>(6 * points.Length));
        for (int i = 0; i < points.Length; i++)
        {
            var (farHere, farNext) = (farEdge[i].ToVector3(), farEdge.Around(i + 1).ToVector3());
            vertices.AddRange(coordinates[i], farNext, farHere, coordinates.Around(i + 1), farNext, coordinates[i]);
            across.AddRange(near, far, far, near, far, near);
        }
        return new MutableMesh
        {
            vertices = [.. vertices],
            triangles = [.. Enumerable.Range(0, vertices.Count)],
            uv1 = [.. vertices.Select(WorldUv)],
            uv2 = [.. across],
        };
    }

    /// <summary>
    /// Creates a ribbon in world coordinates between the loop and its exact offset, without texture coordinates.
    /// Despite its name, it works, but it is slow.
    /// </summary>
    public Mesh GenerateOutlineExpensiveAndBroken(float thickness, Outline outlineSide)
    {
        var loop = Array.ConvertAll(PlanarPoints(), point => point + position);
        bool isOutside = outlineSide == Outline.Outside;
        var offset = SvgPolygon.OffsetLoop(loop, isOutside ? thickness : -thickness).FirstOrDefault([]);
        var (outer, hole) = isOutside ? (offset, loop) : (loop, offset);

        Vector3[] corners =
        [
            .. Triangulation.Between(ToPolygonPoint(outer), ToPolygonPoint(hole)).Select(corner => corner.ToVector3()),
        ];
        return new Mesh { Vertices = corners, Triangles = [.. Enumerable.Range(0, corners.Length)] };
    }

    static Vector2[] OffsetPoints(Vector2[] points, float thickness, Outline side)
    {
        // The limit depends on the thickness. As a result, ribbons thinner than 2 are narrower than requested.
        float limit = thickness / 2;
        float outward = side == Outline.Outside ? thickness : -thickness;
        var offset = new Vector2[points.Length];
        for (int i = 0; i < points.Length; i++)
        {
            var (direction, distance) = Loops.Mitre(points.Around(i - 1), points[i], points.Around(i + 1));
            offset[i] = points[i] + direction * Maths.Clamp(distance, -limit, limit) * outward;
        }
        return offset;
    }

    static void CollapseOverlaps(Vector2[] points, Vector2[] farEdge, int span)
    {
        List<int> folded = [];
        for (int spoke = 0; spoke < points.Length; spoke++)
        {
            folded.Clear();
            var sum = farEdge[spoke];
            for (int step = -span; step < span; step++)
            {
                int other = Utils.Wrap(spoke + step, points.Length);
                if (
                    other == spoke
                    || Utils.LineSegmentIntersection(points[spoke], farEdge[spoke], points[other], farEdge[other])
                        is not { } crossing
                )
                    continue;
                if (Vector2.Distance(crossing, points[spoke]) > 1)
                {
                    folded.Add(other);
                    sum += farEdge[other];
                }
            }

            farEdge[spoke] = sum / (folded.Count + 1);
            foreach (var other in folded)
                farEdge[other] = farEdge[spoke];
        }
    }

    static List<Coordinate> ToPolygonPoint(Vector2[] points)
    {
        HashSet<Vector2> seen = [];
        List<Coordinate> converted = [];
        foreach (var point in points)
        {
            if (seen.Add(point))
                converted.Add(Triangulation.ToCoordinate(point));
            else
                Log.Debug("Sad times...");
        }
        return converted;
    }
}
