using System.Collections;

namespace Tarsovin.Engine;

/// <summary>
/// Runs coroutines, here called routines. Each advances once a frame, after <see cref="SceneObject.EachFrame"/>. One
/// that waits for <see cref="Wait.EndOfFrame"/> continues after the frame has been drawn.
/// </summary>
public static class Routines
{
    static readonly List<Routine> running = [];

    /// <summary>
    /// Starts a routine and runs its first step at once. Without an owner it continues when scenes change.
    /// </summary>
    public static Routine Start(IEnumerator steps, SceneObject? owner = null)
    {
        var routine = new Routine(steps, owner);
        running.Add(routine);
        routine.Advance();
        return routine;
    }

    internal static void Stop(IEnumerator steps, SceneObject owner)
    {
        foreach (var routine in running)
            if (routine.Owner == owner && routine.Steps == steps)
                routine.Stop();
    }

    internal static void StopAll(SceneObject owner)
    {
        foreach (var routine in running)
            if (routine.Owner == owner)
                routine.Stop();
    }

    internal static void StopOnInactiveNodes()
    {
        foreach (var routine in running)
            if (routine.Owner is { Home.IsLive: false })
                routine.Stop();
    }

    internal static void Step(bool endOfFrame)
    {
        for (int i = 0, count = running.Count; i < count; i++)
            if (running[i].IsDue(endOfFrame))
                running[i].Advance();
        running.RemoveAll(static routine => !routine.IsRunning);
    }

    internal static void Reset()
    {
        running.ForEach(static routine => routine.Stop());
        running.Clear();
    }
}

/// <summary>
/// A started routine. It may yield null to wait for the next frame, a <see cref="Wait"/>, another routine, or the steps
/// of one.
/// </summary>
public sealed class Routine
{
    readonly Stack<IEnumerator> stack = new();
    object? awaited;
    int lastFrame;

    internal Routine(IEnumerator steps, SceneObject? owner)
    {
        stack.Push(Steps = steps);
        Owner = owner;
    }

    public bool IsRunning { get; private set; } = true;
    internal SceneObject? Owner { get; }
    internal IEnumerator Steps { get; }

    public void Stop()
    {
        if (IsRunning && awaited is Wait { OnAbandoned: { } abandon, IsOver: false })
            abandon();
        IsRunning = false;
    }

    internal bool IsDue(bool endOfFrame)
    {
        if (!IsRunning || endOfFrame != (awaited == Wait.EndOfFrame))
            return false;
        return endOfFrame || lastFrame != Time.FrameCount;
    }

    internal void Advance()
    {
        lastFrame = Time.FrameCount;
        if (Owner is { IsGone: true } or { Home.IsLive: false })
            Stop();
        try
        {
            if (IsRunning && awaited is not (Wait { IsOver: false } or Routine { IsRunning: true }))
                RunToNextYield();
        }
        catch (Exception exception)
        {
            Stop();
            EngineLog.Exception(exception, Owner == null ? "A routine" : $"A routine of '{Owner.Home.Path}'");
        }
    }

    void RunToNextYield()
    {
        while (IsRunning && stack.TryPeek(out var steps))
        {
            if (!steps.MoveNext())
                stack.Pop();
            else if (steps.Current is IEnumerator inner)
                stack.Push(inner);
            else
            {
                awaited = steps.Current;
                return;
            }
        }
        Stop();
    }
}
