namespace vantor.engine;

/// <summary>
/// A picture for each player, generated from their id: a symmetrical pattern of squares in two colours.
/// </summary>
public static class Avatars
{
    public const int SmallSize = 56;
    public const int LargeSize = 168;

    // Five squares for the pattern, and one for the margin on each side.
    const int Tiles = 7;

    static readonly Color[] colors = [Theme.Gold, Theme.Stable, Theme.Coalition, Theme.Reputation, Theme.Cream];

    public static PixelPicture Of(ulong player, bool large = false)
    {
        int size = large ? LargeSize : SmallSize;
        // Multiplying by this number scatters the bits, so that consecutive ids get different pictures. Add 2 first, or
        // the picture for id 0 would be almost empty.
        ulong bits = (player + 2) * 0x9E3779B97F4A7C15 >> 32;
        var ink = colors[(bits >> 16) % (ulong)colors.Length];
        var plate = Color.Lerp(Theme.Desk, ink, 0.3f);
        var picture = new PixelPicture(size, size);
        for (int y = 0; y < size; y++)
        for (int x = 0; x < size; x++)
            picture[x, y] = IsFilled(bits, x * Tiles / size, y * Tiles / size) ? ink : plate;
        return picture;
    }

    // The centre is always filled, so that no picture is empty.
    static bool IsFilled(ulong bits, int column, int row)
    {
        int fromMiddle = Math.Abs(column - Tiles / 2);
        if (fromMiddle == Tiles / 2 || row is 0 or Tiles - 1)
            return false;
        return (fromMiddle, row) == (0, Tiles / 2) || (bits >> (row - 1) * 3 + fromMiddle & 1) == 1;
    }
}
