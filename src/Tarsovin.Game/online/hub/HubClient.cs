using System.Threading.Tasks;
using Tarsovin.Hub.Protocol;

namespace vantor.engine;

/// <summary>
/// The game's client for the hub. Use it on the main thread only. Return values come from local copies of the hub's
/// data. The <see cref="IHubCallbacks"/> wait in a queue until <see cref="EachFrame"/> calls them, in the order in
/// which the hub has sent them, so they never come during another call.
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

    /// <summary>
    /// The player's id on the hub; 0 before the first sign-in. It is kept when the connection is lost.
    /// </summary>
    public ulong LocalId { get; private set; }
    public string LocalName => profile.Name;

    /// <summary>
    /// The id of the last hub that the player signed in to. It does not change when the hub moves to another address.
    /// </summary>
    public string HubId { get; private set; } = "";

    /// <summary>
    /// Whether this player was the first who ever signed in to the hub. Always false without a connection.
    /// </summary>
    public bool IsFirstPlayer => link is { IsFirstPlayer: true };

    /// <summary>How often <see cref="Send"/> has been called. Calls of <see cref="Ask"/> do not count.</summary>
    public int CallsSent { get; private set; }

    /// <summary>Why there is no connection.</summary>
    public HubFault Fault { get; private set; }

    public static HubClient Create(HubProfile profile) =>
        Scenes.KeepAlive(new Node(nameof(HubClient))).Attach(new HubClient(profile));

    /// <summary>Returns an empty string for players whose names the hub has not sent.</summary>
    public string NameOf(ulong player) => player == LocalId ? LocalName : names.GetValueOrDefault(player, "");

    public void Remember(PlayerName player) => names[player.Id] = PlayerName.Tidy(player.Name);

    /// <summary>
    /// Connects, unless there is a connection already. In both cases, the queue calls <paramref name="onDone"/> later.
    /// </summary>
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

    /// <summary>
    /// Closes the connection after sending all queued messages, which are dropped if it is not open yet. The game
    /// treats this like a lost connection.
    /// </summary>
    public void Close()
    {
        WhenFrameEnds();
        link?.Close();
        End(link, HubFault.Lost);
    }

    /// <summary>
    /// Sends a call that returns nothing. If the hub answers, it does so through one of the callbacks. The call is
    /// dropped if no connection is open or being opened.
    /// </summary>
    public void Send(Func<IHubCalls, Task> call)
    {
        link?.Send(call);
        hasSentThisFrame = true;
        CallsSent++;
    }

    /// <summary>
    /// Sends a request, and connects first if necessary. Always calls <paramref name="onAnswer"/>, with null if the
    /// request has failed.
    /// </summary>
    public void Ask<T>(Func<IHubCalls, Task<T>> call, Action<T?> onAnswer)
        where T : class?
    {
        if (EnsureLink() is { } open)
            Track(open.Ask(call, answer => Post(() => onAnswer(answer))));
        else
            Post(() => onAnswer(default));
    }

    /// <summary>
    /// The task completes, on another thread, when the hub has handled everything that was sent before and its messages
    /// up to then are in the queue, or when the connection has ended.
    /// </summary>
    public Task Echo() => link?.Echo() ?? Task.CompletedTask;

    // HubLink handles echoes, because a tool that waits for one does not run any frames.
    Task IHubCallbacks.Echoed() => Task.CompletedTask;

    protected override void LateFrame()
    {
        WhenFrameEnds();
        // An echo comes back when the hub has handled everything that this frame has sent.
        if (hasSentThisFrame && Host.Current is { WaitsForNetwork: true })
            Track(Echo());
        hasSentThisFrame = false;
    }

    protected override void WhenDestroyed() => Close();

    /// <summary>Implement this to send what has been collected during a frame.</summary>
    partial void WhenFrameEnds();

    /// <summary>Implement this to discard data from the hub. Called after the connection's last callback.</summary>
    partial void WhenConnectionLost();

    static void Track(Task exchange) => Host.Current?.TrackRequest(exchange);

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
        Track(link.Open());
    }

    void Begin(HubLink? opened, string root, string hubId, Identity identity)
    {
        // Save even if nothing is new. The player may have copied the file from another computer, and its backup copy is
        // then still that of the previous player.
        profile.Identities[$"{root}#{hubId}"] = identity;
        profile.Save();
        if (opened != link)
            return;
        (IsConnected, LocalId, HubId, Fault) = (true, identity.Id, hubId, HubFault.None);
        Connected?.Invoke();
        foreach (var onDone in TakeConnectCallbacks())
            onDone(HubFault.None);
    }

    void End(HubLink? ended, HubFault fault)
    {
        if (ended == null || ended != link)
            return;
        Log.Info("Not connected to the hub: {0}", fault);
        if (IsConnected)
            Post(() => WhenConnectionLost());
        (link, IsConnected, Fault) = (null, false, fault);
        foreach (var onDone in TakeConnectCallbacks())
            Post(() => onDone(fault));
    }

    Action<HubFault>[] TakeConnectCallbacks()
    {
        var callers = awaitingConnection.ToArray();
        awaitingConnection.Clear();
        return callers;
    }
}
