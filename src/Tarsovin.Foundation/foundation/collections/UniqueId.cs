namespace com.vantorstudios.foundation;

/// <summary>
/// A consecutive number for each object of type <typeparamref name="T"/>, which can be stored in a
/// <see cref="DynBitSet"/>.
/// </summary>
public class UniqueId<T> : DynBitSet.IOrdinal
{
    static int lastGeneratedId = -1;

    public readonly int id = ++lastGeneratedId;

    public static explicit operator int(UniqueId<T> unique) => unique.id;

    public int GetOrdinal() => id;

    public override string ToString() => id.ToString();
}
