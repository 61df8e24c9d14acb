/*
 * Runs the tour command in up to four parallel processes, two per front end, each on its own
 * virtual X screen. Shares splits the chapters, and Run starts a process and returns its exit code
 * and output. The test then needs every exit code to be zero and a score picture among the files.
 */
using System.Diagnostics;
using System.Threading.Tasks;

namespace Tarsovin.Tools.Tests;

public sealed class TourTests : IDisposable
{
    const int WindowsOfAFrontEnd = 2;

    static readonly TimeSpan Timeout = TimeSpan.FromMinutes(20);

    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("tour-pictures");

    /// <summary>
    /// xUnit disposes the instance after its test, so the pictures go even when an assertion fails.
    /// </summary>
    public void Dispose() => folder.Delete(recursive: true);

    [Fact]
    public async Task Every_screen_of_both_front_ends_is_reached_in_a_real_window_without_an_error()
    {
        var tours = await Task.WhenAll(
            Shares(Tour.Chapters.Keys)
                .Select(chapters => Run("desktop", ["--size", "1280x720", "--only", .. chapters]))
                .Concat(
                    Shares(Tour.TouchChapters.Keys)
                        .Select(chapters => Run("touch", ["--touch", "--size", "844x390", "--only", .. chapters]))
                )
        );

        Assert.All(tours, tour => Assert.True(tour.exitCode == 0, tour.log));
        Assert.Contains(
            folder.GetFiles("*", SearchOption.AllDirectories),
            picture => picture.Name.EndsWith("-score.png")
        );
    }

    // Distributes the chapters among several windows, which run in parallel.
    static IEnumerable<string[]> Shares(IEnumerable<string> chapters) =>
        chapters.Index().GroupBy(it => it.Index % WindowsOfAFrontEnd, it => it.Item).Select(share => share.ToArray());

    /// <summary>
    /// Shares of one front end pass the same name and so write to the same folder.
    /// </summary>
    async Task<(int exitCode, string log)> Run(string name, string[] options)
    {
        using var screen = new VirtualScreen(1280, 720);
        string[] tour =
        [
            typeof(Tour).Assembly.Location,
            "tour",
            "--out",
            Path.Combine(folder.FullName, name),
            "--check-drawing",
            .. options,
        ];
        var start = new ProcessStartInfo("dotnet", tour)
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
            Environment =
            {
                ["DISPLAY"] = screen.Name,
                ["WAYLAND_DISPLAY"] = null,
                ["LP_NUM_THREADS"] = "2",
            },
        };

        using var process = Process.Start(start) ?? throw new InvalidOperationException("The tour did not start.");
        // Both streams are drained at once, because a full pipe would block the tour.
        var printed = Task.WhenAll(process.StandardOutput.ReadToEndAsync(), process.StandardError.ReadToEndAsync());
        // Killing the tree closes the pipes, so the read below ends and the partial log reaches
        // the assertion message.
        if (await Task.WhenAny(printed, Task.Delay(Timeout)) != printed)
            process.Kill(entireProcessTree: true);

        string log = string.Concat(await printed);
        await process.WaitForExitAsync();
        return (process.ExitCode, log);
    }
}
