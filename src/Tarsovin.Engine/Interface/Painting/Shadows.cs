using SkiaSharp;

namespace Tarsovin.Engine;

/// <summary>
/// Draws the soft shadow under a box as a nine-slice. The blurred pictures are cached. Boxes with the same corner
/// radius share one, but narrow boxes only if they are equally wide, and low ones only if they are equally high.
/// </summary>
static class Shadows
{
    const int Reach = 24;
    const float Blur = 7;
    const float Drop = 4;
    const int MaxCached = 128;

    static readonly Dictionary<(int Width, int Height, int Radius), SKImage> Cache = [];

    public static void Draw(SKCanvas canvas, SKRect box, float cornerRadius, SKPaint paint)
    {
        int radius = (int)cornerRadius;
        int unstretched = 2 * (radius + Reach);
        var image = Get((int)MathF.Min(box.Width, unstretched), (int)MathF.Min(box.Height, unstretched), radius);
        box.Inflate(Reach, Reach);
        float left = image.Width / 2 - 1;
        float top = image.Height / 2 - 1;
        ReadOnlySpan<float> fromX = [0, left, left + 2, image.Width];
        ReadOnlySpan<float> fromY = [0, top, top + 2, image.Height];
        ReadOnlySpan<float> toX = [box.Left, box.Left + left, box.Right - (image.Width - left - 2), box.Right];
        ReadOnlySpan<float> toY = [box.Top, box.Top + top, box.Bottom - (image.Height - top - 2), box.Bottom];
        for (int y = 0; y < 3; y++)
        for (int x = 0; x < 3; x++)
            if (x != 1 || y != 1) // The middle is under the box, and empty.
                canvas.DrawImage(
                    image,
                    new SKRect(fromX[x], fromY[y], fromX[x + 1], fromY[y + 1]),
                    new SKRect(toX[x], toY[y], toX[x + 1], toY[y + 1]),
                    Painter.Smooth,
                    paint
                );
    }

    static SKImage Get(int width, int height, int radius)
    {
        if (Cache.TryGetValue((width, height, radius), out var image))
            return image;
        if (Cache.Count >= MaxCached)
        {
            foreach (var old in Cache.Values)
                old.Dispose();
            Cache.Clear();
        }
        using var surface = SKSurface.Create(new SKImageInfo(width + 2 * Reach, height + 2 * Reach));
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, Blur);
        using var shade = new SKPaint { Color = SKColors.Black, MaskFilter = blur };
        surface.Canvas.Clear();
        surface.Canvas.DrawRoundRect(Reach, Reach + Drop, width, height, radius, radius, shade);

        // Erase the part under the box, so that the shadow is not visible through a translucent one.
        using var eraser = new SKPaint { BlendMode = SKBlendMode.Clear, IsAntialias = true };
        surface.Canvas.DrawRoundRect(Reach + 1, Reach + 1, width - 2, height - 2, radius, radius, eraser);
        return Cache[(width, height, radius)] = surface.Snapshot();
    }
}
