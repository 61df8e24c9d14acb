using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Tarsovin.Engine.Sdl;

/// <summary>Handles errors of the X server. By default, Xlib ends the program after each of them.</summary>
static unsafe class XServerErrors
{
    static Action? onDisconnected;

    /// <summary>
    /// Keeps the game running after a failed request. The cause may be harmless, such as another program that asked for
    /// the clipboard and closed its window before the reply.
    /// </summary>
    public static void Ignore()
    {
        if (Find("XSetErrorHandler") is var setHandler and not 0)
            ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<nint, nint, int>, nint>)setHandler)(&LogError);
    }

    /// <summary>
    /// Calls a function when the connection to the X server is lost, for example because the user has logged out. The
    /// process ends when the function returns.
    /// </summary>
    public static void WatchConnection(Action onDisconnected)
    {
        XServerErrors.onDisconnected = onDisconnected;
        if (Find("XSetIOErrorHandler") is var setHandler and not 0)
            ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<nint, int>, nint>)setHandler)(&Disconnect);
    }

    static nint Find(string function) =>
        NativeLibrary.TryLoad("libX11.so.6", out nint xlib)
        && NativeLibrary.TryGetExport(xlib, function, out nint address)
            ? address
            : 0;

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int LogError(nint display, nint error)
    {
        var (code, request) = (((ErrorEvent*)error)->Code, ((ErrorEvent*)error)->Request);
        EngineLog.Info($"The X server refused a request: error {code}, request {request}.");
        return 0;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int Disconnect(nint display)
    {
        EngineLog.Warning("The connection to the X server was lost.");
        onDisconnected?.Invoke();
        return 0;
    }

    // The first fields of Xlib's XErrorEvent.
    record struct ErrorEvent(int Type, nint Display, CULong Resource, CULong Serial, byte Code, byte Request);
}
