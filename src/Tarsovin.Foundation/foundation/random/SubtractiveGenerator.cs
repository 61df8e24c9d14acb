namespace com.vantorstudios.foundation;

/// <summary>
/// Knuth's subtractive generator. With the same seed, it draws the same numbers as <see cref="Random"/>, but its state
/// can be saved.
/// </summary>
sealed class SubtractiveGenerator
{
    const int Modulus = int.MaxValue;
    const int GoldenRatioDigits = 161803398;

    const int LongLag = 55;
    const int ReaderLead = 21;

    // Entry 0 is not used.
    readonly int[] table = new int[LongLag + 1];
    int writer;
    int reader = ReaderLead;

    public SubtractiveGenerator(int seed)
    {
        int previous = GoldenRatioDigits - (seed == int.MinValue ? int.MaxValue : Math.Abs(seed));
        int next = 1;
        table[LongLag] = previous;
        for (int i = 1; i < LongLag; i++)
        {
            table[ReaderLead * i % LongLag] = next;
            (previous, next) = (next, Subtract(previous, next));
        }

        for (int warmUp = 0; warmUp < 4; warmUp++)
        for (int i = 1; i <= LongLag; i++)
            table[i] = Subtract(table[i], table[1 + (i + 30) % LongLag]);
    }

    SubtractiveGenerator() { }

    public int Next(int min, int max)
    {
        ArgumentOutOfRangeException.ThrowIfGreaterThan(min, max);
        long span = (long)max - min;
        double fraction = span <= int.MaxValue ? NextDouble() : NextFineDouble();
        return (int)((long)(fraction * span) + min);
    }

    public double NextDouble() => Step() * (1.0 / Modulus);

    public byte NextByte() => (byte)Step();

    public void Write(Context context)
    {
        foreach (int entry in table)
            context.Write(entry);
        context.Write(writer);
        context.Write(reader);
    }

    public static SubtractiveGenerator Read(Context context)
    {
        var loaded = new SubtractiveGenerator();
        for (int i = 0; i < loaded.table.Length; i++)
            loaded.table[i] = context.ReadInt();
        loaded.writer = context.ReadInt();
        loaded.reader = context.ReadInt();
        if (!loaded.IsSound())
            throw new InvalidCastException("The saved record is not the state of a random generator.");
        return loaded;
    }

    // Rejects a damaged state. With a table of zeros, every draw would be 0, and a rule that draws until it succeeds
    // would never end.
    bool IsSound() =>
        writer is >= 0 and <= LongLag
        && reader == (writer + ReaderLead - 1) % LongLag + 1
        && table[0] == 0
        && table.All(entry => entry >= 0)
        && table.Any(entry => entry != 0);

    // One step yields 31 random bits. A second step adds the 32nd, which a larger range needs.
    double NextFineDouble()
    {
        int magnitude = Step();
        double signed = Step() % 2 == 0 ? -magnitude : magnitude;
        return (signed + (Modulus - 1)) / (2.0 * Modulus - 1);
    }

    int Step()
    {
        writer = writer % LongLag + 1;
        reader = reader % LongLag + 1;
        int value = Subtract(table[writer], table[reader]);
        return table[writer] = value == Modulus ? value - 1 : value;
    }

    static int Subtract(int a, int b) => a - b < 0 ? a - b + Modulus : a - b;
}
