/*
 * Checks that files are replaced completely or not at all, that settings do not destroy contents
 * they cannot account for, and that names and archives stay inside their folder. Disk stands in
 * for a slow, full or locked disk and counts the writes. Saving settings only starts a write, so
 * the tests call PendingWork.Flush before they look at the file. A second Settings object on the
 * same file then shows what was really stored.
 */
using System.IO.Compression;
using System.Threading;
using System.Threading.Tasks;

namespace Tarsovin.Foundation.Tests;

public class FileTests : DataTest
{
    /// <summary>A slow disk, which can become full during a write.</summary>
    sealed class Disk(string name, string folder) : FileStreamStrategy(name, folder)
    {
        /// <summary>
        /// Set at first, so writes pass. After Reset, a write waits in WriteContents until the test
        /// calls Set.
        /// </summary>
        public readonly ManualResetEventSlim ready = new(true);
        /// <summary>
        /// Counts attempts, including those that fail.
        /// </summary>
        public int writes;
        /// <summary>
        /// The number of coming writes that fail; each write lowers it by one.
        /// </summary>
        public int failures;
        public bool isLocked;

        public override Error Rename(string? toFilename, string? toDirectory = null) =>
            isLocked ? new Error("The file is in use.") : base.Rename(toFilename, toDirectory);

        /// <summary>
        /// Half of the bytes are written before the failure, so a file written in place would be
        /// left truncated.
        /// </summary>
        protected override void WriteContents(Stream file, byte[] binary)
        {
            ready.Wait();
            writes++;
            file.Write(binary, 0, binary.Length / 2);
            if (failures-- > 0)
                throw new IOException("The disk is full.");
            file.Write(binary.AsSpan(binary.Length / 2));
        }
    }

    [Fact]
    public void An_interrupted_write_keeps_the_previous_file_and_is_reported()
    {
        var disk = new Disk("game.save", folder);
        disk.Write("previous");
        // One failure for each way to write: Write returns the error, WriteToFile throws it and
        // WriteAsync reports it through WriteFailed. The event is therefore heard only once.
        disk.failures = 3;
        List<Error> heard = [];
        disk.WriteFailed += heard.Add;

        Assert.True(disk.Write("the next one").HasError());
        Assert.Throws<IOException>(() => new SaveContext(SerializationVersion.V39).WriteToFile(disk));
        disk.WriteAsync("the next one", null);
        PendingWork.Flush();

        Assert.Contains("The disk is full.", Assert.Single(heard).GetLocalisedError());
        Assert.Equal("previous", disk.ReadAllAsString());
        // The failed writes must not leave temporary files behind either.
        Assert.Equal([disk.FullPath()], Directory.GetFiles(folder));
    }

