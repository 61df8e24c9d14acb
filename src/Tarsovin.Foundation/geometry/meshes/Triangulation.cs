using NetTopologySuite.Geometries;
using NetTopologySuite.Geometries.Utilities;
using NetTopologySuite.Triangulate.Polygon;

namespace com.vantorstudios.foundation;

/// <summary>Splits polygons into clockwise triangles.</summary>
static class Triangulation
{
    /// <summary>
    /// Returns three indices into the loop for each triangle. If the loop intersects itself, only part of it is
    /// covered.
    /// </summary>
    public static int[] ClipEars(IReadOnlyList<Vector2> loop)
    {
        Dictionary<Vector2, int> indexOf = [];
        foreach (var (index, point) in loop.Index())
            indexOf.TryAdd(point, index);
        if (indexOf.Count < 3 || !loop.All(point => point.IsFinite()))
            return [];

        // The library accepts only valid polygons. Repairing one adds corners that do not exist in the loop, and
        // triangles with such corners are left out.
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
    /// Triangulates the area between an outline and a hole, which can be empty. Returns three corners for each
    /// triangle.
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
