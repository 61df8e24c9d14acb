/*
 * Builds the command-line verbs that register an account and publish or unpublish a scenario
 * folder. Create supplies what they share: it checks the input, starts a headless game, tests the
 * hub, reads the password, runs the verb's work and turns the resulting Error into output and an
 * exit code of 0 or 1. CreateForFolder adds the folder, the login and the title check on top of
 * it. The work itself is done by Publisher, which needs the host that Run starts.
 */
using System.CommandLine;
using System.Net;
using System.Net.Http;
using Tarsovin.Hub.Protocol;

namespace Tarsovin.Tools;

/// <summary>
/// An account on a hub, and scenarios in its store. Each verb reads the password from standard input.
/// </summary>
public static class StoreVerbs
{
    const string HubVariable = "TARSOVIN_SERVER_URL";

    public static Command Register()
    {
        var name = new Option<string>("--name")
        {
            Description = "The author's name, as the store shows it.",
            Required = true,
        };
        var verb = Create(
            "register",
            "Makes an account in a hub's scenario store.",
            _ => "Registered.",
            (publisher, email, password, line) => publisher.Register(email, line.GetRequiredValue(name), password)
        );
        verb.Add(name);
        return verb;
    }

    /// <summary>
    /// The text depends on the folder's own record, not on the store. Publisher saves an id with
    /// hasPublished false before it uploads, so a retry after a failed first attempt still reports
    /// a new scenario.
    /// </summary>
    public static Command Publish() =>
        CreateForFolder(
            "publish",
            "Puts a scenario in a hub's store, or updates it.",
            folder =>
                PublishItem.LoadLocalItem(folder) is { hasPublished: true }
                    ? $"Updated '{TitleOf(folder)}'."
                    : $"Published '{TitleOf(folder)}' as a new scenario.",
            (publisher, folder) => publisher.Publish(folder),
            check: ScenarioVerb.TryPrepare
        );

    public static Command Unpublish() =>
        CreateForFolder(
            "unpublish",
            "Takes a scenario out of a hub's store.",
            folder => $"Removed '{TitleOf(folder)}' from the store.",
            (publisher, folder) => publisher.Unpublish(folder)
        );

    static Command CreateForFolder(
        string name,
        string description,
        Func<string, string> success,
        Func<Publisher, string, Error> work,
        Func<string, bool>? check = null
    )
    {
        var folder = ScenarioVerb.Folder();
        var renamed = new Option<bool>("--renamed")
        {
            Description = "It is still the same scenario, with a new title.",
        };
        var verb = Create(
            name,
            description,
            line => success(line.GetRequiredValue(folder)),
            (publisher, email, password, line) =>
            {
                // The first error wins: each later step runs only if the result so far is clean,
                // so a wrong password never reaches the title check or the store.
                var result = publisher.LogIn(email, password);
                // If the folder was published as 'Long Pass' and its title is now 'Last Well',
                // this stops the verb unless --renamed is given. A folder with no stored title
                // passes.
                if (!result.HasError() && !line.GetValue(renamed))
                    result = Publisher.CheckTitle(
                        line.GetRequiredValue(folder),
                        TitleOf(line.GetRequiredValue(folder))
                    );
                if (!result.HasError())
                    result = work(publisher, line.GetRequiredValue(folder));
                // Runs after a failed step too, and its own result is dropped so that the user
                // sees the error from the work.
                publisher.LogOut();
                return result;
            },
            line => check?.Invoke(line.GetRequiredValue(folder)) ?? true
        );
        verb.Add(folder);
        verb.Add(renamed);
        return verb;
    }

    static string TitleOf(string folder)
    {
        var meta = new MetaVariables();
        ScenarioVariables.Run(meta.Load(folder));
        return meta.title;
    }

