namespace Tarsovin.Tools;

/// <summary>How strong the start of a clip is in each third of an octave, moment by moment.</summary>
sealed class Spectrogram
{
    public const int Bands = 24;
    public const float Moment = 0.04f;

    const float LowestHertz = 50;
    const float LongestSeconds = 15;

    public Spectrogram(SoundClip clip)
    {
        int frames = Math.Min(clip.Samples.Length / clip.Channels, Signal.Frames(LongestSeconds));
        int perMoment = Signal.Frames(Moment);
        var filters = Enumerable.Range(0, Bands).Select(_ => new BandFilter()).ToArray();
        Levels =
        [
            .. from moment in Enumerable.Range(0, frames).Chunk(perMoment)
            let samples = moment.Select(frame => clip.Samples[frame * clip.Channels]).ToArray()
            from band in filters.Index()
            let hertz = LowestHertz * MathF.Pow(2, band.Index / 3f)
            select MathF.Sqrt(Energy(samples, band.Item, hertz) / perMoment),
        ];
    }

    /// <summary>The bands of the first moment from low to high, then those of the second, and so on.</summary>
    public float[] Levels { get; }

    /// <summary>1 for the same sound at any volume, 0 for sounds with nothing in common.</summary>
    public float LikenessTo(Spectrogram other) => Overlap(other) / MathF.Sqrt(Overlap(this) * other.Overlap(other));

    static float Energy(float[] samples, BandFilter filter, float hertz)
    {
        float energy = 0;
        foreach (float sample in samples)
        {
            float passed = filter.Pass(sample, hertz, narrowness: 8);
            energy += passed * passed;
        }
        return energy;
    }

    float Overlap(Spectrogram other) => Levels.Zip(other.Levels, (mine, theirs) => mine * theirs).Sum();
}
