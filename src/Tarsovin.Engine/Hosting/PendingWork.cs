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

    /// <summary>Waits for all tracked work, and for whatever it starts from the main thread as it ends.</summary>
    public static void Flush()
    {
        const int PatienceMilliseconds = 10_000;
        long deadline = Environment.TickCount64 + PatienceMilliseconds;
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
