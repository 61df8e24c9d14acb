namespace com.vantorstudios.foundation;

/// <summary>
/// A running number for each object of the kind <typeparamref name="T"/>, which is also its bit in a set.
/// </summary>
public class UniqueId<T> : DynBitSet.IOrdinal
{
    static int lastGeneratedId = -1;

    public readonly int id = ++lastGeneratedId;

    public static explicit operator int(UniqueId<T> unique) => unique.id;

    public int GetOrdinal() => id;

    public override string ToString() => id.ToString();
}
