using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Tarsovin.Engine.Sdl;

/// <summary>
/// Drops duplicate mouse events on X11. The X server sends every press and release twice: from the physical mouse and
/// from the master pointer. SDL ignores the second press only while the button is down. If a window manager delays the
/// master pointer's events, a quick click is already over by then, and would count twice.
/// </summary>
static unsafe class DuplicateClickFilter
{
    const int GenericEvent = 35;
    const int ButtonPress = 4;
    const int ButtonRelease = 5;

    public static void Install() => SDL_SetX11EventHook(&IsWanted, 0);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static SDLBool IsWanted(nint data, nint e)
    {
        if (*(int*)e != GenericEvent || *(GenericEventCookie*)e is not { Kind: ButtonPress or ButtonRelease } cookie)
            return true;

        // The device is the master pointer, and the source the physical mouse. They are the same only in the mouse's
        // own event.
        var click = *(DeviceEvent*)cookie.Data;
        return click.Device == click.Source;
    }

    // XGenericEventCookie of Xlib.
    record struct GenericEventCookie(
        int Type,
        CULong Serial,
        int IsSent,
        nint Display,
        int Extension,
        int Kind,
        uint Id,
        nint Data
    );

    // The first fields of Xlib's XIDeviceEvent.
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
