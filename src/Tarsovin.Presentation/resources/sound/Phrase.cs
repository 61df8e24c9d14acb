namespace vantor.engine;

/// <summary>
/// A few bars of music in equal steps. Notes are degrees of the scale, so the phrase can be played in any mode.
/// </summary>
sealed record Phrase(int Steps, List<Phrase.ScoreNote> Notes)
{
    /// <summary>Start and length are in steps. Degree 0 is the key note, and 7 the octave above it.</summary>
    public readonly record struct ScoreNote(int Start, int Degree, int Length);

    public static Phrase Parse(List<RecipeLine> lines)
    {
        // The first two words are "phrase" and its name.
        var signs = lines.SelectMany(line => line.Words).Skip(2).Where(sign => sign != "|").ToArray();
        List<ScoreNote> notes = [];
        foreach (var (step, sign) in signs.Index())
        {
            if (sign == "-" && notes.Count > 0)
                notes[^1] = notes[^1] with { Length = step - notes[^1].Start + 1 };
            else if (sign[0] is >= '1' and <= '7')
                notes.Add(new(step, sign[0] - '1' + 7 * (sign.Count('\'') - sign.Count(',')), 1));
            else if (sign != ".")
                throw lines[0].Fault($"'{sign}' is not a note, a hold or a rest");
        }
        return signs.Length > 0 ? new(signs.Length, notes) : throw lines[0].Fault("it is empty");
    }
}
