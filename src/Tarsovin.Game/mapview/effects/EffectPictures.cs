using SkiaSharp;

namespace vantor.game;

/// <summary>The shapes of fire and smoke, in white, to be tinted.</summary>
static class EffectPictures
{
    const int Side = 96;

    /// <summary>A lumpy cloud, lit from the north-west.</summary>
    public static Picture Billow => field ??= Picture.Drawn(Side, Side, DrawBillow);

    /// <summary>A spiky flash.</summary>
    public static Picture Star => field ??= Picture.Drawn(Side, Side, DrawStar);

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
            canvas.DrawCircle(at.X, at.Y, 13 + 2.5f * (lump * 2 % 3), paint);
        }
    }

    static void DrawStar(SKCanvas canvas)
    {
        float[] reaches = [45, 15, 32, 14, 44, 16, 28, 14, 42, 15, 34, 16, 38, 14];
        canvas.Translate(Side / 2, Side / 2);
        using var outline = new SKPathBuilder();
        outline.AddPoly([
            .. reaches
                .Select((reach, corner) => new Vector2(reach, 0).Rotated(corner * 360f / reaches.Length))
                .Select(point => new SKPoint(point.X, point.Y)),
        ]);
        using var star = outline.Detach();
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
        canvas.DrawPath(star, paint);
    }
}
