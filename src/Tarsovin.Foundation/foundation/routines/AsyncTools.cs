using System.Threading.Tasks;

namespace com.vantorstudios.foundation;

/// <summary>Background work whose result comes back on the main thread.</summary>
public static class AsyncTools
{
    /// <summary>The completion is always called, also when the function throws.</summary>
    /// <param name="onFailure">
    /// Makes the result that stands for such a failure. Without it an <see cref="Error"/> result of either kind
    /// carries the exception, and any other result is its default.
    /// </param>
    public static Task ExecuteThreadedReturnMainThread<T>(
        Func<T> function,
        Action<T> completion,
        Func<Exception, T>? onFailure = null
    )
    {
        var task = Task.Run(() =>
        {
            try
            {
                T result = function();
                MainThread.Post(() => completion(result));
            }
            catch (Exception e)
            {
                MainThread.Post(() =>
                {
                    Log.Exception(e, "A background task failed: {0}", e.Message);
                    completion(onFailure != null ? onFailure(e) : FailureOf<T>(e));
                });
            }
        });
        PendingWork.Track(task);
        return task;
    }

    /// <summary>The same contract without a thread: the completion is called before this returns.</summary>
    public static Task ExecuteRightNow<T>(Func<T> function, Action<T> completion)
    {
        completion(function());
        return Task.CompletedTask;
    }

    static T FailureOf<T>(Exception e) =>
        typeof(T).IsSubclassOf(typeof(AbstractError))
        && typeof(T).GetConstructor([typeof(Exception)]) is { } constructor
            ? (T)constructor.Invoke([e])
            : default!;
}
