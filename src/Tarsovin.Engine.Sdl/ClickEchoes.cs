using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Tarsovin.Engine.Sdl;

/// <summary>
/// Keeps a quick click from acting twice on an X11 desktop. The server reports each press and release for the mouse,
/// and again for the pointer that the mouse moves. SDL takes both, and only ignores a press of what is down already.
/// But a window manager may hold up the pointer's to look at them, and by then a quick click is over.
/// </summary>
static unsafe class ClickEchoes
{
    const int GenericEvent = 35;
    const int ButtonPress = 4;
    const int ButtonRelease = 5;

    public static void Drop() => SDL_SetX11EventHook(&IsWanted, 0);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static SDLBool IsWanted(nint data, nint e)
    {
        if (*(int*)e != GenericEvent || *(Cookie*)e is not { Kind: ButtonPress or ButtonRelease } cookie)
            return true;
        var click = *(DeviceEvent*)cookie.Data;
        return click.Device == click.Source;
    }

    // As Xlib lays them out. Only the beginning of the second is needed.
    record struct Cookie(
        int Type,
        CULong Serial,
        int IsSent,
        nint Display,
        int Extension,
        int Kind,
        uint Id,
        nint Data
    );

    record struct DeviceEvent(
        int Type,
        CULong Serial,
        int IsSent,
        nint Display,
        int Extension,
        int Kind,
        CULong Time,
        int Device,
        int Source
    );
}
