using System.Text.RegularExpressions;

namespace vantor.engine;

/// <summary>
/// The steps that put Dari and Pashto, with their numbers, Latin words and markup, into display order.
/// </summary>
public static class RightToLeft
{
    const string Brackets = "<>{}";

    static readonly Regex Tag = new("<[^<>]*>");

    /// <summary>
    /// Reverses a text, but for the runs that read from left to right, and mirrors its tags and brackets.
    /// </summary>
    public static string ToDisplayOrder(string text) => SwapSpecialCharacters(RestoreRuns(Reversed(text)));

    /// <summary>Joins the letters of a word that is in display order.</summary>
    public static string ShapeWord(string word) =>
        word.Any(ArabicShaper.IsArabicScript) ? RestoreRuns(ArabicShaper.Shape(Reversed(word))) : word;

    /// <summary>
    /// Turns numbers, Latin phrases, tags and symbols round again, in place, in a text that was reversed.
    /// </summary>
    public static char[] ReverseUnReversables(char[] chars)
    {
        for (int start = 0; start < chars.Length; start++)
        {
            int end = EndOfRun(chars, start);
            Array.Reverse(chars, start, end - start + 1);
            start = end;
        }
        return chars;
    }

    /// <summary>In a reversed text what closed now opens.</summary>
    public static string SwapSpecialCharacters(string text) =>
        Regex.Replace(
            text,
            @"</|[<()\[\]]",
            match =>
                match.Value switch
                {
                    "</" => "<",
                    "<" => "</",
                    "(" => ")",
                    ")" => "(",
                    "[" => "]",
                    _ => "[",
                }
        );

    /// <summary>Reopens a span that began on another line, and closes one that goes on in the next.</summary>
    public static string FixBrokenTags(string line)
    {
        if (TagAt(line, line.IndexOf('<')) is ['<', '/', .. var closed])
            line = "<" + closed + line;
        if (TagAt(line, line.LastIndexOf('<')) is ['<', not '/', ..] opened)
            line = line.Insert(line.TrimEnd('\n').Length, "</" + opened[1..]);
        return line;
    }

    /// <summary>Mirroring leaves a colour's value on its closing tag; this moves it to the opening one.</summary>
    public static string ColourFixerRightToLeft(string text)
    {
        if (!text.Contains("color"))
            return text;

        // A span that was broken over lines names its colour only on the first of them.
        string value = "";
        text = Regex.Replace(
            text,
            "<color[^<>]*>(.*?)</color([^<>]*)>",
            span =>
            {
                value = span.Groups[2].Length > 0 ? span.Groups[2].Value : value;
                return $"<color{value}>{span.Groups[1]}</color>";
            },
            RegexOptions.Singleline
        );
        return text.Replace(">", "> ");
    }

    /// <summary>Reversing leaves the full stop that follows one of these names in front of it.</summary>
    public static string FixTarsovinMorbaltFormatting(string text) =>
        text.Replace(".Tarsovin", "Tarsovin.").Replace(".Morbalt", "Morbalt.");

    internal static string TagsAsSpaces(string text) => Tag.Replace(text, " ");

    internal static string Reversed(string text) => string.Concat(Enumerable.Reverse(text));

    // A run that reaches the last character swallows it, whatever it is. The padding keeps "(50)" from becoming "()50".
    static string RestoreRuns(string text) => new(ReverseUnReversables([.. text, '\0', '\0']), 0, text.Length);

    static string? TagAt(string line, int start) =>
        start >= 0 && line.IndexOf('>', start) is >= 0 and var end ? line[start..(end + 1)] : null;

    static bool IsLatin(char c) => char.IsAsciiLetter(c) || c == '\'';

    /// <summary>The last position of the run that starts here; the same position when none does.</summary>
    static int EndOfRun(char[] chars, int start)
    {
        char first = chars[start];
        if (Brackets.Contains(first))
            return Math.Max(start, Array.FindIndex(chars, start + 1, Brackets.Contains));

        bool isNumber =
            char.IsAsciiDigit(first) || first == '%' && char.IsAsciiDigit(chars.ElementAtOrDefault(start + 1));
        if (!isNumber && !IsLatin(first))
            return start;

        int stop = Array.FindIndex(
            chars,
            start + 1,
            c => isNumber ? !(char.IsAsciiDigit(c) || c is ',' or '.') : !(IsLatin(c) || c is ' ' or '.')
        );
        if (stop < 0 || stop == chars.Length - 1)
            return chars.Length - 1;
        if (isNumber)
            return chars[stop] is '+' or '-' && !char.IsAsciiDigit(chars[stop + 1]) ? stop : stop - 1;
        return chars[stop - 1] is ' ' or '.' ? stop - 2 : stop - 1;
    }
}
