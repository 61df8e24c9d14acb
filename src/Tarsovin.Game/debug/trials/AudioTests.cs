/*
 * Holds sound trials that buttons start one by one; most are static and name their clips through
 * the constants or the clips array. The repeat trial needs an instance because it schedules its
 * second sound with After. Once started, the component keeps itself alive across scenes.
 */
namespace vantor.game;

/// <summary>Tests sound handles, the pool of audio sources and the cache of clips.</summary>
public class AudioTests : Component
{
    const string Laughter = "audio/laughter";
    const string Whistle = "audio/whistle";

    static readonly string[] clips = ["audio/crowd", Laughter, Whistle, "audio/crow", "audio/bell", "audio/sigh"];

    public static void TestSoundWrapper()
    {
        var laughter = new Sound(Laughter);
        laughter.Play();
        laughter.Play();

        var whistle = new Sound(Whistle) { mute = true };
        whistle.Play();
        whistle.mute = false;
        whistle.Play();
        for (int i = 0; i < 100; i++)
            whistle.PlayAndForget();
    }

    public static void TestMultipleSFX()
    {
        SoundController.sharedInstance.SFXChannel.SetLevel(-10);
        // Fifteen draws from six clips must repeat at least one, so the same clip is also
        // requested more than once.
        for (int i = 0; i < 15; i++)
            SoundController.Play(clips[Rand.Int(0, clips.Length)]);
    }

    public static void TestPresistent()
    {
        SoundController.sharedInstance.SFXChannel.SetLevel(-10);
        foreach (var clip in clips)
            SoundController.sharedInstance.Load(clip);
        // The sounds must stay cached when the scene changes.
        App.StartGame(new LaunchData(Launcher.FloodPlains));
    }

    public void TestRepeatSFX()
    {
        // If no sound or clip comes back, nothing is scheduled. Otherwise the delay equals the
        // clip's length, so the second play follows the first.
        if (SoundController.Play(Laughter)?.Clip is { } clip)
            After(clip.Length, () => SoundController.Play(clip));
    }

    protected override void WhenStarted() => Scenes.KeepAlive(this);
}
