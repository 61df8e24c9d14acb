using Dapper;
using Microsoft.Data.Sqlite;

namespace Tarsovin.Hub;

/// <summary>The store's scenarios: their records and votes in the database, and their files beside it.</summary>
public sealed class Scenarios(Database database, DataFolder data, Accounts accounts, Bans bans, ILogger<Scenarios> log)
{
    public const string Folder = "scenarios";

    /// <summary>The columns that tell whether a scenario has a file, and the extensions of these files.</summary>
    public static readonly (string column, string extension)[] Files = [("hasArchive", ".zip"), ("hasIcon", ".icon")];

    const int MaxPerAccount = 200;
    const string IsListed = "hasArchive AND visibility = 0";
    const string DateUpdated = "strftime('%m/%d/%Y %H:%M:%S', updated, 'unixepoch')";

    const string Matching = $"""
        FROM scenarios JOIN accounts ON accounts.id = account
        WHERE {IsListed} AND has_tags(tags, @Category)
            AND (has_words(title || ' ' || username || ' ' || description, @Search) OR uniqId = @Search)
        """;

    readonly string folder = data.Prepare(Folder);

    /// <summary>
    /// Adds the SQL functions that the queries use. SQLite's own ignore the case of ASCII letters only.
    /// </summary>
    public static void AddFunctions(SqliteConnection db)
    {
        const StringSplitOptions Tidy = StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries;
        db.CreateFunction(
            "has_words",
            (string text, string words) =>
                words.Split(' ', Tidy).All(word => text.Contains(word, StringComparison.OrdinalIgnoreCase))
        );
        db.CreateFunction(
            "has_tags",
            (string tags, string wanted) =>
                !wanted.Split(',', Tidy).Except(tags.Split(',', Tidy), StringComparer.OrdinalIgnoreCase).Any()
        );
    }

    public string ArchiveOf(long uniqId) => Path.Combine(folder, $"{uniqId}.zip");

    public string IconOf(long uniqId) => Path.Combine(folder, $"{uniqId}.icon");

    /// <summary>Writes the record. Returns its uniqId, and whether it is new.</summary>
    public (long uniqId, bool isNew) SaveRecord(Account owner, ScenarioDraft draft) =>
        database.Run(db =>
        {
            long? known = FindOwned(db, owner, draft.Id);
            long uniqId = known ?? Add(db, owner, draft.Id);
            db.Execute(
                """
                UPDATE scenarios SET title = @Title, description = @description, tags = @tags, visibility = @Visibility
                WHERE uniqId = @uniqId
                """,
                new
                {
                    uniqId,
                    draft.Title,
                    description = draft.Description ?? "",
                    tags = string.Join(',', draft.Tags ?? []),
                    draft.Visibility,
                }
            );
            return (uniqId, known == null);
        });

    public void CheckOwner(Account owner, ulong id) => database.Run(db => GetOwned(db, owner, id));

    public void SetArchive(Account owner, ulong id, Stream upload)
    {
        SetFile(
            owner,
            id,
            file => ScenarioArchive.Repack(upload, file),
            ArchiveOf,
            "UPDATE scenarios SET hasArchive = 1, updated = unixepoch('subsec') WHERE uniqId = @uniqId"
        );
        var (uniqId, title) = database.Find<(long, string)>(
            "SELECT uniqId, title FROM scenarios WHERE id = @id",
            new { id = (long)id }
        );
        log.LogInformation("{Author} published scenario {Id}: {Title}", owner, uniqId, PlainText.Tidy(title));
    }

    public void SetIcon(Account owner, ulong id, Stream icon) =>
        SetFile(owner, id, icon.CopyTo, IconOf, "UPDATE scenarios SET hasIcon = 1 WHERE uniqId = @uniqId");

