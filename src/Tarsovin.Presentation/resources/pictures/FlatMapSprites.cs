/*
 * Matches a path against the numbered names of each kind and returns a picture that is drawn from
 * the number alone, so a variant looks the same each time. Unknown paths give null, which lets
 * `Artwork` try its next source.
 */
using SkiaSharp;

namespace vantor.engine;

/// <summary>Draws the fields and clouds of the flat map. Each has several numbered variants.</summary>
static class FlatMapSprites
{
    const int FieldSide = 64;

    /// <summary>
    /// Numbers run from 1 to `variations` and are appended without padding, so the clouds are
    /// "clouds/cloud_quart_01" to "clouds/cloud_quart_07".
    /// </summary>
    static readonly (string prefix, int variations, Func<int, Picture> paint)[] kinds =
    [
        ("field_basic_", 5, number => Field("#C2A86A", number)),
        ("field_standard_", 5, number => Field("#A3B058", number)),
        ("field_advanced_", 5, number => Field("#62A043", number)),
        ("clouds/cloud_quart_0", 7, Cloud),
    ];

    public static Picture? Find(string path)
    {
        foreach (var (prefix, variations, paint) in kinds)
            for (int number = 1; number <= variations; number++)
                if (path.Equals(prefix + number, StringComparison.OrdinalIgnoreCase))
                    return paint(number);
        return null;
    }

    static Picture Field(string crop, int variation) =>
        Picture.Drawn(
            FieldSide,
            FieldSide,
            canvas =>
            {
                // Higher variants are more golden, from 7% for variant 1 to 35% for variant 5.
                var color = Color.Lerp(Inks.Of(crop), Inks.Of("gold"), 0.07f * variation);
                using var plot = Shapes.Box(new SKRect(2, 2, FieldSide - 2, FieldSide - 2), 3);
                canvas.Fill(plot, color);
                // Odd variants get vertical furrows and even ones horizontal. The square plot
                // would look the same turned.
                canvas.RotateDegrees(90 * variation, FieldSide / 2f, FieldSide / 2f);
                // Variant 1 has a furrow every 6 units, 9 in all; variant 5 has one every 10, so
                // 5.
                for (int y = 7; y < FieldSide - 7; y += 5 + variation)
                {
                    using var furrow = Shapes.Box(SKRect.Create(6, y, FieldSide - 12, 2), 1);
                    canvas.Fill(furrow, Color.Lerp(color, Inks.Of("brown"), 0.22f));
                }
            }
        );

    static Picture Cloud(int variation) =>
        Picture.Drawn(
            96,
            64,
            canvas =>
            {
                for (int puff = 0; puff < 14; puff++)
                {
                    // The angle from one puff to the next differs between the variants, so that each has another shape.
                    var (sin, cos) = MathF.SinCos(puff * 2.4f + variation * puff * 0.37f);
                    // The square root spreads the puffs evenly over the oval instead of crowding
                    // its centre. Outer puffs are smaller, which keeps them inside the 96 by 64
                    // picture.
                    float spread = MathF.Sqrt(puff / 14f);
                    canvas.Glow(48 + 32 * spread * cos, 32 + 15 * spread * sin, 21 - 9 * spread, Color.White);
                }
            }
        );
}
