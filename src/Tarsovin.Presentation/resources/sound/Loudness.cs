namespace vantor.engine;

/// <summary>
/// How loud a sound seems, in LUFS: broadcasting's measure (ITU-R BS.1770), for which the ear hears little of the bass
/// and more of the treble. A mono sound counts as what it is in the game, the same from both speakers.
/// </summary>
public static class Loudness
{
    public const float OfEffects = -20;
    public const float OfMusic = -27;

    /// <summary>No sample goes beyond this, so that several sounds at once still fit.</summary>
    public const float Ceiling = 0.6f;

    const float StepSeconds = 0.1f;
    const int StepsInMoment = 4;
    const float Silence = -70;
    const float Gate = -10;

    /// <summary>That of the loudest 0.4 seconds, which is what a short sound is known by.</summary>
    public static float Peak(ReadOnlySpan<float> samples, int channels) => Decibels(Moments(samples, channels).Max());

    /// <summary>That of the whole, pauses left out.</summary>
    public static float Average(ReadOnlySpan<float> samples, int channels)
    {
        var moments = Moments(samples, channels).Where(power => Decibels(power) > Silence).ToList();
        if (moments.Count == 0)
            return float.NegativeInfinity;
        float gate = Decibels(moments.Average()) + Gate;
        return Decibels(moments.Where(power => Decibels(power) > gate).Average());
    }

    /// <summary>Sets the peak loudness, or comes as near as the ceiling allows.</summary>
    public static void Bring(float[] samples, int channels, float decibels)
    {
        float gain = MathF.Pow(10, (decibels - Peak(samples, channels)) / 20);
        Signal.Amplify(samples, MathF.Min(gain, Ceiling / Signal.Peak(samples)));
    }

    static float Decibels(double power) => 10 * (float)Math.Log10(power) - 0.691f;

    // The power of each 0.4 seconds, one starting every tenth. A shorter sound is followed by silence.
    static List<double> Moments(ReadOnlySpan<float> samples, int channels)
    {
        int step = Signal.Frames(StepSeconds) * channels;
        var steps = new double[Math.Max(StepsInMoment, (samples.Length + step - 1) / step)];
        for (int channel = 0; channel < channels; channel++)
        {
            var (head, rumble) = (Biquad.Head(), Biquad.Rumble());
            for (int i = channel; i < samples.Length; i += channels)
            {
                double heard = rumble.Pass(head.Pass(samples[i]));
                steps[i / step] += heard * heard * (channels == 1 ? 2 : 1);
            }
        }
        return
        [
            .. from first in Enumerable.Range(0, steps.Length - StepsInMoment + 1)
            select steps[first..(first + StepsInMoment)].Sum() / StepsInMoment / (step / channels),
        ];
    }

    // The standard gives its two filters for 48 kHz only; these are the same curves at our rate.
    sealed class Biquad(double b0, double b1, double b2, double a1, double a2)
    {
        double first;
        double second;

        /// <summary>The head's own shadow, which favours the treble.</summary>
        public static Biquad Head()
        {
            const double Treble = 1.584864701130855;
            const double Middle = 1.258720930232562;
            double k = Math.Tan(Math.PI * 1681.974450955533 / SoundClip.SampleRate);
            double slope = k / 0.7071752369554196;
            double scale = 1 + slope + k * k;
            return new(
                (Treble + Middle * slope + k * k) / scale,
                2 * (k * k - Treble) / scale,
                (Treble - Middle * slope + k * k) / scale,
                2 * (k * k - 1) / scale,
                (1 - slope + k * k) / scale
            );
        }

        public static Biquad Rumble()
        {
            double k = Math.Tan(Math.PI * 38.13547087602444 / SoundClip.SampleRate);
            double slope = k / 0.5003270373238773;
            double scale = 1 + slope + k * k;
            return new(1, -2, 1, 2 * (k * k - 1) / scale, (1 - slope + k * k) / scale);
        }

        public double Pass(double sample)
        {
            double passed = b0 * sample + first;
            first = b1 * sample - a1 * passed + second;
            second = b2 * sample - a2 * passed;
            return passed;
        }
    }
}
