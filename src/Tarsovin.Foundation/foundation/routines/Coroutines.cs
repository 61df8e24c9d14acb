using System.Collections;
using System.Threading;

namespace com.vantorstudios.foundation;

/// <summary>
/// Runs routines for code that is not in a component, and runs jobs from other threads on the main thread. New code
/// should use <see cref="Routines.Start"/> and <see cref="MainThread.Post"/> instead.
/// </summary>
public class Coroutines : Singleton<Coroutines>
{
    static readonly Queue<Action> jobQueue = new();
    static readonly Lock mutex = new();

    /// <summary>False after <see cref="AbortAll"/>, until a new instance is created.</summary>
    public static bool keepRunning { get; private set; }

    public static void Start(IEnumerator routine) => OnRunner(runner => runner.StartRoutine(routine));

    /// <summary>Runs the job at once if the instance is active, and otherwise as soon as it is.</summary>
    public static void Start(Action job) => Start(RunOnce(job));

    public static void Stop(IEnumerator routine) => OnRunner(runner => runner.StopRoutine(routine));

    /// <summary>
    /// Queues a job from any thread. The main thread runs it as soon as the instance exists and is active.
    /// </summary>
    public static void StartMainThread(Action job)
    {
        lock (mutex)
            jobQueue.Enqueue(job);
    }

    public static void AbortAll()
    {
        Log.Info("Aborting all coroutines, those running, and those starting in the future.");
        lock (mutex)
            jobQueue.Clear();
        // Get the instance before clearing keepRunning, because creating an instance sets it to true.
        var runner = sharedInstance;
        keepRunning = false;
        runner.StopAllRoutines();
    }

    protected override void WhenCreated() => keepRunning = true;

    protected override void EachFrame()
    {
        if (jobQueue.Count == 0)
            return;
        lock (mutex)
        {
            while (jobQueue.TryDequeue(out var job))
                RunJob(job);
        }
    }

    static void RunJob(Action job)
    {
        Log.Info("Executing item from Coroutines jobQueue.");
        try
        {
            job();
        }
        catch (Exception e)
        {
            Log.Exception(e, "A job of the Coroutines jobQueue failed: {0}", e.Message);
        }
    }

    // An inactive node's routines are stopped, so wait until the node is active.
    static void OnRunner(Action<Coroutines> action)
    {
        if (sharedInstance.Node.IsLive)
            action(sharedInstance);
        else
            StartMainThread(() => action(sharedInstance));
    }

    static IEnumerator RunOnce(Action job)
    {
        job();
        yield return null;
    }
}
