namespace vantor.engine;

/// <summary>Fills the samples with the sound of a note, before its envelope is applied.</summary>
delegate void SynthVoice(float[] samples, Note note, Random random);

/// <summary>
/// The voices of the synthesiser. The sound of struck instruments is a sum of partials that fade out. Others consist of
/// tones and noise.
/// </summary>
static class SynthVoices
{
    const float Rate = SoundClip.SampleRate;
    const float MaxPartialHertz = 7000;

    // The partials of each voice: the frequency relative to the note's, the level, and how much faster than the note
    // the partial fades out.
    static readonly (float Ratio, float Level, float DecayRate)[] Bell =
    [
        (1, 1, 0),
        (2.005f, 0.28f, 1),
        (3.01f, 0.1f, 2.5f),
        (4.17f, 0.06f, 5),
    ];
    static readonly (float, float, float)[] Wood = [(1, 1, 0.2f), (2.57f, 0.4f, 2), (4.4f, 0.15f, 4)];
    static readonly (float, float, float)[] Metal =
    [
        (1, 1, 0),
        (1.51f, 0.7f, 0.4f),
        (2.27f, 0.55f, 1),
        (2.93f, 0.4f, 1.5f),
        (4.11f, 0.25f, 3),
    ];
    static readonly (float, float, float)[] Drum =
    [
        (1, 1, 0),
        (1.59f, 0.55f, 0.8f),
        (2.14f, 0.4f, 1.5f),
        (2.65f, 0.28f, 2.2f),
        (3.5f, 0.18f, 3.5f),
        (4.6f, 0.1f, 5),
    ];

    // A string that is plucked at a sixth of its length, and a second string that is slightly out of tune.
    static readonly (float, float, float)[] PluckedString =
    [
        .. from harmonic in Enumerable.Range(1, 16)
        from tuning in new[] { 1, 1.0016f }
        let level = MathF.Sin(harmonic * MathF.PI * 0.17f) / MathF.Pow(harmonic, 1.25f)
        select (harmonic * tuning, tuning == 1 ? level : level / 2, (harmonic - 1) * 0.4f),
    ];

    public static readonly Dictionary<string, SynthVoice> ByName = new()
    {
        ["bell"] = Struck(Bell, knock: 0),
        ["wood"] = Struck(Wood, knock: 0.25f),
        ["metal"] = Struck(Metal, knock: 0.3f),
        ["drum"] = Struck(Drum, knock: 0.35f),
        ["string"] = Struck(PluckedString, knock: 0.03f),
        ["tone"] = Blown([1, 0.08f], vibrato: 0, breath: 0),
        ["flute"] = Blown([1, 0.22f, 0.12f, 0.03f], vibrato: 0.004f, breath: 0.5f),
        ["horn"] = Blown([1, 0.75f, 0.45f, 0.25f, 0.12f, 0.05f], vibrato: 0.0015f, breath: 0.1f),
        ["motor"] = Blown([0.7f, 1, 0.6f, 0.7f, 0.4f, 0.45f, 0.25f, 0.25f, 0.15f, 0.12f], vibrato: 0.012f, breath: 2),
        ["noise"] = Noise,
        ["talk"] = Talk,
    };

    /// <summary>Renders a note with its envelope. The peak is 1, and both ends are silent.</summary>
    public static float[] Play(SynthVoice voice, Note note, Random random)
    {
        var samples = Signal.Silence(note.Seconds);
        voice(samples, note, random);
        for (int i = 0; i < samples.Length; i++)
        {
            if (note.AttackSeconds == 0)
                samples[i] *= MathF.Exp(-4f * i / samples.Length);
            if (note.TremoloHertz > 0)
                samples[i] *= 0.25f + 0.75f * MathF.Pow(MathF.Sin(MathF.PI * note.TremoloHertz * i / Rate), 4);
        }
        Signal.Fade(
            samples,
            fadeIn: MathF.Max(note.AttackSeconds, 0.002f),
            fadeOut: (note.Seconds - note.AttackSeconds) * 0.7f
        );
        Signal.Amplify(samples, 1 / Signal.Peak(samples));
        return samples;
    }

    static SynthVoice Struck((float Ratio, float Level, float DecayRate)[] partials, float knock) =>
        (samples, note, random) =>
        {
            foreach (var (ratio, level, decayRate) in partials.Where(it => it.Ratio * note.From < MaxPartialHertz))
            {
                var turn = Complex.FromPolarCoordinates(
                    Math.Exp(-4.0 * decayRate / samples.Length),
                    Math.Tau * ratio * note.From / Rate
                );
                Complex phasor = level;
                for (int i = 0; i < samples.Length; i++, phasor *= turn)
                    samples[i] += (float)phasor.Imaginary;
            }

            // Adds the short noise of the finger or stick hitting the instrument.
            var filter = new BandFilter();
            for (int i = 0; i < Math.Min(samples.Length, Rate * 0.04f); i++)
                samples[i] += knock * 4 * MathF.Exp(-i / (Rate * 0.005f)) * filter.Pass(WhiteNoise(random), 1300, 0.7f);
        };

    static SynthVoice Blown(float[] harmonics, float vibrato, float breath) =>
        (samples, note, random) =>
        {
            var air = new BandFilter();
            double phase = 0;
            for (int i = 0; i < samples.Length; i++)
            {
                float time = i / Rate;
                float waver = vibrato * MathF.Min(time * 1.5f, 1) * MathF.Sin(MathF.Tau * 4.8f * time);
                float hertz = note.HertzAt(time) * (1 + waver);
                phase = (phase + Math.Tau * hertz / Rate) % Math.Tau;
                for (int h = 0; h < harmonics.Length; h++)
                    samples[i] += harmonics[h] * MathF.Sin((float)phase * (h + 1));
                samples[i] += breath * air.Pass(WhiteNoise(random), hertz * 3, 2);
            }
        };

    // Filtered twice, because a single filter with a wide band lets too many high frequencies through.
    static void Noise(float[] samples, Note note, Random random)
    {
        var (first, second) = (new BandFilter(), new BandFilter());
        for (int i = 0; i < samples.Length; i++)
        {
            float hertz = note.HertzAt(i / Rate);
            samples[i] = second.Pass(first.Pass(WhiteNoise(random), hertz, note.Q), hertz, note.Q);
        }
    }

    // A syllable of distant speech: a buzzing tone with two resonances (formants), which change from one vowel to
    // another.
    static void Talk(float[] samples, Note note, Random random)
    {
        Vector2 Vowel() => new(350 + 400 * random.NextSingle(), 950 + 900 * random.NextSingle());
        var (from, to) = (Vowel(), Vowel());
        var (throat, mouth) = (new BandFilter(), new BandFilter());
        float phase = 0;
        for (int i = 0; i < samples.Length; i++)
        {
            phase = (phase + note.HertzAt(i / Rate) / Rate) % 1;
            float buzz = phase - 0.5f + 0.3f * WhiteNoise(random);
            var vowel = Vector2.Lerp(from, to, (float)i / samples.Length);
            samples[i] = throat.Pass(buzz, vowel.X, 5) + 0.5f * mouth.Pass(buzz, vowel.Y, 7);
        }
    }

    static float WhiteNoise(Random random) => random.NextSingle() * 2 - 1;
}
