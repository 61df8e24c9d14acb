/*
 * Checks the outlines of SvgPolygon, the curve and intersection functions of Utils and CatmullRom,
 * and the zones of NearestSquaresMap against results worked out by hand. Each test builds small
 * shapes with the helpers of Shapes, calls a few related operations and compares the points
 * exactly or, through AssertNear, within a tolerance. A polygon's corners are relative to its
 * position, so absolute results include that position. Left and Right build a new polygon on each
 * call, so a test can move one without affecting another.
 */
using System.Globalization;
using static Tarsovin.Foundation.Tests.Shapes;

namespace Tarsovin.Foundation.Tests;

public class PolygonTests : HostedTest
{
    /// <summary>
    /// Left and Right touch along x = 20, where both have the extra corner (20, 20). They pass that
    /// edge in opposite directions, as neighbours with the same winding do.
    /// </summary>
    static SvgPolygon Left() => Polygon(0, 0, 20, 0, 20, 20, 20, 40, 0, 40);

    static SvgPolygon Right() => Polygon(20, 0, 40, 0, 40, 40, 20, 40, 20, 20);

    [Fact]
    public void Points_are_inside_or_outside_even_in_line_with_corners_and_edges()
    {
        // An L whose horizontal arm has a diagonal end. Many of the tested points are exactly on a line with a corner.
        var polygon = Polygon(0, 0, 8, 0, 12, 4, 4, 4, 4, 8, 0, 8);
        polygon.position = new Vector2(100, -50);
        for (int x = -3; x < 16; x++)
        {
            for (int y = -3; y < 16; y++)
            {
                var point = polygon.position + new Vector2(x, y);
                // The slanted end follows x = y + 8: at y = 2, x = 9 is inside and x = 11 is
                // outside. (10, 2) lies on the border, where either answer is accepted, so the
                // distance check skips it.
                bool isInside = x > 0 && y > 0 && ((x < 4 && y < 8) || (y < 4 && x < y + 8));
                if (Vector2.Distance(polygon.NearestPointOnBorder(point), point) > 0.01f)
                    Assert.True(isInside == polygon.Contains(point), $"({x}, {y})");
            }
        }
        Assert.False(Polygon().Contains(Vector2.Zero));
    }

    [Fact]
    public void A_mirrored_outline_can_be_reversed_to_counter_clockwise_and_has_the_right_centre_and_bounds()
    {
        var polygon = new SvgPolygon(new Vector2(10, 20), Points(0, 0, 3, 0, 6, 0, 0, 6));
        Assert.False(polygon.FixLoopDirection());
        // The negative x factor mirrors the outline and so reverses its winding. The position is
        // scaled as well, from (10, 20) to (-20, 10), which is why the bounds start at x = -20 -
        // 12 = -32.
        polygon.Stretch(new Vector2(-2, 0.5f));

        Assert.True(polygon.FixLoopDirection());
        Assert.Equal(new Rect(-32, 10, 12, 3), polygon.absBounds);
        // The centroid ignores the extra corner on the straight edge, but the average counts it: x
        // = (-20 - 26 - 32 - 20) / 4 = -24.5 instead of -24.
        AssertNear(Points(-24, 11, -24.5f, 10.75f), [polygon.ComputeCentroid(), polygon.ComputeAverage()]);
    }

    [Fact]
    public void Random_points_are_tried_until_one_is_inside_or_the_limit_is_reached()
    {
        var triangle = Polygon(0, 0, 10, 0, 0, 10);
        // The first pair lands at (9, 9), beyond the slanted side, so the second pair is used and
        // gives (1, 2). When the limit is reached without a hit, the polygon's position is
        // returned.
        Assert.Equal(new Vector2(1, 2), triangle.RandomPoint(new ScriptedRand(0.9f, 0.9f, 0.1f, 0.2f), 3));
        Assert.Equal(triangle.position, triangle.RandomPoint(new ScriptedRand(0.9f, 0.9f), 2));
    }

    /// <summary>
    /// The last two rows expect no result for different reasons: one has overlapping segments on
    /// the same line, the other has segments whose lines would meet at (1.5, 1.5), beyond the end
    /// (2, 1).
    /// </summary>
    [Theory]
    [InlineData(new float[] { 0, 0, 2, 2, 0, 2, 2, 0 }, new float[] { 1, 1 })]
    [InlineData(new float[] { 0, 0, 4, 0, 1, -1, 1, 3 }, new float[] { 1, 0 })]
    [InlineData(new float[] { 0, 0, 1, 0, 1, 0, 1, 1 }, new float[] { 1, 0 })]
    [InlineData(new float[] { 0, 0, 2, 0, 1, 0, 3, 0 }, new float[] { })]
    [InlineData(new float[] { 0, 0, 4, 4, 3, 0, 2, 1 }, new float[] { })]
    public void Segments_also_intersect_at_their_ends_but_not_if_they_are_parallel(float[] ends, float[] crossing)
    {
        var p = Points(ends);
        // The cast to a nullable type makes an empty list yield null. Without it the default would
        // be (0, 0), which is a valid crossing.
        Assert.Equal(
            Points(crossing).Cast<Vector2?>().FirstOrDefault(),
            Utils.LineSegmentIntersection(p[0], p[1], p[2], p[3])
        );
    }

