namespace Tarsovin.Tools;

/// <summary>
/// Every sound that code names has a clip of its own, and every clip is clean, level and unlike the others.
/// </summary>
public sealed class SoundCheck : ICheck
{
    const float Silence = 0.002f;
    const float ShortestMusic = 60;
    const float LongestEffect = 5;

    // In decibels. A tick is over before the ear has added it up, and is heard far more often than the rest.
    const float LoudnessSpread = 4;
    const float TickSpread = 10;
    const float TickSeconds = 0.15f;

    const float MostAlike = 0.9f;
    const float MostAlikeMusic = 0.95f;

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
            .Concat(Lookalikes([.. clips.Where(IsMusic)], MostAlikeMusic))
            .Concat(Lookalikes([.. clips.Where(clip => !IsMusic(clip))], MostAlike));
    }

    public static IEnumerable<string> FaultsOf(SoundClip clip) =>
        LevelFaults(clip).Concat(IsMusic(clip) ? LoopFaults(clip) : EndFaults(clip)).Select(it => $"{clip}: {it}");

    /// <summary>Pairs whose sound lies at much the same pitches at much the same times.</summary>
    public static IEnumerable<string> Lookalikes(SoundClip[] clips, float mostAlike)
    {
        var prints = clips.AsParallel().AsOrdered().Select(clip => new Spectrogram(clip)).ToArray();
        for (int a = 0; a < clips.Length; a++)
        for (int b = 0; b < a; b++)
            if (prints[a].LikenessTo(prints[b]) is var likeness && likeness > mostAlike)
                yield return $"{clips[a]}: sounds too like {clips[b]} ({likeness:F2})";
    }

    static bool IsMusic(SoundClip clip) => clip.Name.StartsWith(SoundLibrary.MusicFolder);

    static IEnumerable<string> LevelFaults(SoundClip clip)
    {
        if (!clip.Samples.All(sample => MathF.Abs(sample) < 1))
            yield return "clips";

        float wanted = IsMusic(clip) ? Loudness.OfMusic : Loudness.OfEffects;
        float loudness = Loudness.Of(clip.Samples, clip.Channels);
        if (!(MathF.Abs(loudness - wanted) <= (clip.Length < TickSeconds ? TickSpread : LoudnessSpread)))
            yield return $"its loudness is {loudness:F1} dB, not about {wanted}";
    }

    static IEnumerable<string> EndFaults(SoundClip clip)
    {
        if (MathF.Abs(clip.Samples[0]) > Silence)
            yield return "starts with a click";
        if (Signal.Peak(clip.Samples[^Signal.Frames(0.001f)..]) > Silence)
            yield return "ends in a click";
        if (clip.Length > LongestEffect)
            yield return $"is longer than {LongestEffect} seconds, and keeps other sounds from playing";
    }

    // A click is a sharp bend in the wave. The bend across the seam may be no sharper than those just before it.
    static IEnumerable<string> LoopFaults(SoundClip clip)
    {
        if (clip.Length < ShortestMusic)
            yield return $"repeats within {ShortestMusic} seconds";

        var samples = clip.Samples;
        float At(int index) => samples[(index + samples.Length) % samples.Length];
        float Bend(int index) => MathF.Abs(At(index - clip.Channels) - 2 * At(index) + At(index + clip.Channels));
        int leadIn = Signal.Frames(0.05f) * clip.Channels;
        float usual = Enumerable.Range(-leadIn - clip.Channels, leadIn).Max(Bend);
        if (Enumerable.Range(-clip.Channels, 2 * clip.Channels).Max(Bend) > 2 * usual)
            yield return "has a seam where it loops";
    }
}
