using System.Diagnostics;
using System.Text.Json;
using System.Threading.Tasks;

namespace Tarsovin.WholeGame.Tests;

/// <summary>Runs the <c>autoplay</c> command in its own process, like a developer.</summary>
static class Autoplay
{
    static readonly TimeSpan Timeout = TimeSpan.FromMinutes(15);

    /// <summary>
    /// Returns a report for each game, or for each player of a match. Throws if an error was logged or a game did not
    /// end.
    /// </summary>
    public static async Task<List<GameReport>> Run(string options)
    {
        string[] arguments = [typeof(TwoPlayers).Assembly.Location, "autoplay", .. options.Split(' ')];
        using var tool = new Process
        {
            StartInfo = new("dotnet", arguments) { RedirectStandardOutput = true, RedirectStandardError = true },
        };
        tool.Start();
        var (output, log) = (tool.StandardOutput.ReadToEndAsync(), tool.StandardError.ReadToEndAsync());
        try
        {
            await tool.WaitForExitAsync().WaitAsync(Timeout);
        }
        finally
        {
            tool.Kill(entireProcessTree: true);
        }
        Assert.True(tool.ExitCode == 0, $"autoplay {options} exited with {tool.ExitCode}:\n{await log}{await output}");

        List<GameReport> games =
        [
            .. (await output)
                .Split('\n')
                .Where(line => line.StartsWith('{'))
                .Select(line => JsonSerializer.Deserialize<GameReport>(line, JsonSerializerOptions.Web))
                .OfType<GameReport>(),
        ];
        Assert.NotEmpty(games);
        Assert.All(games, game => Assert.True(game is { Errors: 0, Result: "won" or "lost" }, game.ToJson()));
        return games;
    }
}
