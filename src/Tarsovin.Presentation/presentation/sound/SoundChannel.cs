namespace vantor.engine;

/// <summary>The volume of a mixer group. It can also be changed while muted, and then applies after unmuting.</summary>
public class SoundChannel(string name, MixerGroup? group)
{
    const float MinGain = 0.0001f;

    public readonly MixerGroup? group = group;

    /// <summary>The name of the volume parameter in the mixer.</summary>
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

    /// <summary>The volume as a linear factor.</summary>
    public float volume
    {
        get => MathF.Pow(10, level / 20);
        set => level = 20 * MathF.Log10(Maths.Clamp(value, MinGain, 1));
    }

    public void SetLevel(float dB) => level = dB;

    public void Mute() => isMuted = true;

    public void UnMute() => isMuted = false;

    public void LinkAudioSource(SoundSource source) => source.Output = group;

    void Apply() => group?.Mixer.SetLevel(name, isMuted ? MixerGroup.Silence : level);
}
