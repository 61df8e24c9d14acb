using System.Collections;

namespace com.vantorstudios.foundation;

/// <summary>A dictionary with enum members as keys, stored in a list that is indexed by the member's number.</summary>
public class EnumDictionary<T> : IEnumerable<KeyValuePair<int, T>>, Serializable
{
    // No enum has members this large. Without the limit, a damaged save could allocate gigabytes.
    const int MaxSavedKey = ushort.MaxValue;

    readonly List<Bundle?> data = [];

    sealed record Bundle(T item);

    public int Count { get; private set; }

    public T this[Enum index]
    {
        get => Get(index);
        set => Add(index, value);
    }

    public void Add(Enum key, T value) => Add(Convert.ToInt32(key), value);

    /// <summary>Sets the value, and overwrites an existing one.</summary>
    public void Add(int key, T value)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(key);
        if (key >= data.Count)
            data.Resize(key + 1, null);
        if (data[key] == null)
            Count++;
        data[key] = new Bundle(value);
    }

    public T Get(Enum key) => TryGet(key, out var value) ? value : throw new KeyNotFoundException();

    public T GetOrDefault(Enum key, T defaultValue) => TryGet(key, out var value) ? value : defaultValue;

    public bool TryGet(Enum key, [MaybeNullWhen(false)] out T value)
    {
        int index = Convert.ToInt32(key);
        var slot = index < data.Count ? data[index] : null;
        value = slot == null ? default : slot.item;
        return slot != null;
    }

    /// <summary>Enumerates the entries in ascending order of their keys.</summary>
    public IEnumerator<KeyValuePair<int, T>> GetEnumerator()
    {
        for (int key = 0; key < data.Count; key++)
            if (data[key] is { } slot)
                yield return new(key, slot.item);
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>Supports only integer values. Loading adds to the existing entries.</summary>
    public void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        if (this is not EnumDictionary<int> integers)
            throw new NotImplementedException("EnumDictionary saves only 32-bit integer values.");

        int count = context.SerializeCount(Count, 2 * sizeof(int));
        if (phase == Phase.Saving)
        {
            foreach (var (key, value) in integers)
            {
                context.Write(key);
                context.Write(value);
            }
            return;
        }

        for (int i = 0; i < count; i++)
        {
            int key = context.ReadInt();
            if (key > MaxSavedKey)
                throw new InvalidDataException($"The saved key {key} is too large for an EnumDictionary.");
            integers.Add(key, context.ReadInt());
        }
    }
}
