namespace com.vantorstudios.foundation;

/// <summary>
/// Finds the lowest and the highest score, and all items that have them, in the order in which they were added.
/// </summary>
public class Extrema<T>
{
    public float minima = float.PositiveInfinity;
    public float maxima = float.NegativeInfinity;
    public readonly List<T> minimaData = [];
    public readonly List<T> maximaData = [];

    public int observations { get; private set; }

    public float range => maxima - minima;

    /// <summary>Returns whether the score is a minimum or a maximum so far, including ties.</summary>
    public bool Consider(float value, T data)
    {
        if (float.IsNaN(value))
        {
            Log.Warning("Extrema<T> considerd NaN and ignored it.");
            return false;
        }
        observations++;

        if (value > maxima)
        {
            maxima = value;
            maximaData.Clear();
        }
        if (value < minima)
        {
            minima = value;
            minimaData.Clear();
        }

        if (value == maxima)
            maximaData.Add(data);
        if (value == minima)
            minimaData.Add(data);
        return value == maxima || value == minima;
    }
}

public static class ExtremaExtensions
{
    public static bool Consider(this Extrema<float> extrema, float value) => extrema.Consider(value, value);

    public static bool Consider(this Extrema<int> extrema, int value) => extrema.Consider(value, value);

    public static bool Consider(this Extrema<short> extrema, short value) => extrema.Consider(value, value);

    public static bool Consider(this Extrema<long> extrema, long value) => extrema.Consider(value, value);
}
