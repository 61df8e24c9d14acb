using System.Runtime.InteropServices;

namespace Tarsovin.Engine.Sdl;

/// <summary>The C library's heap, which the graphics driver allocates from.</summary>
static unsafe class NativeHeap
{
    const int TrimThreshold = -1;
    const int MapThreshold = -3;
    const int MostArenas = -8;
    const int Megabyte = 1 << 20;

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

    static nint Find(string function) =>
        NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), function, out var address) ? address : 0;
}
