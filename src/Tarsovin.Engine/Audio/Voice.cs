namespace Tarsovin.Engine;

/// <summary>One playback of a clip, mixed on the audio device's thread.</summary>
sealed class Voice(SoundSource source, SoundClip clip)
{
    // Volume changes are spread over about 5 ms, because a sudden change is heard as a click.
    const float GainStep = 1f / 220;

    readonly Func<short[]?> nextPart = clip.Open();
    volatile bool isFadingOut;
    volatile bool hasBegun;
    short[] part = [];
    float gain = source.Gain * clip.Gain;
    int at;

    /// <summary>Whether the first samples were ready and have been mixed.</summary>
    public bool HasBegun => hasBegun;

    public void FadeOut() => isFadingOut = true;

    /// <summary>Adds its next samples to the stereo buffer. Returns false when it has ended.</summary>
    public bool AddTo(Span<float> stereo)
    {
        float wanted = isFadingOut ? 0 : source.Gain * clip.Gain;
        for (int i = 0; i + 1 < stereo.Length; i += 2)
        {
            // If there is no next part, it is not ready yet, or the sound has ended.
            if (at == part.Length && !FetchNextPart())
                return !isFadingOut && (!hasBegun || source.Loop);
            gain = Maths.MoveTowards(gain, wanted, GainStep);
            stereo[i] += part[at] * gain / short.MaxValue;
            stereo[i + 1] += part[at + clip.Channels - 1] * gain / short.MaxValue;
            at += clip.Channels;
        }
        return !isFadingOut || gain > 0;
    }

    // A sound that does not loop has only one part.
    bool FetchNextPart()
    {
        if ((hasBegun && !source.Loop) || nextPart() is not { } next)
            return false;
        (part, at, hasBegun) = (next, 0, true);
        return part.Length > 0;
    }
}
