using System.Text;

namespace com.vantorstudios.foundation;

public static partial class Locale
{
    const int SuspiciousSetCount = 5;

    // The first set contains the general symbols. If several sets have the same symbol, the last one is used.
    static readonly List<Dictionary<string, Func<string?>>> symbolsList =
    [
        [],
    ];

    public static void AddSymbol(string key, string? value) => AddSymbol(key, () => value);

    /// <summary>
    /// Adds or replaces a symbol permanently. The function is called each time the symbol is expanded.
    /// </summary>
    public static void AddSymbol(string key, Func<string?> getter)
    {
        if (!key.StartsWith('{') || !key.EndsWith('}'))
        {
            Log.Warning(
                "Localisation translation symbol '{0}' does not start or end with a curly parentheses. Please add them.",
                key
            );
            key = "{" + key.TrimStart('{').TrimEnd('}') + "}";
        }
        symbolsList[0][key] = getter;
    }

    /// <summary>Adds a set of symbols that is never removed.</summary>
    public static void AddSymbol(Dictionary<string, string> symbols) => AddSymbolSet(symbols);

    /// <summary>
    /// Adds symbols, which take precedence over existing ones with the same name, until the result is disposed.
    /// </summary>
    public static SymbolSet AddSymbolSet(Dictionary<string, string> symbols)
    {
        var set = symbols.ToDictionary(symbol => symbol.Key, Func<string?> (symbol) => () => symbol.Value);
        symbolsList.Add(set);
        if (symbolsList.Count >= SuspiciousSetCount)
            Log.Warning(
                "More than 5 symbol sets initialised! currently {0} symbol sets are initialised!",
                symbolsList.Count
            );
        return new SymbolSet(set);
    }

    public static void RemoveSymbolSet(SymbolSet set)
    {
        if (!symbolsList.Remove(set.symbols))
            Log.Error("Failed to remove symbol set");
    }

    /// <summary>
    /// Replaces the symbols in a text without translating it. Positional placeholders such as {0} are kept.
    /// </summary>
    /// <param name="xxx_test">Not used.</param>
    public static string FormatString(string unformattedString, bool xxx_test = false) =>
        ExpandSymbols(unformattedString, escapeBraces: false);

    // Values can contain text that a player has typed. With escapeBraces, Format() does not treat its braces as
    // placeholders. Once the text is too long (see BoundedFormat), its remaining symbols are kept.
    static string ExpandSymbols(string text, bool escapeBraces)
    {
        if (!text.Contains('{'))
            return text;

        var result = new StringBuilder();
        int copied = 0;
        foreach (var (start, end) in FindSymbols(text))
        {
            if (result.Length > BoundedFormat.MaxAddedLength)
                break;
            string value = ValueOf(text[start..end], text);
            result
                .Append(text, copied, start - copied)
                .Append(escapeBraces ? value.Replace("{", "{{").Replace("}", "}}") : value);
            copied = end;
        }
        return result.Append(text, copied, text.Length - copied).ToString();
    }

    // A group in braces is a positional placeholder if there is a digit right before its colon or its closing brace.
    static IEnumerable<(int start, int end)> FindSymbols(string text)
    {
        int start = -1;
        for (int i = 0; i < text.Length; i++)
        {
            if (text[i] == '{')
                start = i;
            else if (start >= 0 && text[i] is ':' or '}' && char.IsAsciiDigit(text[i - 1]))
                start = -1;
            else if (start >= 0 && text[i] == '}')
            {
                yield return (start, i + 1);
                start = -1;
            }
        }
    }

    static string ValueOf(string symbol, string text)
    {
        for (int i = symbolsList.Count - 1; i >= 0; i--)
            if (symbolsList[i].TryGetValue(symbol, out var getter))
                return getter() ?? "";
        Log.Info("Symbol '{0}' could not be formatted in string '{1}'. Symbol is not in lookup table.", symbol, text);
        return $" {symbol[1..^1]} ";
    }

    static void AddBaseSymbols()
    {
        AddSymbol("{emph}", "<b>");
        AddSymbol("{/emph}", "</b>");
        AddSymbol("{green}", "<color=#00FF00>");
        AddSymbol("{red}", "<color=#FF0000>");
        AddSymbol("{/color}", "</color>");
        AddSymbol("{app_version}", Application.Version);
    }
}
