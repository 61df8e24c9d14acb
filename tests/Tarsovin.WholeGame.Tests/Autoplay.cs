using System.Diagnostics;
using System.Text.Json;
using System.Threading.Tasks;

namespace Tarsovin.WholeGame.Tests;

/// <summary>Runs the <c>autoplay</c> verb in a process of its own, as a developer would.</summary>
static class Autoplay
{
    static readonly TimeSpan Patience = TimeSpan.FromMinutes(15);

    /// <summary>A report for each game. Fails the test on any logged error, and on a game that does not end.</summary>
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
            await tool.WaitForExitAsync().WaitAsync(Patience);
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
