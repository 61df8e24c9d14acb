namespace vantor.engine;

/// <summary>A sound that can be stopped, and is not started again while it is playing.</summary>
public class Sound(SoundClip? clip)
{
    public SoundSource? source;
    public SoundClip? clip = clip;
    public bool mute;

    public Sound(string resourcepath)
        : this(SoundController.sharedInstance.Load(resourcepath)) { }

    public float volume
    {
        get => OwnSource?.Volume ?? 0;
        set => OwnSource?.Volume = value;
    }

    // Sources are shared. After the clip has ended, its source may be playing another sound.
    SoundSource? OwnSource => source?.Clip == clip ? source : null;

    /// <summary>Returns false if the sound is muted or already playing.</summary>
    public bool Play(SoundController.Group group = SoundController.Group.sfx, float vol = 1)
    {
        if (mute || OwnSource is { IsPlaying: true })
            return false;
        source = SoundController.Play(clip, group, vol);
        return true;
    }

    /// <summary>
    /// Plays the sound even if it is muted or already playing, and does not keep its source for <see cref="Stop"/>.
    /// </summary>
    public void PlayAndForget(SoundController.Group group = SoundController.Group.sfx, float vol = 1) =>
        SoundController.Play(clip, group, vol);

    public void Stop() => OwnSource?.Stop();
}
