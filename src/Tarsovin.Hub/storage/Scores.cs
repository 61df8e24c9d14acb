using Dapper;

namespace Tarsovin.Hub;

/// <summary>The boards: one entry a player, highest first, and of equal scores the earlier first.</summary>
public sealed class Scores(Database database)
{
    const string Keep = """
        INSERT INTO scores VALUES (@Name, @Seed, @player, @Score, @first, @second, unixepoch('subsec'))
        ON CONFLICT DO UPDATE SET score = @Score, first = @first, second = @second, reached = excluded.reached
        WHERE @Score > score OR (@keepsLatest AND @Score <> score)
        """;

    const string Page = """
        SELECT player.id, player.name, score, first, second, partner.name
        FROM scores JOIN players player ON player.id = scores.player
        LEFT JOIN players partner ON @isCoop AND partner.id = ((first << 32) | (second & 0xFFFFFFFF))
        WHERE board = @Name AND seed = @Seed
        ORDER BY score DESC, reached, player.id LIMIT @count OFFSET @skipped
        """;

    /// <summary>False if any of them fits no board.</summary>
    public bool Add(ulong player, BoardScore[] scores)
    {
        var rows = scores
            .Where(it =>
                it is { Details: not null }
                && Boards.Exists(it.Name)
                && it.Details.Length == Boards.DetailCount(it.Name)
            )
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
        database.Execute(Keep, rows);
        return rows.Count == scores.Length;
    }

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
                count,
                skipped,
            };
            return new BoardPage(
                db.QuerySingle<int>("SELECT count(*) FROM scores WHERE board = @Name AND seed = @Seed", values),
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