    /// <summary>
    /// Takes a scenario out of the store. Its record stays, so that nobody else can publish under its id.
    /// </summary>
    public void Delete(Account owner, ulong id)
    {
        long uniqId = database.Run(db =>
            db.QuerySingle<long>(
                """
                DELETE FROM votes WHERE scenario = @own;
                UPDATE scenarios SET title = '', description = '', hasArchive = 0, hasIcon = 0, downloads = 0
                WHERE uniqId = @own RETURNING uniqId
                """,
                new { own = GetOwned(db, owner, id) }
            )
        );
        // Last: a crash then leaves files that nothing names, and never a record without its archive.
        DeleteFiles(uniqId);
        log.LogInformation("{Author} removed scenario {Id}", owner, uniqId);
    }

    /// <summary>
    /// Deletes the files of banned scenarios and of those by banned authors, and returns their titles. The records
    /// stay, so that nobody can publish under their ids.
    /// </summary>
    public List<string> TakeDown()
    {
        var banned = new { ids = bans.Of(Bans.Scenario).ToArray(), authors = bans.Of(Bans.Author).ToArray() };
        var rows = database.Query<(long uniqId, string title)>(
            "SELECT uniqId, title FROM scenarios WHERE (uniqId IN @ids OR account IN @authors) AND (hasArchive OR hasIcon)",
            banned
        );
        foreach (var (uniqId, _) in rows)
        {
            DeleteFiles(uniqId);
            database.Execute("UPDATE scenarios SET hasArchive = 0, hasIcon = 0 WHERE uniqId = @uniqId", new { uniqId });
        }
        return [.. rows.Select(row => PlainText.Tidy(row.title))];
    }

    public (int total, List<ScenarioRecord> page) Search(ScenarioQuery query, Func<long, string> iconUrl)
    {
        string order = query.Tab switch
        {
            "featured" => "coalesce(1.0 * ups / (ups + downs), 0) DESC, ups DESC, updated DESC",
            "all" => "downloads DESC, updated DESC",
            _ => "updated DESC",
        };
        var values = new
        {
            query.Search,
            query.Category,
            count = Math.Clamp(query.Count, 0, HubLimits.ScenariosInAPage),
            query.From,
        };
        string page = $"""
            SELECT username, {DateUpdated} AS date, description, hasIcon, scenarios.id, uniqId, tags, title, downloads,
                (SELECT count(*) FROM votes WHERE scenario = uniqId AND vote > 0) AS ups,
                (SELECT count(*) FROM votes WHERE scenario = uniqId AND vote < 0) AS downs
            {Matching} ORDER BY {order}, uniqId LIMIT @count OFFSET @From
            """;
        return database.Run(db =>
            (
                db.QuerySingle<int>($"SELECT count(*) {Matching}", values),
                db.Query<Row>(page, values).Select(row => row.ToRecord(iconUrl)).ToList()
            )
        );
    }

    public bool IsInStore(long uniqId) =>
        database.Find<bool>($"SELECT 1 FROM scenarios WHERE uniqId = @uniqId AND {IsListed}", new { uniqId });

    /// <summary>Returns the date of the last update, or null if the scenario is not listed.</summary>
    public string? CountDownload(long uniqId) =>
        database.Find<string>(
            $"UPDATE scenarios SET downloads = downloads + 1 WHERE uniqId = @uniqId AND {IsListed} RETURNING {DateUpdated}",
            new { uniqId }
        );

    public Vote? VoteOf(ulong player, long uniqId) =>
        IsInStore(uniqId)
            ? new(
                database.Find<int>(
                    "SELECT vote FROM votes WHERE scenario = @uniqId AND player = @player",
                    new { uniqId, player }
                )
            )
            : null;

    public void SetVote(ulong player, long uniqId, int vote) =>
        database.Execute(
            $"REPLACE INTO votes SELECT uniqId, @player, @vote FROM scenarios WHERE uniqId = @uniqId AND {IsListed}",
            new
            {
                uniqId,
                player,
                vote = Math.Sign(vote),
            }
        );

    long? FindOwned(SqliteConnection db, Account owner, ulong id)
    {
        // The author may have been banned since the upload began.
        accounts.CheckBan(owner);
        return db.Query<(long uniqId, long account)>(
                "SELECT uniqId, account FROM scenarios WHERE id = @id",
                new { id = (long)id }
            )
            .AsList() switch
        {
            [] => null,
            [var row] when bans.Contains(Bans.Scenario, (ulong)row.uniqId) => throw new Refusal(
                "banned",
                "The hub's owner has taken that scenario down."
            ),
            [var row] when row.account == owner.Id => row.uniqId,
            _ => throw new Refusal("owner", "That scenario belongs to another account."),
        };
    }

