namespace Tarsovin.Tools;

/// <summary>
/// What an ear tells two sounds apart by: their colour as it changes, their notes, and the rhythm of their strokes.
/// </summary>
sealed class SoundPrint
{
    // Ten times the power is heard as about twice as loud.
    const float Hearing = 0.6f;
    const float LowestNote = 73.4f;
    const int SemitonesAround = 3;

    readonly float[][] aspects;

    public SoundPrint(SoundClip clip)
    {
        var colour = Heard(new Spectrogram(clip));
        var semitones = Heard(new Spectrogram(clip, bandsPerOctave: 12, bands: 60, LowestNote));
        aspects = [Blurred(colour), Blurred([.. semitones.Select(Notes)]), Blurred(Strokes(colour))];
    }

    /// <summary>
    /// 0 for the same sound at any volume, 1 for sounds with nothing in common. One great difference counts for more
    /// than several small ones.
    /// </summary>
    public float DistanceTo(SoundPrint other) =>
        MathF.Sqrt(aspects.Zip(other.aspects, (mine, theirs) => MathF.Pow(1 - Likeness(mine, theirs), 2)).Average());

    static float Likeness(float[] mine, float[] theirs)
    {
        static float Overlap(float[] a, float[] b) => a.Zip(b, (x, y) => x * y).Sum();
        return Overlap(mine, theirs) / MathF.Sqrt(Overlap(mine, mine) * Overlap(theirs, theirs));
    }

    static float[][] Heard(Spectrogram sound) =>
        [.. sound.Rows.Select(row => row.Select(level => MathF.Pow(level, Hearing)).ToArray())];

    // How far each semitone stands out from those around it, and last, how much of the sound has no pitch at all.
    static float[] Notes(float[] semitones)
    {
        float AverageAround(int at) =>
            semitones[Math.Max(0, at - SemitonesAround)..Math.Min(semitones.Length, at + SemitonesAround + 1)]
                .Average();
        return
        [
            .. semitones.Select((level, at) => MathF.Max(0, level - 1.2f * AverageAround(at))),
            semitones.Average() * 1.5f,
        ];
    }

    static float[][] Strokes(float[][] colour)
    {
        var loudness = colour.Select(row => row.Sum()).ToList();
        return [.. loudness.Prepend(0).Zip(loudness, (before, now) => new[] { MathF.Max(0, now - before) })];
    }

    // Nobody hears whether a note came a twentieth of a second sooner.
    static float[] Blurred(float[][] rows)
    {
        int width = rows[0].Length;
        var blurred = new float[(rows.Length + 2) * width];
        foreach (var (moment, row) in rows.Index())
            for (int i = 0; i < 3 * width; i++)
                blurred[moment * width + i] += row[i % width] * (i / width == 1 ? 1 : 0.5f);
        return blurred;
    }
}
