namespace Tarsovin.Tools;

/// <summary>
/// Seeded gradient noise. A size is the width of one bump in map units; results lie in about -1 to 1.
/// </summary>
public readonly struct Noise(int seed)
{
    static readonly Vector2[] Slopes =
    [
        .. Enumerable.Range(0, 64).Select(step => BakeMath.Heading(step * MathF.Tau / 64) * 1.6f),
    ];

    /// <summary>An unrelated noise from the same seed.</summary>
    public Noise Layer(int layer) => new(seed * 31 + layer * 7919 + 1);

    public float At(Vector2 point, float size) => Sample(point / size, seed);

    /// <summary>Octaves of noise, each half the size and half the strength of the last.</summary>
    public float Fractal(Vector2 point, float size, int octaves)
    {
        point /= size;
        float sum = 0;
        float strength = 0.7f;
        for (int octave = 0; octave < octaves; octave++, strength *= 0.5f, point = NextOctave(point))
            sum += strength * Sample(point, seed + octave);
        return sum;
    }

    /// <summary>Ridged multifractal noise, with sharp crests, from 0 to about 1.</summary>
    public float Ridged(Vector2 point, float size, int octaves)
    {
        point /= size;
        float sum = 0;
        float strength = 0.56f;
        float carry = 1;
        for (int octave = 0; octave < octaves; octave++, strength *= 0.5f, point = NextOctave(point))
        {
            float crest = 1 - MathF.Min(1, MathF.Abs(Sample(point, seed + octave)));
            crest *= crest * carry;
            carry = MathF.Min(1, 0.15f + crest * 1.5f);
            sum += strength * crest;
        }
        return sum;
    }

    /// <summary>Domain warping: moves a point by up to about <paramref name="reach"/>.</summary>
    public Vector2 Warp(Vector2 point, float size, float reach, int octaves = 3) =>
        point + reach * new Vector2(Layer(1).Fractal(point, size, octaves), Layer(2).Fractal(point, size, octaves));

    // Turning each octave hides the square grid under the noise.
    static Vector2 NextOctave(Vector2 p) => new(1.6f * p.X - 1.2f * p.Y + 17.3f, 1.2f * p.X + 1.6f * p.Y - 9.1f);

    static float Sample(Vector2 point, int seed)
    {
        int x = (int)MathF.Floor(point.X);
        int y = (int)MathF.Floor(point.Y);
        float u = point.X - x;
        float v = point.Y - y;
        float across = Fade(u);
        float south = float.Lerp(Corner(x, y, seed, u, v), Corner(x + 1, y, seed, u - 1, v), across);
        float north = float.Lerp(Corner(x, y + 1, seed, u, v - 1), Corner(x + 1, y + 1, seed, u - 1, v - 1), across);
        return float.Lerp(south, north, Fade(v));
    }

    static float Fade(float t) => t * t * t * (t * (t * 6 - 15) + 10);

    static float Corner(int x, int y, int seed, float u, float v)
    {
        uint hash = (uint)(x * 374761393 + y * 668265263 + seed * 1442695041);
        hash = (hash ^ (hash >> 13)) * 1274126177;
        var slope = Slopes[(hash ^ (hash >> 16)) & 63];
        return slope.X * u + slope.Y * v;
    }
}
