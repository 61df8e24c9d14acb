namespace Tarsovin.Tools;

/// <summary>
/// A sound's features, for comparison: its timbre over time, its notes, and the rhythm of its onsets.
/// </summary>
sealed class SoundFingerprint
{
    // The exponent from a level to its perceived loudness: ten times the power seems about twice as loud.
    const float LoudnessExponent = 0.6f;
    const float MinNoteHertz = 73.4f;
    const int SemitonesAround = 3;

    readonly float[][] features;

    public SoundFingerprint(SoundClip clip)
    {
        var timbre = LevelsAsHeard(new Spectrogram(clip));
        var semitones = LevelsAsHeard(new Spectrogram(clip, bandsPerOctave: 12, bands: 60, MinNoteHertz));
        features = [Blurred(timbre), Blurred([.. semitones.Select(Notes)]), Blurred(Onsets(timbre))];
    }

    /// <summary>
    /// 0 for the same sound at any volume, 1 for sounds with nothing in common. One great difference counts for more
    /// than several small ones.
    /// </summary>
    public float DistanceTo(SoundFingerprint other) =>
        MathF.Sqrt(
            features.Zip(other.features, (mine, theirs) => MathF.Pow(1 - Similarity(mine, theirs), 2)).Average()
        );

    static float Similarity(float[] mine, float[] theirs)
    {
        static float Overlap(float[] a, float[] b) => a.Zip(b, (x, y) => x * y).Sum();
        return Overlap(mine, theirs) / MathF.Sqrt(Overlap(mine, mine) * Overlap(theirs, theirs));
    }

    static float[][] LevelsAsHeard(Spectrogram sound) =>
        [.. sound.Rows.Select(row => row.Select(level => MathF.Pow(level, LoudnessExponent)).ToArray())];

    // How far each semitone exceeds those around it. The last value is the sound's average level, for noises without a
    // pitch.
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

    static float[][] Onsets(float[][] timbre)
    {
        var loudness = timbre.Select(row => row.Sum()).ToList();
        return [.. loudness.Prepend(0).Zip(loudness, (before, now) => new[] { MathF.Max(0, now - before) })];
    }

    // Blurs over time, so that a difference of a fiftieth of a second matters little.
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
