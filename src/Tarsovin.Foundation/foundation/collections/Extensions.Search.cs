namespace com.vantorstudios.foundation;

/// <summary>Functional operations on collections. Callbacks must not add or remove elements.</summary>
public static partial class Extensions
{
    public static T? Find<T>(this T[] array, Func<T, bool> predicate) =>
        array.IndexOf(predicate) is >= 0 and var index ? array[index] : default;

    public static LinkedListNode<T>? Find<T>(this LinkedList<T> linkedlist, Func<T, bool> predicate) =>
        linkedlist.FindFirstNode(predicate);

    public static LinkedListNode<T>? FindFirstNode<T>(this LinkedList<T> list, Func<T, bool> predicate)
    {
        var node = list.First;
        while (node != null && !predicate(node.Value))
            node = node.Next;
        return node;
    }

    public static LinkedListNode<T>? FindLastNode<T>(this LinkedList<T> list, Func<T, bool> predicate)
    {
        var node = list.Last;
        while (node != null && !predicate(node.Value))
            node = node.Previous;
        return node;
    }

    public static int IndexOf<T>(this T[] list, T item) => Array.IndexOf(list, item);

    public static int IndexOf<T>(this T[] list, Func<T, bool> predicate)
    {
        for (int i = 0; i < list.Length; i++)
            if (predicate(list[i]))
                return i;
        return -1;
    }

    public static int IndexOf<T>(this LinkedList<T> list, T item) =>
        list.IndexOf(element => EqualityComparer<T>.Default.Equals(item, element));

    public static int IndexOf<T>(this LinkedList<T> list, Func<T, bool> predicate)
    {
        int position = 0;
        for (var node = list.First; node != null; node = node.Next, position++)
            if (predicate(node.Value))
                return position;
        return -1;
    }

    public static bool Contains<T>(this T[] list, T item) => Array.IndexOf(list, item) >= 0;

    /// <summary>Like Any.</summary>
    public static bool Some<T>(this IReadOnlyList<T> list, Func<T, bool> predicate)
    {
        for (int i = 0, count = list.Count; i < count; i++)
            if (predicate(list[i]))
                return true;
        return false;
    }

    /// <summary>Like All.</summary>
    public static bool Every<T>(this IReadOnlyList<T> list, Func<T, bool> predicate)
    {
        for (int i = 0, count = list.Count; i < count; i++)
            if (!predicate(list[i]))
                return false;
        return true;
    }

    /// <summary>
    /// Whether at least one element does not match. That is the opposite of <see cref="Every"/>, and not what the name
    /// suggests.
    /// </summary>
    public static bool None<T>(this List<T> list, Func<T, bool> predicate) => !list.All(predicate);

    public static int Tally<T>(this IReadOnlyList<T> list, Func<T, bool> predicate)
    {
        int matches = 0;
        for (int i = 0, count = list.Count; i < count; i++)
            matches += predicate(list[i]).ToInt();
        return matches;
    }

    public static int CountValues<K, V>(this Dictionary<K, V> dictionary, V value)
        where K : notnull => dictionary.Values.Count(entry => EqualityComparer<V>.Default.Equals(entry, value));

    /// <param name="cmp">
    /// Receives the best element so far and a candidate. Returns true if the candidate is better.
    /// </param>
    public static T Min<T>(this IReadOnlyList<T> list, Func<T, T, bool> cmp) =>
        list.ArgMin(cmp) is >= 0 and var index ? list[index] : default!;

    /// <summary>
    /// The same as <see cref="Min{T}"/>, because the comparison decides which element is better. Only the logged error
    /// differs.
    /// </summary>
    /// <param name="cmp">
    /// Receives the best element so far and a candidate. Returns true if the candidate is better.
    /// </param>
    public static T Max<T>(this IReadOnlyList<T> list, Func<T, T, bool> cmp)
    {
        if (list.Count > 0)
            return list.Min(cmp);
        Log.Error("Cannot find Max in empty collection.");
        return default!;
    }

    /// <param name="cmp">
    /// Receives the best element so far and a candidate. Returns true if the candidate is better.
    /// </param>
    public static int ArgMin<T>(this IReadOnlyList<T> list, Func<T, T, bool> cmp)
    {
        if (list.Count == 0)
        {
            Log.Error("Cannot find Min in empty collection.");
            return -1;
        }
        int best = 0;
        for (int i = 1, count = list.Count; i < count; i++)
            if (cmp(list[best], list[i]))
                best = i;
        return best;
    }

    /// <param name="cmp">
    /// Receives a candidate and the best element so far. Returns true if the candidate is better.
    /// </param>
    public static int ArgMax<T>(this IReadOnlyList<T> list, Func<T, T, bool> cmp) =>
        list.ArgMin((best, candidate) => cmp(candidate, best));
}
