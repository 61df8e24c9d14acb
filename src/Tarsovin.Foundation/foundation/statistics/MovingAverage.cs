/*
 * Holds the values in a ring of fixed size and updates the average in Add without summing the ring
 * again. The first call of Min or Max scans the ring and switches on tracking, which Add then
 * continues through TrackExtremes. The scan is repeated when the last known holder of an extreme
 * is overwritten. Serialize restores the ring slot by slot, or replays it through Add if the saved
 * size differs.
 */
namespace com.vantorstudios.foundation;

/// <summary>
/// The average of the last few values. Also tracks the minimum and maximum, once they have been requested.
/// </summary>
public class MovingAverage(int size) : Serializable
{
    readonly float[] entries = new float[size];
    float value;
    int index = -1;
    int count;
    float max;
    float min;

    // One less than the number of entries that equal the current maximum or minimum. If it is too low, the extreme is
    // merely recomputed earlier than necessary.
    int maxCount;
    int minCount;

    public bool calcMinMax { get; private set; }

    public int historySize => entries.Length;

    public int Count => count;

    public float Get() => value;

    public float Sum() => value * count;

    public float Min()
    {
        if (!calcMinMax)
            CalcMinMax();
        return min;
    }

    public float Max()
    {
        if (!calcMinMax)
            CalcMinMax();
        return max;
    }

    public void Add(float value)
    {
        index = (index + 1) % entries.Length;
        float old = entries[index];
        // Must be taken before count grows, because it multiplies by count. An unused slot holds
        // 0, so old has no effect until the ring is full. With 3, 6 and 9 in three slots the sum
        // is 18; adding 12 overwrites 3 and gives (18 - 3 + 12) / 3 = 9.
        float sum = Sum();
        if (count < entries.Length)
            count++;
        entries[index] = value;
        this.value = (sum - old + value) / count;

        if (calcMinMax)
            TrackExtremes(old, value);
    }

    public void Scale(float amount)
    {
        for (int i = 0; i < count; i++)
            entries[i] *= amount;
        value *= amount;
        max *= amount;
        min *= amount;
    }

    public override string ToString() => $"{value:F2}";

    public virtual void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        bool tracking = calcMinMax;
        context.Serialize(ref tracking);
        calcMinMax = tracking;

        // Goes through a copy, so that these fields stay untouched until the size and the bounds
        // have been checked.
        var header = (value, index, min, max, maxCount, minCount, count);
        int slots = entries.Length;
        context
            .Serialize(ref header.value)
            .Serialize(ref header.index)
            .Serialize(ref header.min)
            .Serialize(ref header.max)
            .Serialize(ref header.maxCount)
            .Serialize(ref header.minCount)
            .Serialize(ref header.count)
            .Serialize(ref slots);

        if (slots != entries.Length)
        {
            ReplayOtherSize(context, slots);
            return;
        }
        if (header.index < -1 || header.index >= slots || header.count < 0 || header.count > slots)
            throw new InvalidDataException("A saved moving average points outside its own slots.");

        (value, index, min, max, maxCount, minCount, count) = header;
        for (int i = 0; i < slots; i++)
            context.Serialize(ref entries[i]);
    }

    void ReplayOtherSize(Context context, int slots)
    {
        Log.Warning("Deserialized enteries length is different to current instance, this is probably okay...");
        // Reads even the slots that do not fit, so that the context ends up at whatever follows
        // them.
        for (int i = 0; i < slots; i++)
        {
            float saved = context.ReadFloat();
            if (i < entries.Length)
                Add(saved);
        }
    }

    void TrackExtremes(float old, float added)
    {
        if (old == max)
            maxCount--;
        else if (added == max)
            maxCount++;
        if (old == min)
            minCount--;
        else if (added == min)
            minCount++;

        if (added < min)
            (min, minCount) = (added, 0);
        if (added > max)
            (max, maxCount) = (added, 0);

        // The last known holder of an extreme is gone, and the new value has not taken its place.
        // With 2, 7 and 4, adding 5 overwrites 2: minCount falls to -1, and the scan finds 4.
        if ((old == min && minCount == -1) || (old == max && maxCount == -1))
        {
            // The scan does not count ties, so the counts restart from at least 0.
            minCount = Math.Max(minCount, 0);
            maxCount = Math.Max(maxCount, 0);
            CalcMinMax();
        }
    }

    void CalcMinMax()
    {
        if (entries.Length == 0)
        {
            Log.Warning("Attempted to retrive min/max without adding any values, defaulting to 0");
            min = max = 0;
            return;
        }
        min = max = entries[0];
        for (int i = 1; i < count; i++)
        {
            if (entries[i] < min)
                min = entries[i];
            if (entries[i] > max)
                max = entries[i];
        }
        calcMinMax = true;
    }
}
