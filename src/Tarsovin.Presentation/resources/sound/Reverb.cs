namespace vantor.engine;

/// <summary>
/// A reverberation effect. It consists of eight delay lines of different lengths, which feed each other.
/// </summary>
/// <param name="decaySeconds">How long it takes for a sound to fade by 60 dB, in seconds.</param>
/// <param name="size">A factor for the lengths of the delay lines. Use a different one for each stereo channel.</param>
sealed class Reverb(float decaySeconds, float size = 1)
{
    const float Brightness = 0.45f;

    // Prevents denormal numbers, which are slow to compute with.
    const float Offset = 1e-15f;

    static readonly int[] Lengths = [743, 941, 1163, 1429, 1693, 1999, 2347, 2741];

    readonly float[][] delayLines = [.. Lengths.Select(length => new float[(int)(length * size)])];
    readonly float[] feedback =
    [
        .. Lengths.Select(n => MathF.Pow(0.001f, n * size / SoundClip.SampleRate / decaySeconds)),
    ];
    readonly float[] filtered = new float[Lengths.Length];
    readonly int[] positions = new int[Lengths.Length];

    /// <summary>Adds the reverberation to the samples. It continues in the next call.</summary>
    public void AddTo(Span<float> samples, float level)
    {
        foreach (ref float sample in samples)
            sample += level * Process(sample);
    }

    float Process(float sample)
    {
        float sum = 0;
        float result = 0;
        for (int e = 0; e < delayLines.Length; e++)
        {
            filtered[e] += Brightness * (delayLines[e][positions[e]] * feedback[e] - filtered[e]);
            sum += filtered[e];
            result += e % 2 == 0 ? filtered[e] : -filtered[e];
        }
        for (int e = 0; e < delayLines.Length; e++)
        {
            delayLines[e][positions[e]] =
                sample + Offset + filtered[(e + 3) % filtered.Length] - sum * 2 / filtered.Length;
            positions[e] = positions[e] + 1 == delayLines[e].Length ? 0 : positions[e] + 1;
        }
        return result * 0.35f;
    }
}
