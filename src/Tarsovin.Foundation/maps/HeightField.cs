namespace com.vantorstudios.foundation;

/// <summary>
/// Ground heights on a regular grid that spans <see cref="BakedMap.GroundSize"/> from corner to corner, row after row
/// from the south. Rivers lie at 0 and no peak is above <see cref="Ceiling"/>.
/// </summary>
/// <param name="Samples">Each a share of <see cref="Ceiling"/>, in steps of 1/255 of its square root: low land gets the finer steps.</param>
public sealed record HeightField(int Columns, int Rows, byte[] Samples)
{
    public const float Ceiling = 64;

    /// <summary>The sample that stands for a height in map units.</summary>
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

    /// <summary>The height at a point in map units; beyond the grid, that of its rim.</summary>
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
