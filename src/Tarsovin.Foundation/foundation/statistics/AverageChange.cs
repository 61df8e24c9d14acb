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
    /// The number of steps until the value is reached at this rate. Negative if the distance grows, and int.MinValue if
    /// it never changes.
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
