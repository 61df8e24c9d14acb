/*
 * Joins the hub's database with its bans by a key of kind and number, which Removal also looks up
 * in the result of Read, so the key must keep the form that Bans.Parse returns.
 */
using Dapper;
using Microsoft.Data.Sqlite;
using Microsoft.Extensions.Logging.Abstractions;

namespace Tarsovin.Hub;

/// <summary>
/// The "list" command: all players and authors, and the scenarios that have not been deleted, in lines that bans.txt
/// takes.
/// </summary>
static class Listing
{
    public static void Print(string hubFolder)
    {
        var banned = new Bans(hubFolder, NullLogger.Instance).Lines.Select(Bans.Parse).ToHashSet();
        using var database = Database.Open(hubFolder);
        var known = Read(database);
        foreach (var (entry, line) in known)
            Console.WriteLine(banned.Contains(entry) ? $"{line} (banned)" : line);
        // A folder without a database has already failed in Database.Open, so here the database
        // exists but has no rows to list.
        if (known.Count == 0)
            Console.WriteLine($"Nobody has signed in to the hub in {hubFolder} yet.");
    }

    /// <summary>
    /// Numbers are unique only within a kind: player 7 and author 7 are two entries. Without
    /// scores, max(reached) is NULL and would make the player's whole text NULL, hence the
    /// coalesce. The title test drops NULL as well as empty titles.
    /// </summary>
    public static Dictionary<(string kind, ulong id), string> Read(SqliteConnection database) =>
        database
            .Query<(string kind, long id, string text)>(
                """
                SELECT 'player', id,
                    name || coalesce(', last score at ' || datetime(max(reached), 'unixepoch', 'localtime'), '')
                FROM players LEFT JOIN scores ON player = id GROUP BY id UNION ALL
                SELECT 'author', id, username FROM accounts UNION ALL
                SELECT 'scenario', uniqId, title || ', by ' || username || iif(hasArchive, '', ' (not in the store)')
                FROM scenarios JOIN accounts ON accounts.id = account WHERE title <> ''
                """
            )
            .ToDictionary(it => (it.kind, (ulong)it.id), it => $"{it.kind} {it.id}  {PlainText.Tidy(it.text)}");
}
