using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Tarsovin.Engine.Sdl.Tests;

/// <summary>A real window on a virtual screen of its own, with xdotool for its mouse and keyboard.</summary>
sealed class RealWindow : IDisposable
{
    public const int Width = 640;
    public const int Height = 360;

    readonly Process server;
    readonly string display;
    readonly DirectoryInfo data = Directory.CreateTempSubdirectory("window");

    public RealWindow()
    {
        server = Start("Xvfb", $"-displayfd 1 -nolisten tcp -screen 0 {Width}x{Height}x24");
        display = ":" + server.StandardOutput.ReadLine();
        UseDisplay(display);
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
        using var tool = Start("xdotool", arguments);
        tool.WaitForExit();
        Assert.Equal(0, tool.ExitCode);
        Host.Step(3);
        Host.StepUntil(() => !Input.HasQueuedEvents);
    }

    public void Dispose()
    {
        Host.Dispose();
        // Asked politely, the server removes its socket.
        kill(server.Id, 15);
        server.WaitForExit();
        data.Delete(recursive: true);
    }

    static Process Start(string program, string arguments) =>
        Process.Start(new ProcessStartInfo(program, arguments) { RedirectStandardOutput = true })
        ?? throw new InvalidOperationException($"{program} did not start.");

    [DllImport("libc")]
    static extern int setenv(string name, string value, int overwrite);

    [DllImport("libc")]
    static extern int kill(int process, int signal);
}
