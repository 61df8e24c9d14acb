/*
 * Mixes one part of a piece into stereo blocks. The score is kept one note ahead: Play starts each
 * note that is due before the end of the block, lets all sounding notes add their samples, and
 * then drops the finished ones. Blocks must follow each other without gaps, because each note
 * remembers how far it has been played.
 */
namespace vantor.engine;

/// <summary>
/// Plays one instrument of a piece: keeps the position in its notes, and mixes the ones that are sounding.
/// </summary>
sealed class InstrumentPlayer
{
    const float MaxDelaySeconds = 0.018f;

    // Fades a note out within about 100 milliseconds.
    static readonly float Damping = MathF.Exp(-1 / (0.015f * SoundClip.SampleRate));

    readonly MusicPiece piece;
    readonly Instrument instrument;
    readonly Random random;
    readonly IEnumerator<Phrase.ScoreNote> score;

    // Caches the samples of each note as 16-bit integers.
    readonly Dictionary<Note, short[]> renderedNotes = [];
    readonly List<SoundingNote> soundingNotes = [];
    long nextNoteStart;

    public InstrumentPlayer(MusicPiece piece, int part)
    {
        this.piece = piece;
        (instrument, var sections) = piece.Parts[part];
        // The same piece and part draw the same numbers, while the parts of one piece differ.
        // Timing, volume and rendering share this generator, so an extra draw changes all that
        // follow.
        random = new Random(piece.Seed + part);
        score = piece.Notes(sections).GetEnumerator();
        MoveToNextNote();
    }

    public void Play(Span<float> left, Span<float> right, long firstFrame)
    {
        for (; nextNoteStart < firstFrame + left.Length; MoveToNextNote())
            StartNote();
        foreach (var note in soundingNotes)
            note.AddTo(left, right, firstFrame);
        soundingNotes.RemoveAll(note => note.IsOver);
    }

    // Delays each note by a small random time, like a human player.
    void MoveToNextNote()
    {
        // The result can be ignored, because the notes of a piece never end.
        score.MoveNext();
        // The delay is added to the written time and not to the previous note, so delays do not
        // add up.
        double seconds = (double)score.Current.Start * piece.StepSeconds + MaxDelaySeconds * random.NextSingle();
        nextNoteStart = (long)(seconds * SoundClip.SampleRate);
    }

    // Varies the volume randomly, and plays notes of a single step quieter.
    void StartNote()
    {
        var scoreNote = score.Current;
        var note = instrument.NoteFor(piece.HertzOf(scoreNote.Degree), scoreNote.Length * piece.StepSeconds);
        if (!renderedNotes.TryGetValue(note, out var sound))
            renderedNotes[note] = sound = Render(note);

        // Runs before the new note is added, or that note would stop itself.
        foreach (var sounding in soundingNotes.Where(it => instrument.Damps(it.Degree, scoreNote.Degree)))
            sounding.StopAt(nextNoteStart);
        // Dividing by the largest short undoes the scaling in Render. The random factor lies
        // between 0.8 and 1.
        float gain =
            instrument.Level / short.MaxValue * (scoreNote.Length > 1 ? 1 : 0.7f) * (0.8f + 0.2f * random.NextSingle());
        // The squares of the two sides add up to the same power at any pan: 0 gives 0.71 on both,
        // and -0.25 gives 0.79 left and 0.61 right.
        soundingNotes.Add(
            new(sound, scoreNote.Degree, nextNoteStart)
            {
                Left = gain * MathF.Sqrt(0.5f - instrument.Pan / 2),
                Right = gain * MathF.Sqrt(0.5f + instrument.Pan / 2),
            }
        );
    }

    /// <summary>
    /// Expects samples from -1 to 1, which fill the range of a short.
    /// </summary>
    short[] Render(Note note) =>
        [
            .. SynthVoices
                .Play(SynthVoices.ByName[instrument.Voice], note, random)
                .Select(sample => (short)(sample * short.MaxValue)),
        ];

    sealed class SoundingNote(short[] sound, int degree, long start)
    {
        int at;
        float fade = 1;
        long stop = long.MaxValue;

        public int Degree => degree;
        public required float Left { get; init; }
        public required float Right { get; init; }
        public bool IsOver => at == sound.Length || fade < 0.001f;

        /// <summary>
        /// The earliest stop wins, so a later note cannot prolong this one.
        /// </summary>
        public void StopAt(long frame) => stop = Math.Min(stop, frame);

        public void AddTo(Span<float> left, Span<float> right, long firstFrame)
        {
            // A note that starts at frame 1100 skips 100 frames of a block from 1000. In later
            // blocks it begins at 0 and continues from its own position.
            for (int i = (int)Math.Max(0, start - firstFrame); i < left.Length && at < sound.Length; i++, at++)
            {
                if (firstFrame + i >= stop)
                    fade *= Damping;
                left[i] += sound[at] * Left * fade;
                right[i] += sound[at] * Right * fade;
            }
        }
    }
}
