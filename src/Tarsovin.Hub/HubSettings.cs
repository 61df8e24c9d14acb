using Microsoft.Extensions.Configuration;

namespace Tarsovin.Hub;

/// <summary>What the command line sets.</summary>
/// <param name="AttemptsPerMinute">Logins, registrations and new identities from one address.</param>
/// <param name="StopsWithInput">Stop when standard input closes, so that a tool cannot leave its hub running.</param>
/// <param name="Allowance">How many times the usual budget a player has. Tools raise it, as their games outrun the clock.</param>
/// <param name="SearchHold">How long searches wait for the lobby of a player who has just found none.</param>
public sealed record HubSettings(
    string Urls,
    string DataFolder,
    int AttemptsPerMinute,
    int Allowance,
    bool StopsWithInput,
    TimeSpan SearchHold
)
{
    public const string Usage = """
        Tarsovin.Hub [--urls http://0.0.0.0:5170] [--data-dir DIR] [--attempts-per-minute 20] [--allowance 1]
                     [--search-hold 2] [--stop-with-input true]
        """;

    public static HubSettings From(IConfiguration options) =>
        new(
            options["urls"] ?? $"http://localhost:{HubAddress.DefaultPort}",
            Path.GetFullPath(options["data-dir"] ?? DefaultFolder),
            options.GetValue("attempts-per-minute", 20),
            options.GetValue("allowance", 1),
            options.GetValue("stop-with-input", false),
            TimeSpan.FromSeconds(options.GetValue("search-hold", 2))
        );

    static string DefaultFolder =>
        Path.Combine(
            Environment.GetFolderPath(
                Environment.SpecialFolder.LocalApplicationData,
                Environment.SpecialFolderOption.DoNotVerify
            ),
            "TarsovinHub"
        );
}