    [Fact]
    public void Adjacent_polygons_have_a_common_border_and_can_be_merged()
    {
        var border = SvgPolygon.SharedBorder(Left(), Right(), 5);
        // These are corner indices at the ends of the border: (20, 40) is corner 3 in both
        // outlines, while (20, 0) is corner 1 of Left and corner 0 of Right.
        Assert.Equal([3, 1, 3, 0], [.. border.offsets_a, .. border.offsets_b]);
        Assert.Equal(
            Points(20, 40, 20, 20, 20, 20, 20, 0),
            border.linesegments.SelectMany(segment => new[] { segment.a, segment.b })
        );
        Assert.Equal(40, border.edgeLength);
        // The inner corner (20, 20) disappears, but both ends of the common border stay, once
        // each, although they now lie on straight edges.
        Assert.Equal(Points(20, 40, 0, 40, 0, 0, 20, 0, 40, 0, 40, 40), SvgPolygon.Merge(Left(), Right()).coordinates);

        var distant = Right();
        distant.position.X = 30;
        Assert.Empty(SvgPolygon.SharedBorder(Left(), distant, 5).linesegments);
    }

    [Fact]
    public void Merging_keeps_both_areas_whichever_corner_an_outline_starts_with()
    {
        var (left, right) = (Points(0, 0, 20, 0, 20, 20, 0, 20), Points(20, 0, 40, 0, 40, 20, 20, 20));
        // The remainder and the quotient of i run through all 4 x 4 pairs of first corners, so the
        // common edge also falls across the end of either list.
        for (int i = 0; i < 16; i++)
        {
            var merged = SvgPolygon.Merge(StartingWith(i % 4, left), StartingWith(i / 4, right));
            // Sorting makes the comparison independent of where the merged outline starts and
            // which way it runs.
            Assert.Equal(
                Points(0, 0, 0, 20, 20, 0, 20, 20, 40, 0, 40, 20),
                merged.coordinates.OrderBy(corner => (corner.X, corner.Y))
            );
        }

        static SvgPolygon StartingWith(int first, Vector2[] corners) =>
            new(Vector2.Zero, [.. corners[first..], .. corners[..first]]);
    }

    [Fact]
    public void A_union_transforms_each_polygon_and_drops_results_with_few_corners()
    {
        // The small square moves to x = 2..3 and touches the large one. The corner (2, 0) vanishes
        // because it lies on a straight edge, which leaves six corners.
        var union = Assert.Single(
            SvgPolygon.Merge([Square(2), Square(1)], [Matrix4x4.Identity, Matrix4x4.CreateTranslation(2, 0, 0)])
        );
        AssertNear(Points(0, 0, 0, 2, 2, 1, 2, 2, 3, 0, 3, 1), union.coordinates.OrderBy(point => (point.X, point.Y)));
        // This union is a plain 40 x 40 rectangle, and its four corners are too few to be kept.
        Assert.Empty(SvgPolygon.Merge([Left(), Right()], [Matrix4x4.Identity, Matrix4x4.Identity]));
    }

    [Fact]
    public void Outlines_grow_and_shrink()
    {
        AssertNear(
            Points(-1, -1, 1, -1, 3, -1, 3, 3, -1, 3),
            Polygon(0, 0, 1, 0, 2, 0, 2, 2, 0, 2).Grow(1).coordinates
        );
        // The corner at (4, 0) has an angle of about 14 degrees. Extending both shifted edges
        // until they meet would move it by about 8.2, so the expected 1.87 shows that sharp
        // corners are cut short.
        Assert.Equal(
            1.87f,
            Vector2.Distance(new Vector2(4, 0), Polygon(0, 0, 4, 0, 0, 1).Grow(1).coordinates[1]),
            1e-4f
        );
        Assert.Equal(new Rect(0.5f, 0.5f, 9, 9), Square(10).ShrinkSlowAndAccurate(0.5f).bounds);
        // Shrinking by 6 exceeds half the width of 10, so nothing is left.
        Assert.Empty(Square(10).ShrinkSlowAndAccurate(6).coordinates);

        var spiked = Polygon(0, 0, 4, 0, 5, -90, 6, 0, 10, 0, 5, 9);
        Assert.Equal(1, spiked.RemoveAcuteAngles(10));
        // The spike is not deleted but moved to the middle between its neighbours (4, 0) and (6,
        // 0), so the later corners keep their indices.
        Assert.Equal(new Vector2(5, 0), spiked.coordinates[2]);
    }

