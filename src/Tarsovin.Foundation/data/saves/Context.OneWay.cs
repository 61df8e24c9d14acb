/*
 * Wraps the two-way Serialize overloads in calls that work in one phase only. Write checks
 * MayWrite and passes its argument on; Read and the ReadX methods check MayRead, most of them
 * through ReadInto, which supplies the fallback value. The byte layout comes from Serialize alone,
 * so data written here can be read by the two-way calls and the reverse, provided the types and
 * their order match. The Context that Write and Read return lets calls be chained.
 */
namespace com.vantorstudios.foundation;

// Operations for one direction only, for objects that save and load differently. Called in the wrong direction, they
// log a warning. Writing then does nothing, and reading yields the default value, or leaves an existing object
// unchanged.
public abstract partial class Context
{
    /// <summary>
    /// The parameter is a local copy, so passing it by reference cannot change the caller's
    /// variable.
    /// </summary>
    public Context Write(byte v) => MayWrite() ? Serialize(ref v) : this;

    public Context Write(short v) => MayWrite() ? Serialize(ref v) : this;

    public Context Write(int v) => MayWrite() ? Serialize(ref v) : this;

    public Context Write(ulong v) => MayWrite() ? Serialize(ref v) : this;

    public Context Write(float v) => MayWrite() ? Serialize(ref v) : this;

    public Context Write(string v) => MayWrite() ? Serialize(ref v) : this;

    public Context Write(bool v) => MayWrite() ? Serialize(ref v) : this;

    public Context Write(Vector2 v) => MayWrite() ? Serialize(ref v) : this;

    public Context Write(Vector3 v) => MayWrite() ? Serialize(ref v) : this;

    public Context Write(Color v) => MayWrite() ? Serialize(ref v) : this;

    public Context Write(Size v) => MayWrite() ? Serialize(ref v) : this;

    public Context Write(DateTime v) => MayWrite() ? Serialize(ref v) : this;

    public Context Write(TimeSpan v) => MayWrite() ? Serialize(ref v) : this;

    public Context Write(Guid v) => MayWrite() ? Serialize(ref v) : this;

    public Context Write(byte[] v) => MayWrite() ? Serialize(ref v) : this;

    public Context Write(float[] v) => MayWrite() ? Serialize(ref v) : this;

    public Context Write(int[] v) => MayWrite() ? Serialize(ref v) : this;

    public Context Write(short[] v) => MayWrite() ? Serialize(ref v) : this;

    /// <summary>
    /// Goes through the Serializable overload, which also registers an ISerializeCompleted object
    /// for the call made by Complete.
    /// </summary>
    public Context Write(Serializable v) => MayWrite() ? Serialize(v) : this;

    /// <summary>
    /// The count is written first, then each member through Write(string).
    /// </summary>
    public Context Write(Set<string> v) => MayWrite() ? Serialize(v) : this;

    /// <summary>
    /// SerializeList copies the elements to an array, so the list itself is not changed.
    /// </summary>
    public Context Write(List<float> v) => MayWrite() ? Serialize(v) : this;

    public Context Write(List<Vector2> v) => MayWrite() ? Serialize(v) : this;

    /// <summary>
    /// The caller's old value is replaced by the default even if reading is refused or throws,
    /// because ReadInto assigns it first.
    /// </summary>
    public Context Read(ref byte v) => ReadInto(out v, default, Serialize);

    public Context Read(ref short v) => ReadInto(out v, default, Serialize);

    public Context Read(ref int v) => ReadInto(out v, default, Serialize);

    public Context Read(ref ulong v) => ReadInto(out v, default, Serialize);

    public Context Read(ref float v) => ReadInto(out v, default, Serialize);

    /// <summary>
    /// Falls back to an empty string, because the default of a string would be null.
    /// </summary>
    public Context Read(ref string v) => ReadInto(out v, "", Serialize);

    public Context Read(ref bool v) => ReadInto(out v, default, Serialize);

    public Context Read(ref Vector2 v) => ReadInto(out v, default, Serialize);

    public Context Read(ref Vector3 v) => ReadInto(out v, default, Serialize);

    public Context Read(ref Color v) => ReadInto(out v, default, Serialize);

