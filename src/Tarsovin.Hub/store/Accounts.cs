/*
 * Registers authors, checks their passwords and keeps their sessions in the database. A caller
 * gets an Account from Register, Check or OwnerOf and passes it to OpenSession for a session id,
 * which OwnerOf later turns back into the account. Only hashes of passwords and session ids are
 * stored, so the id that OpenSession returns cannot be read back later. Check and OwnerOf both end
 * in CheckBan, so a ban also stops sessions that are already open.
 */
using System.Security.Cryptography;
using Microsoft.AspNetCore.Identity;

namespace Tarsovin.Hub;

public sealed record Account(long Id, string Username)
{
    public override string ToString() => $"{Username} (author {Id})";
}

/// <summary>The accounts of those who publish scenarios, and their sessions. They are separate from players.</summary>
public sealed class Accounts
{
    const int MinPasswordLength = 8;
    const int MaxTextLength = 254;
    const int MaxSessions = 10;
    /// <summary>
    /// Thirty days, or 2,592,000 seconds, counted from the opening of the session; OwnerOf does not
    /// extend it.
    /// </summary>
    const int SessionSeconds = 30 * 24 * 60 * 60;

    readonly Database database;
    readonly Bans bans;
    readonly PasswordHasher<string> hasher = new();
    readonly string dummyHash;

    public Accounts(Database database, Bans bans)
    {
        (this.database, this.bans) = (database, bans);
        dummyHash = hasher.HashPassword("", Secrets.Create());
    }

    public Account Register(string email, string username, string password)
    {
        if (email.Length > MaxTextLength || email.Split('@') is not [[_, ..], [_, ..]])
            throw new Refusal("invalid", "That is not an e-mail address.");
        // A name that tidying would alter is refused rather than stored in another form than the
        // author typed.
        if (username != PlayerName.Tidy(username))
            throw new Refusal(
                "invalid",
                $"A user name is one line of up to {PlayerName.MaxLength} characters, without < or > or anything that cannot be seen."
            );
        if (password.Length is < MinPasswordLength or > MaxTextLength)
            throw new Refusal("invalid", $"A password has {MinPasswordLength} to {MaxTextLength} characters.");

        var row = new
        {
            // Random, not sequential: after an old backup was restored, the next id could be one that is already
            // banned.
            id = RandomNumberGenerator.GetInt32(1, int.MaxValue),
            email,
            username,
            hash = hasher.HashPassword(email, password),
        };
        // On a conflict the insert is ignored and returns no row, which the nullable type turns
        // into null. The database thus decides whether a name is free, and two simultaneous
        // registrations cannot both get it.
        return
            database.Find<long?>(
                "INSERT OR IGNORE INTO accounts VALUES (@id, @email, @username, @hash) RETURNING id",
                row
            )
                is { } id
            ? new(id, username)
            : throw new Refusal("taken", "That e-mail address or user name is taken.");
    }

    public Account Check(string email, string password)
    {
        var (id, username, hash) = database.Find<(long, string, string?)>(
            "SELECT id, username, passwordHash FROM accounts WHERE email = @email",
            new { email }
        );
        // A hash is checked for an unknown address too, or the response time would tell who has an account.
        bool isRight =
            hasher.VerifyHashedPassword(email, hash ?? dummyHash, password) != PasswordVerificationResult.Failed;
        // The hash must be tested for null as well, because an unknown address was compared with
        // the dummy. The ban is looked up last, so only somebody with the right password learns of
        // it.
        return hash != null && isRight
            ? CheckBan(new(id, username))
            : throw new Refusal("login", "The e-mail address or the password is wrong.");
    }

    public Account OwnerOf(string? sid) =>
        CheckBan(
            database.Find<Account>(
                """
                SELECT id, username FROM accounts JOIN sessions ON account = id
                WHERE sidHash = @hash AND opened > unixepoch() - @SessionSeconds
                """,
                new { hash = Secrets.Hash(sid), SessionSeconds }
            ) ?? throw new Refusal("session", "The session is not valid. Log in again.")
        );

    /// <summary>Returns the new session's id. If the account has too many sessions, the oldest are closed.</summary>
    public string OpenSession(Account account)
    {
        string sid = Secrets.Create();
        // The new session is inserted before the count is cut: with 10 stored it becomes the 11th,
        // and the one with the lowest rowid goes. LIMIT -1 means no limit, so all beyond the
        // newest 10 are deleted. Expired rows count too.
        database.Execute(
            """
            INSERT INTO sessions VALUES (@hash, @Id, unixepoch());
            DELETE FROM sessions WHERE rowid IN
                (SELECT rowid FROM sessions WHERE account = @Id ORDER BY rowid DESC LIMIT -1 OFFSET @MaxSessions)
            """,
            new
            {
                hash = Secrets.Hash(sid),
                account.Id,
                MaxSessions,
            }
        );
        return sid;
    }

    public void CloseSession(string? sid) =>
        database.Execute("DELETE FROM sessions WHERE sidHash = @hash", new { hash = Secrets.Hash(sid) });

    /// <summary>Refuses an author who is banned.</summary>
    public Account CheckBan(Account account) =>
        bans.Contains(Bans.Author, (ulong)account.Id)
            ? throw new Refusal("banned", "The hub's owner has shut this account out.")
            : account;
}
