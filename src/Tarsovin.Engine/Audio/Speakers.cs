using System.Threading;

namespace Tarsovin.Engine;

/// <summary>
/// Sums everything that plays into one stereo stream. An audio device connects and pulls from its own thread.
/// </summary>
static class Speakers
{
    static readonly Lock gate = new();
    static readonly List<Voice> voices = [];

    /// <summary>While nothing is connected, sounds are neither made nor kept.</summary>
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
