namespace com.vantorstudios.foundation;

/// <summary>One step of a language's chain of translators.</summary>
public interface ILocalizer
{
    /// <summary>The replacement text, or null to leave the text as it is.</summary>
    string? Localize(string englishString);
}

/// <summary>Leaves every text as it is.</summary>
public class DefaultLocalizer : ILocalizer
{
    public DefaultLocalizer(Language language) { }

    public string Localize(string englishString) => englishString;
}

/// <summary>Translates from a sheet among the assets, whose column "en" holds the keys.</summary>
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
        TranslationSheet.Usable(strings.GetValueOrDefault(new NormalizedString(englishString)), englishString);
}

/// <summary>
/// Replaces exact texts from a file in the player's data folder, whose column "original" holds the keys.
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
        TranslationSheet.Usable(strings.GetValueOrDefault(englishString), englishString);
}
