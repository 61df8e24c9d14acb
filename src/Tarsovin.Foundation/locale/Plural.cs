using System.Text.RegularExpressions;

namespace com.vantorstudios.foundation;

/// <summary>
/// Settles the endings that depend on a number: "3 month(s)" is 3 months, and "1 mes(e|i)" is 1 mese.
/// </summary>
static partial class Plural
{
    public static string Settle(string text) => text.Contains('(') ? Ending().Replace(text, Chosen) : text;

    static string Chosen(Match ending) =>
        ending.Groups["number"].Value == "1" ? ending.Groups["one"].Value : ending.Groups["many"].Value;

    // The number is the last one before the word, and the ending is written close up to its word.
    [GeneratedRegex(@"(?<=(?<![\d.,])(?<number>\d[\d.,]*)\D*\p{L})\(((?<one>\p{L}*)\|)?(?<many>\p{L}{1,4})\)")]
    private static partial Regex Ending();
}
