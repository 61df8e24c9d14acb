using System.Diagnostics;
using System.Net.Http;
using System.Threading.Tasks;

namespace Tarsovin.Online.Tests;

/// <summary>Backups and restored data must be complete and private, even after a crash or an error.</summary>
public sealed class BackupTests : IDisposable
{
    const UnixFileMode Others =
        UnixFileMode.GroupRead
        | UnixFileMode.GroupWrite
        | UnixFileMode.GroupExecute
        | UnixFileMode.OtherRead
        | UnixFileMode.OtherWrite
        | UnixFileMode.OtherExecute;

    readonly TestGame game = TestGame.Boot();
    readonly LocalHub hub = new();
    readonly string backup = Path.Combine(Application.DataFolder, "backup");

    public BackupTests() => hub.AddScenarios(2);

    public void Dispose()
    {
        hub.Dispose();
        game.Dispose();
    }

    [Fact]
    public void Other_users_of_the_computer_cannot_read_the_hubs_files_or_backups()
    {
        if (OperatingSystem.IsWindows())
            return;
        foreach (string path in Directory.GetFileSystemEntries(hub.DataFolder))
            File.SetUnixFileMode(path, File.GetUnixFileMode(path) | Others);
        File.SetUnixFileMode(Directory.CreateDirectory(backup).FullName, (UnixFileMode)0b111_111_111);

        hub.Restart();
        hub.Command("backup", backup + "/");

        Assert.All(
            Directory.GetFileSystemEntries(hub.DataFolder).Concat(Directory.GetFileSystemEntries(backup)),
            path => Assert.Equal(UnixFileMode.None, File.GetUnixFileMode(path) & Others)
        );
    }

    [Fact]
    public void Commands_that_root_runs_leave_all_files_to_the_hubs_user_and_change_nothing_behind_a_link()
    {
        if (!OperatingSystem.IsLinux() || !Environment.IsPrivilegedProcess)
            return;
        string elsewhere = Directory.CreateDirectory(Path.Combine(Application.DataFolder, "elsewhere")).FullName;
        File.WriteAllText(Path.Combine(elsewhere, "file"), "");
        hub.Command("backup", backup);
        hub.Kill();
        Directory.Delete(Path.Combine(hub.DataFolder, "uploads"), recursive: true);
        Directory.CreateSymbolicLink(Path.Combine(hub.DataFolder, "uploads"), elsewhere);
        Run("chown", "-R", "nobody", hub.DataFolder);

        hub.Command("restore", backup);

        Assert.Equal("", Run("find", hub.DataFolder, "!", "-user", "nobody"));
        Assert.Equal("", Run("find", elsewhere, "-user", "nobody"));

        static string Run(string program, params string[] words)
        {
            using var process = Process.Start(new ProcessStartInfo(program, words) { RedirectStandardOutput = true });
            return process?.StandardOutput.ReadToEnd() ?? throw new IOException($"{program} did not start.");
        }
    }

    [Fact]
    public async Task If_several_backups_are_written_to_one_folder_at_once_one_is_complete_and_the_others_fail()
    {
        string[] told = await Task.WhenAll(Enumerable.Range(0, 3).Select(_ => Task.Run(Make)));

        Assert.Single(told, it => it.Contains("scenarios: 2"));
        Assert.Equal(2, told.Count(it => it.Contains("has something in it already")));
        hub.Kill();
        hub.Command("restore", backup);
        Assert.Equal(2, CountInTheStore());

        string Make()
        {
            try
            {
                return hub.Command("backup", backup);
            }
            catch (IOException fault)
            {
                return fault.Message;
            }
        }
    }

    [Fact]
    public void A_backup_and_a_restore_never_run_at_the_same_time()
    {
        using (Lock(FileShare.None))
            Assert.Contains("Try again", Assert.Throws<IOException>(() => hub.Command("backup", backup)).Message);
        using var anotherBackup = Lock(FileShare.ReadWrite);
        hub.Command("backup", backup);
        hub.Kill();
        Assert.Contains("Try again", Assert.Throws<IOException>(() => hub.Command("restore", backup)).Message);

        FileStream Lock(FileShare others) =>
            new(Path.Combine(hub.DataFolder, "hub.copying"), FileMode.OpenOrCreate, FileAccess.ReadWrite, others);
    }

    // The folders that a restore leaves behind if it is killed at different points.
    [Theory]
    [InlineData("restore-ready", "hub.db restore-ready/old/hub.db")]
    [InlineData(
        "restore-moving-in",
        "hub.db restore-moving-in/old/hub.db",
        "hub.db-wal restore-moving-in/old/hub.db-wal",
        "scenarios restore-moving-in/old/scenarios",
        "restore-moving-in/scenarios scenarios"
    )]
    public void A_restore_that_was_interrupted_is_completed_by_the_next_start(string arrived, params string[] moves)
    {
        hub.Command("backup", backup);
        hub.UploadScores("Late");
        hub.Kill();
        Directory.Move(backup, Path.Combine(hub.DataFolder, arrived));
        Directory.CreateDirectory(Path.Combine(hub.DataFolder, arrived, "old"));
        foreach (var move in moves.Select(it => it.Split(' ')))
            Directory.Move(Path.Combine(hub.DataFolder, move[0]), Path.Combine(hub.DataFolder, move[1]));

        Assert.Equal(2, CountInTheStore());
        Assert.DoesNotContain("Late", hub.Command("list"));
        string old = Assert.Single(Directory.GetDirectories(hub.DataFolder, "*restore*"));
        Assert.Equal(2, Directory.GetFiles(Path.Combine(old, "scenarios")).Length);
    }

    [Fact]
    public void A_damaged_scenario_is_reported_and_skipped_and_the_rest_is_restored()
    {
        hub.Command("backup", backup);
        string damaged = Directory.GetFiles(Path.Combine(backup, "scenarios"), "*.zip")[0];
        using (var file = File.Open(damaged, FileMode.Open))
        {
            file.Position = file.Length / 2;
            file.Write(new byte[8]);
        }
        hub.Kill();

        var told = Assert.Throws<IOException>(() => hub.Command("restore", backup));

        Assert.Contains($"{damaged} is missing or damaged", told.Message);
        Assert.Equal(1, CountInTheStore());
    }

    [Fact]
    public void A_backup_with_a_single_wrong_byte_in_its_database_is_not_restored()
    {
        hub.Command("backup", backup);
        using (var file = File.Open(Path.Combine(backup, "hub.db"), FileMode.Open))
        {
            file.Position = file.Length - 1;
            int last = file.ReadByte();
            file.Position--;
            file.WriteByte((byte)(last ^ 1));
        }
        hub.Kill();
        Assert.Contains("is damaged", Assert.Throws<IOException>(() => hub.Command("restore", backup)).Message);

        File.Delete(Path.Combine(backup, "hub.db.sha256"));
        Assert.Contains("scenarios: 2", hub.Command("restore", backup));
    }

    [Fact]
    public void A_hub_with_an_unreadable_ban_list_does_not_start()
    {
        string bans = Directory.CreateDirectory(Path.Combine(hub.DataFolder, "bans.txt")).FullName;

        Assert.Contains(bans, Assert.Throws<IOException>(() => hub.Command("list")).Message);
        Assert.Contains(bans, Assert.Throws<IOException>(hub.Restart).Message);
    }

    int CountInTheStore()
    {
        hub.Restart();
        using var web = new HttpClient();
        string page = web.GetStringAsync($"{hub.Root}/scenarios").Result;
        return Json.FromJson<VantorUGC.ScenarioMetaDataResponse>(page).scenarioMetaDataArray.Count;
    }
}
