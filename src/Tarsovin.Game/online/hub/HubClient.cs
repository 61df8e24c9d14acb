using System.Threading.Tasks;
using Tarsovin.Hub.Protocol;

namespace vantor.engine;

/// <summary>
/// The game's side of the hub, all on the main thread. Reads answer at once from our copy; everything else is a
/// request. Its <see cref="IHubCallbacks"/> are run from the queue, in the hub's order and never inside a call.
/// </summary>
public sealed partial class HubClient(HubProfile profile) : Component, IHubCallbacks
{
    readonly Dictionary<ulong, string> names = [];
    readonly List<Action<HubFault>> awaitingConnection = [];

    readonly Guid instanceId = Guid.NewGuid();

    HubLink? link;
    bool hasSentThisFrame;

    public event Action? Connected;

    public bool IsConnected { get; private set; }

    /// <summary>Our id on the hub; 0 until it has first let us in. It stays after a loss.</summary>
    public ulong LocalId { get; private set; }
    public string LocalName => profile.Name;

    /// <summary>The id of the hub that last let us in. It keeps it at another address.</summary>
    public string HubId { get; private set; } = "";
    public bool IsFirstPlayer => link is { IsFirstPlayer: true };

    public int CallsSent { get; private set; }

    /// <summary>Why we are not connected.</summary>
    public HubFault Fault { get; private set; }

    public static HubClient Create(HubProfile profile) =>
        Scenes.KeepAlive(new Node(nameof(HubClient))).Attach(new HubClient(profile));

    /// <summary>Empty for a player of whom the hub has not told us.</summary>
    public string NameOf(ulong player) => player == LocalId ? LocalName : names.GetValueOrDefault(player, "");

    public void Remember(PlayerName player) => names[player.Id] = PlayerName.Tidy(player.Name);

    /// <summary>Connects unless we are connected, and answers in a later frame either way.</summary>
    public void Connect(Action<HubFault>? onDone = null)
    {
        EnsureLink();
        if (onDone == null)
            return;
        if (link == null || IsConnected)
            Post(() => onDone(IsConnected ? HubFault.None : Fault));
        else
            awaitingConnection.Add(onDone);
    }

    /// <summary>Leaves the hub after sending what is queued. To the game it is a loss like any other.</summary>
    public void Close()
    {
        WhenFrameEnds();
        link?.Close();
        End(link, HubFault.Lost);
    }

    /// <summary>Makes a call that a callback answers. Without a connection, or one on its way, it is dropped.</summary>
    public void Send(Func<IHubCalls, Task> call)
    {
        link?.Send(call);
        hasSentThisFrame = true;
        CallsSent++;
    }

    /// <summary>Asks, connecting first if need be. It is always answered: with null if it fails.</summary>
    public void Ask<T>(Func<IHubCalls, Task<T>> call, Action<T?> onAnswer)
        where T : class?
    {
        if (EnsureLink() is { } open)
            Expect(open.Ask(call, answer => Post(() => onAnswer(answer))));
        else
            Post(() => onAnswer(default));
    }

    /// <summary>
    /// For tools that keep games in step. It ends, on another thread, when the hub has handled all that we sent and all
    /// that it had for us by then is in the queue.
    /// </summary>
    public Task Echo() => link?.Echo() ?? Task.CompletedTask;

    // The link takes echoes itself, since whoever waits for one is not running frames.
    Task IHubCallbacks.Echoed() => Task.CompletedTask;

    protected override void LateFrame()
    {
        WhenFrameEnds();
        if (hasSentThisFrame && Host.Current is { WaitsForNetwork: true })
            Expect(Echo());
        hasSentThisFrame = false;
    }

    protected override void WhenDestroyed() => Close();

    /// <summary>The place to send what a frame has gathered.</summary>
    partial void WhenFrameEnds();

    /// <summary>The place to forget what the hub told us. It runs behind everything that arrived before the loss.</summary>
    partial void WhenLost();

    static void Expect(Task exchange) => Host.Current?.TrackRequest(exchange);

    HubLink? EnsureLink()
    {
        string root = profile.Root;
        if (link != null && link.Root != root)
            Close();
        if (root == "")
            Fault = HubFault.NoHubSet;
        else if (link == null)
            Open(root);
        return link;
    }

    void Open(string root)
    {
        var identities = new Dictionary<string, Identity>(profile.Identities);
        HubLink? opening = null;
        link = opening = new()
        {
            Root = root,
            Name = profile.Name,
            InstanceId = instanceId,
            FindIdentity = hubId => HubProfile.Find(identities, $"{root}#{hubId}"),
            OnSignedIn = (hubId, identity) => Post(() => Begin(opening, root, hubId, identity)),
            OnCallback = (callback, arguments) => Arrive(opening, callback, arguments),
            OnEnded = fault => Post(() => End(opening, fault)),
        };
        Expect(link.Open());
    }

    void Begin(HubLink? opened, string root, string hubId, Identity identity)
    {
        string hub = $"{root}#{hubId}";
        if (profile.Identities.GetValueOrDefault(hub) != identity)
        {
            profile.Identities[hub] = identity;
            profile.Save();
        }
        if (opened != link)
            return;
        (IsConnected, LocalId, HubId, Fault) = (true, identity.Id, hubId, HubFault.None);
        Connected?.Invoke();
        foreach (var onDone in TakeThoseWaiting())
            onDone(HubFault.None);
    }

    void End(HubLink? ended, HubFault fault)
    {
        if (ended == null || ended != link)
            return;
        Log.Info("Not connected to the hub: {0}", fault);
        if (IsConnected)
            Post(() => WhenLost());
        (link, IsConnected, Fault) = (null, false, fault);
        foreach (var onDone in TakeThoseWaiting())
            Post(() => onDone(fault));
    }

    Action<HubFault>[] TakeThoseWaiting()
    {
        var callers = awaitingConnection.ToArray();
        awaitingConnection.Clear();
        return callers;
    }
}
