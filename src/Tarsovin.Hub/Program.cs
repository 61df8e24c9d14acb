/*
 * Starts the hub's process: it parses the command line, then either runs the server or does one
 * piece of upkeep on the data folder. Main builds the root command, whose own action is Run, and
 * the subcommands, whose actions go through Do. Both paths end in Try, which turns the expected
 * failures into a message and an exit code. Run starts the web host, logs where it can be reached
 * and then waits for shutdown.
 */
using System.CommandLine;
using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;
using System.Text;
using Microsoft.Data.Sqlite;
using Microsoft.Extensions.Hosting;

namespace Tarsovin.Hub;

static class Program
{
    static Task<int> Main(string[] args)
    {
        Console.OutputEncoding = Encoding.UTF8;
        FileRights.SetForNewFiles();
        var program = new RootCommand("A Tarsovin hub: multiplayer, leaderboards, news and shared scenarios.")
        {
            Verb("list", "Lists the players, authors and scenarios, as bans.txt names them.", Listing.Print),
            Verb("backup", "Copies all that the hub keeps into a new folder. The hub may go on running.", Backup.Make),
            Verb("restore", "Brings back what a backup holds. The hub must be stopped.", Restore.Run),
            Remove(),
        };
        foreach (var option in HubSettings.Options)
            program.Add(option);
        // HubSettings.From is called inside the lambda, so an exception it throws is also reported
        // by Try.
        program.SetAction((given, _) => Try("The hub could not start", () => Run(HubSettings.From(given))));
        // Null, because the web host handles Ctrl+C.
        return program.Parse(args).InvokeAsync(new() { ProcessTerminationTimeout = null });
    }

    static Command Verb(string name, string description, Action<string> work)
    {
        var verb = new Command(name, description);
        verb.SetAction((given, _) => Do(() => work(HubSettings.FolderIn(given))));
        return verb;
    }

    static Command Verb(string name, string description, Action<string, string> work)
    {
        var backup = new Argument<string>("FOLDER") { Description = "The backup's folder." };
        var verb = new Command(name, description) { backup };
        verb.SetAction(
            (given, _) =>
                Do(() => work(HubSettings.FolderIn(given), HubSettings.FullPath(given.GetRequiredValue(backup))))
        );
        return verb;
    }

    static Command Remove()
    {
        // Takes one or more words, so player 93820193847234 needs no quotes and arrives as an
        // array of two.
        var whom = new Argument<string[]>("WHOM")
        {
            Description = "A player or an author, as \"list\" names them: player 93820193847234",
            Arity = ArgumentArity.OneOrMore,
        };
        var verb = new Command("remove", "Deletes all that the hub keeps of somebody. The hub must be stopped.")
        {
            whom,
        };
        verb.SetAction((given, _) => Do(() => Removal.Run(HubSettings.FolderIn(given), given.GetRequiredValue(whom))));
        return verb;
    }

    static Task<int> Do(Action work) =>
        Try(
            "Nothing was done",
            () =>
            {
                work();
                return Task.CompletedTask;
            }
        );

    /// <summary>
    /// Returns Environment.ExitCode on success, which is 0 unless some code has set it, and 1 after
    /// a listed exception. Any other exception passes through to the caller. SocketException needs
    /// its own entry because it does not derive from IOException.
    /// </summary>
    static async Task<int> Try(string failure, Func<Task> work)
    {
        try
        {
            await work();
            return Environment.ExitCode;
        }
        catch (Exception fault)
            when (fault
                    is IOException
                        or UnauthorizedAccessException
                        or SocketException
                        or SqliteException
                        or FormatException
                        or InvalidOperationException
            )
        {
            Console.Error.WriteLine($"{failure}: {fault.Message}");
            return 1;
        }
    }

    static async Task Run(HubSettings settings)
    {
        await HubServer.CheckAddresses(settings);
        await using var hub = HubServer.Build(settings);
        await hub.StartAsync();
        hub.Logger.LogInformation("The hub is running, and keeps its data in {Folder}", settings.DataFolder);
        // Urls is read only after StartAsync, because by then it holds the addresses really bound,
        // including a port that the system chose.
        foreach (string url in hub.Urls)
            Announce(new Uri(url), hub.Logger);
        // Reading blocks until the input ends, so it gets its own thread. A background thread does
        // not keep the process alive when the hub stops for another reason.
        if (settings.StopsWithInput)
            new Thread(() => StopWhenInputEnds(hub)) { IsBackground = true }.Start();
        await hub.WaitForShutdownAsync();
        hub.Logger.LogInformation("The hub has stopped");
    }

    static void Announce(Uri url, ILogger log)
    {
        string scheme = url.Scheme == "http" ? "" : url.Scheme + "://";
        foreach (string host in url.Host is "0.0.0.0" or "[::]" ? OwnAddresses() : [url.Host])
            log.LogInformation("{Announcement}{Address}", HubAddress.Announcement, $"{scheme}{host}:{url.Port}");
        if (url.IsLoopback)
            log.LogInformation(
                "Only this computer can reach it. For others, add --urls http://0.0.0.0:{Port}",
                url.Port
            );
    }

    /// <summary>
    /// Leaves out adapters that are down, loopback and IPv6. If nothing remains, the result is
    /// localhost, so Announce still logs one line.
    /// </summary>
    static IEnumerable<string> OwnAddresses() =>
        NetworkInterface
            .GetAllNetworkInterfaces()
            .Where(adapter => adapter.OperationalStatus == OperationalStatus.Up)
            .SelectMany(adapter => adapter.GetIPProperties().UnicastAddresses, (_, unicast) => unicast.Address)
            .Where(address => address.AddressFamily == AddressFamily.InterNetwork && !IPAddress.IsLoopback(address))
            .Select(address => address.ToString())
            .DefaultIfEmpty("localhost");

    static void StopWhenInputEnds(WebApplication hub)
    {
        // Discards whatever arrives and returns only at the end of the input, for example when a
        // parent process closes the pipe.
        Console.OpenStandardInput().CopyTo(Stream.Null);
        hub.Lifetime.StopApplication();
    }
}
