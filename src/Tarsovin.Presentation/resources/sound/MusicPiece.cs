/*
 * Turns the lines of a recipe into a playable piece. The first line is the heading, and each
 * further line is a part, checked on reading so that playback can rely on it. Notes then unrolls
 * the sections of a part into an endless score, HertzOf turns its degrees into frequencies, and
 * ToClip wraps the whole as a stereo clip.
 */
namespace vantor.engine;

/// <summary>
/// A piece of music from a recipe: its key, its tempo, and one phrase per section for each instrument.
/// </summary>
sealed class MusicPiece
{
    // The scales: the semitones of each degree above the key note.
    static readonly Dictionary<string, int[]> Modes = new()
    {
        ["dorian"] = [0, 2, 3, 5, 7, 9, 10],
        ["aeolian"] = [0, 2, 3, 5, 7, 8, 10],
        ["phrygian"] = [0, 1, 3, 5, 7, 8, 10],
        ["mixolydian"] = [0, 2, 4, 5, 7, 9, 10],
        ["hijaz"] = [0, 1, 4, 5, 7, 8, 10],
    };

    readonly RecipeLine heading;
    readonly int[] mode;
    readonly int sectionSteps;

    public MusicPiece(List<RecipeLine> lines, Dictionary<string, Phrase> phrases)
    {
        heading = lines[0];
        mode = Modes.GetValueOrDefault(heading.Option("mode")) ?? throw heading.Fault("there is no such mode");
        Key = heading.ToHertz(heading.Option("key"));
        StepSeconds = heading.Option("step", 0.45f);
        // Must be set before the parts are read, because ReadPart checks each phrase against it.
        sectionSteps = (int)heading.Option("section", 32);
        Parts = [.. lines.Skip(1).Select(line => ReadPart(line, phrases))];
        // The longest part sets the length of the piece; shorter ones are silent in the remaining
        // sections.
        SectionCount = Parts.Max(part => part.Sections.Length);
    }

    /// <summary>The frequency of the key note in hertz.</summary>
    public float Key { get; }
    public float StepSeconds { get; }
    public int SectionCount { get; }
    public (Instrument Instrument, Phrase?[] Sections)[] Parts { get; }
    public int Seed => heading.Seed();

    public SoundClip ToClip() =>
        new(
            SoundLibrary.MusicFolder + heading.Word(1),
            StepSeconds * sectionSteps * SectionCount,
            () => new MusicRenderer(this).Continue,
            channels: 2
        );

    /// <summary>The notes of an instrument, from the beginning of the piece. They repeat endlessly.</summary>
    public IEnumerable<Phrase.ScoreNote> Notes(Phrase?[] sections)
    {
        // A missing or null section yields nothing, but its time still passes. A phrase of 8 steps
        // fills a section of 32 four times, starting at 32, 40, 48 and 56 in section 1.
        for (int section = 0; ; section++)
            if (sections.ElementAtOrDefault(section % SectionCount) is { } phrase)
                for (int start = section * sectionSteps; start < (section + 1) * sectionSteps; start += phrase.Steps)
                    foreach (var (step, degree, steps) in phrase.Notes)
                        yield return new(start + step, degree, steps);
    }

    public float HertzOf(int degree)
    {
        // Rounds down so that degrees below the key work too: -1 is octave -1 and index 6, in
        // dorian 10 - 12 = 2 semitones below the key.
        int octave = Maths.FloorToInt(degree / 7f);
        return Key * MathF.Pow(2, octave + mode[degree - octave * 7] / 12f);
    }

    (Instrument, Phrase?[]) ReadPart(RecipeLine line, Dictionary<string, Phrase> phrases)
    {
        // "." is a silent section. A phrase must divide the section, or its last repetition would
        // run into the next one.
        Phrase? Named(string name) =>
            name == "." ? null
            : !phrases.TryGetValue(name, out var phrase) ? throw line.Fault($"there is no phrase '{name}'")
            : sectionSteps % phrase.Steps != 0 ? throw line.Fault($"'{name}' does not fill a section evenly")
            : phrase;

        var instrument =
            Instrument.ByName.GetValueOrDefault(line.Word(0)) ?? throw line.Fault("there is no such instrument");
        Phrase?[] sections = [.. line.Words.Skip(1).Select(Named)];
        // Without a single note, Notes would loop forever and never yield.
        return sections.Any(phrase => phrase?.Notes.Count > 0)
            ? (instrument, sections)
            : throw line.Fault("it is empty");
    }
}
