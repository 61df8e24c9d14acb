using System.Text.RegularExpressions;

namespace Tarsovin.Tools;

/// <summary>
/// Checks that a translation has the language's own quotation marks and currency format, and no stray spaces.
/// </summary>
public static partial class HouseStyle
{
    /// <param name="english">What is shown for English, whose spaces at either end a translation may keep.</param>
    public static IEnumerable<string> Faults(Language language, string text, string english)
    {
        char[] own =
        [
            language.doubleQuoteStart,
            language.doubleQuoteEnd,
            language.singleQuoteStart,
            language.singleQuoteEnd,
        ];
        string foreign = string.Concat(QuotationMark().Matches(text).Select(mark => mark.Value[0]).Except(own));
        if (foreign != "")
            yield return $"the quotation marks {foreign} are not the language's own";

        string sum = string.Format(language.currencyFormat, 0);
        if (Dollars().Matches(text).Any(match => Digits().Replace(match.Value, "0").Replace('\u00a0', ' ') != sum))
            yield return $"a sum of money is not written as {sum}";

        if (
            StraySpace().IsMatch(text)
            || text.StartsWith(' ') && !english.StartsWith(' ')
            || text.EndsWith(' ') && !english.EndsWith(' ')
        )
            yield return "a stray space";
    }

    // A straight single quotation mark is an apostrophe, unless it opens a quotation.
    [GeneratedRegex("""["“”„«»‹›「」『』‘’‚]|(?<![\p{L}\p{N}}>.!?])'""")]
    private static partial Regex QuotationMark();

    [GeneratedRegex(@"\$\s?[\d{]|[\d}]\s?\$")]
    private static partial Regex Dollars();

    [GeneratedRegex(@"[\d{}]")]
    private static partial Regex Digits();

    // Allows smileys and ".NET". A space before a punctuation mark must be a non-breaking one.
    [GeneratedRegex(@"  | \n|\n |(?<!:)[(\[] | [)\]]|(?<=[\p{L}\p{N}}]) [,.;:!?](?![\p{L}.()?])")]
    private static partial Regex StraySpace();
}
