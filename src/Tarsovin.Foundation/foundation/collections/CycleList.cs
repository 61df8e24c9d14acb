using System.Collections;

namespace com.vantorstudios.foundation;

/// <summary>A ring of at most <see cref="Size"/> values that overwrites its oldest. It is read in slot order.</summary>
public class CycleList<T>(int size) : IReadOnlyList<T>, Serializable
{
    readonly List<T> data = [];

    public int Count => data.Count;

    /// <summary>How many times the ring has wrapped.</summary>
    public int Cycle { get; private set; }

    /// <summary>The slot that the next push writes.</summary>
    public int Index { get; private set; }

    public int Size { get; } = size;

    public T this[int index]
    {
        get => data[Checked(index)];
        set => data[Checked(index)] = value;
    }

    public void Push(T value)
    {
        // A removal can leave a wrapped ring without the slot, in which case it grows back.
        if (Cycle == 0 || Index >= Count)
            data.Add(value);
        else
            data[Index] = value;

        if (++Index != Size)
            return;
        Index = 0;
        Cycle++;
    }

    public void RemoveAt(int index) => data.RemoveAt(index);

    public IEnumerator<T> GetEnumerator() => data.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>Floats and integers only. Loading pushes the saved slots in order.</summary>
    public void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        int count = Count;
        context.Serialize(ref count);
        switch (this)
        {
            case CycleList<float> floats:
                floats.SerializeSlots(count, phase, value => context.Write(value), context.ReadFloat);
                break;
            case CycleList<int> integers:
                integers.SerializeSlots(count, phase, value => context.Write(value), context.ReadInt);
                break;
            default:
                throw new NotSupportedException($"CycleList<T> is not specialized for type {typeof(T).Name}.");
        }
    }

    void SerializeSlots(int count, Phase phase, Action<T> write, Func<T> read)
    {
        for (int i = 0; i < count; i++)
        {
            if (phase == Phase.Saving)
                write(data[i]);
            else
                Push(read());
        }
    }

    int Checked(int index) =>
        index >= 0 && index < Count && index <= Size
            ? index
            : throw new IndexOutOfRangeException(
                $"Cannot access index {index}. List size is {Size} and Count is {Count}"
            );
}
