using Dapper;
using Microsoft.Data.Sqlite;
using Microsoft.Extensions.Logging.Abstractions;

namespace Tarsovin.Hub;

/// <summary>
/// Replaces a hub's data by a backup. A kill at any moment loses nothing: the hub's own files are untouched until the
/// new ones are complete, and from then on the next start of the hub finishes the restore. The temporary folder is
/// renamed after each step, so its name shows how far the restore has come.
/// </summary>
static class Restore
{
    /// <summary>Matches every folder that a restore creates in the hub's folder.</summary>
    public const string FolderPattern = "*restore-*";

    const string Copying = "restore-copying";
    const string Ready = "restore-ready";
    const string MovingIn = "restore-moving-in";
    const string Old = "old";

    static readonly string[] replaced = [Database.FileName, "hub.db-wal", "hub.db-shm", Scenarios.Folder, "news.json"];

    /// <summary>
    /// These stay if the hub has them: whoever was shut out or removed since the backup does not come back.
    /// </summary>
    static readonly string[] kept = [Bans.FileName, Removal.FileName];

    public static void Run(string hubFolder, string backupFolder)
    {
        // If this is not a sound backup, fail before anything is created in the hub's folder.
        Database.Open(backupFolder).Dispose();
        Backup.Verify(backupFolder);
        if (Array.Find(replaced, name => IsMountPoint(Path.Combine(hubFolder, name))) is { } mounted)
            throw new IOException(
                $"{Path.Combine(hubFolder, mounted)} is a mount point, which a restore cannot replace. Unmount it first."
            );
        using var folder = new DataFolder(hubFolder);
        using var copyingLock = DataFolder.LockForCopying(hubFolder, FileShare.None);
        string copy = Path.Combine(hubFolder, Copying);
        FileRights.CreateFolder(hubFolder, Copying);
        Backup.Copy(backupFolder, copy);
        if (File.Exists(Path.Combine(hubFolder, Database.FileName)))
            KeepBanned(hubFolder, copy);
        Removal.Repeat(hubFolder, copy);
        FileRights.CreateFolder(copy, Old);
        folder.KeepPrivate();
        bool keepsBans = File.Exists(Path.Combine(hubFolder, Bans.FileName));
        bool knowsRemovals = File.Exists(Path.Combine(hubFolder, Removal.FileName));

        Directory.Move(copy, Path.Combine(hubFolder, Ready));
        Finish(hubFolder);
        Console.WriteLine($"{hubFolder} is as it was when {backupFolder} was made.");
        Console.WriteLine(
            knowsRemovals
                ? $"Whoever was added to its {Removal.FileName} since is removed again."
                : $"It had no {Removal.FileName}. If you have removed anybody since, remove them again."
        );
        Backup.PrintContents(hubFolder);
        if (keepsBans)
            Console.WriteLine($"Only {Bans.FileName} is still today's. Those whom it shuts out are counted here too.");
    }

    public static bool IsUnfinished(string hubFolder) =>
        Directory.Exists(Path.Combine(hubFolder, Ready)) || Directory.Exists(Path.Combine(hubFolder, MovingIn));

    /// <summary>Takes the steps that are left of a restore, if there is one. Each can be repeated.</summary>
    public static void Finish(string hubFolder)
    {
        string copying = Path.Combine(hubFolder, Copying);
        string ready = Path.Combine(hubFolder, Ready);
        string movingIn = Path.Combine(hubFolder, MovingIn);
        if (Directory.Exists(copying))
        {
            Directory.Delete(copying, recursive: true);
            Console.WriteLine("The last restore did not finish, and has changed nothing. Repeat it if you need it.");
        }
        if (Directory.Exists(ready))
        {
            foreach (string name in replaced)
                Move(Path.Combine(hubFolder, name), Path.Combine(ready, Old, name));
            Directory.Move(ready, movingIn);
        }
        if (!Directory.Exists(movingIn))
            return;
        // The database last, since a folder without one is not taken for a hub's.
        foreach (string name in kept.Concat(replaced.Reverse()))
            Move(Path.Combine(movingIn, name), Path.Combine(hubFolder, name));
        string old = Path.Combine(movingIn, Old);
        if (Directory.Exists(old) && Directory.GetFileSystemEntries(old).Length > 0)
            MoveAside(old, Path.Combine(hubFolder, $"before-restore-{DateTime.Now:yyyy-MM-dd-HHmmss}"));
        Directory.Delete(movingIn, recursive: true);
    }

    static bool IsMountPoint(string path) => Array.Exists(DriveInfo.GetDrives(), drive => drive.Name == path);

    static void MoveAside(string old, string aside)
    {
        while (Path.Exists(aside))
            aside += "-";
        Directory.Move(old, aside);
        Console.WriteLine($"What the hub had before the restore is in {aside}, which you may delete.");
    }

    /// <summary>Moves a file or folder, unless it is missing or the target exists.</summary>
    static void Move(string from, string to)
    {
        if (Path.Exists(from) && !Path.Exists(to))
            Directory.Move(from, to);
    }

    /// <summary>
    /// Adds players, authors and scenarios that are banned and newer than the backup. Otherwise such an author could
    /// register and publish again, with new ids that are not in the list of bans.
    /// </summary>
    static void KeepBanned(string hubFolder, string copy)
    {
        var bans = new Bans(hubFolder, NullLogger.Instance);
        try
        {
            using var database = Database.Open(copy);
            database.Execute("ATTACH @file AS old", new { file = Path.Combine(hubFolder, Database.FileName) });
            database.Execute(
                """
                INSERT OR IGNORE INTO players SELECT * FROM old.players WHERE id IN @players;
                INSERT OR IGNORE INTO accounts SELECT * FROM old.accounts WHERE id IN @authors
                    OR id IN (SELECT account FROM old.scenarios WHERE uniqId IN @scenarios);
                INSERT OR IGNORE INTO scenarios SELECT * FROM old.scenarios WHERE uniqId IN @scenarios;
                """,
                new
                {
                    players = bans.Of(Bans.Player).ToArray(),
                    authors = bans.Of(Bans.Author).ToArray(),
                    scenarios = bans.Of(Bans.Scenario).ToArray(),
                }
            );
        }
        catch (SqliteException fault)
        {
            Console.WriteLine(
                $"Whoever joined after the backup and was then banned may be able to return: {fault.Message}"
            );
        }
    }
}
