using System.Threading.Tasks;

namespace Tarsovin.Engine;

/// <summary>Fills the buffer with the next samples of an endless sound.</summary>
public delegate void SampleGenerator(Span<float> samples);

/// <summary>
/// A sound at <see cref="SampleRate"/>, mono or interleaved stereo. Its length is known from the start. For playback,
/// its samples are generated on another thread.
/// </summary>
public sealed class SoundClip
{
    public const int SampleRate = 44100;

    // Cached for the whole run and shared by all voices. 16 bits take half the memory of floats.
    readonly Lazy<Task<short[]>>? cached;
    readonly Func<SampleGenerator>? startStream;

    /// <summary>A short sound, which is rendered once and cached.</summary>
    public SoundClip(string name, float seconds, Func<float[]> render, int channels = 1)
        : this(name, seconds, channels) => cached = new(() => Task.Run(() => Array.ConvertAll(render(), Pack)));

    /// <summary>A long sound for looping, which is generated while it plays and never cached.</summary>
    /// <param name="seconds">The length of one pass.</param>
    /// <param name="startStream">Returns a new generator that begins at the start of the sound.</param>
    public SoundClip(string name, float seconds, Func<SampleGenerator> startStream, int channels = 1)
        : this(name, seconds, channels) => this.startStream = startStream;

    SoundClip(string name, float seconds, int channels) => (Name, Length, Channels) = (name, seconds, channels);

    public string Name { get; }
    public int Channels { get; }

    /// <summary>In seconds.</summary>
    public float Length { get; }

    /// <summary>A factor for the volume of every playback.</summary>
    public float Gain { get; init; } = 1;

    /// <summary>All samples of one pass. Blocks until they have been generated.</summary>
    public float[] Samples => Render(Length);

    /// <summary>
    /// The first seconds of a streamed sound, or the whole of a short one. Blocks like <see cref="Samples"/>.
    /// </summary>
    public float[] Render(float seconds)
    {
        if (cached != null)
            return Array.ConvertAll(cached.Value.GetAwaiter().GetResult(), sample => sample / (float)short.MaxValue);
        var samples = new float[(int)Math.Round((double)seconds * SampleRate) * Channels];
        startStream?.Invoke()(samples);
        return samples;
    }

    public override string ToString() => Name;

    /// <summary>
    /// Starts a playback. Each call of the result returns the next part of the sound, or null if it is not ready yet.
    /// </summary>
    internal Func<short[]?> Open() =>
        startStream != null
            ? new StreamedSound(startStream(), Channels).Next
            : () => cached is { Value: { IsCompletedSuccessfully: true } rendered } ? rendered.Result : null;

    internal static short Pack(float sample) => (short)(Maths.Clamp(sample, -1f, 1f) * short.MaxValue);
}
