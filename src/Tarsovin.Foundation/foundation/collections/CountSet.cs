using System.Collections;

namespace com.vantorstudios.foundation;

/// <summary>A count for each key, 0 until written. Keys keep the order in which they were first written.</summary>
public class CountSet<T> : IEnumerable<KeyValuePair<T, int>>, Serializable
    where T : notnull
{
    readonly Dictionary<T, int> storage = [];

    /// <summary>The number of keys, including those whose count is 0 or less.</summary>
    public int Count => storage.Count;

    public int this[T key]
    {
        get => storage.GetValueOrDefault(key);
        set => storage[key] = value;
    }

    public int Sum() => storage.Values.Aggregate(0, (sum, count) => sum + count);

    /// <summary>The earliest key with the largest positive count; without one, an error and the default.</summary>
    public T MaxItem()
    {
        if (MaxItems() is [var first, ..] && storage[first] > 0)
            return first;
        Log.Error("CountSet::MaxItem() when no item has a non-zero count.");
        return default!;
    }

    /// <summary>Every key tied for the largest count. Negative counts never qualify.</summary>
    public List<T> MaxItems()
    {
        int largest = storage.Values.Aggregate(0, Math.Max);
        return [.. storage.Where(pair => pair.Value == largest).Select(pair => pair.Key)];
    }

    /// <param name="includeZeroCount">Also lists keys whose count is 0 or negative.</param>
    public List<KeyValuePair<T, int>> Sorted(bool ascending, bool includeZeroCount)
    {
        var pairs = storage.Where(pair => includeZeroCount || pair.Value > 0);
        return [.. ascending ? pairs.OrderBy(pair => pair.Value) : pairs.OrderByDescending(pair => pair.Value)];
    }

    public void Clear() => storage.Clear();

    public IEnumerator<KeyValuePair<T, int>> GetEnumerator() => storage.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>Text keys only. Loading overwrites the saved keys and keeps the others.</summary>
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
