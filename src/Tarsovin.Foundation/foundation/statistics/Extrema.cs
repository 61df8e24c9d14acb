namespace com.vantorstudios.foundation;

/// <summary>Tracks the lowest and highest score seen, with every item that reached each, earliest first.</summary>
public class Extrema<T>
{
    public float minima = float.PositiveInfinity;
    public float maxima = float.NegativeInfinity;
    public readonly List<T> minimaData = [];
    public readonly List<T> maximaData = [];

    public int observations { get; private set; }

    public float range => maxima - minima;

    /// <summary>True when the score is now a minimum or a maximum, new or tied.</summary>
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

/// <summary>Feeds a number as its own score.</summary>
public static class ExtremaExtensions
{
    public static bool Consider(this Extrema<float> extrema, float value) => extrema.Consider(value, value);

    public static bool Consider(this Extrema<int> extrema, int value) => extrema.Consider(value, value);

    public static bool Consider(this Extrema<short> extrema, short value) => extrema.Consider(value, value);

    public static bool Consider(this Extrema<long> extrema, long value) => extrema.Consider(value, value);
}
