using System.Threading;
using System.Threading.Tasks;

namespace Tarsovin.Engine;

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

    /// <summary>
    /// Waits for all tracked work, for at most 10 seconds. Meanwhile it runs what the work posts to the main thread,
    /// and waits for that too.
    /// </summary>
    public static void Flush()
    {
        const int TimeoutMilliseconds = 10_000;
        long deadline = Environment.TickCount64 + TimeoutMilliseconds;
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
