/*
 * Turns one recipe line into notes mixed into an effect's buffer. SoundEffect sizes that buffer by
 * the largest End, then calls AddTo, which renders each note through SynthVoices and adds it at
 * its time.
 */
namespace vantor.engine;

/// <summary>A line of an effect's recipe: a voice that plays one or more notes.</summary>
sealed class SoundLayer
{
    readonly SynthVoice voice;
    readonly Note[] notes;
    readonly float start;
    readonly float level;
    readonly int times;

    // The seconds from note to note, how much notes vary (0 to 1), and each note's volume relative to the previous one.
    readonly float every;
    readonly float scatter;
    readonly float fade;

    readonly int seed;

    public SoundLayer(RecipeLine line)
    {
        voice = SynthVoices.ByName.GetValueOrDefault(line.Word(0)) ?? throw line.Fault("there is no such voice");
        start = line.Number(1);
        notes = [.. line.Word(3).Split(',').Select(pitch => ReadNote(line, pitch.Split('>')))];
        level = line.Number(4);
        times = (int)line.Option("times", notes.Length);
        every = line.Option("every", 0);
        scatter = line.Option("scatter", 0);
        fade = line.Option("fade", 1);
        seed = line.Seed();
    }

    /// <summary>
    /// Scatter's random factor stays below 1, so with times 3, every 0.2 and scatter 0.5 the last
    /// note starts before start + 0.5. Signal.Add would wrap a longer tail to the beginning.
    /// </summary>
    public float End => start + (times - 1 + scatter) * every + notes[0].Seconds;

    public void AddTo(float[] samples)
    {
        // A new generator per call repeats the same sound; reordering the draws below would change
        // it.
        var random = new Random(seed);
        for (int i = 0; i < times; i++)
        {
            float at = start + (i + scatter * random.NextSingle()) * every;
            // At scatter 1 this spans 0.9 to 1.1. Both ends share it, so a glide keeps its ratio.
            float detune = 1 + scatter * 0.2f * (random.NextSingle() - 0.5f);
            float gain = level * MathF.Pow(fade, i) * (1 - scatter * 0.6f * random.NextSingle());
            var note = notes[i % notes.Length];
            var played = SynthVoices.Play(
                voice,
                note with
                {
                    From = note.From * detune,
                    To = note.To * detune,
                },
                random
            );
            Signal.Add(samples, played, at, gain);
        }
    }

    /// <summary>
    /// Without '&gt;' both ends read the same word, so the pitch stays constant.
    /// </summary>
    static Note ReadNote(RecipeLine line, string[] glide) =>
        new(line.ToHertz(glide[0]), line.ToHertz(glide[^1]), line.Number(2))
        {
            AttackSeconds = line.Option("rise", 0),
            TremoloHertz = line.Option("flutter", 0),
            Q = line.Option("narrow", 0.8f),
        };
}
