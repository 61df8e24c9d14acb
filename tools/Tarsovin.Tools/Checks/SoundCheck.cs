namespace Tarsovin.Tools;

/// <summary>
/// Every sound that code names has a clip of its own, and every clip is clean, level and unlike the others.
/// </summary>
public sealed class SoundCheck : ICheck
{
    const float Silence = 0.002f;
    const float ShortestMusic = 150;
    const float LongestEffect = 5;

    // In decibels. A tick is over before the ear has added it up, and is heard far more often than the rest.
    const float LoudnessSpread = 2;
    const float TickSpread = 10;
    const float TickSeconds = 0.4f;
    const float DeepestSeam = -2;

    public IEnumerable<string> Faults()
    {
        var clips = SoundLibrary.All.ToList();
        var named = GameSource
            .All.Strings()
            .Select(text => text.Name)
            .Where(text => text.StartsWith("audio/") && !text.EndsWith('/'))
            .Concat(BakedMap.Names.Select(map => SoundLibrary.MusicFolder + map));
        return named
            .Distinct()
            .Where(path => !Resources.Has<SoundClip>(path))
            .Select(path => $"{path}: there is no such sound")
            .Concat(clips.AsParallel().AsOrdered().SelectMany(FaultsOf))
            .Concat(Lookalikes([.. clips.Where(SoundMeasures.IsMusic)]))
            .Concat(Lookalikes([.. clips.Where(clip => !SoundMeasures.IsMusic(clip))]));
    }

    public static IEnumerable<string> FaultsOf(SoundClip clip)
    {
        var heard = SoundMeasures.Hear(clip);
        return LevelFaults(clip, heard)
            .Concat(SoundMeasures.IsMusic(clip) ? LoopFaults(clip, heard) : EndFaults(clip, heard))
            .Select(fault => $"{clip}: {fault}");
    }

    /// <summary>Those that an ear would take for another.</summary>
    public static IEnumerable<string> Lookalikes(SoundClip[] clips) =>
        from pair in SoundMeasures.Nearest(clips)
        where pair.Value.Distance < SoundMeasures.Confusing
        select $"{pair.Key}: sounds too like {pair.Value.Clip} ({pair.Value.Distance:F2} of the median distance)";

    static IEnumerable<string> LevelFaults(SoundClip clip, float[] heard)
    {
        if (!heard.All(sample => MathF.Abs(sample) < 1))
            yield return "clips";

        float wanted = SoundMeasures.IsMusic(clip) ? Loudness.MusicTarget : Loudness.EffectsTarget;
        float loudness = SoundMeasures.LoudnessOf(clip, heard);
        if (!(MathF.Abs(loudness - wanted) <= (clip.Length < TickSeconds ? TickSpread : LoudnessSpread)))
            yield return $"its loudness is {loudness:F1} LUFS, not about {wanted}";
    }

    static IEnumerable<string> EndFaults(SoundClip clip, float[] heard)
    {
        if (MathF.Abs(heard[0]) > Silence)
            yield return "starts with a click";
        if (Signal.Peak(heard[^Signal.Frames(0.001f)..]) > Silence)
            yield return "ends in a click";
        if (clip.Length > LongestEffect)
            yield return $"is longer than {LongestEffect} seconds, and keeps other sounds from playing";
    }

    static IEnumerable<string> LoopFaults(SoundClip clip, float[] heard)
    {
        if (clip.Length < ShortestMusic)
            yield return $"repeats within {ShortestMusic} seconds";
        if (SoundMeasures.StepAtSeam(clip, heard) is var step && step < DeepestSeam)
            yield return $"starts again {-step:F1} dB quieter than it ends";
    }
}
