namespace com.vantorstudios.foundation;

/// <summary>A reference to an object that is both a <typeparamref name="T"/> and a <typeparamref name="TT"/>.</summary>
public class Compound<T, TT>
    where T : class
    where TT : class
{
    public readonly object? data;

    public Compound(object? data)
    {
        if (data is not (T and TT))
            Log.Error("Compound type parameter does not match contract.");
        this.data = data;
    }

    public static explicit operator T?(Compound<T, TT> compound) => (T?)compound.data;

    public static explicit operator TT?(Compound<T, TT> compound) => (TT?)compound.data;
}
