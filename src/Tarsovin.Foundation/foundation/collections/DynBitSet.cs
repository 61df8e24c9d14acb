using System.Collections;

namespace com.vantorstudios.foundation;

/// <summary>
/// A set of small non-negative integers, stored as bits. Enum members and <see cref="IOrdinal"/> objects can be used as
/// integers.
/// </summary>
[Serializable]
public partial class DynBitSet : IEnumerable<int>, Serializable
{
    const int WordBits = 64;

    [Saved]
    ulong[] storage = [];

    [Saved]
    int allocated;

    [Saved]
    int _Count;

    [Saved]
    int _TrueCount;

    /// <summary>An object with a unique index in a <see cref="DynBitSet"/>.</summary>
    public interface IOrdinal
    {
        int GetOrdinal();
    }

    public DynBitSet() { }

    public DynBitSet(int suggestedSize)
    {
        if (suggestedSize > 0)
            GrowToHold(suggestedSize - 1);
    }

    public DynBitSet(params Enum[] members)
    {
        foreach (var member in members)
            Add(member);
    }

    /// <summary>Creates the set from a text of <see cref="StringForSerialization"/>.</summary>
    public DynBitSet(string initial)
        : this(initial.Length) => MergeString(initial);

    public DynBitSet(DynBitSet other)
    {
        _Count = other.Extent;
        storage = other.storage[..((_Count + WordBits - 1) / WordBits)];
        allocated = storage.Length;
        _TrueCount = other._TrueCount;
    }

    public DynBitSet(IEnumerable<IOrdinal> items) => Add(items);

    public DynBitSet(IEnumerable<int> items) => Add(items);

    /// <summary>One more than the highest index that was ever set or cleared.</summary>
    public int HighestBitEverTouched => _Count;

    public int NumItems => _TrueCount;

    // The number of indices to iterate over. _Count is loaded from settings and saved games, and could be wrong in a
    // damaged file.
    int Extent => (int)Math.Clamp(_Count, 0, (long)storage.Length * WordBits);

    public bool this[int index]
    {
        get => Get(index);
        set => Set(index, value);
    }

    public bool Get(int item) =>
        item >= 0 && item / WordBits < storage.Length && (storage[item / WordBits] & Mask(item)) != 0;

    public bool Get(Enum item) => Get(Convert.ToInt32(item));

    public bool Get(IOrdinal item) => Get(item.GetOrdinal());

    public void Set(int item, bool state = true)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(item);
        GrowToHold(item);
        if (Get(item) != state)
        {
            storage[item / WordBits] ^= Mask(item);
            _TrueCount += state ? 1 : -1;
        }
        _Count = Math.Max(_Count, item + 1);
    }

    public void Set(Enum item, bool state = true) => Set(Convert.ToInt32(item), state);

    public void Set(IOrdinal item, bool state = true) => Set(item.GetOrdinal(), state);

    public void Add(int item) => Set(item, state: true);

    public void Add(Enum item) => Set(item, state: true);

    public void Add(IOrdinal item) => Set(item, state: true);

    public void Add(IEnumerable<int> items)
    {
        foreach (int item in items)
            Add(item);
    }

    public void Add(IEnumerable<IOrdinal> items) => Add(items.Select(item => item.GetOrdinal()));

    public void Remove(int item) => Set(item, state: false);

    public void Remove(Enum item) => Set(item, state: false);

    public void Remove(IOrdinal item) => Set(item, state: false);

    public void Remove(IEnumerable<int> items)
    {
        foreach (int item in items)
            Remove(item);
    }

    public void Remove(IEnumerable<IOrdinal> items) => Remove(items.Select(item => item.GetOrdinal()));

    public bool Contains(int item) => Get(item);

    public bool Contains(Enum item) => Get(item);

    public bool Contains(IOrdinal item) => Get(item);

    /// <summary>Whether the set contains all of the items.</summary>
    public bool Contains(params int[] items) => items.All(Get);

    public bool Contains(params Enum[] items) => items.All(Get);

    public bool Contains(params IOrdinal[] items) => items.All(Get);

    /// <summary>The lowest integer in the set; -1 if it is empty.</summary>
    public int FirstTrueBit() => _TrueCount > 0 ? this.FirstOrDefault(-1) : -1;

    public void Clear()
    {
        storage = [];
        allocated = _Count = _TrueCount = 0;
    }

    public int Random() => Random(Rand.Default);

    /// <summary>Returns a random member, or -1 if the set is empty. Draws one random number for each member.</summary>
    public int Random(IRand rng)
    {
        int pick = -1;
        if (_TrueCount == 0)
            return pick;
        int seen = 0;
        foreach (int member in this)
            if (rng.RandomFloat(0, 1) <= 1f / ++seen)
                pick = member;
        return pick;
    }

    public static DynBitSet operator +(DynBitSet a, DynBitSet b) => Overlay(a, b, state: true);

    public static DynBitSet operator -(DynBitSet a, DynBitSet b) => Overlay(a, b, state: false);

    public List<T> ToList<T>(Func<int, T> mapper) => [.. this.Select(mapper)];

    /// <summary>
    /// The indices whose bit equals <paramref name="state"/>, in ascending order, up to the highest one that was ever
    /// used.
    /// </summary>
    public IEnumerable<int> Enumerate(bool state)
    {
        int extent = Extent;
        for (int i = 0; i < extent; i++)
            if (Get(i) == state)
                yield return i;
    }

    public IEnumerator<int> GetEnumerator()
    {
        for (int i = 0; i < Extent; i++)
            if (Get(i))
                yield return i;
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    static DynBitSet Overlay(DynBitSet a, DynBitSet b, bool state)
    {
        var result = new DynBitSet(a);
        foreach (int member in b)
            result.Set(member, state);

        // Write the last bit without changing it, so that the result has the length of the longer operand. (If a has no
        // bits, and b only one that is 0, the length stays 0.)
        int last = Math.Max(a.Extent, b.Extent) - 1;
        if (last > 0)
            result.Set(last, result.Get(last));
        return result;
    }

    static ulong Mask(int item) => 1UL << (item % WordBits);

    void GrowToHold(int item)
    {
        if (item / WordBits >= storage.Length)
            Array.Resize(ref storage, item / WordBits + 1);
        allocated = storage.Length;
    }
}
