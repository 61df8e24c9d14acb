using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Tarsovin.Engine.Sdl;

/// <summary>
/// Keeps the game running when the X server reports an error. By default Xlib ends the program, even if the cause is
/// harmless: another program that asked for the clipboard and closed its window before the reply.
/// </summary>
static unsafe class XServerErrors
{
    public static void HandleAll()
    {
        if (
            NativeLibrary.TryLoad("libX11.so.6", out nint xlib)
            && NativeLibrary.TryGetExport(xlib, "XSetErrorHandler", out nint setHandler)
        )
            ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<nint, nint, int>, nint>)setHandler)(&Log);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int Log(nint display, nint error)
    {
        EngineLog.Info("The X server reported an error.");
        return 0;
    }
}
