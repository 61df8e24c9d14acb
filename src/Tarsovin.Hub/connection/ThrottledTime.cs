using System.Diagnostics;

namespace Tarsovin.Hub;

/// <summary>For how long a connection has been held back, again and again.</summary>
sealed class Restraint
{
    static readonly TimeSpan LongestGap = TimeSpan.FromSeconds(1);

    long first;
    long last;

    /// <summary>Notes a wait that has just ended. True if there have been too many in a row.</summary>
    public bool HasLasted(long began)
    {
        if (Stopwatch.GetElapsedTime(last, began) > LongestGap)
            first = began;
        last = Stopwatch.GetTimestamp();
        return Stopwatch.GetElapsedTime(first, last) > HubBudget.Patience;
    }
}
