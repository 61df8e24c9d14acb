using Dapper;
using Microsoft.Data.Sqlite;
using Microsoft.Extensions.Logging.Abstractions;
using SQLitePCL;

namespace Tarsovin.Hub;

/// <summary>
/// Copies of all that a hub keeps. A backup is laid out like the hub's own folder, and making one and restoring it are
/// the same copy in two directions.
/// </summary>
static class Backup
{
    static readonly string[] replaced = [Database.FileName, "hub.db-wal", "hub.db-shm", Scenarios.Folder, "news.json"];
    static readonly string[] kept = [Bans.FileName, Removal.FileName];

    public static void Make(string hub, string backup)
    {
        if (Directory.Exists(backup) && Directory.EnumerateFileSystemEntries(backup).Any())
            throw new IOException($"{backup} has something in it already.");
        Copy(hub, backup);
        Console.WriteLine($"The backup of {hub} is in {backup}");
        PrintContents(backup);
    }

    /// <summary>
    /// What it replaces is moved aside, with the database's journal, which would otherwise be played into the older one.
    /// Bans and removals stay as they are: whoever was shut out or removed since the backup does not come back with it.
    /// </summary>
    public static void Restore(string hub, string backup)
    {
        // Before anything is made in the hub's folder.
        Database.Open(backup).Dispose();
        using var claim = new DataFolder(hub);
        string incoming = Path.Combine(hub, "restoring");
        Copy(backup, incoming);
        if (File.Exists(Path.Combine(hub, Database.FileName)))
            KeepWhomItBans(hub, incoming);
        Removal.Repeat(hub, incoming);

        string aside = Path.Combine(hub, $"before-restore-{DateTime.Now:yyyy-MM-dd-HHmmss}");
        foreach (string name in replaced)
            Move(name, hub, aside);
        foreach (string name in replaced)
            Move(name, incoming, hub);
        bool keepsBans = File.Exists(Path.Combine(hub, Bans.FileName));
        foreach (string name in kept.Where(name => !File.Exists(Path.Combine(hub, name))))
            Move(name, incoming, hub);
        Directory.Delete(incoming, recursive: true);
        Console.WriteLine($"{hub} is as it was when {backup} was made, but without anybody removed since.");
        PrintContents(hub);
        if (keepsBans)
            Console.WriteLine($"Only {Bans.FileName} is still today's. Those whom it shuts out are counted here too.");
        if (Directory.Exists(aside))
            Console.WriteLine($"What it had since then is in {aside}, which you may delete.");
    }

    /// <summary>
    /// Adds those who are banned and came after the backup. The hub would otherwise take them for new, and give them
    /// numbers that no ban names.
    /// </summary>
    static void KeepWhomItBans(string hub, string incoming)
    {
        var bans = new Bans(hub, NullLogger.Instance);
        try
        {
            using var database = Database.Open(incoming);
            database.Execute("ATTACH @file AS old", new { file = Path.Combine(hub, Database.FileName) });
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
            Console.WriteLine($"Whoever came and was shut out since the backup may come back: {fault.Message}");
        }
    }

    static void PrintContents(string folder)
    {
        using var database = Database.Open(folder);
        var held = Listing.Read(database).Keys;
        int Count(string kind) => held.Count(it => it.kind == kind);
        Console.WriteLine(
            $"Players: {Count(Bans.Player)}, authors: {Count(Bans.Author)}, scenarios: {Count(Bans.Scenario)}"
        );
    }

    /// <summary>Makes the new folder under another name first, so that one cut short is not taken for a whole one.</summary>
    static void Copy(string from, string to)
    {
        string unfinished = to + ".unfinished";
        if (Directory.Exists(unfinished))
            Directory.Delete(unfinished, recursive: true);
        using (var source = Database.Open(from))
        {
            Directory.CreateDirectory(Path.Combine(unfinished, Scenarios.Folder));
            using var copy = Database.Open(unfinished, isNew: true);
            if (!TryCopy(source, copy))
                throw new IOException($"The database in {from} is damaged.");
            foreach (var (mark, extension) in Scenarios.Files)
            foreach (long uniqId in copy.Query<long>($"SELECT uniqId FROM scenarios WHERE {mark}").AsList())
                if (!TryCopy(Path.Combine(Scenarios.Folder, uniqId + extension), from, unfinished))
                {
                    copy.Execute($"UPDATE scenarios SET {mark} = 0 WHERE uniqId = @uniqId", new { uniqId });
                    Console.WriteLine($"{Scenarios.Folder}/{uniqId}{extension} is missing, and was left out.");
                }
        }
        foreach (string name in kept.Append("news.json"))
            TryCopy(name, from, unfinished);
        if (Directory.Exists(to))
            Directory.Delete(to, recursive: true);
        Directory.Move(unfinished, to);
    }

    /// <summary>False if it is damaged.</summary>
    static bool TryCopy(SqliteConnection source, SqliteConnection copy)
    {
        try
        {
            source.BackupDatabase(copy);
            // One file then holds it all, and can be copied on by any means.
            copy.Execute("PRAGMA journal_mode = DELETE");
            return copy.QueryFirst<string>("PRAGMA quick_check(1)") == "ok";
        }
        catch (SqliteException fault) when (fault.SqliteErrorCode is raw.SQLITE_CORRUPT or raw.SQLITE_NOTADB)
        {
            return false;
        }
    }

    /// <summary>False if there is no such file, as when an author deletes a scenario meanwhile.</summary>
    static bool TryCopy(string name, string from, string to)
    {
        try
        {
            File.Copy(Path.Combine(from, name), Path.Combine(to, name));
            return true;
        }
        catch (Exception fault) when (fault is FileNotFoundException or DirectoryNotFoundException)
        {
            return false;
        }
    }

    /// <summary>Moves the file or folder if there is one.</summary>
    static void Move(string name, string from, string to)
    {
        string source = Path.Combine(from, name);
        if (!Path.Exists(source))
            return;
        Directory.CreateDirectory(to);
        Directory.Move(source, Path.Combine(to, name));
    }
}
