/*
 * Checks how work is handed to the main thread, to coroutines and to a thread pool, and that an
 * exception in one job is logged without stopping the rest. Nothing on the main thread advances by
 * itself: host.Step runs the frames, so the tests decide when queued work happens. The jobs and
 * the two iterators record their progress in the shared list done.
 */
using System.Collections;
using System.Threading.Tasks;
using ThreadPool = com.vantorstudios.foundation.ThreadPool;

namespace Tarsovin.Foundation.Tests;

public class RoutineTests : HostedTest
{
    readonly List<string> done = [];

    [Fact]
    public async Task A_failing_job_is_logged_once_and_does_not_hold_up_the_queue()
    {
        Coroutines.EnsureInstanceExists();
        await Task.Run(() => Coroutines.StartMainThread(() => done.Add("first")));
        Coroutines.StartMainThread(() => throw new IOException("broken"));
        // A job that is queued while the queue is being worked off still runs in the same step.
        Coroutines.StartMainThread(() => Coroutines.StartMainThread(() => done.Add("nested")));
        host.Step();
        Assert.Equal(["first", "nested"], done);

        host.Step(2);
        Assert.Equal(2, done.Count);
        Assert.Contains("broken", Assert.Single(errors));
    }

    [Fact]
    public void A_failing_background_task_still_completes_on_the_main_thread()
    {
        Error<int>? result = null;
        int thread = 0;
        AsyncTools.ExecuteThreadedReturnMainThread<Error<int>>(
            () => throw new IOException("broken"),
            outcome => (result, thread) = (outcome, Environment.CurrentManagedThreadId)
        );
        // The test has no wait of its own and relies on this step to deliver the outcome.
        host.Step();

        Assert.Contains("broken", result?.GetLocalisedError());
        Assert.Equal(Environment.CurrentManagedThreadId, thread);
        Assert.Single(errors);
    }

    [Fact]
    public void A_Coroutine_starts_one_frame_later_from_the_beginning_but_not_while_it_is_still_stopping()
    {
        var routine = new Coroutine(Count, autostart: true);
        // A second Start before the first frame has no effect.
        routine.Start();
        Assert.Empty(done);
        host.Step(2);
        routine.Stop();
        // The routine is still stopping, so this Start is ignored and the next two steps add
        // nothing.
        routine.Start();
        host.Step(2);
        Assert.False(routine.IsRunning());

        // Now it has stopped, and Start calls Count again, which begins at "0".
        routine.Start();
        host.Step();
        Coroutines.AbortAll();
        host.Step();
        Assert.Equal(["0", "1", "0"], done);
    }

    [Fact]
    public void A_Coroutine_can_start_again_after_an_exception()
    {
        var routine = new Coroutine(FailOnce, autostart: true);
        host.Step(2);
        Assert.False(routine.IsRunning());
        Assert.Single(errors);

        routine.Start();
        host.Step(2);
        Assert.Equal(["failing", "working"], done);
    }

    [Fact]
    public void A_simple_routine_runs_its_first_step_immediately_and_can_be_stopped()
    {
        var steps = Count();
        Coroutines.Start(steps);
        // Stop finds the routine by the same iterator object that was started.
        Coroutines.Stop(steps);
        host.Step(3);
        Assert.Equal(["0"], done);
    }

    [Fact(Timeout = 300_000)]
    public async Task A_thread_pool_runs_jobs_in_order_and_continues_after_one_that_throws()
    {
        // The blocking Wait runs on another thread, because xUnit can enforce the timeout only
        // while the test itself is awaiting.
        await Task.Run(() =>
        {
            using var pool = new ThreadPool(1);
            pool.Add(done.Add, "a");
            pool.Add(() => throw new IOException("broken"));
            pool.Add(done.Add, "b");
            pool.Wait();
            Assert.Equal(["a", "b"], done);
        });
        Assert.Single(errors);
    }

    /// <summary>
    /// Throws only if done was empty at the start; the entry it adds first makes the next run
    /// succeed.
    /// </summary>
    IEnumerator FailOnce()
    {
        done.Add(done.Count == 0 ? "failing" : "working");
        if (done.Count == 1)
            throw new IOException("broken");
        yield return null;
    }

    IEnumerator Count()
    {
        for (int i = 0; ; i++)
        {
            done.Add(i.ToString());
            yield return null;
        }
    }
}
