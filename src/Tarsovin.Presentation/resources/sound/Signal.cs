namespace vantor.engine;

/// <summary>Basic operations on mono samples. Times are in seconds.</summary>
public static class Signal
{
    public static int Frames(float seconds) => (int)Math.Round((double)seconds * SoundClip.SampleRate);

    public static float[] Silence(float seconds) => new float[Frames(seconds)];

    public static float Peak(float[] samples) => MathF.Max(samples.Max(), -samples.Min());

    public static void Amplify(float[] samples, float gain)
    {
        for (int i = 0; i < samples.Length; i++)
            samples[i] *= gain;
    }

    /// <summary>Mixes a sound into the samples. What extends beyond the end is added at the start.</summary>
    public static void Add(float[] samples, float[] sound, float at, float gain)
    {
        int first = Frames(at);
        for (int i = 0; i < sound.Length; i++)
            samples[(first + i) % samples.Length] += sound[i] * gain;
    }

    /// <summary>Fades the sound in and out.</summary>
    public static void Fade(float[] samples, float fadeIn, float fadeOut)
    {
        static float Ease(int frame, int frames) => 0.5f - 0.5f * MathF.Cos(MathF.PI * frame / frames);
        for (int i = 0, frames = Frames(fadeIn); i < Math.Min(frames, samples.Length); i++)
            samples[i] *= Ease(i, frames);
        for (int i = 0, frames = Frames(fadeOut); i < Math.Min(frames, samples.Length); i++)
            samples[^(i + 1)] *= Ease(i, frames);
    }

    /// <summary>Removes inaudible low frequencies, which would limit the volume.</summary>
    public static void RemoveRumble(float[] samples)
    {
        const float Follow = MathF.Tau * 35 / SoundClip.SampleRate;
        float rumble = 0;
        for (int i = 0; i < samples.Length; i++)
            samples[i] -= rumble += Follow * (samples[i] - rumble);
    }
}
