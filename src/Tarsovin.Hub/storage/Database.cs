using Dapper;
using Microsoft.Data.Sqlite;

namespace Tarsovin.Hub;

/// <summary>The hub's one SQLite file. A write has reached the disk by the time that it returns.</summary>
public sealed class Database : IDisposable
{
    public const string FileName = "hub.db";

    // The columns first and second of a score are the details of a BoardScore. The id of a scenario was chosen by its
    // author's tool. Its uniqId was chosen by the hub, and identifies it in votes, file names and bans.
    public const string Schema = """
        PRAGMA journal_mode = WAL;
        PRAGMA synchronous = FULL;
        PRAGMA foreign_keys = ON;
        CREATE TABLE IF NOT EXISTS hub (id TEXT NOT NULL);
        INSERT INTO hub SELECT lower(hex(randomblob(16))) WHERE NOT EXISTS (SELECT * FROM hub);
        CREATE TABLE IF NOT EXISTS players (id INTEGER PRIMARY KEY, tokenHash BLOB NOT NULL, name TEXT NOT NULL);
        CREATE TABLE IF NOT EXISTS firstPlayer (id INTEGER NOT NULL);
        CREATE TABLE IF NOT EXISTS statistics (
            player INTEGER REFERENCES players, name TEXT, value INTEGER NOT NULL, PRIMARY KEY (player, name));
        CREATE TABLE IF NOT EXISTS slots (
            player INTEGER PRIMARY KEY REFERENCES players, version INTEGER NOT NULL, bytes BLOB NOT NULL);
        CREATE TABLE IF NOT EXISTS scores (
            board TEXT, seed INTEGER, player INTEGER REFERENCES players, score INTEGER NOT NULL,
            first INTEGER NOT NULL, second INTEGER NOT NULL, reached REAL NOT NULL, PRIMARY KEY (board, seed, player));
        CREATE INDEX IF NOT EXISTS ranking ON scores (board, seed, score DESC, reached);
        CREATE INDEX IF NOT EXISTS challenges ON scores (player, seed) WHERE seed > 0;
        CREATE TABLE IF NOT EXISTS meetings (low INTEGER, high INTEGER, PRIMARY KEY (low, high)) WITHOUT ROWID;
        CREATE TABLE IF NOT EXISTS matchEnds (lobby INTEGER PRIMARY KEY, loser INTEGER NOT NULL);
        CREATE TABLE IF NOT EXISTS accounts (
            id INTEGER PRIMARY KEY, email TEXT NOT NULL UNIQUE COLLATE NOCASE,
            username TEXT NOT NULL UNIQUE COLLATE NOCASE, passwordHash TEXT NOT NULL);
        CREATE TABLE IF NOT EXISTS sessions (
            sidHash BLOB PRIMARY KEY, account INTEGER NOT NULL REFERENCES accounts, opened INTEGER NOT NULL);
        CREATE TABLE IF NOT EXISTS scenarios (
            uniqId INTEGER PRIMARY KEY, id INTEGER NOT NULL UNIQUE, account INTEGER NOT NULL REFERENCES accounts,
            title TEXT, description TEXT, tags TEXT, visibility INTEGER, updated REAL,
            hasArchive INTEGER DEFAULT 0, hasIcon INTEGER DEFAULT 0, downloads INTEGER DEFAULT 0);
        CREATE TABLE IF NOT EXISTS votes (
            scenario INTEGER REFERENCES scenarios ON DELETE CASCADE, player INTEGER REFERENCES players,
            vote INTEGER NOT NULL, PRIMARY KEY (scenario, player));
        CREATE INDEX IF NOT EXISTS tally ON votes (scenario, vote);
        """;

    readonly Lock turn = new();
    readonly SqliteConnection connection;

    public Database(DataFolder folder)
    {
        connection = Create(Path.Combine(folder.Root, FileName));
        connection.Execute(Schema);
        Scenarios.AddFunctions(connection);
        HubId = connection.QuerySingle<string>("SELECT id FROM hub");
    }

    public string HubId { get; }

    /// <summary>Opens the database of a backup, or of a hub that may be using it meanwhile.</summary>
    public static SqliteConnection Open(string folder)
    {
        string file = Path.Combine(folder, FileName);
        try
        {
            File.OpenHandle(file, share: FileShare.ReadWrite).Dispose();
        }
        catch (Exception fault) when (fault is FileNotFoundException or DirectoryNotFoundException)
        {
            throw new IOException(
                Restore.IsUnfinished(folder)
                    ? $"A restore of {folder} was cut short. The hub finishes it as it starts."
                    : $"No hub has kept anything in {folder}"
            );
        }
        return Create(file);
    }

    /// <summary>Opens the file, and creates it if there is none.</summary>
    public static SqliteConnection Create(string file)
    {
        var connection = new SqliteConnection(
            new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ToString()
        );
        connection.Open();
        return connection;
    }

    /// <summary>Runs the work as one transaction, while all others wait.</summary>
    public T Run<T>(Func<SqliteConnection, T> work)
    {
        lock (turn)
        {
            using var transaction = connection.BeginTransaction();
            var result = work(connection);
            transaction.Commit();
            return result;
        }
    }

    /// <summary>Returns the number of rows changed.</summary>
    public int Execute(string sql, object values) => Run(db => db.Execute(sql, values));

    public List<T> Query<T>(string sql, object values) => Run(db => db.Query<T>(sql, values).AsList());

    public T? Find<T>(string sql, object values) => Run(db => db.QuerySingleOrDefault<T>(sql, values));

    public void Dispose()
    {
        lock (turn)
            connection.Dispose();
    }
}
