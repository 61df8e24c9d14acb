using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Tarsovin.Engine.Sdl;

/// <summary>
/// Tunes malloc, which the graphics driver and Skia allocate with. It does nothing except on Linux with glibc.
/// </summary>
static unsafe class NativeHeap
{
    // Runs before any other code of this assembly, because MaxArenas has no effect on threads that exist already.
    [ModuleInitializer]
    internal static void Tune()
    {
        // The numbers by which mallopt knows its settings.
        const int TrimThreshold = -1;
        const int MmapThreshold = -3;
        const int MaxArenas = -8;
        var tune = (delegate* unmanaged<int, int, int>)Find("mallopt");
        if (tune == null)
            return;

        // Let malloc keep up to 64 MB of freed memory. A software rasteriser allocates and frees its working
        // memory in every frame, and to get the pages from the system each time can take longer than the drawing.
        tune(TrimThreshold, 64 << 20);
        // Blocks of more than 1 MB go back to the system as soon as they are freed.
        tune(MmapThreshold, 1 << 20);

        // Limit the number of arenas. By default nearly every thread has its own, and memory freed in one cannot be
        // reused by the others.
        tune(MaxArenas, 2);
    }

    /// <summary>
    /// Returns freed memory, which malloc keeps, to the system. Call it while nothing is being drawn.
    /// </summary>
    public static void Trim()
    {
        var trim = (delegate* unmanaged<nint, int>)Find("malloc_trim");
        if (trim != null)
            trim(0);
    }

    static nint Find(string function) =>
        OperatingSystem.IsLinux()
        && NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), function, out var address)
            ? address
            : 0;
}
