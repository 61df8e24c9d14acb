namespace vantor.engine;

/// <summary>
/// How loud a sound seems, in decibels below full scale: its loudest moment, with the bass counted less.
/// </summary>
public static class Loudness
{
    public const float OfEffects = -21;
    public const float OfMusic = -23;

    /// <summary>No sample goes beyond this, so that several sounds at once still fit.</summary>
    public const float Ceiling = 0.6f;

    // About as long as the ear adds sound up for.
    const float Moment = 0.15f;
    const float BassFollow = MathF.Tau * 150 / SoundClip.SampleRate;

    public static float Of(float[] samples, int channels)
    {
        var moment = new double[Signal.Frames(Moment) * channels];
        var bass = new float[channels];
        double energy = 0;
        double most = 0;
        for (int i = 0; i < samples.Length; i++)
        {
            float heard = samples[i] - (bass[i % channels] += BassFollow * (samples[i] - bass[i % channels]));
            energy += heard * heard - moment[i % moment.Length];
            moment[i % moment.Length] = heard * heard;
            most = Math.Max(most, energy);
        }
        return 10 * (float)Math.Log10(most / moment.Length);
    }

    /// <summary>Sets the loudness, or comes as near as the ceiling allows.</summary>
    public static void Bring(float[] samples, int channels, float decibels)
    {
        float gain = MathF.Pow(10, (decibels - Of(samples, channels)) / 20);
        Signal.Amplify(samples, MathF.Min(gain, Ceiling / Signal.Peak(samples)));
    }
}
