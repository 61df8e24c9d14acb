/*
 * Filters a sound sample by sample; band and low carry over between calls, so each sound needs its
 * own instance and its samples in order.
 */
namespace vantor.engine;

/// <summary>A band-pass filter. Its centre frequency can change with each sample.</summary>
public sealed class BandFilter
{
    float band;
    float low;
    float centre;
    float step;

    public float Pass(float sample, float hertz, float q)
    {
        // Computes the tangent only when the frequency changes.
        if (hertz != centre)
            (centre, step) = (hertz, MathF.Tan(MathF.PI * hertz / SoundClip.SampleRate));
        float damping = 1 / q;
        float passed = (band + step * (sample - low)) / (1 + step * (step + damping));
        band = 2 * passed - band;
        low += 2 * step * passed;
        // This factor keeps the gain at the centre at 1 for any q.
        return passed * damping;
    }
}
