using System.Collections;

namespace com.vantorstudios.foundation;

/// <summary>
/// An integer for each key, 0 by default. Keys are enumerated in the order in which they were first set.
/// </summary>
public class CountSet<T> : IEnumerable<KeyValuePair<T, int>>, Serializable
    where T : notnull
{
    readonly Dictionary<T, int> storage = [];

    /// <summary>The number of keys, including those with a count of 0 or less.</summary>
    public int Count => storage.Count;

    public int this[T key]
    {
        get => storage.GetValueOrDefault(key);
        set => storage[key] = value;
    }

    public int Sum() => storage.Values.Aggregate(0, (sum, count) => sum + count);

    /// <summary>
    /// The key with the largest count, or the first of them if several have it. If no count is positive, logs an error
    /// and returns the default.
    /// </summary>
    public T MaxItem()
    {
        if (MaxItems() is [var first, ..] && storage[first] > 0)
            return first;
        Log.Error("CountSet::MaxItem() when no item has a non-zero count.");
        return default!;
    }

    /// <summary>All keys with the largest count; empty if all counts are negative.</summary>
    public List<T> MaxItems()
    {
        int largest = storage.Values.Aggregate(0, Math.Max);
        return [.. storage.Where(pair => pair.Value == largest).Select(pair => pair.Key)];
    }

    /// <param name="includeZeroCount">Whether to include keys with a count of 0 or less.</param>
    public List<KeyValuePair<T, int>> Sorted(bool ascending, bool includeZeroCount)
    {
        var pairs = storage.Where(pair => includeZeroCount || pair.Value > 0);
        return [.. ascending ? pairs.OrderBy(pair => pair.Value) : pairs.OrderByDescending(pair => pair.Value)];
    }

    public void Clear() => storage.Clear();

    public IEnumerator<KeyValuePair<T, int>> GetEnumerator() => storage.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>Supports only string keys. Loading sets the counts of the saved keys, and keeps the others.</summary>
    public void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        if (this is not CountSet<string> texts)
            throw new NotSupportedException($"CountSet<T> is not specialized for type {typeof(T).Name}.");

        int keys = Count;
        context.Serialize(ref keys);
        if (phase == Phase.Saving)
        {
            foreach (var (key, count) in texts)
            {
                context.Write(key);
                context.Write(count);
            }
            return;
        }

        for (int i = 0; i < keys; i++)
            texts[context.ReadString()] = context.ReadInt();
    }
}
