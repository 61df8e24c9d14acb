namespace vantor.engine;

/// <summary>A soft, dark room: eight echoes of unrelated lengths that feed one another.</summary>
/// <param name="ring">The seconds in which a sound falls by 60 dB.</param>
/// <param name="size">Stretches the echoes. Two sizes make a left and a right ear.</param>
sealed class Reverb(float ring, float size = 1)
{
    const float Brightness = 0.45f;

    // Keeps the dying echoes out of the denormal numbers, which are slow.
    const float Floor = 1e-15f;

    static readonly int[] Lengths = [743, 941, 1163, 1429, 1693, 1999, 2347, 2741];

    readonly float[][] echoes = [.. Lengths.Select(length => new float[(int)(length * size)])];
    readonly float[] kept = [.. Lengths.Select(n => MathF.Pow(0.001f, n * size / SoundClip.SampleRate / ring))];
    readonly float[] heard = new float[Lengths.Length];
    readonly int[] at = new int[Lengths.Length];

    /// <summary>Adds the room's answer, which goes on from one call to the next.</summary>
    public void AddTo(Span<float> samples, float wetness)
    {
        foreach (ref float sample in samples)
            sample += wetness * Answer(sample);
    }

    float Answer(float sample)
    {
        float sum = 0;
        float answer = 0;
        for (int e = 0; e < echoes.Length; e++)
        {
            heard[e] += Brightness * (echoes[e][at[e]] * kept[e] - heard[e]);
            sum += heard[e];
            answer += e % 2 == 0 ? heard[e] : -heard[e];
        }
        for (int e = 0; e < echoes.Length; e++)
        {
            echoes[e][at[e]] = sample + Floor + heard[(e + 3) % heard.Length] - sum * 2 / heard.Length;
            at[e] = at[e] + 1 == echoes[e].Length ? 0 : at[e] + 1;
        }
        return answer * 0.35f;
    }
}
