using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Tarsovin.Engine.Sdl;

/// <summary>The C library's heap, which the graphics driver and Skia allocate from. Only Linux's is tuned.</summary>
static unsafe class NativeHeap
{
    const int LargePage = 2 << 20;

    // At once, as threads keep the heap that they begin with.
    [ModuleInitializer]
    internal static void Tune()
    {
        const int TrimThreshold = -1;
        const int MapThreshold = -3;
        const int MostHeaps = -8;
        var tune = (delegate* unmanaged<int, int, int>)Find("mallopt");
        if (tune == null)
            return;

        // A software rasteriser frees its scene after every frame. To hand that memory back each time, and fetch it again
        // page by page, can take longer than the drawing.
        tune(TrimThreshold, 256 << 20);
        tune(MapThreshold, 4 << 20);

        // With a heap for nearly every thread, what one has freed is of no use to the others.
        tune(MostHeaps, 2);
    }

    /// <summary>Hands back what has been kept, for a time when nothing is drawn.</summary>
    public static void GiveBackFreedMemory()
    {
        var trim = (delegate* unmanaged<nint, int>)Find("malloc_trim");
        if (trim != null)
            trim(0);
    }

    /// <summary>
    /// Room for a picture. A map's ground is decoded sooner into a few large pages than into thousands of small ones.
    /// </summary>
    public static SKBitmap BitmapOf(SKImageInfo layout)
    {
        const int UseLargePages = 14;
        var advise = (delegate* unmanaged<void*, nint, int, int>)Find("madvise");
        if (advise == null || layout.BytesSize < 2 * LargePage)
            return new SKBitmap(layout);

        void* room = NativeMemory.AlignedAlloc((nuint)layout.BytesSize, LargePage);
        advise(room, layout.BytesSize, UseLargePages);
        var bitmap = new SKBitmap();
        bitmap.InstallPixels(layout, (nint)room, layout.RowBytes, (at, _) => NativeMemory.AlignedFree((void*)at));
        return bitmap;
    }

    static nint Find(string function) =>
        OperatingSystem.IsLinux()
        && NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), function, out var address)
            ? address
            : 0;
}
