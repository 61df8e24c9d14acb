namespace vantor.engine;

/// <summary>
/// A few bars of music in even steps, written in degrees of the scale so that any mode can play them.
/// </summary>
sealed record Phrase(int Steps, List<Phrase.Stroke> Strokes)
{
    /// <summary>Degree 0 is the key note and 7 its octave.</summary>
    public readonly record struct Stroke(int Step, int Degree, int Steps);

    public static Phrase Parse(List<RecipeLine> lines)
    {
        var signs = lines.SelectMany(line => line.Words).Skip(2).Where(sign => sign != "|").ToArray();
        List<Stroke> strokes = [];
        foreach (var (step, sign) in signs.Index())
        {
            if (sign == "-" && strokes.Count > 0)
                strokes[^1] = strokes[^1] with { Steps = step - strokes[^1].Step + 1 };
            else if (sign[0] is >= '1' and <= '7')
                strokes.Add(new(step, sign[0] - '1' + 7 * (sign.Count('\'') - sign.Count(',')), 1));
            else if (sign != ".")
                throw lines[0].Fault($"'{sign}' is not a note, a hold or a rest");
        }
        return signs.Length > 0 ? new(signs.Length, strokes) : throw lines[0].Fault("it is empty");
    }
}