    [Fact]
    public void An_SVG_drawing_is_centred_and_has_its_corners_aligned_in_every_language()
    {
        const string Drawing = """
            <svg xmlns="http://www.w3.org/2000/svg" style="enable-background : new 0 0 200 100;">
              <g><polygon id="a" points="153.5,50 180,50 180,20"/></g>
              <polygon id="a" points="100,50 150.5,50 100,10 100,50"/>
            </svg>
            """;
        var before = CultureInfo.CurrentCulture;
        // German uses a decimal comma, so "153.5" would be misread if the parser followed the
        // current culture.
        CultureInfo.CurrentCulture = new CultureInfo("de-DE");
        var polygons = SvgPolygon.ParseFromXml(Drawing, new Vector2(200, 100));
        CultureInfo.CurrentCulture = before;

        Assert.Equal(["a", "a-1"], polygons.Select(polygon => polygon.ident));
        // The centre (100, 50) is subtracted and y is flipped. 150.5 becomes 53.5 instead of 50.5
        // because that corner is aligned with the other polygon's corner at 153.5, and the
        // repeated closing corner is dropped.
        AssertNear(
            Points(0, 0, 53.5f, 0, 0, 40),
            polygons[0].coordinates.Select(corner => corner + polygons[0].position)
        );
        // A later value replaces an earlier one, spaces are trimmed and a name without a value is
        // left out.
        Assert.Equal(new Dictionary<string, string> { ["a"] = "3", ["b"] = "2" }, Utils.ParseCSS("a:1; b : 2;a:3;c: "));
    }

    [Fact]
    public void Curves_pass_through_the_expected_points()
    {
        var square = Square(2).coordinates;
        // A closed curve starts halfway between the last and the first corner. With four corners,
        // 0.125 is the middle of the first quarter, where the curve cuts the corner (0, 0).
        AssertNear(
            Points(0, 1, 0.25f, 0.25f),
            [Utils.MidPointCubicCurve(square, 0, true), Utils.MidPointCubicCurve(square, 0.125f, true)]
        );
        AssertNear(
            Points(0, 0, 0, 2),
            [Utils.MidPointCubicCurve(square, 0, false), Utils.MidPointCubicCurve(square, 0.9f, false)]
        );
        AssertNear(Points(0, 0, 1, -0.25f, 2, 0), Square(2).CatmullSpline(2)[..3]);
        AssertNear(
            Points(0, 0, 0.375f, 0.5f, 1, 1, 1.625f, 0.5f, 2, 0),
            CatmullRom.Interpolate(Points(0, 0, 1, 1, 2, 0), 3, CatmullRomType.Uniform)
        );
        // Evenly spaced control points put the middle at x = 20. With 41 of them the binomial
        // coefficients reach about 1.4e11, too much for a 32-bit integer.
        AssertNear(
            Points(20, 0),
            [Utils.BezierCurve([.. Enumerable.Range(0, 41).Select(x => new Vector2(x, 0))], 0.5)]
        );
    }

    [Theory]
    [InlineData(CatmullRomType.Chordal)]
    [InlineData(CatmullRomType.Centripetal)]
    public void A_smoothed_route_stays_at_a_repeated_point(CatmullRomType type)
    {
        var route = CatmullRom.Interpolate(Points(0, 0, 3, 4, 3, 4, 9, 0), 5, type);
        // Three spans of five points share two ends, so 3 * 5 - 2 = 13. The repeated point makes a
        // span of length zero, where dividing by the distance would give values that are not
        // finite.
        Assert.Equal(13, route.Count(point => point.IsFinite()));
        Assert.Equal(Enumerable.Repeat(new Vector2(3, 4), 5), route[4..9]);
    }

    [Fact]
    public void A_grid_except_for_its_centre_is_divided_among_all_zones()
    {
        var map = new NearestSquaresMap(7, 7, 3, seed: 1);
        Assert.Same(
            map.grid[3, 3],
            map.grid.Cast<NearestSquaresMap.Square>().Single(square => square.zone == NearestSquaresMap.Unassigned)
        );
        var rim = map.GetRing(0);
        // The modulo closes the ring. Three changes of zone around it mean that three zones each
        // hold one unbroken stretch.
        Assert.Equal(3, rim.Where((square, i) => square.zone != rim[(i + 1) % rim.Count].zone).Count());
    }

    [Fact]
    public void Smoothed_loops_cut_their_corners()
    {
        AssertNear(Points(0, 1, 0.25f, 0.25f, 1, 0), Square(2).MidPointCubicCurve(2)[..3]);
        AssertNear(Points(0, 0, 1.5f, 1), Square(2).BezierCurve(1).Where((_, i) => i % 2 == 0));
    }

    [Fact]
    public void A_line_intersects_an_outline_at_the_first_crossed_edge_in_the_order_of_the_outline()
    {
        // The line enters at (0, 1), but the edge at x = 2 comes earlier in the outline and
        // therefore wins.
        Assert.Equal(new Vector2(2, 1), Square(2).Intersection(new(-1, 1), new(3, 1))?.location);
        // The ray runs opposite to the given direction.
        Assert.True(Utils.LineSegmentRayTest(new(3, 1), Vector2.UnitX, new(2, 0), new(2, 2)));
        Assert.False(Utils.LineSegmentRayTest(new(1, 1), Vector2.UnitX, new(2, 0), new(2, 2)));
    }
}
