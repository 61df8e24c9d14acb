namespace com.vantorstudios.foundation;

/// <summary>Translates texts. Each language has a list of localizers that are applied in turn.</summary>
public interface ILocalizer
{
    /// <summary>Returns the translation, or null to keep the text unchanged.</summary>
    string? Localize(string englishString);
}

/// <summary>Keeps all texts unchanged.</summary>
public class DefaultLocalizer : ILocalizer
{
    public DefaultLocalizer(Language language) { }

    public string Localize(string englishString) => englishString;
}

/// <summary>Translates with a sheet from the assets. Its column "en" contains the keys.</summary>
public class SpreadsheetLocalizer : ILocalizer
{
    public readonly Dictionary<NormalizedString, string> strings = [];

    public SpreadsheetLocalizer(string sheet, Language language)
        : this(sheet, language.ident) { }

    public SpreadsheetLocalizer(string sheet, string column)
    {
        var rows = TranslationSheet.Rows(TranslationSheet.Read(sheet), sheet, "en", column);
        foreach (var (key, text) in rows)
            strings[new NormalizedString(key)] = text;
    }

    public virtual string? Localize(string englishString) =>
        TranslationSheet.NullIfEmpty(strings.GetValueOrDefault(new NormalizedString(englishString)), englishString);
}

/// <summary>
/// Replaces texts with those in a file in the player's data folder. Its column "original" contains the texts to
/// replace.
/// </summary>
public class OverrideLocalizer : ILocalizer
{
    public readonly Dictionary<string, string> strings = [];

    public OverrideLocalizer(string sheet, string languageIdent)
    {
        var rows = TranslationSheet.Rows(
            CSVContainer.CreateFromFile(sheet, parseCol: true, 0),
            sheet,
            "original",
            languageIdent
        );
        foreach (var (key, text) in rows)
            strings[key] = text;
    }

    public string? Localize(string englishString) =>
        TranslationSheet.NullIfEmpty(strings.GetValueOrDefault(englishString), englishString);
}