    public Context Read(ref Size v) => ReadInto(out v, default, Serialize);

    public Context Read(ref DateTime v) => ReadInto(out v, default, Serialize);

    public Context Read(ref TimeSpan v) => ReadInto(out v, default, Serialize);

    public Context Read(ref Guid v) => ReadInto(out v, default, Serialize);

    /// <summary>
    /// Falls back to an empty array, so the caller does not get null when reading is refused.
    /// </summary>
    public Context Read(ref byte[] v) => ReadInto(out v, [], Serialize);

    public Context Read(ref float[] v) => ReadInto(out v, [], Serialize);

    public Context Read(ref int[] v) => ReadInto(out v, [], Serialize);

    public Context Read(ref short[] v) => ReadInto(out v, [], Serialize);

    /// <summary>
    /// There is no fallback value here: the object is filled in place, so a refused read leaves it
    /// untouched.
    /// </summary>
    public Context Read(Serializable v) => MayRead() ? Serialize(v) : this;

    public Context Read(Set<string> v) => MayRead() ? Serialize(v) : this;

    /// <summary>
    /// Appends: a list of 2 elements that reads 3 more ends with 5. Clear it first if it should
    /// hold only the saved ones.
    /// </summary>
    public Context Read(List<float> v) => MayRead() ? Serialize(v) : this;

    public Context Read(List<Vector2> v) => MayRead() ? Serialize(v) : this;

    /// <summary>
    /// The type argument selects the overload and so the number of bytes consumed: one here,
    /// although the result is widened to int. It pairs with Write(byte), not Write(int).
    /// </summary>
    public int ReadByte() => ReadValue<byte>(default, Serialize);

    /// <summary>
    /// Consumes two bytes and widens them to int, so it pairs with Write(short).
    /// </summary>
    public int ReadShort() => ReadValue<short>(default, Serialize);

    public int ReadInt() => ReadValue<int>(default, Serialize);

    public ulong ReadUlong() => ReadValue<ulong>(default, Serialize);

    public float ReadFloat() => ReadValue<float>(default, Serialize);

    public string ReadString() => ReadValue<string>("", Serialize);

    public bool ReadBool() => ReadValue<bool>(default, Serialize);

    public Vector2 ReadVector2() => ReadValue<Vector2>(default, Serialize);

    public Vector3 ReadVector3() => ReadValue<Vector3>(default, Serialize);

    public Color ReadColor() => ReadValue<Color>(default, Serialize);

    public Size ReadSize() => ReadValue<Size>(default, Serialize);

    public DateTime ReadDateTime() => ReadValue<DateTime>(default, Serialize);

    public TimeSpan ReadTimeSpan() => ReadValue<TimeSpan>(default, Serialize);

    /// <summary>
    /// Consumes 20 bytes, a four-byte count and the 16 of the GUID. Any other count throws
    /// InvalidDataException.
    /// </summary>
    public Guid ReadGuid() => ReadValue<Guid>(default, Serialize);

    /// <summary>
    /// Turns the by-reference form into a return value. When reading is refused, the result is the
    /// blank.
    /// </summary>
    T ReadValue<T>(T blank, ValueSerializer<T> serialize)
    {
        ReadInto(out var value, blank, serialize);
        return value;
    }

    /// <summary>
    /// The blank is assigned before the check, because an out parameter needs a value on both paths
    /// and the serializer takes it by reference.
    /// </summary>
    Context ReadInto<T>(out T value, T blank, ValueSerializer<T> serialize)
    {
        value = blank;
        return MayRead() ? serialize(ref value) : this;
    }

    /// <summary>
    /// Only loading logs the warning, but writing is refused in any phase other than saving.
    /// </summary>
    bool MayWrite()
    {
        if (phase == Phase.Loading)
            Log.Warning("Can't write on a loading context");
        return phase == Phase.Saving;
    }

    /// <summary>
    /// The mirror of MayWrite: saving logs the warning, and only loading lets the read go ahead.
    /// </summary>
    bool MayRead()
    {
        if (phase == Phase.Saving)
            Log.Warning("Can't read on on a saving context");
        return phase == Phase.Loading;
    }
}
