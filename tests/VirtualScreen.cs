using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Tarsovin;

/// <summary>An X server for one test. xdotool controls its mouse and keyboard.</summary>
sealed class VirtualScreen : IDisposable
{
    const int SigTerm = 15;

    readonly int area;
    readonly DirectoryInfo memory = Directory.CreateTempSubdirectory("screen");
    readonly Process server;

    public VirtualScreen(int width, int height, string options = "")
    {
        area = width * height;
        // Without -noreset, the server restarts when its last client disconnects, and rejects the next one. Without -r,
        // keys would repeat when a busy machine delays xdotool.
        options = $"-displayfd 1 -nolisten tcp -noreset -r -fbdir {memory} -screen 0 {width}x{height}x24 {options}";
        server = Start(new("Xvfb", options));
        Name = ":" + server.StandardOutput.ReadLine();
    }

    /// <summary>The value for the environment variable DISPLAY.</summary>
    public string Name { get; }

    public static void Terminate(Process process) => kill(process.Id, SigTerm);

    public void Xdotool(string arguments)
    {
        using var tool = Start(new("xdotool", arguments) { Environment = { ["DISPLAY"] = Name } });
        tool.WaitForExit();
        Assert.Equal(0, tool.ExitCode);
    }

    /// <summary>The number of pixels with this colour.</summary>
    public int CountPixels(uint rgb)
    {
        // Skip the file's header, which could contain the same bytes as the colour.
        byte[] screenshot = File.ReadAllBytes(Path.Combine(memory.FullName, "Xvfb_screen0"));
        var pixels = MemoryMarshal.Cast<byte, uint>(screenshot)[^area..].ToArray();
        return pixels.Count(pixel => (pixel & 0xFFFFFF) == rgb);
    }

    public void Dispose()
    {
        // SIGTERM lets the server delete its socket. Killing it would not.
        Terminate(server);
        server.WaitForExit();
        memory.Delete(recursive: true);
    }

    static Process Start(ProcessStartInfo command)
    {
        command.RedirectStandardOutput = true;
        return Process.Start(command) ?? throw new InvalidOperationException($"{command.FileName} did not start.");
    }

    [DllImport("libc")]
    static extern int kill(int process, int signal);
}
