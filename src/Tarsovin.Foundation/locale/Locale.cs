namespace com.vantorstudios.foundation;

/// <summary>
/// Translates texts. The English text is the key for its translation. Texts can contain named symbols, such as {zone},
/// and positional placeholders, such as {0}.
/// </summary>
public static partial class Locale
{
    /// <summary>
    /// Called for each translation with the English text, the arguments and the result. Tools use it to find texts.
    /// </summary>
    public static Action<string, object?[], string>? TextTranslated { get; set; }

    /// <summary>
    /// Translates the text, replaces its symbols and placeholders, and then chooses its plural endings. If replacing
    /// fails, uses the English text as it is.
    /// </summary>
    public static string Text(string? englishFormat, params object?[] args)
    {
        if (englishFormat == null)
            return "(null)";

        string text = englishFormat;
        foreach (var localizer in Chain)
            text = localizer.Localize(text) ?? text;
        text = Plural.Resolve(Fill(text, args) ?? englishFormat);
        TextTranslated?.Invoke(englishFormat, args, text);
        return text;
    }

    /// <summary>Replaces symbols and placeholders without translating the text. Returns null if that fails.</summary>
    public static string? Fill(string format, object?[] args)
    {
        format = ExpandSymbols(format, escapeBraces: true);
        try
        {
            return BoundedFormat.Format(
                format,
                CurrentLanguage.rightToLeft
                    ? [.. args.Select((value, i) => IsInTag(format, i) ? value : Isolated(value))]
                    : args
            );
        }
        catch (Exception)
        {
            return null;
        }
    }

    /// <summary>The tag tells translators where the text is shown. It has no effect here.</summary>
    public static string Text<TTag>(string? englishFormat, params object?[] args)
        where TTag : LocalisationTag => Text(englishFormat, args);

    public static string News(string? englishFormat, params object?[] args) => Text(englishFormat, args);

    public static string Tutorial(string? englishFormat, params object?[] args) => Text(englishFormat, args);

    /// <summary>
    /// Translates a text with arguments. (A call without any uses the overload that returns the text unchanged.)
    /// </summary>
    public static string OptionTitle(string? title, params object?[] args) => Text(title, args);

    /// <summary>
    /// Whether the text is a key of the translation sheet. With <paramref name="checkDynamic"/>, also accepts texts
    /// that could result from filling in a key's placeholders.
    /// </summary>
    public static bool IsEnglish(string text, bool checkDynamic = false)
    {
        var sheets = Chain.OfType<SpreadsheetLocalizer>().Select(localizer => localizer.strings).ToList();
        if (sheets.Any(sheet => sheet.ContainsKey(new NormalizedString(text))))
            return true;
        if (!checkDynamic)
            return false;

        Log.Info(
            "Checking localization dictionary for dynamics. {0} text being searched for. This message should not appear frequently.",
            text
        );
        var words = text.Split(' ');
        return sheets.SelectMany(sheet => sheet.Keys).Any(key => CouldYield(key.Normalized, words));
    }

    // Whether the placeholder is the value of a tag, such as "<color={0}>". Direction marks would break the tag.
    static bool IsInTag(string format, int placeholder) => format.Contains($"={{{placeholder}}}>");

    // Keeps a Latin name or text from being reordered with the words around it in a right-to-left sentence.
    static object? Isolated(object? value) =>
        value is string text && text.Any(char.IsAsciiLetter) && !text.AsSpan().ContainsAnyInRange('\u0600', '\u06FF')
            ? $"\u2066{text}\u2069"
            : value;

    static bool CouldYield(string key, string[] words)
    {
        var keyWords = key.Split(' ');
        return key.Contains('{')
            && keyWords.Any(words.Contains)
            && keyWords.All(word => words.Contains(word) || word.AsSpan().ContainsAny('{', '}'));
    }
}
