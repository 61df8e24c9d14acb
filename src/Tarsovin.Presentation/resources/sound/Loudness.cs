namespace vantor.engine;

/// <summary>
/// Measures the perceived loudness in LUFS, according to ITU-R BS.1770. A mono sound counts as stereo, because the game
/// plays it on both channels.
/// </summary>
public static class Loudness
{
    /// <summary>The <see cref="Peak"/> of an effect.</summary>
    public const float EffectsTarget = -20;

    /// <summary>The <see cref="Average"/> of a piece of music.</summary>
    public const float MusicTarget = -27;

    /// <summary>The maximum sample value. It leaves room for several sounds at the same time.</summary>
    public const float MaxSample = 0.6f;

    const float StepSeconds = 0.1f;
    const int StepsPerBlock = 4;
    const float AbsoluteGate = -70;
    const float RelativeGate = -10;

    /// <summary>The loudness of the loudest 0.4 seconds, which determines how loud a short sound seems.</summary>
    public static float Peak(ReadOnlySpan<float> samples, int channels) =>
        Decibels(BlockPowers(samples, channels).Max());

    /// <summary>The average loudness, without pauses and much quieter passages.</summary>
    public static float Average(ReadOnlySpan<float> samples, int channels)
    {
        var blocks = BlockPowers(samples, channels).Where(power => Decibels(power) > AbsoluteGate).ToList();
        if (blocks.Count == 0)
            return float.NegativeInfinity;
        float gate = Decibels(blocks.Average()) + RelativeGate;
        return Decibels(blocks.Where(power => Decibels(power) > gate).Average());
    }

    /// <summary>
    /// Changes the volume to reach this peak loudness, or as near to it as <see cref="MaxSample"/> allows.
    /// </summary>
    public static void SetPeak(float[] samples, int channels, float decibels)
    {
        float gain = MathF.Pow(10, (decibels - Peak(samples, channels)) / 20);
        Signal.Amplify(samples, MathF.Min(gain, MaxSample / Signal.Peak(samples)));
    }

    static float Decibels(double power) => 10 * (float)Math.Log10(power) - 0.691f; // The offset is the standard's.

    // The power of each block of 0.4 seconds. A new block starts every 0.1 seconds. Shorter sounds are padded with
    // silence.
    static List<double> BlockPowers(ReadOnlySpan<float> samples, int channels)
    {
        int step = Signal.Frames(StepSeconds) * channels;
        var steps = new double[Math.Max(StepsPerBlock, (samples.Length + step - 1) / step)];
        for (int channel = 0; channel < channels; channel++)
        {
            var (highShelf, highPass) = (Biquad.HighShelf(), Biquad.HighPass());
            for (int i = channel; i < samples.Length; i += channels)
            {
                double filtered = highPass.Pass(highShelf.Pass(samples[i]));
                steps[i / step] += filtered * filtered * (channels == 1 ? 2 : 1);
            }
        }
        return
        [
            .. from first in Enumerable.Range(0, steps.Length - StepsPerBlock + 1)
            select steps[first..(first + StepsPerBlock)].Sum() / StepsPerBlock / (step / channels),
        ];
    }

    // The standard defines its two filters only for 48 kHz. These have the same frequency response at our sample rate.
    sealed class Biquad(double b0, double b1, double b2, double a1, double a2)
    {
        double first;
        double second;

        /// <summary>A high-shelf filter that models the acoustic effect of the head.</summary>
        public static Biquad HighShelf()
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

        public static Biquad HighPass()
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
