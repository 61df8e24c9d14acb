using System.Text.RegularExpressions;

namespace com.vantorstudios.foundation;

/// <summary>
/// Replaces optional plural endings: "3 month(s)" becomes "3 months", and "1 mes(e|i)" becomes "1 mese".
/// </summary>
static partial class Plural
{
    public static string Resolve(string text) => text.Contains('(') ? Ending().Replace(text, Chosen) : text;

    static string Chosen(Match ending) =>
        ending.Groups["number"].Value == "1" ? ending.Groups["one"].Value : ending.Groups["many"].Value;

    // The last number before the word determines the ending, which must directly follow the word.
    [GeneratedRegex(@"(?<=(?<![\d.,])(?<number>\d[\d.,]*)\D*\p{L})\(((?<one>\p{L}*)\|)?(?<many>\p{L}{1,4})\)")]
    private static partial Regex Ending();
}
