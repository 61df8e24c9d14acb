using SDL;
using static SDL.SDL3;

namespace Tarsovin.Engine.Sdl;

/// <summary>The system's message box, for errors that occur before the game has a window.</summary>
public static class MessageBox
{
    /// <summary>Blocks until the player closes it. Without a display it does nothing.</summary>
    public static unsafe void Show(string title, string message) =>
        SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_WARNING, title, message, null);
}
