using System.Globalization;

namespace com.vantorstudios.foundation;

/// <summary>The languages that a device can report.</summary>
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

/// <summary>One language of the interface.</summary>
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
    /// <summary>Its column in the translation sheet, and what the player's preference stores.</summary>
    public readonly string ident = ident;

    /// <summary>Its name in itself, already shaped and in display order.</summary>
    public readonly string localizedname = localizedname;

    public readonly string currencyFormat = currencyFormat;
    public readonly char doubleQuoteStart = doubleQuoteStart;
    public readonly char doubleQuoteEnd = doubleQuoteEnd;
    public readonly char singleQuoteStart = singleQuoteStart;
    public readonly char singleQuoteEnd = singleQuoteEnd;
    public readonly string englishname = englishname;

    // What each store calls it.
    public readonly string apple = apple;
    public readonly string google = google;
    public readonly string steam = steam;

    public readonly SystemLanguage engineLanguage = engineLanguage;
    public readonly bool prefers_best_fit = prefers_best_fit;
    public readonly bool rightToLeft = rightToLeft;

    /// <summary>Spelt out, because the game runs without the system's culture data.</summary>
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

    /// <summary>Its name in itself for a label, which shapes and orders a text on its own.</summary>
    public string ReadableName => nameInReadingOrder ?? localizedname;

    public string englishTitle => englishname;

    static CultureInfo CultureOrFallback(string name) =>
        TryCulture(name, $"CultureNotFoundException: {name} - using different culture instead.")
        ?? TryCulture("en-GB", "CultureNotFoundException:  - using thread default.")
        ?? British;

    // Straight to the console: the languages are built before the log's services may be installed.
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
