using System.Collections;

namespace vantor.engine;

public partial class SoundController
{
    public readonly SoundSource bgm = new() { Loop = true, Volume = 0 };

    Routine? fade;

    /// <summary>The requested music. It may not be playing yet, if the previous music is still fading out.</summary>
    public SoundClip? targetMusic { get; private set; }

    /// <summary>
    /// Fades the music to another volume. This replaces the previous fade, except the one that ends the old music.
    /// </summary>
    /// <param name="time">How long a fade from 0 to 1 takes, in seconds.</param>
    /// <param name="dir">
    /// 1 to increase the volume, -1 to decrease it. Does nothing if the volume is already beyond the target.
    /// </param>
    public static void FadeBGM(float targetVol, float time, int dir)
    {
        sharedInstance.fade?.Stop();
        sharedInstance.fade = sharedInstance.StartRoutine(sharedInstance.FadeVolume(targetVol, time, dir));
    }

    /// <summary>
    /// Sets the volume of the music to 0 immediately, and cancels all fades, including one to other music.
    /// </summary>
    public static void SilenceBGM()
    {
        sharedInstance.StopAllRoutines();
        FadeBGM(0, 0, -1);
    }

    /// <summary>
    /// Fades out the current music, and then fades in the new one. If it is the same, it starts again.
    /// </summary>
    public void PlayMusic(SoundClip? clip, float fadeTime)
    {
        if (clip == null)
            return;
        targetMusic = clip;
        StopAllRoutines();
        StartRoutine(SwitchMusic(clip, fadeTime));
    }

    public void StopMusic() => bgm.Stop();

    IEnumerator SwitchMusic(SoundClip target, float fadeTime)
    {
        if (bgm.Clip != null && bgm.Clip.Name != target.Name)
            yield return FadeVolume(0, fadeTime, -1);
        bgm.Clip = target;
        bgm.Play();
        while (bgm.IsBuffering)
            yield return null;
        FadeBGM(1, fadeTime, 1);
    }

    IEnumerator FadeVolume(float target, float time, int dir)
    {
        target = Maths.Clamp01(target);
        if (dir is not (1 or -1))
        {
            Log.Warning("Attempted to call IFadeVol with dir {0}, please ensure dir is only 1 or -1", dir);
            dir = dir < 0 ? -1 : 1;
        }

        while (dir > 0 ? bgm.Volume < target : bgm.Volume > target)
        {
            bgm.Volume = time == 0 ? target : bgm.Volume + Time.Delta / time * dir;
            yield return null;
        }
    }
}
