/*
 * Serves registration, login and logout over HTTP and leaves the rules about accounts to Accounts.
 * Register and LogIn both start in ReadAttempt, which asks the limiter before it reads the form,
 * and end in OpenSession, which puts a new session id into the reply. LogOut takes only a session
 * id and does not count as an attempt.
 */
using Microsoft.AspNetCore.Routing;
using Microsoft.AspNetCore.WebUtilities;

namespace Tarsovin.Hub;

sealed class AccountRoutes(Accounts accounts, AttemptLimiter attempts, ILogger<AccountRoutes> log)
{
    public void Map(IEndpointRouteBuilder root)
    {
        root.MapPost("/register", Register);
        root.MapPost("/login", LogIn);
        root.MapPost("/logout", LogOut);
        root.MapGet("/forgot", RefuseMail);
        root.MapPost("/reconfirm", RefuseMail);
    }

    static void RefuseMail() => throw new Refusal("no_mail", "This hub sends no mail. Ask its owner for help.");

    async Task<SessionReply> Register(HttpRequest request)
    {
        var field = await ReadAttempt(request);
        var account = accounts.Register(field("email").Trim(), field("username"), field("password"));
        log.LogInformation("{Author} registered", account);
        return OpenSession(account);
    }

    async Task<SessionReply> LogIn(HttpRequest request)
    {
        var field = await ReadAttempt(request);
        if (field("token") is not { Length: > 0 } sid)
            return OpenSession(accounts.Check(field("email").Trim(), field("password")));
        // A login with a token swaps the session for a new one. OwnerOf comes first, so an invalid
        // or banned session is refused before anything is opened or closed.
        var reply = OpenSession(accounts.OwnerOf(sid));
        accounts.CloseSession(sid);
        return reply;
    }

    Reply LogOut(string? sid)
    {
        accounts.OwnerOf(sid); // Refuses an invalid session.
        accounts.CloseSession(sid);
        return Reply.Done;
    }

    SessionReply OpenSession(Account account) => new(account.Username, account.Id, accounts.OpenSession(account));

    // The forms are labelled as JSON, so the framework would not read them.
    async Task<Func<string, string>> ReadAttempt(HttpRequest request)
    {
        if (!attempts.TryAcquire(request.HttpContext))
            throw new Refusal("rate", "There have been too many attempts from your address. Try again in a minute.")
            {
                Status = StatusCodes.Status429TooManyRequests,
                IsTransient = true,
            };
        using var reader = new FormReader(request.Body);
        var form = await reader.ReadFormAsync();
        // A missing field reads as an empty string and not as null, so callers can trim it or take
        // its length without a check.
        return name => form.GetValueOrDefault(name).ToString();
    }

    sealed record SessionReply(string Username, long Uid, string Sid) : Reply;
}
