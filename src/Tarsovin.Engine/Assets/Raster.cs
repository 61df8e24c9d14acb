using SkiaSharp;

namespace Tarsovin.Engine;

/// <summary>
/// A drawing that has been rasterised at one size, or a reduced copy of a picture file. All rasters are in a cache of
/// limited size. It evicts those that have not been drawn for longest. Their <see cref="Picture"/> creates them again
/// when it is next drawn at that size.
/// </summary>
sealed class Raster
{
    const int CacheSizeInScreens = 4;

    static readonly List<Raster> cache = [];

    readonly SKImage image;
    readonly Action onEvicted;
    int lastDrawnFrame;

    Raster(SKImage image, Action onEvicted) => (this.image, this.onEvicted) = (image, onEvicted);

    static int MaxPixels => CacheSizeInScreens * Display.Width * Display.Height;

    int Pixels => image.Width * image.Height;

    public static Raster AddToCache(SKImage image, Action onEvicted)
    {
        EvictUnused();
        var raster = new Raster(image, onEvicted);
        cache.Add(raster);
        return raster;
    }

    /// <summary>Returns the image for drawing it in this frame.</summary>
    public SKImage Use()
    {
        lastDrawnFrame = Time.FrameCount;
        return image;
    }

    // If the limit is exceeded, evicts down to half of it, so that this is seldom necessary. It never evicts what is
    // drawn in this frame, even if that alone exceeds the limit.
    static void EvictUnused()
    {
        int pixelsLeft = cache.Sum(raster => raster.Pixels);
        if (pixelsLeft <= MaxPixels)
            return;
        var evicted = cache
            .Where(raster => raster.lastDrawnFrame < Time.FrameCount)
            .OrderBy(raster => raster.lastDrawnFrame)
            .TakeWhile(raster => (pixelsLeft -= raster.Pixels) >= MaxPixels / 2)
            .ToHashSet();
        foreach (var raster in evicted)
        {
            raster.onEvicted();
            raster.image.Dispose();
        }
        cache.RemoveAll(evicted.Contains);
    }
}
