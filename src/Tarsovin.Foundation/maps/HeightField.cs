namespace com.vantorstudios.foundation;

/// <summary>
/// The terrain's heights on a regular grid, in rows from the south. The grid covers <see cref="BakedMap.GroundSize"/>.
/// Rivers and lakes have the height 0, reservoirs a greater one, and the highest possible peak <see cref="Ceiling"/>.
/// </summary>
/// <param name="Samples">Each is 255 * sqrt(height / <see cref="Ceiling"/>), so low heights are more precise.</param>
public sealed record HeightField(int Columns, int Rows, byte[] Samples)
{
    public const float Ceiling = 64;

    /// <summary>Converts a height in map units to a sample.</summary>
    public static byte Encode(float height) =>
        (byte)MathF.Round(255 * MathF.Sqrt(MathF.Max(0, MathF.Min(1, height / Ceiling))));

    public float this[int column, int row]
    {
        get
        {
            float root = Samples[row * Columns + column] / 255f;
            return root * root * Ceiling;
        }
    }

    /// <summary>
    /// The interpolated height at a point, in map units. Outside of the grid, the height at its edge.
    /// </summary>
    public float At(Vector2 point)
    {
        var last = new Vector2(Columns - 1, Rows - 1);
        var place = Vector2.Clamp((point / BakedMap.GroundSize + new Vector2(0.5f)) * last, Vector2.Zero, last);
        int column = Math.Min((int)place.X, Columns - 2);
        int row = Math.Min((int)place.Y, Rows - 2);
        float south = float.Lerp(this[column, row], this[column + 1, row], place.X - column);
        float north = float.Lerp(this[column, row + 1], this[column + 1, row + 1], place.X - column);
        return float.Lerp(south, north, place.Y - row);
    }
}