    // A record without a title is what Delete has left of a scenario.
    long GetOwned(SqliteConnection db, Account owner, ulong id) =>
        FindOwned(db, owner, id) is { } own
        && db.QuerySingle<string>("SELECT title FROM scenarios WHERE uniqId = @own", new { own }) != ""
            ? own
            : throw Refusal.NotFound("There is no such scenario.");

    // Games keep downloads by uniqId. It is a hash of the account's password hash and the author's id for the scenario.
    // So it differs from hub to hub, an author whose scenario is missing from a restored backup gets the same uniqId
    // again, and nobody else can.
    static long Add(SqliteConnection db, Account owner, ulong id)
    {
        // A full account forgets the oldest of its deleted scenarios.
        const string MakeRoom = """
            DELETE FROM scenarios WHERE uniqId =
                (SELECT uniqId FROM scenarios WHERE account = @Id AND title = '' ORDER BY updated LIMIT 1)
            """;
        int count = db.QuerySingle<int>("SELECT count(*) FROM scenarios WHERE account = @Id", owner);
        if (count >= MaxPerAccount && db.Execute(MakeRoom, owner) == 0)
            throw new Refusal("quota", $"An account has up to {MaxPerAccount} scenarios.");
        string secret = db.QuerySingle<string>("SELECT passwordHash FROM accounts WHERE id = @Id", owner);
        for (int attempt = 0; ; attempt++)
        {
            byte[] hash = Secrets.Hash($"{secret} {id} {attempt}");
            var row = new
            {
                uniqId = Math.Max(BitConverter.ToInt32(hash) & int.MaxValue, 1),
                id = (long)id,
                account = owner.Id,
            };
            if (
                db.Execute("INSERT OR IGNORE INTO scenarios (uniqId, id, account) VALUES (@uniqId, @id, @account)", row)
                == 1
            )
                return row.uniqId;
        }
    }

    void DeleteFiles(long uniqId)
    {
        File.Delete(ArchiveOf(uniqId));
        File.Delete(IconOf(uniqId));
    }

    void SetFile(Account owner, ulong id, Action<Stream> write, Func<long, string> pathOf, string update)
    {
        string temporary = Path.Combine(folder, $"{Guid.NewGuid():N}.tmp");
        try
        {
            using (var file = File.Create(temporary))
            {
                write(file);
                file.Flush(flushToDisk: true);
            }
            FileRights.Restrict(temporary, data.Root);
            database.Run(db =>
            {
                long uniqId = GetOwned(db, owner, id);
                string path = pathOf(uniqId);
                // On Windows, File.Move does not replace a file that somebody is downloading.
                if (File.Exists(path))
                    File.Replace(temporary, path, destinationBackupFileName: null);
                else
                    File.Move(temporary, path);
                return db.Execute(update, new { uniqId });
            });
        }
        finally
        {
            File.Delete(temporary);
        }
    }

    sealed class Row
    {
        public required string Username { get; init; }
        public required string Date { get; init; }
        public required string Description { get; init; }
        public required string Tags { get; init; }
        public required string Title { get; init; }
        public bool HasIcon { get; init; }
        public long Id { get; init; }
        public long UniqId { get; init; }
        public int Downloads { get; init; }
        public int Ups { get; init; }
        public int Downs { get; init; }

        public ScenarioRecord ToRecord(Func<long, string> iconUrl) =>
            new(
                Username,
                Date,
                Description,
                HasIcon ? iconUrl(UniqId) : "",
                (ulong)Id,
                UniqId,
                Score: Ups == 0 ? 0 : (float)Ups / (Ups + Downs),
                Ups,
                Downs,
                Tags.Split(',', StringSplitOptions.RemoveEmptyEntries),
                // The game would interpret tags such as <size=300>.
                PlainText.Tidy(Title.Replace("<", "").Replace(">", "")),
                Downloads
            );
    }
}
