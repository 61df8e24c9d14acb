using System.Collections.Concurrent;
using System.Threading;
using System.Threading.Tasks;

namespace Tarsovin.Engine;

/// <summary>The way back from other threads. What is posted runs at the start of the next frame.</summary>
public static class MainThread
{
    static readonly ConcurrentQueue<Action> posted = new();

    /// <summary>Current during every frame, so that <c>await</c> resumes on the main thread.</summary>
    public static SynchronizationContext Context { get; } = new FrameContext();

    internal static bool IsIdle => posted.IsEmpty;

    public static void Post(Action action) => posted.Enqueue(action);

    internal static void Pump()
    {
        for (var left = posted.Count; left > 0 && posted.TryDequeue(out var action); left--)
        {
            try
            {
                action();
            }
            catch (Exception exception)
            {
                EngineLog.Exception(exception, "Work posted to the main thread");
            }
        }
    }

    internal static void Reset() => posted.Clear();

    sealed class FrameContext : SynchronizationContext
    {
        public override void Post(SendOrPostCallback callback, object? state) => MainThread.Post(() => callback(state));

        public override SynchronizationContext CreateCopy() => this;
    }
}

/// <summary>Background work, such as file writes, that must finish before the program ends.</summary>
public static class PendingWork
{
    static readonly List<Task> tasks = [];

    public static void Track(Task task)
    {
        lock (tasks)
        {
            tasks.RemoveAll(other => other.IsCompleted);
            tasks.Add(task);
        }
    }

    /// <summary>Waits for all tracked work, and for whatever it starts from the main thread as it ends.</summary>
    public static void Flush()
    {
        const int PatienceMilliseconds = 10_000;
        var deadline = Environment.TickCount64 + PatienceMilliseconds;
        while ((IsBusy() || !MainThread.IsIdle) && Environment.TickCount64 < deadline)
        {
            MainThread.Pump();
            Thread.Yield();
        }
    }

    static bool IsBusy()
    {
        lock (tasks)
            return tasks.Exists(static task => !task.IsCompleted);
    }
}
