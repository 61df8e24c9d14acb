using System.Globalization;

namespace vantor.engine;

/// <summary>
/// A text file with named entries, which describe pictures or changes to sheets. "name: words" starts an entry, and
/// indented lines belong to it. Several names can share an entry: "one, two: words". After a line such as "[folder]",
/// names belong to that folder.
/// </summary>
public sealed class ArtTable
{
    readonly Dictionary<string, ArtEntry> byName = new(StringComparer.OrdinalIgnoreCase);
    readonly List<ArtEntry> entries = [];

    public ArtTable(string text)
    {
        string folder = "";
        foreach (var raw in text.Split('\n'))
        {
            string line = raw.Split("//")[0].Trim();
            if (line.Length == 0)
                continue;
            if (line is ['[', .. var name, ']'])
                folder = name.Length == 0 ? "" : name + "/";
            else if (char.IsWhiteSpace(raw[0]) && entries.Count > 0)
                entries[^1].Lines.Add(new ArtLine(line));
            else
                Add(folder, line);
        }
    }

    public IReadOnlyList<ArtEntry> Entries => entries;

    public ArtEntry? this[string name] => byName.GetValueOrDefault(name);

    public static ArtTable Load(string name) => new(Resources.Text("pictures/" + name, ".txt") ?? "");

    void Add(string folder, string line)
    {
        if (line.Split(':', 2) is not [var names, var words])
            throw new FormatException($"'{line}' has no colon after its name.");
        var entry = new ArtEntry([.. names.Split(',').Select(name => folder + name.Trim())], new ArtLine(words));
        entries.Add(entry);
        foreach (var name in entry.Names)
            if (!byName.TryAdd(name, entry))
                throw new FormatException($"'{name}' is listed twice.");
    }
}

public sealed record ArtEntry(string[] Names, ArtLine Head)
{
    public string Name => Names[0];
    public List<ArtLine> Lines { get; } = [];
}

/// <summary>A line of an entry: words, and options such as "key=value" between them.</summary>
public sealed class ArtLine
{
    readonly Dictionary<string, string> options = [];

    public ArtLine(string text)
    {
        foreach (var word in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            if (word.Split('=') is [var key, var value])
                options[key] = value;
            else
                Words.Add(word);
    }

    public List<string> Words { get; } = [];

    public static float ToNumber(string word) => float.Parse(word, CultureInfo.InvariantCulture);

    public bool Has(string word) => Words.Contains(word);

    /// <summary>The words from this index on, with spaces between them.</summary>
    public string TextFrom(int index) => string.Join(' ', Words.Skip(index));

    public float Number(int index) => ToNumber(Words[index]);

    public string? Option(string key) => options.GetValueOrDefault(key);

    public float Number(string key, float otherwise) => Option(key) is { } word ? ToNumber(word) : otherwise;
}
