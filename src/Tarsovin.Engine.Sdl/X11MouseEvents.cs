using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Tarsovin.Engine.Sdl;

/// <summary>
/// Corrects the mouse events that SDL gets on X11. The X server sends every press and release twice: from the physical
/// mouse and from the master pointer, which all mice move.
/// </summary>
static unsafe class X11MouseEvents
{
    const int GenericEvent = 35;
    const int ButtonPress = 4;
    const int ButtonRelease = 5;

    public static void Correct() => SDL_SetX11EventHook(&Handle, 0);

    /// <summary>Returns whether SDL should handle the event.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static SDLBool Handle(nint data, nint e)
    {
        if (*(int*)e != GenericEvent || *(GenericEventCookie*)e is not { Kind: ButtonPress or ButtonRelease } cookie)
            return true;

        // Keep only the physical mouse's event, in which Device and Source are both the mouse. In the duplicate, Device
        // is the master pointer. SDL ignores a duplicate press only while the button is still down. If a window manager
        // delays it until after the release, one click would count as two.
        var click = (DeviceEvent*)cookie.Data;
        if (click->Device != click->Source)
            return false;

        // While the window has no focus, SDL handles only the master pointer's events. It would miss a click that
        // activates the window, and the end of a drag if another window has taken the focus in between. So make this
        // event the master pointer's.
        bool hasFocus = SDL_GetMouseFocus() != null && SDL_GetKeyboardFocus() != null;
        if (!hasFocus && XIGetClientPointer(cookie.Display, 0, out int master) != 0)
            click->Device = master;
        return true;
    }

    [DllImport("libXi.so.6")]
    static extern int XIGetClientPointer(nint display, nint window, out int device);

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
