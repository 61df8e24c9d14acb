/*
 * Compares the sound paths written in the code with the sound library, then measures each clip.
 * Faults gathers the missing names, hands each clip to FaultsOf, and last compares the clips with
 * one another, music and effects apart. FaultsOf renders a clip once and passes the same samples
 * to the level check and then to either the loop check or the end check. Results are lazy
 * sequences of messages, and an empty one means that nothing was found.
 */
namespace Tarsovin.Tools;

/// <summary>
/// Checks that every sound that code names exists, and that every clip is clean, equally loud and unlike the others.
/// </summary>
public sealed class SoundCheck : ICheck
{
    const float MaxSilentSample = 0.002f;
    const float MinMusicSeconds = 150;
    const float MaxEffectSeconds = 5;

    // How far a sound's loudness may be from its target, in decibels. Ticks, which are very short, may differ more,
    // because they seem quieter than they measure, and are played far more often.
    const float LoudnessSpread = 2;
    const float TickSpread = 10;
    const float TickSeconds = 0.4f;
    /// <summary>
    /// Negative because a step down in level counts below zero: a step of -3 is reported as 3.0 dB
    /// quieter, while a louder start passes.
    /// </summary>
    const float MinSeamStepDecibels = -2;

    public IEnumerable<string> Faults()
    {
        var clips = SoundLibrary.All.ToList();
        // Strings that end in a slash are skipped, as they name no single clip. Each baked map
        // adds the path of its music, so a map without music is reported too.
        var named = GameSource
            .All.Strings()
            .Select(text => text.Name)
            .Where(text => text.StartsWith("audio/") && !text.EndsWith('/'))
            .Concat(BakedMap.Names.Select(map => SoundLibrary.MusicFolder + map));
        // FaultsOf runs on several threads at once, so what it calls must not change shared state.
        // AsOrdered still keeps the messages in the order of the library.
        return named
            .Distinct()
            .Where(path => !Resources.Has<SoundClip>(path))
            .Select(path => $"{path}: there is no such sound")
            .Concat(clips.AsParallel().AsOrdered().SelectMany(FaultsOf))
            .Concat(SimilarSounds([.. clips.Where(SoundMeasures.IsMusic)]))
            .Concat(SimilarSounds([.. clips.Where(clip => !SoundMeasures.IsMusic(clip))]));
    }

    public static IEnumerable<string> FaultsOf(SoundClip clip)
    {
        var rendered = SoundMeasures.Render(clip);
        return LevelFaults(clip, rendered)
            .Concat(SoundMeasures.IsMusic(clip) ? LoopFaults(clip, rendered) : EndFaults(clip, rendered))
            .Select(fault => $"{clip}: {fault}");
    }

    /// <summary>Finds sounds that are easily confused.</summary>
    public static IEnumerable<string> SimilarSounds(SoundClip[] clips) =>
        from pair in SoundMeasures.Nearest(clips)
        where pair.Value.Distance < SoundMeasures.MinDistance
        select $"{pair.Key}: sounds too like {pair.Value.Clip} ({pair.Value.Distance:F2} of the median distance)";

    static IEnumerable<string> LevelFaults(SoundClip clip, float[] rendered)
    {
        // Asks whether all samples are in range, instead of whether one is out of it, so that NaN
        // is reported too: each comparison with NaN is false. The loudness test below is negated
        // for the same reason.
        if (!rendered.All(sample => MathF.Abs(sample) < 1))
            yield return "clips";

        float wanted = SoundMeasures.IsMusic(clip) ? Loudness.MusicTarget : Loudness.EffectsTarget;
        float loudness = SoundMeasures.LoudnessOf(clip, rendered);
        if (!(MathF.Abs(loudness - wanted) <= (clip.Length < TickSeconds ? TickSpread : LoudnessSpread)))
            yield return $"its loudness is {loudness:F1} LUFS, not about {wanted}";
    }

    static IEnumerable<string> EndFaults(SoundClip clip, float[] rendered)
    {
        if (MathF.Abs(rendered[0]) > MaxSilentSample)
            yield return "starts with a click";
        // Takes the peak of the last millisecond, because a loud wave may happen to cross zero at
        // the very last sample.
        if (Signal.Peak(rendered[^Signal.Frames(0.001f)..]) > MaxSilentSample)
            yield return "ends in a click";
        if (clip.Length > MaxEffectSeconds)
            yield return $"is longer than {MaxEffectSeconds} seconds, and keeps other sounds from playing";
    }

    static IEnumerable<string> LoopFaults(SoundClip clip, float[] rendered)
    {
        if (clip.Length < MinMusicSeconds)
            yield return $"repeats within {MinMusicSeconds} seconds";
        if (SoundMeasures.LevelStepAtSeam(clip, rendered) is var step && step < MinSeamStepDecibels)
            yield return $"starts again {-step:F1} dB quieter than it ends";
    }
}
