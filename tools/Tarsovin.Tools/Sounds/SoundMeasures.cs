namespace Tarsovin.Tools;

/// <summary>How the sounds measure against the music, and against one another.</summary>
public static class SoundMeasures
{
    /// <summary>Sounds closer than this, as a share of the median distance, are taken for one another.</summary>
    public const float Confusing = 0.5f;

    const float SeamSeconds = 8;

    public static bool IsMusic(SoundClip clip) => clip.Name.StartsWith(SoundLibrary.MusicFolder);

    /// <summary>The whole of an effect; a loop once through, and the start of the next time.</summary>
    public static float[] Hear(SoundClip clip) => clip.Render(SoundLibrary.MusicLeadIn + clip.Length + SeamSeconds);

    /// <summary>In LUFS, before its gain.</summary>
    public static float LoudnessOf(SoundClip clip, float[] heard) =>
        IsMusic(clip) ? Loudness.Average(heard, clip.Channels) : Loudness.Peak(heard, clip.Channels);

    /// <summary>How much louder a loop starts again than it ended, in decibels.</summary>
    public static float StepAtSeam(SoundClip loop, float[] heard)
    {
        int frames = Signal.Frames(SeamSeconds) * loop.Channels;
        return Loudness.Average(heard.AsSpan(^frames..), loop.Channels)
            - Loudness.Average(heard.AsSpan(^(2 * frames)..^frames), loop.Channels);
    }

    /// <summary>The clip that each is most easily taken for, and how far off it is, in median distances.</summary>
    public static Dictionary<SoundClip, (SoundClip Clip, float Distance)> Nearest(IReadOnlyList<SoundClip> clips)
    {
        var prints = clips.AsParallel().AsOrdered().Select(clip => new SoundPrint(clip)).ToList();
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
