using System.Collections.Concurrent;
using System.Diagnostics;
using System.Text;
using System.Threading.Tasks;
using Tarsovin.Hub.Protocol;

namespace Tarsovin.Tools;

/// <summary>The real hub, in a process of its own, on a free loopback port and with a temporary data folder.</summary>
public sealed partial class LocalHub : IDisposable
{
    internal static readonly TimeSpan Timeout = TimeSpan.FromMinutes(2);

    readonly ConcurrentQueue<string> log = [];
    readonly string[] settings;

    /// <param name="attemptsPerMinute">How many logins, registrations and new players the hub accepts.</param>
    /// <param name="searchHoldSeconds">
    /// How long a search waits while another player, who has just found no lobby, opens one.
    /// </param>
    /// <param name="rateLimitFactor">
    /// Multiplies the usual rate limits, since tests run faster than real time. 1 gives the limits that players have.
    /// </param>
    public LocalHub(int attemptsPerMinute = 100_000, int searchHoldSeconds = 2, int rateLimitFactor = 100)
    {
        settings =
        [
            $"--attempts-per-minute={attemptsPerMinute}",
            $"--search-hold={searchHoldSeconds}",
            $"--rate-limit-factor={rateLimitFactor}",
        ];
        HubLink.ConnectTimeout = Timeout;
        Start();
    }

    public string DataFolder { get; } = Directory.CreateTempSubdirectory("hub").FullName;

    /// <summary>
    /// What a player would type, and what TARSOVIN_SERVER_URL takes. Only <see cref="Move"/> changes it.
    /// </summary>
    public string Address { get; private set; } = "127.0.0.1:0";
    public string Root => $"http://{Address}{HubAddress.RootPath}";
    public Process Process { get; private set; }

    /// <summary>All that the hub has printed.</summary>
    public string Log => string.Join('\n', log);

    /// <summary>Signs the running game in, as the pop-up would.</summary>
    public HubClient SignIn(string name)
    {
        TextWatch.WrittenByPlayers.Add(name);
        (SteamManager.Profile.Address, SteamManager.Profile.Name) = (Address, name);
        SteamManager.Profile.Save();
        return Await(SteamManager.Hub);
    }

    /// <summary>Connects one more player, with an identity of their own, in the running game's frames.</summary>
    public HubClient AddPlayer(string name)
    {
        TextWatch.WrittenByPlayers.Add(name);
        var profile = HubProfile.Read(Path.Combine(DataFolder, "guests", $"{Guid.NewGuid()}"));
        (profile.Address, profile.Name) = (Address, name);
        return Await(HubClient.Create(profile));
    }

    /// <summary>Runs another command of the hub's program on the same data, and returns what it has printed.</summary>
    public string Command(params string[] words)
    {
        using var command = Process.Start(StartInfo([.. words, $"--data-dir={DataFolder}"]));
        string? printed = command?.StandardOutput.ReadToEnd();
        command?.WaitForExit();
        return command is { ExitCode: 0 } ? printed ?? "" : throw new IOException(command?.StandardError.ReadToEnd());
    }

    /// <summary>Ends the hub with no warning, as a crash would.</summary>
    public void Kill()
    {
        Process.Kill();
        Process.WaitForExit();
    }

    public void Restart()
    {
        Kill();
        Process.Dispose();
        Start();
    }

    /// <summary>Restarts the hub on another port.</summary>
    public void Move()
    {
        Address = "127.0.0.1:0";
        Restart();
    }

    public void Dispose()
    {
        Kill();
        Process.Dispose();
        Directory.Delete(DataFolder, recursive: true);
    }

    /// <summary>
    /// Saves processor time in short-lived processes that run in parallel: their idle threads do not spin, and only
    /// methods that are called very often are compiled a second time.
    /// </summary>
    internal static void ReduceProcessorUse(ProcessStartInfo start)
    {
        start.Environment["DOTNET_ThreadPool_UnfairSemaphoreSpinLimit"] = "0";
        start.Environment["DOTNET_TC_CallCountThreshold"] = "0x2000";
    }

    static HubClient Await(HubClient client)
    {
        HubFault? outcome = null;
        client.Connect(fault => outcome = fault);
        Host.Current?.StepUntil(() => outcome != null);
        return outcome == HubFault.None ? client : throw new IOException($"Could not connect to the hub: {outcome}");
    }

    static ProcessStartInfo StartInfo(string[] words) =>
        new(
            Environment.GetEnvironmentVariable("DOTNET_HOST_PATH") ?? "dotnet",
            [Path.Combine(AppContext.BaseDirectory, "Tarsovin.Hub.dll"), .. words]
        )
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
            StandardOutputEncoding = Encoding.UTF8,
            StandardErrorEncoding = Encoding.UTF8,
        };

    [MemberNotNull(nameof(Process))]
    void Start()
    {
        string[] options = [$"--urls=http://{Address}", $"--data-dir={DataFolder}", .. settings, "--stop-with-input"];
        var announced = new TaskCompletionSource<string>();
        Process = new() { StartInfo = StartInfo(options) };
        Process.ErrorDataReceived += (_, line) => log.Enqueue(line.Data ?? "");
        Process.OutputDataReceived += (_, line) =>
        {
            log.Enqueue(line.Data ?? "");
            if (line.Data == null)
                announced.TrySetResult("");
            else if (line.Data.Split(HubAddress.Announcement) is [_, var address])
                announced.TrySetResult(address);
        };
        ReduceProcessorUse(Process.StartInfo);
        Process.Start();
        Process.BeginOutputReadLine();
        Process.BeginErrorReadLine();
        if (announced.Task.Wait(Timeout) && announced.Task.Result != "")
        {
            Address = announced.Task.Result;
            return;
        }
        Kill();
        throw new IOException("The hub did not start:\n" + Log);
    }
}
