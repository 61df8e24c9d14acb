/*
 * Checks the log functions through the lines that HostedTest records, and the file log through the
 * files it leaves in the data folder. The expected prefixes contain Log.tick, which HostedTest
 * sets to 0 before each test.
 */
namespace Tarsovin.Foundation.Tests;

public class LogTests : HostedTest
{
    [Fact]
    public void Log_lines_contain_the_turn_and_an_invalid_format_never_throws()
    {
        Log.tick = 42;
        // Without arguments the text is not formatted, so its braces survive.
        Log.Warning("No {zone} selected");
        Log.Verbose("hidden");
        Log.Multiplayer("hidden {0}", 1);
        Log.Once("a first time {0}", 1);
        // Once recognises a message by its format, so a different argument does not bring it back.
        Log.Once("a first time {0}", 2);
        Log.Error("bad {x}", 1);

        Assert.Equal(["[0042] Warning: No {zone} selected", "[0042] Once: a first time 1", "bad {x}"], lines[..3]);
        Assert.StartsWith("Could not format string. Exception: ", lines[3]);
    }

    [Fact]
    public void The_error_log_shows_only_warnings_and_errors()
    {
        var log = new EditorErrorLog();
        log.Info("a");
        log.Warning("b");
        log.Error("c");
        // Hear adds only Severity.Error to this list, so the warning is written with that severity
        // too.
        Assert.Equal(["[0000] Warning: b", "[0000] Error: c"], errors);
        Assert.Equal(errors, lines);
    }

    [Fact]
    public void The_file_log_deletes_its_oldest_files_and_combines_repeated_messages()
    {
        var folder = Directory.CreateDirectory(Path.Combine(Application.DataFolder, "logs"));
        for (int age = 0; age < 150; age++)
        {
            // The name is the age in days: 0 is the newest file and 149 the oldest.
            File.WriteAllText($"{folder}/{age}", "");
            File.SetLastWriteTimeUtc($"{folder}/{age}", new DateTime(2020, 1, 1).AddDays(-age));
        }

        var log = new FileLog();
        for (int i = 0; i < 4; i++)
            log.Info("A");
        log.Error("B");
        log.Dispose();

        Assert.Equal(
            ["[12:00:00] [0000] Info : A", "Last message repeated 3 times", "[12:00:00] [0000] Error : B"],
            File.ReadAllLines(log.fileName)[1..]
        );
        // The new log counts towards the 100, which leaves room for 0 to 98.
        Assert.Equal(
            (100, true, false),
            (folder.GetFiles().Length, File.Exists($"{folder}/98"), File.Exists($"{folder}/99"))
        );
    }
}
