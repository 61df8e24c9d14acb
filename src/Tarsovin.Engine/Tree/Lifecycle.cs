/*
 * SceneObject.SyncState registers an object here when it begins to run and unregisters it when it
 * stops. Register finds out by reflection which hooks the type overrides, then queues the object
 * for its start hook and puts it in the lists for the frame hooks. RunStarts sets the Started flag
 * that the lists check, so an object gets no frame hook before its start hook. Destruction is
 * queued too, until DestroyQueued carries it out.
 */
using System.Reflection;

namespace Tarsovin.Engine;

/// <summary>
/// Calls the hooks of scene objects. In each frame it visits only those that override a per-frame hook.
/// </summary>
static class Lifecycle
{
    static readonly Dictionary<Type, (bool start, bool frame, bool lateFrame)> hooksByType = [];
    static readonly HookList frames = new(static it => ref it.FrameSlot, static it => it.EachFrame());
    static readonly HookList lateFrames = new(static it => ref it.LateFrameSlot, static it => it.LateFrame());
    static readonly Queue<SceneObject> unstarted = new();
    static readonly Queue<SceneObject> queuedForDestruction = new();

    delegate ref int SlotOf(SceneObject thing);

    public static void Call(SceneObject thing, Action<SceneObject> hook)
    {
        // A failing hook is logged here, so the loops that call hooks go on with the next object.
        try
        {
            hook(thing);
        }
        catch (Exception exception)
        {
            EngineLog.Exception(exception, $"{thing.GetType().Name} at '{thing.Home.Path}'");
        }
    }

    public static void Register(SceneObject thing)
    {
        var hooks = HooksOf(thing.GetType());
        if (!hooks.start)
            thing.Started = true;
        if (!thing.Started)
            unstarted.Enqueue(thing);
        if (hooks.frame)
            frames.Add(thing);
        if (hooks.lateFrame)
            lateFrames.Add(thing);
    }

    public static void Unregister(SceneObject thing)
    {
        frames.Remove(thing);
        lateFrames.Remove(thing);
    }

    public static void QueueDestroy(SceneObject thing) => queuedForDestruction.Enqueue(thing);

    public static void RunStarts()
    {
        while (unstarted.TryDequeue(out var thing))
        {
            // An object that was switched off and on before its start is queued twice, and the
            // flag skips the second entry. One that is off now is queued again by its next
            // Register.
            if (thing.Started || !thing.IsRunning)
                continue;
            thing.Started = true;
            Call(thing, static it => it.WhenStarted());
        }
    }

    public static void RunFrames() => frames.Run();

    public static void RunLateFrames() => lateFrames.Run();

    public static void DestroyQueued()
    {
        // Objects that a destruction hook queues are handled in the same loop.
        while (queuedForDestruction.TryDequeue(out var thing))
            thing.DestroyNow();
    }

    public static void Reset()
    {
        DestroyQueued();
        unstarted.Clear();
    }

    static (bool start, bool frame, bool lateFrame) HooksOf(Type type)
    {
        if (!hooksByType.TryGetValue(type, out var hooks))
            hooksByType[type] = hooks = (
                Overrides(type, nameof(SceneObject.WhenStarted)),
                Overrides(type, nameof(SceneObject.EachFrame)),
                Overrides(type, nameof(SceneObject.LateFrame))
            );
        return hooks;
    }

    static bool Overrides(Type type, string hook) =>
        type.GetMethod(hook, BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public, [])?.DeclaringType
        != typeof(SceneObject);

    /// <summary>
    /// The objects with a hook, in the order in which they were added. A hook may add and remove objects.
    /// </summary>
    sealed class HookList(SlotOf slotOf, Action<SceneObject> hook)
    {
        readonly List<SceneObject?> entries = [];
        bool hasGaps;

        public void Add(SceneObject thing)
        {
            slotOf(thing) = entries.Count;
            entries.Add(thing);
        }

        public void Remove(SceneObject thing)
        {
            ref var slot = ref slotOf(thing);
            if (slot < 0)
                return;
            // The entry becomes a gap instead of being removed, because Run may be in the middle
            // of the list and the other slots must stay valid.
            entries[slot] = null;
            slot = -1;
            hasGaps = true;
        }

        public void Run()
        {
            if (hasGaps)
                CloseGaps();
            // The count is taken once, so objects added by a hook wait for the next run.
            for (int i = 0, count = entries.Count; i < count; i++)
                if (entries[i] is { Started: true } thing)
                    Call(thing, hook);
        }

        void CloseGaps()
        {
            // With the entries A, null, C, the object C moves to index 1 and gets slot 1; kept
            // ends at 2, and the last entry is cut off.
            int kept = 0;
            for (int i = 0; i < entries.Count; i++)
            {
                if (entries[i] is not { } thing)
                    continue;
                slotOf(thing) = kept;
                entries[kept++] = thing;
            }
            entries.RemoveRange(kept, entries.Count - kept);
            hasGaps = false;
        }
    }
}
