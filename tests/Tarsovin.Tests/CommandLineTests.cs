/*
 * Judges the program by what a shell would see: exit code, both output streams and the files it
 * leaves. Start launches the program with a controlled environment, Run also collects the output
 * and waits for the end, and AssertRefused checks the pattern shared by refused starts. Tests that
 * need a window pass a VirtualScreen, and without one the program has no display. Each case has
 * its own temporary home, which is the working directory and the default place for data, and
 * Dispose deletes it.
 */
using System.Diagnostics;
using System.Threading;

namespace Tarsovin.Tests;

/// <summary>Starts the program like a player: in its own process and from another working directory.</summary>
public sealed class CommandLineTests : IDisposable
{
    static readonly TimeSpan Timeout = TimeSpan.FromMinutes(5);

    readonly DirectoryInfo home = Directory.CreateTempSubdirectory("program");
    /// <summary>
    /// Null means that the data goes to home. A test that needs another place has to set this
    /// before it calls Run or Start.
    /// </summary>
    string? dataHome;

    public void Dispose() => home.Delete(recursive: true);

    /// <summary>
    /// With (?s) the dot also matches line breaks, so the options must be listed in this order, on
    /// whatever lines.
    /// </summary>
    [Theory]
    [InlineData("--help", "(?s)--touch.*--data-dir.*--seed.*--scene.*--version")]
    [InlineData("--version", @"^\d+\.\d+\.\d+")]
    public void Help_and_version_can_be_printed_without_a_display(string arguments, string answer)
    {
        var (code, output, errors) = Run(arguments);

        Assert.Equal((0, ""), (code, errors));
        Assert.Matches(answer, output);
    }

    [Theory]
    [InlineData("--fly", "'--fly'")]
    [InlineData("--scene Atlantis", "(?s)'Atlantis'.*Khost3d")]
    [InlineData("--seed many", "'many'")]
    [InlineData("--data-dir", "'--data-dir'")]
    public void An_invalid_option_prints_an_error_and_the_usage(string arguments, string reason)
    {
        var (code, output, errors) = Run(arguments);

        // A wrong option differs from a refused start: the reason goes to the error stream, but
        // the usage goes to the normal output, which AssertRefused requires to be empty.
        Assert.Equal(1, code);
        Assert.Matches(reason, errors);
        Assert.Contains("Usage:", output);
    }

    /// <summary>
    /// /dev/null is not a directory, so no folder can be created below it, whatever rights the user
    /// has. The last case passes an empty argument.
    /// </summary>
    [Theory]
    [InlineData("", "needs a display")]
    [InlineData("--data-dir /dev/null/saves", "cannot keep its settings and saves in '/dev/null/saves'")]
    [InlineData("--data-dir \"\"", "cannot keep its settings and saves")]
    public void Errors_during_startup_are_printed_in_one_line(string arguments, string reason) =>
        AssertRefused(Run(arguments), reason);

    [Fact]
    public void An_unwritable_data_folder_is_named_in_the_error_and_help_works_without_it()
    {
        dataHome = "/dev/null/home";

        AssertRefused(Run(""), "cannot keep its settings and saves in '/dev/null/home/Tarsovin'");
        // The pattern always matches and only serves to drop the output, which is the help text.
        Assert.Equal((0, ""), Run("--help") is (var code, _, var errors) ? (code, errors) : default);
    }

    [Fact]
    public void The_game_starts_even_if_the_errors_of_the_last_run_cannot_be_deleted()
    {
        // A directory with the name of the error file cannot be deleted like a file. Reaching the
        // complaint about the display proves that the program went on.
        Directory.CreateDirectory(Path.Combine(home.FullName, "Tarsovin", "errors.txt"));
        AssertRefused(Run(""), "needs a display");
    }

    [Fact]
    public void The_running_game_is_saved_when_the_X_server_ends()
    {
        const uint HeadquartersBlue = 0x2A5C8A;
        var screen = new VirtualScreen(1280, 720);
        using var program = Start("--scene Khost3d", screen);
        // The commands are repeated because the program may not be ready for the first ones. The
        // loop ends once the colour of the building is on the screen.
        SpinWait.SpinUntil(
            () =>
            {
                // Return closes the first messages. A click selects a zone, and the next one builds the headquarters.
                screen.Xdotool("mousemove 1040 420 key Return click 1 sleep 0.2");
                return screen.CountPixels(HeadquartersBlue) > 0;
            },
            Timeout
        );

        // Ending the X server is the event under test, so the screen is disposed here and not by a
        // using declaration.
        screen.Dispose();

        Assert.Contains("connection to the X server was lost", program.StandardError.ReadToEnd());
        Assert.True(program.WaitForExit(Timeout));
        Assert.True(File.Exists(Path.Combine(home.FullName, "Tarsovin", "quicksave.dovrex.save")));
    }

