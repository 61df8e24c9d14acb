using System.Threading.Tasks;

namespace Tarsovin.Engine;

/// <summary>
/// Generates an endless sound on another thread, in parts of two seconds. While one part plays, the next is generated.
/// </summary>
sealed class StreamedSound
{
    const int SecondsPerPart = 2;

    readonly SampleGenerator generate;
    readonly float[] generated;
    short[] playing;
    short[] next;
    Task generating;

    public StreamedSound(SampleGenerator generate, int channels)
    {
        this.generate = generate;
        generated = new float[SecondsPerPart * SoundClip.SampleRate * channels];
        playing = new short[generated.Length];
        next = new short[generated.Length];
        generating = GenerateNext();
    }

    /// <summary>The next part, or null if it is not ready. It is valid until another part is returned.</summary>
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
