/*
 * Runs queued jobs on a fixed set of background threads. Add puts a job in the queue and then
 * releases the semaphore once, which lets one worker take a job out. The lock guards the queue,
 * the busy count and the disposed flag, and its pulse after each job wakes Wait.
 */
using System.Threading;

namespace com.vantorstudios.foundation;

/// <summary>Worker threads that start jobs in the order in which they were added.</summary>
public class ThreadPool : IDisposable
{
    static readonly Action Sentinel = () => { };

    readonly SemaphoreSlim queuedJobs = new(0);
    readonly Queue<Action> jobs = new();
    readonly object condition = new();
    readonly int threads;
    int busy;
    bool disposed;

    public ThreadPool()
        : this(Environment.ProcessorCount) { }

    public ThreadPool(int threads)
    {
        this.threads = threads;
        for (int i = 0; i < threads; i++)
            new Thread(Work) { IsBackground = true }.Start();
    }

    public void Add(Action job)
    {
        lock (condition)
        {
            ObjectDisposedException.ThrowIf(disposed, this);
            jobs.Enqueue(job);
        }
        queuedJobs.Release();
    }

    public void Add<A>(Action<A> job, A a) => Add(() => job(a));

    public void Add<A, B>(Action<A, B> job, A a, B b) => Add(() => job(a, b));

    public void Add<A, B, C>(Action<A, B, C> job, A a, B b, C c) => Add(() => job(a, b, c));

    /// <summary>Blocks until all jobs are finished, including those that are added in the meantime.</summary>
    public void Wait()
    {
        lock (condition)
        {
            // A job must not wait here: it counts as busy itself, so the loop would not end.
            while (busy != 0 || jobs.Count > 0)
                Monitor.Wait(condition);
        }
    }

    public void Dispose()
    {
        lock (condition)
        {
            // One sentinel ends one worker, after the jobs queued before it. The flag is set last
            // because Add throws once it is set.
            for (int i = 0; i < threads && !disposed; i++)
                Add(Sentinel);
            disposed = true;
        }
        Wait();
    }

    void Work()
    {
        Action job;
        do
        {
            queuedJobs.Wait();
            lock (condition)
            {
                // Counted under the same lock as the removal, so Wait cannot miss a job between
                // queue and start.
                busy++;
                job = jobs.Dequeue();
            }
            Run(job);
        } while (job != Sentinel);
    }

    /// <summary>
    /// Catches the job's exception, so the worker survives and busy still falls.
    /// </summary>
    void Run(Action job)
    {
        try
        {
            job();
        }
        catch (Exception e)
        {
            Log.Exception(e, "A job of the thread pool failed: {0}", e.Message);
        }
        lock (condition)
        {
            busy--;
            Monitor.PulseAll(condition);
        }
    }
}
