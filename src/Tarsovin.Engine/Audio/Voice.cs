namespace Tarsovin.Engine;

/// <summary>One playing of a clip, as the device's thread sees it.</summary>
sealed class Voice(SoundSource source, SoundClip clip)
{
    // Gains glide over some five milliseconds, or every slider step and every stop would click.
    const float GainStep = 1f / 220;

    readonly Func<short[]?> nextPart = clip.Open();
    volatile bool released;
    volatile bool hasBegun;
    short[] part = [];
    float gain = source.Gain * clip.Gain;
    int at;

    /// <summary>False while the start is still being made.</summary>
    public bool HasBegun => hasBegun;

    public void Release() => released = true;

    /// <summary>Adds its next frames to the stereo buffer; false once it has no more to give.</summary>
    public bool AddTo(Span<float> stereo)
    {
        float wanted = released ? 0 : source.Gain * clip.Gain;
        for (int i = 0; i + 1 < stereo.Length; i += 2)
        {
            if (at == part.Length && !TurnThePage())
                return !released && (!hasBegun || source.Loop);
            gain = Maths.MoveTowards(gain, wanted, GainStep);
            stereo[i] += part[at] * gain / short.MaxValue;
            stereo[i + 1] += part[at + clip.Channels - 1] * gain / short.MaxValue;
            at += clip.Channels;
        }
        return !released || gain > 0;
    }

    bool TurnThePage()
    {
        if ((hasBegun && !source.Loop) || nextPart() is not { } next)
            return false;
        (part, at, hasBegun) = (next, 0, true);
        return part.Length > 0;
    }
}
