namespace vantor.engine;

/// <summary>A stereo loop: a drone, and parts that each play one phrase to a section.</summary>
sealed class MusicPiece
{
    const float HallRing = 2.8f;
    const float HallWetness = 0.4f;
    const float DroneLevel = 0.075f;

    // The semitones of each degree above the key note.
    static readonly Dictionary<string, int[]> Modes = new()
    {
        ["dorian"] = [0, 2, 3, 5, 7, 9, 10],
        ["aeolian"] = [0, 2, 3, 5, 7, 8, 10],
        ["phrygian"] = [0, 1, 3, 5, 7, 8, 10],
        ["mixolydian"] = [0, 2, 4, 5, 7, 9, 10],
        ["hijaz"] = [0, 1, 4, 5, 7, 8, 10],
    };

    readonly RecipeLine heading;
    readonly (MusicPlayer Player, Phrase?[] Sections)[] parts;
    readonly int[] mode;
    readonly float key;
    readonly float step;
    readonly int sectionSteps;
    readonly float seconds;

    public MusicPiece(List<RecipeLine> lines, Dictionary<string, Phrase> phrases)
    {
        heading = lines[0];
        mode = Modes.GetValueOrDefault(heading.Option("mode")) ?? throw heading.Fault("there is no such mode");
        key = heading.ToHertz(heading.Option("key"));
        step = heading.Option("step", 0.45f);
        sectionSteps = (int)heading.Option("section", 32);
        parts = [.. lines.Skip(1).Select(line => ReadPart(line, phrases))];
        seconds = step * sectionSteps * parts.Max(part => part.Sections.Length);
    }

    public SoundClip ToClip() => new(SoundLibrary.MusicFolder + heading.Word(1), seconds, Render, channels: 2);

    (MusicPlayer, Phrase?[]) ReadPart(RecipeLine line, Dictionary<string, Phrase> phrases)
    {
        Phrase? Named(string name) =>
            name == "." ? null
            : !phrases.TryGetValue(name, out var phrase) ? throw line.Fault($"there is no phrase '{name}'")
            : sectionSteps % phrase.Steps != 0 ? throw line.Fault($"'{name}' does not fill a section evenly")
            : phrase;

        var player = MusicPlayer.ByName.GetValueOrDefault(line.Word(0)) ?? throw line.Fault("there is no such player");
        return (player, [.. line.Words.Skip(1).Select(Named)]);
    }

    float[] Render()
    {
        float[][] ears = [Signal.Silence(seconds), Signal.Silence(seconds)];
        var random = new Random(heading.Seed());
        foreach (var (player, sections) in parts)
            Perform(player, sections, ears, random);

        var stereo = new float[ears[0].Length * 2];
        foreach (var (side, ear) in ears.Index())
        {
            var hall = new Reverb(HallRing, size: 1.6f + 0.13f * side);
            hall.Hear(ear.AsSpan(^Signal.Frames(HallRing * 2)));
            hall.AddTo(ear, HallWetness);
            AddDrone(ear, side);
            for (int i = 0; i < ear.Length; i++)
                stereo[i * 2 + side] = ear[i];
        }
        Loudness.Bring(stereo, channels: 2, Loudness.OfMusic);
        return stereo;
    }

    // A player leans on the long notes, and is never quite on time or quite as loud twice.
    void Perform(MusicPlayer player, Phrase?[] sections, float[][] ears, Random random)
    {
        Dictionary<Note, float[]> played = [];
        foreach (var stroke in Strokes(sections))
        {
            var note = player.NoteFor(HertzOf(stroke.Degree), stroke.Steps * step);
            if (!played.TryGetValue(note, out var sound))
                played[note] = sound = SynthVoices.Play(SynthVoices.ByName[player.Voice], note, random);

            float at = stroke.Step * step + 0.018f * random.NextSingle();
            float gain = player.Level * (stroke.Steps > 1 ? 1 : 0.7f) * (0.8f + 0.2f * random.NextSingle());
            Signal.Add(ears[0], sound, at, gain * MathF.Sqrt(0.5f - player.Pan / 2));
            Signal.Add(ears[1], sound, at, gain * MathF.Sqrt(0.5f + player.Pan / 2));
        }
    }

    IEnumerable<Phrase.Stroke> Strokes(Phrase?[] sections)
    {
        foreach (var (section, phrase) in sections.Index())
            for (int start = 0; phrase != null && start < sectionSteps; start += phrase.Steps)
                foreach (var stroke in phrase.Strokes)
                    yield return stroke with
                    {
                        Step = section * sectionSteps + start + stroke.Step,
                    };
    }

    float HertzOf(int degree)
    {
        int octave = Maths.FloorToInt(degree / 7f);
        return key * MathF.Pow(2, octave + mode[degree - octave * 7] / 12f);
    }

    // The key note an octave down, with its octaves and fifths each breathing at its own pace.
    // Every wave fits the loop a whole number of times, so the drone has no seam.
    void AddDrone(float[] ear, int side)
    {
        Complex Turn(double cycles) => Complex.FromPolarCoordinates(1, Math.Tau * Math.Round(cycles) / ear.Length);
        foreach (int harmonic in new[] { 1, 2, 3, 4, 6, 8 })
        {
            var (waveTurn, breathTurn) = (Turn(key / 2 * harmonic * seconds), Turn(3 + harmonic + side));
            Complex wave = DroneLevel / Math.Pow(harmonic, 1.1);
            var breath = Complex.FromPolarCoordinates(harmonic == 1 ? 0.15 : 0.55, harmonic + side);
            for (int i = 0; i < ear.Length; i++, wave *= waveTurn, breath *= breathTurn)
                ear[i] += (float)(wave.Imaginary * (1 + breath.Real));
        }
    }
}
