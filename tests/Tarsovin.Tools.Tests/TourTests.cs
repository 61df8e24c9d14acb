using System.Diagnostics;
using System.Threading.Tasks;

namespace Tarsovin.Tools.Tests;

public sealed class TourTests : IDisposable
{
    static readonly TimeSpan Patience = TimeSpan.FromMinutes(10);

    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("tour-pictures");

    public void Dispose() => folder.Delete(recursive: true);

    [Fact]
    public async Task Every_screen_is_reached_in_a_real_window_without_an_error()
    {
        string[] screen = ["-a", "-s", "-screen 0 1280x720x24"];
        string[] tour =
        [
            "dotnet",
            typeof(GameDriver).Assembly.Location,
            "tour",
            "--out",
            folder.FullName,
            "--size",
            "1280x720",
        ];
        var start = new ProcessStartInfo("xvfb-run", [.. screen, .. tour])
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
            Environment = { ["WAYLAND_DISPLAY"] = null },
        };

        using var process = Process.Start(start) ?? throw new InvalidOperationException("xvfb-run did not start.");
        var printed = Task.WhenAll(process.StandardOutput.ReadToEndAsync(), process.StandardError.ReadToEndAsync());
        if (!process.WaitForExit(Patience))
            process.Kill(entireProcessTree: true);

        string log = string.Concat(await printed);
        await process.WaitForExitAsync();
        Assert.True(process.ExitCode == 0, log);
        Assert.Contains(folder.GetFiles(), picture => picture.Name.EndsWith("-score.png"));
    }
}
