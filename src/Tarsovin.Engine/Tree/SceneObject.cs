using System.Collections;

namespace Tarsovin.Engine;

/// <summary>What nodes and components share: the hooks, routines, searches and deferred destruction.</summary>
public abstract class SceneObject
{
    bool created;
    bool doomed;

    internal bool Started;
    internal int FrameSlot = -1;
    internal int LateFrameSlot = -1;

    /// <summary>
    /// True from the end of the frame in which <see cref="Destroy"/> was asked. Prefer <c>Exists()</c>.
    /// </summary>
    public bool IsGone { get; private set; }

    /// <summary>True between <see cref="WhenEnabled"/> and <see cref="WhenDisabled"/>.</summary>
    public bool IsRunning { get; private set; }

    internal abstract Node Home { get; }
    private protected virtual bool WantsToRun => true;

    /// <summary>
    /// Runs once, inside the call that first makes the node live. Children are created before parents.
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

    /// <summary>The system sent the program to the background, or brought it back. Losing focus is not this.</summary>
    protected internal virtual void WhenAppPaused(bool paused) { }

    protected internal virtual void WhenAppFocused(bool focused) { }

    /// <summary>The player closes the window. With false it stays open, so that the game can ask first.</summary>
    protected internal virtual bool MayClose() => true;

    protected internal virtual void WhenAppQuits() { }

    protected internal virtual void WhenMemoryLow() { }

    /// <summary>Removes the object at the end of the frame. Asking twice is harmless.</summary>
    public void Destroy()
    {
        if (doomed || IsGone)
            return;
        doomed = true;
        Lifecycle.Doom(this);
    }

    /// <summary>Runs the routine's first step now. It ends when the node stops being live.</summary>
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

    /// <summary>Like <see cref="Get"/>, for a part that the template is known to hold.</summary>
    public T Need<T>()
        where T : class =>
        GetInChildren<T>(includeInactive: true)
        ?? throw new InvalidOperationException($"'{Home.Path}' holds no {typeof(T).Name}.");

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

    /// <summary>Calls whichever hooks bring the object in line with its node's state and its own switch.</summary>
    internal void Settle()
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
            Lifecycle.Enlist(this);
            Lifecycle.Call(this, static it => it.WhenEnabled());
        }
        else
        {
            Lifecycle.Delist(this);
            Lifecycle.Call(this, static it => it.WhenDisabled());
        }
    }

    internal abstract void DestroyNow();

    internal void Retire()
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
    /// <summary>False for null and for a destroyed object: the one test for "is it there".</summary>
    public static bool Exists([NotNullWhen(true)] this SceneObject? thing) => thing is { IsGone: false };

    /// <summary>Attaches a component and hands the node back, for building trees in one expression.</summary>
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
