using Dapper;
using Microsoft.Extensions.Logging.Abstractions;

namespace Tarsovin.Hub;

/// <summary>Tells the hub's owner whom and what there is, each line beginning as one of bans.txt would.</summary>
static class Listing
{
    public static void Print(string hub)
    {
        var banned = new Bans(hub, NullLogger.Instance).Lines.Select(Bans.Parse).ToHashSet();
        using var database = Database.Open(hub);
        foreach (
            var (kind, id, text) in database.Query<(string, long, string)>(
                """
                SELECT 'player', id, name FROM players UNION ALL
                SELECT 'author', id, username FROM accounts UNION ALL
                SELECT 'scenario', uniqId, title || ', by ' || username || iif(hasArchive, '', ' (not in the store)')
                FROM scenarios JOIN accounts ON accounts.id = account
                """
            )
        )
            Console.WriteLine(
                $"{kind} {id}  {PlainText.Tidy(text)}{(banned.Contains((kind, (ulong)id)) ? " (banned)" : "")}"
            );
    }
}