    [Fact]
    public void A_file_can_be_replaced_although_another_program_has_it_open_for_a_moment()
    {
        AtomicFile.Write(At("game.save"), [1]);
        // File.OpenRead shares the file for reading only. On Windows it cannot be replaced until
        // the stream is closed 300 ms later, so the write has to keep trying that long.
        var scanner = File.OpenRead(At("game.save"));
        Task.Delay(300).ContinueWith(_ => scanner.Dispose());

        AtomicFile.Write(At("game.save"), [2]);

        Assert.Equal([2], File.ReadAllBytes(At("game.save")));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void Saves_during_a_write_cause_only_one_more_write_with_the_latest_state_even_if_the_first_fails(
        int failures
    )
    {
        var disk = new Disk("settings.bin", folder) { failures = failures };
        var settings = new Settings(disk);
        // Holds back the first write, so that the later saves arrive while it is running.
        disk.ready.Reset();
        for (settings.wins = 1; settings.wins < 4; settings.wins++)
            settings.Save();
        disk.ready.Set();
        PendingWork.Flush();

        // The three saves lead to two writes, and a failed first one counts as well. The loop
        // leaves wins at 4 after the last Save with 3; finding 4 in the file shows that the second
        // write takes the state at the time of writing.
        Assert.Equal((2, false, false), (disk.writes, disk.isWriting, disk.writeAgain));
        Assert.Equal(4, new Settings(disk).wins);
    }

    [Fact]
    public void Settings_that_cannot_be_decrypted_are_renamed_and_not_overwritten()
    {
        var otherKey = new CryptFile(new byte[16], new byte[16]);
        var file = new FileStreamStrategy("settings.bin", folder);
        file.Write(otherKey.EncryptData("""{"wins":40}"""));
        // The first name is taken, so the renamed file has to get number 2.
        File.WriteAllText(At("settings.bin.unreadable1"), "an earlier one");

        var settings = new Settings(file);
        Assert.Equal(0, settings.wins);
        settings.wins = 1;
        settings.Save();
        PendingWork.Flush();

        Assert.Equal(1, new Settings(file).wins);
        Assert.Equal(40, new Settings(new FileStreamStrategy("settings.bin.unreadable2", folder), otherKey).wins);
    }

    [Fact]
    public void Settings_that_come_from_elsewhere_while_the_game_runs_are_renamed_and_not_overwritten()
    {
        var file = new FileStreamStrategy("settings.bin", folder);
        var settings = new Settings(file);
        // The first file was on a disk that is mounted late. The second one replaces this run's.
        foreach (int wins in new[] { 40, 50 })
        {
            // Each round puts foreign contents in place. The first Save must move them away and
            // the second must overwrite this run's own file: 40 moves, 41 and 42 are written, 50
            // moves, 51 and 52 are written.
            file.Write(new CryptFile().EncryptData($$"""{"wins":{{wins}}}"""));
            Save(settings, wins + 1);
            Save(settings, wins + 2);
        }

        Assert.Equal(
            [52, 40, 50],
            new[] { "", ".unreadable1", ".unreadable2" }.Select(suffix =>
                new Settings(new FileStreamStrategy("settings.bin" + suffix, folder)).wins
            )
        );
        Assert.False(File.Exists(At("settings.bin.unreadable3")));
    }

    [Fact]
    public void Settings_that_this_run_has_written_are_overwritten_whichever_of_them_the_file_has()
    {
        var disk = new Disk("settings.bin", folder);
        var settings = new Settings(disk);
        Save(settings, 1);
        var first = disk.ReadAll() ?? [];
        Save(settings, 2);
        disk.failures = 1;
        Save(settings, 3);
        Save(settings, 4);
        // Puts back the contents of the first save. The settings must recognise them as their own
        // although newer ones were written since, and although one save failed.
        disk.Write(first);
        Save(settings, 5);

        Assert.Equal(5, new Settings(disk).wins);
        Assert.Empty(Directory.GetFiles(folder, "*.unreadable*"));
    }

    [Fact]
    public void Settings_that_cannot_be_saved_because_the_unreadable_file_is_locked_are_reported()
    {
        var disk = new Disk("settings.bin", folder) { isLocked = true };
        disk.Write("unreadable");
        List<Error> heard = [];
        disk.WriteFailed += heard.Add;

        // The unreadable file cannot be renamed, so the save must give up and report it instead of
        // overwriting the file.
        new Settings(disk).Save();
        PendingWork.Flush();

        Assert.Contains("The file is in use.", Assert.Single(heard).GetLocalisedError());
        Assert.Equal("unreadable", disk.ReadAllAsString());
    }

    [Fact]
    public void The_settings_key_has_a_default_value_and_can_be_configured()
    {
        var shipped = Convert.FromHexString("7c3e91a4d05b28f6e1947a0c5d3b86e2");
        var cipher = new CryptFile().EncryptData("forty");
        // Decryption keeps the padding: 5 letters and 11 zero characters make 16.
        Assert.Equal("forty" + new string('\0', 11), new CryptFile(shipped, shipped).DecryptData(cipher));

        Environment.SetEnvironmentVariable("TARSOVIN_SETTINGS_KEY", new string('0', 32));
        var other = new CryptFile();
        // The variable applies to the whole process, so it is removed at once. The object must
        // have read it in its constructor, since it encrypts only afterwards. The variable
        // replaces the first argument of the constructor, not the second.
        Environment.SetEnvironmentVariable("TARSOVIN_SETTINGS_KEY", null);
        Assert.Equal(new CryptFile(new byte[16], shipped).EncryptData("forty"), other.EncryptData("forty"));
    }

    [Theory]
    [InlineData("a.png", "a.png")]
    [InlineData("./images\\a.png", "images/a.png")]
    [InlineData("images/../..a", "..a")]
    [InlineData("../a.png", null)]
    [InlineData("images\\..\\..\\a.png", null)]
    [InlineData("/etc/passwd", null)]
    [InlineData("C:a.png", null)]
    [InlineData(".. /a.png", null)]
    [InlineData("images/..", null)]
    [InlineData("link/a.png", null)]
    [InlineData("", null)]
    public void A_file_name_is_resolved_inside_its_folder_or_rejected(string name, string? inside)
    {
        // The link leads out of the folder, so link/a.png must be rejected although its text looks
        // harmless. By contrast, ..a is an ordinary name, and images/.. is rejected because it is
        // the folder itself.
        Directory.CreateSymbolicLink(At("link"), Path.GetTempPath());
        Assert.Equal(inside != null, SafePath.TryResolve(folder, name, out var path));
        Assert.Equal(inside == null ? null : At(inside), path);
    }

    [Fact]
    public void A_folder_can_be_zipped_and_extracted_but_does_not_overwrite_an_old_archive()
    {
        AtomicFile.Write(At("from/meta.json"), [1]);
        AtomicFile.Write(At("from/images/é.png"), [2, 3]);
        Assert.True(ZipManager.CreateZipArchive(At("from"), At("a.zip"), includeFolder: false).TryGet(out var archive));
        archive.Dispose();

        Assert.False(ZipManager.CreateZipArchive(At("from"), At("a.zip"), includeFolder: false).HasValue());
        Assert.False(ZipManager.CreateZipArchive(At("nowhere"), At("b.zip"), includeFolder: false).HasValue());
        Assert.False(File.Exists(At("b.zip")));

        ZipManager.DecompressZipArchive(At("a.zip"), At("to"));
        // With includeFolder false, the entries are relative to the source folder, so there is no
        // folder named from in the target.
        Assert.Equal([2, 3], File.ReadAllBytes(At("to/images/é.png")));
    }

    [Theory]
    [InlineData("../escaped")]
    [InlineData("..\\escaped")]
    [InlineData("/escaped")]
    public void An_archive_with_an_entry_outside_of_the_target_folder_is_rejected(string entry)
    {
        using (var archive = ZipFile.Open(At("a.zip"), ZipArchiveMode.Create))
        {
            // The valid entry comes first, yet nothing of it may be extracted. The final assertion
            // finds only the archive, so the names have to be checked before any file is written.
            archive.CreateEntry("harmless");
            archive.CreateEntry(entry);
        }
        Assert.Throws<IOException>(() => ZipManager.DecompressZipArchive(At("a.zip"), At("to")));
        Assert.Equal([At("a.zip")], Directory.GetFileSystemEntries(folder));
    }

    /// <summary>
    /// Flushing after each save keeps successive saves from being merged into one write.
    /// </summary>
    static void Save(Settings settings, int wins)
    {
        settings.wins = wins;
        settings.Save();
        PendingWork.Flush();
    }
}
