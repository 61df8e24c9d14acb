using System.Runtime.InteropServices;
using System.Runtime.Versioning;

namespace Tarsovin.Engine.Sdl;

/// <summary>
/// Notices when the user logs out of Windows. There is neither a signal nor an SDL event for it: the window receives
/// one message, and Windows may end the process as soon as the message has been handled.
/// </summary>
[SupportedOSPlatform("windows")]
static unsafe partial class WindowsSession
{
    const uint EndSession = 0x0016;

    static Action? whenEnding;

    public static void Watch(nint window, Action onEnding)
    {
        whenEnding = onEnding;
        SetWindowSubclass(window, &Listen, 0, 0);
    }

    [UnmanagedCallersOnly]
    static nint Listen(nint window, uint message, nuint isEnding, nint reason, nuint id, nuint data)
    {
        if (message == EndSession && isEnding != 0)
            whenEnding?.Invoke();
        return DefSubclassProc(window, message, isEnding, reason);
    }

    [LibraryImport("comctl32.dll")]
    private static partial int SetWindowSubclass(
        nint window,
        delegate* unmanaged<nint, uint, nuint, nint, nuint, nuint, nint> procedure,
        nuint id,
        nuint data
    );

    [LibraryImport("comctl32.dll")]
    private static partial nint DefSubclassProc(nint window, uint message, nuint first, nint second);
}
