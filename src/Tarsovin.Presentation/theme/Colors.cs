namespace vantor.engine;

/// <summary>Named colours, and functions for colours.</summary>
public static partial class Colors
{
    /// <summary>
    /// Parses the name of a colour, hexadecimal digits such as "#rrggbb", or "rgb(r, g, b)" with channels from 0 to 1.
    /// </summary>
    public static bool TryParseColor(string? colString, out Color col) => ColorText.TryParse(colString, out col);

    public static Color ParseColor(string? colorString)
    {
        if (TryParseColor(colorString, out var color))
            return color;
        Log.Error("Could not parse color '{0}'. Returning Cornflowerblue.", colorString);
        return Cornflowerblue;
    }

    public static Color Random() => Random(Rand.Default);

    /// <summary>A random hue with full saturation and brightness.</summary>
    public static Color Random(IRand rng) => Color.Hsv(rng.RandomFloat(0, 1), 1, 1);

    /// <summary>The complementary colour, without transparency.</summary>
    public static Color Compliment(Color color)
    {
        // Rotating the hue by 180 degrees is the same as mirroring each channel between the smallest and the largest
        // one.
        float span = MathF.Max(color.R, MathF.Max(color.G, color.B)) + MathF.Min(color.R, MathF.Min(color.G, color.B));
        return new(span - color.R, span - color.G, span - color.B);
    }

    public static Color Alpha(this Color color, float alpha) => color.WithAlpha(alpha);

    public static Color Darken(this Color color, float amount) => (color * (1 - amount)).WithAlpha(color.A);

    public static Color Lighten(this Color color, float amount) =>
        (color + (Color.White - color) * amount).WithAlpha(color.A);

    /// <summary>Whether two colours are similar. Ignores their alpha.</summary>
    public static bool Compare(Color a, Color b, float threshold) =>
        MathF.Abs(a.R - b.R) < threshold && MathF.Abs(a.G - b.G) < threshold && MathF.Abs(a.B - b.B) < threshold;
}
