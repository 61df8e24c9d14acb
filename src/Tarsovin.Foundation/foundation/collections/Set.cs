using System.Collections;

namespace com.vantorstudios.foundation;

/// <summary>
/// A set with a deterministic order, which saves and random choices depend on. The order is that of insertion, but a
/// new member takes the place of the one that was removed last.
/// </summary>
public class Set<T> : IReadOnlyCollection<T>
    where T : notnull
{
    protected readonly Dictionary<T, bool> storage;

    int writes;

    public Set() => storage = [];

    public Set(IEqualityComparer<T> comparer) => storage = new(comparer);

    public Set(IEnumerable<T> initialValues)
        : this() => AddRange(initialValues);

    public Set(params T[] initialValues)
        : this() => AddRange(initialValues);

    public int Count => storage.Count;

    public bool Contains(T item) => storage.ContainsKey(item);

    public bool Contains(Func<T, bool> predicate) => this.Any(predicate);

    public bool ContainsAll(params ReadOnlySpan<T> items)
    {
        foreach (var item in items)
            if (!Contains(item))
                return false;
        return true;
    }

    public bool ContainsAll(IEnumerable<T> collection) => collection.All(storage.ContainsKey);

    public bool ContainsSome(params ReadOnlySpan<T> items)
    {
        foreach (var item in items)
            if (Contains(item))
                return true;
        return false;
    }

    public bool ContainsSome(IEnumerable<T> collection) => collection.Any(storage.ContainsKey);

    public void Add(T item)
    {
        storage[item] = true;
        writes++;
    }

    public bool TryAdd(T item)
    {
        if (Contains(item))
            return false;
        Add(item);
        return true;
    }

    public void AddRange(IEnumerable<T> collection)
    {
        foreach (var item in collection)
            Add(item);
    }

    public bool Remove(T item)
    {
        if (!storage.Remove(item))
            return false;
        writes++;
        return true;
    }

    /// <summary>
    /// Removes all members that match, and returns their number. Unlike removal in a loop, this is safe.
    /// </summary>
    public int Remove(Func<T, bool> predicate)
    {
        var matches = this.Where(predicate).ToList();
        foreach (var member in matches)
            Remove(member);
        return matches.Count;
    }

    public void Clear()
    {
        storage.Clear();
        writes++;
    }

    public T[] ToArray() => [.. storage.Keys];

    public T Random() => Random(Rand.Default);

    /// <summary>
    /// Returns a random member, or the default if the set is empty. Draws one random number for each member.
    /// </summary>
    public T Random(IRand rng)
    {
        T choice = default!;
        int seen = 0;
        foreach (var member in this)
            if (rng.Chance(1f / ++seen))
                choice = member;
        return choice;
    }

    public Set<TT> Map<TT>(Func<T, TT> transform)
        where TT : notnull => new(this.Select(transform));

    public V Reduce<V>(Func<V, T, int, Set<T>, V> reducer, V initial)
    {
        int index = 0;
        foreach (var member in this)
            initial = reducer(initial, member, index++, this);
        return initial;
    }

    public T Reduce(Func<T, T, int, Set<T>, T> reducer) => Reduce<T>(reducer, default!);

    public SetEnumerator GetEnumerator() => new(this);

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>Compares items with a function. Items that it considers equal must have the same hash code.</summary>
    public class EqualityComparer(Func<T, T, bool> compare) : IEqualityComparer<T>
    {
        public bool Equals(T? x, T? y) => x != null && y != null && compare(x, y);

        public int GetHashCode(T item) => item.GetHashCode();
    }

    /// <summary>Throws if the set was changed during the enumeration.</summary>
    public struct SetEnumerator(Set<T> set) : IEnumerator<T>
    {
        readonly int writesAtStart = set.writes;
        Dictionary<T, bool>.Enumerator enumerator = set.storage.GetEnumerator();

        public T Current => enumerator.Current.Key;

        object IEnumerator.Current => Current;

        public bool MoveNext() =>
            set.writes == writesAtStart
                ? enumerator.MoveNext()
                : throw new InvalidOperationException("The set was changed while it was enumerated.");

        public void Reset() => this = new(set);

        public readonly void Dispose() { }
    }
}
