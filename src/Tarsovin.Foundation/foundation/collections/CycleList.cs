using System.Collections;

namespace com.vantorstudios.foundation;

/// <summary>A ring buffer of <see cref="Size"/> values. Enumerates them in storage order, not by age.</summary>
public class CycleList<T>(int size) : IReadOnlyList<T>, Serializable
{
    readonly List<T> data = [];

    public int Count => data.Count;

    /// <summary>How often <see cref="Index"/> has returned to 0.</summary>
    public int Cycle { get; private set; }

    /// <summary>The index of the value that is replaced next. If there is none, the new value is appended.</summary>
    public int Index { get; private set; }

    public int Size { get; } = size;

    public T this[int index]
    {
        get => data[Checked(index)];
        set => data[Checked(index)] = value;
    }

    public void Push(T value)
    {
        if (Index < Count)
            data[Index] = value;
        else
            data.Add(value);

        if (++Index != Size)
            return;
        Index = 0;
        Cycle++;
    }

    public void RemoveAt(int index) => data.RemoveAt(index);

    public IEnumerator<T> GetEnumerator() => data.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>Supports only floats and integers. Loading pushes the saved values in storage order.</summary>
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
