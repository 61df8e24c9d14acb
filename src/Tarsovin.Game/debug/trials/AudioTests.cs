namespace vantor.game;

/// <summary>For a trial scene: exercises sound handles, the pool of sources and the clip cache.</summary>
public class AudioTests : Component
{
    static readonly string[] clips = ["crowd", "laughter", "whistle", "crow", "bell", "sigh"];

    public static void TestSoundWrapper()
    {
        var laughter = new Sound("laughter");
        laughter.Play();
        laughter.Play();

        var whistle = new Sound("whistle") { mute = true };
        whistle.Play();
        whistle.mute = false;
        whistle.Play();
        for (int i = 0; i < 100; i++)
            whistle.PlayAndForget();
    }

    public static void TestMultipleSFX()
    {
        SoundController.sharedInstance.SFXChannel.SetLevel(-10);
        for (int i = 0; i < 15; i++)
            SoundController.Play(clips[Rand.Int(0, clips.Length)]);
    }

    public static void TestPresistent()
    {
        SoundController.sharedInstance.SFXChannel.SetLevel(-10);
        foreach (var clip in clips)
            SoundController.sharedInstance.Load(clip);
        Scenes.Load(FrontEnd.HudScene);
    }

    public void TestRepeatSFX()
    {
        if (SoundController.Play("laughter")?.Clip is { } clip)
            After(clip.Length, () => SoundController.Play(clip));
    }

    protected override void WhenStarted() => Scenes.KeepAlive(this);
}
