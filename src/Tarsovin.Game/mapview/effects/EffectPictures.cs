/*
 * Draws the textures of the map's effects in code, with Skia. Each property draws its picture when
 * it is first read and keeps it, so that the sprites and emitters using it share one. The blast,
 * the billow and the star are drawn round an origin moved to the centre, the streak from the
 * corner. Spikes makes the jagged outlines of the star and the blast.
 */
using SkiaSharp;

namespace vantor.game;

/// <summary>Pictures of fire and smoke. All but the blast are white or grey, and coloured when drawn.</summary>
static class EffectPictures
{
    /// <summary>
    /// The drawings use fixed coordinates that fit this size, such as the streak's head at x 95, so
    /// they must be changed along with it.
    /// </summary>
    const int Side = 96;

    /// <summary>A lumpy cloud, lit from the north-west.</summary>
    public static Picture Billow => field ??= Picture.Drawn(Side, Side, DrawBillow);

    /// <summary>A spiky flash.</summary>
    public static Picture Star => field ??= Picture.Drawn(Side, Side, DrawStar);

    /// <summary>Tongues of flame round a white-hot heart.</summary>
    public static Picture Blast => field ??= Picture.Drawn(2 * Side, 2 * Side, DrawBlast);

    /// <summary>A flying ember with its head to the right.</summary>
    public static Picture Streak => field ??= Picture.Drawn(Side, Side / 8, DrawStreak);

    static void DrawBlast(SKCanvas canvas)
    {
        (string color, float reach, int tongues)[] layers =
        [
            ("#A8280F", 92, 13),
            ("#F26A14", 76, 11),
            ("#FFC233", 54, 9),
            ("#FFFBE0", 31, 7),
        ];
        canvas.Translate(Side, Side);
        // The layers go from the widest to the narrowest, because each covers the middle of the
        // one before.
        foreach (var (color, reach, tongues) in layers)
        {
            // Even corners are tips, at 0.68 to 1 times the reach, and odd corners are notches at
            // 0.52. In the outer layer, corner 0 reaches 62.6 and corner 2 about 80.8.
            float ReachOf(int corner) =>
                reach * (corner % 2 == 0 ? 0.68f + 0.32f * Maths.Repeat(corner * 0.309f, 1) : 0.52f);
            using var flames = Spikes([.. Enumerable.Range(0, 2 * tongues).Select(ReachOf)]);
            // Rotations add up, so the layers are turned by 17, 34, 51 and 68 degrees and their
            // tongues don't line up.
            canvas.RotateDegrees(17);
            canvas.Fill(flames, Color.Hex(color), blur: 0.035f * reach);
        }
    }

    static void DrawStreak(SKCanvas canvas)
    {
        using var streak = Shapes.Polygon([new(0, 6), new(86, 1), new(95, 6), new(86, 11)]);
        canvas.Fill(streak, Color.White);
    }

    static void DrawBillow(SKCanvas canvas)
    {
        const int Lumps = 7;
        canvas.Translate(Side / 2, Side / 2);
        using var light = SKShader.CreateLinearGradient(
            new(-24, -24),
            new(34, 34),
            [SKColors.White, new SKColor(168, 160, 160)],
            SKShaderTileMode.Clamp
        );
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 1.6f);
        // The circles share one gradient that is fixed to the canvas, so the cloud is shaded as a
        // whole and not lump by lump.
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Shader = light,
            MaskFilter = blur,
        };
        canvas.DrawCircle(0, 0, 28, paint);
        for (int lump = 0; lump < Lumps; lump++)
        {
            var at = new Vector2(24, 0).Rotated(lump * 360f / Lumps);
            // The radii run 13, 18, 15.5 and then repeat. The largest lump reaches 24 + 18 = 42
            // from the centre, which leaves room for the blur within the half side of 48.
            canvas.DrawCircle(at.X, at.Y, 13 + 2.5f * (lump * 2 % 3), paint);
        }
    }

    static void DrawStar(SKCanvas canvas)
    {
        // Tips and notches alternate, which makes 7 uneven spikes. The longest, 45, stays within
        // the half side of 48.
        using var star = Spikes([45, 15, 32, 14, 44, 16, 28, 14, 42, 15, 34, 16, 38, 14]);
        canvas.Translate(Side / 2, Side / 2);
        canvas.Fill(star, Color.White);
    }

    /// <summary>
    /// Spaces the corners evenly round the origin, each at its own distance. With 14 reaches they
    /// are about 25.7 degrees apart.
    /// </summary>
    static SKPath Spikes(float[] reaches) =>
        Shapes.Polygon(
            reaches
                .Select((reach, corner) => new Vector2(reach, 0).Rotated(corner * 360f / reaches.Length))
                .Select(point => new SKPoint(point.X, point.Y))
        );
}
