using System.Globalization;

namespace com.vantorstudios.foundation;

/// <summary>The languages that a device can be set to.</summary>
public enum SystemLanguage
{
    Unknown,
    English,
    German,
    French,
    Spanish,
    Italian,
    Portuguese,
    Japanese,
    Korean,
    ChineseSimplified,
    ChineseTraditional,
    Russian,
    Turkish,
    Dutch,
}

/// <summary>A language of the user interface.</summary>
public class Language(
    string ident,
    string localizedname,
    string englishname,
    string apple,
    string google,
    string steam,
    SystemLanguage engineLanguage,
    string cultureName,
    string currencyFormat,
    char doubleQuoteStart = '"',
    char doubleQuoteEnd = '"',
    char singleQuoteStart = '\'',
    char singleQuoteEnd = '\'',
    bool prefers_best_fit = true,
    bool rightToLeft = false,
    string? nameInReadingOrder = null
)
{
    /// <summary>The name of its column in the translation sheet. It is also stored in the player's settings.</summary>
    public readonly string ident = ident;

    /// <summary>Its native name, with shaped letters in visual order.</summary>
    public readonly string localizedname = localizedname;

    public readonly string currencyFormat = currencyFormat;
    public readonly char doubleQuoteStart = doubleQuoteStart;
    public readonly char doubleQuoteEnd = doubleQuoteEnd;
    public readonly char singleQuoteStart = singleQuoteStart;
    public readonly char singleQuoteEnd = singleQuoteEnd;
    public readonly string englishname = englishname;

    // The language codes of each store.
    public readonly string apple = apple;
    public readonly string google = google;
    public readonly string steam = steam;

    public readonly SystemLanguage engineLanguage = engineLanguage;

    /// <summary>Whether a label may shrink its text to fit.</summary>
    public readonly bool prefers_best_fit = prefers_best_fit;
    public readonly bool rightToLeft = rightToLeft;

    /// <summary>Defined in code, because the game runs without the operating system's culture data.</summary>
    public static CultureInfo British { get; } =
        CultureInfo.ReadOnly(
            new CultureInfo("")
            {
                DateTimeFormat = { ShortDatePattern = "dd/MM/yyyy", LongDatePattern = "dd MMMM yyyy" },
                NumberFormat =
                {
                    CurrencySymbol = "£",
                    PercentPositivePattern = 1,
                    PercentNegativePattern = 1,
                },
            }
        );

    public CultureInfo culture => field ??= CultureOrFallback(cultureName);

    /// <summary>Its native name in logical order, for labels, which shape and reorder text themselves.</summary>
    public string ReadableName => nameInReadingOrder ?? localizedname;

    public string englishTitle => englishname;

    static CultureInfo CultureOrFallback(string name) =>
        TryCulture(name, $"CultureNotFoundException: {name} - using different culture instead.")
        ?? TryCulture("en-GB", "CultureNotFoundException:  - using thread default.")
        ?? British;

    // Uses the engine's log, because a language can be needed before the game's log is set up.
    static CultureInfo? TryCulture(string name, string complaint)
    {
        try
        {
            return CultureInfo.GetCultureInfo(name, predefinedOnly: true);
        }
        catch (CultureNotFoundException e)
        {
            EngineLog.Info($"{complaint} {e.Message}");
            return null;
        }
    }
}
