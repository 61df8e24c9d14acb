namespace com.vantorstudios.foundation;

public static partial class Extensions
{
    public static void ForEach<T>(this IReadOnlyList<T> list, Action<T> callback)
    {
        for (int i = 0, count = list.Count; i < count; i++)
            callback(list[i]);
    }

    public static void ForEach<T>(this IReadOnlyList<T> list, Action<T, int> callback)
    {
        for (int i = 0, count = list.Count; i < count; i++)
            callback(list[i], i);
    }

    public static void Visit<T>(this List<T> list, Action<T> callback) => ForEach(list, callback);

    /// <summary>Replaces each element in place, and returns the list.</summary>
    public static List<T> Transform<T>(this List<T> list, Func<T, T> callback)
    {
        list.ForEach((element, i) => list[i] = callback(element));
        return list;
    }

    /// <summary>Replaces each element in place, and returns the array.</summary>
    public static T[] Transform<T>(this T[] list, Func<T, T> callback)
    {
        list.ForEach((element, i) => list[i] = callback(element));
        return list;
    }

    public static List<U> Map<T, U>(this List<T> list, Func<T, U> transform) => list.Select(transform).ToList();

    public static U[] Map<T, U>(this T[] list, Func<T, U> transform) => list.Select(transform).ToArray();

    public static U[] MapToArray<T, U>(this List<T> list, Func<T, U> transform) => list.Select(transform).ToArray();

    public static List<T> Filter<T>(this List<T> list, Func<T, bool> predicate)
    {
        var matches = new List<T>(list.Count);
        for (int i = 0, count = list.Count; i < count; i++)
            if (predicate(list[i]))
                matches.Add(list[i]);
        return matches;
    }

    public static T[] Filter<T>(this T[] list, Func<T, bool> predicate) => list.Where(predicate).ToArray();

    public static V Reduce<T, V>(this IReadOnlyList<T> list, Func<V, T, V> reducer, V initial)
    {
        for (int i = 0, count = list.Count; i < count; i++)
            initial = reducer(initial, list[i]);
        return initial;
    }

    public static V Reduce<T, V>(this IReadOnlyList<T> list, Func<V, T, int, IReadOnlyList<T>, V> reducer, V initial)
    {
        for (int i = 0, count = list.Count; i < count; i++)
            initial = reducer(initial, list[i], i, list);
        return initial;
    }

    /// <summary>The initial value is the default of <typeparamref name="T"/>, not the first element.</summary>
    public static T Reduce<T>(this IReadOnlyList<T> list, Func<T, T, T> reducer) =>
        list.Reduce<T, T>(reducer, default!);

    /// <summary>Adds in single precision. LINQ's Sum would use double precision, and give a different result.</summary>
    public static float Sum(this IReadOnlyList<float> array) => array.Reduce((sum, value) => sum + value);

    /// <summary>Wraps around on overflow. LINQ's Sum would throw.</summary>
    public static int Sum(this IReadOnlyList<int> array) => array.Reduce((sum, value) => sum + value);

    /// <summary>
    /// Sorts in place, and keeps the order of equal elements. Use it if the order affects the game, since List.Sort is
    /// not stable.
    /// </summary>
    public static void StableSort<T>(this List<T> list, Comparison<T> comparison) =>
        list.Order(Comparer<T>.Create(comparison)).ToArray().ForEach((element, i) => list[i] = element);

    public static void Resize<T>(this List<T> list, int size, T element)
    {
        if (size < list.Count)
            list.RemoveRange(size, list.Count - size);
        else
            list.AddRange(Enumerable.Repeat(element, size - list.Count));
    }

    /// <summary>Removes the element in constant time, by moving the last element to its index.</summary>
    public static void RemoveAtSwap<T>(this List<T> list, int index)
    {
        list[index] = list[^1];
        list.RemoveAt(list.Count - 1);
    }

    public static bool RemoveSwap<T>(this List<T> list, T item)
    {
        int index = list.IndexOf(item);
        if (index >= 0)
            list.RemoveAtSwap(index);
        return index >= 0;
    }
}
