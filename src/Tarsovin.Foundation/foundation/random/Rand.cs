namespace com.vantorstudios.foundation;

/// <summary>
/// A random number generator that can be seeded and saved. The static methods use <see cref="Default"/>.
/// </summary>
public class Rand : IRand, Serializable
{
    const string SaveMarker = "rng_tarsovin_1987_torwick_v1";

    /// <summary>
    /// The generator of the game's rules. It is seeded whenever the program or a challenge starts. Loading a game
    /// changes its state, but not the object, so references to it stay valid.
    /// </summary>
    // Not new Rand(): it would take one of the host's seeds in the first test of a process, and in no other. That test
    // would then get other random numbers than if it ran later.
    public static readonly Rand Default = new(0);

    SubtractiveGenerator rand;

    public Rand()
        : this(Time.NextSeed()) { }

    public Rand(int seed) => Seed(seed);

    /// <summary>A random integer from <paramref name="min"/> to <paramref name="max"/> - 1.</summary>
    public static int Int(int min, int max) => Default.RandomInt(min, max);

    public static float Float(float min = 0, float max = 1) => Default.RandomFloat(min, max);

    public static bool Bool() => Default.RandomBool();

    public static float Norm(float min, float max, float deviation) => Default.Normal(min, max, deviation);

    public static Vector2 Vector() => Vector(0, 1);

    public static Vector2 Vector(float min, float max) => new(Float(min, max), Float(min, max));

    public static Vector2 Vector(Vector2 min, Vector2 max) => new(Float(min.X, max.X), Float(min.Y, max.Y));

    public static Vector3 Vector3() => Vector3(0, 1);

    public static Vector3 Vector3(float min, float max) => new(Float(min, max), Float(min, max), Float(min, max));

    public override int RandomInt(int min, int max) => rand.Next(min, max);

    public override long RandomLong()
    {
        long value = 0;
        for (int shift = 0; shift < 64; shift += 8)
            value |= (long)rand.NextByte() << shift;
        return value;
    }

    /// <summary>The result can equal <paramref name="max"/>, because it is rounded to single precision.</summary>
    public override float RandomFloat(float min = 0, float max = 1) => min + (max - min) * (float)rand.NextDouble();

    [MemberNotNull(nameof(rand))]
    public override void Seed(int seed) => rand = new SubtractiveGenerator(seed);

    public virtual void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        string marker = SaveMarker;
        if (version >= SerializationVersion.V27)
            context.Serialize(ref marker);

        if (phase == Phase.Saving)
            rand.Write(context);
        else
            rand = SubtractiveGenerator.Read(context);

        if (version >= SerializationVersion.V27)
            context.Serialize(ref marker);
    }
}

/// <summary>Like <see cref="Rand"/>, but the maximum is inclusive.</summary>
public static class Rand1
{
    public static int Int(int min, int max) => Rand.Int(min, max + 1);
}
