namespace com.vantorstudios.foundation;

/// <summary>
/// A random number generator. A game is reproducible only if the number and the order of draws stay the same.
/// </summary>
public abstract class IRand
{
    const int NormalAttempts = 25;

    /// <summary>A uniform integer from <paramref name="min"/> up to but not including <paramref name="max"/>.</summary>
    public abstract int RandomInt(int min, int max);

    public abstract long RandomLong();

    public abstract float RandomFloat(float min = 0, float max = 1);

    public abstract void Seed(int seed);

    /// <summary>
    /// Returns the colour with this hue, saturation and value. Negative arguments are replaced by random ones.
    /// </summary>
    public virtual Color RandomColor(float h = -1, float s = -1, float v = -1)
    {
        if (h < 0)
            h = RandomFloat(0, 1);
        if (s < 0)
            s = RandomFloat(0, 1);
        if (v < 0)
            v = RandomFloat(0, 1);
        return Color.Hsv(h, s, v);
    }

    public bool RandomBool() => RandomFloat(0, 1) > 0.5f;

    public int RandomSign() => RandomBool() ? 1 : -1;

    /// <summary>Always draws one number. A probability of 1 is certain, even if that number is 1 too.</summary>
    public bool Chance(float probability) => RandomFloat(0, 1) < probability || probability >= 1;

    public byte RandomByte(int min, int max) => (byte)RandomInt(min, max);

    /// <summary>
    /// A normally distributed number around the middle of the range. Draws again while it is outside the range, and
    /// after 25 attempts returns a uniform number instead.
    /// </summary>
    public float Normal(float min, float max, float deviation) => NextNormal(min, max, deviation);

    public T PickOne<T>(T first, params T[] items) => Chance(1f / (items.Length + 1)) ? first : items.Random(this);

    public T Enumeration<T>()
        where T : struct, Enum => Enum.GetValues<T>().Random(this);

    float NextNormal(float min, float max, float deviation)
    {
        if (min == max)
            return min;
        for (int attempt = 0; attempt < NormalAttempts; attempt++)
        {
            float result = max * 0.5f + min * 0.5f + MarsagliaPolar() * deviation;
            if (result > min && result < max)
                return result;
        }
        Log.Warning("NextNormal timeout, min: {0:F6} max: {1:F6}. Returning uniform instead.", min, max);
        return RandomFloat(min, max);
    }

    float MarsagliaPolar()
    {
        while (true)
        {
            float u = 2 * RandomFloat(0, 1) - 1;
            float v = 2 * RandomFloat(0, 1) - 1;
            float s = v * v + u * u;
            if (s < 1 && s != 0)
                return u * MathF.Sqrt(-2 * MathF.Log(s) / s);
        }
    }
}
