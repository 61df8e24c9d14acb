namespace Tarsovin.Engine;

/// <summary>One playing of a clip, as the device's thread sees it.</summary>
sealed class Voice(SoundSource source, SoundClip clip)
{
    // Gains glide over some five milliseconds, or every slider step and every stop would click.
    const float GainStep = 1f / 220;

    volatile bool released;
    float gain = source.Gain;
    int frame;

    public void Release() => released = true;

    /// <summary>Adds its next frames to the stereo buffer; false once it has no more to give.</summary>
    public bool AddTo(Span<float> stereo)
    {
        if (clip.ReadySamples is not { } samples)
            return !released;

        int frames = samples.Length / clip.Channels;
        float wanted = released ? 0 : source.Gain;
        for (int i = 0; i + 1 < stereo.Length; i += 2)
        {
            if (frame >= frames)
            {
                if (!source.Loop || frames == 0)
                    return false;
                frame = 0;
            }
            gain = Maths.MoveTowards(gain, wanted, GainStep);
            int at = frame++ * clip.Channels;
            stereo[i] += samples[at] * gain;
            stereo[i + 1] += samples[at + clip.Channels - 1] * gain;
        }
        return !released || gain > 0;
    }
}
