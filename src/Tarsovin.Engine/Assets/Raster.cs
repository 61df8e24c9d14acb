using SkiaSharp;

namespace Tarsovin.Engine;

/// <summary>
/// The pixels of a drawing at one size. They are kept up to a bound: the ones that have not been shown for longest go,
/// and are drawn again if need be.
/// </summary>
sealed class Raster
{
    const int MostScreenfuls = 4;

    static readonly List<Raster> kept = [];

    readonly SKImage image;
    readonly Action whenDropped;
    int shownAt;

    Raster(SKImage image, Action whenDropped) => (this.image, this.whenDropped) = (image, whenDropped);

    static int MostPixels => MostScreenfuls * Display.Width * Display.Height;

    int Pixels => image.Width * image.Height;

    public static Raster Keep(SKImage image, Action whenDropped)
    {
        DropLongUnseen();
        var raster = new Raster(image, whenDropped);
        kept.Add(raster);
        return raster;
    }

    /// <summary>The image, which is about to be drawn.</summary>
    public SKImage Show()
    {
        shownAt = Time.FrameCount;
        return image;
    }

    // Down to half, so that it is seldom done. A large screen may show more than that at once.
    static void DropLongUnseen()
    {
        int left = kept.Sum(raster => raster.Pixels);
        if (left <= MostPixels)
            return;
        var unwanted = kept.Where(raster => raster.shownAt < Time.FrameCount)
            .OrderBy(raster => raster.shownAt)
            .TakeWhile(raster => (left -= raster.Pixels) >= MostPixels / 2)
            .ToHashSet();
        foreach (var raster in unwanted)
        {
            raster.whenDropped();
            raster.image.Dispose();
        }
        kept.RemoveAll(unwanted.Contains);
    }
}
