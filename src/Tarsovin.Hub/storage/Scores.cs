using Dapper;

namespace Tarsovin.Hub;

/// <summary>
/// The boards. Each player has one entry; the highest score comes first, and of equal ones the earlier. Co-op partners
/// who name each other are one entry, with their better score.
/// </summary>
public sealed class Scores(Database database, Players players, Bans bans)
{
    /// <summary>The limit for a player's weekly challenges, beyond which the oldest are deleted.</summary>
    const int MaxChallenges = 100;

    const string Upsert = """
        INSERT INTO scores VALUES (@Name, @Seed, @player, @Score, @first, @second, unixepoch('subsec'))
        ON CONFLICT DO UPDATE SET score = @Score, first = @first, second = @second, reached = excluded.reached
        WHERE @Score > score OR (@keepsLatest AND @Score <> score)
        """;

    const string DropOldChallenges = """
        DELETE FROM scores WHERE rowid IN
            (SELECT rowid FROM scores WHERE player = @player AND seed > 0
             ORDER BY seed DESC LIMIT -1 OFFSET @MaxChallenges)
        """;

    // Leaves out a co-op entry if the partner's entry for the same pair is better or, if they are equal, earlier. So
    // the scores are compared in one direction, and the times in the other. On a co-op board, "first" and "second" are
    // the halves of the partner's id.
    const string IsShown = """
        board = @Name AND seed = @Seed AND player NOT IN @banned AND NOT (@isCoop AND EXISTS
            (SELECT 1 FROM scores same WHERE same.board = scores.board AND same.seed = scores.seed
                AND same.player = ((scores.first << 32) | (scores.second & 0xFFFFFFFF))
                AND scores.player = ((same.first << 32) | (same.second & 0xFFFFFFFF))
                AND same.player NOT IN @banned
                AND (same.score, scores.reached, scores.player) > (scores.score, same.reached, same.player)))
        """;

    const string Page = $"""
        SELECT player.id, player.name, score, first, second, partner.name
        FROM scores JOIN players player ON player.id = scores.player
        LEFT JOIN players partner ON @isCoop AND partner.id = ((first << 32) | (second & 0xFFFFFFFF))
            AND partner.id NOT IN @banned
        WHERE {IsShown}
        ORDER BY score DESC, reached, player.id LIMIT @count OFFSET @skipped
        """;

    /// <summary>Stores the scores that are valid for their boards. Returns whether all were.</summary>
    public bool Add(ulong player, BoardScore[] scores)
    {
        var rows = scores
            .Where(FitsABoard)
            .Select(it => Boards.Coop.Contains(it.Name) ? WithoutStranger(player, it) : it)
            .Select(it => new
            {
                it.Name,
                Boards.Of(it).Seed,
                player,
                it.Score,
                first = it.Details.ElementAtOrDefault(0),
                second = it.Details.ElementAtOrDefault(1),
                keepsLatest = Boards.KeepsLatest(it.Name),
            })
            .ToList();
        database.Execute(Upsert, rows);
        if (rows.Exists(row => row.Seed > 0))
            database.Execute(DropOldChallenges, new { player, MaxChallenges });
        return rows.Count == scores.Length;
    }

    static bool FitsABoard(BoardScore? score) =>
        score is { Details: not null }
        && Boards.Exists(score.Name)
        && score.Details.Length == Boards.DetailCount(score.Name)
        && (
            !Boards.Challenges.Contains(score.Name)
            || ChallengeWeeks.HasBegun(Array.IndexOf(Boards.Challenges, score.Name), score.Details[1], DateTime.UtcNow)
        );

    /// <summary>
    /// Removes the partner if the two have never been in a lobby together, because a client could send any id.
    /// </summary>
    BoardScore WithoutStranger(ulong player, BoardScore score) =>
        players.HaveMet(player, Boards.PartnerIn(score.Details)) ? score : score with { Details = [0, 0] };

    public BoardPage Read(Board board, int first, int last) =>
        database.Run(db =>
        {
            int skipped = Math.Max(first, 1) - 1;
            long count = Math.Clamp((long)last - skipped, 0, HubLimits.ScoresInACall);
            var values = new
            {
                board.Name,
                board.Seed,
                isCoop = Boards.Coop.Contains(board.Name),
                banned = bans.Of(Bans.Player).ToArray(),
                count,
                skipped,
            };
            return new BoardPage(
                db.QuerySingle<int>($"SELECT count(*) FROM scores WHERE {IsShown}", values),
                [
                    .. db.Query<(long id, string name, int score, int first, int second, string? partner)>(Page, values)
                        .Select(
                            (row, index) =>
                            {
                                int[] details = Boards.DetailCount(board.Name) == 0 ? [] : [row.first, row.second];
                                var partner =
                                    row.partner == null ? null : new PlayerName(Boards.PartnerIn(details), row.partner);
                                return new BoardEntry(
                                    skipped + index + 1,
                                    new((ulong)row.id, row.name),
                                    row.score,
                                    details,
                                    partner
                                );
                            }
                        ),
                ]
            );
        });
}
