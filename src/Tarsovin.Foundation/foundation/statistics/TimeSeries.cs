/*
 * Samples go into a ring of fixed size, where a new one overwrites the oldest once it is full, so
 * the average may cover less than the time span. Get skips outdated samples but does not remove
 * them.
 */
namespace com.vantorstudios.foundation;

/// <summary>Averages 2D samples over the last <paramref name="timespan"/> seconds.</summary>
public class TimeSeries(int maxsize, float timespan)
{
    readonly Bundle[] entries = new Bundle[maxsize];
    int index = -1;

    readonly record struct Bundle(Vector2 data, float timestamp);

    public int Count { get; private set; }

    public void Add(Vector2 data, float time)
    {
        index = (index + 1) % entries.Length;
        entries[index] = new Bundle(data, time);
        if (Count < entries.Length)
            Count++;
    }

    public void Clear()
    {
        // The array keeps its contents, but Count hides them. The index must restart too, because
        // Get reads the first Count slots.
        Count = 0;
        index = -1;
    }

    /// <summary>The average of the samples within the time span; zero if there are none.</summary>
    public Vector2 Get(float now)
    {
        var sum = Vector2.Zero;
        int recent = 0;
        foreach (var entry in entries.AsSpan(0, Count))
        {
            // With a time span of 2 and now at 10, a sample from 8 is already left out.
            if (entry.timestamp <= now - timespan)
                continue;
            sum += entry.data;
            recent++;
        }
        return recent == 0 ? Vector2.Zero : sum / recent;
    }

    public Vector2 Last()
    {
        if (Count > 0)
            return entries[index].data;
        Log.Warning("Calling TimeSeries.Last() with empty series. Check (timeseries.Count > 0) first.");
        return Vector2.Zero;
    }
}
