namespace com.vantorstudios.foundation;

/// <summary>Chooses one item at random from a sequence of unknown length (reservoir sampling).</summary>
public class Reservoir<T>(IRand rngToUse)
{
    T? keptItem;

    public Reservoir()
        : this(Rand.Default) { }

    public uint Considered { get; private set; }

    public void Consider(T item)
    {
        Considered++;
        if (rngToUse.Chance(1f / Considered))
            keptItem = item;
    }

    public T? Get() => keptItem;

    public void Reset()
    {
        Considered = 0;
        keptItem = default;
    }
}
