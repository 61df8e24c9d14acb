using System.Diagnostics;

namespace Tarsovin.Hub;

/// <summary>Measures for how long a connection has been throttled almost without a pause.</summary>
sealed class ThrottledTime
{
    static readonly TimeSpan MaxPause = TimeSpan.FromSeconds(1);

    long first;
    long last;

    /// <summary>Adds a wait that has just ended. Returns whether the connection should be closed.</summary>
    public bool AddWait(long began)
    {
        if (Stopwatch.GetElapsedTime(last, began) > MaxPause)
            first = began;
        last = Stopwatch.GetTimestamp();
        return Stopwatch.GetElapsedTime(first, last) > HubBudget.MaxThrottling;
    }
}
