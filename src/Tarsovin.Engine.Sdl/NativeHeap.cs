using System.Runtime.InteropServices;
using SkiaSharp;

namespace Tarsovin.Engine.Sdl;

/// <summary>The C library's heap, which the graphics driver allocates from.</summary>
static unsafe class NativeHeap
{
    const int TrimThreshold = -1;
    const int MapThreshold = -3;
    const int MostArenas = -8;
    const int Megabyte = 1 << 20;
    const int LargePage = 2 * Megabyte;
    const int UseLargePages = 14;

    /// <summary>
    /// A software rasteriser frees its scene after every frame. Left alone, glibc hands that memory back to the system
    /// each time, and fetching it again page by page can cost more than the drawing. Other C libraries are not touched.
    /// </summary>
    public static void KeepFreedMemory()
    {
        var tune = (delegate* unmanaged<int, int, int>)Find("mallopt");
        if (tune == null)
            return;
        tune(TrimThreshold, 64 * Megabyte);
        tune(MapThreshold, 4 * Megabyte);

        // Else what one thread has freed, such as a decoded map, stays out of reach of the others.
        tune(MostArenas, 2);
    }

    /// <summary>Hands back what has been kept, for a time when nothing is drawn.</summary>
    public static void GiveBackFreedMemory()
    {
        var trim = (delegate* unmanaged<nint, int>)Find("malloc_trim");
        if (trim != null)
            trim(0);
    }

    /// <summary>
    /// Room for a picture. Linux hands out a large one in large pages, since the many small ones can take longer to
    /// fetch than to fill.
    /// </summary>
    public static SKBitmap BitmapOf(SKImageInfo layout)
    {
        var advise = (delegate* unmanaged<void*, nint, int, int>)Find("madvise");
        if (advise == null || !OperatingSystem.IsLinux() || layout.BytesSize < LargePage)
            return new SKBitmap(layout);

        void* room = NativeMemory.AlignedAlloc((nuint)layout.BytesSize, LargePage);
        advise(room, layout.BytesSize, UseLargePages);
        var bitmap = new SKBitmap();
        bitmap.InstallPixels(layout, (nint)room, layout.RowBytes, (at, _) => NativeMemory.AlignedFree((void*)at));
        return bitmap;
    }

    static nint Find(string function) =>
        NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), function, out var address) ? address : 0;
}
