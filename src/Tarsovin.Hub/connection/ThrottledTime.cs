using System.Diagnostics;

namespace Tarsovin.Hub;

/// <summary>Measures for how long a connection has been throttled almost without a pause.</summary>
sealed class ThrottledTime
{
    static readonly TimeSpan MaxPause = TimeSpan.FromSeconds(1);

    long throttledSince;
    long lastWaitEnded;

    /// <summary>Adds a wait that has just ended. Returns whether the connection should be closed.</summary>
    public bool AddWait(long began)
    {
        if (Stopwatch.GetElapsedTime(lastWaitEnded, began) > MaxPause)
            throttledSince = began;
        lastWaitEnded = Stopwatch.GetTimestamp();
        return Stopwatch.GetElapsedTime(throttledSince, lastWaitEnded) > HubBudget.MaxThrottling;
    }
}
