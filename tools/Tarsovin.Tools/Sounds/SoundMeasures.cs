namespace Tarsovin.Tools;

/// <summary>Measures sounds, and compares them with each other.</summary>
public static class SoundMeasures
{
    /// <summary>Sounds closer than this, as a fraction of the median distance, are easily confused.</summary>
    public const float MinDistance = 0.5f;

    const float SeamSeconds = 8;

    public static bool IsMusic(SoundClip clip) => clip.Name.StartsWith(SoundLibrary.MusicFolder);

    /// <summary>Renders a whole effect, or a loop and the start of its repetition.</summary>
    public static float[] Render(SoundClip clip) => clip.Render(SoundLibrary.MusicLeadIn + clip.Length + SeamSeconds);

    /// <summary>The loudness in LUFS, before the clip's gain.</summary>
    public static float LoudnessOf(SoundClip clip, float[] rendered) =>
        IsMusic(clip) ? Loudness.Average(rendered, clip.Channels) : Loudness.Peak(rendered, clip.Channels);

    /// <summary>How much louder the repetition of a loop starts than the loop ended, in decibels.</summary>
    public static float LevelStepAtSeam(SoundClip loop, float[] rendered)
    {
        int frames = Signal.Frames(SeamSeconds) * loop.Channels;
        return Loudness.Average(rendered.AsSpan(^frames..), loop.Channels)
            - Loudness.Average(rendered.AsSpan(^(2 * frames)..^frames), loop.Channels);
    }

    /// <summary>The most similar clip to each, and its distance as a multiple of the median distance.</summary>
    public static Dictionary<SoundClip, (SoundClip Clip, float Distance)> Nearest(IReadOnlyList<SoundClip> clips)
    {
        var prints = clips.AsParallel().AsOrdered().Select(clip => new SoundFingerprint(clip)).ToList();
        var pairs = (
            from a in Enumerable.Range(0, clips.Count)
            from b in Enumerable.Range(0, clips.Count)
            where a != b
            let distance = prints[a].DistanceTo(prints[b])
            orderby distance
            select (Clip: clips[a], Other: clips[b], Distance: distance)
        ).ToList();
        float median = pairs[pairs.Count / 2].Distance;
        return pairs
            .DistinctBy(pair => pair.Clip)
            .ToDictionary(pair => pair.Clip, pair => (pair.Other, pair.Distance / median));
    }
}
