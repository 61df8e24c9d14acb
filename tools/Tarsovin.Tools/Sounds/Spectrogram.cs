namespace Tarsovin.Tools;

/// <summary>
/// The level of each frequency band in the first seconds of a clip: a row for each moment, from low to high.
/// </summary>
sealed class Spectrogram
{
    const float SecondsPerRow = 0.02f;
    const float MaxSeconds = 15;

    public Spectrogram(SoundClip clip, int bandsPerOctave = 3, int bands = 24, float lowestHertz = 50)
    {
        var samples = clip.Render(MaxSeconds);
        int frames = samples.Length / clip.Channels;
        int perMoment = Signal.Frames(SecondsPerRow);
        Rows = [.. Enumerable.Range(0, (frames + perMoment - 1) / perMoment).Select(_ => new float[bands])];
        for (int band = 0; band < bands; band++)
        {
            var filter = new BandFilter();
            float hertz = lowestHertz * MathF.Pow(2, (float)band / bandsPerOctave);
            for (int frame = 0; frame < frames; frame++)
            {
                float passed = filter.Pass(samples[frame * clip.Channels], hertz, q: 2.5f * bandsPerOctave);
                Rows[frame / perMoment][band] += passed * passed / perMoment;
            }
            foreach (var row in Rows)
                row[band] = MathF.Sqrt(row[band]);
        }
    }

    public float[][] Rows { get; }
}
