/*
 * Draws the desk with Skia in two layers: Draw fills the canvas with a gradient, then strokes the
 * rings that Contour builds around each summit in Hills. Nothing is random, so each drawing looks
 * the same.
 */
using SkiaSharp;

namespace vantor.ui;

/// <summary>A picture of a dark desk in lamplight, with the contour lines of some hills.</summary>
public static class DeskPicture
{
    /// <summary>
    /// Static fields are set in the order of the text, so Draw may only run once Hills is set too.
    /// </summary>
    public static readonly Picture Shared = Picture.Drawn(1920, 1080, Draw);

    static readonly (Vector2 Summit, int Contours, float Phase)[] Hills =
    [
        (new(1660, 190), 13, 0.4f),
        (new(170, 980), 11, 2.3f),
    ];

    static void Draw(SKCanvas canvas)
    {
        // Dark is reached 715 pixels from the lamp (0.55 * 1300). The farthest corner is about
        // 1270 away, just short of pure Desk.
        using var lamp = SKShader.CreateRadialGradient(
            new(860, 380),
            1300,
            [Theme.Raised.ToSkia(), Theme.Dark.ToSkia(), Theme.Desk.ToSkia()],
            [0, 0.55f, 1],
            SKShaderTileMode.Clamp
        );
        using var light = new SKPaint { Shader = lamp, IsDither = true };
        canvas.DrawPaint(light);

        using var pen = new SKPaint { IsStroke = true, IsAntialias = true };
        foreach (var (summit, contours, phase) in Hills)
            for (int level = 1; level <= contours; level++)
            {
                pen.StrokeWidth = level % 4 == 0 ? 2.5f : 1.25f;
                // Fades outwards: with 13 contours, from about 0.103 to 0.015. The added 2 keeps
                // the last ring above 0.
                pen.Color = Theme.Gold.WithAlpha(0.11f * (1 - level / (contours + 2f))).ToSkia();
                using var contour = Contour(summit, level, phase);
                canvas.DrawPath(contour, pen);
            }
    }

    static SKPath Contour(Vector2 summit, int level, float phase)
    {
        const int Points = 180;
        using var path = new SKPathBuilder();
        path.AddPoly(
            Enumerable
                .Range(0, Points)
                .Select(i =>
                {
                    float angle = i * MathF.Tau / Points;
                    // Whole multiples of the angle make the ring meet itself smoothly. The sum
                    // stays within 0.285, so reach is positive.
                    float wobble =
                        0.16f * MathF.Sin(2 * angle + phase + level * 0.06f)
                        + 0.09f * MathF.Sin(3 * angle + 2 * phase - level * 0.1f)
                        + 0.035f * MathF.Sin(7 * angle + level * 0.25f);
                    float reach = level * 50 * (1 + wobble);
                    return new SKPoint(
                        summit.X + 1.25f * reach * MathF.Cos(angle),
                        summit.Y + reach * MathF.Sin(angle)
                    );
                })
                .ToArray()
        );
        // The caller owns the path and must dispose of it.
        return path.Detach();
    }
}
