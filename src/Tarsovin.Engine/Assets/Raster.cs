using SkiaSharp;

namespace Tarsovin.Engine;

/// <summary>
/// The pixels of a drawing at one size. All of them together are kept within bounds: the ones that have not been shown
/// for longest go, and are drawn again if need be.
/// </summary>
sealed class Raster
{
    const int PixelsOfALargeOne = 512 * 512;
    const long MostPixels = 7 << 20;

    static readonly List<Raster> kept = [];
    static long pixels;

    readonly SKImage image;
    readonly Action whenDropped;
    int shownAt;

    Raster(SKImage image, Action whenDropped) => (this.image, this.whenDropped) = (image, whenDropped);

    /// <summary>Copies an image to the graphics card, while a window is open.</summary>
    public static Func<SKImage, SKImage?>? CopyToCard { get; set; }

    int Pixels => image.Width * image.Height;

    public static Raster Keep(SKImage image, Action whenDropped)
    {
        var raster = new Raster(image, whenDropped);
        if (pixels + raster.Pixels > MostPixels)
            MakeRoom();
        kept.Add(raster);
        pixels += raster.Pixels;
        return raster;
    }

    public static SKImage MoveToCard(SKImage image)
    {
        if (CopyToCard?.Invoke(image) is not { } moved)
            return image;
        image.Dispose();
        return moved;
    }

    /// <summary>Drops the large ones that no frame has shown since this one.</summary>
    public static void DropLarge(int sinceFrame) =>
        Drop(kept.FindAll(raster => raster.Pixels >= PixelsOfALargeOne && raster.shownAt < sinceFrame));

    /// <summary>The image, which is about to be drawn.</summary>
    public SKImage Show()
    {
        shownAt = Time.FrameCount;
        return image;
    }

    // Down to half, so that it is seldom done.
    static void MakeRoom()
    {
        long left = pixels;
        Drop(
            kept.OrderBy(raster => raster.shownAt)
                .TakeWhile(raster => (left -= raster.Pixels) >= MostPixels / 2)
                .ToList()
        );
    }

    static void Drop(List<Raster> unwanted)
    {
        foreach (var raster in unwanted)
        {
            pixels -= raster.Pixels;
            raster.whenDropped();
            raster.image.Dispose();
        }
        kept.RemoveAll(unwanted.ToHashSet().Contains);
    }
}
