using System.Threading;

namespace Tarsovin.Engine;

/// <summary>
/// Mixes all playing sounds into one stereo stream. The audio device calls <see cref="Mix"/> on its own thread.
/// </summary>
static class AudioOutput
{
    static readonly Lock gate = new();
    static readonly List<Voice> voices = [];

    /// <summary>Whether there is an audio device. Without one, nothing is mixed.</summary>
    public static bool Connected
    {
        get;
        set
        {
            lock (gate)
            {
                field = value;
                voices.Clear();
            }
        }
    }

    public static void Add(Voice voice)
    {
        lock (gate)
        {
            if (Connected)
                voices.Add(voice);
        }
    }

    public static void Mix(Span<float> stereo)
    {
        stereo.Clear();
        lock (gate)
        {
            for (int i = voices.Count - 1; i >= 0; i--)
            {
                if (!voices[i].AddTo(stereo))
                    voices.RemoveAt(i);
            }
        }
        foreach (ref float sample in stereo)
            sample = Maths.Clamp(sample, -1f, 1f);
    }
}
