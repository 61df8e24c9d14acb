namespace com.vantorstudios.foundation;

/// <summary>
/// Translation. Texts are written in English, which is also their key, and are translated when shown. They may hold
/// named symbols, such as {zone}, and positional placeholders, such as {0}.
/// </summary>
public static partial class Locale
{
    /// <summary>For the tools: hears the key, the arguments and the result of every look-up.</summary>
    public static Action<string, object?[], string>? LookedUp { get; set; }

    /// <summary>
    /// Translates, expands symbols and puts the arguments in. If that fails the English comes back as given.
    /// </summary>
    public static string Text(string? englishFormat, params object?[] args)
    {
        if (englishFormat == null)
            return "(null)";

        string text = englishFormat;
        foreach (var localizer in Chain)
            text = localizer.Localize(text) ?? text;
        text = Plural.Settle(Fill(text, args) ?? englishFormat);
        LookedUp?.Invoke(englishFormat, args, text);
        return text;
    }

    /// <summary>Expands the symbols and puts the arguments in, without translating. Null if that fails.</summary>
    public static string? Fill(string format, object?[] args)
    {
        format = ExpandSymbols(format, escapeBraces: true);
        try
        {
            return BoundedFormat.Format(format, args);
        }
        catch (Exception)
        {
            return null;
        }
    }

    /// <summary>The tag only tells translators what kind of widget shows the text.</summary>
    public static string Text<TTag>(string? englishFormat, params object?[] args)
        where TTag : LocalisationTag => Text(englishFormat, args);

    public static string News(string? englishFormat, params object?[] args) => Text(englishFormat, args);

    public static string Tutorial(string? englishFormat, params object?[] args) => Text(englishFormat, args);

    public static string OptionTitle(string? title, params object?[] args) => Text(title, args);

    /// <summary>
    /// Whether the text is a key of the translation sheet or, if asked, could have been made from one.
    /// </summary>
    public static bool IsEnglish(string text, bool checkDynamic = false)
    {
        var sheets = Chain.OfType<SpreadsheetLocalizer>().Select(localizer => localizer.strings).ToList();
        if (sheets.Some(sheet => sheet.ContainsKey(new NormalizedString(text))))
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

    static bool CouldYield(string key, string[] words)
    {
        var keyWords = key.Split(' ');
        return key.Contains('{')
            && keyWords.Some(words.Contains)
            && keyWords.Every(word => words.Contains(word) || word.AsSpan().ContainsAny('{', '}'));
    }
}
