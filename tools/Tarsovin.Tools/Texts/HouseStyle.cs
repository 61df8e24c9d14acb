using System.Text.RegularExpressions;

namespace Tarsovin.Tools;

/// <summary>How a language writes what the code also puts together: quoted names and sums of money. And its spaces.</summary>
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

    // After a letter, a straight one is an apostrophe.
    [GeneratedRegex("""["“”„«»‹›「」『』‘’‚]|(?<![\p{L}\p{N}}>.!?])'""")]
    private static partial Regex QuotationMark();

    [GeneratedRegex(@"\$\s?[\d{]|[\d}]\s?\$")]
    private static partial Regex Dollars();

    [GeneratedRegex(@"[\d{}]")]
    private static partial Regex Digits();

    // Smileys and ".NET" are no fault. Where a mark stands off from its word, the space is one that does not break.
    [GeneratedRegex(@"  | \n|\n |(?<!:)[(\[] | [)\]]|(?<=[\p{L}\p{N}}]) [,.;:!?](?![\p{L}.()?])")]
    private static partial Regex StraySpace();
}
