using System.Threading.Tasks;

namespace Tarsovin.Engine;

/// <summary>Fills the buffer with what comes next in a sound that never ends.</summary>
public delegate void Performance(Span<float> samples);

/// <summary>
/// A piece of sound at <see cref="SampleRate"/>, mono or interleaved stereo. Its length is known at once; its samples
/// are made later and off the main thread, and only if a device wants to hear them.
/// </summary>
public sealed class SoundClip
{
    public const int SampleRate = 44100;

    // In 16 bits, since an hour of play comes to most of the sounds. All that play one share its samples.
    readonly Lazy<Task<short[]>>? kept;
    readonly Func<Performance>? perform;

    /// <summary>A short sound, which is made once and kept.</summary>
    public SoundClip(string name, float seconds, Func<float[]> render, int channels = 1)
        : this(name, seconds, channels) => kept = new(() => Task.Run(() => Array.ConvertAll(render(), Pack)));

    /// <summary>A long one, to be looped. It is made anew each time, while it plays.</summary>
    /// <param name="seconds">Once through.</param>
    public SoundClip(string name, float seconds, Func<Performance> perform, int channels = 1)
        : this(name, seconds, channels) => this.perform = perform;

    SoundClip(string name, float seconds, int channels) => (Name, Length, Channels) = (name, seconds, channels);

    public string Name { get; }
    public int Channels { get; }

    /// <summary>In seconds.</summary>
    public float Length { get; }

    /// <summary>How much louder than its samples it plays.</summary>
    public float Gain { get; init; } = 1;

    /// <summary>Once through, waiting for it if need be.</summary>
    public float[] Samples => Hear(Length);

    /// <summary>What a loop gives in its first seconds. A short sound gives all it has.</summary>
    public float[] Hear(float seconds)
    {
        if (kept != null)
            return Array.ConvertAll(kept.Value.GetAwaiter().GetResult(), sample => sample / (float)short.MaxValue);
        var samples = new float[(int)Math.Round((double)seconds * SampleRate) * Channels];
        perform?.Invoke()(samples);
        return samples;
    }

    public override string ToString() => Name;

    /// <summary>
    /// Begins a playing. Each call gives the next part of the sound, or null while that is still being made.
    /// </summary>
    internal Func<short[]?> Open() =>
        perform != null
            ? new LiveSound(perform(), Channels).Next
            : () => kept is { Value: { IsCompletedSuccessfully: true } making } ? making.Result : null;

    internal static short Pack(float sample) => (short)(Maths.Clamp(sample, -1f, 1f) * short.MaxValue);
}
