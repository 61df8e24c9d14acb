using System.Collections;

namespace com.vantorstudios.foundation;

/// <summary>A fixed-size buffer of the latest values, enumerated from the oldest to the newest.</summary>
public class CircularBuffer<T>(int capacity) : IReadOnlyList<T>, Serializable
{
    readonly T[] slots = new T[capacity];
    int count;
    int start;
    int end;

    public int Capacity => slots.Length;
    public int Count => count;

    public T this[int index] =>
        (uint)index < count ? slots[(start + index) % Capacity] : throw new ArgumentOutOfRangeException(nameof(index));

    /// <summary>If the buffer is full, overwrites the oldest value.</summary>
    public void PushBack(T value)
    {
        slots[end] = value;
        end = (end + 1) % Capacity;
        if (count == Capacity)
            start = end;
        else
            count++;
    }

    public IEnumerator<T> GetEnumerator()
    {
        for (int i = 0; i < count; i++)
            yield return this[i];
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>Supports only floats. The capacity must be the same as when the buffer was saved.</summary>
    public void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        if (slots is not float[] values)
            throw new NotImplementedException($"A circular buffer of {typeof(T).Name} cannot be saved.");

        int savedCapacity = Capacity;
        context.Serialize(ref savedCapacity);
        if (savedCapacity != Capacity)
            throw new IndexOutOfRangeException($"The saved buffer holds {savedCapacity} values, not {Capacity}.");
        context.Serialize(ref count);
        context.Serialize(ref start);
        context.Serialize(ref end);
        if ((uint)count > Capacity || (uint)start >= Capacity || (uint)end >= Capacity)
            throw new IndexOutOfRangeException("The saved buffer's positions lie outside it.");
        for (int i = 0; i < values.Length; i++)
            context.Serialize(ref values[i]);
    }
}
