using System.Diagnostics;
using System.Threading.Tasks;

namespace Tarsovin.Tools;

/// <summary>
/// Runs a script in two synchronised processes with a hub of their own. Two players cannot share a process, because
/// much of the game's state is static. Each is a <see cref="PlayerProcess"/>.
/// </summary>
public sealed class TwoPlayers : IDisposable
{
    // The hub measures this in real time, and a slow machine may need longer until the other player's lobby exists.
    readonly LocalHub hub = new(searchHoldSeconds: 60);
    readonly Child[] children;

    TwoPlayers(Action<PlayerProcess> script, int seed, string window, string[] arguments)
    {
        string[] shared = [script.Method.Module.Assembly.Location, $"{script.Method.MetadataToken}", $"{seed}"];
        string FolderOf(int index) =>
            Directory.CreateDirectory(Path.Combine(hub.DataFolder, $"player {index}")).FullName;
        children =
        [
            .. Enumerable
                .Range(0, 2)
                .Select(index => new Child([.. shared, $"{index}", FolderOf(index), window, .. arguments], hub)),
        ];
    }

    /// <summary>
    /// Has both run the script, which must not capture anything. Returns the lines that each printed.
    /// </summary>
    /// <exception cref="InvalidOperationException">
    /// A script threw, or its game logged an error that the script did not remove from the log.
    /// </exception>
    public static List<string>[] Play(Action<PlayerProcess> script, int seed = 1, params string[] arguments) =>
        PlayInWindows(script, size: "", seed, arguments);

    /// <summary>Like <see cref="Play"/>, but in real windows.</summary>
    /// <param name="size">The windows' size, written like 1280x720. If it is empty, there are no windows.</param>
    public static List<string>[] PlayInWindows(
        Action<PlayerProcess> script,
        string size,
        int seed,
        params string[] arguments
    )
    {
        using var pair = new TwoPlayers(script, seed, size, arguments);
        while (pair.ExchangeMessages()) { }
        return [.. pair.children.Select(child => child.Output)];
    }

    public void Dispose()
    {
        Array.ForEach(children, child => child.Dispose());
        hub.Dispose();
    }

    // Returns whether any process is still running.
    bool ExchangeMessages()
    {
        string?[] sent = [.. children.Select(child => child.AwaitSync())];
        if (sent.Any(messages => messages?.Contains(PlayerProcess.KillsHub) == true))
            hub.Kill();
        if (sent.Any(messages => messages?.Contains(PlayerProcess.RestartsHub) == true))
            hub.Restart();
        foreach (var (index, child) in children.Index())
            if (sent[index] != null)
                child.Continue(sent[1 - index] ?? PlayerProcess.OtherHasEnded);
        return sent.Any(messages => messages != null);
    }

    sealed class Child : IDisposable
    {
        readonly Process process;
        readonly Task<string> errorOutput;
        bool isCrashExpected;

        public Child(string[] arguments, LocalHub hub)
        {
            string dotnet = Environment.GetEnvironmentVariable("DOTNET_HOST_PATH") ?? "dotnet";
            process = new()
            {
                StartInfo = new(dotnet, [typeof(PlayerProcess).Assembly.Location, PlayerProcess.Verb, .. arguments])
                {
                    RedirectStandardInput = true,
                    RedirectStandardOutput = true,
                    RedirectStandardError = true,
                    Environment = { ["TARSOVIN_SERVER_URL"] = hub.Address },
                },
            };
            LocalHub.ReduceProcessorUse(process.StartInfo);
            process.Start();
            errorOutput = Task.Run(ForwardErrorOutput);
        }

        public List<string> Output { get; } = [];

        /// <summary>Waits until the process synchronises. Returns its messages, or null if it has ended.</summary>
        public string? AwaitSync()
        {
            while (process.StandardOutput.ReadLine() is { } line)
            {
                isCrashExpected |= line == PlayerProcess.CrashesNow;
                if (line.StartsWith(PlayerProcess.SyncPrefix))
                    return line[1..];
                if (!isCrashExpected)
                    Output.Add(line);
            }
            process.WaitForExit();
            return process.ExitCode == 0 || isCrashExpected
                ? null
                : throw new InvalidOperationException($"A player ended with {process.ExitCode}:\n{errorOutput.Result}");
        }

        public void Continue(string messages) => process.StandardInput.WriteLine(messages);

        public void Dispose()
        {
            process.Kill();
            process.WaitForExit();
            errorOutput.Wait();
            process.Dispose();
        }

        async Task<string> ForwardErrorOutput()
        {
            List<string> lines = [];
            while (await process.StandardError.ReadLineAsync() is { } line)
            {
                Console.Error.WriteLine(line);
                lines.Add(line);
            }
            return string.Join('\n', lines.TakeLast(60));
        }
    }
}
