namespace com.vantorstudios.foundation;

/// <summary>
/// A random number generator for effects that are not part of the game's rules. Its state is not saved, and using it
/// does not change what <see cref="Rand.Default"/> draws.
/// </summary>
public class PlatformRand : IRand
{
    static readonly Rand State = new();

    /// <summary>A random number from 0 to 1 inclusive.</summary>
    public static float Value => State.RandomFloat(0, 1);

    public override int RandomInt(int min, int max) => State.RandomInt(min, max);

    public override long RandomLong()
    {
        Log.Error("PlatformRand.RandomLong is not supported.");
        return RandomInt(0, int.MaxValue);
    }

    public override float RandomFloat(float min = 0, float max = 1)
    {
        if (min == max)
            return min;
        float value;
        do value = State.RandomFloat(min, max);
        while (value == max);
        return value;
    }

    public override void Seed(int seed) => State.Seed(seed);
}
