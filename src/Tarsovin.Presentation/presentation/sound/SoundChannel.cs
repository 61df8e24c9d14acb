namespace vantor.engine;

/// <summary>
/// One level of the mixer. A level that is set while the channel is muted takes effect when it is unmuted.
/// </summary>
public class SoundChannel(string name, MixerGroup? group)
{
    const float QuietestGain = 0.0001f;

    public readonly MixerGroup? group = group;

    /// <summary>The mixer's name for the level.</summary>
    public string name { get; set; } = name;

    /// <summary>In decibels, from -80 to 0.</summary>
    public float level
    {
        get;
        set
        {
            field = Maths.Clamp(value, MixerGroup.Silence, 0);
            Apply();
        }
    }

    public bool isMuted
    {
        get;
        set
        {
            field = value;
            Apply();
        }
    }

    /// <summary>The level as a linear gain.</summary>
    public float volume
    {
        get => MathF.Pow(10, level / 20);
        set => level = 20 * MathF.Log10(Maths.Clamp(value, QuietestGain, 1));
    }

    public void SetLevel(float dB) => level = dB;

    public void Mute() => isMuted = true;

    public void UnMute() => isMuted = false;

    public void LinkAudioSource(SoundSource source) => source.Output = group;

    void Apply() => group?.Mixer.SetLevel(name, isMuted ? MixerGroup.Silence : level);
}
