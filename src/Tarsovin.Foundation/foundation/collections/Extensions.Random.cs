namespace com.vantorstudios.foundation;

public static partial class Extensions
{
    public static T Random<T>(this IReadOnlyList<T> list) => list.Random(Rand.Default);

    /// <summary>A uniform element, at one draw. An empty collection logs an error and gives the default.</summary>
    public static T Random<T>(this IReadOnlyList<T> list, IRand rng)
    {
        if (list.Count > 0)
            return list[rng.RandomInt(0, list.Count)];
        Log.Error("Cannot pick random item from empty collection. Returning a default constructed item instead.");
        return default!;
    }

    public static KeyValuePair<K, V> Random<K, V>(this Dictionary<K, V> dict)
        where K : notnull => dict.Random(Rand.Default);

    /// <summary>A uniform entry, at one draw for each entry.</summary>
    public static KeyValuePair<K, V> Random<K, V>(this Dictionary<K, V> dict, IRand rng)
        where K : notnull
    {
        if (dict.Count < 1)
            Log.Error("Cannot pick random item from empty dictionary. Returning a default constructed item instead.");
        var reservoir = new Reservoir<KeyValuePair<K, V>>(rng);
        foreach (var entry in dict)
            reservoir.Consider(entry);
        return reservoir.Get();
    }

    public static T? FindRandom<T>(this IReadOnlyList<T> array, Func<T, bool> predicate) =>
        array.FindRandom(predicate, Rand.Default);

    /// <summary>
    /// A uniform choice among the matches, at one draw for each match; the default when there is none.
    /// </summary>
    public static T? FindRandom<T>(this IReadOnlyList<T> array, Func<T, bool> predicate, IRand rng)
    {
        if (array.Count == 0)
            Log.Error(array is T[] ? "Calling FindRandom on an empty array." : "Calling FindRandom on an empty list.");
        T? choice = default;
        for (int i = 0, matches = 0, count = array.Count; i < count; i++)
            if (predicate(array[i]) && (rng.Chance(1f / ++matches) || matches == 1))
                choice = array[i];
        return choice;
    }

    public static List<T> Shuffle<T>(this List<T> list) => list.Shuffle(Rand.Default);

    public static T[] Shuffle<T>(this T[] array) => array.Shuffle(Rand.Default);

    /// <summary>Shuffles in place and returns the same list.</summary>
    public static List<T> Shuffle<T>(this List<T> list, IRand rand)
    {
        ShuffleInPlace(list, rand);
        return list;
    }

    /// <summary>Shuffles in place and returns the same array.</summary>
    public static T[] Shuffle<T>(this T[] array, IRand rand)
    {
        ShuffleInPlace(array, rand);
        return array;
    }

    public static T RemoveRandomSwap<T>(this List<T> list)
    {
        if (list.Count == 0)
        {
            Log.Error("Tried to remove random value from empty list. Returning default list value.");
            return default!;
        }
        int index = Rand.Int(0, list.Count);
        T element = list[index];
        list.RemoveAtSwap(index);
        return element;
    }

    /// <summary>Draws from <see cref="PlatformRand"/>. Rules use <see cref="Utils.Chance"/> instead.</summary>
    public static bool Chance(this float percentage) => PlatformRand.Value <= percentage;

    static void ShuffleInPlace<T>(IList<T> list, IRand rand)
    {
        for (int last = list.Count - 1; last > 0; last--)
        {
            int other = rand.RandomInt(0, last + 1);
            (list[other], list[last]) = (list[last], list[other]);
        }
    }
}
