namespace com.vantorstudios.foundation;

/// <summary>
/// A hexagonal grid over the map. The cells have a flat top, and are stored in rows from the bottom left. Odd columns
/// are half a cell higher.
/// </summary>
public sealed record BakedLattice(BakedCell[] Cells)
{
    public const int Radius = 18;
    public const int Columns = 72;
    public const int Rows = 36;

    /// <summary>The width of the texture that contains a colour for each cell.</summary>
    public const int TexelsPerRow = 128;

    const float Root3 = 1.7320508f;

    public BakedCell this[int column, int row] => Cells[row * Columns + column];

    // The grid is not exactly centred on the map. Correcting that would move every cell of the existing maps.
    public static Vector2 CentreOf(int column, int row) =>
        new(
            Radius * (1.5f * column - 0.75f * Columns + 0.5f),
            Radius * (0.5f * Root3 * (2 * row + (column & 1) - Rows) + 1)
        );

    /// <summary>The column and the row of the cell whose centre is nearest to the point.</summary>
    public static (int Column, int Row) PlaceAt(Vector2 point)
    {
        int left = (int)MathF.Floor((point.X - CentreOf(0, 0).X) / (1.5f * Radius));
        var (a, b) = (NearestInColumn(left, point), NearestInColumn(left + 1, point));
        float toA = Vector2.DistanceSquared(point, CentreOf(a.Column, a.Row));
        return toA <= Vector2.DistanceSquared(point, CentreOf(b.Column, b.Row)) ? a : b;
    }

    static (int Column, int Row) NearestInColumn(int column, Vector2 point)
    {
        column = Math.Max(0, Math.Min(Columns - 1, column));
        int row = (int)MathF.Round((point.Y - CentreOf(column, 0).Y) / (Root3 * Radius));
        return (column, Math.Max(0, Math.Min(Rows - 1, row)));
    }

    public BakedCell CellAt(Vector2 point)
    {
        var (column, row) = PlaceAt(point);
        return this[column, row];
    }

    /// <summary>The neighbours of a cell, at most six.</summary>
    public IEnumerable<BakedCell> Around(BakedCell cell)
    {
        int shift = (cell.Column & 1) == 1 ? 1 : -1;
        (int Across, int Up)[] steps = [(0, 1), (0, -1), (-1, 0), (1, 0), (-1, shift), (1, shift)];
        foreach (var (across, up) in steps)
        {
            var (column, row) = (cell.Column + across, cell.Row + up);
            if (column is >= 0 and < Columns && row is >= 0 and < Rows)
                yield return this[column, row];
        }
    }
}

/// <summary>A cell of the grid.</summary>
/// <param name="Zone">
/// The index of its zone; -1 for none. A cell that is inside no zone still belongs to the nearest one if it is on
/// water, or if the region's outline crosses it.
/// </param>
/// <param name="IsInsideZone">Whether the cell's centre is inside the zone's outline.</param>
/// <param name="IsBorder">Whether the outline of a zone or of the region crosses the cell.</param>
public sealed record BakedCell(int Column, int Row, int Zone, bool IsInsideZone, bool IsBorder, BakedTerrain Terrain)
{
    public Vector2 Position => BakedLattice.CentreOf(Column, Row);

    /// <summary>The index of its pixel in the colour texture.</summary>
    public int Index => Row * BakedLattice.TexelsPerRow + Column;
}

/// <summary>Its values must equal those of the game's <c>Hex.Terrain</c>, to which they are cast.</summary>
public enum BakedTerrain
{
    Default,
    Unknown,
    Road,
    Farm,
    Water,
    Desert,
    Mountainous,
    Forest,
    Urban,
}
