using SDL;
using static SDL.SDL3;

namespace Tarsovin.Engine.Sdl;

/// <summary>The system's own dialog, for what must be said before there is a window.</summary>
public static class MessageBox
{
    /// <summary>Waits for the player to dismiss it. Without a display it does nothing.</summary>
    public static unsafe void Show(string title, string message) =>
        SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_WARNING, title, message, null);
}
