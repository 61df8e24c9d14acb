/*
 * Builds the Linux package with its script, unpacks it into a temporary home and runs the three
 * programs inside it. It is a single long test, so the costly build happens once and the programs
 * share one virtual screen. Start gives each program an almost empty environment, so the package
 * has to bring along what it needs. Each program is judged by a sign of its own: pixels for the
 * game, a printed address for the hub and printed results for the tools.
 */
using System.Diagnostics;
using System.IO.Compression;
using System.Threading;

namespace Tarsovin.Tests;

/// <summary>Runs the Linux package like a new user: from another folder, and without .NET.</summary>
public sealed class PackageTests : IDisposable
{
    const uint MainButtonGold = 0xE8B64C;
    const int PixelsOfAButton = 10_000;

    readonly string home = Directory.CreateTempSubdirectory("package").FullName;

    public void Dispose() => Directory.Delete(home, recursive: true);

    [Fact]
    public void The_package_opens_with_the_game_the_hub_and_the_tools_and_all_three_run()
    {
        string archive = MakePackage();
        Assert.InRange(new FileInfo(archive).Length, 1, 120_000_000);
        ZipFile.ExtractToDirectory(archive, home);
        // Ordinal order puts capital letters first, so "docs" and "program" come last whatever the
        // culture.
        Assert.Equal(
            ["LICENCES.txt", "Tarsovin", "Tarsovin.Hub", "Tarsovin.Tools", "docs", "program"],
            new DirectoryInfo(Path.Combine(home, "Tarsovin"))
                .GetFileSystemInfos()
                .Select(entry => entry.Name)
                .Order(StringComparer.Ordinal)
        );
        using var screen = new VirtualScreen(1600, 900);

        using var game = Start("Tarsovin/Tarsovin", "--data-dir player", screen);
        // WaitForExit does two jobs here: it ends the wait if the game quits, and otherwise it
        // spaces the screen checks half a second apart.
        SpinWait.SpinUntil(() => game.WaitForExit(500) || ShowsTheMenu(), TimeSpan.FromMinutes(10));
        // The menu has to be looked for before the game is terminated, because its window is gone
        // afterwards.
        bool reachedTheMenu = ShowsTheMenu();
        VirtualScreen.Terminate(game);
        string errors = game.StandardError.ReadToEnd();
        game.WaitForExit();
        Assert.Equal((true, 0, ""), (reachedTheMenu, game.ExitCode, errors));

        // Port 0 lets the system choose a free port, so the test cannot collide with another
        // server. The hub prints the real address once it listens.
        using var hub = Start("Tarsovin/Tarsovin.Hub", "--urls http://127.0.0.1:0 --data-dir server", screen);
        string? line;
        // A null line means that the hub closed its output without printing an address, which the
        // assertion below reports.
        while ((line = hub.StandardOutput.ReadLine()) != null && !line.Contains("127.0.0.1:")) { }
        hub.Kill();
        hub.WaitForExit();
        Assert.NotNull(line);

        // Two games need two processes, so the tools must find their own program.
        using var tools = Start("Tarsovin/Tarsovin.Tools", "autoplay --games 2 --turns 1", screen);
        // Splitting gives one piece more than there are matches: two games print the word twice
        // and give three pieces.
        Assert.Equal(2, tools.StandardOutput.ReadToEnd().Split("FLOODPLAINS").Length - 1);

        // A screen with a gold button is the menu, because the splash screen has none.
        bool ShowsTheMenu() => screen.CountPixels(MainButtonGold) > PixelsOfAButton;
    }

    static string MakePackage()
    {
        var root = new DirectoryInfo(AppContext.BaseDirectory);
        // Climbs from the folder of the test binaries to the one that holds the script. Above the
        // root of the disk Parent is null, which ends the search with an exception.
        while (!File.Exists(Path.Combine(root.FullName, "package.sh")))
            root = root.Parent ?? throw new FileNotFoundException("The tests must run inside the checkout.");

        using var script = Process.Start(Path.Combine(root.FullName, "package.sh"), "linux-x64");
        script.WaitForExit();
        Assert.Equal(0, script.ExitCode);
        return Path.Combine(root.FullName, "artifacts", "Tarsovin-linux-x64.zip");
    }

    Process Start(string program, string arguments, VirtualScreen screen)
    {
        var command = new ProcessStartInfo(Path.Combine(home, program), arguments)
        {
            WorkingDirectory = home,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };
        // Clearing removes PATH and every other inherited variable, and DOTNET_ROOT then points to
        // a folder without a runtime. An installed .NET is thus not offered to the program through
        // its environment.
        command.Environment.Clear();
        command.Environment["DISPLAY"] = screen.Name;
        command.Environment["HOME"] = command.Environment["DOTNET_ROOT"] = home;
        command.Environment["SDL_AUDIO_DRIVER"] = "dummy";
        return Process.Start(command) ?? throw new InvalidOperationException($"{program} did not start.");
    }
}
