using SkiaSharp;

namespace Tarsovin.Engine;

/// <summary>White shapes to tint, for sprites and particles.</summary>
public static class BasicPictures
{
    const int Side = 64;

    /// <summary>
    /// A bitmap and not a drawing, because a drawing would be rasterised again at the size of the screen for a
    /// full-screen tint.
    /// </summary>
    public static Picture Square { get; } = Picture.FromImage(Plain());
    public static Picture Disc { get; } = Round((0, 1), (0.95f, 1), (1, 0));
    public static Picture SoftDot { get; } = Round((0, 1), (0.35f, 0.8f), (0.7f, 0.25f), (1, 0));

    /// <summary>A bright rim that glows inwards.</summary>
    public static Picture Ring { get; } = Round((0.55f, 0), (0.88f, 0.3f), (0.92f, 1), (0.97f, 1), (1, 0));

    static SKImage Plain()
    {
        using var surface = SKSurface.Create(new SKImageInfo(Side, Side, SKColorType.Rgba8888));
        surface.Canvas.Clear(SKColors.White);
        return surface.Snapshot();
    }

    static Picture Round(params (float radius, float alpha)[] stops) =>
        Picture.Drawn(
            Side,
            Side,
            canvas =>
            {
                using var paint = new SKPaint();
                paint.Shader = SKShader.CreateRadialGradient(
                    new(Side / 2, Side / 2),
                    Side / 2,
                    Array.ConvertAll(stops, stop => Color.White.WithAlpha(stop.alpha).ToSkia()),
                    Array.ConvertAll(stops, stop => stop.radius),
                    SKShaderTileMode.Clamp
                );
                canvas.DrawPaint(paint);
            }
        );
}
