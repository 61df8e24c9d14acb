namespace Tarsovin.Playing;

/// <summary>How often a sound was heard, how often all sources were busy, and its gain when it was loudest.</summary>
public readonly record struct SoundTally(int Played, int Dropped, float Gain)
{
    public static SoundTally operator +(SoundTally one, SoundTally other) =>
        new(one.Played + other.Played, one.Dropped + other.Dropped, MathF.Max(one.Gain, other.Gain));
}

/// <summary>Counts the effects that the running game asks for.</summary>
public sealed class SoundWatch
{
    readonly SortedDictionary<string, SoundTally> tallies = new(StringComparer.Ordinal);

    public SoundWatch() =>
        SoundController.sharedInstance.Fired += (clip, source) =>
            tallies[clip.Name] =
                tallies.GetValueOrDefault(clip.Name)
                + (
                    source == null
                        ? new SoundTally(0, 1, 0)
                        : new SoundTally(1, 0, source.Volume * (source.Output?.Gain ?? 1))
                );

    public IReadOnlyDictionary<string, SoundTally> Tallies => tallies;
}
