using System.CommandLine;
using System.CommandLine.Parsing;
using System.Net;

namespace Tarsovin.Hub;

/// <summary>What the command line sets.</summary>
/// <param name="ReportPage">
/// The web page on which players report a scenario, or empty. "{id}" in it becomes the scenario's number.
/// </param>
/// <param name="AttemptsPerMinute">Logins, registrations, new identities and wrong tokens from one address.</param>
/// <param name="RateLimitFactor">Multiplies the rate limits, for tools whose games run faster than real time.</param>
/// <param name="StopsWithInput">Stop when standard input closes, so that a tool cannot leave its hub running.</param>
/// <param name="SearchHold">
/// How long a search for a lobby waits for another player who has just found none and is about to open one.
/// </param>
public sealed record HubSettings(
    string Urls,
    string DataFolder,
    string ReportPage,
    int AttemptsPerMinute,
    int RateLimitFactor,
    bool StopsWithInput,
    TimeSpan SearchHold
)
{
    static readonly Option<string> dataDir = new("--data-dir")
    {
        Description = "Where the hub keeps everything.",
        HelpName = "DIR",
        DefaultValueFactory = _ => DefaultFolder,
        Recursive = true,
    };

    static readonly Option<string> urls = new("--urls")
    {
        Description = "Where it listens. http://0.0.0.0:5170 lets other computers reach it.",
        HelpName = "URL",
        DefaultValueFactory = _ => $"http://localhost:{HubAddress.DefaultPort}",
    };
    static readonly Option<string> reportPage = new("--report-page")
    {
        Description = "The web page on which players report a scenario. {id} in it becomes the scenario's number.",
        HelpName = "URL",
        DefaultValueFactory = _ => "",
        Validators = { CheckPage },
    };
    static readonly Option<int> attempts = Number(
        "--attempts-per-minute",
        20,
        (1, 1_000_000),
        "How many logins, registrations and new players one address may try."
    );
    static readonly Option<int> rateLimitFactor = Number(
        "--rate-limit-factor",
        1,
        (1, 1000),
        "Multiplies the rate limits, for tools whose games run faster than real time."
    );
    static readonly Option<int> searchHold = Number(
        "--search-hold",
        2,
        (0, 60),
        "How many seconds a search for a lobby waits for another player who has found none and is about to open one."
    );
    static readonly Option<bool> stopWithInput = new("--stop-with-input")
    {
        Description = "Stop when standard input closes, so that a tool cannot leave the hub running.",
    };

    public static readonly Option[] Options =
    [
        urls,
        dataDir,
        reportPage,
        attempts,
        rateLimitFactor,
        searchHold,
        stopWithInput,
    ];

    static string DefaultFolder =>
        Path.Combine(
            Environment.GetFolderPath(
                Environment.SpecialFolder.LocalApplicationData,
                Environment.SpecialFolderOption.DoNotVerify
            ),
            "TarsovinHub"
        );

    public static HubSettings From(ParseResult given) =>
        new(
            CheckUrls(given.GetRequiredValue(urls)),
            FolderIn(given),
            given.GetRequiredValue(reportPage),
            given.GetValue(attempts),
            given.GetValue(rateLimitFactor),
            given.GetValue(stopWithInput),
            TimeSpan.FromSeconds(given.GetValue(searchHold))
        );

    /// <summary>The data folder. Commands such as "backup" have no other setting.</summary>
    public static string FolderIn(ParseResult given) => FullPath(given.GetRequiredValue(dataDir));

    /// <summary>Returns the full path, without the slash that a shell adds to the name of a folder.</summary>
    public static string FullPath(string folder) =>
        string.IsNullOrWhiteSpace(folder)
            ? throw new FormatException("The name of the folder is empty.")
            : Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder));

    // Kestrel takes an unknown host name, or one with a mistyped port, for "any address", and would accept everybody.
    static string CheckUrls(string urls)
    {
        foreach (string url in urls.Split(';'))
        {
            if (url.StartsWith("https:", StringComparison.OrdinalIgnoreCase))
                throw new FormatException(
                    "A hub listens on http alone. docs/hub.md tells how to put TLS in front of it."
                );
            if (!url.Contains("://") || !CanListenOn(BindingAddress.Parse(url)))
                throw new FormatException(
                    $"--urls cannot be {url}. Write http://localhost:5170, or http://0.0.0.0:5170 for others to reach it."
                );
        }
        return urls;
    }

    static bool CanListenOn(BindingAddress address) =>
        address.Port is >= IPEndPoint.MinPort and <= IPEndPoint.MaxPort
        && (address.Host is "localhost" or "*" or "+" || IPAddress.TryParse(address.Host, out _));

    static void CheckPage(OptionResult given)
    {
        string page = given.GetValueOrDefault<string>();
        if (page != "" && !page.StartsWith("http", StringComparison.Ordinal))
            given.AddError("--report-page is a web address.");
    }

    static Option<int> Number(string name, int defaultValue, (int least, int most) range, string description) =>
        new(name)
        {
            Description = description,
            HelpName = "N",
            DefaultValueFactory = _ => defaultValue,
            Validators =
            {
                given =>
                {
                    if (given.GetValueOrDefault<int>() < range.least || given.GetValueOrDefault<int>() > range.most)
                        given.AddError($"{name} is a number from {range.least} to {range.most}.");
                },
            },
        };
}
