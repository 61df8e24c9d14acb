using SkiaSharp;

namespace Tarsovin.Engine;

/// <summary>
/// The pixels of a drawing at one size. Small ones are kept within bounds: the ones that have not been shown for longest
/// go, and are drawn again if need be.
/// </summary>
sealed class Raster
{
    const int PixelsOfALargeOne = 512 * 512;

    static readonly List<Raster> kept = [];

    readonly SKImage image;
    readonly Action whenDropped;
    int shownAt;

    Raster(SKImage image, Action whenDropped) => (this.image, this.whenDropped) = (image, whenDropped);

    /// <summary>Copies an image to the graphics card, while a window is open.</summary>
    public static Func<SKImage, SKImage?>? CopyToCard { get; set; }

    static int MostSmallPixels => Display.Width * Display.Height;

    int Pixels => image.Width * image.Height;
    bool IsLarge => Pixels >= PixelsOfALargeOne;

    public static Raster Keep(SKImage image, Action whenDropped)
    {
        DropLongUnseen();
        var raster = new Raster(image, whenDropped);
        kept.Add(raster);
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
        Drop(kept.FindAll(raster => raster.IsLarge && raster.shownAt < sinceFrame));

    /// <summary>The image, which is about to be drawn.</summary>
    public SKImage Show()
    {
        shownAt = Time.FrameCount;
        return image;
    }

    // Down to half, so that it is seldom done. A large screen may show more than that at once.
    static void DropLongUnseen()
    {
        var small = kept.FindAll(raster => !raster.IsLarge);
        int left = small.Sum(raster => raster.Pixels);
        if (left > MostSmallPixels)
            Drop(
                small
                    .Where(raster => raster.shownAt < Time.FrameCount)
                    .OrderBy(raster => raster.shownAt)
                    .TakeWhile(raster => (left -= raster.Pixels) >= MostSmallPixels / 2)
                    .ToList()
            );
    }

    static void Drop(List<Raster> unwanted)
    {
        foreach (var raster in unwanted)
        {
            raster.whenDropped();
            raster.image.Dispose();
        }
        kept.RemoveAll(unwanted.ToHashSet().Contains);
    }
}
