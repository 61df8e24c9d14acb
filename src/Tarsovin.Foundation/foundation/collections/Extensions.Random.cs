using System.Runtime.InteropServices;

namespace com.vantorstudios.foundation;

public static partial class Extensions
{
    public static T Random<T>(this IReadOnlyList<T> list) => list.Random(Rand.Default);

    /// <summary>
    /// Returns a random element, using one random number. If the collection is empty, logs an error and returns the
    /// default.
    /// </summary>
    public static T Random<T>(this IReadOnlyList<T> list, IRand rng)
    {
        if (list.Count > 0)
            return list[rng.RandomInt(0, list.Count)];
        Log.Error("Cannot pick random item from empty collection. Returning a default constructed item instead.");
        return default!;
    }

    public static KeyValuePair<K, V> Random<K, V>(this Dictionary<K, V> dict)
        where K : notnull => dict.Random(Rand.Default);

    /// <summary>Returns a random entry. Draws one random number for each entry.</summary>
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
    /// Returns a random element that matches, or the default if none does. Draws one random number for each match.
    /// </summary>
    public static T? FindRandom<T>(this IReadOnlyList<T> array, Func<T, bool> predicate, IRand rng)
    {
        if (array.Count == 0)
            Log.Error(array is T[] ? "Calling FindRandom on an empty array." : "Calling FindRandom on an empty list.");
        T? choice = default;
        for (int i = 0, matches = 0, count = array.Count; i < count; i++)
            if (predicate(array[i]) && rng.Chance(1f / ++matches))
                choice = array[i];
        return choice;
    }

    public static List<T> Shuffle<T>(this List<T> list) => list.Shuffle(Rand.Default);

    public static T[] Shuffle<T>(this T[] array) => array.Shuffle(Rand.Default);

    /// <summary>Shuffles the list in place, and returns it.</summary>
    public static List<T> Shuffle<T>(this List<T> list, IRand rand)
    {
        ShuffleInPlace(CollectionsMarshal.AsSpan(list), rand);
        return list;
    }

    /// <summary>Shuffles the array in place, and returns it.</summary>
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

    /// <summary>
    /// Uses <see cref="PlatformRand"/>, so it must not decide anything in the game's rules. Use
    /// <see cref="Utils.Chance"/> for those.
    /// </summary>
    public static bool Chance(this float probability) => PlatformRand.Value <= probability;

    static void ShuffleInPlace<T>(Span<T> items, IRand rand)
    {
        for (int last = items.Length - 1; last > 0; last--)
        {
            int other = rand.RandomInt(0, last + 1);
            (items[other], items[last]) = (items[last], items[other]);
        }
    }
}
