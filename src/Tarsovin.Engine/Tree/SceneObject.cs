using System.Collections;

namespace Tarsovin.Engine;

/// <summary>The base class of nodes and components, with hooks, routines, searches and deferred destruction.</summary>
public abstract class SceneObject
{
    bool created;
    bool queuedForDestruction;

    internal bool Started;
    internal int FrameSlot = -1;
    internal int LateFrameSlot = -1;

    /// <summary>
    /// Whether the object has been destroyed. After <see cref="Destroy"/>, this happens at the end of the frame. Use
    /// <c>Exists()</c> if it may be null.
    /// </summary>
    public bool IsGone { get; private set; }

    /// <summary>True between <see cref="WhenEnabled"/> and <see cref="WhenDisabled"/>.</summary>
    public bool IsRunning { get; private set; }

    /// <summary>The node itself, or the node of a component.</summary>
    internal abstract Node Home { get; }
    private protected virtual bool WantsToRun => true;

    /// <summary>
    /// Runs once, inside the call that first makes the node live or that attaches the component to a live one. Children
    /// are created before parents.
    /// </summary>
    protected internal virtual void WhenCreated() { }

    protected internal virtual void WhenEnabled() { }

    /// <summary>Runs once, some time after creation and before the first <see cref="EachFrame"/>.</summary>
    protected internal virtual void WhenStarted() { }

    protected internal virtual void EachFrame() { }

    /// <summary>Runs after every object's <see cref="EachFrame"/> and after the routines.</summary>
    protected internal virtual void LateFrame() { }

    protected internal virtual void WhenDisabled() { }

    /// <summary>Runs only for objects that were created.</summary>
    protected internal virtual void WhenDestroyed() { }

    /// <summary>
    /// The program was left by minimising its window, or the player has come back. Merely losing the focus does not
    /// count.
    /// </summary>
    protected internal virtual void WhenAppPaused(bool paused) { }

    protected internal virtual void WhenAppFocused(bool focused) { }

    /// <summary>The player wants to close the window. Return false to keep it open, for example to ask first.</summary>
    protected internal virtual bool MayClose() => true;

    protected internal virtual void WhenAppQuits() { }

    protected internal virtual void WhenMemoryLow() { }

    /// <summary>Destroys the object at the end of the frame. Further calls do nothing.</summary>
    public void Destroy()
    {
        if (queuedForDestruction || IsGone)
            return;
        queuedForDestruction = true;
        Lifecycle.QueueDestroy(this);
    }

    /// <summary>
    /// Starts a routine and runs its first step at once. It is stopped when the node is no longer live.
    /// </summary>
    public Routine StartRoutine(IEnumerator steps) => Routines.Start(steps, this);

    public void StopRoutine(Routine? routine) => routine?.Stop();

    public void StopRoutine(IEnumerator steps) => Routines.Stop(steps, this);

    public void StopAllRoutines() => Routines.StopAll(this);

    public Routine After(float seconds, Action action) => StartRoutine(Delayed(seconds, action));

    /// <summary>The node itself or its first component of that type.</summary>
    public T? Get<T>()
        where T : class
    {
        if (Home is T self)
            return self;
        var components = Home.Components;
        for (int i = 0; i < components.Count; i++)
            if (components[i] is T found)
                return found;
        return null;
    }

    /// <summary>Finds an object of this type in the whole branch, and throws an exception if there is none.</summary>
    public T Need<T>()
        where T : class =>
        GetInChildren<T>(includeInactive: true)
        ?? throw new InvalidOperationException($"'{Home.Path}' holds no {typeof(T).Name}.");

    /// <summary>Searches this node, then its ancestors.</summary>
    public T? GetInParents<T>()
        where T : class
    {
        for (var node = Home; node != null; node = node.Parent)
            if (node.Get<T>() is { } found)
                return found;
        return null;
    }

    /// <summary>Searches this node, then its descendants, depth first.</summary>
    public T? GetInChildren<T>(bool includeInactive = false)
        where T : class
    {
        if (Get<T>() is { } own)
            return own;
        var children = Home.Children;
        for (int i = 0; i < children.Count; i++)
            if ((includeInactive || children[i].Active) && children[i].GetInChildren<T>(includeInactive) is { } found)
                return found;
        return null;
    }

    public List<T> GetAllInChildren<T>(bool includeInactive = false)
        where T : class
    {
        var found = new List<T>();
        Home.Collect(found, includeInactive);
        return found;
    }

    /// <summary>
    /// Calls the hooks that are due after the object or its node was activated, deactivated or moved.
    /// </summary>
    internal void SyncState()
    {
        if (!created && !IsGone && Home.IsLive)
        {
            created = true;
            Lifecycle.Call(this, static it => it.WhenCreated());
        }

        bool shouldRun = !IsGone && Home.IsLive && WantsToRun;
        if (shouldRun == IsRunning)
            return;
        IsRunning = shouldRun;
        if (shouldRun)
        {
            Lifecycle.Register(this);
            Lifecycle.Call(this, static it => it.WhenEnabled());
        }
        else
        {
            Lifecycle.Unregister(this);
            Lifecycle.Call(this, static it => it.WhenDisabled());
        }
    }

    internal abstract void DestroyNow();

    internal void MarkDestroyed()
    {
        if (IsGone)
            return;
        if (created)
            Lifecycle.Call(this, static it => it.WhenDestroyed());
        IsGone = true;
    }

    static IEnumerator Delayed(float seconds, Action action)
    {
        yield return Wait.Seconds(seconds);
        action();
    }
}

public static class SceneObjectExtensions
{
    /// <summary>Returns false for null and for a destroyed object.</summary>
    public static bool Exists([NotNullWhen(true)] this SceneObject? thing) => thing is { IsGone: false };

    /// <summary>Attaches a component and returns the node, so that a tree can be built in one expression.</summary>
    public static T With<T>(this T node, Component component)
        where T : Node
    {
        node.Attach(component);
        return node;
    }

    public static T Named<T>(this T node, string name)
        where T : Node
    {
        node.Name = name;
        return node;
    }

    public static T Inactive<T>(this T thing)
        where T : SceneObject
    {
        thing.Home.Active = false;
        return thing;
    }
}
