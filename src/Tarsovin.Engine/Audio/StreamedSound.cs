using System.Threading.Tasks;

namespace Tarsovin.Engine;

/// <summary>Generates an endless sound on another thread, two seconds ahead of what is playing.</summary>
sealed class StreamedSound
{
    const int FramesAhead = 2 * SoundClip.SampleRate;

    readonly SampleGenerator generate;
    readonly float[] generated;
    short[] playing;
    short[] next;
    Task generating;

    public StreamedSound(SampleGenerator generate, int channels)
    {
        this.generate = generate;
        generated = new float[FramesAhead * channels];
        playing = new short[generated.Length];
        next = new short[generated.Length];
        generating = GenerateNext();
    }

    /// <summary>
    /// The next samples, or null if they are not ready. The array is reused once a later call has returned samples.
    /// </summary>
    public short[]? Next()
    {
        if (!generating.IsCompletedSuccessfully)
            return null;
        (playing, next) = (next, playing);
        generating = GenerateNext();
        return playing;
    }

    Task GenerateNext() =>
        Task.Run(() =>
        {
            generate(generated);
            for (int i = 0; i < next.Length; i++)
                next[i] = SoundClip.Pack(generated[i]);
        });
}
