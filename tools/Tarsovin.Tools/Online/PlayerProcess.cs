using System.Diagnostics;
using System.Reflection;

namespace Tarsovin.Tools;

/// <summary>
/// One of the two processes that <see cref="TwoPlayers"/> starts. Each runs its own game. They synchronise every few
/// frames, through their parent and over standard input and output, and receive the hub's messages only then. So one
/// seed always gives the same match.
/// </summary>
public sealed class PlayerProcess : Component
{
    public const string Verb = "player";

    // Starts the line that a child prints for its parent at each synchronisation. Any other line is the script's own
    // output, except for CrashesNow.
    internal const char SyncPrefix = '\u0001';
    internal const string CrashesNow = "[crashes now]";

    // Messages between a child and its parent.
    internal const string OtherHasEnded = "[other has ended]";
    internal const string KillsHub = "[kills the hub]";
    internal const string RestartsHub = "[restarts the hub]";

    const string HasSent = "[has sent]";
    const int FramesBetweenSyncs = 6;

    readonly List<string> outgoing = [];
    readonly List<string> incoming = [];
    int frames;
    int callsReported;
    float interruptedUntil;

    PlayerProcess(Host host, int index, int seed, string[] arguments)
    {
        (Index, Seed, Arguments) = (index, seed, arguments);
        Game = new GameDriver(host);
        Menus = new MenuPlayer(host);
    }

    /// <summary>The player's number, 0 or 1.</summary>
    public int Index { get; }
    public int Seed { get; }
    public string[] Arguments { get; }
    public GameDriver Game { get; }
    public MenuPlayer Menus { get; }

    /// <summary>The game's log. An error that is still in it when the script ends fails the run.</summary>
    public LogWatch Log { get; } = new();

    /// <summary>Whether the other process has ended.</summary>
    public bool IsAlone { get; private set; }

    /// <summary>
    /// The process's entry point. Its arguments are the script's assembly and metadata token, the seed, the index, a
    /// data folder, the window's size (empty for none), and the script's own arguments.
    /// </summary>
    public static int Run(string[] arguments)
    {
        var script =
            Assembly.LoadFrom(arguments[0]).ManifestModule.ResolveMethod(int.Parse(arguments[1]))
            ?? throw new MissingMethodException();
        var (seed, index) = (int.Parse(arguments[2]), int.Parse(arguments[3]));
        (EngineLog.PrintFrom, HubLink.ConnectTimeout) = (null, LocalHub.Timeout);
        using Host host =
            arguments[5] == ""
                ? new HeadlessHost(arguments[4], 2 * seed + index)
                : TourVerb.OpenWindow(arguments[4], arguments[5], 2 * seed + index);
        // Before the game starts, since it connects at once.
        var profile = HubProfile.Read(Application.DataFolder);
        profile.Name = index == 0 ? "Mira" : "Tomas";
        profile.Save();
        var process = Scenes
            .KeepAlive(new Node(nameof(PlayerProcess)))
            .Attach(new PlayerProcess(host, index, seed, arguments[6..]));
        SteamManager.Hub.ReceivesAutomatically = false;
        try
        {
            object? lambda = script is { IsStatic: false, DeclaringType: { } holder }
                ? Activator.CreateInstance(holder, nonPublic: true)
                : null;
            script.Invoke(lambda, BindingFlags.DoNotWrapExceptions, null, [process], null);
            process.AwaitOtherAt("the end of the script", seconds: float.MaxValue);
        }
        catch (Exception fault)
        {
            process.Log.Errors.Add($"{fault}");
        }
        foreach (string error in process.Log.Errors.Distinct())
            Console.Error.WriteLine($"Player {index}: {error}");
        return process.Log.Errors.Count == 0 ? 0 : 1;
    }

    /// <summary>A barrier: plays until the other process has reached the same point, or has ended.</summary>
    public void AwaitOtherAt(string point, float seconds = 600)
    {
        outgoing.Add(point);
        Game.Await($"the other player to reach {point}", () => IsAlone || incoming.Contains(point), seconds);
        incoming.Remove(point);
        AwaitSync();
    }

    /// <summary>Goes from the home screen into a lobby with the other player. Player 0 hosts it.</summary>
    public LobbyPlayer JoinByQuickMatch(bool coop)
    {
        Menus.OpenMenu();
        var lobby = new LobbyPlayer(Game.Host).Choose(coop);
        if (Index == 0)
            lobby.QuickMatch();
        AwaitOtherAt("a listed lobby");
        if (Index == 1)
            lobby.QuickMatch();
        return lobby.AwaitOtherPlayer();
    }

    /// <summary>Delays every message to this player.</summary>
    public void Delay(float seconds) => SteamManager.Hub.Delay = seconds;

    /// <summary>Holds all messages to this player back for this time, and then delivers them at once.</summary>
    public void InterruptConnection(float seconds) => interruptedUntil = Time.Real + seconds;

    public void KillHub() => TellParent(KillsHub);

    /// <summary>Restarts the hub at the same address, or starts it if it was killed.</summary>
    public void RestartHub() => TellParent(RestartsHub);

    /// <summary>Ends this process without signing out.</summary>
    public void Crash()
    {
        if (Log.Errors is [var first, ..])
            throw new InvalidOperationException(first);
        Console.WriteLine(CrashesNow);
        Process.GetCurrentProcess().Kill();
    }

    // Both processes must receive the same messages in the same frame. So if either has sent any:
    // 1. Both stop at the same frame. By then the hub has everything that they have sent.
    // 2. Each asks the hub for an echo, which arrives after all earlier messages, and receives these.
    // 3. Both continue, once both have done so.
    protected override void EachFrame()
    {
        if (++frames % FramesBetweenSyncs != 0)
            return;
        var hub = SteamManager.Hub;
        bool hasSent = hub.CallsSent != callsReported;
        callsReported = hub.CallsSent;
        if (hasSent)
            outgoing.Add(HasSent);
        ReceiveMessages();
        Synchronise();
        if (!incoming.Remove(HasSent) && !hasSent && !IsAlone)
            return;
        hub.Echo().Wait();
        ReceiveMessages();
        Synchronise();
    }

    void ReceiveMessages()
    {
        if (Time.Real >= interruptedUntil)
            SteamManager.Hub.ReceiveMessages();
    }

    void TellParent(string message)
    {
        // Counts as sending, so that both ask for an echo, and notice in the same frame that the hub has gone.
        callsReported = -1;
        outgoing.Add(message);
        AwaitSync();
    }

    void AwaitSync() => Game.Await("the next synchronisation", () => outgoing.Count == 0);

    void Synchronise()
    {
        Console.WriteLine(SyncPrefix + string.Join('\t', outgoing));
        outgoing.Clear();
        if (Console.ReadLine() is not { } messages)
            Environment.Exit(1);
        else if (messages == OtherHasEnded)
            IsAlone = true;
        else if (messages != "")
            incoming.AddRange(messages.Split('\t'));
    }
}
