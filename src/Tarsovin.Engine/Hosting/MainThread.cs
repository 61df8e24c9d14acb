using System.Collections.Concurrent;
using System.Threading;

namespace Tarsovin.Engine;

/// <summary>
/// Runs actions from other threads on the main thread: at the start of the next frame, or during
/// <see cref="PendingWork.Flush"/>.
/// </summary>
public static class MainThread
{
    static readonly ConcurrentQueue<Action> posted = new();

    /// <summary>The current context during every frame, so that <c>await</c> resumes on the main thread.</summary>
    public static SynchronizationContext Context { get; } = new FrameContext();

    internal static bool IsIdle => posted.IsEmpty;

    public static void Post(Action action) => posted.Enqueue(action);

    internal static void Pump()
    {
        for (int left = posted.Count; left > 0 && posted.TryDequeue(out var action); left--)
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
