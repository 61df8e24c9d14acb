namespace vantor.engine;

/// <summary>
/// A continuous low note with its octaves and fifths. Each of them slowly becomes louder and quieter, at its own pace.
/// </summary>
/// <param name="side">The stereo channel, 0 or 1. The volumes change at different times in each.</param>
sealed class Drone(float hertz, int side)
{
    const float Level = 0.075f;

    // The periods have no common multiple within a reasonable time, so the sound does not repeat.
    static readonly (int Harmonic, float BreathSeconds)[] Partials =
    [
        (1, 23),
        (2, 19.1f),
        (3, 16.3f),
        (4, 13.7f),
        (6, 11.3f),
        (8, 9.1f),
    ];

    readonly Complex[] waves = [.. Partials.Select(it => (Complex)(Level / Math.Pow(it.Harmonic, 1.1)))];

    public void AddTo(Span<float> samples, long firstFrame)
    {
        for (int w = 0; w < waves.Length; w++)
        {
            var turn = Complex.FromPolarCoordinates(1, Math.Tau * hertz * Partials[w].Harmonic / SoundClip.SampleRate);
            float breath = BreathAt(w, firstFrame);
            float swell = (BreathAt(w, firstFrame + samples.Length) - breath) / samples.Length;
            for (int i = 0; i < samples.Length; i++, waves[w] *= turn, breath += swell)
                samples[i] += (float)waves[w].Imaginary * breath;
        }
    }

    float BreathAt(int wave, long frame)
    {
        var (harmonic, seconds) = Partials[wave];
        double turns = frame / (double)SoundClip.SampleRate / seconds;
        return 1 + (harmonic == 1 ? 0.15f : 0.55f) * (float)Math.Cos(Math.Tau * turns + harmonic + side);
    }
}
