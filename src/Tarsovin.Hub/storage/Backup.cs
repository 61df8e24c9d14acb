using System.Security.Cryptography;
using System.Text;
using Dapper;
using Microsoft.Data.Sqlite;
using SQLitePCL;

namespace Tarsovin.Hub;

/// <summary>
/// Copies of all that a hub keeps. A backup is laid out like the hub's own folder, and making one and restoring it are
/// the same copy in two directions.
/// </summary>
static class Backup
{
    /// <summary>
    /// The database while it is being copied. It gets its name last, so no unfinished copy looks complete.
    /// </summary>
    const string Unfinished = Database.FileName + ".unfinished";

    /// <summary>The checksum of a backup's database, as sha256sum writes it. Older backups have none.</summary>
    public const string ChecksumFile = Database.FileName + ".sha256";

    public static void Make(string hubFolder, string backupFolder)
    {
        if (backupFolder.StartsWith(hubFolder + Path.DirectorySeparatorChar, StringComparison.Ordinal))
            throw new IOException($"{backupFolder} is inside the hub's own folder. Name one elsewhere.");
        // If this is not a hub's folder, fail before anything is created in it.
        Database.Open(hubFolder).Dispose();
        using var copyingLock = DataFolder.LockForCopying(hubFolder, FileShare.ReadWrite);
        Copy(hubFolder, backupFolder);
        Console.WriteLine($"The backup of {hubFolder} is in {backupFolder}");
        PrintContents(backupFolder);
    }

    public static void PrintContents(string folder)
    {
        using var database = Database.Open(folder);
        int Count(string what) => database.QuerySingle<int>($"SELECT count(*) FROM {what}");
        Console.WriteLine(
            $"Players: {Count("players")}, authors: {Count("accounts")}, scenarios: {Count("scenarios WHERE hasArchive")}"
        );
    }

    /// <summary>Fails if the backup has a checksum and its database does not match it.</summary>
    public static void Verify(string backupFolder)
    {
        string checksum = Path.Combine(backupFolder, ChecksumFile);
        if (
            File.Exists(checksum)
            && File.ReadAllText(checksum) != ChecksumOf(Path.Combine(backupFolder, Database.FileName))
        )
            throw new IOException(
                $"The database in {backupFolder} is damaged. If you have no other backup, delete {checksum}, and it is restored as it is."
            );
    }

    static string ChecksumOf(string database)
    {
        using var file = File.OpenRead(database);
        return $"{Convert.ToHexStringLower(SHA256.HashData(file))}  {Database.FileName}\n";
    }

    /// <summary>Copies into a new or empty folder, which may be a mount point.</summary>
    public static void Copy(string from, string to)
    {
        using var source = Database.Open(from);
        CreateUnfinished(to);
        try
        {
            // Copy the list of removals before the database. A restore repeats only the removals that the copied list
            // lacks. In the other order, the list could name a player who is still in the copied database, and stays
            // there.
            foreach (string name in new[] { Removal.FileName, Bans.FileName, "news.json" })
                TryCopy(name, from, to);
            using (var copy = Database.Create(Path.Combine(to, Unfinished)))
            {
                if (!TryCopy(source, copy))
                    throw new IOException($"The database in {from} is damaged.");
                CopyScenarios(source, copy, from, to);
            }
            using (var checksum = new FileStream(Path.Combine(to, ChecksumFile), FileMode.CreateNew))
            {
                checksum.Write(Encoding.ASCII.GetBytes(ChecksumOf(Path.Combine(to, Unfinished))));
                checksum.Flush(flushToDisk: true);
            }
            File.Move(Path.Combine(to, Unfinished), Path.Combine(to, Database.FileName));
        }
        catch
        {
            foreach (var entry in new DirectoryInfo(to).EnumerateFileSystemInfos())
                if (entry is DirectoryInfo folder)
                    folder.Delete(recursive: true);
                else
                    entry.Delete();
            throw;
        }
    }

    /// <summary>
    /// Creates the unfinished database. Fails if the folder has anything in it, such as another process's copy.
    /// </summary>
    static void CreateUnfinished(string folder)
    {
        string file = Path.Combine(Directory.CreateDirectory(folder).FullName, Unfinished);
        var taken = new IOException($"{folder} has something in it already. Name a new folder.");
        try
        {
            new FileStream(file, FileMode.CreateNew).Dispose();
        }
        catch (IOException) when (File.Exists(file))
        {
            throw taken;
        }
        if (Directory.GetFileSystemEntries(folder) is [_])
            return;
        File.Delete(file);
        throw taken;
    }

    /// <summary>Leaves out files that are missing or damaged. The program's exit code is then 1.</summary>
    static void CopyScenarios(SqliteConnection source, SqliteConnection copy, string from, string to)
    {
        FileRights.CreateFolder(to, Scenarios.Folder);
        foreach (var (column, extension) in Scenarios.Files)
        foreach (long uniqId in copy.Query<long>($"SELECT uniqId FROM scenarios WHERE {column}").AsList())
        {
            string name = Path.Combine(Scenarios.Folder, uniqId + extension);
            if (TryCopy(name, from, to) && (extension != ".zip" || ScenarioArchive.IsSound(Path.Combine(to, name))))
                continue;
            File.Delete(Path.Combine(to, name));
            copy.Execute($"UPDATE scenarios SET {column} = 0 WHERE uniqId = @uniqId", new { uniqId });
            // The author may have deleted it since the database was copied.
            if (
                !source.QuerySingle<bool>(
                    $"SELECT EXISTS (SELECT * FROM scenarios WHERE uniqId = {uniqId} AND {column})"
                )
            )
                continue;
            Console.Error.WriteLine($"{Path.Combine(from, name)} is missing or damaged, and was left out.");
            Environment.ExitCode = 1;
        }
    }

    /// <summary>Copies a database. Returns false if it is damaged.</summary>
    static bool TryCopy(SqliteConnection source, SqliteConnection copy)
    {
        try
        {
            source.BackupDatabase(copy);
            // So that the database is a single file, which can be copied by any means.
            copy.Execute("PRAGMA journal_mode = DELETE");
            return copy.QueryFirst<string>("PRAGMA quick_check(1)") == "ok";
        }
        catch (SqliteException fault) when (fault.SqliteErrorCode is raw.SQLITE_CORRUPT or raw.SQLITE_NOTADB)
        {
            return false;
        }
    }

    /// <summary>Copies the contents without the permissions. Returns false if there is no such file.</summary>
    static bool TryCopy(string name, string from, string to)
    {
        try
        {
            // Otherwise, on Windows, an author could not publish an update meanwhile.
            const FileShare Others = FileShare.Read | FileShare.Delete;
            using var source = new FileStream(Path.Combine(from, name), FileMode.Open, FileAccess.Read, Others);
            using var copy = new FileStream(Path.Combine(to, name), FileMode.CreateNew);
            source.CopyTo(copy);
            copy.Flush(flushToDisk: true);
            return true;
        }
        catch (Exception fault) when (fault is FileNotFoundException or DirectoryNotFoundException)
        {
            return false;
        }
    }
}
