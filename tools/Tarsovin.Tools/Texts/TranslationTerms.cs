using System.Text.RegularExpressions;

namespace Tarsovin.Tools;

/// <summary>The terms in docs/translation-terms.md that each language must use, except everyday words.</summary>
public sealed partial class TranslationTerms
{
    // A translation must have one of the forms. Each is a list of words without their endings.
    readonly List<(string term, string language, string[][] forms)> terms = [];

    public TranslationTerms(string markdown)
    {
        string[] heads = [];
        foreach (string line in markdown.Split('\n').Where(line => line.StartsWith('|')))
        {
            string[] cells = [.. line.Trim().Trim('|').Split('|', StringSplitOptions.TrimEntries)];
            if (cells[0] == "English")
                heads = cells;
            else if (cells[0][0] is not ('-' or '*'))
                terms.AddRange(heads.Zip(cells).Skip(1).Select(cell => (cells[0], cell.First, Forms(cell.Second))));
        }
    }

    public static TranslationTerms OfTheGame =>
        field ??= new(File.ReadAllText(AssetFolder.File("../docs/translation-terms.md")));

    /// <summary>The terms in an English text for which its translation uses another word.</summary>
    public IEnumerable<string> Missing(string language, string english, string translation)
    {
        // A longer term goes first, so that it does not count as the shorter one too.
        foreach (
            var (term, _, forms) in terms.Where(it => it.language == language).OrderByDescending(it => it.term.Length)
        )
        {
            string without = Regex.Replace(english, $@"(?<![\w{{]){InAnyTitleCase(term)}s?\b", "");
            if (without.Length < english.Length && !forms.Any(form => form.All(part => Has(translation, part))))
                yield return term;
            english = without;
        }
    }

    // "Support Level" and "Support level" are one term.
    static string InAnyTitleCase(string term) =>
        Regex.Replace(term, "(?<=[ -])[A-Z]", letter => $"[{letter}{letter.Value.ToLowerInvariant()}]");

    // "İ" only occurs in Turkish, where it is the capital of "i".
    static bool Has(string text, string part) =>
        text.Replace('İ', 'i').Contains(part.Replace('İ', 'i'), StringComparison.InvariantCultureIgnoreCase);

    static string[][] Forms(string cell) =>
        [.. cell.Split(", ").Select(form => form.Split(' ').Select(word => Ending().Replace(word, "")).ToArray())];

    [GeneratedRegex(@"(?<=\w{3})[aeiouéıаеийоуыьэюяهیي]+$")]
    private static partial Regex Ending();
}
