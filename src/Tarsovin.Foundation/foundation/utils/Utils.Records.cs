using System.Reflection;

namespace com.vantorstudios.foundation;

public static partial class Utils
{
    /// <summary>
    /// Parses a name, a comma-separated list of names, or a number. If that fails, the result is the enum's zero value.
    /// </summary>
    public static bool TryParseEnum<T>(string? str, out T parsed, bool ignoreCase = true)
        where T : struct, Enum => Enum.TryParse(str, ignoreCase, out parsed);

    public static T NextEnumValueWithWrapAround<T>(T current)
        where T : struct, Enum
    {
        var members = Enum.GetValues<T>();
        return members[(members.IndexOf(current) + 1) % members.Length];
    }

    /// <summary>Copies the values of all public fields, including inherited ones.</summary>
    public static void CopyFields<T>(T from, T to)
        where T : class
    {
        foreach (var field in typeof(T).GetFields(BindingFlags.Public | BindingFlags.Instance))
            field.SetValue(to, field.GetValue(from));
    }

    public static T[] ArrayPush<T>(T[] array, T item) => [.. array, item];

    public static T[] ArrayRemoveAt<T>(T[] array, int index) => [.. array[..index], .. array[(index + 1)..]];

    public static T[] ArrayRemoveAll<T>(T[] array, T item) =>
        array.Filter(element => !EqualityComparer<T>.Default.Equals(item, element));

    public static IEnumerable<T> Combine<T>(params IEnumerable<T>[] args) => args.SelectMany(sequence => sequence);

    public static (List<T>, List<U>) PairwiseSort<T, U>(List<T> a, List<U> b) =>
        PairwiseSort(Comparer<T>.Default.Compare, a, b);

    /// <summary>
    /// Returns a sorted copy of <paramref name="a"/>, and a copy of <paramref name="b"/> in the same new order. If b is
    /// longer, its further elements are replaced by the default.
    /// </summary>
    public static (List<T>, List<U>) PairwiseSort<T, U>(Comparison<T> comparer, List<T> a, List<U> b)
    {
        var order = Enumerable.Range(0, a.Count).ToList();
        order.StableSort((left, right) => comparer(a[left], a[right]));
        var second = order.Map(index => b[index]);
        second.Resize(b.Count, default!);
        return (order.Map(index => a[index]), second);
    }
}