    [Theory]
    [InlineData("", "-extension GLX", "needs OpenGL 3.3")]
    [InlineData("--data-dir /dev/null/saves", "", "cannot keep its settings and saves")]
    public void Errors_during_startup_also_open_a_window(string arguments, string display, string reason)
    {
        using var screen = new VirtualScreen(640, 360, display);
        using var program = Start(arguments, screen);
        // Only one line is read, because the program stays open with its window and the stream
        // would not end yet.
        Assert.Contains(reason, program.StandardError.ReadLine());
        // Still running after a second means that the program waits for the user to close the
        // message.
        Assert.False(program.WaitForExit(TimeSpan.FromSeconds(1)));

        // The window may not be open yet on a busy machine.
        while (!program.WaitForExit(TimeSpan.FromSeconds(1)))
            screen.Xdotool("mousemove 320 158 click 1");
        Assert.Equal(1, program.ExitCode);
    }

    [Theory]
    [InlineData("", "Tarsovin")]
    [InlineData("--scene Khost3d --seed 7 --data-dir elsewhere", "elsewhere")]
    public void Without_a_sound_card_the_program_runs_quietly_and_writes_only_to_its_own_folder(
        string arguments,
        string folder
    )
    {
        using var screen = new VirtualScreen(1280, 720);
        string settings = Path.Combine(home.FullName, folder, "gamesettings.bin");

        // The settings file is the sign that the program is up, and it is then asked to close.
        var (code, _, errors) = Run(arguments, screen, closeWhen: () => File.Exists(settings));

        Assert.Equal((0, ""), (code, errors));
        // The search covers all of home, so a second copy in the default folder would fail the
        // case with "elsewhere". That relative path is resolved against the working directory.
        Assert.Equal([settings], Directory.GetFiles(home.FullName, "gamesettings.bin", SearchOption.AllDirectories));
    }

    [Fact]
    public void A_second_instance_is_rejected_and_a_killed_one_leaves_no_lock()
    {
        using var screen = new VirtualScreen(1280, 720);
        using var first = Start("", screen);
        // The second instance may start only when the first one is far enough to have written its
        // settings.
        SpinWait.SpinUntil(() => File.Exists(Path.Combine(home.FullName, "Tarsovin", "gamesettings.bin")), Timeout);

        // This run has no display either, so "already running" also shows that the other instance
        // is detected before the display is needed.
        var second = Run("");
        first.Kill();
        first.WaitForExit();

        AssertRefused(second, "already running");
        // After the kill, the complaint is about the display again, so the dead process no longer
        // blocks a start.
        AssertRefused(Run(""), "needs a display");
    }

    static void AssertRefused((int code, string output, string errors) run, string reason)
    {
        Assert.Equal((1, ""), (run.code, run.output));
        // The final line break is trimmed first, since Split would otherwise return an empty
        // second line.
        Assert.Contains(reason, Assert.Single(run.errors.TrimEnd().Split('\n')));
    }

    (int code, string output, string errors) Run(
        string arguments,
        VirtualScreen? screen = null,
        Func<bool>? closeWhen = null
    )
    {
        using var program = Start(arguments, screen);
        // Both streams are read while the program runs. If they were read only after the wait, a
        // full pipe could block the program and the wait would not end.
        var (output, errors) = (program.StandardOutput.ReadToEndAsync(), program.StandardError.ReadToEndAsync());
        // An early exit also ends the wait, so a crash does not cost the whole timeout.
        if (closeWhen != null && SpinWait.SpinUntil(() => program.HasExited || closeWhen(), Timeout))
            VirtualScreen.Terminate(program);
        if (!program.WaitForExit(Timeout))
            program.Kill();
        // The process must have ended before ExitCode can be read, even after a kill.
        program.WaitForExit();
        return (program.ExitCode, output.Result, errors.Result);
    }

    /// <summary>
    /// Null values leave a variable out, so the program cannot fall back to the Wayland session or
    /// display of the machine that runs the tests. ALSA is selected but gets an empty
    /// configuration, which simulates a computer without a sound card.
    /// </summary>
    Process Start(string arguments, VirtualScreen? screen)
    {
        var command = new ProcessStartInfo("dotnet", $"\"{AppContext.BaseDirectory}Tarsovin.dll\" {arguments}")
        {
            WorkingDirectory = home.FullName,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
            Environment =
            {
                ["DISPLAY"] = screen?.Name,
                ["WAYLAND_DISPLAY"] = null,
                ["XDG_DATA_HOME"] = dataHome ?? home.FullName,
                ["SDL_AUDIO_DRIVER"] = "alsa",
                ["ALSA_CONFIG_PATH"] = "/dev/null",
            },
        };
        return Process.Start(command) ?? throw new InvalidOperationException("dotnet did not start.");
    }
}
