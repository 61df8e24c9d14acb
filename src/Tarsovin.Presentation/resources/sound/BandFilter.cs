namespace vantor.engine;

/// <summary>A band-pass filter whose centre may move from sample to sample.</summary>
public sealed class BandFilter
{
    float band;
    float low;
    float centre;
    float step;

    public float Pass(float sample, float hertz, float narrowness)
    {
        if (hertz != centre)
            (centre, step) = (hertz, MathF.Tan(MathF.PI * hertz / SoundClip.SampleRate));
        float damping = 1 / narrowness;
        float passed = (band + step * (sample - low)) / (1 + step * (step + damping));
        band = 2 * passed - band;
        low += 2 * step * passed;
        return passed * damping;
    }
}