    static Command Create(
        string name,
        string description,
        Func<ParseResult, string> success,
        Func<Publisher, string, string, ParseResult, Error> work,
        Func<ParseResult, bool>? check = null
    )
    {
        var email = new Option<string>("--email") { Description = "The account's e-mail address.", Required = true };
        var hub = new Option<string>("--hub")
        {
            Description = $"The hub's address. Left out, it is {HubVariable} or else this computer.",
            DefaultValueFactory = _ => HubProfile.ForcedAddress is { Length: > 0 } forced ? forced : "localhost",
        };
        var verb = new Command(name, description + " The password is read from standard input.") { email, hub };
        verb.SetAction(line =>
        {
            // Only an explicit false stops here; a verb without a check gives null and goes on.
            // Nothing is printed at this point, and no host has been started.
            if (check?.Invoke(line) == false)
                return 1;
            string successText = "";
            // An address that ToRoot cannot turn into a root fails before the game boots.
            // Otherwise the hub is tested first, so nobody types a password for a hub that cannot
            // be used.
            var result = HubAddress.ToRoot(line.GetRequiredValue(hub)) is { } root
                ? Run(() =>
                    TestConnection(root) is not HubFault.None and var fault
                        ? new($"{root}: {fault.Explain()}")
                        : Work(new(root))
                )
                : new Error("That is not a hub's address.");
            if (result.GetLocalisedError() is { } fault)
                Console.Error.WriteLine(ScenarioVerb.WithoutTrace(fault));
            else
                Console.WriteLine(successText);
            return result.HasError() ? 1 : 0;

            Error Work(Publisher publisher)
            {
                // Choose the text first: the work records that the scenario is published, which would change it.
                successText = success(line);
                // The password is read while the arguments are evaluated, after the connection
                // test and the success text.
                var result = work(publisher, line.GetRequiredValue(email), ReadPassword(), line);
                // Tests the hub again after a failure. If it has become unusable, the reason is
                // added below the error; if it still answers properly, the error stands alone.
                return result.HasError() && TestConnection(root) is not HubFault.None and var fault
                    ? new($"{result.GetLocalisedError()}\n{root}: {fault.Explain()}")
                    : result;
            }
        });
        return verb;
    }

    /// <summary>
    /// Publisher waits by stepping the current host, so all work with it has to happen inside this
    /// call. File and access errors become an ordinary Error; other exceptions pass through to the
    /// caller.
    /// </summary>
    static Error Run(Func<Error> work)
    {
        // Otherwise the game would sign in as a new player, which is not necessary for publishing.
        Environment.SetEnvironmentVariable(HubVariable, null);
        EngineLog.PrintFrom = null;
        using var host = new HeadlessHost();
        App.Boot();
        try
        {
            return work();
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            return new(fault.Message);
        }
    }

    /// <summary>
    /// Returns why the hub cannot be used. Call this before asking for the password, and to explain a failure.
    /// </summary>
    static HubFault TestConnection(string root)
    {
        using var web = new HttpClient { Timeout = HubLink.ConnectTimeout };
        try
        {
            // Asks for zero scenarios, which is enough to see what kind of server answers.
            using var answer = web.Send(new(HttpMethod.Get, $"{root}/scenarios?count=0"));
            // Order matters, since the last case takes whatever is left. A web page sent with
            // status 200 is NotAHub because its type is not JSON, and so is a 404, while a 503
            // counts as NoAnswer.
            return answer.StatusCode == HttpStatusCode.TooManyRequests ? HubFault.TooManyAttempts
                : answer.StatusCode >= HttpStatusCode.InternalServerError ? HubFault.NoAnswer
                : answer.IsSuccessStatusCode && answer.Content.Headers.ContentType?.MediaType == "application/json"
                    ? HubFault.None
                : HubFault.NotAHub;
        }
        catch (Exception fault) when (fault is HttpRequestException or OperationCanceledException)
        {
            return HubFaults.From(fault);
        }
    }

    /// <summary>
    /// Piped input gives its first line, or an empty password if there is none. At a terminal the
    /// keys are not shown, and the prompt goes to the error stream, which keeps standard output for
    /// the result.
    /// </summary>
    static string ReadPassword()
    {
        if (Console.IsInputRedirected)
            return Console.ReadLine() ?? "";
        Console.Error.Write("Password: ");
        string typed = "";
        // Backspace removes the last character, so "abc" becomes "ab"; the Math.Max keeps the
        // range valid when nothing has been typed yet.
        while (Console.ReadKey(intercept: true) is { Key: not ConsoleKey.Enter } key)
            typed = key.Key == ConsoleKey.Backspace ? typed[..Math.Max(0, typed.Length - 1)] : typed + key.KeyChar;
        Console.Error.WriteLine();
        return typed;
    }
}
