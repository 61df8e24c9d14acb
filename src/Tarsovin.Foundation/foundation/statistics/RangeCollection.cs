using System.Collections;

namespace com.vantorstudios.foundation;

/// <summary>
/// Maps ranges of a number to values. Each range ends at a threshold, and thresholds must be added in ascending order.
/// </summary>
public class RangeCollection<T> : IEnumerable<(float range, T value)>
{
    readonly List<(float range, T value)> values = [];

    public void Add(float range, T value)
    {
        if (values.Count > 0 && range < values[^1].range)
            Log.Warning(
                "Adding range ({0}) added to RangeCategories which is lower than the previous added value!",
                range
            );
        values.Add((range, value));
    }

    /// <summary>
    /// The value of the first threshold that is not below <paramref name="range"/>, or else of the last threshold.
    /// </summary>
    public T Get(float range)
    {
        foreach (var pair in values)
            if (pair.range >= range)
                return pair.value;
        return values[^1].value;
    }

    public IEnumerator<(float range, T value)> GetEnumerator() => values.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
