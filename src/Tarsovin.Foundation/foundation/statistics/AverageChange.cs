namespace com.vantorstudios.foundation;

/// <summary>The average change from one value to the next, for the last few values.</summary>
public class AverageChange(int historyCount) : Serializable
{
    readonly MovingAverage average = new(historyCount);
    float lastValue;
    int count;

    public int Count => count;

    public int historySize => average.historySize;

    public void Add(float value)
    {
        if (count != 0)
            average.Add(value - lastValue);
        if (count < historySize)
            count++;
        lastValue = value;
    }

    public float Get() => average.Get();

    /// <summary>
    /// The number of steps until <paramref name="expectedValued"/> is reached at this rate. Zero or negative if the
    /// values are moving away from it, and int.MinValue if the rate is 0 and it has not been reached.
    /// </summary>
    public int Predict(float expectedValued)
    {
        float steps = MathF.Ceiling((expectedValued - lastValue) / Get());
        return float.IsInfinity(steps) ? int.MinValue : (int)steps;
    }

    public override string ToString() => average.ToString();

    public virtual void Serialize(Context context, SerializationVersion version, Phase phase) =>
        context.Serialize(average).Serialize(ref count).Serialize(ref lastValue);
}
