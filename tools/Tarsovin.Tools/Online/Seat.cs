using System.Diagnostics;
using System.Reflection;

namespace Tarsovin.Tools;

/// <summary>
/// One of <see cref="TwoPlayers"/>: a game that has just started, with the hub's address set. Every few frames
/// it meets the other player, and only then takes what the hub has sent, so that one seed always gives the same match.
/// </summary>
public sealed class Seat : Component
{
    public const string Verb = "seat";

    // The words between a seat and its parent
    internal const char Meets = '\u0001';
    internal const string Gone = "[gone]";
    internal const string Dies = "[dies]";
    internal const string KillsHub = "[kills the hub]";
    internal const string RestartsHub = "[restarts the hub]";

    const string HasSent = "[has sent]";
    const int FramesBetweenMeetings = 6;

    readonly List<string> unsaid = [];
    readonly List<string> heard = [];
    int frames;
    int callsTold;
    float cutUntil;

    Seat(Host host, int index, int seed, string[] arguments)
    {
        (Index, Seed, Arguments) = (index, seed, arguments);
        Game = new GameDriver(host);
        Menus = new MenuPlayer(host);
    }

    /// <summary>0 or 1.</summary>
    public int Index { get; }
    public int Seed { get; }
    public string[] Arguments { get; }
    public GameDriver Game { get; }
    public MenuPlayer Menus { get; }

    /// <summary>An error that is still in here when the script ends fails the run.</summary>
    public LogWatch Log { get; } = new();

    /// <summary>The other process has ended.</summary>
    public bool IsAlone { get; private set; }

    /// <summary>
    /// The child's entry: the script's assembly and token, the seed, the index, a data folder, the window's size (empty
    /// for none), and the script's own words.
    /// </summary>
    public static int Take(string[] words)
    {
        var script =
            Assembly.LoadFrom(words[0]).ManifestModule.ResolveMethod(int.Parse(words[1]))
            ?? throw new MissingMethodException();
        var (seed, index) = (int.Parse(words[2]), int.Parse(words[3]));
        (EngineLog.PrintFrom, HubLink.ConnectTimeout) = (null, LocalHub.Patience);
        using Host host =
            words[5] == ""
                ? new HeadlessHost(words[4], 2 * seed + index)
                : TourVerb.OpenWindow(words[4], words[5], 2 * seed + index);
        // Before the game starts, since it connects at once.
        var profile = HubProfile.Read(Application.DataFolder);
        profile.Name = index == 0 ? "Mira" : "Tomas";
        profile.Save();
        var seat = Scenes.KeepAlive(new Node(nameof(Seat))).Attach(new Seat(host, index, seed, words[6..]));
        SteamManager.Hub.ReceivesAutomatically = false;
        try
        {
            object? lambda = script is { IsStatic: false, DeclaringType: { } holder }
                ? Activator.CreateInstance(holder, nonPublic: true)
                : null;
            script.Invoke(lambda, BindingFlags.DoNotWrapExceptions, null, [seat], null);
            seat.Await("the end of the script", seconds: float.MaxValue);
        }
        catch (Exception fault)
        {
            seat.Log.Errors.Add($"{fault}");
        }
        foreach (string error in seat.Log.Errors.Distinct())
            Console.Error.WriteLine($"Player {index}: {error}");
        return seat.Log.Errors.Count == 0 ? 0 : 1;
    }

    /// <summary>Plays until the other player has reached the same point, or has left.</summary>
    public void Await(string point, float seconds = 600)
    {
        unsaid.Add(point);
        Game.Await($"the other player to reach {point}", () => IsAlone || heard.Contains(point), seconds);
        heard.Remove(point);
        Game.Await("the next meeting", () => unsaid.Count == 0);
    }

    /// <summary>From no scene to the lobby's first screen. Player 1 searches once player 0 is listed, so 0 hosts.</summary>
    public LobbyPlayer MeetByQuickMatch(bool coop)
    {
        Menus.OpenMenu();
        var lobby = new LobbyPlayer(Game.Host).Choose(coop);
        if (Index == 0)
            lobby.QuickMatch();
        Await("a listed lobby");
        if (Index == 1)
            lobby.QuickMatch();
        return lobby.AwaitPartner();
    }

    /// <summary>Delays every message to this player.</summary>
    public void Delay(float seconds) => SteamManager.Hub.Delay = seconds;

    /// <summary>Holds all messages to this player back for this time, and then delivers them at once.</summary>
    public void Cut(float seconds) => cutUntil = Time.Real + seconds;

    public void KillHub() => Say(KillsHub);

    /// <summary>At the same address, whether or not it was killed before.</summary>
    public void RestartHub() => Say(RestartsHub);

    /// <summary>Ends this process without signing out, like a crash.</summary>
    public void Die()
    {
        if (Log.Errors is [var first, ..])
            throw new InvalidOperationException(first);
        Console.WriteLine(Dies);
        Process.GetCurrentProcess().Kill();
    }

    // A headless frame ends only when the hub has echoed what it sent. So once both have met, a second echo brings all
    // that either has sent; and neither may send again before both have taken it.
    protected override void EachFrame()
    {
        if (++frames % FramesBetweenMeetings != 0)
            return;
        var hub = SteamManager.Hub;
        bool hasSent = hub.CallsSent != callsTold;
        callsTold = hub.CallsSent;
        if (hasSent)
            unsaid.Add(HasSent);
        ReceiveMessages();
        Meet();
        if (!heard.Remove(HasSent) && !hasSent && !IsAlone)
            return;
        hub.Echo().Wait();
        ReceiveMessages();
        Meet();
    }

    void ReceiveMessages()
    {
        if (Time.Real >= cutUntil)
            SteamManager.Hub.ReceiveMessages();
    }

    // It counts as sending, so that both wait for an echo and learn in that very frame that the hub has gone.
    void Say(string note)
    {
        callsTold = -1;
        unsaid.Add(note);
        Game.Await("the next meeting", () => unsaid.Count == 0);
    }

    void Meet()
    {
        Console.WriteLine(Meets + string.Join('\t', unsaid));
        unsaid.Clear();
        if (Console.ReadLine() is not { } notes)
            Environment.Exit(1);
        else if (notes == Gone)
            IsAlone = true;
        else if (notes != "")
            heard.AddRange(notes.Split('\t'));
    }
}
