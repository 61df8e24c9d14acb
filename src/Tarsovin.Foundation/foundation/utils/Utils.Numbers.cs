namespace com.vantorstudios.foundation;

/// <summary>General functions for numbers, geometry, text, the operating system and pictures.</summary>
public static partial class Utils
{
    /// <summary>
    /// The remainder of the division, from 0 to <paramref name="div"/> - 1 even for negative numbers.
    /// </summary>
    public static int Wrap(int num, int div) => num >= 0 ? num % div : (num % div + div) % div;

    public static int ModuloDistance(int from, int to, int modulo) => to >= from ? to - from : to + modulo - from;

    /// <summary>Maps a value from one range to another, without clamping it.</summary>
    public static float Remap(float fromMin, float fromMax, float toMin, float toMax, float value) =>
        toMin + (toMax - toMin) * ((value - fromMin) / (fromMax - fromMin));

    public static float Average(float firstnumber, params ReadOnlySpan<float> args)
    {
        float sum = firstnumber;
        foreach (float value in args)
            sum += value;
        return sum / (args.Length + 1);
    }

    public static float Average(int firstnumber, params int[] args) =>
        (float)(firstnumber + args.Sum()) / (args.Length + 1);

    public static float SnapValue(float n, float v, float epsilon) => MathF.Abs(v - n) < MathF.Abs(epsilon) ? v : n;

    public static Vector3 SnapValue(Vector3 n, Vector3 v, float epsilon) =>
        new(SnapValue(n.X, v.X, epsilon), SnapValue(n.Y, v.Y, epsilon), SnapValue(n.Z, v.Z, epsilon));

    /// <summary>
    /// The index of the element that is nearest to the target, the first one in a tie. -1 if there are no elements.
    /// </summary>
    public static int NearestIndex(float target, params float[] data) =>
        data.Length == 0
            ? -1
            : data.ArgMin((best, candidate) => MathF.Abs(candidate - target) < MathF.Abs(best - target));

    public static float Nearest(float target, params float[] data) =>
        data.Length == 0 ? float.NaN : data[NearestIndex(target, data)];

    /// <summary>The index of the largest argument, the first one in a tie.</summary>
    public static int ArgMax<T>(T first, params ReadOnlySpan<T> parameters)
        where T : IComparable<T>
    {
        var (index, largest) = (0, first);
        for (int i = 0; i < parameters.Length; i++)
            if (parameters[i].CompareTo(largest) > 0)
                (index, largest) = (i + 1, parameters[i]);
        return index;
    }

    /// <summary>The index of the smallest argument, the first one in a tie.</summary>
    public static int ArgMin<T>(T first, params T[] parameters)
        where T : IComparable<T> =>
        Extensions.ArgMin<T>([first, .. parameters], (best, candidate) => candidate.CompareTo(best) < 0);

    public static void Swap<T>(ref T left, ref T right) => (left, right) = (right, left);

    public static int Triangle(int n) => n * (n + 1) / 2;

    /// <summary>Overflows for arguments above 12.</summary>
    public static int Factorial(int val)
    {
        int product = 1;
        for (int factor = val; factor > 1; factor--)
            product *= factor;
        return product;
    }

    public static int binomialCoeff(int n, int k)
    {
        int result = 1;
        for (int i = 0; i < Math.Min(k, n - k); i++)
            result = result * (n - i) / (i + 1);
        return result;
    }

    // Divides integers: the quotient is a binomial coefficient, so there is no remainder.
    public static double BernsteinBasis(int d, int n, double x) =>
        Math.Pow(x, n) * (Factorial(d) / (Factorial(d - n) * Factorial(n))) * Math.Pow(1 - x, d - n);

    /// <summary>Returns 0 for negative numbers.</summary>
    public static int CountSetBits(int i) => i > 0 ? int.PopCount(i) : 0;

