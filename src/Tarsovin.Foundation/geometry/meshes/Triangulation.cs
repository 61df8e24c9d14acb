using NetTopologySuite.Geometries;
using NetTopologySuite.Geometries.Utilities;
using NetTopologySuite.Triangulate.Polygon;

namespace com.vantorstudios.foundation;

/// <summary>Cuts outlines into triangles, which come out clockwise.</summary>
static class Triangulation
{
    /// <summary>
    /// Three indices into the loop for each triangle. A loop that crosses itself is only partly covered.
    /// </summary>
    public static int[] ClipEars(IReadOnlyList<Vector2> loop)
    {
        Dictionary<Vector2, int> indexOf = [];
        foreach (var (index, point) in loop.Index())
            indexOf.TryAdd(point, index);
        if (indexOf.Count < 3 || !loop.All(point => point.IsFinite()))
            return [];

        // The triangulator accepts only valid shapes. Mending one adds corners, which the loop has no index for.
        Geometry shape = new Polygon(Ring(loop.Select(ToCoordinate)));
        if (!shape.IsValid)
            shape = GeometryFixer.Fix(shape);
        return
        [
            .. Corners(PolygonTriangulator.Triangulate(shape))
                .Where(corners => corners.All(indexOf.ContainsKey))
                .SelectMany(corners => corners.Select(corner => indexOf[corner])),
        ];
    }

    /// <summary>
    /// Three corners for each triangle of the area between an outline and a hole in it, which may be empty.
    /// </summary>
    public static IEnumerable<Vector2> Between(List<Coordinate> outer, List<Coordinate> hole)
    {
        var shape = GeometryFixer.Fix(new Polygon(Ring(outer), hole.Count < 3 ? [] : [Ring(hole)]));
        return Corners(ConstrainedDelaunayTriangulator.Triangulate(shape)).SelectMany(corners => corners);
    }

    public static Coordinate ToCoordinate(Vector2 point) => new(point.X, point.Y);

    static LinearRing Ring(IEnumerable<Coordinate> points)
    {
        var ring = new CoordinateList(points.ToArray(), allowRepeated: false);
        ring.CloseRing();
        return new LinearRing(ring.Count < 4 ? [] : ring.ToCoordinateArray());
    }

    static IEnumerable<Vector2[]> Corners(Geometry triangles) =>
        Enumerable
            .Range(0, triangles.NumGeometries)
            .Select(i =>
                Array.ConvertAll(
                    triangles.GetGeometryN(i).Coordinates[..3],
                    point => new Vector2((float)point.X, (float)point.Y)
                )
            );
}
