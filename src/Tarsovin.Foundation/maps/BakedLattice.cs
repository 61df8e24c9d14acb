namespace com.vantorstudios.foundation;

/// <summary>
/// The flat-topped cells laid over a map, row after row from the bottom left. Odd columns sit half a cell higher.
/// </summary>
public sealed record BakedLattice(BakedCell[] Cells)
{
    public const int Radius = 18;
    public const int Columns = 72;
    public const int Rows = 36;

    /// <summary>Width of the texture that holds a colour for each cell.</summary>
    public const int TexelsPerRow = 128;

    const float Root3 = 1.7320508f;

    public BakedCell this[int column, int row] => Cells[row * Columns + column];

    public static Vector2 CentreOf(int column, int row) =>
        new(
            Radius * (1.5f * column - 0.75f * Columns + 0.5f),
            Radius * (0.5f * Root3 * (2 * row + (column & 1) - Rows) + 1)
        );

    /// <summary>The place of the cell whose centre is nearest to a point.</summary>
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

    /// <summary>The up to six cells that touch a cell.</summary>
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

/// <summary>One cell of the lattice.</summary>
/// <param name="Zone">Index of the zone it belongs to, or -1. River cells belong to a shore without being inside it.</param>
/// <param name="IsInsideZone">Its centre lies inside its zone's outline.</param>
/// <param name="IsBorder">An outline runs through it.</param>
public sealed record BakedCell(int Column, int Row, int Zone, bool IsInsideZone, bool IsBorder, BakedTerrain Terrain)
{
    public Vector2 Position => BakedLattice.CentreOf(Column, Row);

    /// <summary>Its texel in the colour texture.</summary>
    public int Index => Row * BakedLattice.TexelsPerRow + Column;
}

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
