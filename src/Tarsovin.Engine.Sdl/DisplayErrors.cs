using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Tarsovin.Engine.Sdl;

/// <summary>
/// Keeps the game alive when an X server refuses a request. Xlib would end the program, for instance because another
/// one has asked for the clipboard and closed its window before the answer.
/// </summary>
static unsafe class DisplayErrors
{
    public static void Survive()
    {
        if (
            NativeLibrary.TryLoad("libX11.so.6", out nint xlib)
            && NativeLibrary.TryGetExport(xlib, "XSetErrorHandler", out nint setHandler)
        )
            ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<nint, nint, int>, nint>)setHandler)(&GoOn);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int GoOn(nint display, nint error)
    {
        EngineLog.Info("The display refused a request.");
        return 0;
    }
}
