namespace com.vantorstudios.foundation;

/// <summary>
/// A named reference count, for example of the reasons to pause the game. Each caller retains and releases it under its
/// own name.
/// </summary>
public class Counter(int initial = 0, string ident = "") : Serializable
{
    public const string defaultName = "default";

    public readonly string ident = ident;

    readonly CountSet<string> namedRetains = new();
    int count = initial;

    public delegate void Event(Counter counter, int change);

    public event Event? OnChange;

    public int Count() => count;

    public bool Available() => count == 0;

    public bool IsRetained => count > 0;

    public bool IsNamedRetainRetained(string? name = null) => namedRetains[name ?? defaultName] > 0;

    public void Retain(string? name = null)
    {
        count++;
        namedRetains[name ?? defaultName]++;
        OnChange?.Invoke(this, 1);
    }

    /// <summary>Does nothing if this name has not retained it.</summary>
    public void Release(string? name = null)
    {
        name ??= defaultName;
        if (!IsNamedRetainRetained(name))
            return;
        namedRetains[name]--;
        if (--count < 0)
        {
            Log.Error(
                "A counter instance with ident '{0}' dropped below zero for name '{1}'. This means more release calls took place than retain. Count is reset to 0. ",
                ident,
                name
            );
            count = 0;
        }
        OnChange?.Invoke(this, -1);
    }

    public void SetToZero()
    {
        int old = count;
        count = 0;
        namedRetains.Clear();
        OnChange?.Invoke(this, -old);
    }

    /// <summary>Saves only the total, not the names.</summary>
    public virtual void Serialize(Context context, SerializationVersion version, Phase phase) =>
        context.Serialize(ref count);

    public void LogToLogger(Log.IVisitor logger)
    {
        logger.Log(ident, (long)count);
        foreach (var (name, retains) in namedRetains)
            logger.Log(name, retains.ToString());
    }
}
