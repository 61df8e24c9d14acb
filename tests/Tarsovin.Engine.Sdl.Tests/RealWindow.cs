using System.Runtime.InteropServices;

namespace Tarsovin.Engine.Sdl.Tests;

/// <summary>A real window on a virtual screen of its own, with xdotool for its mouse and keyboard.</summary>
sealed class RealWindow : IDisposable
{
    public const int Width = 640;
    public const int Height = 360;

    readonly VirtualScreen screen;
    readonly DirectoryInfo data = Directory.CreateTempSubdirectory("window");

    /// <param name="room">How many times as large as the window the screen is.</param>
    public RealWindow(int room = 1)
    {
        screen = new(room * Width, room * Height);
        UseDisplay(screen.Name);
        Host = new SdlHost(
            new("Test", data.FullName)
            {
                Width = Width,
                Height = Height,
                Audio = false,
            }
        );
    }

    public SdlHost Host { get; }

    // SDL reads the process's own environment, which .NET's setter leaves alone.
    public static void UseDisplay(string display)
    {
        Environment.SetEnvironmentVariable("DISPLAY", display);
        setenv("DISPLAY", display, 1);
        Environment.SetEnvironmentVariable("WAYLAND_DISPLAY", null);
    }

    /// <summary>Runs xdotool while no frame runs, so that all it sends is waiting at once, and then frames.</summary>
    public void Xdotool(string arguments)
    {
        screen.Xdotool(arguments);
        Host.Step(3);
        Host.StepUntil(() => !Input.HasQueuedEvents);
    }

    public void Dispose()
    {
        Host.Dispose();
        screen.Dispose();
        data.Delete(recursive: true);
    }

    [DllImport("libc")]
    static extern int setenv(string name, string value, int overwrite);
}
