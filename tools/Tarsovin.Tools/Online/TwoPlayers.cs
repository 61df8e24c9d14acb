using System.Diagnostics;
using System.Threading.Tasks;

namespace Tarsovin.Tools;

/// <summary>
/// Runs a script in two processes that share a hub of their own, and keeps their clocks in step. The game keeps much in
/// statics, so two players cannot share a process. Each is a <see cref="Seat"/>.
/// </summary>
public sealed class TwoPlayers : IDisposable
{
    // The hub holds a search by the clock on the wall, and the frames in which the other player hosts may be slow.
    readonly LocalHub hub = new(searchHold: 60);
    readonly Child[] children;

    TwoPlayers(Action<Seat> script, int seed, string window, string[] arguments)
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

    /// <summary>What each player printed. Both run the script, which must not capture anything.</summary>
    /// <exception cref="InvalidOperationException">A script threw, or its game logged an error that it left.</exception>
    public static List<string>[] Play(Action<Seat> script, int seed = 1, params string[] arguments) =>
        PlayInWindows(script, size: "", seed, arguments);

    /// <summary>Each player has a real window, of a size written like 1280x720.</summary>
    public static List<string>[] PlayInWindows(Action<Seat> script, string size, int seed, params string[] arguments)
    {
        using var pair = new TwoPlayers(script, seed, size, arguments);
        while (pair.HoldMeeting()) { }
        return [.. pair.children.Select(child => child.Printed)];
    }

    public void Dispose()
    {
        Array.ForEach(children, child => child.Dispose());
        hub.Dispose();
    }

    // A player who has gone holds nobody up.
    bool HoldMeeting()
    {
        string?[] said = [.. children.Select(child => child.AwaitArrival())];
        if (said.Any(notes => notes?.Contains(Seat.KillsHub) == true))
            hub.Kill();
        if (said.Any(notes => notes?.Contains(Seat.RestartsHub) == true))
            hub.Restart();
        foreach (var (index, child) in children.Index())
            if (said[index] != null)
                child.Answer(said[1 - index] ?? Seat.Gone);
        return said.Any(notes => notes != null);
    }

    sealed class Child : IDisposable
    {
        readonly Process process;
        readonly Task<string> complaints;
        bool meansToDie;

        public Child(string[] arguments, LocalHub hub)
        {
            string dotnet = Environment.GetEnvironmentVariable("DOTNET_HOST_PATH") ?? "dotnet";
            process = new()
            {
                StartInfo = new(dotnet, [typeof(Seat).Assembly.Location, Seat.Verb, .. arguments])
                {
                    RedirectStandardInput = true,
                    RedirectStandardOutput = true,
                    RedirectStandardError = true,
                    Environment = { ["TARSOVIN_SERVER_URL"] = hub.Address },
                },
            };
            LocalHub.ReduceProcessorUse(process.StartInfo);
            process.Start();
            complaints = Task.Run(PassOnComplaints);
        }

        public List<string> Printed { get; } = [];

        /// <summary>The notes that it brings to the meeting; null once it has ended.</summary>
        public string? AwaitArrival()
        {
            while (process.StandardOutput.ReadLine() is { } line)
            {
                meansToDie |= line == Seat.Dies;
                if (line.StartsWith(Seat.Meets))
                    return line[1..];
                if (!meansToDie)
                    Printed.Add(line);
            }
            process.WaitForExit();
            return process.ExitCode == 0 || meansToDie
                ? null
                : throw new InvalidOperationException($"A player ended with {process.ExitCode}:\n{complaints.Result}");
        }

        public void Answer(string notes) => process.StandardInput.WriteLine(notes);

        public void Dispose()
        {
            process.Kill();
            process.WaitForExit();
            complaints.Wait();
            process.Dispose();
        }

        async Task<string> PassOnComplaints()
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
