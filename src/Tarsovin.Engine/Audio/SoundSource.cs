namespace Tarsovin.Engine;

/// <summary>
/// Plays one clip at a time. Whether it is playing follows the host's clock and not the device, so a game runs the
/// same with speakers or without.
/// </summary>
public sealed class SoundSource : Component
{
    Voice? voice;
    double endsAt;

    public SoundClip? Clip { get; set; }
    public MixerGroup? Output { get; set; }
    public bool Loop { get; set; }

    public float Volume
    {
        get;
        set => field = Maths.Clamp01(value);
    } = 1;

    public bool IsPlaying => voice != null && (Loop || Time.Real < endsAt);

    /// <summary>Whether it has been started but is still silent, because its first samples are not ready.</summary>
    public bool IsBuffering => AudioOutput.Connected && voice is { HasBegun: false };

    internal float Gain => Volume * (Output?.Gain ?? 1);

    /// <summary>Starts the clip from its beginning.</summary>
    public void Play()
    {
        Stop();
        if (Clip == null)
            return;
        voice = new Voice(this, Clip);
        endsAt = Time.Real + Clip.Length;
        AudioOutput.Add(voice);
    }

    public void Stop()
    {
        voice?.FadeOut();
        voice = null;
    }

    protected internal override void WhenDisabled() => Stop();
}
