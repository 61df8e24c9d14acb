namespace vantor.engine;

/// <summary>One member of the band at work: the strokes still to come, and the notes that still ring.</summary>
sealed class Performer
{
    const float LatestStroke = 0.018f;

    // A hand on the string takes the note away within some 50 milliseconds.
    static readonly float Damping = MathF.Exp(-1 / (0.015f * SoundClip.SampleRate));

    readonly MusicPiece piece;
    readonly MusicPlayer player;
    readonly Random random;
    readonly IEnumerator<Phrase.Stroke> score;

    // Each note that the piece has asked for so far, in 16 bits.
    readonly Dictionary<Note, short[]> practised = [];
    readonly List<Ringing> ringing = [];
    long nextStroke;

    public Performer(MusicPiece piece, int part)
    {
        this.piece = piece;
        (player, var sections) = piece.Parts[part];
        random = new Random(piece.Seed + part);
        score = piece.Strokes(sections).GetEnumerator();
        TurnToNextStroke();
    }

    public void Play(Span<float> left, Span<float> right, long clock)
    {
        for (; nextStroke < clock + left.Length; TurnToNextStroke())
            Strike();
        foreach (var note in ringing)
            note.AddTo(left, right, clock);
        ringing.RemoveAll(note => note.IsOver);
    }

    // Nobody is ever quite on time.
    void TurnToNextStroke()
    {
        score.MoveNext();
        double seconds = (double)score.Current.Step * piece.StepSeconds + LatestStroke * random.NextSingle();
        nextStroke = (long)(seconds * SoundClip.SampleRate);
    }

    // Nor quite as loud twice; and players lean on the long notes.
    void Strike()
    {
        var stroke = score.Current;
        var note = player.NoteFor(piece.HertzOf(stroke.Degree), stroke.Steps * piece.StepSeconds);
        if (!practised.TryGetValue(note, out var sound))
            practised[note] = sound = Practise(note);

        // Or the steps of the scale would ring into each other.
        foreach (var neighbour in ringing.Where(it => player.Stops(it.Degree, stroke.Degree)))
            neighbour.StopAt(nextStroke);
        float gain =
            player.Level / short.MaxValue * (stroke.Steps > 1 ? 1 : 0.7f) * (0.8f + 0.2f * random.NextSingle());
        ringing.Add(
            new(sound, stroke.Degree, nextStroke)
            {
                Left = gain * MathF.Sqrt(0.5f - player.Pan / 2),
                Right = gain * MathF.Sqrt(0.5f + player.Pan / 2),
            }
        );
    }

    short[] Practise(Note note) =>
        [
            .. SynthVoices
                .Play(SynthVoices.ByName[player.Voice], note, random)
                .Select(sample => (short)(sample * short.MaxValue)),
        ];

    sealed class Ringing(short[] sound, int degree, long start)
    {
        int at;
        float hand = 1;
        long stop = long.MaxValue;

        public int Degree => degree;
        public required float Left { get; init; }
        public required float Right { get; init; }
        public bool IsOver => at == sound.Length || hand < 0.001f;

        public void StopAt(long frame) => stop = Math.Min(stop, frame);

        public void AddTo(Span<float> left, Span<float> right, long clock)
        {
            for (int i = (int)Math.Max(0, start - clock); i < left.Length && at < sound.Length; i++, at++)
            {
                if (clock + i >= stop)
                    hand *= Damping;
                left[i] += sound[at] * Left * hand;
                right[i] += sound[at] * Right * hand;
            }
        }
    }
}
