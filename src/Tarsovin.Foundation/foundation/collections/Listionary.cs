using System.Collections;

namespace com.vantorstudios.foundation;

/// <summary>
/// A small dictionary that keeps the order of insertion. The keys and values are parallel lists, because the settings
/// file stores them in that form.
/// </summary>
[Serializable]
public class Listionary<K, V> : IEnumerable<KeyValuePair<K, V>>
{
    public List<K> keys = [];
    public List<V> values = [];

    public int Count => keys.Count;

    /// <summary>Returns the default if the key does not exist.</summary>
    [MaybeNull]
    public V this[K key]
    {
        get => TryGetValue(key, out var value) ? value : default;
        set
        {
            int index = keys.IndexOf(key);
            if (index >= 0)
            {
                values[index] = value;
                return;
            }
            keys.Add(key);
            values.Add(value);
        }
    }

    public bool ContainsKey(K key) => keys.Contains(key);

    public bool ContainsValue(V value) => values.Contains(value);

    public bool TryGetValue(K key, [MaybeNullWhen(false)] out V value)
    {
        int index = keys.IndexOf(key);
        value = index >= 0 ? values[index] : default;
        return index >= 0;
    }

    /// <summary>The entries can be changed during the enumeration.</summary>
    public IEnumerator<KeyValuePair<K, V>> GetEnumerator()
    {
        for (int i = 0; i < Count; i++)
            yield return new(keys[i], values[i]);
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}

[Serializable]
public sealed class IntListionary : Listionary<string, int>;

[Serializable]
public sealed class FloatListionary : Listionary<string, float>;

[Serializable]
public sealed class StringListionary : Listionary<string, string>;
