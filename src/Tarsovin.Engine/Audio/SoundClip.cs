using System.Threading.Tasks;

namespace Tarsovin.Engine;

/// <summary>
/// A piece of sound at <see cref="SampleRate"/>, mono or interleaved stereo. Its length is known at once; its samples
/// may be made later and off the main thread, and only if a device wants to hear them.
/// </summary>
public sealed class SoundClip
{
    public const int SampleRate = 44100;

    readonly Lazy<Task<float[]>> samples;

    public SoundClip(string name, float seconds, Func<float[]> render, int channels = 1)
    {
        Name = name;
        Channels = channels;
        Length = seconds;
        samples = new(() => Task.Run(render));
    }

    public string Name { get; }
    public int Channels { get; }

    /// <summary>In seconds.</summary>
    public float Length { get; }

    /// <summary>The samples, waiting for them if need be.</summary>
    public float[] Samples => samples.Value.GetAwaiter().GetResult();

    /// <summary>The samples if they are made; asking sets the making off.</summary>
    internal float[]? ReadySamples => samples.Value is { IsCompletedSuccessfully: true } made ? made.Result : null;

    public override string ToString() => Name;
}
