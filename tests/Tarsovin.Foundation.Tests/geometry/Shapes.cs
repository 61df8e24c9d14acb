/*
 * Turns flat lists of numbers into points and polygons at the origin, and gives the tests a
 * tolerant comparison and a signed area, so that expected shapes stay readable.
 */
namespace Tarsovin.Foundation.Tests;

/// <summary>Short functions to define and compare shapes.</summary>
static class Shapes
{
    /// <summary>
    /// Numbers are read in x, y pairs; an odd count throws at the last pair.
    /// </summary>
    public static Vector2[] Points(params float[] xy) => [.. xy.Chunk(2).Select(pair => new Vector2(pair[0], pair[1]))];

    public static SvgPolygon Polygon(params float[] xy) => new(Vector2.Zero, Points(xy));

    public static SvgPolygon Square(float side) => Polygon(0, 0, side, 0, side, side, 0, side);

    /// <summary>
    /// Order and count must match too; only the distance between paired points is tolerated.
    /// </summary>
    public static void AssertNear(IEnumerable<Vector2> expected, IEnumerable<Vector2> actual) =>
        Assert.Equal(expected, actual, (a, b) => Vector2.Distance(a, b) < 1e-3f);

    /// <summary>Positive for clockwise triangles, which are those that the camera sees.</summary>
    public static float AreaOf(Vector3[] vertices, int[] triangles) =>
        triangles
            .Chunk(3)
            .Sum(face =>
                Utils.Cross((vertices[face[2]] - vertices[face[0]]).XY(), (vertices[face[1]] - vertices[face[0]]).XY())
                / 2
            );
}
