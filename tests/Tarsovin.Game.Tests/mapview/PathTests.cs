/*
 * Checks how path data becomes points and how something moves along them. Polyline parses a single
 * path from a small SVG document and centres it on a 100 by 100 area with Y pointing up, so 10,10
 * becomes -40,40. The other tests use short paths with right angles, whose distances are easy to
 * add up.
 */
namespace Tarsovin.Game.Tests;

public class PathTests
{
    static readonly List<Vector2> Corner = [new(0, 0), new(10, 0), new(10, 10)];

    [Theory]
    [InlineData("M 10 10 L 20 20", "-40,40 -30,30")]
    [InlineData("M10,10 20,10 L20,20 10,20 Z", "-40,40 -30,40 -30,30 -40,30 -40,40")]
    [InlineData("m10 10 5 0 h5v-10z", "-40,40 -35,40 -30,40 -30,50 -40,40")]
    public void An_svg_path_is_drawn_through_every_pair(string data, string points) =>
        Assert.Equal(points, string.Join(' ', Polyline(data, quality: 4).Select(point => $"{point.X},{point.Y}")));

    [Theory]
    [InlineData(4)]
    [InlineData(10)]
    public void A_curve_reaches_its_end(int quality)
    {
        var curve = Polyline("M0 0 c0 30 60 30 60 0", quality);

        // The curve ends at 60,0 in the drawing, which is 10,50 after centring. The start point
        // adds one to the number of steps.
        Assert.Equal((quality + 1, new Vector2(10, 50)), (curve.Count, curve[^1]));
    }

    /// <summary>
    /// The nearest point to the start is 4,0 in each case, with 6 units left to the bend. Moving 9
    /// ends 3 beyond it, and moving 17 passes the remaining 16, so the index becomes 3, the number
    /// of points, to report the arrival.
    /// </summary>
    [Theory]
    [InlineData(4, 3, 6, 10, 0, 0)]
    [InlineData(4, 0, 9, 10, 3, 1)]
    [InlineData(4, 0, 17, 10, 10, 3)]
    public void Following_a_path_starts_at_the_nearest_point_and_reports_the_arrival(
        float x,
        float y,
        float by,
        float toX,
        float toY,
        int toIndex
    )
    {
        int index = 0;

        var reached = PathHelper.Advance(ref index, Corner, new(x, y), by);

        Assert.Equal((new Vector2(toX, toY), toIndex), (reached, index));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_follower_ends_at_the_last_point_unless_it_loops(bool loops)
    {
        var follower = new PathingTool([new(0, 0), new(100, 0), new(100, 100)]) { loopPath = loops };
        var at = Vector2.Zero;
        int steps = 0;

        // The limit of 1000 steps is reached only by a follower that never reports its end.
        for (; steps < 1000 && follower.Follow(0, at); steps++)
            at += follower.direction;

        Assert.Equal(loops, steps == 1000);
        Assert.True(loops || Vector2.Distance(at, follower.End()) < 5, $"It stopped at {at}.");
    }

    static List<Vector2> Polyline(string data, float quality) =>
        Assert
            .Single(SvgPath.ParseFromXml($"<svg><g id='routes'><path d='{data}'/></g></svg>"))
            .ComputePath(new(100), quality);
}
