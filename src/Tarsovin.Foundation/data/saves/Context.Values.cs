namespace com.vantorstudios.foundation;

// Operations for both directions. SaveContext and LoadContext implement the primitive ones, and the others are composed
// of these, so that saving and loading always use the same layout.
public abstract partial class Context
{
    const int GuidLength = 16;

    delegate Context ValueSerializer<T>(ref T value);

    public abstract Context Serialize(ref byte v);

    public abstract Context Serialize(ref short v);

    public abstract Context Serialize(ref int v);

    public abstract Context Serialize(ref long v);

    public abstract Context Serialize(ref ulong v);

    public abstract Context Serialize(ref float v);

    public abstract Context Serialize(ref string v);

    public abstract Context Serialize(ref bool v);

    public abstract Context Serialize(ref byte[] v);

    /// <summary>
    /// Writes <paramref name="count"/>, or reads a count, and returns it. Loading throws if the rest of the file is too
    /// short for that many elements of <paramref name="bytesEach"/> bytes, so it is safe to allocate memory for the
    /// result.
    /// </summary>
    public abstract int SerializeCount(int count, int bytesEach = 1);

    public Context Serialize(ref Vector2 v) => Serialize(ref v.X).Serialize(ref v.Y);

    public Context Serialize(ref Vector3 v) => Serialize(ref v.X).Serialize(ref v.Y).Serialize(ref v.Z);

    public Context Serialize(ref Color v)
    {
        var (r, g, b, a) = (v.R, v.G, v.B, v.A);
        Serialize(ref r).Serialize(ref g).Serialize(ref b).Serialize(ref a);
        v = new Color(r, g, b, a);
        return this;
    }

    public Context Serialize(ref Size v)
    {
        var (width, height) = (v.width, v.height);
        Serialize(ref width).Serialize(ref height);
        v = new Size(width, height);
        return this;
    }

    /// <summary>Loading overwrites the object, which must exist already.</summary>
    public virtual Context Serialize(Serializable v)
    {
        if (v is ISerializeCompleted listener)
            callOnComplete.Add(listener);
        v.Serialize(this, version, phase);
        return this;
    }

    /// <summary>
    /// Saves or loads each element. The number of elements is not stored, and the elements are not told when the file
    /// is complete.
    /// </summary>
    public Context Serialize(Serializable[] v)
    {
        foreach (var element in v)
            element.Serialize(this, version, phase);
        return this;
    }

    /// <summary>
    /// Saves the condition, and runs <paramref name="action"/> if it is true. Loading runs the action if the saved
    /// condition was true.
    /// </summary>
    public bool IfTrueDuringSave(bool boolean, Action action)
    {
        Serialize(ref boolean);
        if (boolean)
            action();
        return boolean;
    }

    /// <summary>
    /// Saves whether there is an object, and if so, the object. If one was saved, loading needs an existing object to
    /// overwrite.
    /// </summary>
    public Context SerializeNullable(Serializable? v)
    {
        IfTrueDuringSave(
            v != null,
            () => Serialize(v ?? throw new InvalidDataException("The save holds an object that has no place here."))
        );
        return this;
    }

    /// <summary>Loading adds to the set, and does not clear it first.</summary>
    public virtual Context Serialize(Set<string> v)
    {
        int count = SerializeCount(v.Count);
        if (phase == Phase.Saving)
        {
            foreach (var member in v)
                Write(member);
        }
        else
        {
            for (int i = 0; i < count; i++)
                v.Add(ReadString());
        }
        return this;
    }

    /// <summary>Loading appends to the list.</summary>
    public Context Serialize(List<float> v) => SerializeList(v, sizeof(float), Serialize);

    /// <summary>Loading appends to the list.</summary>
    public Context Serialize(List<Vector2> v) => SerializeList(v, 2 * sizeof(float), Serialize);

    public Context Serialize(ref short[] v) => SerializeArray(ref v, sizeof(short), Serialize);

    public Context Serialize(ref int[] v) => SerializeArray(ref v, sizeof(int), Serialize);

    public Context Serialize(ref float[] v) => SerializeArray(ref v, sizeof(float), Serialize);

    /// <summary>Stores only the ticks. A loaded time has an unspecified kind.</summary>
    public Context Serialize(ref DateTime v)
    {
        long ticks = v.Ticks;
        Serialize(ref ticks);
        if (phase == Phase.Loading)
            v = new DateTime(ticks);
        return this;
    }

    public Context Serialize(ref TimeSpan v)
    {
        long ticks = v.Ticks;
        Serialize(ref ticks);
        v = new TimeSpan(ticks);
        return this;
    }

    public Context Serialize(ref Guid v)
    {
        var bytes = v.ToByteArray();
        Serialize(ref bytes);
        if (bytes.Length != GuidLength)
            throw new InvalidDataException($"A GUID has {GuidLength} bytes, not {bytes.Length}.");
        v = new Guid(bytes);
        return this;
    }

    public Context Serialize(ref Animator v) => Serialize(v);

    /// <summary>Stores the animation state that is playing, and the seconds since it began.</summary>
    public Context Serialize(Animator v)
    {
        int state = v.StateHash;
        float seconds = (v.Current?.Seconds ?? 0) * v.NormalizedTime;
        Serialize(ref state).Serialize(ref seconds);
        if (phase == Phase.Loading)
        {
            float length = v.States.FirstOrDefault(known => known.Hash == state)?.Seconds ?? 0;
            v.Play(state, length > 0 ? seconds / length : 0);
        }
        return this;
    }

    /// <summary>
    /// Stores the name of the enum member. Loading a name that no longer exists leaves the value unchanged.
    /// </summary>
    public Context SerializeEnum<T>(ref T v, bool ignoreCase = true)
        where T : struct, Enum
    {
        string name = v.ToString();
        Serialize(ref name);
        if (phase == Phase.Saving)
            return this;

        if (Enum.TryParse(name, ignoreCase, out T parsed))
            v = parsed;
        else
            Log.Error("Cannot parse enum value '{0}' into enum instance.", name);
        return this;
    }

    Context SerializeList<T>(List<T> list, int bytesEach, ValueSerializer<T> serialize)
        where T : struct
    {
        T[] elements = phase == Phase.Saving ? [.. list] : [];
        SerializeArray(ref elements, bytesEach, serialize);
        if (phase == Phase.Loading)
            list.AddRange(elements);
        return this;
    }

    Context SerializeArray<T>(ref T[] array, int bytesEach, ValueSerializer<T> serialize)
    {
        int count = SerializeCount(phase == Phase.Saving ? array.Length : 0, bytesEach);
        if (phase == Phase.Loading)
            array = new T[count];
        for (int i = 0; i < count; i++)
            serialize(ref array[i]);
        return this;
    }
}
