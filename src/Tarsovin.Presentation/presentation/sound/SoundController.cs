namespace vantor.engine;

/// <summary>
/// Plays all sounds. It has a channel for each mixer group, five sources for short sounds, and one source for music.
/// </summary>
public partial class SoundController : Component
{
    const int PoolSize = 5;

    // If a sound is started again within this time, it is not played twice.
    const float MinRepeatSeconds = 0.05f;

    public readonly Mixer? mixer = FoundationServices.sharedInstance.GetAudioMixer();

    // Controlled by the player's volume sliders.
    public readonly SoundChannel GlobalMasterChannel;
    public readonly SoundChannel GlobalSFXChannel;
    public readonly SoundChannel GlobalBGMChannel;

    // Muted by the player's switches. The game also lowers or mutes SFXChannel for a time.
    public readonly SoundChannel MasterChannel;
    public readonly SoundChannel SFXChannel;
    public readonly SoundChannel UIChannel;
    public readonly SoundChannel BGMChannel;

    public readonly SoundSource[] pool = [.. Enumerable.Range(0, PoolSize).Select(_ => new SoundSource())];

    readonly float[] startedAt = new float[PoolSize];
    readonly Dictionary<string, SoundClip?> sfxCache = [];
    int poolHead;
    SoundClip? click;
    SoundClip? clack;
    bool defaultClickIsDue;
    int lastInterfaceSoundFrame = -1;

    public SoundController()
    {
        GlobalMasterChannel = Channel("Master", "GlobalMasterVol");
        GlobalSFXChannel = Channel("Global SFX", "GlobalSFXVol");
        GlobalBGMChannel = Channel("Global BGM", "GlobalBGMVol");
        MasterChannel = Channel("Dynamic Master", "MasterVol");
        SFXChannel = Channel("SFX", "SFXVol", level: -6);
        UIChannel = Channel("UI", "UIVol");
        BGMChannel = Channel("BGM", "BGMVol");
    }

    /// <summary>
    /// Raised for each short sound except an immediate repeat, with the source that plays it, or with null if the sound
    /// was skipped because all sources were busy.
    /// </summary>
    public event Action<SoundClip, SoundSource?>? Fired;

    public enum Group
    {
        sfx,
        ui,
    }

    /// <summary>Created when first used. It continues to exist when another scene is loaded.</summary>
    public static SoundController sharedInstance =>
        field.Exists() ? field : field = Scenes.Find<SoundController>() ?? Scenes.KeepAlive(new SoundController());

    /// <summary>
    /// Plays a sound and returns its source. Returns null if there is no such sound, or if it is skipped because all
    /// five sources are busy.
    /// </summary>
    public static SoundSource? Play(string id, Group group = Group.sfx, float vol = 1) =>
        sharedInstance.Fire(sharedInstance.Load(id), group, vol);

    public static SoundSource? Play(SoundClip? clip, Group group = Group.sfx, float vol = 1) =>
        clip == null ? null : sharedInstance.Fire(clip, group, vol);

    /// <summary>Plays the sound for opening something or going forward.</summary>
    public static void Click() => sharedInstance.FireInterfaceSound(sharedInstance.click);

    /// <summary>Plays the sound for closing something or going back.</summary>
    public static void Clack() => sharedInstance.FireInterfaceSound(sharedInstance.clack);

    /// <summary>
    /// Plays the click sound at the end of the frame, unless the control's handler has played a click or a clack
    /// itself.
    /// </summary>
    public static void ClickByDefault() => sharedInstance.defaultClickIsDue = true;

    public static MixerGroup? FindMixerGroup(IEnumerable<MixerGroup> all, string groupName) =>
        all.FirstOrDefault(group => group.Name == groupName);

    public SoundClip? Load(string resourcepath, bool cache = true)
    {
        if (sfxCache.GetValueOrDefault(resourcepath) is { } cached)
            return cached;
        try
        {
            var clip = Resources.Load<SoundClip>(resourcepath);
            if (cache)
                sfxCache[resourcepath] = clip;
            return clip;
        }
        catch (Exception e)
        {
            Log.Error("failed to load AudioClip {0}, because: {1}", resourcepath, e.Message);
            return null;
        }
    }

    public void ApplySettings(AudioSettings settings)
    {
        GlobalMasterChannel.volume = settings.MasterVolume;
        GlobalSFXChannel.volume = settings.SFXVolume;
        GlobalBGMChannel.volume = settings.MusicVolume;
        MasterChannel.isMuted = !settings.MasterVol;
        SFXChannel.isMuted = !settings.SFXVol;
        BGMChannel.isMuted = !settings.MusicVol;
        UIChannel.isMuted = !settings.UIVol;
    }

    public void StopAllClips() => pool.ForEach(source => source.Stop());

    public void StopAllAudio()
    {
        StopAllClips();
        StopMusic();
    }

    protected override void WhenCreated()
    {
        foreach (var source in pool)
            SFXChannel.LinkAudioSource(Node.Attach(source));
        BGMChannel.LinkAudioSource(Node.Attach(bgm));

        var services = FoundationServices.sharedInstance;
        click = Load(services.GetClickSound());
        clack = Load(services.GetClackSound());
        ApplySettings(services.GetAudioSettings());
    }

    protected override void LateFrame()
    {
        if (defaultClickIsDue && lastInterfaceSoundFrame != Time.FrameCount)
            Click();
        defaultClickIsDue = false;
    }

    SoundChannel Channel(string groupName, string parameter, float level = 0) =>
        new(parameter, FindMixerGroup(mixer?.Groups ?? [], groupName)) { level = level };

    void FireInterfaceSound(SoundClip? clip)
    {
        lastInterfaceSoundFrame = Time.FrameCount;
        Fire(clip, Group.ui, 1);
    }

    SoundSource? Fire(SoundClip? clip, Group group, float vol)
    {
        if (clip == null)
        {
            Log.Error("Unable to play AudioClip, clip is null");
            return null;
        }

        if (JustStarted(clip) is { } twin)
        {
            twin.Volume = MathF.Max(twin.Volume, vol);
            return twin;
        }
        if (IndexOfIdleSource() is var index && index >= 0)
            return Start(index, clip, group, vol);

        Fired?.Invoke(clip, null);
        return null;
    }

    SoundSource? JustStarted(SoundClip clip) =>
        pool.Where(
                (source, i) => source.IsPlaying && source.Clip == clip && Time.Real - startedAt[i] < MinRepeatSeconds
            )
            .FirstOrDefault();

    int IndexOfIdleSource() =>
        pool[poolHead].IsPlaying ? Array.FindLastIndex(pool, source => !source.IsPlaying) : poolHead;

    SoundSource Start(int index, SoundClip clip, Group group, float vol)
    {
        var source = pool[index];
        (group == Group.ui ? UIChannel : SFXChannel).LinkAudioSource(source);
        source.Clip = clip;
        source.Volume = vol;
        source.Play();
        startedAt[index] = Time.Real;
        poolHead = (index + 1) % PoolSize;
        Fired?.Invoke(clip, source);
        return source;
    }
}
