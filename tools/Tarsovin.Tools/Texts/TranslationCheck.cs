using System.Text;

namespace Tarsovin.Tools;

/// <summary>
/// Checks that every text has its row, every cell keeps its key's placeholders, every character can be drawn, and each
/// language keeps to its own marks and to the translation terms.
/// </summary>
public sealed class TranslationCheck(IEnumerable<Mention> texts, IReadOnlyList<string[]> rows) : ICheck
{
    readonly Language[] languages = TranslationFile.Languages;

    public static TranslationCheck OfTheGame() => new(GameTexts.All, TranslationFile.Read());

    public IEnumerable<string> Faults() =>
        [.. WithoutRows(), .. languages.SelectMany((_, column) => FaultsIn(column)), .. StyleFaults()];

    public IEnumerable<string> Pending()
    {
        // The name of a zone may stay in Latin letters.
        var zones = texts.Where(text => text.File.Contains("zone data")).Select(text => text.Name).ToHashSet();
        return from column in languages.Index()
            let empty = rows.Count(row => row[column.Index] == "" && !zones.Contains(row[0]))
            where empty > 0
            select $"{empty} empty translations in {column.Item.englishname}";
    }

    IEnumerable<string> WithoutRows()
    {
        var keys = rows.Select(row => new NormalizedString(row[0])).ToHashSet();
        return from text in texts
            where !keys.Contains(new(text.Name))
            select $"{text.File}: '{TextWatch.Opening(text.Name)}' has no row in the translation sheet; run the texts verb";
    }

    // English has a second cell, for a text that is shown in place of its key.
    static string Shown(string[] row, int column) => column == 0 && row[^1] != "" ? row[^1] : row[column];

    IEnumerable<string> StyleFaults() =>
        from column in Enumerable.Range(1, languages.Length - 1)
        let language = languages[column]
        from row in rows
        where row[column] != ""
        let text = Shown(row, column)
        from fault in HouseStyle
            .Faults(language, text, Shown(row, 0))
            .Concat(
                TranslationTerms
                    .OfTheGame.Missing(language.englishname, Shown(row, 0), text)
                    .Select(term => $"not the translation term for {term}")
            )
        select $"{language.englishname}: {fault} in '{TextWatch.Opening(text)}'";

    IEnumerable<string> FaultsIn(int column)
    {
        var language = languages[column];
        foreach (var row in rows.Where(row => row[column] != "" && !Placeholders.Match(row[0], Shown(row, column))))
            yield return $"{language.englishname}: the placeholders or markup differ from those of '{TextWatch.Opening(row[0])}'";

        var characters = rows.Select(row => Shown(row, column))
            .Append(language.ReadableName)
            .SelectMany(cell => cell.EnumerateRunes());
        foreach (
            var character in characters
                .Distinct()
                .Where(it => !Rune.IsControl(it) && !Fonts.CanDraw(it, language.ident))
        )
            yield return $"{language.englishname}: no font of ours has '{character}' (U+{character.Value:X4}); run tools/fonts.py";
    }
}
