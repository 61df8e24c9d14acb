using System.Runtime.InteropServices;
using SkiaSharp;

namespace Tarsovin.Engine.Sdl;

/// <summary>The C library's heap, which the graphics driver allocates from.</summary>
public static unsafe class NativeHeap
{
    const int MapThreshold = -3;
    const int MostMaps = -4;
    const int MostArenas = -8;
    const int Megabyte = 1 << 20;
    const int UsualMapThreshold = 4 * Megabyte;
    const int LargestMapThreshold = 32 * Megabyte;
    const int UsualMostMaps = 65536;
    const int RoomKept = 256 * Megabyte;
    const int MegabytesReady = 12;
    const int LargePage = 2 * Megabyte;
    const int NotNeeded = 4;
    const int UseLargePages = 14;
    const int UseSmallPages = 15;

    static readonly List<(nint start, nint length)> inLargePages = [];

    /// <summary>
    /// Has threads share what others have freed, such as a decoded map. This only works while there are few of them.
    /// </summary>
    public static void ShareAmongThreads()
    {
        var tune = (delegate* unmanaged<int, int, int>)Find("mallopt");
        if (tune != null)
            tune(MostArenas, 2);
    }

    /// <summary>
    /// A software rasteriser frees its scene after every frame. Left alone, glibc hands back what is free at the heap's
    /// end each time, and fetching it again page by page can cost more than the drawing. So there is a block that stays,
    /// with room before it. Other C libraries are not touched.
    /// </summary>
    internal static void KeepFreedMemory()
    {
        var tune = (delegate* unmanaged<int, int, int>)Find("mallopt");
        if (tune == null)
            return;
        tune(MostMaps, 0);
        void* room = NativeMemory.Alloc(RoomKept);
        NativeMemory.Alloc(Megabyte);
        NativeMemory.Free(room);
        tune(MostMaps, UsualMostMaps);
        tune(MapThreshold, UsualMapThreshold);
    }

    /// <summary>Hands back what has been kept, for a time when nothing is drawn.</summary>
    internal static void GiveBackFreedMemory()
    {
        // Later on, a small block there would take up a large page by itself.
        var advise = (delegate* unmanaged<void*, nint, int, int>)Find("madvise");
        foreach (var (start, length) in inLargePages)
            advise((void*)start, length, UseSmallPages);
        inLargePages.Clear();

        var trim = (delegate* unmanaged<nint, int>)Find("malloc_trim");
        if (trim != null)
            trim(0);
    }

    /// <summary>
    /// Fetches some memory for the next frames while none is being drawn. Page by page, it could take longer than the drawing.
    /// </summary>
    internal static void HoldReady()
    {
        if (Find("malloc_trim") == 0)
            return;
        var rooms = new nint[MegabytesReady];
        foreach (ref nint room in rooms.AsSpan())
        {
            room = (nint)NativeMemory.Alloc(Megabyte);
            for (int at = 0; at < Megabyte; at += Environment.SystemPageSize)
                ((byte*)room)[at] = 0;
        }
        foreach (nint room in rooms)
            NativeMemory.Free((void*)room);
    }

    /// <summary>
    /// Room for a picture. Linux hands out a large one in large pages, since the many small ones can take longer to
    /// fetch than to fill.
    /// </summary>
    internal static SKBitmap BitmapOf(SKImageInfo layout)
    {
        var advise = (delegate* unmanaged<void*, nint, int, int>)Find("madvise");
        if (advise == null || !OperatingSystem.IsLinux() || layout.BytesSize < UsualMapThreshold)
            return new SKBitmap(layout);

        void* room = NativeMemory.AlignedAlloc((nuint)layout.BytesSize, LargePage);
        advise(room, layout.BytesSize, UseLargePages);
        var bitmap = new SKBitmap();
        bitmap.InstallPixels(layout, (nint)room, layout.RowBytes, (at, _) => NativeMemory.AlignedFree((void*)at));
        return bitmap;
    }

    /// <summary>
    /// Has the heap hand out large pages, as above, for about so many bytes that a library allocates by itself.
    /// </summary>
    internal static T InLargePages<T>(int bytes, Func<T> allocate)
    {
        var tune = (delegate* unmanaged<int, int, int>)Find("mallopt");
        var advise = (delegate* unmanaged<void*, nint, int, int>)Find("madvise");
        if (tune == null || advise == null)
            return allocate();

        // What has just been freed is the first to be handed out again.
        tune(MapThreshold, LargestMapThreshold);
        var room = (nint)NativeMemory.Alloc((nuint)bytes);
        nint start = (room + LargePage - 1) / LargePage * LargePage;
        nint length = Math.Max(room + bytes - start, 0);
        advise((void*)start, length, UseLargePages);
        inLargePages.Add((start, length));
        NativeMemory.Free((void*)room);
        var made = allocate();
        tune(MapThreshold, UsualMapThreshold);
        return made;
    }

    /// <summary>Hands the system the pages within some room that is still allocated. What they hold is lost.</summary>
    internal static void GiveBack(void* room, nint bytes)
    {
        var advise = (delegate* unmanaged<void*, nint, int, int>)Find("madvise");
        if (advise == null || !OperatingSystem.IsLinux())
            return;
        nint page = Environment.SystemPageSize;
        nint start = ((nint)room + page - 1) / page * page;
        nint end = ((nint)room + bytes) / page * page;
        if (start < end)
            advise((void*)start, end - start, NotNeeded);
    }

    static nint Find(string function) =>
        NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), function, out var address) ? address : 0;
}
