using System.Threading;
using System.Threading.Tasks;

namespace Tarsovin.Engine;

/// <summary>
/// Runs the node tree frame by frame. There is one host at a time: a new one disposes of the last, and resets the
/// engine.
/// </summary>
public abstract class Host : IDisposable
{
    static readonly TimeSpan NetworkTimeout = TimeSpan.FromMinutes(3);

    readonly List<Task> requests = [];
    bool hasNotifiedQuitting;

    protected Host(string dataFolder, DateTime utcNow, TimeZoneInfo zone, int seed)
    {
        Current?.Dispose();
        Current = this;
        Application.DataFolder = Directory.CreateDirectory(dataFolder).FullName;
        Application.IsFocused = true;
        Time.Reset(utcNow, zone, seed);
        ResetEngine();
    }

    public static Host? Current { get; private set; }

    public bool IsQuitting { get; set; }
    public abstract bool IsHeadless { get; }
    public virtual string SystemLocale => "";
    public virtual string Clipboard { get; set; } = "";

    /// <summary>
    /// Whether each frame waits for the network requests that it started. With a virtual clock, they would otherwise
    /// seem to take hours.
    /// </summary>
    public bool WaitsForNetwork { get; set; }

    /// <summary>Call this for each network request, so that <see cref="WaitsForNetwork"/> can wait for it.</summary>
    public void TrackRequest(Task request)
    {
        if (WaitsForNetwork)
            requests.Add(request);
    }

    /// <summary>Runs one frame.</summary>
    public abstract void Step();

    public void Step(int frames)
    {
        for (int i = 0; i < frames; i++)
            Step();
    }

    /// <summary>
    /// Runs frames until the condition is true. Returns false if it is still false after that many seconds.
    /// </summary>
    public bool StepUntil(Func<bool> condition, float seconds = 30)
    {
        for (float end = Time.Real + seconds; !condition(); Step())
            if (Time.Real >= end)
                return false;
        return true;
    }

    public void Run()
    {
        while (!IsQuitting)
            Step();
    }

    public void NotifyPaused(bool paused) => Broadcast(it => it.WhenAppPaused(paused));

    public void NotifyMemoryLow() => Broadcast(it => it.WhenMemoryLow());

    public void NotifyFocused(bool focused)
    {
        Application.IsFocused = focused;
        Broadcast(it => it.WhenAppFocused(focused));
    }

    /// <summary>
    /// Ends the program because the player wants to close the window, unless <see cref="SceneObject.MayClose"/> forbids
    /// it.
    /// </summary>
    public void RequestClose()
    {
        bool mayClose = true;
        Broadcast(it => mayClose &= it.MayClose());
        IsQuitting |= mayClose;
    }

    /// <summary>Lets the game save, destroys the node tree and waits for pending writes.</summary>
    public void Dispose()
    {
        if (Current != this)
            return;
        NotifyQuitting();
        Scenes.Reset();
        PendingWork.Flush();
        ResetEngine();
        CloseDevices();
        Current = null;
        GC.SuppressFinalize(this);
    }

    protected internal abstract void SetMode(int width, int height, bool fullScreen);

    protected internal abstract void OpenUrl(string url);

    /// <inheritdoc cref="Application.PrepareGround"/>
    protected internal virtual void PrepareGround(Picture ground) { }

    protected internal virtual void FreeGround() { }

    /// <summary>
    /// Calls <see cref="SceneObject.WhenAppQuits"/> on the node tree, so that the game can save, and waits for pending
    /// writes. Further calls only wait.
    /// </summary>
    protected void NotifyQuitting()
    {
        if (!hasNotifiedQuitting)
            Broadcast(it => it.WhenAppQuits());
        hasNotifiedQuitting = true;
        PendingWork.Flush();
    }

    protected virtual void Draw() { }

    protected virtual void CloseDevices() { }

    /// <inheritdoc cref="Time.Advance"/>
    protected void RunFrame(double seconds, DateTime? utcNow = null)
    {
        var outerContext = SynchronizationContext.Current;
        SynchronizationContext.SetSynchronizationContext(MainThread.Context);
        try
        {
            Update(seconds, utcNow);
            Draw();
            Routines.Step(endOfFrame: true);
            Lifecycle.DestroyQueued();
        }
        finally
        {
            SynchronizationContext.SetSynchronizationContext(outerContext);
        }
        AwaitRequests();
    }

    void AwaitRequests()
    {
        if (requests.Count == 0)
            return;
        // Unlike Wait, this does not throw if a request has failed.
        Task.WaitAny([Task.WhenAll(requests)], NetworkTimeout);
        requests.Clear();
    }

    static void Update(double seconds, DateTime? utcNow)
    {
        Time.Advance(seconds, utcNow);
        Input.BeginFrame();
        MainThread.Pump();
        Scenes.ApplyChanges();
        Lifecycle.RunStarts();
        Interface.Route();
        Lifecycle.RunStarts();
        Lifecycle.RunFrames();
        Routines.Step(endOfFrame: false);
        Lifecycle.RunStarts();
        Lifecycle.RunLateFrames();
        Lifecycle.RunStarts();
        Interface.Layout();
    }

    static void ResetEngine()
    {
        Scenes.Reset();
        Lifecycle.Reset();
        Routines.Reset();
        MainThread.Reset();
        Input.Reset();
        Interface.Reset();
        Resources.ClearReports();
    }

    static void Broadcast(Action<SceneObject> hook)
    {
        foreach (var thing in Scenes.FindAll<SceneObject>())
            if (thing.IsRunning)
                Lifecycle.Call(thing, hook);
    }
}
