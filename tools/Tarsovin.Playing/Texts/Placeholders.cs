using System.Text.RegularExpressions;

namespace Tarsovin.Playing;

/// <summary>What a translation must keep as it is: arguments, symbols and markup.</summary>
public static partial class Placeholders
{
    [GeneratedRegex(@"\{[^{}]*\}|[{}]|</?(b|i|color|size)(=[^<>]*)?>")]
    public static partial Regex Pattern();

    /// <summary>
    /// Whether both have the same placeholders. Markup, such as "{/emph}" or a tag, must come as often as in the key.
    /// An argument or a symbol may be repeated, or said only once.
    /// </summary>
    public static bool Match(string key, string translation) => Of(key).SequenceEqual(Of(translation));

    static IEnumerable<string> Of(string text) =>
        Pattern()
            .Matches(text)
            .GroupBy(match => match.Value)
            .Select(same =>
                same.Key[0] == '<' || same.Key is "{" or "}" or ['{', '/', ..]
                    ? $"{same.Key} x{same.Count()}"
                    : same.Key
            )
            .Order(StringComparer.Ordinal);
}