    /// <summary>Sets a negative value to 0. Also logs that, if <paramref name="name"/> is given.</summary>
    public static void EnsureIsPositive<T>(ref T value, string? name = null)
        where T : INumber<T>
    {
        if (!(value < T.Zero))
            return;
        if (name != null)
            Log.Info("{0} dropped to {1}. It has been reset to 0.", name, value);
        value = T.Zero;
    }

    public static bool IsInfiniteOrNaN(float v) => !float.IsFinite(v);

    public static bool IsInfiniteOrNaN(Vector2 v) => IsInfiniteOrNaN(v.X) || IsInfiniteOrNaN(v.Y);

    public static bool IsInfiniteOrNaN(Vector3 v) => IsInfiniteOrNaN(v.XY()) || IsInfiniteOrNaN(v.Z);

    public static bool IsInfiniteOrNaN(params float[] v) => v.Any(IsInfiniteOrNaN);

    public static bool same_sign(float a, float b) => a * b >= 0;

    public static float Wave(float t) => Wave(0.25f, 0.5f, 0.75f, t);

    /// <summary>
    /// A periodic pulse with a period of 1: it rises from 0 to 1 until q1, stays at 1 until q2, falls to 0 until q3,
    /// and stays there. Below 0 it is mirrored.
    /// </summary>
    public static float Wave(float q1, float q2, float q3, float t)
    {
        float phase = t is > 1 or < 0 ? MathF.Abs(t) % 1 : t;
        if (phase > 0 && phase <= q1)
            return 1 - (0.5f + 0.5f * MathF.Cos(MathF.PI * phase / q1));
        if (phase > q1 && phase <= q2)
            return 1;
        if (phase > q2 && phase <= q3)
            return 0.5f + 0.5f * MathF.Cos(MathF.PI * (phase - q2) / (q3 - q2));
        return 0;
    }

    public static float Sinusoidal(float min, float max, float t) =>
        min + (max - min) * ((MathF.Cos(t * 3.1415f) + 1) * 0.5f);

    public static float PerlinNoise(float min, float max, float t) => min + (max - min) * GradientNoise(t);

    /// <summary>
    /// Returns true with this probability, from 0 to 1. Use it for the game's rules. If the probability is 0 or less,
    /// no random number is drawn.
    /// </summary>
    public static bool Chance(float probability) => !(probability <= 0) && Rand.Default.Chance(probability);

    /// <summary>
    /// Distributes <paramref name="count"/> items randomly among buckets. If <paramref name="avoidEmptyBuckets"/> is
    /// set, each bucket first gets one item, as long as there are enough.
    /// </summary>
    public static int[] DistributeRandom(int buckets, int count, bool avoidEmptyBuckets = false)
    {
        var result = new int[buckets];
        int spread = count;
        if (avoidEmptyBuckets)
        {
            for (int i = 0; i < Math.Min(count, buckets); i++)
                result[i] = 1;
            spread -= buckets;
            // Needed only if some buckets are empty. In the other cases shuffling changes nothing, but it must stay,
            // because it draws random numbers and so affects all later ones.
            if (spread < buckets)
                result.Shuffle(Rand.Default);
        }

        for (int i = 0; i < spread; i++)
        {
            int index = Rand.Int(0, buckets);
            if (index < buckets)
                result[index]++;
            else
                Log.Error("DistributeRandom bucket out of bounds. buckets: {0} count:{1}", buckets, spread);
        }
        return result;
    }

    // One-dimensional Perlin noise from 0 to 1.
    static float GradientNoise(float t)
    {
        int cell = Maths.FloorToInt(t);
        float x = t - cell;
        float fade = x * x * x * (x * (x * 6 - 15) + 10);
        return 0.5f + Maths.LerpUnclamped(NoiseSlope(cell) * x, NoiseSlope(cell + 1) * (x - 1), fade);
    }

    static float NoiseSlope(int cell)
    {
        uint hash = (uint)cell * 0x9E3779B1u + 0x7F4A7C15u;
        hash = (hash ^ (hash >> 15)) * 0x85EBCA6Bu;
        return (hash ^ (hash >> 13)) / (float)uint.MaxValue * 2 - 1;
    }
}
