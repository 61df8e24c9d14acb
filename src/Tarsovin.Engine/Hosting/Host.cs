using System.Threading;
using System.Threading.Tasks;

namespace Tarsovin.Engine;

/// <summary>Runs the node tree frame by frame. One host lives at a time, and starts from an empty engine.</summary>
public abstract class Host : IDisposable
{
    static readonly TimeSpan NetworkPatience = TimeSpan.FromMinutes(3);

    readonly List<Task> exchanges = [];
    bool hasTakenLeave;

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
    /// Whether each frame waits for the exchanges that it began. A virtual clock would outrun the network otherwise.
    /// </summary>
    public bool WaitsForNetwork { get; set; }

    /// <summary>Tells the host of an exchange over the network; see <see cref="WaitsForNetwork"/>.</summary>
    public void Expect(Task exchange)
    {
        if (WaitsForNetwork)
            exchanges.Add(exchange);
    }

    /// <summary>Runs one frame.</summary>
    public abstract void Step();

    public void Step(int frames)
    {
        for (int i = 0; i < frames; i++)
            Step();
    }

    /// <summary>Runs frames until the condition holds; false if it still does not after that many seconds.</summary>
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

    /// <summary>The player closes the window, which ends the program unless something in the tree objects.</summary>
    public void CloseWindow()
    {
        bool mayClose = true;
        Broadcast(it => mayClose &= it.MayClose());
        IsQuitting |= mayClose;
    }

    /// <summary>Tells the tree that the program ends, takes it down and finishes pending writes.</summary>
    public void Dispose()
    {
        if (Current != this)
            return;
        TakeLeave();
        Scenes.Reset();
        PendingWork.Flush();
        ResetEngine();
        CloseDevices();
        Current = null;
        GC.SuppressFinalize(this);
    }

    protected internal abstract void SetMode(int width, int height, bool fullScreen);

    protected internal abstract void OpenUrl(string url);

    protected internal virtual void PrepareGround(Picture ground) { }

    /// <summary>Tells the tree, once, that the program ends, and waits for what it writes.</summary>
    protected void TakeLeave()
    {
        if (!hasTakenLeave)
            Broadcast(it => it.WhenAppQuits());
        hasTakenLeave = true;
        PendingWork.Flush();
    }

    protected virtual void Draw() { }

    protected virtual void CloseDevices() { }

    protected void RunFrame(double seconds)
    {
        var outerContext = SynchronizationContext.Current;
        SynchronizationContext.SetSynchronizationContext(MainThread.Context);
        try
        {
            Update(seconds);
            Draw();
            Routines.Step(endOfFrame: true);
            Lifecycle.DestroyTheDoomed();
        }
        finally
        {
            SynchronizationContext.SetSynchronizationContext(outerContext);
        }
        AwaitExchanges();
    }

    void AwaitExchanges()
    {
        if (exchanges.Count == 0)
            return;
        Task.WaitAny([Task.WhenAll(exchanges)], NetworkPatience);
        exchanges.Clear();
    }

    static void Update(double seconds)
    {
        Time.Advance(seconds);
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
        Resources.ForgetReports();
    }

    static void Broadcast(Action<SceneObject> notice)
    {
        foreach (var thing in Scenes.FindAll<SceneObject>())
            if (thing.IsRunning)
                Lifecycle.Call(thing, notice);
    }
}
