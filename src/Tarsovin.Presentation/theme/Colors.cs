namespace vantor.engine;

/// <summary>The named colours, and what can be done with a colour.</summary>
public static partial class Colors
{
    /// <summary>
    /// Reads a colour's name, "#rgb" and its longer forms, or "rgb(r, g, b)" with channels from 0 to 1.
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

    /// <summary>Any hue, at full strength.</summary>
    public static Color Random(IRand rng) => Color.Hsv(rng.RandomFloat(0, 1), 1, 1);

    /// <summary>The opposite hue, opaque.</summary>
    public static Color Compliment(Color color)
    {
        // Half a turn of the hue mirrors each channel between the strongest and the weakest.
        float span = MathF.Max(color.R, MathF.Max(color.G, color.B)) + MathF.Min(color.R, MathF.Min(color.G, color.B));
        return new(span - color.R, span - color.G, span - color.B);
    }

    public static Color Alpha(this Color color, float alpha) => color.WithAlpha(alpha);

    public static Color Darken(this Color color, float amount) => (color * (1 - amount)).WithAlpha(color.A);

    public static Color Lighten(this Color color, float amount) =>
        (color + (Color.White - color) * amount).WithAlpha(color.A);

    /// <summary>Whether two colours are alike, leaving their alphas aside.</summary>
    public static bool Compare(Color a, Color b, float threshold) =>
        MathF.Abs(a.R - b.R) < threshold && MathF.Abs(a.G - b.G) < threshold && MathF.Abs(a.B - b.B) < threshold;
}
