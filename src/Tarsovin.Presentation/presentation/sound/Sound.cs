namespace vantor.engine;

/// <summary>
/// A clip that remembers where it last played, so that it can be stopped and does not pile up on itself.
/// </summary>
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

    // Sources are pooled: once the clip has ended, its source may be playing somebody else's.
    SoundSource? OwnSource => source?.Clip == clip ? source : null;

    /// <summary>False when it is muted or still playing.</summary>
    public bool Play(SoundController.Group group = SoundController.Group.sfx, float vol = 1)
    {
        if (mute || OwnSource is { IsPlaying: true })
            return false;
        source = SoundController.Play(clip, group, vol);
        return true;
    }

    /// <summary>Plays one more copy, muted or not, which cannot be stopped.</summary>
    public void PlayAndForget(SoundController.Group group = SoundController.Group.sfx, float vol = 1) =>
        SoundController.Play(clip, group, vol);

    public void Stop() => OwnSource?.Stop();
}
