using SkiaSharp;

namespace com.vantorstudios.foundation;

public static partial class Utils
{
    static Picture[]? _whiteTriangles;

    public static Picture emptyWhiteTexture => field ??= Paint(1, 1, (_, _) => SKColors.White);

    /// <summary>A white triangle on a transparent background, which points up or down.</summary>
    public static Picture CreatePyramidTexture(int width, int height, bool up) =>
        Paint(
            width,
            height,
            (x, y) =>
            {
                int fromBase = up ? y : height - 1 - y;
                return fromBase < 2 * x && fromBase < height - 2 * (x - width * 0.5) ? SKColors.White : SKColors.Empty;
            }
        );

    /// <summary>Returns a scaled-down copy, or the picture itself if the scale is above 1.</summary>
    public static Picture DownscaleTex2DByScale(Picture tex, float scale)
    {
        if (scale > 1)
            return tex;
        var info = new SKImageInfo(
            Math.Max(1, (int)(tex.Width * scale)),
            Math.Max(1, (int)(tex.Height * scale)),
            SKColorType.Rgba8888
        );
        using var surface = SKSurface.Create(info);
        surface.Canvas.DrawImage(
            tex.ImageAt(tex.Width, tex.Height),
            info.Rect,
            new SKSamplingOptions(SKFilterMode.Linear)
        );
        return Picture.FromImage(surface.Snapshot());
    }

    public static Picture DownscaleTex2DWithLimit(Picture tex, int maxAxis)
    {
        int longer = Math.Max(tex.Width, tex.Height);
        return longer < maxAxis ? tex : DownscaleTex2DByScale(tex, (float)maxAxis / longer);
    }

    public static void ImGUIProgressBar(
        Vector2 position,
        float current,
        float change = 0,
        float min = 0,
        float max = 1
    ) => ImGUIProgressBar(position, current, Color.Blue, Color.Grey, change, min, max);

    /// <summary>
    /// Draws a debug bar at a world position, during an <see cref="ImmediateGui"/> pass. The bar gets shorter as the
    /// value increases.
    /// </summary>
    public static void ImGUIProgressBar(
        Vector2 position,
        float current,
        Color fill,
        Color background,
        float change = 0,
        float min = 0,
        float max = 1
    )
    {
        if (Camera.Main is not { } camera)
            return;
        _whiteTriangles ??= [CreatePyramidTexture(64, 64, up: true), CreatePyramidTexture(64, 64, up: false)];

        float zoom = 500 / camera.OrthographicSize;
        var bar = Rect.Around(
            ScreenToGUIPoint(camera.WorldToScreen(position.ToVector3())),
            new Vector2(40, 7.5f) * zoom
        );
        if (change != 0)
            ImmediateGui.DrawPicture(
                new Rect(bar.X - bar.Height - 4, bar.Y, bar.Height, bar.Height),
                _whiteTriangles[change > 0 ? 0 : 1]
            );

        var inside = bar.Inflated(-1);
        float emptied = Remap(min, max, 0, inside.Width, Maths.Clamp(current, min, max));
        ImmediateGui.DrawBox(bar, Color.Black, cornerRadius: 2);
        ImmediateGui.DrawBox(inside, background, cornerRadius: 2);
        ImmediateGui.DrawBox(inside with { Width = inside.Width - emptied }, fill, cornerRadius: 2);
    }

    // pixelAt counts rows from the bottom.
    static Picture Paint(int width, int height, Func<int, int, SKColor> pixelAt)
    {
        using var bitmap = new SKBitmap(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
        for (int y = 0; y < height; y++)
        for (int x = 0; x < width; x++)
            bitmap.SetPixel(x, height - 1 - y, pixelAt(x, y));
        return Picture.FromImage(SKImage.FromBitmap(bitmap));
    }
}
