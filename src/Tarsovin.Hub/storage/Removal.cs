using Dapper;
using Microsoft.Data.Sqlite;
using Microsoft.Extensions.Logging.Abstractions;

namespace Tarsovin.Hub;

/// <summary>
/// Deletes all that a hub keeps of a player or an author. Their numbers are noted in a file, so that an older backup
/// does not bring them back.
/// </summary>
static class Removal
{
    public const string FileName = "removed.txt";

    const string OfPlayer = """
        DELETE FROM statistics WHERE player = @id;
        DELETE FROM slots WHERE player = @id;
        DELETE FROM scores WHERE player = @id;
        DELETE FROM votes WHERE player = @id;
        DELETE FROM meetings WHERE @id IN (low, high);
        UPDATE scores SET first = 0, second = 0 WHERE board IN @Coop AND first = @upperHalf AND second = @lowerHalf;
        UPDATE firstPlayer SET id = 0 WHERE id = @id;
        UPDATE matchEnds SET loser = 0 WHERE loser = @id;
        DELETE FROM players WHERE id = @id;
        """;

    const string OfAuthor = """
        DELETE FROM votes WHERE scenario IN (SELECT uniqId FROM scenarios WHERE account = @id);
        DELETE FROM scenarios WHERE account = @id;
        DELETE FROM sessions WHERE account = @id;
        DELETE FROM accounts WHERE id = @id;
        """;

    /// <summary>Drops the copies that SQLite has left in unused parts of the file as it moved rows.</summary>
    const string Purge = "VACUUM";

    /// <param name="words">A line of the listing, or as much of it as <see cref="Bans.Parse"/> needs.</param>
    public static void Run(string hubFolder, string[] words)
    {
        var whom = Bans.Parse(string.Join(' ', words));
        // If this is not a hub's folder, fail before anything is created in it.
        Database.Open(hubFolder).Dispose();
        using var folder = new DataFolder(hubFolder);
        using var database = Database.Open(hubFolder);
        string entry = $"{whom.kind} {whom.id}";
        bool isKnown = Listing.Read(database).TryGetValue(whom, out var line);
        // Somebody can be removed a second time, in case the first was interrupted before the purge.
        if (whom.kind is not (Bans.Player or Bans.Author) || !(isKnown || LinesIn(hubFolder).Contains(entry)))
            throw new IOException("No player or author has that number. \"list\" shows them.");
        var bans = new Bans(hubFolder, NullLogger.Instance);
        if (whom.kind == Bans.Author && IsShutOut(database, whom.id, bans))
            throw new IOException(
                $"{Bans.FileName} names that author, or a scenario of theirs. Once removed, they could register and publish again. If they may, delete those lines first."
            );
        if (isKnown)
            File.AppendAllText(Path.Combine(hubFolder, FileName), $"{entry}\n");
        // If root runs this and is interrupted, the hub's user must be able to read the new file.
        folder.KeepPrivate();
        try
        {
            Delete(database, hubFolder, whom);
            database.Execute(Purge);
        }
        catch (SqliteException fault)
        {
            Console.Error.WriteLine(
                $"Not everything could be removed: {fault.Message} Repeat the command once that is solved."
            );
            Environment.ExitCode = 1;
            return;
        }
        Console.WriteLine($"Removed: {line ?? entry}");
        if (bans.Contains(whom.kind, whom.id))
            Console.WriteLine($"They stay shut out: leave their number in {Bans.FileName}, but not their name.");
        Console.WriteLine("Older backups, and what a restore has moved aside, still hold the data. Delete those too.");
    }

    /// <summary>Repeats in a restored copy all removals since the backup was made.</summary>
    public static void Repeat(string hubFolder, string incomingFolder)
    {
        // Skip removals from before the backup. If such a player is in it, they had signed in again after the removal.
        var since = LinesIn(hubFolder);
        foreach (string line in LinesIn(incomingFolder))
            since.Remove(line);
        using var database = Database.Open(incomingFolder);
        foreach (string line in since)
            Delete(database, incomingFolder, Bans.Parse(line));
        database.Execute(Purge);
    }

    static List<string> LinesIn(string folder)
    {
        string file = Path.Combine(folder, FileName);
        return File.Exists(file) ? [.. File.ReadLines(file)] : [];
    }

    static bool IsShutOut(SqliteConnection database, ulong author, Bans bans) =>
        bans.Contains(Bans.Author, author)
        || database
            .Query<long>("SELECT uniqId FROM scenarios WHERE account = @author", new { author })
            .Any(it => bans.Contains(Bans.Scenario, (ulong)it));

    static void Delete(SqliteConnection database, string folder, (string kind, ulong id) whom)
    {
        // A co-op score has the id of the other player as two numbers.
        int[] otherPlayer = Boards.PartnerDetails(whom.id);
        var values = new
        {
            whom.id,
            Boards.Coop,
            upperHalf = otherPlayer[0],
            lowerHalf = otherPlayer[1],
        };
        bool isAuthor = whom.kind == Bans.Author;
        var scenarios = isAuthor
            ? database.Query<long>("SELECT uniqId FROM scenarios WHERE account = @id", values).AsList()
            : [];
        // The files first: if this is killed, the author is still listed and can be removed again.
        foreach (long uniqId in scenarios)
        foreach (var (_, extension) in Scenarios.Files)
            File.Delete(Path.Combine(folder, Scenarios.Folder, uniqId + extension));
        // An older hub's database lacks some of the tables.
        database.Execute(Database.Schema);
        // Deleted rows would otherwise stay readable in the file.
        database.Execute("PRAGMA secure_delete = ON");
        using var transaction = database.BeginTransaction();
        database.Execute(isAuthor ? OfAuthor : OfPlayer, values);
        transaction.Commit();
    }
}
