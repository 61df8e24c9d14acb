using System.Globalization;

namespace vantor.engine;

/// <summary>A line of a sound recipe. It consists of words, and of options such as "name=value".</summary>
sealed class RecipeLine
{
    readonly string text;
    readonly Dictionary<string, string> options;

    RecipeLine(string text)
    {
        this.text = text;
        var parts = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        Words = [.. parts.Where(part => !part.Contains('='))];
        options = parts
            .Select(part => part.Split('='))
            .Where(it => it.Length > 1)
            .ToDictionary(it => it[0], it => it[1]);
    }

    public string[] Words { get; }

    /// <summary>
    /// Returns the blocks that start with this keyword. A block is a line with the indented lines below it.
    /// </summary>
    public static IEnumerable<List<RecipeLine>> Blocks(string text, string keyword)
    {
        List<List<RecipeLine>> blocks = [];
        foreach (string line in text.Split('\n').Select(line => line.Split("//")[0].TrimEnd()))
        {
            if (line == "")
                continue;
            if (line[0] != ' ' || blocks.Count == 0)
                blocks.Add([]);
            blocks[^1].Add(new RecipeLine(line));
        }
        return blocks.Where(block => block[0].Words[0] == keyword);
    }

    public string Word(int index) => index < Words.Length ? Words[index] : throw Fault("a word is missing");

    public float Number(int index) => ToNumber(Word(index));

    public string Option(string name) => options.GetValueOrDefault(name) ?? throw Fault($"'{name}' is missing");

    public float Option(string name, float fallback) =>
        options.TryGetValue(name, out string? value) ? ToNumber(value) : fallback;

    /// <summary>Parses a note such as "F#4" or "Bb2", or a frequency in hertz.</summary>
    public float ToHertz(string word)
    {
        int semitone = "C.D.EF.G.A.B".IndexOf(word[0]);
        if (semitone < 0 || word[0] == '.')
            return ToNumber(word);
        semitone += word.Count(sign => sign == '#') - word.Count(sign => sign == 'b');
        return 440 * MathF.Pow(2, ToNumber(word[^1..]) - 4 + (semitone - 9) / 12f);
    }

    /// <summary>A seed for random numbers that depends only on the line's text.</summary>
    public int Seed() => text.Aggregate(17, (seed, letter) => unchecked(seed * 31 + letter));

    public InvalidDataException Fault(string what) => new($"Sound recipe \"{text.Trim()}\": {what}.");

    float ToNumber(string word) =>
        float.TryParse(word, CultureInfo.InvariantCulture, out float number)
            ? number
            : throw Fault($"'{word}' is not a number");
}
