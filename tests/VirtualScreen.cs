using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Tarsovin;

/// <summary>An X server of a test's own, with xdotool for its mouse and keyboard.</summary>
sealed class VirtualScreen : IDisposable
{
    const int Terminate = 15;

    readonly Process server;

    public VirtualScreen(int width, int height, string options = "")
    {
        // Without -noreset the server restarts whenever its last client leaves, and turns the next one away.
        // Without -r a key would repeat whenever a busy machine makes xdotool late in letting go of it.
        server = Start(new("Xvfb", $"-displayfd 1 -nolisten tcp -noreset -r -screen 0 {width}x{height}x24 {options}"));
        Name = ":" + server.StandardOutput.ReadLine();
    }

    /// <summary>What DISPLAY has to be.</summary>
    public string Name { get; }

    public static void AskToEnd(Process process) => kill(process.Id, Terminate);

    public void Xdotool(string arguments)
    {
        using var tool = Start(new("xdotool", arguments) { Environment = { ["DISPLAY"] = Name } });
        tool.WaitForExit();
        Assert.Equal(0, tool.ExitCode);
    }

    public void Dispose()
    {
        // Asked politely, the server removes its socket.
        AskToEnd(server);
        server.WaitForExit();
    }

    static Process Start(ProcessStartInfo command)
    {
        command.RedirectStandardOutput = true;
        return Process.Start(command) ?? throw new InvalidOperationException($"{command.FileName} did not start.");
    }

    [DllImport("libc")]
    static extern int kill(int process, int signal);
}
