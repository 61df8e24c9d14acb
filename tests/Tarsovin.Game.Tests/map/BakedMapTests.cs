/*
 * Checks the two lookups on the baked map: the height at a point and the cell at a point. Both are
 * compared with values worked out independently, by hand or by a search over all cells.
 */
namespace Tarsovin.Game.Tests;

public class BakedMapTests
{
    /// <summary>
    /// The 255 stands second in the southern row, so the south-east corner is 64 high. Halfway
    /// along that edge gives 32, the middle of the grid a quarter, 16, and the point far outside
    /// takes the corner's 64.
    /// </summary>
    [Theory]
    [InlineData(-1152, -648, 0)]
    [InlineData(0, -648, 32)]
    [InlineData(0, 0, 16)]
    [InlineData(5000, -5000, 64)]
    public void Heights_begin_in_the_south_and_are_interpolated_and_constant_outside_of_the_grid(
        float x,
        float y,
        float height
    ) => Assert.Equal(height, new HeightField(2, 2, [0, 255, 0, 0]).At(new Vector2(x, y)), 0.001f);

    [Fact]
    public void A_point_belongs_to_the_cell_with_the_nearest_centre()
    {
        var lattice = BakedMap.Load("floodplains").Lattice;
        Assert.True(Vector2.Distance(new Vector2(-936, -527.6f), lattice[1, 0].Position) < 0.1f);

        var dice = new Random(1);
        // A fixed seed repeats the same 300 points on each run.
        for (int i = 0; i < 300; i++)
        {
            var point = (new Vector2(dice.NextSingle(), dice.NextSingle()) - new Vector2(0.5f)) * BakedMap.Size;
            Assert.Equal(lattice.Cells.MinBy(cell => Vector2.Distance(cell.Position, point)), lattice.CellAt(point));
        }
    }
}
