using System.Runtime.InteropServices;
using System.Runtime.Versioning;

namespace Tarsovin.Engine.Sdl;

/// <summary>
/// Notices when the user logs out of Windows. There is neither a signal nor an SDL event for it: once all programs have
/// agreed, the window receives a last message, and Windows may end the process as soon as that has been handled.
/// </summary>
[SupportedOSPlatform("windows")]
static unsafe partial class WindowsSession
{
    const uint WM_ENDSESSION = 0x0016;

    static Action? onEnding;

    public static void Watch(nint window, Action onEnding)
    {
        WindowsSession.onEnding = onEnding;
        SetWindowSubclass(window, &Listen, 0, 0);
    }

    [UnmanagedCallersOnly]
    static nint Listen(nint window, uint message, nuint wParam, nint lParam, nuint id, nuint data)
    {
        // The message's wParam is 0 if the user has cancelled the logout.
        if (message == WM_ENDSESSION && wParam != 0)
            onEnding?.Invoke();
        return DefSubclassProc(window, message, wParam, lParam);
    }

    [LibraryImport("comctl32.dll")]
    private static partial int SetWindowSubclass(
        nint window,
        delegate* unmanaged<nint, uint, nuint, nint, nuint, nuint, nint> procedure,
        nuint id,
        nuint data
    );

    [LibraryImport("comctl32.dll")]
    private static partial nint DefSubclassProc(nint window, uint message, nuint wParam, nint lParam);
}
