/*
 * Checks neighbour order, cell lookup and path finding on a hex lattice of 12 columns and 10 rows.
 * The constructor fills it with cells at computed centres and then builds the lookup table, which
 * the queries by cell or position depend on.
 */
namespace Tarsovin.Game.Tests;

public class LatticeTests
{
    readonly Lattice lattice = new Lattice3d { numhexes = new Size(12, 10) };

    public LatticeTests()
    {
        lattice.orphans =
        [
            .. from row in Enumerable.Range(0, 10)
            from col in Enumerable.Range(0, 12)
            select new Hex(lattice, col, row) { position = CentreOf(col, row) },
        ];
        lattice.SetupInternalHexLookupTable();
    }

    /// <summary>
    /// Columns lie 1.5 radii apart and rows √3 radii, with odd columns shifted by half a row.
    /// Column 6, row 5 is at (0.5, 1) radii, column 7, row 5 at (2, √3/2 + 1).
    /// </summary>
    Vector2 CentreOf(int col, int row) =>
        lattice.radius * new Vector2(1.5f * (col - 6) + 0.5f, MathF.Sqrt(3) * (row - 5 + col % 2 / 2f) + 1);

    /// <summary>
    /// The constructor lists the cells row by row, so a row starts at each multiple of 12.
    /// </summary>
    Hex Cell(int col, int row) => lattice.orphans[row * 12 + col];

    /// <summary>
    /// Order is by column from left to right, then from the higher row to the lower. Because odd
    /// columns are shifted, column 2 touches rows 5 and 4 beside it, but column 3 touches rows 6
    /// and 5. The corner keeps only the two neighbours that exist.
    /// </summary>
    [Theory]
    [InlineData(2, 5, "1,5 1,4 2,6 2,4 3,5 3,4")]
    [InlineData(3, 5, "2,6 2,5 3,6 3,4 4,6 4,5")]
    [InlineData(0, 0, "0,1 1,0")]
    public void Neighbours_are_sorted_in_the_order_that_determines_routes(int col, int row, string expected)
    {
        var neighbours = Cell(col, row).GetNeighbours(1);

        Assert.Equal(expected, string.Join(' ', neighbours.Select(hex => $"{hex.col},{hex.row}")));
        Assert.Equal(neighbours.ToHashSet(), lattice.orphans.Where(Cell(col, row).IsNeighbourOf).ToHashSet());
    }

    [Theory]
    [InlineData(1, 1)]
    [InlineData(-1.3f, 1)]
    public void Every_cell_is_found_at_its_centre_even_if_the_map_is_stretched(float x, float y)
    {
        // The factor -1.3 mirrors the map as well as widening it, so the lookup has to follow a
        // change of sign too.
        lattice.Stretch(new Vector2(x, y));

        Assert.All(lattice.orphans, hex => Assert.Same(hex, lattice.GetHexAt(hex.position)));
        Assert.Null(lattice.GetHexAt(new Vector2(5000, 0)));
    }

    [Fact]
    public void A_route_uses_the_ford_and_does_not_exist_without_it()
    {
        // Water fills column 5 except for row 9. A step reaches at most the adjacent column, so
        // the route cannot jump over the barrier and must use that cell.
        for (int row = 0; row < 9; row++)
            Cell(5, row).terrain = Hex.Terrain.Water;

        List<Hex> way =
        [
            .. lattice.Path(Cell(1, 1), Cell(10, 1), PathHelper.DefaultCost).waypoints.Select(step => step.hex),
        ];
        Assert.Equal((Cell(1, 1), Cell(10, 1)), (way[0], way[^1]));
        Assert.Contains(Cell(5, 9), way);
        Assert.All(way.Zip(way.Skip(1)), hop => Assert.True(hop.First.IsNeighbourOf(hop.Second)));

        Cell(5, 9).terrain = Hex.Terrain.Water;
        // No route is reported as an empty path and not as an exception.
        Assert.Equal(0, lattice.Path(Cell(1, 1), Cell(10, 1), PathHelper.DefaultCost).Count);
    }
}
