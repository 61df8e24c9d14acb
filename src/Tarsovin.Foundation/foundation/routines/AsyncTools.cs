using System.Threading.Tasks;

namespace com.vantorstudios.foundation;

/// <summary>Runs functions on a background thread, and passes their results to callbacks on the main thread.</summary>
public static class AsyncTools
{
    /// <summary>Always calls the completion, even if the function throws.</summary>
    /// <param name="onFailure">
    /// Creates the result if the function throws. Without it, the result is an error with the exception if
    /// <typeparamref name="T"/> is an <see cref="Error"/> type, and otherwise the default.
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

    /// <summary>Runs the function and the completion on the calling thread, before it returns.</summary>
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
